"""A royal flush behind stacks of chips."""

import materials
from props import card, chips, coins, fan

SHOT = {'angle': 14, 'size': (1200, 760), 'width': 6.2, 'at': (0, 0, 1.25), 'heaviest': 90_000}


def build():
    fan([card(name) for name in ('10H', 'JH', 'QH', 'KH', 'AH')], at=(0, 0.7, 0.05), spread=15, radius=2.6)
    chips('100', 9, (-2.05, -0.35))
    chips('25', 6, (-1.2, -0.85))
    chips('500', 7, (2.1, -0.4))
    chips('5', 5, (1.25, -0.9))
    coins(34, (0.05, -0.85), 0.75)
