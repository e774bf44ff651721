"""Chips of the other players at a poker table for ten: nine heaps below each other.

The page shows a part of the picture at each place except the player's own, clockwise from the top.
Each heap opens towards the middle of the table.
"""

import math

import studio
from objects import pile
from shapes import copy

SCALE = 35  # px of the stage per unit
STEP = 66
SIZE = (123, 9 * STEP)
SHOT = {'angle': 55, 'size': (2 * SIZE[0], 2 * SIZE[1]), 'width': SIZE[0] / SCALE, 'ground': None}

# For each heap: its width and height in px, and the position of its shorter row of chips: the
# offset to the right, and whether it is in front of the longer row (-1) or behind it (1).
HEAPS = (
    (120, 55, 0, -1), (108, 61, -.2, -1), (105, 60, -.4, -1), (111, 61, -.4, 1), (118, 62, -.2, 1),
    (122, 65, .2, 1), (123, 64, .4, 1), (107, 58, .4, -1), (111, 57, .2, -1),
)
LONG_ROW = (('5', 4), ('100', 5), ('25', 3))
SHORT_ROW = (('500', 3), ('1000', 2))
APART = .88


def build():
    piles = {value: pile.build(value, str(count), 'plain') for value, count in (*LONG_ROW, *SHORT_ROW)}
    for level, (wide, high, aside, side) in enumerate(HEAPS):
        x = (wide - SIZE[0]) / 2 / SCALE
        y = (SIZE[1] / 2 - STEP * level - high / 2) / SCALE
        y = (y - .13) / math.sin(math.radians(SHOT['angle']))  # half the height of the stacks
        for row, shift, near in ((LONG_ROW, 0, -side), (SHORT_ROW, aside, side)):
            for i, (value, _) in enumerate(row):
                at = (x + shift + (i - (len(row) - 1) / 2) * APART, y + near * .4, 0)
                copy(piles[value], at, (0, 0, 47 * level + 31 * i))
    for first in piles.values():
        first.hide_render = True
    studio.floor(9, height=60)  # wider than the picture, so that no shadow fades out
