"""Renders the casino hall behind the lobby, seven rooms side by side:

blender -b -P hall.py -- [--to folder] [--samples 24]
"""

import argparse
import math
import sys
import tempfile
from pathlib import Path

import bpy

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).parent))

import studio  # noqa: E402
from materials import felt, gold, lacquer, leather, rgb, wood  # noqa: E402
from props import glow, place  # noqa: E402
from shapes import SHARP, add, ball, copy, ring, rounded_box, stretch, turned  # noqa: E402

SIZE = (1590, 400)  # a quarter of the size on the page, which shows it blurred
ROOM = 6.0  # width of a room, from column to column
COLOURS = ('#ff5030', '#ffa028', '#ffd23c', '#3ccc6a', '#28a8ff', '#7a50ff', '#ff3a9a')


def lamp(at, colour, power, size=1.0):
    data = bpy.data.lights.new('lamp', 'POINT')
    data.energy, data.color, data.shadow_soft_size = power, rgb(colour)[:3], size
    add('lamp', data, None, at).visible_camera = False


def column():
    """Builds a marble column with gold at its top and base."""
    stone, metal = lacquer('#7a3a28'), gold()
    return [
        turned([(0, 0, SHARP), (0.75, 0, SHARP), (0.75, 0.3), (0.6, 0.5), (0.62, 0.6, SHARP)], metal, segments=32),
        turned([(0.5, 0.6, SHARP), (0.44, 7.2, SHARP)], stone, segments=32),
        turned([(0.46, 7.2, SHARP), (0.56, 7.3), (0.5, 7.5), (0.8, 8.1), (0.85, 8.3, SHARP), (0, 8.3, SHARP)], metal, segments=32),
    ]


def chandelier(at):
    metal, light = gold(), glow('#ffe0a0', 9)
    light.cycles.sample_as_light = False
    x, y, z = at
    bulb = ball(0.1, light)
    for radius, up, count in ((1.25, 0, 18), (0.85, 0.5, 12), (0.45, 0.95, 8)):
        ring(radius, 0.07, metal, (x, y, z + up))
        for i in range(count):
            a = i * math.tau / count
            copy(bulb, (x + radius * math.cos(a), y + radius * math.sin(a), z + up + 0.14))
    bpy.data.objects.remove(bulb)
    turned([(0.05, 0, SHARP), (0.05, 5, SHARP)], metal, (x, y, z + 0.9), segments=8)


def machines(x, y, colour):
    """Builds a row of slot machines with bright screens."""
    for i in range(4):
        left = x - 1.95 + i * 1.3
        rounded_box((1.1, 0.8, 2.5), 0.1, lacquer('#1c0c14'), (left, y, 1.25))
        for up, high, strength in ((2.0, 0.5, 1.1), (1.2, 0.75, 0.75)):
            shown = glow(colour if (i + (up > 1.5)) % 2 else '#ffe2a0', strength)
            shown.cycles.sample_as_light = False
            rounded_box((0.9, 0.05, high), 0.02, shown, (left, y - 0.42, up))


def gaming_table(x, y, colour):
    parts = [
        turned([(0, 0.9, SHARP), (1.0, 0.9, SHARP)], felt(colour), segments=48),
        ring(1.08, 0.2, leather(), (0, 0, 0.92)),
        turned([(0.9, 0.4, SHARP), (1.1, 0.85, SHARP)], wood('mahogany'), segments=48),
    ]
    for part in parts:
        place(stretch(part, 1.4), (x, y, 0))


def build():
    wide = ROOM * (len(COLOURS) + 2)
    rounded_box((wide + 40, 60, 0.2), 0.01, lacquer('#3a1414'), (0, 12, -0.1))
    rounded_box((wide + 40, 0.4, 14), 0.01, lacquer('#5a1a22'), (0, 13, 7))
    pillar = column()
    for depth in (0, 7):
        for i in range(-6, 7):
            for part in pillar:
                copy(part, ((i + 0.5) * ROOM, depth, 0))
    for part in pillar:
        bpy.data.objects.remove(part)
    for i in range(-5, 6):
        x, colour = i * ROOM, COLOURS[min(6, max(0, i + 3))]
        lamp((x, 11.5, 3.2), colour, 1500)
        lamp((x, 9, 9.5), colour, 700)
        lamp((x, 2.5, 6.8), '#ffb860', 420, 0.6)
        lamp((x - 2, -6, 6), '#ffc888', 700)
        chandelier((x, 3, 6.6))
        machines(x, 10.5, colour)
        gaming_table(x + 0.6, 3.2, ('green', 'blue', 'red')[i % 3])


words = argparse.ArgumentParser(prog='hall.py')
words.add_argument('--to', type=Path, default=Path(tempfile.gettempdir()) / 'solid')
words.add_argument('--samples', type=int, default=16)
asked = words.parse_args(sys.argv[sys.argv.index('--') + 1 :])

studio.clear()
build()
studio.camera(angle=3, width=ROOM * 7, at=(0, 0, 4.4), lens=30)
bpy.context.scene.cycles.max_bounces = 4
studio.render(asked.to / 'hall.webp', SIZE, asked.samples)
