"""A poker table and the room around it: `club`, `saloon`, `ro` or `lv`. Positions are pixels of the stage."""

import math

import bpy

import materials
from objects import guests, poker_floors, table
from props import SUITS, gradient, place, sheet
from shapes import SHARP, add, copy, join, ring, stretch, turned

SHOT = {'angle': 60, 'size': (2402, 1080), 'width': 24.02, 'ground': None, 'heaviest': 220_000}

TILT = math.radians(60)
MIDDLE = (960, 540)
FLOOR = -2

# `wide` is the distance from the table's middle to the outer edge of the rail, `long` the straight
# part of its sides.
OVAL = {'middle': (960, 534), 'wide': 394, 'long': 716}
ROOMS = {
    'club': {'felt': '#0f6a3c', **OVAL, 'suits': ((486, 545, 'S'), (1434, 545, 'H'))},
    'saloon': {'felt': '#6b3c16', 'leather': '#6e3c1c', **OVAL, 'suits': ((486, 545, 'C'), (1434, 545, 'D'))},
    'ro': {
        'felt': '#1b5ca6', 'leather': None, 'middle': (935, 548), 'wide': 463, 'long': 375,
        'players': ((740, 918), (545, 780), (318, 570), (339, 344), (549, 182), (902, 163), (1253, 182), (1461, 344),
                    (1493, 570), (1281, 780)),
        'bets': ((907, 668), (752, 723), (546, 562), (576, 463), (683, 309), (1158, 274), (1218, 323), (1343, 463),
                 (1376, 566), (1346, 685)),
        'title': ('POKER ROMÂNIA', 437, 44),
    },
    'lv': {
        'felt': '#1f1f2b', 'leather': '#17131c', 'middle': (925, 560), 'wide': 463, 'long': 535,
        'players': ((818, 926), (492, 805), (223, 617), (223, 371), (503, 198), (927, 168), (1278, 197), (1561, 370),
                    (1561, 617), (1285, 805)),
        # The player's own bet has no ring, because it would touch the cards.
        'bets': ((699, 748), (451, 609), (460, 490), (637, 325), (1183, 279), (1243, 338), (1443, 489),
                 (1444, 613), (1350, 710)),
        'title': ('LAS VEGAS', 440, 72), 'board': ((679, 609), (819, 609), (959, 609), (1099, 609), (1238, 609)),
    },
}


def build(kind='ro'):
    room = ROOMS[kind]
    size = room['long'] / 100, room['wide'] / 100
    place(table.build(room['felt'], *size, room.get('leather', '#452011')), spot(*room['middle']))
    if 'players' in room:
        seat = player(room['felt'])
        for at in room['players']:
            copy(seat, spot(*at, .5))
        seat.hide_render = True
    # The sheet shows the print on its lower side, too, so it is sunk slightly into the cloth to
    # hide that side.
    place(sheet(printing(room), (2402, 1247), 24.02, cut=True, Roughness=.95, Specular=0), spot(*MIDDLE, -.008))
    getattr(poker_floors, kind)(spot(*MIDDLE, FLOOR))
    {'saloon': oil_lamps, 'ro': lambda: carve(room), 'lv': lambda: neon_night(room)}.get(kind, lambda: None)()


