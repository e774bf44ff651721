"""Renders the live roulette table:

blender -b -P live_roulette.py -- table [--to folder] [--samples 48] [--size 1920]

`table` renders the whole picture, `turret` the parts above the turning wheel, and `throw` the
numbered pictures of the clip in which the croupier throws the ball.
"""

import argparse
import math
import sys
import tempfile
from pathlib import Path

import bpy
import numpy as np
from mathutils import Matrix

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).parent))

import croupier  # noqa: E402
import filming  # noqa: E402
import materials  # noqa: E402
import props  # noqa: E402
import studio  # noqa: E402
from clay import woven  # noqa: E402
from objects import live_wheel, rotor  # noqa: E402
from shapes import SHARP, ball, rounded_box, row, turned  # noqa: E402

words = argparse.ArgumentParser(prog='live_roulette.py')
words.add_argument('what', choices=['table', 'turret', 'throw'])
words.add_argument('--to', type=Path, default=Path(tempfile.gettempdir()) / 'solid')
words.add_argument('--samples', type=int, default=48)
words.add_argument('--size', type=int, default=1920)
words.add_argument('--part', type=float, nargs=4, help='left, top, right and bottom on the stage, 1920 by 1080')
words.add_argument('--at', type=float, nargs='*', help='only these moments of the throw, in seconds')
asked = words.parse_args(sys.argv[sys.argv.index('--') + 1 :])

# The perspective in which the page lays its betting board, 1036 by 225 px, over this picture. The
# camera is placed so that the printed board matches it.
BOARD = np.array([
    (0.96314204, -0.84218797, 737.8066),
    (-0.012068009, 0.37397129, 609),
    (-1.9816106e-5, -8.3572275e-4, 1),
])
UNIT = 55  # px of the board per unit, along its long side
FAR = (-105, -390)  # the middle of the croupier's side, on the board


def camera():
    """Returns the camera that matches `BOARD`, and the ratio of the board's vertical scale to its horizontal one."""
    seen = np.array([(1, 0, -960), (0, 1, -540), (0, 0, 1)]) @ BOARD
    a, b = seen[:, 0], seen[:, 1]
    focus = math.sqrt(-(a[0] * b[0] + a[1] * b[1]) / (a[2] * b[2]))
    seen = np.diag((1 / focus, 1 / focus, 1)) @ seen
    wide, tall = (np.linalg.norm(seen[:, k]) for k in (0, 1))
    right, near, corner = seen[:, 0] / wide, seen[:, 1] / tall, seen[:, 2] / wide
    turn = np.stack([right, near, np.cross(right, near)], 1)
    place = -turn.T @ corner
    eye = studio.camera(lens=focus * 36 / 1920)
    axes = turn * (1, -1, -1)  # the board's y runs towards the viewer, its third axis down
    eye.matrix_world = Matrix.Translation((
        (place[0] - FAR[0]) / UNIT, -(place[1] - FAR[1]) / UNIT, -place[2] / UNIT,
    )) @ Matrix((axes[0], -axes[1], -axes[2])).transposed().to_4x4()
    eye.data.dof.focus_distance = 30
    eye.data.clip_end = 200
    bpy.context.view_layer.update()
    return eye, tall / wide


def spot(eye, x, y, up=0):
    """Returns the place at height `up` that is visible at a point of the stage. Takes arrays, too."""
    far = eye.data.sensor_width / eye.data.lens / 1920
    x, y, up = np.broadcast_arrays(np.float64(x), y, up)
    way = np.stack([(x - 960) * far, (540 - y) * far, -np.ones(x.shape)], -1) @ np.array(eye.matrix_world.to_3x3()).T
    from_ = np.array(eye.location)
    return from_ + way * ((up - from_[2]) / way[..., 2])[..., None]


# The table

