"""The banner of the evening poker tournament: rows of tables under lamps, with the cup on the nearest one."""

import bpy

import materials
from objects import cup, table as poker_table
from props import chips, glow, gradient, place, sheet, table
from scenes.pokerlive import chair
from shapes import SHARP, add, copy, join, ring, rounded_box, turned

PICTURE = (1000, 420), 60_000
SHOT = {'angle': 12, 'width': 23, 'at': (-3.4, 2, 2.1), 'lens': 50, 'blur': 2.4, 'rim': '#ff5a7a'}

FLOOR = -2.1
LAMP = 5.2


def build():
    bpy.context.scene.view_settings.exposure = -.6
    table(materials.felt('#5a0c18'), edge=60).location.z += FLOOR
    rounded_box((160, 1, 40), .1, materials.felt('#4a0814'), (0, 36, 0))
    desk, seat, lamp, beam = poker_table.build('#1b5ca6', 4.4, 2.9, None), join(chair()), shade(), light()
    for row, (y, count) in enumerate(((0, 2), (13, 4), (26, 5))):
        for i in range(count):
            x = 12.4 * (i - (count - 1) / 2) + (6.2 if row == 0 else 0)
            copy(desk, (x, y, 0))
            copy(lamp, (x, y, LAMP))
            if row < 2:
                copy(beam, (x, y + 1.2, LAMP / 2), (90, 0, 0))
            spot((x, y, LAMP))
            for dx, dy, turn in ((-3.2, 3.8, 95), (0, 3.8, 90), (3.2, 3.8, 85), (-6.1, .4, 180), (6.1, .4, 0)):
                copy(seat, (x + dx, y + dy, FLOOR), (0, 0, turn))
    for first in (desk, seat, lamp, beam):
        first.hide_render = True
    place(cup.build(), (0, 0, 0), scale=1.5)
    for value, count, at in (('5000', 9, (-1.5, .2)), ('1000', 6, (-2.2, -.3)), ('100', 8, (1.5, .1)), ('500', 5, (2.2, -.4))):
        chips(value, count, at)


def shade():
    """Returns a brass lamp on its rod."""
    return join([
        turned([(1.5, 0, SHARP), (1.35, .35), (.5, .75), (.12, .9, SHARP), (.05, .9, SHARP), (.05, 12, SHARP)], materials.gold()),
        turned([(0, .1, SHARP), (1.3, .1, SHARP)], glow('#ffe6b0', 6)),
        ring(1.5, .08, materials.gold()),
    ])


def light():
    """Returns the visible beam of a lamp in a smoky room."""
    drawing = (
        gradient('beam', (0, '#ffdca0', .17), (1, '#ffb070', .01), x2=0, y2=1)
        + '<path d="M235 0H365L580 400H20Z" fill="url(#beam)" style="filter:blur(9px)"/>'
    )
    return sheet(drawing, (600, 400), LAMP * 1.5, cut=True, glow=.7, Specular=0)


def spot(at):
    data = bpy.data.lights.new('spot', 'SPOT')
    data.energy, data.color, data.spot_size, data.spot_blend, data.shadow_soft_size = 2600, (1, .82, .58), 1.9, .6, .5
    add('spot', data, None, (at[0], at[1], at[2] - .1))
