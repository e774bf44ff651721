"""Stone materials (slate, pebbles, moss), and the uneven heights of weathered stone."""

import numpy as np

import materials
from materials import Surface, named


@named
def slate(name, dark='#2c3238', light='#59636a'):
    """Slate: split layers with a cold shimmer and a little rust."""
    s = Surface(name, Roughness=.5, Specular=.45)
    place = s.place()
    layers = s.noise(s.times(place, (1, 2.4, 1)), .9, 8, .35)
    grain = s.noise(place, .05, 5)
    colour = s.ramp(layers, (.34, dark), (.66, light))
    colour = s.mix(s.ramp(s.noise(place, .7, 3, 1), (.6, 0.0), (.8, .35)), colour, '#6a5440')
    colour = s.mix(s.ramp(grain, (.35, .5), (.65, 0.0)), colour, dark)
    s.set(s.shader, {'Base Color': s.mix(s.hollows(.12), colour, '#14181a')})
    s.bump(s.math('MULTIPLY_ADD', layers, 4, grain), .012)


@named
def moss(name):
    s = Surface(name, Roughness=1, Specular=.05, Sheen=.7, Sheen_Tint=1)
    place = s.place()
    tufts = s.noise(place, .05, 6)
    colour = s.ramp(s.noise(place, .6, 4), (.35, '#33491a'), (.5, '#567528'), (.68, '#8a9a3c'))
    s.set(s.shader, {'Base Color': s.mix(s.ramp(tufts, (.35, .75), (.6, 0.0)), colour, '#1a260c')})
    s.bump(tufts, .05)


@named
def pebble(name, dark, light, vein):
    """A pebble that was worn smooth by a river."""
    s = Surface(name, Roughness=.2, Specular=.5)
    place = s.place()
    colour = s.ramp(s.noise(place, .35, 5, 1), (.35, dark), (.68, light))
    veins = s.noise(place, .8, 5, 3)
    colour = s.mix(s.ramp(veins, (.485, 0.0), (.5, .5), (.515, 0.0)), colour, vein)
    s.set(s.shader, {'Base Color': s.mix(s.ramp(s.noise(place, .03, 2), (.3, .3), (.45, 0.0)), colour, dark)})


def rough(x, y, size, seed=1, octaves=4):
    """Returns smooth random heights between -1 and 1, with hills about `size` px wide."""
    rnd = np.random.default_rng(seed)
    sum_, weight = 0 * x, 1.0
    for _ in range(octaves):
        grid = rnd.uniform(-1, 1, (64, 64))
        u, v = x / size + 9.3, y / size + 5.7
        i, j = np.floor(u).astype(int), np.floor(v).astype(int)
        a, b = (t * t * (3 - 2 * t) for t in (u - i, v - j))
        corner = lambda di, dj: grid[(j + dj) % 64, (i + di) % 64]
        sum_ = sum_ + weight * ((corner(0, 0) * (1 - a) + corner(1, 0) * a) * (1 - b) + (corner(0, 1) * (1 - a) + corner(1, 1) * a) * b)
        size, weight = size / 2.1, weight / 2
    return sum_ / 1.6
