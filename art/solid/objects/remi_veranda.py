"""The rummy table on the veranda from directly above, without its cloth: old boards and the player's rack."""

import materials
from objects.remi_parts import block, drawn_on, grain, own_rack
from shapes import as_mesh

SHOT = {'angle': 90, 'size': (1920, 1080), 'width': 19.2, 'ground': None}

BOARD = 135


def build():
    wood = materials.wood('walnut')
    for i in range(8):
        as_mesh(block([-20, i * BOARD + 1, 1960, BOARD - 3], 0, .3, wood, .025, .03))
    block([-20, -20, 1960, 1120], -.2, .1, materials.lacquer('#0a0503'))
    drawn_on(wood, grain())
    own_rack()
