"""The rooms around the pool tables: a brick bar with brass lamps, and a championship hall.

The cloth of the table is at z = 0.
"""

import math
import random

import bpy
import materials
from objects import pool_table
from props import glow
from shapes import SHARP, add, copy, group, join, limb, ring, rounded_box, turned
from shapes import ball as sphere

FLOOR = -4.8
WALL = 13


def build(kind):
    pool_table.build(kind)
    under(kind)
    (bar if kind == 'biliard' else arena)()
    front = lamp((-9, -17, 13), '#ffd9ae', 4600, 7, 'AREA')
    front.rotation_euler = (math.radians(52), 0, math.radians(-26))


def under(kind):
    """Builds the table's body and legs."""
    plan = pool_table.Plan(kind)
    wood, gold = materials.wood(plan.look['wood']), materials.gold()
    x0, y0, x1, y1 = plan.outer
    left, high, _ = plan.at(x0, y0)
    right, low, _ = plan.at(x1, y1)
    middle = ((left + right) / 2, (low + high) / 2)
    wide, deep = right - left, high - low
    rounded_box((wide - 0.5, deep - 0.5, 1.5), 0.12, wood, (*middle, -1.3))
    rounded_box((wide - 0.44, deep - 0.44, 0.07), 0.02, gold, (*middle, -1.95))
    leg = turned([(0, FLOOR, SHARP), (0.5, FLOOR, SHARP), (0.5, FLOOR + 0.3), (0.36, FLOOR + 0.5), (0.42, FLOOR + 1.3), (0.62, -2.6),
                  (0.42, -2.3), (0.62, -2, SHARP)], wood)
    for x in (left + 1.6, middle[0], right - 1.6):
        for y in (low + 1.2, high - 1.2):
            copy(leg, (x, y, 0))
    leg.hide_render = True


def lamp(at, colour, power, size=0.5, kind='POINT', **look):
    data = bpy.data.lights.new('lamp', kind)
    data.energy, data.color = power, materials.rgb(colour)[:3]
    if kind == 'AREA':
        data.size = size
    else:
        data.shadow_soft_size = size
    for name, value in look.items():
        setattr(data, name, value)
    thing = add('lamp', data, None, at)
    thing.visible_camera = False
    return thing


def brick():
    s = materials.Surface('brick', Roughness=0.85, Specular=0.2)
    x, _, z = s.node('SeparateXYZ', {0: s.node('TexCoord', {})['Object']})
    flat = s.node('CombineXYZ', {0: x, 1: z})[0]
    rough = s.noise(flat, 0.12, 5)
    look = {'Vector': flat, 'Color1': '#a04a2a', 'Color2': '#642818', 'Mortar': '#6a5244', 'Scale': 1.0, 'Mortar_Size': 0.03,
            'Mortar_Smooth': 0.3, 'Brick_Width': 1.25, 'Row_Height': 0.42}
    colour, joint = s.node('TexBrick', look)
    s.set(s.shader, {'Base Color': s.mix(s.ramp(rough, (0.35, 0.55), (0.7, 0.0)), colour, '#1c0c08')})
    s.bump(s.math('SUBTRACT', s.math('MULTIPLY', rough, 0.5), joint), 0.09)
    return s.material


def bar():
    gold, dark = materials.gold(), materials.wood('walnut')
    rounded_box((70, 0.4, 24), 0.01, brick(), (0, WALL, 4))
    boards(materials.wood('walnut', 'y'))
    rounded_box((70, 0.3, 3.2), 0.05, dark, (0, WALL - 0.3, FLOOR + 1.6))
    rounded_box((70, 0.45, 0.16), 0.05, gold, (0, WALL - 0.35, FLOOR + 3.25))
    for x in (-5.2, 0, 5.2):
        shade((x, 0, 6.1), gold)
    for x in (-18.4, 18.4):
        shelves(x, dark, gold)
    slate()
    for x in (-15, -8.2, 8.2, 15):
        lamp((x, WALL - 1.6, 5.4), '#ffb070', 640, 0.4)
        lamp((x, WALL - 1.6, -0.4), '#ff9c50', 200, 0.4)


def shade(at, gold, cover=None, power=760):
    """Builds a lamp above the table, in brass or with another cover. Its inside is white."""
    x, y, z = at
    turned([(1.25, 0, SHARP), (1.2, 0.25), (0.85, 0.75), (0.3, 1.05), (0.14, 1.35, SHARP), (0, 1.4, SHARP)], cover or gold, at)
    turned([(1.2, 0.01, SHARP), (1.14, 0.24), (0.8, 0.7), (0, 0.95, SHARP)], glow('#ffe2a8', 2.2), at)
    ring(1.24, 0.07, glow('#ffd48a', 3.0), at)
    turned([(0.05, 1.3, SHARP), (0.05, 9, SHARP)], gold, at, segments=12)
    lamp((x, y, z - 0.15), '#ffe4c0', power, 1.6, 'AREA', shape='DISK')


