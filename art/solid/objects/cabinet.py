"""The fronts of the video poker machines: `star`, `deuces` or `deluxe`. Positions are pixels of the stage."""

import math

import bmesh
import bpy

import materials
import shapes
from props import SUITS, glow, gradient, lay_print, picture, printed

SHOT = {'angle': 90, 'size': (1920, 1080), 'width': 19.2, 'ground': None, 'heaviest': 170_000}


def build(kind='star'):
    {'star': star, 'deuces': deuces, 'deluxe': deluxe}[kind]()


def spot(x, y, z=0):
    return (x - 960) / 100, (540 - y) / 100, z


def slab(box, low, high, material, radius=.05, corner=None):
    """Returns a block that covers a box (left, top, right, bottom), between two heights."""
    left, top, right, bottom = box
    size = (right - left) / 100, (bottom - top) / 100, high - low
    return shapes.rounded_box(size, radius, material, spot((left + right) / 2, (top + bottom) / 2, (low + high) / 2), corner)


def rail(box, corner, thick, material, z=0):
    """Returns a round bar along the edge of a box with rounded corners."""
    left, top, right, bottom = box
    points = []
    for x, y, start in ((right, top, 0), (left, top, 90), (left, bottom, 180), (right, bottom, 270)):
        inward = (-1 if x == right else 1), (1 if y == top else -1)
        for step in range(9):
            turn = math.radians(start + step * 90 / 8)
            points.append((*spot(x + inward[0] * corner + corner * math.cos(turn), y + inward[1] * corner - corner * math.sin(turn))[:2], z))
    data = bpy.data.curves.new('rail', 'CURVE')
    data.dimensions = '3D'
    data.bevel_depth = thick / 100
    data.bevel_resolution = 6
    line = data.splines.new('POLY')
    line.points.add(len(points) - 1)
    for each, at in zip(line.points, points):
        each.co = (*at, 1)
    line.use_cyclic_u = True
    return shapes.add('rail', data, material)


def screen(box, drawing, z, glowing=.55, corner=.2, **look):
    """Returns a drawing behind glass, as large as its box."""
    left, top, right, bottom = box
    wide, high = right - left, bottom - top
    body = slab(box, z - .04, z, materials.lacquer('#05060c'), .008, corner)
    front = printed(picture(drawing, wide, high), glow=glowing, **{'Roughness': .12, 'Specular': .3, **look})
    return lay_print(body, wide / 100, high / 100, front)


def rays(x, y, count, reach, colour, opacity):
    wedge = reach * math.tan(math.pi / count / 2)
    return ''.join(
        f'<path d="M{x} {y}L{x - wedge:.0f} {y - reach}H{x + wedge:.0f}Z" transform="rotate({i * 360 / count} {x} {y})"'
        f' fill="{colour}" fill-opacity="{opacity}"/>'
        for i in range(count)
    )


def lines(wide, high, step, opacity):
    """Returns the drawing of horizontal lines, as on an old television screen."""
    return (
        f'<pattern id="l" width="{step}" height="{step}" patternUnits="userSpaceOnUse">'
        f'<rect width="{step}" height="{step / 2}" fill="#000" fill-opacity="{opacity}"/></pattern>'
        f'<rect width="{wide}" height="{high}" fill="url(#l)"/>'
    )


def lamp_tube(x, top, bottom, colour, wide=8):
    """Builds a vertical light tube between two sockets."""
    slab((x - wide, top, x + wide, bottom), 0, .16, glow(colour, 1.6), .07)
    for y in (top, bottom):
        slab((x - 13, y - 20, x + 13, y + 20), 0, .3, chrome(), .12)


def halo(x, top, bottom, colour, reach=60):
    """Returns the drawing of the light that a tube casts on the wall behind it."""
    return (
        f'<filter id="h" x="-5" width="11" y="-.5" height="2"><feGaussianBlur stdDeviation="{reach / 2.4}"/></filter>'
        f'<rect x="{x - reach / 3}" y="{top}" width="{reach / 1.5}" height="{bottom - top}" fill="{colour}" filter="url(#h)"/>'
    )