def carve(room):
    """Carves folk rosettes and a zigzag border into the rail."""
    high = .393
    x, y, _ = spot(*room['middle'])
    # The sheet shows the drawing on both sides, so the drawing has to be symmetrical.
    left, top = 1201, 623.5 - 100 * (y - spot(*MIDDLE, high)[1])
    half, far = room['long'] / 2, room['wide'] - 39

    def line(inward, dashes, width):
        r = room['wide'] - inward
        return (f'<rect x="{left - half - r}" y="{top - r}" width="{2 * (half + r)}" height="{2 * r}" rx="{r}" fill="none"'
                f' stroke-width="{width}" stroke-dasharray="{dashes}"/>')

    marks, around = [], 4 * half + math.tau * far
    count = 2 * round(around / 2 / 62)
    for i in range(count):
        s = (half + i * around / count) % around
        if s < 2 * half:
            at = (s - half, -far, 0)
        elif s < 2 * half + math.pi * far:
            a = (s - 2 * half) / far
            at = (half + far * math.sin(a), -far * math.cos(a), math.degrees(a))
        elif s < 4 * half + math.pi * far:
            at = (half - (s - 2 * half - math.pi * far), far, 180)
        else:
            a = (s - 4 * half - math.pi * far) / far
            at = (-half - far * math.sin(a), far * math.cos(a), 180 + math.degrees(a))
        marks.append(f'<g transform="translate({left + at[0]:.1f} {top + at[1]:.1f}) rotate({at[2]:.1f})">{ROSETTE if i % 2 else RHOMB}</g>')
    cuts = f'{line(15, "8 7", 8)}{line(63, "8 7", 8)}{line(22, "none", 2)}{line(56, "none", 2)}{"".join(marks)}'
    drawing = (f'<g transform="translate(1.6 1.8)" fill="#ffdf9c" stroke="#ffdf9c" opacity=".55">{cuts}</g>'
               f'<g fill="#3a1606" stroke="#3a1606" opacity=".88">{cuts}</g>')
    place(sheet(drawing, (2402, 1247), 24.02, cut=True, Roughness=.6, Specular=.1), (x, *spot(*MIDDLE, high)[1:]))


PETAL = 'M0 -2C5 -7 5 -11 0 -16 -5 -11 -5 -7 0 -2Z'
ROSETTE = (
    '<circle r="18" fill="none" stroke-width="2.4"/><g stroke="none">'
    + ''.join(f'<path d="{PETAL}" transform="rotate({turn})"/>' for turn in range(0, 360, 60)) + '</g>'
)
RHOMB = '<path d="M0 -16L21 0 0 16 -21 0Z" fill="none" stroke-width="2.4"/><path d="M0 -9L11 0 0 9 -11 0Z" stroke="none"/>'


def oil_lamps():
    """Builds oil lamps on barrels beside the table. Some are visible only on wide screens."""
    staves, iron, gold = materials.wood('walnut', 'z'), materials.old_gold(), materials.gold()
    barrel = join([
        turned([(0, 0, SHARP), (.72, 0, SHARP), (.92, .95), (.74, 1.9, SHARP), (.68, 1.9, SHARP), (.68, 1.82, SHARP), (0, 1.82, SHARP)], staves),
        *(ring(r, .05, iron, (0, 0, z), .12) for r, z in ((.78, .2), (.93, .75), (.93, 1.15), (.79, 1.7))),
    ])
    flame = materials.Surface('flame', Base_Color='#000000')
    flame.set(flame.shader, {'Emission': '#ffb040', 'Emission Strength': 7.0})
    lamp = join([
        turned([(0, 0, SHARP), (.3, 0, SHARP), (.32, .08), (.14, .16), (.26, .34), (.12, .5), (.14, .56, SHARP), (0, .56, SHARP)], gold),
        turned([(0, .58, SHARP), (.1, .62), (.15, .78), (.06, .98), (0, 1.04, SHARP)], flame.material),
    ])
    for x, y in ((66, 560), (1856, 500), (-150, 240), (2080, 800)):
        copy(barrel, spot(x, y + 95, FLOOR))
        copy(lamp, spot(x, y + 4, FLOOR + 1.82))
        glow(spot(x, y - 40, FLOOR + 3.1), '#ff9a3a', 260)
    barrel.hide_render = lamp.hide_render = True


def neon_night(room):
    """Builds the guests at the table and the light of neon signs."""
    clothes = (('#23203a', '#1a0e0a', 0), ('#3a1028', '#3a1c0c', 2, None, True), ('#14283a', '#0c0a0c', 1), ('#2a2a34', '#6a4a2a', 0, '#e8e0d0'),
               ('#40102a', '#1a0c08', 2, None, True), ('#181826', '#2a2a2e', 3), ('#102c34', '#7a4a20', 2, None, True), ('#2c1c38', '#14100e', 0), ('#1c2430', '#0e0a0a', 1, '#2a1c18'))
    x0, y0, _ = spot(*room['middle'])
    half, far = room['long'] / 200, room['wide'] / 100 + 1.05
    for at, look in zip(room['players'][1:], clothes):
        x, y, _ = spot(*at, .5)
        x, y = x - x0, y - y0
        end = max(-half, min(half, x))
        angle = math.atan2(y, x - end)
        place(guests.build(*look), (x0 + end + far * math.cos(angle), y0 + far * math.sin(angle), 0), (0, 0, math.degrees(angle) + 90))
    for inward, high, colour in ((-.06, -.56, '#ff2aa0'), (.73, .05, '#22d8ff')):
        lit = materials.Surface('tube', Base_Color='#000000')
        lit.set(lit.shader, {'Emission': colour, 'Emission Strength': 2.4})
        tube = ring(room['wide'] / 100 - inward, .05, lit.material, (0, 0, high))
        place(stretch(tube, room['long'] / 100), (x0, y0, 0))
    for x, y, colour in ((-260, 200, '#ff2aa0'), (-260, 900, '#ff2aa0'), (2180, 200, '#22d8ff'), (2180, 900, '#22d8ff'), (960, -260, '#b050ff')):
        glow(spot(x, y, 3.2), colour, 900)


