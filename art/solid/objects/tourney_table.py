"""The table in a tournament's lobby from directly above, with a chair at each place that the lobby marks.

With 9 seats there is no chair at the top.
"""

import math

import materials
from objects import table
from props import SUITS, gradient, place, sheet, together
from scenes.pokerlive import chair

WIDTH, HEIGHT = 9.6, 7
FLOOR = -1.3
SHOT = {'angle': 90, 'size': (960, 700), 'width': WIDTH, 'ground': FLOOR, 'heaviest': 60_000}

# Positions of the chairs in per cent of the picture's size, the same as `CHAIRS` in
# site/games/turneu/seats.ts.
TOP = (50, 5)
PLACES = ((50, 92), (24, 86), (8, 62), (10, 30), (30, 8), TOP, (70, 8), (90, 30), (92, 62), (76, 86))
HALF = 1.25  # half the straight part of the sides
SCALE = .61


def build(seats='10'):
    body = table.build('#1b5ca6', 2 * HALF / SCALE, leather=None)
    together([body, printed(felt(), .008), printed(carving(), .43)], scale=SCALE)
    for left, top in PLACES:
        if (left, top) == TOP and seats == '9':
            continue
        x, y = (left / 100 - .5) * WIDTH, (.5 - top / 100) * HEIGHT
        away = math.atan2(y, x - max(-HALF, min(HALF, x)))
        # Keeps the chair away from the picture's edge, which would cut it off.
        together(chair(), (x, min(y, HEIGHT / 2 - .6), FLOOR), (0, 0, math.degrees(away)), .43)


def printed(drawing, z):
    return place(sheet(drawing, (1200, 800), 12, cut=True, Roughness=.95, Specular=0), (0, 0, z))


def felt():
    """Returns the drawing on the felt: a light middle with a spade in a wreath."""
    leaves = ''.join(f'<ellipse cx="0" cy="-104" rx="5" ry="14" transform="rotate({turn})"/>' for turn in range(0, 360, 15))
    return (
        gradient('light', (0, '#3f9cff', .5), (1, '#3f9cff', 0), kind='radial')
        + '<ellipse cx="600" cy="400" rx="430" ry="250" fill="url(#light)"/>'
        f'<g transform="translate(600 400)" fill="#f0c060" fill-opacity=".75"><path d="{SUITS["S"]}" transform="scale(1.15)"/>'
        f'{leaves}<circle r="84" fill="none" stroke="#f0c060" stroke-opacity=".75" stroke-width="4"/></g>'
    )


def carving():
    """Returns the carving of the rail: beads between two rows of teeth.

    It is symmetrical, because the sheet shows it on both sides.
    """
    def line(inward, look):
        r, half = 100 * (table.WIDE - inward), 100 * HALF / SCALE
        way = f'<path d="M0 {r}H{half}A{r} {r} 0 0 0 {half} {-r}H0" {look}/>'
        return f'{way}<g transform="scale(-1 1)">{way}</g>'

    teeth = 'stroke-width="7" stroke-dasharray="9 9"'
    beads = 'stroke-width="17" stroke-dasharray="0 38" stroke-dashoffset="-19" stroke-linecap="round"'
    return f'<g transform="translate(600 400)" fill="none" stroke="#4a1c08">{line(.17, teeth)}{line(.6, teeth)}{line(.385, beads)}</g>'
