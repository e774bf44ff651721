"""People at a gaming table, seen from above, in dark evening clothes."""

import materials
from shapes import SHARP, ball, join, limb, turned

SHOT = {'angle': 60, 'size': (600, 600), 'width': 5}

SKIN = ('#c98d66', '#8a5636', '#e0ab86', '#6b4028')


def build(suit='#1c1a2c', hair='#22120c', skin=0, hat=None, long_hair=False):
    """Returns a person who sits at the origin and looks along y.

    The table's rail begins at y = 1.1. The eyes are 2.1 above the cloth.
    """
    cloth, mane = materials.felt(suit), materials.felt(hair)
    flesh = materials.Surface('skin', Base_Color=SKIN[int(skin)], Roughness=.6, Specular=.2).material
    parts = [
        limb([(-.98, 0, .62, .34), (-.5, -.04, .82, .42), (0, -.06, .9, .44), (.5, -.04, .82, .42), (.98, 0, .62, .34)], cloth),
        limb([(0, -.05, .9, .5), (0, -.1, -.2, .74), (0, -.1, -1.6, .8)], cloth),
        limb([(0, -.04, .9, .2), (0, 0, 1.35, .2)], flesh),
        ball(.4, flesh, (0, .1, 1.66)),
        ball(.48, mane, (0, 0, 1.84)),
    ]
    for side in (-1, 1):
        parts.append(limb([(side * 1.02, 0, .6, .3), (side * 1.16, .5, .18, .24), (side * .86, 1.15, .42, .19)], cloth))
        parts.append(limb([(side * .86, 1.15, .44, .15), (side * .66, 1.5, .46, .15)], flesh))
    if long_hair:
        parts.append(limb([(0, -.14, 1.8, .44), (0, -.36, 1.3, .4), (0, -.42, .8, .26)], mane))
    if hat:
        brim = [(0, 0, SHARP), (.74, 0, SHARP), (.78, .05), (.7, .05, SHARP), (.44, .08, SHARP), (.42, .36), (.3, .42), (0, .38, SHARP)]
        parts.append(turned(brim, materials.felt(hat), (0, 0, 1.92)))
    return join(parts)
