"""A ludo board of painted wood with round hollows. It is lit from all sides, because the page turns it."""

import bpy
import numpy as np

import materials
from carving import carved
from props import picture

SIDE = 900
SHOT = {'angle': 90, 'size': (SIDE, SIDE), 'width': 9, 'ground': None, 'turning': True, 'heaviest': 120_000}

# Main, dark and light shade of each colour, clockwise from the upper left corner.
RED, BLUE, GREEN, YELLOW = COLOURS = (
    ('#e0242c', '#96101a', '#ff9a90'), ('#1f6ae0', '#0f3c94', '#8cc0ff'),
    ('#1fa048', '#0c6428', '#8fe0a0'), ('#ffbe14', '#b87800', '#ffe58c'),
)
CREAM, LINE = '#fff4dc', '#b98a52'


def at(cell):
    return 10 + 80 * (cell[0] + .5), 10 + 80 * (cell[1] + .5)


def quarter(cell, turns):
    x, y = cell
    for _ in range(turns):
        x, y = 10 - y, x
    return x, y


# One arm of the cross, from red's start to the cell before blue's start. The other arms are the
# same, turned.
ARM = [(0, 4), (1, 4), (2, 4), (3, 4), (4, 4), (4, 3), (4, 2), (4, 1), (4, 0), (5, 0)]
PATH = [quarter(cell, turns) for turns in range(4) for cell in ARM]
HOMES = [[quarter((x, 5), turns) for x in range(1, 5)] for turns in range(4)]
BASES = [[quarter(cell, turns) for cell in ((1, 1), (2, 1), (1, 2), (2, 2))] for turns in range(4)]
CORNERS = [(24, 24), (584, 24), (584, 584), (24, 584)]
PANEL = 292
HOLLOWS = [*((cell, 33) for cell in PATH), *((cell, 33) for home in HOMES for cell in home),
           *((cell, 34) for base in BASES for cell in base)]


def build():
    bpy.context.scene.render.film_transparent = True
    carved((0, 0, SIDE, SIDE), height, painted(picture(drawing(), SIDE, SIDE)), (SIDE / 2, SIDE / 2), 2)


def box(x, y, left, top, side, corner):
    """Returns the distance of a point from the edge of a rounded square, positive inside."""
    u, v = np.abs(x - left - side / 2), np.abs(y - top - side / 2)
    flat = side / 2 - corner
    out = np.hypot(np.maximum(0, u - flat), np.maximum(0, v - flat))
    return np.where(out > 0, corner - out, side / 2 - np.maximum(u, v))


def height(x, y):
    edge = box(x, y, 1, 1, SIDE - 2, 40)
    z = 30 + 5 * np.clip((16 - edge) / 5, 0, 1) - .16 * np.maximum(0, 9 - edge) ** 2
    for left, top in CORNERS:
        inside = box(x, y, left, top, PANEL, 46)
        z = np.where(inside > 0, 30 + 9 * np.sqrt(1 - (1 - np.clip(inside / 9, 0, 1)) ** 2), z)
    for cell, far in HOLLOWS:
        cx, cy = at(cell)
        out = np.hypot(x - cx, y - cy)
        z = np.where(out < far, z - 13 * np.sqrt(np.maximum(0, 1 - (out / far) ** 3)), z)
    return np.where(edge > 0, z, np.nan)


def painted(image):
    s = materials.Surface('painted', Roughness=.28, Specular=.35, Clearcoat=.6, Clearcoat_Roughness=.1)
    here = s.node('TexCoord', {})['Object']
    spot = s.node('Mapping', {'Vector': here, 'Scale': (1 / 9, 1 / 9, 1), 'Location': (.5, .5, 0)})[0]
    colour = s.node('TexImage', {'Vector': spot}, image=image)['Color']
    grain = s.noise(s.times(here, (.06, 1, 1)), .05, 4)
    s.set(s.shader, {'Base Color': s.mix(s.hollows(.3), colour, s.mix(1.0, colour, colour, 'MULTIPLY'))})
    s.bump(grain, .0015)
    return s.material


def drawing():
    def dot(cell, far, fill, more=''):
        x, y = at(cell)
        return f'<circle cx="{x}" cy="{y}" r="{far}" fill="{fill}" {more}/>'

    parts = [f'<rect width="{SIDE}" height="{SIDE}" fill="{CREAM}"/>'
             f'<rect x="8" y="8" width="{SIDE - 16}" height="{SIDE - 16}" rx="34" fill="none" stroke="#c0783a" stroke-width="16"/>']
    for (left, top), (main, dark, light) in zip(CORNERS, COLOURS):
        parts.append(f'<rect x="{left}" y="{top}" width="{PANEL}" height="{PANEL}" rx="46" fill="{main}"/>'
                     f'<rect x="{left + 22}" y="{top + 22}" width="{PANEL - 44}" height="{PANEL - 44}" rx="30" fill="none"'
                     f' stroke="{light}" stroke-width="5"/>')
    way = ' '.join(f'{x},{y}' for x, y in map(at, PATH))
    parts.append(f'<polygon points="{way}" fill="none" stroke="{LINE}" stroke-width="9"/>')
    parts += [dot(cell, 36, LINE) + dot(cell, 32, '#fffdf6') for cell in PATH]
    for turns, (main, dark, light) in enumerate(COLOURS):
        start = at(PATH[10 * turns])
        parts.append(dot(PATH[10 * turns], 36, dark) + dot(PATH[10 * turns], 32, main))
        parts.append(f'<path d="M-19-5H2V-16L21 0 2 16V5H-19Z" fill="#fff" transform="translate({start[0]} {start[1]}) rotate({90 * turns})"/>')
        for nth, cell in enumerate(HOMES[turns]):
            parts.append(dot(cell, 36, dark) + dot(cell, 32, light) + dot(cell, 17, main, f'opacity="{.35 + .15 * nth}"'))
        parts += [dot(cell, 37, dark) + dot(cell, 33, '#fff8ea') for cell in BASES[turns]]
        parts.append(f'<path d="M450 450L410 490V410Z" fill="{main}" stroke="{CREAM}" stroke-width="3" transform="rotate({90 * turns} 450 450)"/>')
    parts.append('<circle cx="450" cy="450" r="11" fill="#fff"/>')
    return ''.join(parts)