def shelves(x, wood, gold):
    """Builds shelves of bottles in front of a warm light."""
    rounded_box((6.4, 0.2, 7.2), 0.05, lit_back(), (x, WALL - 0.35, 3.2))
    lamp((x * 0.9, WALL - 5, 5), '#ffd8b0', 420, 0.8)
    colours = ('#2a7a3a', '#a8481a', '#d8a040', '#3a5aa0', '#7a1c28', '#e8d8b0')
    forms = [
        turned([(0, 0, SHARP), (0.2, 0, SHARP), (0.2, 0.75), (0.08, 1.0), (0.07, 1.35, SHARP), (0, 1.35, SHARP)], materials.lacquer(colour), segments=24)
        for colour in colours
    ]
    for level in range(4):
        z = 0.1 + level * 1.75
        rounded_box((6.6, 0.9, 0.14), 0.03, wood, (x, WALL - 0.75, z - 0.07))
        for i in range(12):
            if (i * 7 + level * 5) % 9:
                copy(forms[(i * 5 + level * 3 + int(x > 0)) % 6], (x - 2.8 + i * 0.51, WALL - 0.8, z), scale=0.9 + (i * level % 3) * 0.07)
    for form in forms:
        form.hide_render = True
    for side in (-3.3, 3.3):
        rounded_box((0.24, 1.0, 7.4), 0.04, wood, (x + side, WALL - 0.7, 3.2))
    rounded_box((7.2, 1.1, 0.3), 0.08, wood, (x, WALL - 0.7, 7.0))
    rounded_box((7.0, 0.06, 0.08), 0.02, gold, (x, WALL - 1.27, 6.9))


def lit_back():
    """Returns a wall that is lit by hidden lamps under each shelf."""
    s = materials.Surface('lit back', Base_Color='#3a180c', Roughness=0.8)
    height = s.node('SeparateXYZ', {0: s.node('NewGeometry', {})['Position']})[2]
    up = s.math('FRACT', s.math('DIVIDE', s.math('SUBTRACT', height, 0.1), 1.75))
    s.set(s.shader, {'Emission': s.ramp(up, (0.0, '#ffc070'), (0.35, '#c8642a'), (1.0, '#4a1c10'), smooth=True), 'Emission Strength': 1.0})
    return s.material


def slate():
    """Builds the blackboard, on which the page writes stake and pot."""
    wood, gold = materials.wood('mahogany'), materials.gold()
    z, wide, high = 1.75, 13.4, 4.3
    rounded_box((wide, 0.4, high), 0.12, wood, (0, WALL - 0.4, z))
    rounded_box((wide - 0.7, 0.1, high - 0.7), 0.03, gold, (0, WALL - 0.58, z))
    rounded_box((wide - 0.82, 0.1, high - 0.82), 0.03, chalked(), (0, WALL - 0.62, z))


def chalked():
    """Slate with traces of wiped chalk."""
    s = materials.Surface('slate', Roughness=0.8, Specular=0.15)
    wiped = s.noise(s.times(s.node('TexCoord', {})['Object'], (0.25, 1, 1)), 1.1, 6, 1.5)
    s.set(s.shader, {'Base Color': s.mix(s.ramp(wiped, (0.4, 0.0), (0.75, 0.16)), '#141c1a', '#8a948c')})
    return s.material


def arena():
    """Builds the championship hall: spectators behind a panelled barrier, and six green lamps above the table."""
    gold, dark = materials.gold(), materials.wood('walnut')
    boards(materials.wood('walnut', 'y'))
    rounded_box((27, 18, 0.06), 0.02, materials.felt('#4a0f1c'), (0, 0.5, FLOOR + 0.03))
    rounded_box((26.4, 17.4, 0.02), 0.005, gold, (0, 0.5, FLOOR + 0.07))
    rounded_box((26.2, 17.2, 0.04), 0.01, materials.felt('#4a0f1c'), (0, 0.5, FLOOR + 0.07))
    barrier(dark, gold)
    stands()
    canopy(gold)
    for x in (-19.8, -12.6, 12.6, 19.8):
        sconce((x, BARRIER - 0.65, -2.1), gold)
    for x in (-18, -6, 6, 18):
        lamp((x, 32, 13), '#ffb46a', 14000, 1.5)


BARRIER = 10


def boards(wood):
    """Builds the floor."""
    planks = group([rounded_box((1.5, 44, 0.1), 0.02, wood, (x * 1.52, 0, FLOOR)) for x in range(-20, 21)])
    planks.location.z = -0.05


