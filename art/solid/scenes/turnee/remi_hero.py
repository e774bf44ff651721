"""The banner of the rummy tournament: a run with the joker on the rack, and aces in front."""

from materials import felt
from objects import tile
from props import on_rack, place, rack, table

PICTURE = (1000, 420), 60_000
SHOT = {'angle': 24, 'width': 6.2, 'at': (-0.6, -0.2, 0.5), 'blur': 0.7, 'rim': '#a0ff6a', 'hall': ('#1e0a12', '#9a4a2a')}


def build():
    table(felt('#1c6a1c'), edge=5)
    rack(4.4)
    on_rack([tile.build(number, 'red') for number in ('7', '8', '9', '10', '11', 'joker')])
    for i, colour in enumerate(('red', 'blue', 'yellow', 'black')):
        place(tile.build('1', colour), (-1.2 + i * 0.72, -1.2, 0), (0, 0, 4 - 3 * i))
