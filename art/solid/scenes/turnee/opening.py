"""The chess pieces before the first move, on a table."""

import shapes
from materials import felt
from objects import board, chess
from props import place, table

BACK = ('rook', 'knight', 'bishop', 'queen', 'king', 'bishop', 'knight', 'rook')


def pieces():
    """Yields the board and the pieces of both sides, ivory in front."""
    table(felt('#4a1428')).location.z -= 0.32
    yield board.build()
    for colour, row, pawns, turned in (('ivory', -3.5, -2.5, 0), ('ebony', 3.5, 2.5, 180)):
        first = {kind: place(chess.build(kind, colour), (0, 0, -50)) for kind in {*BACK, 'pawn'}}
        yield from first.values()
        for i, kind in enumerate(BACK):
            yield shapes.copy(first[kind], (i - 3.5, row, 0), (0, 0, turned))
            yield shapes.copy(first['pawn'], (i - 3.5, pawns, 0))
