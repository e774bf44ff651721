"""The table of a Transylvanian inn from directly above: carved oak in firelight, with a jug and a candle."""

import bpy
import numpy as np

import materials
from carving import carved, groove, lozenges, oiled, sun, teeth
from props import glow
from shapes import SHARP, limb, turned

SIZE = (1920, 1080)
SHOT = {'angle': 90, 'size': SIZE, 'width': 19.2, 'ground': None, 'heaviest': 210_000}

MIDDLE = (960, 540)
# Carvings: a rosette where the cards are played, and a border along the table's edge.
ROSETTE, FAR = (960, 436), 150
BORDER = (44, 132, 1876, 1046)
PLANK = 183
CANDLE = (1806, 232)


def build():
    bpy.context.scene.view_settings.exposure = -1.7
    # A fireplace to the left of the table, and the candle on its right.
    flame((-160, 700), 4.2, 7500, (1, .46, .16), .8)
    flame(CANDLE, 3.4, 240, (1, .6, .26), .3)
    carved((0, 0, *SIZE), height, oiled('oak', 'x', 'carved'), MIDDLE, 1)
    jug((112, 236))
    candle(CANDLE)


def spot(x, y, z=0):
    return ((x - 960) / 100, (540 - y) / 100, z)


def height(x, y):
    """Returns the height of old planks with worn edges, minus the depth of the carvings."""
    joint = np.abs((y - 34 + PLANK / 2) % PLANK - PLANK / 2)
    worn = 7 * np.clip(1 - joint / 5, 0, 1) ** 2 + 1.2 * np.clip(1 - joint / 26, 0, 1)
    u, v = x - ROSETTE[0], y - ROSETTE[1]
    out, turn = np.hypot(u, v), np.arctan2(v, u)
    cut = .5 * sun(u, v, FAR) + groove(out - FAR - 10, 3) + groove(out - FAR - 44, 3)
    cut = cut + np.where(out > FAR + 10, .75 * teeth(turn * (FAR + 26), out - FAR - 16, 48, 22, 2 * np.pi * (FAR + 26) / 48), 0)
    return -worn - cut - edge(x, y)


def edge(x, y):
    left, top, right, bottom = BORDER
    inside = np.minimum(np.minimum(x - left, right - x), np.minimum(y - top, bottom - y))
    across = np.minimum(x - left, right - x) > np.minimum(y - top, bottom - y)
    along = np.where(across, x - MIDDLE[0], y - (top + bottom) / 2)
    lines = groove(inside, 3.2) + groove(inside - 40, 3.2)
    return lines + np.where((inside > 8) & (inside < 34), .8 * lozenges(along, inside - 8, 90, 26, 30), 0)


def jug(at):
    """Builds a glazed clay jug with wine in it, seen from above."""
    clay = materials.enamel('#2f6a3a')
    x, y = at
    turned([(0, 0), (.5, 0), (.78, .5), (.8, .9), (.56, 1.5), (.5, 1.75), (.58, 1.9), (.53, 1.92), (.45, 1.75), (.48, 1.4), (0, 1.3)],
           clay, spot(x, y))
    turned([(.47, 1.5, SHARP), (0, 1.5, SHARP)], materials.lacquer('#3c0410'), spot(x, y))
    handle = limb([(.5, 0, 1.7, .09), (.95, 0, 1.6, .1), (1.02, 0, 1.1, .1), (.78, 0, .7, .09)], clay)
    handle.location, handle.rotation_euler = spot(x, y), (0, 0, -.7)


def candle(at):
    brass, wax = materials.gold(), materials.paper('#f3dfae')
    turned([(0, 0), (.86, 0), (.92, .1), (.86, .12), (.7, .05), (.34, .06), (.3, .3), (.24, .32), (0, .3)], brass, spot(*at))
    turned([(0, .3), (.21, .3), (.21, .95), (.19, 1), (.1, .95), (0, .94)], wax, spot(*at))
    turned([(0, 1), (.07, 1.06), (.085, 1.16), (.04, 1.34), (0, 1.42)], glow('#ffb040', 7), spot(*at))


def flame(at, up, energy, colour, size):
    data = bpy.data.lights.new('flame', 'POINT')
    data.energy, data.color, data.shadow_soft_size = energy, colour, size
    light = bpy.data.objects.new('flame', data)
    light.location = spot(*at, up)
    bpy.context.collection.objects.link(light)
