"""A poker table in its room, as the page lays it: `club`, `ro` or `lv`. All places are points of the stage."""

import math

import materials
from objects import table
from props import SUITS, gradient, place, sheet
from shapes import SHARP, copy, join, ring, turned

SHOT = {'angle': 60, 'size': (2402, 1080), 'width': 24.02, 'ground': None, 'heaviest': 220_000}

TILT = math.radians(60)
MIDDLE = (960, 540)
FLOOR = -2

# `wide` is half of the table to the rail's outer edge, `long` the straight part of its sides.
ROOMS = {
    'club': {
        'felt': '#0f6a3c', 'middle': (960, 534), 'wide': 394, 'long': 716,
        'players': (), 'bets': (), 'board': (), 'title': None, 'suits': ((486, 545, 'S'), (1434, 545, 'H')),
    },
    'ro': {
        'felt': '#1b5ca6', 'middle': (935, 548), 'wide': 463, 'long': 375,
        'players': ((740, 918), (545, 780), (318, 570), (339, 344), (549, 182), (902, 163), (1253, 182), (1461, 344),
                    (1493, 570), (1281, 780)),
        'bets': ((907, 668), (752, 723), (546, 562), (576, 463), (683, 309), (1158, 274), (1218, 323), (1343, 463),
                 (1376, 566), (1346, 685)),
        'title': ('POKER ROMÂNIA', 437, 44), 'board': (), 'suits': (),
    },
    'lv': {
        'felt': '#5a34a6', 'middle': (925, 560), 'wide': 463, 'long': 535,
        'players': ((818, 926), (492, 805), (223, 617), (223, 371), (503, 198), (927, 168), (1278, 197), (1561, 370),
                    (1561, 617), (1285, 805)),
        # The viewer's own bet touches the cards and has no ring.
        'bets': ((699, 748), (451, 609), (460, 490), (637, 325), (1183, 279), (1243, 338), (1443, 489),
                 (1444, 613), (1350, 710)),
        'title': ('LAS VEGAS', 440, 72), 'board': ((679, 609), (819, 609), (959, 609), (1099, 609), (1238, 609)), 'suits': (),
    },
}


def build(kind='ro'):
    room = ROOMS[kind]
    place(table.build(room['felt'], room['long'] / 100, room['wide'] / 100), spot(*room['middle']))
    if room['players']:
        seat = player(room['felt'])
        for at in room['players']:
            copy(seat, spot(*at, .5))
        seat.hide_render = True
    # Its lower side, printed too, stays below the cloth.
    place(sheet(printing(room), (2402, 1247), 24.02, cut=True, Roughness=.95, Specular=0), spot(*MIDDLE, -.008))
    place(sheet(carpet(), (2600, 1500), 26, Roughness=1, Specular=0), spot(*MIDDLE, FLOOR))


def spot(x, y, z=0):
    """Where a thing of this height stands to be seen at a point of the stage."""
    up = (MIDDLE[1] - y) / 100
    return (x - MIDDLE[0]) / 100, (up - z * math.cos(TILT)) / math.sin(TILT), z


def player(felt):
    """A round stand in the rail, its upper side at z = 0."""
    wood, gold = materials.wood('mahogany', 'round'), materials.gold()
    return join([
        turned([(0, -.9, SHARP), (.6, -.9, SHARP), (.72, -.6), (.76, -.1), (.74, 0), (.7, .03), (.66, 0, SHARP)], wood),
        ring(.65, .05, gold),
        turned([(.65, -.01, SHARP), (0, -.01, SHARP)], materials.felt(felt)),
        ring(.5, .016, gold, (0, 0, -.008)),
    ])


def printing(room):
    """On the felt: a ring for each bet, places for the board's cards, a title. The cloth shows through."""
    marks = []
    for x, y in map(on_sheet, room['bets']):
        marks.append(f'<circle cx="{x}" cy="{y}" r="40" stroke="#fff" stroke-opacity=".12"/>')
    for x, y in map(on_sheet, room['board']):
        marks.append(f'<rect x="{x - 49}" y="{y - 77}" width="98" height="154" rx="11" stroke-dasharray="9 5"/>')
    left, top = on_sheet(room['middle'])
    half, end = room['long'] / 2 + room['wide'] - 70, room['wide'] - 70
    return (
        gradient('shade', (.3, '#000', 0), (1, '#000', .55), kind='radial', r=.58)
        + f'<rect x="{left - half}" y="{top - end}" width="{2 * half}" height="{2 * end}" rx="{end}" fill="url(#shade)"/>'
        f'<g fill="none" stroke="#f0c060" stroke-opacity=".45" stroke-width="2.5">{"".join(marks)}</g>'
        + ''.join(medallion(*suit) for suit in room['suits'])
        + (title(*room['title']) if room['title'] else '')
    )


def title(words, y, size):
    x, y = on_sheet((MIDDLE[0], y))
    return (
        f'<text x="{x}" y="{y}" font-family="Cinzel" font-weight="900" font-size="{size}" letter-spacing="{size / 5}"'
        f' text-anchor="middle" fill="#f0c060" fill-opacity=".5">{words}</text>'
    )


def medallion(x, y, suit):
    """A suit in a wreath, a shade lighter than the cloth."""
    x, y = on_sheet((x, y))
    leaves = ''.join(f'<ellipse cx="0" cy="-104" rx="5" ry="14" transform="rotate({turn})"/>' for turn in range(0, 360, 15))
    return (
        f'<g transform="translate({x} {y})" fill="#e8ffd8" fill-opacity=".2"><path d="{SUITS[suit]}" transform="scale(1.15)"/>'
        f'{leaves}<circle r="84" fill="none" stroke="#e8ffd8" stroke-opacity=".2" stroke-width="4"/></g>'
    )


def on_sheet(at):
    x, y, _ = spot(*at)
    return round(1201 + 100 * x, 1), round(623.5 - 100 * y, 1)


def carpet():
    """Quatrefoils on plum, dark towards the walls."""
    def leaves(far, size, colour):
        return ''.join(f'<circle cx="{130 + x * far}" cy="{130 + y * far}" r="{size}" fill="{colour}"/>'
                       for x, y in ((0, -1), (1, 0), (0, 1), (-1, 0)))

    star = 'M130 70Q138 122 190 130 138 138 130 190 122 138 70 130 122 122 130 70Z'
    rhomb = ''.join(f'<path d="M{x} {y - 14}l14 14-14 14-14-14Z" fill="#6e4218"/>' for x in (0, 260) for y in (0, 260))
    return (
        '<pattern id="p" width="260" height="260" patternUnits="userSpaceOnUse"><rect width="260" height="260" fill="#1c040b"/>'
        f'{leaves(50, 60, "#6e4218")}{leaves(50, 56, "#360812")}{leaves(46, 46, "#2a060e")}'
        f'<path d="{star}" fill="#520d1c" stroke="#6e4218" stroke-width="3"/>{rhomb}</pattern>'
        + gradient('dark', (.2, '#000', .1), (1, '#000', .9), kind='radial', r=.6)
        + '<rect width="2600" height="1500" fill="url(#p)"/><rect width="2600" height="1500" fill="url(#dark)"/>'
    )
