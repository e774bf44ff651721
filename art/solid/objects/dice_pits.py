"""The tables on which the page throws dice.

The felt is at z = 0. The middle of its near edge is the scene's origin.
"""

import math

import bmesh
import bpy
from mathutils import Matrix

import materials
from carving import oiled
from objects import coin
from props import gradient, place, sheet
from shapes import SHARP, copy, limb, rounded_box, solid, turned

# --- Craps: a long pit with a padded rail ---

FELT = (13.92, 8.12)
HIGH = .96  # height of the walls


def craps():
    wide, deep = FELT
    rounded_box((wide + .4, deep + 2, .2), .01, materials.felt('#0f7a40'), (0, deep / 2 - .8, -.1))
    studded_walls()
    leather, wood, gold = materials.leather('#74280f'), materials.wood('mahogany'), materials.gold()
    # The top of the walls, from the felt outwards: a gold bead, the leather pad, another bead, and
    # the wooden edge with the apron below it.
    line = [(-wide / 2, -2), (-wide / 2, deep), (wide / 2, deep), (wide / 2, -2)]
    along(line, [(0, HIGH - .04), (.02, HIGH + .04), (.07, HIGH + .05), (.1, HIGH - .02)], gold)
    along(line, [(.08, HIGH - .02), (.1, HIGH + .1), (.18, HIGH + .19), (.3, HIGH + .23), (.42, HIGH + .2), (.5, HIGH + .1), (.52, HIGH - .02)], leather)
    along(line, [(.51, HIGH - .02), (.53, HIGH + .05), (.58, HIGH + .05), (.6, HIGH - .02)], gold)
    along(line, [(.59, HIGH - .03), (.61, HIGH + .03), (.68, HIGH + .06), (.78, HIGH + .03), (.86, HIGH - .05), (.9, HIGH - .18), (.86, HIGH - .34), (.76, HIGH - .5), (.7, -2)], wood)
    place(sheet(carpet(), (3400, 2400), 34, Roughness=1, Specular=0), (1.6, 5, -2))


def carpet():
    """Returns the drawing of a carpet: golden fans on violet, darker towards the walls."""
    fans = ''.join(
        f'<g transform="translate({x} {y})"><circle r="98" fill="{deep}" stroke="#a8702c" stroke-width="4"/>'
        f'<circle r="70" fill="none" stroke="#7a4a24" stroke-width="3"/><circle r="42" fill="#6a2450" stroke="#a8702c" stroke-width="3"/></g>'
        for x, y, deep in ((0, 0, '#321038'), (200, 0, '#321038'), (100, 50, '#3c143e'), (0, 100, '#321038'), (200, 100, '#321038'), (100, 150, '#3c143e'))
    )
    return (
        f'<pattern id="f" width="200" height="100" patternUnits="userSpaceOnUse">{fans}</pattern>'
        + gradient('d', (.2, '#0a0410', .2), (1, '#0a0410', .9), kind='radial', r=.5)
        + '<rect width="3400" height="2400" fill="url(#f)"/><rect width="3400" height="2400" fill="url(#d)"/>'
    )


def studded_walls():
    """Builds the walls with rubber pyramids, from which the dice bounce."""
    wide, deep = FELT
    felt, rubber = materials.felt('#128048'), materials.felt('#16965a')
    rounded_box((wide, .1, HIGH), .01, felt, (0, deep + .05, HIGH / 2))
    for side in (-1, 1):
        rounded_box((.1, deep + 2, HIGH), .01, felt, (side * (wide / 2 + .05), deep / 2 - 1, HIGH / 2))
    bm = bmesh.new()
    bmesh.ops.create_cone(bm, segments=4, radius1=.16, radius2=0, depth=.13, matrix=Matrix.Rotation(math.pi / 4, 4, 'Z'))
    stud = solid('stud', bm, rubber, flat=lambda normal: True)
    gap = .232
    spots = [((gap * i, deep, 0), (90, 0, 0)) for i in range(-29, 30)]
    spots += [((side * wide / 2, deep - gap * i, 0), (0, -side * 90, 0)) for side in (-1, 1) for i in range(1, 42)]
    for (x, y, _), turn in spots:
        for row in range(3):
            copy(stud, (x, y, .18 + gap * row), turn)
    stud.hide_render = True


