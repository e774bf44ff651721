"""The rooms round the pool tables: a bar with brick and brass lamps, a championship hall. The cloth lies at z = 0."""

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
    """The table's apron and legs."""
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
    planks = group([rounded_box((1.5, 44, 0.1), 0.02, materials.wood('walnut', 'y'), (x * 1.52, 0, FLOOR)) for x in range(-20, 21)])
    planks.location.z = -0.05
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


def shade(at, gold):
    """A brass lamp over the table, white inside."""
    x, y, z = at
    turned([(1.25, 0, SHARP), (1.2, 0.25), (0.85, 0.75), (0.3, 1.05), (0.14, 1.35, SHARP), (0, 1.4, SHARP)], gold, at)
    turned([(1.2, 0.01, SHARP), (1.14, 0.24), (0.8, 0.7), (0, 0.95, SHARP)], glow('#ffe2a8', 2.2), at)
    ring(1.24, 0.07, glow('#ffd48a', 3.0), at)
    turned([(0.05, 1.3, SHARP), (0.05, 9, SHARP)], gold, at, segments=12)
    lamp((x, y, z - 0.15), '#ffe4c0', 760, 1.6, 'AREA', shape='DISK')


def shelves(x, wood, gold):
    """Bottles before a warm glow."""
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
    """Lamps hidden under each shelf shine up the wall."""
    s = materials.Surface('lit back', Base_Color='#3a180c', Roughness=0.8)
    height = s.node('SeparateXYZ', {0: s.node('NewGeometry', {})['Position']})[2]
    up = s.math('FRACT', s.math('DIVIDE', s.math('SUBTRACT', height, 0.1), 1.75))
    s.set(s.shader, {'Emission': s.ramp(up, (0.0, '#ffc070'), (0.35, '#c8642a'), (1.0, '#4a1c10'), smooth=True), 'Emission Strength': 1.0})
    return s.material


def slate():
    """The page writes stake and pot on it."""
    wood, gold = materials.wood('mahogany'), materials.gold()
    z, wide, high = 1.75, 13.4, 4.3
    rounded_box((wide, 0.4, high), 0.12, wood, (0, WALL - 0.4, z))
    rounded_box((wide - 0.7, 0.1, high - 0.7), 0.03, gold, (0, WALL - 0.58, z))
    rounded_box((wide - 0.82, 0.1, high - 0.82), 0.03, chalked(), (0, WALL - 0.62, z))


def chalked():
    """Wiped many times, never quite clean."""
    s = materials.Surface('slate', Roughness=0.8, Specular=0.15)
    wiped = s.noise(s.times(s.node('TexCoord', {})['Object'], (0.25, 1, 1)), 1.1, 6, 1.5)
    s.set(s.shader, {'Base Color': s.mix(s.ramp(wiped, (0.4, 0.0), (0.75, 0.16)), '#141c1a', '#8a948c')})
    return s.material


def arena():
    """Dark stands on three sides, a lit canopy over the table."""
    carpet, seat, gold = materials.felt('#4a0f1c'), materials.felt('#5a1020'), materials.gold()
    rounded_box((90, 70, 0.2), 0.01, carpet, (0, 10, FLOOR - 0.1))
    dark = materials.lacquer('#120c14')
    back = rounded_box((1.25, 0.3, 1.5), 0.12, seat)
    low = rounded_box((1.25, 1.0, 0.4), 0.12, seat)
    for row in range(9):
        y, z = 9.5 + row * 2.1, FLOOR + 1.0 + row * 1.15
        rounded_box((80, 2.1, 1.15), 0.02, dark, (0, y, z - 0.6))
        rounded_box((80, 0.05, 0.05), 0.01, glow('#ffb45a', 1.6), (0, y - 1.07, z - 0.08))
        for i in range(-22, 23):
            if abs(i) in (7, 8):
                continue  # the stairs
            copy(back, (i * 1.42, y + 0.55, z + 1.0))
            copy(low, (i * 1.42, y, z + 0.45))
    back.hide_render = low.hide_render = True
    audience()
    rounded_box((14, 4.4, 0.6), 0.15, dark, (0, 0, 6.6))
    rounded_box((14.2, 4.6, 0.08), 0.02, glow('#fff0d0', 2.0), (0, 0, 6.25))
    rounded_box((14.1, 4.5, 0.1), 0.02, gold, (0, 0, 6.9))
    lamp((0, 0, 6.15), '#fff0d8', 1900, 13, 'AREA', shape='RECTANGLE', size_y=4)
    for x in (-16, -8, 0, 8, 16):
        lamp((x, 12, 11), '#ffc090', 750, 1.0)
        lamp((x, 26, 12), '#3ad07a', 1100, 1.0)


def audience():
    """Three seats in four are taken."""
    chance = random.Random(5)
    suits = ('#24305c', '#5a2030', '#2c5244', '#6a5238', '#3c3c4c', '#8a3030', '#8c8474', '#20242c')
    people = [spectator(suit, ('#22120c', '#5a3a1c', '#0c0a0c', '#8a8078')[i % 4], ('#c98d66', '#e0ab86', '#8a5636')[i % 3]) for i, suit in enumerate(suits)]
    for row in range(9):
        y, z = 9.5 + row * 2.1, FLOOR + 1.0 + row * 1.15
        for i in range(-22, 23):
            if abs(i) not in (7, 8) and chance.random() < 0.75:
                copy(chance.choice(people), (i * 1.42, y, z + 0.7), (0, 0, chance.uniform(-14, 14) - i), chance.uniform(1.05, 1.2))
    for person in people:
        person.hide_render = True


def spectator(suit, hair, skin):
    """Sits with folded hands and looks at the table."""
    cloth, flesh = materials.felt(suit), materials.Surface('skin', Base_Color=skin, Roughness=0.6, Specular=0.2).material
    parts = [
        limb([(-0.44, 0.02, 0.86, 0.13), (-0.2, 0.03, 0.95, 0.16), (0.2, 0.03, 0.95, 0.16), (0.44, 0.02, 0.86, 0.13)], cloth),
        limb([(0, 0.02, 0.92, 0.22), (0, 0, 0.6, 0.29), (0, -0.04, 0.05, 0.27)], cloth),
        sphere(0.1, flesh, (0, -0.5, 0.1)),
        limb([(0, -0.17, 0.98, 0.06), (0, -0.27, 0.74, 0.05), (0, -0.31, 0.52, 0.02)], materials.paper()),
        limb([(0, 0.02, 1.0, 0.085), (0, 0, 1.24, 0.085)], flesh),
        limb([(0, -0.03, 1.3, 0.19), (0, -0.02, 1.48, 0.23)], flesh),
        limb([(0, 0.09, 1.4, 0.21), (0, 0.04, 1.58, 0.24)], materials.felt(hair)),
    ]
    for side in (-1, 1):
        parts.append(limb([(side * 0.42, 0, 0.84, 0.13), (side * 0.49, -0.16, 0.4, 0.11), (side * 0.12, -0.44, 0.14, 0.09)], cloth))
    return join(parts)
