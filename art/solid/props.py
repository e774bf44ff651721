"""Things that scenes need besides the objects: printed cards, boards and cloth, fans, piles and a hall behind them."""

import hashlib
import math
import random
import subprocess
import tempfile
from pathlib import Path

import bpy
from mathutils import Matrix, Vector

import materials
import shapes
from objects import checker, coin, pile
from shapes import SHARP

HERE = Path(__file__).parent
FONTS = HERE.parents[1] / 'site' / 'base' / 'fonts' / 'fonts.css'
COURTS = HERE / 'courts'
CARD = (1.26, 1.76)

# SVG path of each suit, in a square from -50 to 50.
SUITS = {
    'H': 'M0 46C-14 30-48 8-48-18-48-36-36-46-24-46-12-46-4-38 0-28 4-38 12-46 24-46 36-46 48-36 48-18 48 8 14 30 0 46Z',
    'D': 'M0-50C10-30 24-14 40 0 24 14 10 30 0 50-10 30-24 14-40 0-24-14-10-30 0-50Z',
    'S': 'M0-50C12-30 46-10 46 16 46 32 34 40 23 40 14 40 8 36 4 30 5 40 9 46 17 50H-17C-9 46-5 40-4 30-8 36-14 40-23 40'
         '-34 40-46 32-46 16-46-10-12-30 0-50Z',
    'C': 'M0-50C13-50 23-40 23-27 23-20 20-14 15-10 18-12 22-13 26-13 39-13 48-3 48 9 48 22 38 32 26 32 16 32 8 26 4 18 5 34'
         ' 9 44 18 50H-18C-9 44-5 34-4 18-8 26-16 32-26 32-38 32-48 22-48 9-48-3-39-13-26-13-22-13-18-12-15-10-20-14-23-20'
         '-23-27-23-40-13-50 0-50Z',
}


def picture(drawing, width, height):
    """Returns an SVG drawing as an image.

    The browser renders it, because it has the portal's fonts. Each drawing is rendered only once.
    """
    page = (
        f'<!doctype html><link rel="stylesheet" href="{FONTS.as_uri()}"><style>body{{margin:0}}svg{{display:block}}</style>'
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">{drawing}</svg>'
    )
    drawer = Path(tempfile.gettempdir()) / 'solid-prints'
    drawer.mkdir(exist_ok=True)
    file = drawer / f'{hashlib.sha1(page.encode()).hexdigest()}.html'
    drawn = file.with_suffix('.png')
    if not drawn.exists():
        file.write_text(page)
        subprocess.run(
            ['chromium', '--headless', '--no-sandbox', '--hide-scrollbars', '--default-background-color=00000000',
             f'--window-size={width},{height}', f'--screenshot={drawn}', file.as_uri()],
            check=True, capture_output=True,
        )
    return bpy.data.images.load(str(drawn), check_existing=True)


def printed(image, glow=0, cut=False, **look):
    """Returns a material that shows an image where `lay_print` puts it. `cut` makes the empty parts transparent."""
    s = materials.Surface('print', **{'Roughness': 0.5, 'Specular': 0.25, **look})
    drawn = s.node('TexImage', {}, image=image)
    colour = drawn['Color']
    s.set(s.shader, {'Base Color': colour})
    if cut:
        s.set(s.shader, {'Alpha': drawn['Alpha']})
    if glow:
        s.set(s.shader, {'Emission': colour, 'Emission Strength': glow})
    return s.material


def lay_print(body, width, height, front, back=None):
    """Prints one material on the upper side of a flat object, and optionally another one on its lower side."""
    mesh = body.data
    places = mesh.uv_layers.new()
    mesh.materials.append(front)
    mesh.materials.append(back or front)
    for face in mesh.polygons:
        side = -1 if face.normal.z < 0 else 1
        if abs(face.normal.z) > 0.5:
            face.material_index = 1 if side > 0 else 2
        for corner in face.loop_indices:
            x, y, _ = mesh.vertices[mesh.loops[corner].vertex_index].co
            places.data[corner].uv = (side * x / width + 0.5, y / height + 0.5)
    return body


