"""The live poker table by daylight: seven seats, five boxes for dealt cards, a frame for the community cards."""

import math
from pathlib import Path

from croupier import HAND
from filming import Card, Clip, Key
from mathutils import Vector
from props import gradient, hall
from tables.furniture import cloth_print, half_round, shoe, spot, tray

SHOT = {'angle': 36, 'width': 33.5, 'at': (0, -4.1, 0.2), 'lens': 70, 'blur': 0.1}
CLOTHES = {'cloth': '#1b2238', 'stripe': '#46527c', 'bow': '#c2185b'}
REST = {'left': {**HAND, 'at': (3.25, -0.75), 'turn': 2}, 'right': {**HAND, 'at': (3.25, -0.6), 'turn': 6}}

BACK = f'<image href="{(Path(__file__).parent / "back.svg").as_uri()}" width="500" height="700"/>'
SHOE = (7.4, -2.7), -18
AT_SHOE = 6.0, -2.2  # where the fingertips find the next card

# Positions on the stage in px: the boxes for the dealt cards, and the circles at the players'
# seats.
BOXES = (641, 796), (809, 802), (961, 807), (1120, 804), (1284, 800)
PLACES = (972, 905), (520, 800), (170, 735), (165, 470), (1755, 470), (1750, 735), (1400, 800)


def deal(eye):
    """Returns the clip in which five cards are dealt to the boxes, one after the other."""
    keys, cards, before = [], [], Vector((3.2, -4))
    for i, box in enumerate(BOXES):
        start, lies = 0.75 + 1.3 * i, spot(eye, *box).xy
        push = (lies - before).normalized() * 1.3
        turn = 0.6 * math.degrees(math.atan2(push.x, -push.y))
        keys += [
            Key(start, AT_SHOE, 0.8, 'press', 16, 14),
            Key(start + 0.62, (3.2 + push.x, -4.4 + push.y), 0.06, 'press', turn, 6),
            Key(start + 0.8, (3.2 + 1.3 * push.x, -4.4 + 1.3 * push.y), 0.5, 'flat', turn, 2),
        ]
        cards.append(Card(start + 0.05, start + 0.6, start + 1.15, tuple(lies), (-3, 2, -1, 3, -2)[i]))
    return Clip(7.4, keys, cards)


def board(eye):
    """Returns the clip in which the first three community cards are laid out, from the left."""
    keys = [
        Key(0.75, AT_SHOE, 0.8, 'press', 16, 14),
        Key(1.8, (-1.9, -5.6), 0.05, 'press', -36, 6),
        Key(2.2, (-1.45, -5.8), 0.05, 'press', -32, 6),
        Key(2.65, (0.4, -5.75), 0.05, 'press', -22, 6),
        Key(2.9, (1.3, -5.4), 0.5, 'flat', -14, 4),
    ]
    first, second, third = (tuple(spot(eye, x, 632).xy) for x in (736, 848, 960))
    cards = [
        Card(0.8, 1.65, 2.1, first, -1),
        Card(0.8, 2.2, 2.35, second, 1, 0.02),
        Card(0.8, 2.7, 2.8, third, 0, 0.04),
    ]
    return Clip(4.25, keys, cards)


CLIPS = {'deal': deal, 'board': board}


def build(eye):
    half_round('#1c8a58', '#7a3a1c', 22, 15.4)
    cloth_print(printed(eye), 40, 16)
    tray(('500', '100', '25'))
    shoe(*SHOE, BACK)
    hall(eye, room())


