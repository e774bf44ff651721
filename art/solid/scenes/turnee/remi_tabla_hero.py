"""The banner of the Remi pe tablă tournament: a rack with two full tiers, and one discarded tile."""

from materials import felt
from objects import tile
from props import on_rack, place, rack, table

PICTURE = (1000, 420), 60_000
SHOT = {'angle': 22, 'width': 6.6, 'at': (-0.6, 0, 0.75), 'blur': 0.7, 'rim': '#ff6a6a', 'hall': ('#1e0a12', '#9a4a2a')}


def build():
    table(felt('#8a1a2a'), edge=5)
    rack(4.4, tiers=2)
    on_rack([tile.build(str(number), 'blue') for number in (3, 4, 5, 6, 7, 8, 9)])
    on_rack([tile.build('12', colour) for colour in ('red', 'blue', 'yellow')] + [tile.build(str(n), 'black') for n in (10, 11, 12, 13)], tier=1)
    place(tile.build('5', 'yellow'), (0.4, -1.1, 0), (0, 0, 14))
    place(tile.build('joker', 'red'), (-0.7, -1.2, 0), (0, 0, -10))