@materials.named
def chrome(name):
    """Chrome that reflects a calculated studio. The warm walls of the real scene would make it look like brass."""
    s = materials.Surface(name, Base_Color='#000000', Specular=0, Roughness=1)
    normal = s.node('NewGeometry', {})['Normal']
    facing = s.node('VectorMath', {0: normal, 1: (-.42, .78, .46)}, operation='DOT_PRODUCT')['Value']
    bands = s.ramp(
        s.math('MULTIPLY_ADD', facing, .5, .5),
        (.0, '#2a3040'), (.3, '#76809a'), (.46, '#aab4cc'), (.52, '#2c3448'), (.6, '#5a6680'), (.72, '#c4cee2'),
        (.86, '#ffffff'), (.97, '#dce6f6'),
    )
    s.set(s.shader, {'Emission': bands, 'Emission Strength': 1.0})


def sheen(wide, high, light, colour, dark, name='s'):
    """Returns the drawing of polished lacquer that reflects a long window."""
    return (
        gradient(name, (0, light), (.12, colour), (.55, colour), (1, dark), x2=0, y2=1)
        + gradient(f'{name}g', (0, '#fff', .2), (.44, '#fff', .05), (.46, '#fff', 0), x2=0, y2=1)
        + f'<rect width="{wide}" height="{high}" fill="url(#{name})"/><rect width="{wide}" height="{high}" fill="url(#{name}g)"/>'
    )


def star():
    """Builds the machine `star`: blue steel, chrome and light tubes around a screen."""
    steel = (
        gradient('w', (0, '#0c1450'), (.5, '#1a2c96'), (1, '#0c1450'))
        + f'<rect width="1920" height="1080" fill="url(#w)"/>{halo(24, 150, 870, "#8ad4ff")}{halo(1896, 150, 870, "#8ad4ff")}'
    )
    screen((0, 0, 1920, 1080), steel, -.12, corner=.01)
    glass = (66, 118, 1854, 904)
    wide, high = glass[2] - glass[0], glass[3] - glass[1]
    screen(glass, (
        gradient('b', (0, '#2240cc'), (.5, '#0f2092'), (1, '#040838'), kind='radial', cx=.5, cy=.34, r=.76)
        + f'<rect width="{wide}" height="{high}" fill="url(#b)"/>{rays(wide / 2, 300, 18, 1500, "#8ab4ff", .06)}{lines(wide, high, 6, .2)}'
    ), -.08)
    rail(glass, 26, 12, chrome(), .02)
    rail((50, 102, 1870, 920), 38, 4, materials.gold(), -.05)
    for x in (24, 1896):
        lamp_tube(x, 150, 870, '#d8f4ff')
    console('#3a54e0', '#16248c', '#070c40', 928)


def console(light, colour, dark, top):
    """Builds the console for the buttons, with a chrome edge."""
    screen((-20, top, 1940, 1100), sheen(1960, 1100 - top, light, colour, dark), .2, glowing=.4, corner=.02)
    slab((-60, top - 10, 1980, top + 6), 0, .4, chrome(), .07)


def deuces():
    """Builds the machine `deuces`: quilted violet satin in gold frames, with brocade behind the cards."""
    gold = materials.gold()
    quilt()
    for box in ((44, 392, 1316, 870), (1344, 124, 1806, 870)):
        left, top, right, bottom = box
        screen(box, brocade(right - left, bottom - top), .03, glowing=.5, corner=.3, Roughness=.8, Specular=.1)
        rail(box, 30, 11, gold, .05)
        rail((left + 19, top + 19, right - 19, bottom - 19), 16, 2, gold, .03)
    screen((-20, 894, 1940, 1100), sheen(1960, 206, '#6a2ec4', '#2e0c68', '#140330'), .12, glowing=.4, corner=.02)
    slab((-60, 884, 1980, 898), 0, .3, gold, .06)


