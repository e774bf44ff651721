"""Razev Odudo: four aces and the joker, which counts as a fifth ace."""

from materials import felt
from props import COURTS, card, fan, place, table

SHOT = {'angle': 15, 'width': 3.9, 'at': (0, 0, 1.05), 'rim': '#d070ff', 'hall': ('#14042a', '#7a2ac8')}


def build():
    table(felt('#4a1a88'), edge=3)
    fan([card(ace) for ace in ('AS', 'AD', 'AC', 'AH')], at=(0, 0.5, 0.1), spread=20, radius=1.9)
    place(card((COURTS / 'joker.svg').read_text(), width=1.5), (0, -0.45, 1.06), (78, 0, 4))
