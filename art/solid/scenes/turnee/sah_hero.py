"""The banner of the chess tournament: both sides, seen from beside the ivory king."""

from props import together
from scenes.turnee.opening import pieces

PICTURE = (1000, 420), 60_000
SHOT = {'angle': 17, 'width': 9.5, 'at': (0, 0, 0.75), 'blur': 0.7, 'rim': '#40d0ff', 'hall': ('#1e0a12', '#9a4a2a')}


def build():
    together([*pieces()], (0.6, 1.2, 0), (0, 0, 32))
