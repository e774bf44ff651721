"""Three pebbles for the game of mill side by side, `white` or `black`. The page adds their shadow."""

import bpy
import numpy as np

from carving import carved
from rock import pebble

COUNT = 3
SIDE = 84
SHOT = {'angle': 90, 'size': (2 * SIDE * COUNT, 2 * SIDE), 'width': SIDE * COUNT / 100, 'ground': None}

LOOKS = {
    'white': ('#e6e0d2', '#fffdf6', '#b4a894'),
    'black': ('#0e1014', '#2c323a', '#98a4ac'),
}


def build(kind='white'):
    bpy.context.scene.render.film_transparent = True
    if kind == 'white':
        bpy.context.scene.view_settings.exposure = -.35  # prevents overexposure
    body = pebble(*LOOKS[kind])
    for nth in range(COUNT):
        turn = 2 * nth + (kind == 'black')

        def height(x, y):
            out, angle = np.hypot(x, y), np.arctan2(y, x)
            far = 39 + 1.3 * np.cos(2 * angle + turn) + .9 * np.cos(3 * angle + 2 * turn)
            return np.where(out < far, 26 * np.sqrt(np.maximum(0, 1 - (out / far) ** 2.6)), np.nan)

        carved((-42, -42, 42, 42), height, body, (((COUNT - 1) / 2 - nth) * SIDE, 0), 5)
