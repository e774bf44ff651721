"""The table of Remi 101 from directly above, without texts. All positions come from the page's own list."""

import json
import math
from pathlib import Path

import materials
from objects.remi_parts import block, drawn_on, grain, rect, trough, wire
from props import gradient
from shapes import SHARP, cut, cut_out, turned

SHOT = {'angle': 90, 'size': (1920, 1080), 'width': 19.2, 'ground': None}

PLACES = json.loads((Path(__file__).parents[3] / 'site/games/remi101/layout.json').read_text())
CLOTH = [22, 114, 1878, 810]
FACES = {'green': '#0c7a30', 'amber': '#c8740a', 'red': '#a8161c', 'dark': '#241620'}
PERSON = 'M0-34A17 17 0 1 1-.1-34ZM-34 34C-34 12-20 4 0 4S34 12 34 34Z'
STAR = 'M0-32 9-11 31-10 14 4 20 26 0 14-20 26-14 4-31-10-9-11Z'
TILES = 'M-32-20H-6V28H-32ZM0-28H28V22H0Z'
ICONS = {'r1Sub': STAR, 'r1Runda': TILES, 'r1MePts': PERSON}


def build():
    table()
    for seat in PLACES['seats'].values():
        plate(seat['ring'], PERSON)
    for name, panel in PLACES['panels'].items():
        plate(panel['box'], ICONS.get(name))
    plate(PLACES['areas']['r1Atu'])
    racks()
    for name in ('r1Draw', 'r1Take'):
        tray(PLACES['areas'][name])
    for button in PLACES['buttons'].values():
        push(button['box'], FACES[button['face']])


def table():
    rim = block([-40, -40, 2000, 1160], .3, .6, drawn_on(materials.wood('rosewood'), varnish()), .02, .1)
    cut(rim, block(CLOTH, 1, 3, None, .02, .5))
    x, y, w, h = CLOTH
    wire([x - 20, y - 20, w + 40, h + 40], 24, materials.wood('mahogany'), .28, 68, .7)
    wire([x + 2, y + 2, w - 4, h - 4], 5, materials.gold(), .22, 48)
    block([0, 0, 1920, 1080], 0, .1, drawn_on(materials.felt('green'), printing()), .01, .02)


def plate(box, icon=None):
    """Builds a plate of dark lacquer in a brass frame, with a medal on the left."""
    x, y, w, h = box
    gold = materials.gold()
    block(box, .42, .5, materials.lacquer('#150b12'), .03, .13, 3)
    wire(box, 8, gold, .43, 14)
    wire([x + 11, y + 11, w - 22, h - 22], 1.6, gold, .42, 7)
    if not icon:
        return
    cx, cy, r = (x + 10 + h / 2 - 960) / 100, (540 - y - h / 2) / 100, (h / 2 - 13) / 100
    turned([(0, 0, SHARP), (r, 0, SHARP), (r, .1), (r - .03, .13), (r - .06, .1), (r - .07, .07, SHARP), (0, .08)],
           gold, (cx, cy, .38))
    turned([(r - .075, .072, SHARP), (0, .085)], materials.enamel('#0d5a34'), (cx, cy, .384))
    cut_out(icon, 1.08 * r, .03, gold, (cx, cy, .468), bevel=.008)


def racks():
    drawn_on(materials.wood('walnut'), grain())
    first, step, tile = (PLACES['rack'][name] for name in ('first', 'step', 'tile'))
    x, y, w, h = PLACES['rack']['box']
    rows = [[x - 3, y + first[1] - 2 + row * step[1], w - 8, tile[1] + 4] for row in range(2)]
    trough([x - 18, y - 6, w + 24, h + 18], rows)
    rx, ry, rw, rh = PLACES['seats']['top']['rack']
    trough([rx - 20, ry - 10, rw + 40, rh + 20], [[rx - 6, ry - 1, rw + 12, rh + 1]])
    for side in ('left', 'right'):
        x0, y0, x1, y1 = PLACES['seats'][side]['rack']
        long, turn = math.hypot(x1 - x0, y1 - y0) + 68, math.atan2(y0 - y1, x1 - x0)
        # The rack is built at the origin and then turned, so that its brass edge faces the player
        # on that side of the table.
        rack = trough([960 - long / 2, 494, long, 92], [[974 - long / 2, 504, long - 28, 70]])
        rack.rotation_euler.z = turn + (math.pi if side == 'right' else 0)
        rack.location = ((x0 + x1) / 200 - 9.6, 5.4 - (y0 + y1) / 200, -.16)


def tray(box):
    block(box, .02, .06, materials.felt('#06351f'), .005, .12, 3)
    wire(box, 12, materials.wood('mahogany'), .06, 16, 1.6)
    wire([box[0] + 10, box[1] + 10, box[2] - 20, box[3] - 20], 3, materials.gold(), .04, 9)


def push(box, colour):
    """Builds a button: polished lacquer with a brass ring."""
    wire(box, 8, materials.gold(), .31, 20)
    block(box, .42, .4, materials.lacquer(colour), .16, .17, 7)


def varnish():
    """Returns the drawing on the table's wood: grain, dark corners and a brass line around the buttons."""
    return (
        grain() + gradient('shade', (.2, '#1a0602', .12), (1, '#100202', .74), kind='radial', r=.62)
        + rect(0, 0, 1920, 1080, 0, 'fill="url(#shade)"')
        + rect(232, 950, 1294, 116, 30, 'fill="#0c0202" fill-opacity=".4" stroke="#d8a040" stroke-opacity=".8" stroke-width="2"')
    )


def printing():
    """Returns the drawing on the cloth: fibres, the place for melds, lamplight and dark corners."""
    x, y, w, h = PLACES['areas']['r1Melds']
    mx, my = x + w / 2, y + h / 2
    rays = ''.join(f'<path d="M{mx} {my - 138}l7 22-7 10-7-10Z" transform="rotate({a} {mx} {my})"/>' for a in range(0, 360, 12))
    return (
        gradient('shade', (.3, '#000', 0), (1, '#000', .68), kind='radial', r=.62, cy=.45)
        + gradient('lamp', (0, '#8be070', .16), (1, '#8be070', 0), kind='radial', r=.5, cy=.4)
        + '<filter id="fibres" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency=".35 .5"'
        ' numOctaves="3" seed="5"/><feColorMatrix values="0 0 0 0 0 0 0 0 0 .06 0 0 0 0 .02 2.6 0 0 0 -1.02"/></filter>'
        + rect(*CLOTH, 50, 'filter="url(#fibres)" opacity=".8"')
        + rect(*CLOTH, 50, 'fill="url(#lamp)"') + rect(*CLOTH, 50, 'fill="url(#shade)"')
        + f'<g fill="#2c9a5c" fill-opacity=".34">{rays}<text x="{mx}" y="{my + 42}" font-family="Cinzel" font-weight="900"'
        f' font-size="118" text-anchor="middle">101</text></g>'
        f'<g fill="none" stroke="#e8bc58" stroke-opacity=".6" stroke-width="2">{rect(x, y, w, h, 16)}</g>'
    )