def sheet(drawing, pixels, width, thick=0.02, corner=0.07, at=(0, 0, 0), edge='#f3e6c8', **look):
    """Returns a flat object with an SVG drawing on it, which lies on `at`."""
    height = width * pixels[1] / pixels[0]
    body = shapes.rounded_box((width, height, thick), thick * 0.3, materials.lacquer(edge), at, corner)
    body.location.z += thick / 2
    front = printed(picture(drawing, *pixels), **look)
    if look.get('cut'):
        body.data.materials[0] = front
    return lay_print(body, width, height, front)


# Cards, drawn at 500 by 700 px

def gradient(name, *steps, kind='linear', **place):
    """Returns an SVG gradient for use as url(#name).

    Each step is a place and a colour, optionally with an opacity.
    """
    stops = ''.join(f'<stop offset="{at}" stop-color="{colour}" stop-opacity="{(*opacity, 1)[0]}"/>' for at, colour, *opacity in steps)
    where = ' '.join(f'{side}="{far}"' for side, far in place.items())
    return f'<{kind}Gradient id="{name}" {where}>{stops}</{kind}Gradient>'


INKS = (
    gradient('red', (0, '#ff4a3a'), (0.45, '#d81222'), (1, '#8a0414'), x1=0.2, x2=0.8, y2=1)
    + gradient('black', (0, '#3a3450'), (0.45, '#120e1a'), (1, '#040306'), x1=0.2, x2=0.8, y2=1)
    + gradient('ivory', (0, '#fffdf4'), (1, '#f6e9cc'), x2=1, y2=1)
)
BLANK = (
    f'{INKS}<rect width="500" height="700" fill="url(#ivory)"/>'
    '<rect x="13" y="13" width="474" height="674" rx="28" fill="none" stroke="#c8923a" stroke-width="5"/>'
)


def both_ways(drawing):
    """Returns the drawing twice: upright and upside down."""
    return f'{drawing}<g transform="rotate(180 250 350)">{drawing}</g>'


def suit(kind, x, y, size):
    ink = 'red' if kind in 'HD' else 'black'
    return f'<path d="{SUITS[kind]}" transform="translate({x} {y}) scale({size / 100})" fill="url(#{ink})"/>'


def face(name):
    """Returns the drawing of a card by its name: AS is the ace of spades, 10H the ten of hearts."""
    rank, kind = name[:-1], name[-1]
    colour = '#c80f1e' if kind in 'HD' else '#08060c'
    narrow = 'textLength="112" lengthAdjust="spacingAndGlyphs"' if rank == '10' else ''
    index = (
        f'<text x="74" y="142" font-family="Barlow Condensed" font-weight="800" font-size="160" text-anchor="middle"'
        f' fill="{colour}" {narrow}>{rank}</text>{suit(kind, 74, 200, 84)}'
    )
    if rank in 'JQK':
        figure = (COURTS / f'{name}.svg').as_uri()
        tab = '<path d="M16 44A28 28 0 0 1 44 16H134V232A26 26 0 0 1 108 258H16Z" fill="#fffaec" stroke="#b07a24" stroke-width="4"/>'
        return (
            f'{BLANK}<svg x="34" y="34" width="432" height="632" viewBox="-82 -131 164 262" preserveAspectRatio="none">'
            f'<image href="{figure}" x="-120" y="-168" width="240" height="336"/></svg>'
            f'<rect x="34" y="34" width="432" height="632" fill="none" stroke="#b07a24" stroke-width="4"/>{both_ways(tab + index)}'
        )
    return BLANK + both_ways(index) + suit(kind, 268, 350, 340 if rank == 'A' else 290)