def glow(at, colour, power):
    data = bpy.data.lights.new('glow', 'POINT')
    data.energy, data.color, data.shadow_soft_size = power, materials.rgb(colour)[:3], .4
    add('glow', data, None, at).visible_camera = False


def spot(x, y, z=0):
    """Returns the place in the scene that is visible at a point of the stage, for an object at height `z`."""
    up = (MIDDLE[1] - y) / 100
    return (x - MIDDLE[0]) / 100, (up - z * math.cos(TILT)) / math.sin(TILT), z


def player(felt):
    """Returns a round stand for a player's picture, which fits into the rail. Its upper side is at z = 0."""
    wood, gold = materials.wood('mahogany', 'round'), materials.gold()
    return join([
        turned([(0, -.9, SHARP), (.6, -.9, SHARP), (.72, -.6), (.76, -.1), (.74, 0), (.7, .03), (.66, 0, SHARP)], wood),
        ring(.65, .05, gold),
        turned([(.65, -.01, SHARP), (0, -.01, SHARP)], materials.felt(felt)),
        ring(.5, .016, gold, (0, 0, -.008)),
    ])


def printing(room):
    """Returns the print on the felt: a ring for each bet, places for the community cards, and a title."""
    marks = []
    for x, y in map(on_sheet, room.get('bets', ())):
        marks.append(f'<circle cx="{x}" cy="{y}" r="40" stroke="#fff" stroke-opacity=".12"/>')
    for x, y in map(on_sheet, room.get('board', ())):
        marks.append(f'<rect x="{x - 49}" y="{y - 77}" width="98" height="154" rx="11" stroke-dasharray="9 5"/>')
    left, top = on_sheet(room['middle'])
    half, end = room['long'] / 2 + room['wide'] - 70, room['wide'] - 70
    return (
        gradient('shade', (.3, '#000', 0), (1, '#000', .55), kind='radial', r=.58)
        + f'<rect x="{left - half}" y="{top - end}" width="{2 * half}" height="{2 * end}" rx="{end}" fill="url(#shade)"/>'
        f'<g fill="none" stroke="#f0c060" stroke-opacity=".45" stroke-width="2.5">{"".join(marks)}</g>'
        + ''.join(medallion(*suit) for suit in room.get('suits', ()))
        + (title(*room['title']) if 'title' in room else '')
    )


def title(words, y, size):
    x, y = on_sheet((MIDDLE[0], y))
    return (
        f'<text x="{x}" y="{y}" font-family="Cinzel" font-weight="900" font-size="{size}" letter-spacing="{size / 5}"'
        f' text-anchor="middle" fill="#f0c060" fill-opacity=".5">{words}</text>'
    )


def medallion(x, y, suit):
    """Returns the drawing of a suit in a wreath, slightly lighter than the cloth."""
    x, y = on_sheet((x, y))
    leaves = ''.join(f'<ellipse cx="0" cy="-104" rx="5" ry="14" transform="rotate({turn})"/>' for turn in range(0, 360, 15))
    return (
        f'<g transform="translate({x} {y})" fill="#e8ffd8" fill-opacity=".2"><path d="{SUITS[suit]}" transform="scale(1.15)"/>'
        f'{leaves}<circle r="84" fill="none" stroke="#e8ffd8" stroke-opacity=".2" stroke-width="4"/></g>'
    )


def on_sheet(at):
    x, y, _ = spot(*at)
    return round(1201 + 100 * x, 1), round(623.5 - 100 * y, 1)
