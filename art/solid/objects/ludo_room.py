"""A children's table of painted planks with worn edges. Positions are pixels of the stage."""

import bpy
import numpy as np
from mathutils import Vector

import materials
from carving import carved
from rock import rough
from studio import lamp

SIZE = (1920, 1080)
SHOT = {'angle': 90, 'size': SIZE, 'width': 19.2, 'ground': None, 'heaviest': 110_000}

MIDDLE = (960, 540)
PLANK = 180


@materials.named
def paint(name, colour, deep):
    """Paint through which the grain of the wood is visible."""
    s = materials.Surface(name, Roughness=.3, Specular=.35, Clearcoat=.5, Clearcoat_Roughness=.15)
    place = s.place()
    grain = s.noise(s.times(place, (.05, 1, 1)), .05, 5)
    cloud = s.noise(s.times(place, (.2, 1, 1)), 1.6, 3)
    tint = s.mix(s.ramp(cloud, (.35, 0.0), (.7, .6)), colour, deep)
    tint = s.mix(s.ramp(grain, (.35, .45), (.55, 0.0)), tint, deep)
    s.set(s.shader, {'Base Color': tint})
    s.bump(grain, .004)


def build():
    bpy.context.scene.view_settings.exposure = -.7
    lamp('sun', Vector((-.7, .75, .7)), 60, (.35, .35), 15, (1, .9, .72))
    paints = paint('#2fb4c4', '#14808e'), paint('#3cc0cc', '#1a8e9a'), paint('#28a6ba', '#107484')
    for nth in range(6):
        top = nth * PLANK

        def plank(x, y, top=top, nth=nth):
            edge = np.minimum(y - top, top + PLANK - y) - 2
            return 20 + .8 * rough(x, y * 3, 300, nth) - .28 * np.maximum(0, 9 - edge) ** 1.7

        carved((0, top, SIZE[0], top + PLANK), plank, paints[nth * 2 % 3], MIDDLE, .5)