def back(dark='#7a0e1c', light='#c8202e'):
    lattice = ''.join(f'<path d="M{x} 0l700 700M{x} 0l-700 700"/>' for x in range(-700, 1300, 44))
    star = ' '.join(f'{250 + r * math.sin(a):.1f},{350 - r * math.cos(a):.1f}'
                    for r, a in ((28 if i % 2 else 72, i * math.pi / 8) for i in range(16)))
    return (
        gradient('g', (0, light), (1, dark), kind='radial', r=0.62)
        + '<clipPath id="c"><rect x="30" y="30" width="440" height="640" rx="20"/></clipPath>'
        f'<rect width="500" height="700" fill="#fff8e6"/><g clip-path="url(#c)"><rect width="500" height="700" fill="url(#g)"/>'
        f'<g stroke="#ffd682" stroke-opacity=".6" stroke-width="3.4">{lattice}</g></g>'
        f'<rect x="30" y="30" width="440" height="640" rx="20" fill="none" stroke="#e8b860" stroke-width="7"/>'
        f'<circle cx="250" cy="350" r="100" fill="{dark}" stroke="#ffd98a" stroke-width="9"/><polygon points="{star}" fill="#ffd98a"/>'
    )


def card(front='AS', behind=None, width=CARD[0], bend=0.02):
    """Returns a card that lies face up at the origin.

    `front` is a card's name, or an SVG drawing for another deck.
    """
    height = width * 1.4
    drawings = [front if '<' in front else face(front), behind or back()]
    body = shapes.rounded_box((width, height, 0.016), 0.004, materials.paper(), corner=0.075 * width / CARD[0])
    lay_print(body, width, height, *(printed(picture(drawing, 500, 700)) for drawing in drawings))
    return bent(body, width, bend)


def bent(body, width, bend):
    """Bends flat paper, which looks more natural: its middle rises by `bend`."""
    import bmesh

    bm = bmesh.new()
    bm.from_mesh(body.data)
    for i in range(1, 12):
        cut = Vector((width * (i / 12 - 0.5), 0, 0))
        bmesh.ops.bisect_plane(bm, geom=[*bm.verts, *bm.edges, *bm.faces], plane_co=cut, plane_no=(1, 0, 0))
    for spot in bm.verts:
        spot.co.z += bend * (1 - (2 * spot.co.x / width) ** 2)
    for side in bm.faces:
        side.smooth = True
    bm.to_mesh(body.data)
    bm.free()
    return body


def cloth(ground, main, second):
    """Returns the drawing (1000 by 1000) of linen with rows of cross-stitched diamonds."""
    stitches = []
    for row in range(100):
        for column in range(100):
            off = abs(column % 20 - 10) + abs(row % 20 - 10)
            ink = main if off in (9, 10) or off < 4 else second if off == 6 else None
            if ink:
                stitches.append(f'<rect x="{column * 10}" y="{row * 10}" width="9" height="9" rx="3" fill="{ink}"/>')
    return (
        '<pattern id="t" width="5" height="5" patternUnits="userSpaceOnUse">'
        '<path d="M0 0H5M0 2.5H5" stroke="#000" stroke-opacity=".22" stroke-width=".8"/>'
        '<path d="M0 0V5" stroke="#fff" stroke-opacity=".3" stroke-width=".7"/></pattern>'
        f'<rect width="1000" height="1000" fill="{ground}"/>{"".join(stitches)}<rect width="1000" height="1000" fill="url(#t)"/>'
    )


WOVEN = {'Roughness': 0.95, 'Specular': 0.1}


def place(thing, at=(0, 0, 0), turn=(0, 0, 0), scale=1):
    """Moves, turns (in degrees) and scales an object, and returns it."""
    thing.location = at
    thing.rotation_euler = [math.radians(angle) for angle in turn]
    thing.scale = (scale, scale, scale)
    return thing


def together(things, at=(0, 0, 0), turn=(0, 0, 0), scale=1):
    """Returns a handle that moves several objects together."""
    handle = bpy.data.objects.new('handle', None)
    bpy.context.collection.objects.link(handle)
    for thing in things:
        if not thing.parent:
            thing.parent = handle
    return place(handle, at, turn, scale)


def fan(cards, at=(0, 0, 0), spread=15, radius=2, lean=10, turn=0, gap=0.03):
    """Arranges cards in a fan that is held up to the viewer. The last card is in front."""
    tilt = Matrix.Translation(at) @ Matrix.Rotation(math.radians(turn), 4, 'Z') @ Matrix.Rotation(math.radians(90 - lean), 4, 'X')
    poses = []
    for i in range(len(cards)):
        angle = math.radians(-spread * (i - (len(cards) - 1) / 2))
        poses.append(Matrix.Translation((0, -radius, i * 0.03)) @ Matrix.Rotation(angle, 4, 'Z') @ Matrix.Translation((0, radius, 0)))
    low = min((pose @ spot.co).y for pose, held in zip(poses, cards) for spot in held.data.vertices)
    for pose, held in zip(poses, cards):
        held.matrix_world = tilt @ Matrix.Translation((0, gap - low, 0)) @ pose
    return cards


