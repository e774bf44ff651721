"""A game to come: a golden question mark between curtains that are just opening."""

from materials import felt, gold
from objects import drape
from props import coins, place, table
from shapes import TITLE, text

SHOT = {'angle': 12, 'width': 3.9, 'at': (0, 0, 1.35), 'rim': '#c070ff', 'hall': ('#1a0830', '#6a3ac0')}


def build():
    table(felt('#4a1a7a'), edge=3, rail='#4a1a5a')
    for side, x in (('left', -1.75), ('right', 1.75)):
        curtain = drape.build(side)
        place(curtain, (x, 0.9, 1.7), scale=0.52)
        if side == 'right':
            curtain.scale.x *= -1
    place(text('?', 2.0, 0.42, gold(), font=TITLE, bevel=0.1), (0, 0.2, 1.12), (90, 0, 0))
    coins(50, (0, -0.9), 1.1)
