"""A closed padlock of gold with a dark keyhole."""

import materials
from shapes import SHARP, cut_out, join, limb, rounded_box, turned

SHOT = {'angle': 14, 'size': (400, 480), 'width': 1.9, 'at': (0, 0, .98)}


def build():
    gold, steel, dark = materials.gold(), materials.silver(), materials.lacquer('#1a0c08')
    bow = [(-.42, 0, .9, .1), (-.42, 0, 1.35, .1), (-.4, 0, 1.68, .1), (-.2, 0, 1.86, .1), (.2, 0, 1.86, .1), (.4, 0, 1.68, .1),
           (.42, 0, 1.35, .1), (.42, 0, .9, .1)]
    hole = turned([(0, 0, SHARP), (.12, 0, SHARP), (.12, .03, SHARP), (0, .03, SHARP)], dark)
    slot = cut_out('M-3-6H3L5 10H-5Z', .34, .03, dark)
    for part, low in ((hole, .62), (slot, .43)):
        part.rotation_euler.x = 1.5708
        part.location = (0, -.285, low)
    return join([
        rounded_box((1.3, .56, 1.05), .12, gold, (0, 0, .53)),
        rounded_box((1.36, .6, .1), .04, gold, (0, 0, .12)),
        rounded_box((1.36, .6, .1), .04, gold, (0, 0, .96)),
        limb(bow, steel),
        hole,
        slot,
    ])
