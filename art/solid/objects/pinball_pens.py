"""The pinball field, and functions that draw its prints as SVG. All coordinates are those of the field."""

import json
import math
from pathlib import Path

from props import gradient

ROOT = Path(__file__).parents[3]
FIELD = json.loads((ROOT / 'logic/pinball/field.json').read_text())
ICONS = json.loads((ROOT / 'art/node_modules/@iconify-json/game-icons/icons.json').read_text())['icons']

WIDE, HIGH, TOP = (FIELD['picture'][side] for side in ('width', 'height', 'top'))
END = TOP + HIGH + 9  # prints and plates reach slightly beyond the picture
SHARPNESS = 2  # px of the print for each px of the picture

CREAM, INK, YELLOW, ORANGE, RED, TEAL = '#fff1cf', '#140f26', '#ffc93a', '#ff7a2e', '#d8322a', '#0a4f62'
WIDELY = 'letter-spacing="2"'


def down(name, *steps):
    """Returns a gradient from the top of a shape to its bottom."""
    return gradient(name, *steps, x2=0, y2=1)


def glassy(name, light, middle, dark):
    """Returns the gradient of a plastic lens that is lit from the upper left."""
    return gradient(name, (0, light), (0.5, middle), (1, dark), kind='radial', cx=0.38, cy=0.3, r=0.8)


INKS = (
    glassy('blue', '#9fe4ff', '#1f9be8', '#0b4fae')
    + glassy('red', '#ffb09a', '#f0372c', '#a00f22')
    + glassy('amber', '#fff3a8', '#ffbc2a', '#e8700e')
    + glassy('teal', '#b6fff0', '#1fc4b4', '#07707a')
    + glassy('white', '#ffffff', '#f6ead0', '#d0b48a')
)


def sheet_of(*drawings):
    return (
        f'<svg width="{WIDE * SHARPNESS}" height="{HIGH * SHARPNESS}" viewBox="0 {TOP} {WIDE} {HIGH}" fill="none"'
        f' font-family="Barlow Condensed" font-weight="800" text-anchor="middle" stroke-linejoin="round">'
        f'{INKS}{"".join(drawings)}</svg>'
    )


def drawn(fill, line, thick):
    return f'fill="{fill}"' + (f' stroke="{line}" stroke-width="{thick}"' if line else '')


def shape(path, fill='none', line=None, thick=3.0, more=''):
    return f'<path d="{path}" {drawn(fill, line, thick)} {more}/>'


def disc(x, y, r, fill, line=None, thick=3.0):
    return f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{r}" {drawn(fill, line, thick)}/>'


def box(x, y, wide, high, corner, fill, line=None, thick=3.0):
    """Returns a rounded rectangle; x and y are its centre."""
    place = f'x="{x - wide / 2}" y="{y - high / 2}" width="{wide}" height="{high}" rx="{corner}"'
    return f'<rect {place} {drawn(fill, line, thick)}/>'


def words(text, x, y, size, fill=CREAM, more=''):
    """Returns a text; x and y are its centre."""
    return f'<text x="{x}" y="{y + size * 0.35:.1f}" font-size="{size}" fill="{fill}" {more}>{text}</text>'


def bold(text, x, y, size, more=''):
    """Returns white text with a dark outline, which is readable on any background."""
    return words(text, x, y, size, '#fff', f'stroke="{INK}" stroke-width="5" paint-order="stroke" {more}')


def moved(drawing, x, y, size=1.0, turn=0.0):
    return f'<g transform="translate({x:.1f} {y:.1f}) rotate({turn:.1f}) scale({size})">{drawing}</g>'


def icon(name, x, y, size, fill, more=''):
    """Returns a silhouette from the icon package."""
    place = f'translate({x - size / 2} {y - size / 2}) scale({size / 512})'
    return f'<g transform="{place}" color="{fill}" {more}>{ICONS[name]["body"]}</g>'


def around(x, y, r, turn):
    """Returns the point at distance `r` and angle `turn` (in radians) from x, y."""
    return f'{x + r * math.cos(turn):.1f} {y + r * math.sin(turn):.1f}'


def ray(x, y, near, far, turn, half):
    """Returns a wedge that gets wider outwards, or a tooth that points outwards if `near` is larger than `far`."""
    return f'M{around(x, y, near, turn)}L{around(x, y, far, turn - half)} {around(x, y, far, turn + half)}Z'


def star(x, y, far, fill=CREAM, near=0.42, tips=5, line=None, thick=2.0):
    corners = ' '.join(
        around(x, y, far * (near if i % 2 else 1), i * math.pi / tips - math.pi / 2) for i in range(2 * tips)
    )
    return shape(f'M{corners}Z', fill, line, thick)


def chevron(x, y, fill, size=1.0, turn=0.0, line=None):
    """Returns an arrowhead that points up."""
    return moved(shape('M-17 8L0-11 17 8V20L0 1-17 20Z', fill, line, 2.5), x, y, size, turn)


SHIELD = (
    'M0-60C10-50 24-48 36-55L48-38C42-22 52-10 48 8 42 28 16 32 0 46'
    '-16 32-42 28-48 8-52-10-42-22-48-38L-36-55C-24-48-10-50 0-60Z'
)


def shield(x, y, size, fill, ink, thick=5.0):
    """Returns the sign with the number of the highway."""
    drawing = shape(SHIELD, fill, ink, thick) + shape('M-45-27H45', 'none', ink, 4)
    return moved(drawing + words('ROUTE', 0, -39, 17, ink) + words('66', 0, 3, 50, ink), x, y, size)
