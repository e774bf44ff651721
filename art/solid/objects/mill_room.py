"""An old terrace with moss between its slabs, and a bowl on each side. Positions are pixels of the stage."""

import bpy
import numpy as np
from mathutils import Vector

import materials
from carving import carved
from rock import moss, rough, slate
from shapes import SHARP, turned
from studio import lamp

SIZE = (1920, 1080)
SHOT = {'angle': 90, 'size': SIZE, 'width': 19.2, 'ground': None, 'heaviest': 190_000}

MIDDLE = (960, 540)
BOWLS = ((326, 778), (1594, 778))
SLABS = 26


def build():
    bpy.context.scene.view_settings.exposure = -.9
    lamp('sun', Vector((-.7, .6, .6)), 60, (.3, .3), 16, (1, .84, .6))
    rnd = np.random.default_rng(12)
    seeds = [((i % 7 + rnd.uniform(.1, .9) - .5) * 320, (i // 7 + rnd.uniform(.1, .9)) * 270) for i in range(28)]
    tilts = rnd.uniform(-.03, .03, (len(seeds), 2))

    def slabs(x, y):
        """Returns the height of the slabs, and the distance from the nearest joint."""
        u, v = x + 26 * rough(x, y, 130, 2), y + 26 * rough(x, y, 130, 3)
        away = np.array([np.hypot(u - a, v - b) for a, b in seeds])
        first, second = np.partition(away, 1, axis=0)[:2]
        nearest = away.argmin(axis=0)
        lean = sum(tilts[nearest, k] * (p - np.array(seeds)[nearest, k]) for k, p in enumerate((x, y)))
        joint = second - first
        edge = 22 * np.clip(1 - joint / 30, 0, 1) ** 2
        return 20 + lean + 3 * rough(x, y, 90, 4) - edge, joint

    def green(x, y):
        joint = slabs(x, y)[1]
        return 9 + 7 * rough(x, y, 70, 9) + 5 * rough(x, y, 14, 10) + np.clip(10 - joint / 3, -30, 6)

    carved((0, 0, *SIZE), lambda x, y: slabs(x, y)[0], slate('#3a4145', '#7a8488'), MIDDLE, 1)
    carved((0, 0, *SIZE), green, moss(), MIDDLE, 1)
    wood = materials.wood('walnut', 'round')
    for x, y in BOWLS:
        turned([(0, .25, SHARP), (.9, .25, SHARP), (1.5, .6), (1.68, 1.02), (1.62, 1.12), (1.5, 1.08), (1.38, .7), (1.0, .42),
                (0, .36, SHARP)], wood, ((x - MIDDLE[0]) / 100, (MIDDLE[1] - y) / 100, 0))
