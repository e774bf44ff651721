"""An open backgammon board, of `wood` or lined with `felt`. Positions are pixels of the board on the page."""

import math

import bpy
import numpy as np
from mathutils import Vector

import materials
from carving import carved, groove, lozenges, oiled, star, sun, teeth
from shapes import add, rounded_box
from studio import lamp

SHOT = {'angle': 90, 'size': (1430, 880), 'width': 14.3, 'ground': None, 'heaviest': 290_000}

MIDDLE = (715, 440)
HIGH = 44  # height of the rim above the field
COLUMNS = [80 + 100 * c if c < 6 else 170 + 100 * c for c in range(12)]
LONG = 352  # length of the points
BAR = (630, 720)
FIELDS = ((30, 630), (720, 1320))
TRAYS = ((30, 430), (450, 850))
# Carvings on the rim: the middle of each, and its number of teeth or diamonds. They are placed
# between the board's points, because the page writes the numbers of the points on smooth wood.
LEVEL = (*((x + 50, 3) for x in COLUMNS if x not in (580, 1270)), (630, 3), (720, 3), (1345, 5))
UPRIGHT = ((440, 41),)
BESIDE_HINGES = ((60, 3), (280, 11), (600, 11), (820, 3))

LOOKS = {
    'wood': {'rim': ('beech', 'carved'), 'rows': teeth, 'rose': sun, 'lining': '#6d1420'},
    'felt': {'rim': ('walnut', 'gilded'), 'rows': lozenges, 'rose': star, 'lining': '#0b4630'},
}


def build(kind='wood'):
    # A low sun in addition to the usual light. The shadow of the rim makes the board look deep.
    bpy.context.scene.view_settings.exposure = -.75
    lamp('sun', Vector((-.62, .72, .85)), 40, (.4, .4), 17, (1, .84, .62))
    lamp('bounce', Vector((.7, -.6, .6)), 40, (.6, .6), 2.5, (1, .5, .2))  # keeps the shadows warm
    look = LOOKS[kind]
    wood, work = look['rim']
    rows, rose = look['rows'], look['rose']

    def rim(u, v, wide, carvings):
        """Returns the height of the rim. `u` runs along it, `v` from its outer edge to the field."""
        tall = wide - 14
        cut = np.max([rows(u - where, v - 4.5, count, tall) for where, count in carvings], axis=0)
        cut = np.where((v > 4.5) & (v < 4.5 + tall), cut, 0)
        return HIGH - cut - groove(v - 2.5) - groove(v - tall - 6.5) - step(wide - v)

    def small_rose(x, y):
        return rose(x, y, 10) * 1.6 + groove(np.hypot(x, y) - 11.5, 1.4)

    def corner(x, y, far):
        return lambda px, py: (
            HIGH + 1 - rose(px - x, py - y, far - 3.5) * 1.6 - groove(np.hypot(px - x, py - y) - far + 2, 1.6)
        )

    def bar(x, y):
        """Returns the height of the bar: two walls that meet when the board is closed."""
        side = np.minimum(x - BAR[0], BAR[1] - x)
        cut = np.max([rows(y - where, side - 8, count, 14) for where, count in BESIDE_HINGES], axis=0)
        cut = np.where((side > 8) & (side < 22), cut, 0) + groove(side - 24.5)
        out = np.hypot(x - 675, y - 440)
        cut = np.where(out < 42, rose(x - 675, y - 440, 32) + 1.4 * groove(out - 36, 2.2), cut)
        return HIGH - cut - 5 * groove(x - 675, 1.2) - step(side)

    along, down = oiled(wood, 'x', work), oiled(wood, 'y', work)
    cuts = [
        ((30, 0, 1406, 30), lambda x, y: rim(x, y, 30, LEVEL) - small_rose(x - 675, y - 13), along),
        ((30, 850, 1406, 880), lambda x, y: rim(x, 880 - y, 30, LEVEL) - small_rose(x - 675, y - 867), along),
        ((0, 30, 30, 850), lambda x, y: rim(y, x, 30, UPRIGHT), down),
        ((1406, 30, 1430, 850), lambda x, y: rim(y, 1430 - x, 24, UPRIGHT), down),
        ((BAR[0], 30, BAR[1], 850), bar, down),
        ((1320, 30, 1330, 850), lambda x, y: HIGH * .7 - np.abs((x - 1325) / 5) ** 3 * 8, down),
        ((1330, 430, 1406, 450), lambda x, y: HIGH * .7 - np.abs((y - 440) / 10) ** 3 * 8, along),
        *(((x, y, x + wide, y + 30), corner(x + wide / 2, y + 15, wide / 2), along)
          for x, wide in ((0, 30), (1406, 24)) for y in (0, 850)),
    ]
    for box, height, material in cuts:
        carved(box, height, material, MIDDLE)
    for y in (128, 752):
        carved((641, y - 32, 709, y + 32), hinge(675, y), materials.old_gold(), MIDDLE, 4)
    for top, bottom in TRAYS:
        rounded_box((.8, 4.04, .1), .02, materials.felt(look['lining']), at(1368, (top + bottom) / 2, -14))
    inlaid() if kind == 'wood' else covered(look['lining'])


def at(x, y, z=0):
    return (x - MIDDLE[0]) / 100, (MIDDLE[1] - y) / 100, z / 100