def chips(value, count, at, face='number'):
    """Returns a stack of chips. Its angle depends on its place, so that no two stacks look the same."""
    return place(pile.build(value, str(count), face), (*at, 0), (0, 0, (137 * at[0] + 61 * at[1]) % 50 - 25))


def painted(thing, material):
    """Gives an object's body another material. Its gold parts stay gold."""
    thing.data.materials[0] = material
    return thing


def glow(colour, strength=3):
    """Returns a luminous material for neon, lamps and screens."""
    s = materials.Surface('glow', Base_Color='#000000')
    s.set(s.shader, {'Emission': colour, 'Emission Strength': float(strength)})
    return s.material


def neon(words, height, colour, at=(0, 0, 0), lean=0, strength=5, font=shapes.TITLE, thick=0.03):
    """Returns neon letters that stand on `at`: glass tubes along their outlines."""
    data = bpy.data.curves.new(words, 'FONT')
    data.body = words
    data.font = bpy.data.fonts.load(str(shapes.FONTS / font), check_existing=True)
    data.align_x = 'CENTER'
    data.size = height / 0.7
    data.fill_mode = 'NONE'
    data.bevel_depth = thick
    sign = shapes.add('neon', data, glow(colour, strength))
    return place(sign, at, (90 - lean, 0, 0))


def tube(points, colour, thick=0.03, strength=5, closed=False):
    """Returns a neon tube through points (x, y, z)."""
    data = bpy.data.curves.new('tube', 'CURVE')
    data.dimensions = '3D'
    data.bevel_depth = thick
    line = data.splines.new('POLY')
    line.points.add(len(points) - 1)
    for spot, at in zip(line.points, points):
        spot.co = (*at, 1)
    line.use_cyclic_u = closed
    return shapes.add('tube', data, glow(colour, strength))


def cue(tip, butt):
    """Returns a billiard cue that reaches from one point to another."""
    long = (Vector(butt) - Vector(tip)).length
    parts = [
        shapes.turned([(0, 0, SHARP), (0.07, 0, SHARP), (0.085, 0.04), (0.09, 0.09, SHARP)], materials.felt('#2a6cc0')),
        shapes.turned([(0.09, 0.09, SHARP), (0.095, 0.34, SHARP)], materials.ivory()),
        shapes.turned([(0.095, 0.34, SHARP), (0.26, long, SHARP), (0, long, SHARP)], materials.wood('maple', 'z')),
    ]
    stick = shapes.join(parts)
    stick.location = tip
    stick.rotation_euler = (Vector(butt) - Vector(tip)).to_track_quat('Z', 'Y').to_euler()
    return stick


def backgammon(kind, field, light, dark):
    """Returns an open backgammon board, 12.4 by 9.8, whose field is at z = 0. `point_place` locates its checkers."""
    gold = materials.gold()
    parts = [
        shapes.rounded_box((12, 9.4, 0.2), 0.01, field, (0, 0, -0.1)),
        *(shapes.rounded_box((12.46, 0.5, 0.8), 0.06, materials.wood(kind), (0, side * 4.75, 0.1)) for side in (-1, 1)),
        *(shapes.rounded_box((wide, 8.98, 0.78), 0.06, materials.wood(kind, 'y'), (x, 0, 0.1))
          for x, wide in ((-5.98, 0.5), (0, 0.9), (5.98, 0.5))),
        shapes.rounded_box((0.06, 9.6, 0.04), 0.01, gold, (0, 0, 0.5)),
        *(shapes.rounded_box((0.7, 0.5, 0.05), 0.02, gold, (0, y, 0.5)) for y in (-2.6, 2.6)),
    ]
    for colour, other in ((light, 0), (dark, 1)):
        first = shapes.cut_out('M-4 20 0-20 4 20Z', 3.9, 0.02, colour, bevel=0.004)
        edge = shapes.cut_out('M-4.3 20.5 0-21.5 4.3 20.5Z', 4.1, 0.012, gold, bevel=0.002)
        for point in range(12):
            for top in (0, 1):
                if (point + top) % 2 == other:
                    x, y = point_place(point, top, 0)
                    for piece in (first, edge):
                        parts.append(shapes.copy(piece, (x, (1 if top else -1) * 2.5, 0), (0, 0, 180 * top)))
        parts += [first, edge]
        for hidden in (first, edge):
            hidden.hide_render = True
    return parts


