"""The star that tells a player's level: enamel in a gold rim, its middle left free for the number."""

import materials
from shapes import cut_out, join

SHOT = {'angle': 78, 'size': (400, 400), 'width': 2.5, 'at': (0, 0, .1)}

# Five points with soft tips.
FORM = 'M0-10 3-3.6 9.9-3 4.7 1.7 6.2 8.5 0 4.9-6.2 8.5-4.7 1.7-9.9-3-3-3.6Z'


def build(colour='#e8590a'):
    return join([
        cut_out(FORM, 2.1, .22, materials.gold(), bevel=.09),
        cut_out(FORM, 1.62, .3, materials.enamel(colour), (0, -.015, .02), bevel=.13),
    ])
