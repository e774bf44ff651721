"""Sic Bo's table: red lacquer with two dragons and paper lanterns. Positions are pixels of the stage."""

import math

import bpy
from mathutils import Matrix

import materials
from objects import dragon
from objects.dealer_room import glow
from objects.poker_room import spot
from props import gradient, place, sheet
from shapes import SHARP, copy, join, rounded_box, turned

SHOT = {'angle': 60, 'size': (1920, 1080), 'width': 19.2, 'ground': None, 'heaviest': 170_000}

EDGE = 355  # upper edge of the betting board


def build():
    place(sheet(waves(), (2300, 1500), 23, Roughness=.3, Specular=.05), spot(960, 540, -.02))
    board()
    beast = dragon.build()
    for x, side in ((484, -1), (1436, 1)):
        twin = copy(beast)
        twin.matrix_world = Matrix.Translation(spot(x, 232)) @ Matrix.Diagonal((side * .78, .78, .78, 1))
    beast.hide_render = True
    for x, y, size in ((304, 176, .6), (672, 164, .48), (1248, 164, .48), (1536, 176, .6)):
        lantern(x, y, size)


def waves():
    """Returns the drawing of golden waves under red lacquer, brightest around the dice."""
    ring_ = ''.join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="{fill}" stroke="#e0a040" stroke-width="3"/>'
                    for y, xs in ((0, (0, 120)), (30, (60,)), (60, (0, 120)), (90, (60,)), (120, (0, 120)))
                    for x in xs for r, fill in ((58, '#86101c'), (42, '#7c0e1a'), (26, '#86101c'), (10, '#7c0e1a')))
    return (
        f'<pattern id="w" width="120" height="60" patternUnits="userSpaceOnUse">{ring_}</pattern>'
        + gradient('d', (.1, '#9a0c18', .25), (1, '#2a0206', .95), kind='radial', r=.5)
        + '<rect width="2300" height="1500" fill="url(#w)"/><rect width="2300" height="1500" fill="url(#d)"/>'
    )


def board():
    """Builds the betting board of black lacquer with a golden edge. The page adds the bets."""
    black = materials.Surface('board', Base_Color='#1a060a', Roughness=.3, Specular=.04).material
    x, y, z = spot(960, EDGE, .14)
    rounded_box((24, 12, .3), .03, black, (x, y - 6, z - .15))
    rounded_box((24, .05, .05), .02, materials.gold(), (x, y - .03, z))


def lantern(x, y, size):
    """Builds a lantern of ribbed paper on a golden base, lit from inside."""
    paper, gold = materials.Surface('lantern', Base_Color='#a8140c', Roughness=.7, Specular=.1), materials.gold()
    # The light is brightest where the paper faces the viewer.
    through = paper.node('LayerWeight', {'Blend': .5})['Facing']
    paper.set(paper.shader, {
        'Emission': paper.ramp(through, (0, '#ffc060'), (.3, '#ff6a20'), (.75, '#b81408')), 'Emission Strength': .9,
    })
    folds = [(.3 + .5 * math.sin(math.pi * i / 36) ** .7 + (.022 if i % 4 < 2 else -.012), .2 + i / 30, SHARP) for i in range(37)]
    thing = join([
        turned(folds, paper.material),
        turned([(0, 0, SHARP), (.34, 0, SHARP), (.36, .08), (.3, .2, SHARP), (0, .2, SHARP)], gold),
        turned([(0, 1.4, SHARP), (.3, 1.4, SHARP), (.34, 1.46), (.2, 1.56), (.06, 1.6), (.05, 1.7, SHARP), (0, 1.7, SHARP)], gold),
    ])
    thing.scale = (size,) * 3
    thing.location = spot(x, y)
    glow((x, y), 1.2, '#ff7a3a', 60 * size)