def point_place(point, top, level):
    """Returns the place of a checker on a backgammon board.

    Points are numbered 0 to 11 from the left, on the far side (`top`) or the near one. `level`
    counts the checkers of a point from the edge.
    """
    x = -5.3 + point * 0.87 + (0.94 if point > 5 else 0)
    return x, (1 if top else -1) * (4.05 - level * 0.81)


def pieces(colour, *columns):
    """Places checkers on a backgammon board. Each column is (point, top, number of checkers)."""
    first = checker.build(colour)
    laid = [
        shapes.copy(first, (*point_place(point, top, level), 0.01), (0, 0, 31 * level))
        for point, top, count in columns for level in range(count)
    ]
    bpy.data.objects.remove(first)
    return laid


def pawn(colour):
    """Returns a pawn of a board game: a cone with a ball on top."""
    body = materials.lacquer(colour)
    return shapes.join([
        shapes.turned([(0, 0, SHARP), (0.36, 0, SHARP), (0.38, 0.05), (0.36, 0.12), (0.26, 0.24), (0.17, 0.48), (0.13, 0.72),
                       (0.19, 0.78), (0.19, 0.81), (0.12, 0.84, SHARP)], body),
        shapes.ball(0.23, body, (0, 0, 1.0)),
    ])


def machine(colour, screen, buttons=('#ffb02e',) * 4 + ('#ff3a3a',)):
    """Returns a gaming machine with a lit screen, drawn at 1400 by 900 px, and a row of buttons.

    Its top is at z = 2.62, where scenes can add a sign.
    """
    body, gold = materials.lacquer(colour), materials.gold()
    glass = sheet(screen, (1400, 900), 2.76, thick=0.03, corner=0.08, glow=1.0, Roughness=0.1)
    parts = [
        shapes.rounded_box((3.4, 0.8, 2.2), 0.16, body, (0, 0.4, 1.52)),
        shapes.rounded_box((3.06, 0.1, 1.94), 0.04, gold, (0, 0, 1.55)),
        place(glass, (0, -0.05, 1.55), (90, 0, 0)),
        place(shapes.rounded_box((3.6, 1.3, 0.3), 0.1, body), (0, -0.42, 0.28), (14, 0, 0)),
        place(shapes.rounded_box((3.64, 0.05, 0.09), 0.02, gold), (0, -1.05, 0.14), (14, 0, 0)),
    ]
    for i, lit in enumerate(buttons):
        at = (-1.2 + i * 0.6, -0.58, 0.42)
        parts.append(place(shapes.rounded_box((0.5, 0.38, 0.08), 0.03, gold), at, (14, 0, 0)))
        parts.append(place(shapes.rounded_box((0.42, 0.3, 0.16), 0.05, lit_glass(lit)), at, (14, 0, 0)))
    return parts


def lit_glass(colour):
    """Returns coloured plastic with a lamp inside."""
    s = materials.Surface('lit', Base_Color=colour, Roughness=0.2, Clearcoat=1.0)
    s.set(s.shader, {'Emission': colour, 'Emission Strength': 0.45})
    return s.material


def hand_on_screen(names, top=300, tall=380):
    """Returns the drawing of a row of cards, for the screen of a machine."""
    return ''.join(
        f'<svg x="{20 + i * 272}" y="{top}" width="{tall / 1.4:.0f}" height="{tall}" viewBox="0 0 500 700">'
        f'<clipPath id="r"><rect width="500" height="700" rx="34"/></clipPath><g clip-path="url(#r)">{face(name)}</g></svg>'
        for i, name in enumerate(names)
    )