def barrier(wood, gold):
    """Builds a barrier of raised panels and posts, with a brass rail on top."""
    high, wide = 4.2, 3.6
    middle = FLOOR + high / 2
    rounded_box((80, 0.4, high), 0.02, wood, (0, BARRIER, middle))
    panel = join([
        rounded_box((wide - 0.7, 0.16, high - 1.2), 0.06, gold, (0, 0, 0)),
        rounded_box((wide - 0.8, 0.2, high - 1.3), 0.06, materials.wood('mahogany'), (0, -0.03, 0)),
        rounded_box((wide - 1.4, 0.2, high - 1.9), 0.09, materials.wood('mahogany'), (0, -0.12, 0)),
    ])
    post = rounded_box((0.4, 0.3, high), 0.05, wood)
    for i in range(-9, 10):
        copy(panel, (i * wide, BARRIER - 0.2, middle))
        copy(post, ((i + 0.5) * wide, BARRIER - 0.25, middle))
    panel.hide_render = post.hide_render = True
    rounded_box((80, 0.7, 0.22), 0.08, wood, (0, BARRIER - 0.05, FLOOR + high + 0.1))
    bar_ = rounded_box((80, 0.16, 0.16), 0.08, gold, (0, BARRIER - 0.05, FLOOR + high + 0.75))
    knob = turned([(0.16, 0, SHARP), (0.08, 0.1), (0.07, 0.45), (0.14, 0.62), (0.0, 0.8, SHARP)], gold)
    for i in range(-9, 10):
        copy(knob, ((i + 0.5) * wide, BARRIER - 0.05, FLOOR + high + 0.2))
    knob.hide_render = True


def canopy(gold):
    rounded_box((13.6, 0.2, 0.2), 0.09, gold, (0, 0, 7.75))
    for x in (-5.6, -2.8, 0, 2.8, 5.6):
        shade((x, 0, 6.1), gold, materials.lacquer('#0c7a44'), 400)
        turned([(0.3, 1.04, SHARP), (0.16, 1.35), (0.1, 1.6, SHARP)], gold, (x, 0, 6.1), segments=48)


def sconce(at, gold):
    """Builds a small lamp on the panels."""
    x, y, z = at
    turned([(0, -0.3, SHARP), (0.1, -0.26), (0.05, -0.1), (0.2, 0.02), (0.22, 0.1, SHARP), (0, 0.1, SHARP)], gold, at, segments=32)
    sphere(0.2, glow('#ffc070', 3), (x, y, z + 0.24))
    lamp((x, y - 0.5, z + 0.4), '#ffb060', 150, 0.3)


def stands():
    """Builds rows of velvet seats. Four out of five are taken."""
    seat, dark = materials.felt('#3a0a16'), materials.lacquer('#0c080c')
    back = rounded_box((1.6, 0.3, 1.5), 0.12, seat)
    chance = random.Random(5)
    people = [spectator(i) for i in range(12)]
    for row in range(8):
        y, z = BARRIER + 2.6 + row * 2.3, FLOOR + 2.2 + row * 1.25
        rounded_box((90, 2.3, 1.25), 0.02, dark, (0, y, z - 0.6))
        for i in range(-22, 23):
            x = (i + (row % 2) / 2) * 1.8
            copy(back, (x, y + 0.7, z + 0.9))
            if chance.random() < 0.8:
                copy(chance.choice(people), (x + chance.uniform(-0.12, 0.12), y, z + 0.2), (chance.uniform(-6, 9), chance.uniform(-4, 4), chance.uniform(-22, 22) - i), chance.uniform(1.22, 1.42))
    back.hide_render = True
    for person in people:
        person.hide_render = True


def spectator(i):
    """Returns a spectator in the dark, in a suit or a dress."""
    suits = ('#14161f', '#1c1216', '#121a18', '#1e1a16', '#2a1418', '#18181c')
    hair, skin = ('#1a0e0a', '#4a2e18', '#0c0a0c', '#6a6260', '#7a5228')[i % 5], ('#5c3a28', '#6a4632', '#3a2418')[i % 3]
    cloth, mane = materials.felt(suits[i % 6]), materials.felt(hair)
    flesh = materials.Surface('skin', Base_Color=skin, Roughness=0.6, Specular=0.2).material
    long_hair = i % 3 == 1
    parts = [
        limb([(-0.46, 0.02, 0.84, 0.13), (-0.2, 0.03, 0.95, 0.17), (0.2, 0.03, 0.95, 0.17), (0.46, 0.02, 0.84, 0.13)], cloth),
        limb([(0, 0.02, 0.92, 0.22), (0, 0, 0.6, 0.3), (0, -0.04, 0.05, 0.28)], cloth),
        limb([(0, 0.02, 0.95, 0.1), (0, 0, 1.1, 0.1)], flesh),
        limb([(0, -0.04, 1.16, 0.13), (0, -0.02, 1.3, 0.19), (0, 0, 1.42, 0.19)], flesh),
        limb([(0, 0.08, 1.3, 0.19), (0, 0.03, 1.47, 0.205)], mane),
    ]
    if long_hair:
        parts.append(limb([(0, 0.07, 1.42, 0.21), (0, 0.11, 1.15, 0.23), (0, 0.12, 0.88, 0.18)], mane))
    for side in (-1, 1):
        parts.append(limb([(side * 0.44, 0, 0.84, 0.13), (side * 0.52, -0.14, 0.4, 0.11), (side * 0.16, -0.42, 0.2, 0.09)], cloth))
    return join(parts)
