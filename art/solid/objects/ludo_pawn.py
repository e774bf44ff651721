"""A round pawn of lacquered wood: `red`, `blue`, `green` or `yellow`."""

import materials
from shapes import SHARP, ball, join, turned

SHOT = {'angle': 42, 'size': (264, 336), 'width': 1.76, 'at': (.06, 0, .52)}

COLOURS = {'red': '#e0141e', 'blue': '#125ae0', 'green': '#0f9a3c', 'yellow': '#ffb400'}


def build(colour='red'):
    body = materials.lacquer(COLOURS[colour])
    return join([
        turned([(0, 0, SHARP), (.36, 0, SHARP), (.41, .05), (.4, .13), (.34, .2), (.26, .32), (.2, .5), (.17, .68),
                (.22, .73), (.24, .77), (.2, .81), (.1, .83, SHARP), (0, .83, SHARP)], body),
        ball(.27, body, (0, 0, 1.02)),
    ])