# The case

def step(inward):
    """Returns how much lower the wood is close to the field, by the distance from it."""
    return np.where(inward < 6, HIGH * .6 * (1 - np.clip(inward / 6, 0, 1)) ** 1.6 + 4, 0)


def hinge(x, y):
    """Returns the height function of a hinge: two engraved plates with three screws each, and a pin between them."""
    def height(px, py):
        u, v = np.abs(px - x), np.abs(py - y)
        edge = np.minimum(np.minimum(33 - u, 31 - v), np.hypot(33 - u, 31 - v) - 8)  # round notches in the corners
        leaf = HIGH + 3 - np.clip(2 - edge, 0, 2) ** 2 * .6 - u * .05 - 1.2 * groove(edge - 5, 1.3)
        for side, far in ((18, 0), (17, 17)):
            out = np.hypot(u - side, v - far)
            slot = 1.6 * ((np.abs((u - side) - (v - far)) < 1) & (out < 4))
            leaf = np.where(out < 4.6, HIGH + 4.6 - out ** 2 * .09 - slot, leaf - groove(out - 5.2))
        pin = HIGH + 1.5 + np.sqrt(np.maximum(0, 5.5 ** 2 - u ** 2)) - 2.5 * groove((v + 6) % 12 - 6, 1)
        return np.where(edge > 0, np.where(u < 5.5, pin, leaf), np.nan)
    return height


# The fields

def flat(corners, material, z):
    """Adds a thin flat piece. A piece on top of another needs a `z` that is higher by 0.1."""
    mesh = bpy.data.meshes.new('sheet')
    mesh.from_pydata([at(x, y, z) for x, y in corners], [], [range(len(corners))])
    mesh.update()
    if mesh.polygons[0].normal.z < 0:
        mesh.flip_normals()
    return add('sheet', mesh, material)


def ground(material):
    for left, right in FIELDS:
        flat([(left, 30), (right, 30), (right, 850), (left, 850)], material, 0)


def points(layers):
    """Adds the points of the board, each of which consists of triangles on top of each other.

    `layers(odd)` lists the triangles of an odd or even point: (half the width, length, material).
    """
    for column, x in enumerate(COLUMNS):
        for foot, way, number in ((30, 1, 13 + column), (850, -1, 12 - column)):
            for level, (half, reach, stuff) in enumerate(layers(number % 2), 1):
                flat([(x - half, foot), (x + half, foot), (x, foot + way * reach)], stuff, level / 10)


def inlaid():
    """Builds the field of the wooden board: points of two woods with dark outlines, inlaid in a third wood."""
    field, thread = oiled('cherry'), materials.lacquer('#120805')
    woods = oiled('maple', 'y'), oiled('wenge', 'y')
    ground(field)
    points(lambda odd: ((49.6, LONG + 9, thread), (47.6, LONG, woods[odd]), (39, LONG - 64, woods[1 - odd]),
                        (36.6, LONG - 81, woods[odd])))
    for left, right in FIELDS:
        ornament((left + right) / 2, field, woods, thread)


def ornament(x, field, woods, thread):
    """Adds the ornaments between the points: a star in a ring, with diamonds on both sides."""
    def around(far, turn):
        return x + far * math.cos(math.radians(turn)), 440 + far * math.sin(math.radians(turn))

    for level, (far, stuff) in enumerate(((47, thread), (45.4, woods[0]), (42, thread), (40.6, field)), 1):
        flat([around(far, turn) for turn in range(0, 360, 3)], stuff, level / 10)
    for turn in range(0, 360, 30):
        for side, wood in zip((-14, 14), woods):
            flat([around(2, turn), around(21, turn + side), around(39, turn)], wood, .5)
    for far in (-200, -100, 100, 200):
        spot = x + far
        for level, (wide, tall, stuff) in enumerate(((27, 11, thread), (24, 9.6, woods[0]), (13, 5, woods[1])), 1):
            flat([(spot - wide, 440), (spot, 440 - tall), (spot + wide, 440), (spot, 440 + tall)], stuff, level / 10)


@materials.named
def baize(name, colour):
    """Felt with a nap that is visible from above."""
    s = materials.Surface(name, Roughness=.95, Specular=.08, Sheen=.5, Sheen_Tint=.8)
    place = s.place()
    nap = s.noise(place, .035, 5, 1.4)
    worn = s.ramp(s.noise(place, 1.6, 2), (.35, 0.0), (.7, .3))
    deep = s.mix(.6, colour, '#000000')
    s.set(s.shader, {'Base Color': s.mix(worn, s.mix(s.ramp(nap, (.36, .85), (.64, 0.0)), colour, deep), deep)})
    s.bump(nap, .02)


def covered(colour):
    """Builds the field of the felt board: baize with points of cream and red cloth, edged in gold."""
    gold = materials.lacquer('#dca850')
    cloths = baize('#efdcae'), baize('#a01c24')
    field = baize(colour)
    ground(field)
    for left, right in FIELDS:
        ornament((left + right) / 2, field, cloths, gold)
    points(lambda odd: ((48, LONG, gold), (45.6, LONG - 12, cloths[odd]), (37, LONG - 76, gold),
                        (35.4, LONG - 88, cloths[odd])))