STAR = 'M0-10 2.9-3.9 9.5-3.1 4.7 1.5 5.9 8.1 0 5-5.9 8.1-4.7 1.5-9.5-3.1-2.9-3.9Z'
CROWN = 'M-10 7-12-5-5.5 0 0-10 5.5 0 12-5 10 7Z'


def rack(width, tiers=1):
    """Returns a rack that holds rummy tiles up to the player, with one or more tiers. `on_rack` puts tiles on it."""
    wood, gold = materials.wood('mahogany'), materials.gold()
    parts = []
    for tier in range(tiers):
        back, up = tier * 0.62, tier * 0.62
        parts += [
            shapes.rounded_box((width, 0.62, 0.14 + up), 0.03, wood, (0, back, (0.14 + up) / 2)),
            shapes.rounded_box((width, 0.1, 0.1), 0.03, wood, (0, back - 0.24, 0.17 + up)),
            shapes.rounded_box((width - 0.1, 0.02, 0.03), 0.008, gold, (0, back - 0.3, 0.17 + up)),
        ]
        support = shapes.rounded_box((width, 0.1, 0.72), 0.04, wood)
        parts.append(place(support, (0, back + 0.33, 0.4 + up), (-18, 0, 0)))
    for side in (-1, 1):
        parts.append(shapes.rounded_box((0.12, 0.72 + 0.62 * (tiers - 1), 0.3 + 0.62 * (tiers - 1)), 0.05, wood,
                                        (side * width / 2, 0.31 * (tiers - 1), 0.15 + 0.31 * (tiers - 1))))
    return parts


def on_rack(tiles, tier=0, step=0.56):
    """Leans a row of tiles against a tier of the rack."""
    for i, held in enumerate(tiles):
        x = (i - (len(tiles) - 1) / 2) * step
        place(held, (x, 0.19 + tier * 0.62, 0.52 + tier * 0.62), (72, 0, 0))
    return tiles


def sand(colour):
    s = materials.Surface('sand', Roughness=0.95, Specular=0.1)
    place = s.place()
    grains, waves = s.noise(place, 0.012, 3), s.noise(s.place((0.4, 1, 1)), 0.5, 2)
    s.set(s.shader, {'Base Color': s.mix(s.ramp(grains, (0.3, 0.35), (0.7, 0.0)), colour, '#6a4420')})
    s.bump(s.mix(0.25, waves, grains), 0.12)
    return s.material


def clear_glass():
    """Returns a thin pane of glass that only reflects, so that objects behind it stay clear."""
    s = materials.Surface('clear')
    shine = s.node('BsdfGlossy', {'Roughness': 0.22})[0]
    clear = s.node('BsdfTransparent', {})[0]
    edge = s.ramp(s.node('LayerWeight', {'Blend': 0.25})['Facing'], (0.0, 0.04), (1.0, 0.75))
    pane = s.node('MixShader', {0: edge, 1: clear, 2: shine})[0]
    s.set(s.nodes['Material Output'], {'Surface': pane})
    return s.material


def coins(count, at, spread, seed=1):
    """Adds a heap of loose gold coins."""
    chance, first = random.Random(seed), coin.build()
    for i in range(count):
        far, angle = spread * chance.random() ** 0.7, chance.uniform(0, math.tau)
        x, y = far * math.cos(angle), 0.6 * far * math.sin(angle)
        height = 0.03 + 0.4 * (1 - far / spread) * chance.random()
        lean = (-20 * y / spread + chance.gauss(4, 8), 20 * x / spread + chance.gauss(0, 8), chance.uniform(0, 360))
        shapes.copy(first, (at[0] + x, at[1] + y, height), lean, 0.62)
    bpy.data.objects.remove(first)


def deck(count, at, turn=0, behind=None, width=1.0):
    """Returns a pile of cards, face down."""
    top = card(behind or back(), behind, width, bend=0)
    for i in range(count - 1):
        shapes.copy(top, (*at, 0.01 + i * 0.0175), (0, 0, turn + i % 3))
    return place(top, (*at, 0.01 + (count - 1) * 0.0175), (0, 0, turn))


