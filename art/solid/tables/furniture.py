"""Parts that the live tables share: felt with a padded rail, chip tray and shoe.

The croupier's side is at y = 0, the felt at z = 0.
"""

import math

import numpy as np
from mathutils import Matrix, Vector

import materials
import props
from clay import woven
from shapes import SHARP, cut_out, rounded_box, turned


def half_round(colour, hide, wide, deep):
    """Builds a semicircular table with a padded rail and a double seam.

    Its felt reaches `wide` units to each side and `deep` units towards the players.
    """
    padding, metal, thread = materials.leather(hide), materials.gold(), materials.felt('#c9a878')
    def arc(material, *profile):
        part = turned([(1 + far / deep, *rest) for far, *rest in profile], material, arc=180, segments=512)
        part.rotation_euler.z = math.radians(-90)
        part.scale = (deep, wide, 1)
        return part
    top = arc(materials.felt(colour), (-deep, -0.6, SHARP), (0, -0.6, SHARP), (0, 0, SHARP), (-deep, 0, SHARP))
    top.visible_glossy = False  # otherwise gold would reflect its colour
    arc(padding, (0, -0.7, SHARP), (1.3, -0.7), (1.55, 0.0), (1.0, 0.46), (0.5, 0.44), (0.1, 0.2), (-0.05, -0.1, SHARP),
        (0, -0.7, SHARP))
    arc(metal, (-0.2, 0.0, SHARP), (-0.11, 0.07), (0.0, 0.0, SHARP))
    for far in (0.62, 0.86):
        arc(thread, (far - 0.02, 0.44, SHARP), (far, 0.485), (far + 0.02, 0.44, SHARP))
    arc(metal, (1.38, -0.62, SHARP), (1.62, -0.66), (1.62, -0.86), (1.3, -0.9, SHARP))
    arc(materials.wood('mahogany', 'round'), (0.2, -3, SHARP), (1.3, -0.9, SHARP))
    rounded_box((2 * wide + 1, 0.5, 0.5), 0.2, padding, (0, 0.2, -0.1))


def cloth_print(drawing, wide, deep):
    """Prints a drawing on the felt. 100 px are one unit; the drawing's upper edge is the croupier's side."""
    corners = np.array([[(-wide / 2, -deep / 2, 0), (wide / 2, -deep / 2, 0)], [(-wide / 2, deep / 2, 0), (wide / 2, deep / 2, 0)]])
    sheet = woven('print', corners, materials.felt('green'))
    ink = props.printed(props.picture(drawing, 100 * wide, 100 * deep), cut=True, Roughness=0.9, Specular=0.1)
    props.lay_print(sheet, wide, deep, ink)
    sheet.location = (0, -deep / 2, 0.006)


def tray(values):
    """Builds the tray with the house's chips, between the croupier's hands."""
    metal, dark = materials.gold(), materials.lacquer('#120c12')
    long = 0.9 * len(values)
    rounded_box((long + 0.1, 1.5, 0.16), 0.05, dark, (0, -1.05, 0.08))
    for y in (-0.3, -1.8):
        rounded_box((long + 0.2, 0.1, 0.3), 0.03, metal, (0, y, 0.15))
    for side in (-1, 1):
        rounded_box((0.1, 1.6, 0.3), 0.03, metal, (side * (long / 2 + 0.07), -1.05, 0.15))
    for i, value in enumerate(values):
        row = props.pile.build(value, '16', 'plain')
        high = row.dimensions.z
        props.place(row, ((i + 0.5) * 0.9 - long / 2, -0.36, 0.3), (90, 0, 0))
        row.scale = (0.96, 0.96, 1.36 / high)


SLOPE = math.degrees(math.atan2(12, 8))  # of the shoe's mouth


def shoe(at, turn, back):
    """Builds the shoe, from which cards are dealt. Its slanted mouth faces the middle of the table."""
    body, metal = materials.lacquer('#17131f'), materials.gold()
    side = cut_out('M12-7-4-5-12 7H12Z', 2.3, 2.1, body, bevel=0.05)
    next_card = props.place(props.card(back, width=1.26, bend=0), turn=(0, 0, 90))
    parts = [
        props.place(side, (0, 1.05, 1.15), (90, 0, 0)),
        props.together([next_card], (-1.42, 0, 0.86), (0, -SLOPE, 0)),
        props.place(cut_out(props.CROWN, 0.8, 0.1, metal, bevel=0.03), (0.7, -1.07, 1.05), (90, 0, 0)),
        *(rounded_box((3.8, 0.08, 0.1), 0.03, metal, (0, y, 0.05)) for y in (-1.05, 1.05)),
        *(props.place(rounded_box((2.62, 0.08, 0.1), 0.03, metal), (0.66, y, 2.14), (0, -7, 0)) for y in (-1.05, 1.05)),
        *(props.place(rounded_box((2.4, 0.08, 0.1), 0.03, metal), (-1.32, y, 0.99), (0, -SLOPE, 0)) for y in (-1.05, 1.05)),
    ]
    props.together(parts, (*at, 0), (0, 0, turn))


def mouth(at, turn):
    """Returns the place of the next card in the shoe."""
    def turned_by(angle, axis):
        return Matrix.Rotation(math.radians(angle), 4, axis)
    return Matrix.Translation((*at, 0)) @ turned_by(turn, 'Z') @ Matrix.Translation((-1.44, 0, 0.9)) @ turned_by(-SLOPE, 'Y') @ turned_by(90, 'Z')


def spot(eye, x, y):
    """Returns the place on the felt that is visible at a point of the stage (1920 by 1080)."""
    far = eye.data.sensor_width / eye.data.lens / 1920
    way = eye.matrix_world.to_3x3() @ Vector(((x - 960) * far, (540 - y) * far, -1))
    return eye.location - way * (eye.location.z / way.z)
