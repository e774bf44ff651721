"""The banner of the backgammon tournament: dice thrown across the open board."""

from materials import felt, lacquer
from objects import die
from props import backgammon, pieces, place, together

PICTURE = (1000, 420), 60_000
SHOT = {'angle': 26, 'width': 11, 'at': (0.4, -0.6, 0.2), 'blur': 0.7, 'rim': '#ffcf5a', 'hall': ('#1e0a12', '#9a4a2a')}


def build():
    together([
        *backgammon('mahogany', felt('#7a3c10'), lacquer('#f0d7a0'), lacquer('#5a1410')),
        *pieces('ivory', (0, 0, 5), (4, 0, 3), (6, 1, 5), (11, 1, 2)),
        *pieces('ebony', (0, 1, 5), (4, 1, 3), (6, 0, 5), (11, 0, 2)),
        place(die.build('6', '#fff3dc', '#b80f1c'), (2.4, -0.9, 0.45), (0, 0, 24), 2.8),
        place(die.build('6', '#fff3dc', '#b80f1c'), (3.9, -1.7, 0.45), (0, 0, -18), 2.8),
    ], (-0.6, 0.4, 0), (0, 0, 20))
