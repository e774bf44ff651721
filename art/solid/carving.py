"""Oiled wood with carved patterns, which are described by the height at every point.

Lengths are pixels of the page, a hundredth of a unit; y grows downwards. `middle` is the point that
lies at the origin of the scene.
"""

import math

import bpy
import numpy as np

from materials import Surface, named
from shapes import add

# Dark, middle and light colour of each wood.
WOODS = {
    'beech': ('#7c4a22', '#b07a42', '#cf9d62'),
    'cherry': ('#54290f', '#7d4526', '#9c6039'),
    'maple': ('#c28d50', '#e6c18a', '#f6deb2'),
    'oak': ('#6e4a26', '#a67c48', '#c9a26a'),
    'walnut': ('#140703', '#371808', '#552a12'),
    'wenge': ('#140806', '#36190f', '#683824'),
}


@named
def oiled(name, kind, grain='x', work='plain'):
    """Oiled wood with growth rings, fibres and pores.

    `work` colours the cuts: with dark wax (`carved`) or with gold (`gilded`).
    """
    s = Surface(name, Roughness=.32, Specular=.35)
    place = s.place(turn=(0, 0, 0 if grain == 'x' else math.pi / 2))
    sway = s.noise(s.times(place, (.14, .7, 1)), .8, 3)
    cloud = s.noise(s.times(place, (.12, 1, 1)), .5, 3)
    across = s.node('SeparateXYZ', {0: place})[1]
    rings = s.math('FRACT', s.math('MULTIPLY', s.math('MULTIPLY_ADD', sway, 1.5, across), 7))
    rings = s.ramp(rings, (0, .75), (.12, 0.0), (.7, .25), (1, .75))
    fibres = s.noise(s.times(place, (.03, 1, 1)), .012, 3)
    pores = s.ramp(s.noise(s.times(place, (.07, 1, 1)), .016, 1), (.3, .6), (.4, 0.0))
    dark, middle, light = WOODS[kind]
    colour = s.ramp(cloud, (.35, middle), (.66, light))
    colour = s.mix(s.math('MULTIPLY', rings, .62), colour, dark)
    colour = s.mix(s.ramp(fibres, (.35, .4), (.62, 0.0)), colour, dark)
    colour = s.mix(pores, colour, dark)
    if work != 'plain':
        colour = s.mix(s.hollows(.12), colour, '#1c0a05' if work == 'carved' else '#ffc860')
    s.set(s.shader, {'Base Color': colour})
    s.bump(fibres, .0012)


def carved(box, height, material, middle=(0, 0), fine=2):
    """Builds a board (left, top, right, bottom) that is carved from above.

    `height(x, y)` takes and returns whole arrays. Where the height is NaN, the board has a hole.
    `fine` is the number of mesh points per pixel.
    """
    left, top, right, bottom = box
    x, y = np.meshgrid(
        np.linspace(left, right, round((right - left) * fine) + 1),
        np.linspace(top, bottom, round((bottom - top) * fine) + 1),
    )
    z = height(x, y) + 0 * x
    rows, across = x.shape
    first = (np.arange(rows - 1)[:, None] * across + np.arange(across - 1)).ravel()
    faces = np.stack([first, first + across, first + across + 1, first + 1], axis=-1)
    faces = faces[~np.isnan(z.ravel()[faces]).any(axis=1)]
    spots = np.stack([x - middle[0], middle[1] - y, np.nan_to_num(z)], axis=-1) / 100
    mesh = bpy.data.meshes.new('carved')
    mesh.vertices.add(x.size)
    mesh.vertices.foreach_set('co', spots.astype(np.float32).ravel())
    mesh.loops.add(faces.size)
    mesh.loops.foreach_set('vertex_index', faces.astype(np.int32).ravel())
    mesh.polygons.add(len(faces))
    mesh.polygons.foreach_set('loop_start', np.arange(0, faces.size, 4, dtype=np.int32))
    mesh.polygons.foreach_set('loop_total', np.full(len(faces), 4, np.int32))
    mesh.update()
    return add('carved', mesh, material)


def groove(away, wide=1.2):
    """Returns the depth of a fine line, by the distance from it."""
    return np.maximum(0, wide - np.abs(away))


def teeth(u, v, count, tall=16, step=20):
    """Returns the depth of a zigzag border around u = 0.

    It has `count` triangles that stand on the line v = 0, and others that fit between them from the
    opposite side.
    """
    def row(u, v):
        u = np.abs((u + step / 2) % step - step / 2)
        side = (step / 2 * (1 - v / tall) - u) * tall / math.hypot(tall, step / 2)
        return np.minimum(side, v)
    long = count * step / 2
    shift = 0 if count % 2 else step / 2
    lower = np.where(np.abs(u) < long, row(u + shift, v), 0)
    upper = np.where(np.abs(u) < long - step / 2, row(u + shift + step / 2, tall - v), 0)
    return 1.15 * np.maximum(0, np.maximum(lower, upper) - 1)


def lozenges(u, v, count, tall=16, step=20):
    """Returns the depth of a row of `count` diamonds around u = 0, above the line v = 0."""
    shift = 0 if count % 2 else step / 2
    along = np.abs((u + shift + step / 2) % step - step / 2) / (step / 2)
    cut = 1 - along - np.abs(v - tall / 2) / (tall / 2)
    return np.where(np.abs(u) < count * step / 2, 7 * np.maximum(0, cut - .12), 0)


def star(x, y, far):
    """Returns the depth of a compass rose with four long and four short rays."""
    out = np.hypot(x, y)
    turn = np.arctan2(y, x) / (math.pi / 4)
    ray = np.round(turn)
    along, aside = (out * part((turn - ray) * math.pi / 4) for part in (np.cos, np.sin))
    reach = np.where(ray % 2 == 0, far, far * .66)
    return np.maximum(0, np.minimum(along * .36, (reach - along) * .24) - np.abs(aside)) * 1.4


def sun(x, y, far):
    """Returns the depth of a rosette with six petals and a notch between each two."""
    out = np.hypot(x, y)
    # Distance of each point from six circles. Where two circles overlap, there is a petal.
    away = [np.hypot(x - far * math.cos(k * math.pi / 3), y - far * math.sin(k * math.pi / 3)) - far for k in range(6)]
    cut = 0 * out
    for k in range(6):
        petal = np.minimum(-away[k - 1], -away[(k + 1) % 6])
        chip = np.minimum(np.minimum(away[k - 1], away[(k + 2) % 6]), far - out)
        cut = np.maximum(cut, np.maximum(petal * 1.5, (chip - far * .05) * .9))
    return np.where(out < far, cut, 0)
