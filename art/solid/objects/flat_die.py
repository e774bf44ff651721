"""The six faces of a die side by side, `ivory`, `black` or `red`. The page adds their shadow."""

import bpy
import numpy as np

import materials
from carving import carved

SIDE = 96
SHOT = {'angle': 90, 'size': (6 * 2 * SIDE, 2 * SIDE), 'width': 6 * SIDE / 100, 'ground': None}

SPOTS = {  # in per cent of the side
    '1': ((50, 50),),
    '2': ((28, 28), (72, 72)),
    '3': ((26, 26), (50, 50), (74, 74)),
    '4': ((28, 28), (72, 28), (28, 72), (72, 72)),
    '5': ((26, 26), (74, 26), (50, 50), (26, 74), (74, 74)),
    '6': ((28, 24), (72, 24), (28, 50), (72, 50), (28, 76), (72, 76)),
}
SPOT = 9


def build(kind='ivory'):
    bpy.context.scene.render.film_transparent = True
    if kind == 'ivory':
        body, ink = materials.ivory(), materials.lacquer('#1c1016')
        bpy.context.scene.view_settings.exposure = -.35  # prevents overexposure
    else:
        body, ink = materials.lacquer({'black': '#17131a', 'red': '#a8121c'}[kind]), materials.lacquer('#f4ead6')
    for nth, spots in enumerate(SPOTS.values()):
        face(spots, body, ink, ((3 - nth) * SIDE, SIDE / 2))


def face(all_spots, body, ink, place):
    def height(x, y, spots=False):
        away = np.min([np.hypot(x - px * SIDE / 100, y - py * SIDE / 100) for px, py in all_spots], axis=0)
        u, v = np.abs(x - SIDE / 2), np.abs(y - SIDE / 2)
        flat, soft = SIDE / 2 - .5, 20
        out = np.hypot(np.maximum(0, u - flat + soft), np.maximum(0, v - flat + soft))
        inside = soft - out  # distance from the edge
        edge = 12 - np.sqrt(np.maximum(0, 144 - np.clip(12 - inside, 0, 12) ** 2))
        dome = ((u / SIDE) ** 2 + (v / SIDE) ** 2) * 9  # slightly curved, so that it reflects the room
        bowl = np.sqrt(np.maximum(0, 12 ** 2 - away ** 2)) - np.sqrt(12 ** 2 - SPOT ** 2)
        z = 40 - edge - dome - np.where(away < SPOT, bowl, 0)
        return np.where((inside > 0) & ((away < SPOT) == spots), z, np.nan)

    box = (0, 0, SIDE, SIDE)
    carved(box, height, body, place, 6)
    carved(box, lambda x, y: height(x, y, True), ink, place, 6)
