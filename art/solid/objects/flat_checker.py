"""Turned checkers from above, side by side, each with its own grain.

They are `light` or `dark` wood, or `cream` or `red` resin. Each fills its part of the picture,
because the page adds the shadow.
"""

import bpy
import numpy as np

import materials
from carving import carved, groove, oiled, star, sun

COUNT = 3
SIDE = 76
SHOT = {'angle': 90, 'size': (2 * SIDE * COUNT, 2 * SIDE), 'width': SIDE * COUNT / 100, 'ground': None}

FAR = 37.6
INLAY = (25.5, 28.5)


def resin(colour, cloud):
    """Returns cloudy, polished resin, from which old checkers were cast."""
    s = materials.Surface(colour, Roughness=.16, Specular=.4)
    swirl = s.noise(s.place(), .22, 4, 2.5)
    s.set(s.shader, {'Base Color': s.mix(s.hollows(.05), s.ramp(swirl, (.35, colour), (.75, cloud)), '#2a0c08')})
    return s.material


LOOKS = {
    'light': lambda: (oiled('maple', 'x', 'carved'), oiled('wenge'), sun),
    'dark': lambda: (oiled('wenge', 'x', 'carved'), oiled('maple'), sun),
    'cream': lambda: (resin('#f4e4bc', '#e2c48a'), materials.gold(), star),
    'red': lambda: (resin('#a3141c', '#6c0a14'), materials.gold(), star),
}


def build(kind='light'):
    bpy.context.scene.render.film_transparent = True
    body, ring, rose = LOOKS[kind]()

    def height(x, y, within=True):
        out = np.hypot(x, y)
        edge = 6 - np.sqrt(np.maximum(0, 36 - np.clip(out - FAR + 6, 0, 6) ** 2))
        dish = 1.8 * np.clip((INLAY[0] - out) / 4, 0, 1)
        z = 14 - edge - dish - 1.3 * groove(out - 32, 1.4) - rose(x, y, 19) * .9 - groove(out - 21.5, 1.2)
        inlay = (out > INLAY[0]) & (out < INLAY[1])
        z = z + np.where(inlay, 1 - ((out - 27) / 1.5) ** 2, 0)
        return np.where((out < FAR) & (inlay != within), z, np.nan)

    for nth in range(COUNT):
        box = (-38, -38, 38, 38)
        place = ((COUNT - 1) / 2 - nth) * SIDE, 0
        carved(box, height, body, place, fine=6)
        carved(box, lambda x, y: height(x, y, False), ring, place, fine=6)
