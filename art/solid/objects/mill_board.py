"""A mill board of oak with inlaid lines of slate, in a slate frame. Positions are pixels of the picture."""

import bpy
import numpy as np
from mathutils import Vector

from carving import carved, groove, oiled, sun
from rock import rough, slate
from studio import lamp

SIZE = (835, 806)
SHOT = {'angle': 90, 'size': SIZE, 'width': 8.35, 'ground': None, 'heaviest': 150_000}

MIDDLE = (417.5, 403)
LEFT, TOP, STEP = 110.5, 83.5, 103.4  # where the page places the points of the board
FIELD = (52, 38, 783, 768)
HIGH = 26


def at(cell):
    return LEFT + STEP * cell[0], TOP + STEP * cell[1]


SQUARES = [(at((k, k)), at((6 - k, 6 - k))) for k in range(3)]
POINTS = [at(spot) for k in range(3) for spot in
          ((k, k), (3, k), (6 - k, k), (k, 3), (6 - k, 3), (k, 6 - k), (3, 6 - k), (6 - k, 6 - k))]


def lines(x, y):
    """Returns the distance of a point from the nearest line."""
    far = []
    for (left, top), (right, bottom) in SQUARES:
        inside = np.minimum(np.minimum(x - left, right - x), np.minimum(y - top, bottom - y))
        out = np.hypot(np.maximum(0, np.maximum(left - x, x - right)), np.maximum(0, np.maximum(top - y, y - bottom)))
        far.append(np.where(inside > 0, inside, out))
    (cx, cy) = at((3, 3))
    for side in (0, 4):
        for along, across in ((x, y), (y, x)):
            start = (LEFT if along is x else TOP) + side * STEP
            middle = cy if along is x else cx
            past = np.maximum(0, np.maximum(start - along, along - start - 2 * STEP))
            far.append(np.hypot(past, across - middle))
    return np.min(far, axis=0)


def spots(x, y):
    return np.min([np.hypot(x - px, y - py) for px, py in POINTS], axis=0)


def build():
    bpy.context.scene.render.film_transparent = True
    bpy.context.scene.view_settings.exposure = -.5
    lamp('sun', Vector((-.62, .72, .85)), 30, (.4, .4), 14, (1, .86, .66))
    wood, stone = oiled('oak', 'x', 'carved'), slate()

    def inlaid(x, y):
        return np.maximum(4.5 - lines(x, y), 21 - spots(x, y))

    def oak(x, y):
        inlay = inlaid(x, y)
        cx, cy = at((3, 3))
        out = np.hypot(x - cx, y - cy)
        rosette = np.where(out < 84, sun(x - cx, y - cy, 68) * .8 + 1.6 * groove(out - 76, 2.4), 0)
        return np.where(inlay > 1.5, np.nan, 8 - rosette - 1.5 * groove(inlay, 1.6))

    def slates(x, y):
        inlay = inlaid(x, y)
        dish = np.maximum(0, 1 - (spots(x, y) / 16) ** 2) * 4
        return np.where(inlay > 0, 8 + .5 * rough(x, y, 9, 3) - dish, np.nan)

    left, top, right, bottom = FIELD

    def frame(x, y):
        """Returns the height of the frame. Its outer edge is broken slate, not a straight cut."""
        edge = np.minimum(np.minimum(x, SIZE[0] - x), np.minimum(y, SIZE[1] - y)) - 5 - 3.5 * rough(x, y, 46, 5)
        corner = np.hypot(np.maximum(0, 26 - np.minimum(x, SIZE[0] - x)), np.maximum(0, 26 - np.minimum(y, SIZE[1] - y)))
        edge = np.where(corner > 0, np.minimum(edge, 26 - corner - 3 * rough(x, y, 30, 8)), edge)
        inner = np.maximum(np.maximum(left - x, x - right), np.maximum(top - y, y - bottom))
        split = np.floor(np.clip(edge, 0, 15) / 3.6 + .7 * rough(x, y, 24, 6)) * 3.4  # layers of slate
        bevel = 1.6 * np.clip(6 - inner, 0, 6)
        return np.where((edge > 0) & (inner > 0), np.minimum(HIGH, 9 + split) + 1.3 * rough(x, y, 34, 7) - bevel, np.nan)

    carved((left - 4, top - 4, right + 4, bottom + 4), oak, wood, MIDDLE, 2)
    carved((left, top, right, bottom), slates, stone, MIDDLE, 3)
    carved((0, 0, *SIZE), frame, stone, MIDDLE, 2)
