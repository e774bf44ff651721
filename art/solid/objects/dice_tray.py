"""Sic Bo's `tray`, on which the page rolls the dice, and the glass `bell` that covers them."""

import math

import materials
from props import clear_glass
from shapes import SHARP, around, ball, copy, join, ring, stretch, turned

SHOT = {'angle': 60, 'size': (1160, 500), 'width': 5.8, 'at': (0, .14, 0)}

LONG = 2.9  # straight part of the sides


def build(part='tray'):
    return {'tray': tray, 'bell': bell}[part]()


def tray():
    """Returns a tray of black lacquer with a golden rim, lined with red felt."""
    black, gold, felt = materials.lacquer('#1c060a'), materials.gold(), materials.felt('#a01424')
    bead = ball(.045, gold, (1.085, 0, .07))
    sides = [copy(bead, (LONG / 2 - i * LONG / 20, way * 1.085, .07)) for way in (-1, 1) for i in range(1, 20)]
    return join([
        *(stretch(part, LONG) for part in (
            turned([(0, .03, SHARP), (.94, .03, SHARP), (.96, .05, SHARP)], felt),
            turned([(.9, .004, SHARP), (.95, .02), (.985, .16), (1.03, .2), (1.08, .16), (1.1, 0, SHARP)], black),
            ring(1.03, .05, gold, (0, 0, .195)),
            ring(.945, .035, gold, (0, 0, .045)),
            join(around(bead, 46)),
        )), *sides,
    ])


def bell():
    """Returns the glass bell. It only adds reflections, so that the dice behind it stay clear."""
    glass, gold = clear_glass(), materials.gold()
    glass.node_tree.nodes['Glossy BSDF'].inputs['Roughness'].default_value = .07  # smooth enough to reflect the lamps
    dome = [(.9 * math.cos(a), .2 + 1.0 * math.sin(a)) for a in (i * math.pi / 32 for i in range(17))]
    return join([
        stretch(turned(dome, glass), LONG),
        stretch(ring(.9, .045, gold, (0, 0, .2)), LONG),
        turned([(.1, 1.18, SHARP), (.12, 1.24), (.06, 1.29), (.13, 1.38), (.15, 1.46), (.08, 1.56), (0, 1.58)], gold),
    ])