def layout(taller):
    """Prints the bets on the felt, in the coordinates of the page's board."""
    ink, red, black, green = '#f4e3bd', '#b3121f', '#17131a', '#0c7a3a'
    def cell(x, y, w, h, words='', fill='none', size=34):
        return (f'<rect x="{x}" y="{y}" width="{w}" height="{h}" fill="{fill}" stroke="{ink}" stroke-width="2.6"/>'
                f'<text x="{x + w / 2}" y="{y + h / 2 + size * 0.36}" font-size="{size}">{words}</text>')
    def diamond(x, fill):
        return f'<path d="M{x + 18} 204L{x + 71} 188 {x + 124} 204 {x + 71} 220Z" fill="{fill}" stroke="{ink}" stroke-width="2"/>'
    drawing = (
        f'<path d="M88 0V138H40Q0 138 0 100V38Q0 0 40 0Z" fill="{green}" stroke="{ink}" stroke-width="2.6"/>'
        '<text x="46" y="85" font-size="46">0</text>'
        + ''.join(cell(88 + 71 * (i // 3), 46 * (i % 3), 71, 46, i + 1, red if i + 1 in rotor.RED else black) for i in range(36))
        + ''.join(cell(940, 46 * line, 96, 46, '2:1', size=30) for line in range(3))
        + ''.join(cell(88 + 284 * i, 138, 284, 45, text, size=31) for i, text in enumerate(('1–12', '13–24', '25–36')))
        + ''.join(cell(88 + 142 * i, 183, 142, 42, text, size=29) for i, text in enumerate(('1–18', 'PAR', '', '', 'IMPAR', '19–36')))
        + diamond(372, red) + diamond(514, black)
    )
    sharp, room = 3, 4
    wide, high = 1036 + 2 * room, 225 + 2 * room
    style = f'font-family="Barlow Condensed" font-weight="700" text-anchor="middle" fill="{ink}"'
    image = props.picture(f'<g {style} transform="scale({sharp}) translate({room} {room})">{drawing}</g>', wide * sharp, high * sharp)
    long, deep = wide / UNIT, high * taller / UNIT
    corners = np.array([[(-long / 2, -deep / 2, 0), (long / 2, -deep / 2, 0)], [(-long / 2, deep / 2, 0), (long / 2, deep / 2, 0)]])
    sheet = woven('layout', corners, materials.felt('green'))
    props.lay_print(sheet, long, deep, props.printed(image, cut=True, Roughness=0.85, Specular=0.12))
    sheet.location = ((518 - FAR[0]) / UNIT, -(112.5 * taller - FAR[1]) / UNIT, 0.006)


def rail(near, far):
    """Builds a padded leather rail along the whole table, with a seam."""
    rounded_box((80, far - near, 0.9), 0.34, materials.leather('#4a1a12'), (0, (near + far) / 2, 0.05))
    row(rounded_box((0.22, 0.045, 0.04), 0.015, materials.leather('#c88a52'), (-39, far - 0.5, 0.49)), 240, (0.325, 0, 0))


def table(eye):
    near = spot(eye, 960, 905)[1]
    felt = rounded_box((80, -near + 0.4, 0.4), 0.02, materials.felt('#0b5f52'), (0, near / 2, -0.2))
    felt.visible_glossy = False  # otherwise gold would reflect its colour
    rail(-0.2, 0.9)
    rail(near - 2.6, near)
    for y in (-0.28, near + 0.08):
        rounded_box((80, 0.1, 0.12), 0.03, materials.gold(), (0, y, 0.03))


def stock(eye):
    """Builds the house's chips beside the croupier."""
    for i, value in enumerate(('5', '25', '100', '500', '1000', '5000')):
        x, y, _ = spot(eye, 944 + 66 * (i % 2) - 8 * (i // 2), 470 + 50 * (i // 2))
        props.chips(value, 11 - i * 5 % 7, (x, y), 'plain').scale = (1.25,) * 3


def room(eye):
    """Draws the blurred background: a panelled wall with lit niches for plants and bottles."""
    greens = ('#2f6a42', '#3f8a55', '#2f6a42', '#4a9a60', '#357a4a', '#2f6a42')
    def plant(x):
        leaves = (f'<ellipse cx="{x}" cy="362" rx="4" ry="25" fill="{green}" transform="rotate({24 * i - 66} {x} 384)"/>' for i, green in enumerate(greens))
        return f'{"".join(leaves)}<path d="M{x - 12} 386H{x + 12}L{x + 8} 424H{x - 8}Z" fill="#8a4a2a"/>'
    def bottles(x):
        glass = ('#8a2a1c', '#2f6a5a', '#b8742a', '#5a2a4a')
        shelf = ''.join(f'<rect x="{x - 24 + 13 * i}" y="{y - 26 - 5 * (i % 2)}" width="8" height="{26 + 5 * (i % 2)}" rx="3" fill="{glass[(i + y) % 4]}"/>'
                        for y in (340, 380, 420) for i in range(4))
        return shelf + ''.join(f'<rect x="{x - 31}" y="{y}" width="62" height="4" fill="#9a5c2c"/>' for y in (340, 380, 420))
    def niche(i, x):
        return (f'<path d="M{x - 31} 424V300A31 31 0 0 1 {x + 31} 300V424Z" fill="url(#n)"/>{(plant, bottles)[i % 2](x)}'
                f'<path d="M{x - 35} 424V300A35 35 0 0 1 {x + 35} 300V424" fill="none" stroke="#f0bf74" stroke-width="4"/>')
    props.hall(eye, (
        props.gradient('w', (0, '#4a1d1a'), (0.45, '#8a4630'), (1, '#3a1814'), x2=0, y2=1)
        + props.gradient('n', (0, '#ffe9b8'), (1, '#d8964c'), x2=0, y2=1)
        + props.gradient('g', (0, '#ffd9a0', 0.75), (1, '#ffd9a0', 0), kind='radial')
        + '<g style="filter:blur(5px)"><rect x="-50" y="200" width="1100" height="600" fill="url(#w)"/>'
        + ''.join(f'<rect x="{x}" y="200" width="8" height="226" fill="#fff" fill-opacity=".07"/>' for x in range(0, 1000, 22))
        + '<ellipse cx="365" cy="310" rx="250" ry="150" fill="url(#g)"/>'
        + ''.join(niche(i, x) for i, x in enumerate((52, 152, 596, 696, 796, 896)))
        + '<rect x="-50" y="422" width="1100" height="7" fill="#e8b060"/></g>'
    ))


# The wheel

MIDDLE, SCALE, SQUASH = (343, 703), 0.839, 0.46  # position, scale and tilt of the page's wheel
WHEEL = 1.37  # scale of the wheel on this table


def on_wheel(eye, form, turn=0):
    """Returns where points of the wheel (n, 3) have to be to match the page's wheel.

    Without this correction, the camera's perspective would distort the wheel, because it is far
    from the picture's centre.
    """
    x, y, z = form.T
    x, y = x * math.cos(turn) + y * math.sin(turn), y * math.cos(turn) - x * math.sin(turn)
    up = SQUASH * y + math.sqrt(1 - SQUASH**2) * (z - live_wheel.LEVEL)
    return spot(eye, MIDDLE[0] + 100 * SCALE * x, MIDDLE[1] - 100 * SCALE * up, z * WHEEL)


def points(part):
    form = np.empty(len(part.data.vertices) * 3)
    part.data.vertices.foreach_get('co', form)
    return form.reshape(-1, 3)


def move(part, form):
    part.data.vertices.foreach_set('co', form.ravel())
    part.data.update()


class Rotor:
    def __init__(self):
        self.body = live_wheel.build()
        self.form = points(self.body)
        self.veneer = props.together([])  # turns the wood's texture with the wheel
        for look in self.body.data.materials:
            for node in look.node_tree.nodes if look.name.startswith('wood') else ():
                if node.type == 'TEX_COORD':
                    node.object = self.veneer

    def turn(self, eye, angle):
        move(self.body, on_wheel(eye, self.form, angle))
        middle, *axes = on_wheel(eye, np.array([(0, 0, 0), (1, 0, 0), (0, 1, 0), (0, 0, 1)], float), angle)
        self.veneer.matrix_world = Matrix([*np.column_stack([*(axis - middle for axis in axes), middle]), (0, 0, 0, 1)])


# The croupier's throw

# The croupier's movement. Each row starts with the time in seconds, followed by the values of
# `croupier.HAND`. The hand moves over the wheel, pushes it, returns to the track and throws the
# ball.
THROW = (
    (0.00, (4.4, -1.6), 0, 'rest', -4, 12, 0),
    (0.36, (7.0, -4.2), 0.36, 'press', 6, 24, 0),
    (0.76, (4.1, -4.5), 0.36, 'press', -2, 24, 0),
    (1.00, (2.9, -3.7), 1.0, 'hold', -4, 22, 0),
    (1.22, (3.2, -4.1), 0.62, 'hold', -4, 22, 0),
    (1.44, (5.7, -3.5), 0.9, 'flat', 8, 16, 0),
    (2.00, (4.5, -1.7), 0.05, 'rest', -3, 12, 0),
    (2.30, (4.4, -1.6), 0, 'rest', -4, 12, 0),
)
RATE, PUSHED, PICKED, THROWN = 20, 0.42, 0.9, 1.27


def hand(now):
    """Returns the hand's position at a moment, on a smooth path through all keys of THROW."""
    times = np.array([key[0] for key in THROW])
    ways = np.array([(*at, up, turn, dip, roll, *np.ravel(croupier.glove.POSES[shape])) for _, at, up, shape, turn, dip, roll in THROW])
    speeds = np.gradient(ways, times, axis=0)
    speeds[[0, -1]] = 0
    i = min(max(int(np.searchsorted(times, now, 'right')) - 1, 0), len(times) - 2)
    long = times[i + 1] - times[i]
    t = (now - times[i]) / long
    x, y, up, turn, dip, roll, *shape = (
        (2 * t**3 - 3 * t**2 + 1) * ways[i] + (t**3 - 2 * t**2 + t) * long * speeds[i]
        + (3 * t**2 - 2 * t**3) * ways[i + 1] + (t**3 - t**2) * long * speeds[i + 1]
    )
    return {'at': (x, y), 'up': max(up, 0), 'turn': turn, 'dip': dip, 'roll': roll, 'shape': np.reshape(shape, (5, 4))}


def wheel_turn(now):
    """Returns the wheel's angle. It turns slowly at first and faster after the croupier has pushed it."""
    return 1.5 * now + 0.8 * max(now - PUSHED, 0)


def pose(eye, now, wheel):
    """Replaces everything that moves by its state at a moment."""
    for old in [thing for thing in bpy.data.objects if thing.get('moves')]:
        bpy.data.objects.remove(old)
    parts = croupier.arm(-1, {**croupier.HAND, **hand(now)}, 0.045)
    wheel.turn(eye, wheel_turn(now))
    if now > PICKED:
        way = 0.55 - 11 * (now - THROWN)
        track = on_wheel(eye, np.array([(3.14 * math.sin(way), 3.14 * math.cos(way), 0.4)]))[0]
        at = track if now > THROWN else croupier.grip(-1, hand(now))[0]
        parts.append(ball(0.125 * WHEEL, materials.ivory(), at))
    for part in parts:
        part['moves'] = True


def hurry():
    """Speeds up the rendering of many pictures: light is reflected fewer times."""
    filming.hurry()
    scene.cycles.max_bounces = 2


studio.clear()
eye, taller = camera()
table(eye)
layout(taller)
wheel, bowl, turret = Rotor(), live_wheel.bowl(), live_wheel.turret()
wheel.turn(eye, 0)
for part in (bowl, turret):
    move(part, on_wheel(eye, points(part)))
studio.light(35, 30, materials.rgb('#ffb880')[:3])
bpy.data.lights['key'].energy *= 0.58
props.mirror(eye, 37)
scene = bpy.context.scene
scene.cycles.max_bounces = 5
part = asked.part
if asked.what == 'turret':
    part = part or (288, 525, 398, 725)
    for thing in scene.objects:
        thing.visible_camera = thing == turret
    cone = turned([(0, .26, SHARP), (1.9, .26, SHARP)], None)
    move(cone, on_wheel(eye, points(cone)))
    cone.is_shadow_catcher = scene.render.film_transparent = True
else:
    stock(eye)
    room(eye)
    croupier.build(right={'at': (3.3, -1.0), 'turn': 2}, arms=(1,))
    pose(eye, 0, wheel)
if part:
    left, top, right, bottom = part
    scene.render.use_border = scene.render.use_crop_to_border = True
    scene.render.border_min_x, scene.render.border_max_x = left / 1920, right / 1920
    scene.render.border_min_y, scene.render.border_max_y = 1 - bottom / 1080, 1 - top / 1080
size = (asked.size, asked.size * 9 // 16)
if asked.what == 'throw':
    hurry()
    for number in range(round(THROW[-1][0] * RATE) + 1) if asked.at is None else (round(now * RATE) for now in asked.at):
        pose(eye, number / RATE, wheel)
        studio.render(asked.to / f'{number:03}.webp', size, asked.samples)
else:
    studio.render(asked.to / f'{asked.what}.webp', size, asked.samples, 300_000)
