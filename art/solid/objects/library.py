"""A reading table in a library from directly above: walnut with green baize, old books and a brass lamp."""

import bpy
from mathutils import Vector

import materials
from carving import oiled
from objects.remi_parts import block, drawn_on, grain, rect, wire
from props import gradient, lit_glass, place, sheet, together
from shapes import SHARP, around, limb, ring, rounded_box, stretch, turned

SHOT = {'angle': 90, 'size': (1920, 1080), 'width': 19.2, 'ground': None, 'heaviest': 170_000}

# The baize: its middle in px of the stage, then half its height and the straight part of its sides,
# both in units.
MIDDLE, WIDE, LONG = (960, 418), 3.0, 10.8
PAD = [330, 822, 1260, 300]
LAMP = (150, 242)


def build():
    bpy.context.scene.view_settings.exposure = -.95
    pool()
    block([-40, -40, 2000, 1160], 0, .3, drawn_on(oiled('walnut'), grain()), .02, .02)
    baize()
    pad()
    for book in (
        ((88, 636), 4, (1.6, 1.9), '#123a2c', .4), ((84, 630), -6, (1.42, 1.74), '#6c1824', .72), ((92, 626), 8, (1.2, 1.5), '#1c3c70', 1),
    ):
        volume(*book)
    reading_lamp()


def pool():
    """Adds a lamp that lights the table and leaves the room dark."""
    data = bpy.data.lights.new('pool', 'POINT')
    data.energy, data.color, data.shadow_soft_size = 2600, (1, .78, .46), 1.2
    light = bpy.data.objects.new('pool', data)
    light.location = spot(720, 330, 7)
    bpy.context.collection.objects.link(light)


def spot(x, y, z=0):
    return ((x - 960) / 100, (540 - y) / 100, z)


def baize():
    cloth = drawn_on(materials.felt('#0f6a3c'), printing())
    gold, wood = materials.gold(), materials.wood('mahogany')
    at = spot(*MIDDLE)
    rail = [(WIDE - .2, .03, SHARP), (WIDE - .17, .1), (WIDE - .1, .15), (WIDE - .03, .1), (WIDE, 0, SHARP)]
    stretch(turned(rail, wood, segments=256), LONG).location = at
    stretch(ring(WIDE - .22, .05, gold, (0, 0, .03)), LONG).location = at
    # Moves the vertices instead of the object: `drawn_on` measures from the object's origin, which
    # has to stay in the middle of the stage.
    field = stretch(turned([(WIDE - .2, .02, SHARP), (0, .02, SHARP)], cloth, segments=256), LONG)
    for vertex in field.data.vertices:
        vertex.co += Vector(at)


def printing():
    """Returns the print on the cloth: the names of the portal and the game, and a line along the edge."""
    x, y = MIDDLE
    half, end = LONG * 50 + WIDE * 100 - 62, WIDE * 100 - 62
    words = lambda text, top, size: (  # noqa: E731
        f'<text x="{x + size / 5}" y="{top}" font-family="Cinzel" font-weight="900" font-size="{size}" letter-spacing="{size * .4}"'
        f' text-anchor="middle" fill="#d8ffd0" fill-opacity=".1">{text}</text>'
    )
    line = 'fill="none" stroke="#f0d080" stroke-opacity=".34" stroke-width="3"'
    return (
        gradient('shade', (.35, '#000', 0), (1, '#000', .5), kind='radial', r=.6)
        + rect(x - half - 62, y - end - 62, 2 * half + 124, 2 * end + 124, end + 62, 'fill="url(#shade)"')
        + rect(x - half, y - end, 2 * half, 2 * end, end, line)
        + words('VESKORA', y + 4, 96) + words('WHIST', y + 78, 52)
    )


def pad():
    """Builds the leather pad under the player's hand, with gold lines."""
    x, y, w, h = PAD
    gold = 'fill="none" stroke="#e2b45c"'
    lines = rect(x + 14, y + 14, w - 28, h, 16, f'{gold} stroke-opacity=".7" stroke-width="3"')
    lines += rect(x + 26, y + 26, w - 52, h, 10, f'{gold} stroke-opacity=".35" stroke-width="1.6" stroke-dasharray="7 5"')
    leather = block(PAD, .05, .1, drawn_on(materials.leather('#4a1c14'), lines), .03, .24)
    leather.data.transform(leather.matrix_world)
    for vertex in leather.data.vertices:
        vertex.co += leather.location
    leather.location = (0, 0, 0)
    wire([x - 3, y - 3, w + 6, h + 6], 8, materials.leather('#2a100a'), .03, 26)


def volume(at, turn, size, colour, top):
    """Builds a book bound in leather, with a gold frame on its cover."""
    w, h = size
    turned_by = (0, 0, turn)
    place(rounded_box((w - .08, h - .1, .3), .01, materials.paper('#e8d6ac')), spot(*at, top - .2), turned_by)
    pixels = (round(w * 160), round(h * 160))
    wide, tall = pixels
    back = wide // 7
    gold = 'fill="none" stroke="#e8b850"'
    cover = (
        f'<rect width="{wide}" height="{tall}" fill="{colour}"/><rect width="{back}" height="{tall}" fill="#000" fill-opacity=".34"/>'
        + ''.join(rect(0, tall * band / 6 - 4, back, 8, 0, 'fill="#e8b850"') for band in range(1, 6))
        + rect(back + 12, 14, wide - back - 26, tall - 28, 6, f'{gold} stroke-width="4"')
        + f'<g transform="translate({(wide + back) / 2} {tall * .4})" text-anchor="middle" font-family="Cinzel" font-weight="900" fill="#e8b850">'
        + f'<text font-size="{wide * .17}">WHIST</text><path d="M-44 22H44M0 {tall * .2}l14 18-14 18-14-18z" {gold} stroke-width="3"/></g>'
    )
    place(sheet(cover, pixels, w, .06, .05, edge=colour, Roughness=.42), spot(*at, top - .05), turned_by)


def reading_lamp():
    """Builds the lamp: lit glass between brass ribs, and light that falls on the table below it."""
    brass, at = materials.gold(), spot(*LAMP, 1.5)
    turned([(.8, 0, SHARP), (.77, .1), (.62, .28), (.34, .44), (0, .48)], lit_glass('#0c8446'), at)
    turned([(0, .44), (.2, .44), (.2, .5), (.1, .58), (.06, .68), (0, .72)], brass, at)
    ring(.8, .05, brass, at)
    rib = limb([(.16, 0, .48, .022), (.36, 0, .44, .022), (.62, 0, .29, .022), (.78, 0, .08, .022)], brass)
    together(around(rib, 10), at)
    data = bpy.data.lights.new('bulb', 'POINT')
    data.energy, data.color, data.shadow_soft_size = 2000, (1, .8, .5), .2
    bulb = bpy.data.objects.new('bulb', data)
    bulb.location = spot(*LAMP, 1.1)
    bpy.context.collection.objects.link(bulb)