# The room

def table(material, edge=None, rail='#7a3420'):
    """Builds the surface of a table and returns it.

    With `edge` the table ends at that distance, with a gold strip and a padded rail.
    """
    far = edge or 40
    parts = [shapes.rounded_box((80, 40 + far, 0.2), 0.01, material, (0, (far - 40) / 2, -0.1))]
    parts[0].visible_glossy = False  # otherwise gold would reflect its colour
    if edge:
        parts.append(shapes.rounded_box((80, 0.07, 0.06), 0.02, materials.gold(), (0, edge - 0.1, 0.01)))
        parts.append(shapes.rounded_box((80, 0.7, 0.6), 0.28, materials.leather(rail), (0, edge + 0.3, 0.08)))
    for part in parts:
        part['ground'] = True
    return parts[0]


def lamps(dark, glow, colours=('#ffb14a', '#ffe0a0')):
    """Returns the drawing of a hall full of blurred round lamps."""
    chance = random.Random(dark + glow)  # a different hall for each pair of colours
    dots = []
    for _ in range(70):
        x, y, size = chance.uniform(0, 1000), chance.uniform(0, 760), chance.uniform(12, 54)
        colour, strength = chance.choice([*colours, glow]), chance.uniform(0.1, 0.75) ** 1.3
        dots.append(f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{size:.0f}" fill="{colour}" fill-opacity="{strength:.2f}"'
                    f' stroke="{colour}" stroke-opacity="{strength * 0.6:.2f}" stroke-width="3"/>')
    return (
        gradient('w', (0, dark), (0.6, glow), x2=0, y2=1)
        + gradient('h', (0, colours[0], 0.5), (1, glow, 0), kind='radial')
        + '<rect width="1000" height="1000" fill="url(#w)"/><ellipse cx="180" cy="120" rx="560" ry="420" fill="url(#h)"/>'
        f'<g style="mix-blend-mode:screen;filter:blur(2px)">{"".join(dots)}</g>'
    )


def hall(eye, drawing):
    """Hangs a drawing (1000 by 1000) far behind the table, where it fills the background."""
    far = eye.data.dof.focus_distance + 12
    screen(eye, drawing, 1.04 * far * eye.data.sensor_width / eye.data.lens, -far)


def mirror(eye, width):
    """Adds three tall windows behind the viewer, which are visible only in reflections.

    Without them, flat gold would look brown.
    """
    windows = ''.join(
        f'<rect x="{x}" y="380" width="{wide}" height="620" rx="30" fill="#fff8ee"/>' for x, wide in ((-40, 300), (300, 400), (740, 300))
    )
    room = (
        gradient('r', (0, '#3a3438'), (0.4, '#8a7c74'), (1, '#a89888'), x2=0, y2=1)
        + f'<rect width="1000" height="1000" fill="url(#r)"/><g style="filter:blur(22px)">{windows}</g>'
    )
    screen(eye, room, 5 * width, width).visible_camera = False
    # The table is invisible in reflections (see `table`); they show this pale floor instead.
    floor = screen(eye, '<rect width="1000" height="1000" fill="#b4a698"/>', 12 * width, 0)
    floor.matrix_world = Matrix.Translation((0, 0, -0.4))
    floor.visible_camera = False


def screen(eye, drawing, side, away, strength=1.0):
    """Adds a luminous picture parallel to the camera's image. It casts no light on other objects."""
    s = materials.Surface('screen', Roughness=1.0, Specular=0.0, Base_Color='#000000')
    s.set(s.shader, {'Emission': s.node('TexImage', {}, image=picture(drawing, 1000, 1000))['Color'], 'Emission Strength': strength})
    s.material.cycles.sample_as_light = False
    wall = lay_print(shapes.rounded_box((side, side, 0.1), 0.01, None), side, side, s.material)
    wall.matrix_world = eye.matrix_world @ Matrix.Translation((0, 0, away))
    wall.visible_diffuse = wall.visible_shadow = wall.visible_transmission = False
    wall['ground'] = True
    return wall