def printed(eye):
    ink = '#f6e2b0'
    def at(x, y):
        place = spot(eye, x, y)
        return 2000 + 100 * place.x, -100 * place.y
    def box(x, y, wide, high, corner, line):
        return (f'<rect x="{x - wide / 2:.0f}" y="{y - high / 2:.0f}" width="{wide}" height="{high}" rx="{corner}"'
                f' fill="#0a4a2c" fill-opacity=".35" stroke="{ink}" stroke-width="{line}"/>')
    drawing = ''
    for point in BOXES:
        drawing += box(*at(*point), 160, 214, 22, 7)
    for x, y in PLACES:
        x, y = at(x, y + 20)
        drawing += ''.join(f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{r}" fill="#0a4a2c" fill-opacity=".3" stroke="{ink}" stroke-width="{line}"/>'
                           for r, line in ((96, 8), (82, 3)))
    left, near = at(674, 712)
    far = at(960, 552)[1]
    middle = (near + far) / 2
    drawing += box(2000, middle, 2 * (2000 - left), near - far, 46, 8)
    return drawing + box(2000, middle, 2 * (2000 - left) - 36, near - far - 36, 32, 3)


def room():
    """Returns the drawing of the blurred background: tall windows to a garden."""
    def leaves(x, y, size, *greens):
        return ''.join(
            f'<circle cx="{x + size * math.cos(2.4 * i) * i / 12:.0f}" cy="{y + size * 0.8 * math.sin(2.4 * i) * i / 12:.0f}" r="{size * 0.28:.0f}"'
            f' fill="{greens[i % len(greens)]}" fill-opacity=".8"/>' for i in range(22))
    def window(x, wide):
        return (
            f'<svg x="{x}" y="180" width="{wide}" height="200"><rect width="{wide}" height="200" fill="url(#sky)"/>'
            f'{leaves(wide * 0.2, 150, 70, "#5f9a4a", "#87bb5a", "#3f7a42")}{leaves(wide * 0.85, 120, 60, "#7fb45a", "#b4d67a", "#4f8c4a")}</svg>'
            f'<path d="M{x + wide / 2} 180V380M{x} 262H{x + wide}" stroke="#fffaf0" stroke-width="7"/>'
            f'<rect x="{x}" y="170" width="{wide}" height="212" fill="none" stroke="#fffaf0" stroke-width="10"/>'
            f'<rect x="{x + 6}" y="424" width="{wide - 12}" height="260" fill="url(#shine)"/>')
    def curtain(x, wide):
        folds = ''.join(f'<rect x="{x + i * wide / 6:.0f}" y="170" width="{wide / 12:.0f}" height="236" fill="#b06a52" fill-opacity=".5"/>' for i in range(6))
        return f'<rect x="{x}" y="170" width="{wide}" height="236" fill="#dc9a7c"/>{folds}'
    lamp = ('<path d="M846 406V300" stroke="#c8964a" stroke-width="6"/><path d="M818 306 830 256H862L874 306Z" fill="#fff2cc"/>'
            '<ellipse cx="846" cy="300" rx="90" ry="80" fill="url(#glow)"/>')
    return (
        gradient('wall', (0, '#e9d9bd'), (1, '#cdb48f'), x2=0, y2=1)
        + gradient('sky', (0, '#e6f6ff'), (1, '#f8fbe8'), x2=0, y2=1)
        + gradient('floor', (0, '#a8784e'), (0.4, '#6a4228'), (1, '#2c1a10'), x2=0, y2=1)
        + gradient('shine', (0, '#fff4d8', 0.5), (1, '#fff4d8', 0), x2=0, y2=1)
        + gradient('glow', (0, '#ffe9b0', 0.9), (1, '#ffe9b0', 0), kind='radial')
        + '<g style="filter:blur(5px)"><rect x="-50" y="150" width="1100" height="262" fill="url(#wall)"/>'
        '<rect x="-50" y="400" width="1100" height="640" fill="url(#floor)"/>'
        f'{window(40, 150)}{window(214, 130)}{curtain(-30, 66)}{curtain(190, 24)}{window(652, 130)}{curtain(782, 26)}{lamp}{curtain(950, 80)}'
        '<rect x="-50" y="398" width="1100" height="12" fill="#fff6e4"/></g>'
    )