def brocade(wide, high):
    """Returns the drawing of violet silk with a woven pattern of suits, slightly lighter."""
    woven = ''.join(
        f'<path d="{SUITS[kind]}" transform="translate({x} {y}) scale(.3)"/>'
        for kind, x, y in (('S', 30, 30), ('H', 90, 30), ('D', 60, 90), ('C', 120, 90), ('C', 0, 90))
    )
    return (
        gradient('v', (0, '#5a24ae'), (.6, '#361074'), (1, '#1c0546'), kind='radial', cx=.5, cy=.4, r=.75)
        + f'<pattern id="p" width="120" height="120" patternUnits="userSpaceOnUse"><g fill="#b48aff" fill-opacity=".1">{woven}</g></pattern>'
        f'<rect width="{wide}" height="{high}" fill="url(#v)"/><rect width="{wide}" height="{high}" fill="url(#p)"/>'
    )


def quilt():
    """Builds satin that is quilted with gold studs."""
    step, bm = 1.2, bmesh.new()
    across, up = 480, 270
    spots = []
    for j in range(up + 1):
        for i in range(across + 1):
            x, y = 20 * (i / across - .5), 11.6 * (j / up - .5)
            a, b = (x + y) / step, (x - y) / step
            seam = min(abs(a - round(a)), abs(b - round(b)))
            spots.append(bm.verts.new((x, y, -.34 + .3 * (1 - (1 - 2 * seam) ** 2.4))))
    row = across + 1
    for j in range(up):
        for i in range(j * row, j * row + across):
            bm.faces.new((spots[i], spots[i + 1], spots[i + row + 1], spots[i + row]))
    satin = materials.Surface('satin', Base_Color='#5224a0', Roughness=.38, Specular=.5, Sheen=1.0)
    shapes.solid('quilt', bm, satin.material)
    stud = shapes.ball(.07, materials.gold())
    for m in range(-16, 17):
        for n in range(-16, 17):
            shapes.copy(stud, ((m + n) * step / 2, (m - n) * step / 2, -.28))
    stud.hide_render = True


def deluxe():
    """Builds the machine `deluxe`: red lacquer and chrome with neon, in a dim hall of machines."""
    screen((0, 0, 1920, 1080), hall(), -.6, glowing=.8, corner=.01)
    red = (
        gradient('r', (0, '#4a0206'), (.06, '#b80c18'), (.5, '#8a060e'), (.94, '#b80c18'), (1, '#4a0206'))
        + f'<rect width="1752" height="1000" fill="url(#r)"/>{halo(28, 160, 810, "#ff7a3a", 40)}{halo(1724, 160, 810, "#ff7a3a", 40)}'
    )
    screen((84, 96, 1836, 1096), red, 0, corner=.5)
    rail((84, 96, 1836, 1180), 50, 9, chrome(), .02)
    for x in (112, 1808):
        lamp_tube(x, 262, 900, '#ffb48a', 6)
    for box, corner in (((330, 112, 1590, 222), 34), ((142, 238, 1778, 942), 26)):
        left, top, right, bottom = box
        screen(box, blue(right - left, bottom - top), .04, corner=corner / 110)
        rail(box, corner, 10, chrome(), .06)
    console('#e8303a', '#8e0610', '#3a0206', 966)


def blue(wide, high):
    return (
        gradient('b', (0, '#14309a'), (.6, '#081850'), (1, '#020418'), kind='radial', cx=.5, cy=.4, r=.75)
        + f'<rect width="{wide}" height="{high}" fill="url(#b)"/>'
    )


def hall():
    """Returns the drawing of blurred machines in the distance."""
    spots = []
    for i in range(160):
        x, y = (i * 389) % 1920, (i * i * 61 + 97 * i) % 1000
        size, colour = 10 + (i * 7) % 30, ('#ff5a3a', '#ffb04a', '#ff2a5a', '#7a9aff')[i % 4]
        spots.append(f'<circle cx="{x}" cy="{y}" r="{size}" fill="{colour}" fill-opacity="{.2 + (i % 5) * .08}"/>')
    return (
        gradient('h', (0, '#6a0a24'), (1, '#1a0410'), x2=0, y2=1)
        + '<filter id="f"><feGaussianBlur stdDeviation="2"/></filter>'
        f'<rect width="1920" height="1080" fill="url(#h)"/><g filter="url(#f)">{"".join(spots)}</g>'
    )
