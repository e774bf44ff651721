"""The wheel of the live roulette table.

`build` returns only its turning part, seen from above, because the page lays that over the picture
and turns it.
"""

import math

import materials
from objects import rotor
from shapes import SHARP, around, cut_out, join, ring, turned

SHOT = {'angle': 90, 'size': (1280, 1280), 'width': 5.84, 'turning': True, 'ground': None, 'heaviest': 260_000}

LEVEL = 0.21  # height of the numbers


def build():
    """Returns the turning part. Its cone is low, because a high one would look cut off when the page tilts it."""
    gold = materials.gold()
    profile = [(2.02, .19, SHARP), (1.2, .24), (.5, .25), (0, .25, SHARP)]
    slices = around(turned(profile, materials.wood('mahogany', 'out'), arc=22.5), 8)
    slices += around(turned(profile, materials.wood('walnut', 'out'), arc=22.5), 8, 22.5)
    return join([*rotor.fields('37'), *slices, ring(2.03, .07, gold, (0, 0, .19), .09), ring(1.2, .02, gold, (0, 0, .245))])


def bowl():
    """Returns the fixed part. It is flat, so that its near rim doesn't hide the turning part."""
    gold, wood, dark = materials.gold(), materials.wood('mahogany', 'round'), materials.wood('walnut', 'round')
    out, across = (cut_out('M0-10 4 0 0 10-4 0Z', .3, .06, gold, bevel=.04) for _ in range(2))
    out.location = across.location = (0, 3.1, .27)
    across.rotation_euler.z = math.pi / 2
    return join([
        turned([(3.86, -.3, SHARP), (3.86, .1), (3.8, .36), (3.66, .5), (3.5, .52), (3.38, .46, SHARP)], wood),
        ring(3.87, .07, gold, (0, 0, -.05), .1),
        ring(3.37, .05, gold, (0, 0, .45)),
        turned([(3.35, .45, SHARP), (3.3, .34), (3.2, .28), (3.05, .25), (2.94, .24, SHARP)], dark),
        turned([(2.94, .24, SHARP), (2.9, .235), (2.87, .2, SHARP), (2.87, -.1, SHARP)], wood),
        ring(2.95, .025, gold, (0, 0, .24)),
        *around(out, 4, 22.5),
        *around(across, 4, 67.5),
    ])


def turret():
    """Returns the brass turret in the middle of the wheel.

    It looks the same from all sides, because it stands still while the wheel turns, and is low
    enough not to hide the ball.
    """
    return turned([
        (.52, .24, SHARP), (.54, .28), (.48, .32, SHARP), (.34, .37), (.2, .46), (.15, .58), (.19, .66, SHARP), (.26, .69), (.26, .73),
        (.18, .76, SHARP), (.14, .82), (.21, .9), (.25, .98), (.2, 1.06), (.11, 1.11, SHARP), (.09, 1.13), (.11, 1.18), (.08, 1.23),
        (0, 1.25)], materials.gold())