def along(line, profile, material, steps=12):
    """Extrudes a profile (outwards, up) along a line with right angles. Its outer corners are rounded."""
    frames = []
    for (x0, y0), (x1, y1) in zip(line, line[1:]):
        out = math.atan2(x1 - x0, -(y1 - y0))  # the left side in the direction of the line
        if frames:
            last = frames[-1][2]
            turn = (out - last + math.pi) % math.tau - math.pi
            frames += [(x0, y0, last + turn * i / steps) for i in range(1, steps)]
        frames += [(x0, y0, out), (x1, y1, out)]
    return rail(frames, profile, material)


def rail(frames, profile, material):
    """Extrudes a profile through frames. Each frame is a point (x, y) and the angle that leads outwards."""
    bm = bmesh.new()
    rows = [[bm.verts.new((x + far * math.cos(a), y + far * math.sin(a), high)) for far, high in profile] for x, y, a in frames]
    for here, there in zip(rows, rows[1:]):
        for i in range(len(profile) - 1):
            bm.faces.new((here[i], here[i + 1], there[i + 1], there[i]))
    return solid('rail', bm, material)


# --- Barbut: a tavern's table with felt in the middle, under a single lamp ---

def tavern():
    bpy.context.scene.view_settings.exposure = -2.4
    for i in range(-5, 12):
        rounded_box((28, 1.27, .3), .03, oiled('cherry', 'x'), (0, 1.3 * i, -.17))
    wood, gold = oiled('walnut', 'x'), materials.gold()
    rounded_box((10.5, 5.5, .1), .01, materials.felt('#5e0a1c'), (0, 3.2, -.05))
    framed([(0, 0), (0, .2), (.03, .24), (.07, .24), (.09, .2)], gold)
    framed([(.08, .18), (.1, .25), (.2, .3), (.38, .28), (.46, .2), (.48, -.02)], wood)
    jug(-8.1, -1.5)
    for x, y, turn in ((7.9, -1.9, 20), (8.25, -1.75, 50), (8.05, -1.45, 10), (8.5, -2.15, 80), (7.6, -1.5, 0), (8.0, -1.75, 33)):
        laid = coin.build()
        laid.location, laid.rotation_euler, laid.scale = (x, y, .0 if turn != 33 else .07), (0, 0, math.radians(turn)), (.5,) * 3
    hanging_lamp()


def framed(profile, material, size=(10.4, 5.44), corner=.54):
    """Extrudes a profile (outwards, up) around the felt."""
    wide, deep = (side / 2 - corner for side in size)
    turns = [math.radians(quarter * 90 + step * 7.5) for quarter in range(4) for step in range(13)]
    middles = [(x * wide, 3.2 + y * deep) for x, y in ((1, 1), (-1, 1), (-1, -1), (1, -1)) for _ in range(13)]
    rail([(x, y, a) for (x, y), a in zip(middles, turns)] + [(wide, 3.2 + deep, 0)], [(corner + far, up) for far, up in profile], material)


def jug(x, y):
    """Builds a glazed clay jug with wine in it."""
    clay = materials.enamel('#6a3a1c')
    turned([(0, 0), (.42, 0), (.62, .4), (.62, .7), (.44, 1.15), (.42, 1.3), (.47, 1.4), (.43, 1.42), (.36, 1.3), (.38, 1.1), (0, 1)], clay, (x, y, 0))
    turned([(.39, 1.16, SHARP), (0, 1.16, SHARP)], materials.felt('#8a0c22'), (x, y, 0))
    handle = limb([(.4, 0, 1.28, .07), (.76, 0, 1.2, .08), (.82, 0, .85, .08), (.6, 0, .55, .07)], clay)
    handle.location, handle.rotation_euler = (x, y, 0), (0, 0, -.5)


def hanging_lamp():
    data = bpy.data.lights.new('lamp', 'SPOT')
    data.energy, data.color, data.shadow_soft_size = 62000, (1, .74, .46), .5
    data.spot_size, data.spot_blend = math.radians(76), 1
    light = bpy.data.objects.new('lamp', data)
    light.location = (-.4, 4, 11)
    bpy.context.collection.objects.link(light)


PITS = {
    'barbut': (tavern, {'tilt': 30, 'near': (960, 758), 'eye': (960, 51, 1900)}),
    'craps': (craps, {'tilt': 27, 'near': (800, 948), 'eye': (800, 164.8, 2100)}),
}
