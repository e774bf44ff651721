"""Renders empty pool tables, seen from above or in their halls:

blender -b -P pool.py -- biliard [hall] [--to folder] [--share 0.5]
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
from materials import Surface  # noqa: E402
from mathutils import Vector  # noqa: E402
from objects import pool_hall, pool_table  # noqa: E402
from shapes import rounded_box  # noqa: E402

words = argparse.ArgumentParser(prog='pool.py')
words.add_argument('kind', choices=list(pool_table.TABLES))
words.add_argument('view', nargs='?', choices=('table', 'hall'), default='table')
words.add_argument('--to', type=Path, default=Path(tempfile.gettempdir()) / 'solid')
words.add_argument('--samples', type=int, default=48)
words.add_argument('--share', type=float, default=1.0, help='of the full size, for a quick look')
asked = words.parse_args(sys.argv[sys.argv.index('--') + 1 :])


def lamps(wide):
    """Adds three low lamps that light the cloth, and a soft one from the upper left that casts the shadows."""
    for x in (-0.29, 0, 0.29):
        lamp('AREA', (x * wide - 0.2, 0.4, 3.9), 330, studio.CREAM, shape='DISK', size=1.2)
    sun = lamp('SUN', (0, 0, 0), 0.75, studio.CREAM, angle=math.radians(9))
    sun.rotation_euler = Vector((0.62, -0.6, -0.75)).to_track_quat('-Z', 'Y').to_euler()


def lamp(kind, at, power, colour, **look):
    data = bpy.data.lights.new('lamp', kind)
    data.energy, data.color = power, colour
    for name, value in look.items():
        setattr(data, name, value)
    place = bpy.data.objects.new('lamp', data)
    place.location = at
    bpy.context.collection.objects.link(place)
    return place


def ceiling(wide):
    """Adds bright stripes that are visible only in reflections.

    Without them, flat brass would have a single dull colour when seen from directly above.
    """
    s = Surface('bands', Base_Color='#000000', Specular=0.0)
    x, y, _ = s.node('SeparateXYZ', {0: s.node('TexCoord', {})['Object']})
    wave = s.math('SINE', s.math('MULTIPLY', s.math('SUBTRACT', x, s.math('MULTIPLY', y, 0.8)), 3.4))
    glow = s.ramp(s.math('MULTIPLY_ADD', wave, 0.5, 0.5), (0.1, (0.05, 0.035, 0.03)), (0.6, (0.3, 0.23, 0.17)), (0.97, (1.3, 1.1, 0.8)), smooth=True)
    s.set(s.shader, {'Emission': glow, 'Emission Strength': 1.0})
    s.material.cycles.sample_as_light = False
    sheet = rounded_box((2 * wide, wide, 0.1), 0.01, s.material, (0, 0, 1.8))
    sheet.visible_camera = sheet.visible_diffuse = sheet.visible_shadow = False


def table():
    pool_table.build(asked.kind)
    size = pool_table.TABLES[asked.kind]['size']
    wide, high = (side * pool_table.POINT for side in size)
    room(0.26, 0.1)
    lamps(wide)
    ceiling(wide)
    studio.floor(1.1 * wide, -0.85, 1.1 * high)
    studio.camera(90, wide)
    return size


def hall():
    pool_hall.build(asked.kind)
    room(0.3, 0.15)
    # site/screens/match/pool/hall.ts draws the balls in the perspective of this camera.
    studio.camera(22, 24, (0, 0, 1.2), lens=38, blur=0.12)
    return 1920, 1080


def room(left, right):
    """Adds the studio's surroundings, dimmed so that the lamps are the brightest light."""
    studio.surroundings()
    strength = bpy.context.scene.world.node_tree.nodes['Background'].inputs['Strength'].links[0].from_node
    strength.inputs['To Min'].default_value, strength.inputs['To Max'].default_value = left, right


studio.clear()
size = hall() if asked.view == 'hall' else table()
bpy.context.scene.cycles.max_bounces = 5
name = asked.kind if asked.view == 'table' else f'{asked.kind}-hall'
studio.render(asked.to / f'{name}.webp', [round(side * asked.share) for side in size], asked.samples, 290_000)
