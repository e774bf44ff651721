"""The solitaire table from directly above: a desk by the window with a leather pad for the cards."""

import math

import bpy
from mathutils import Matrix, Vector

import materials
from objects.remi_parts import block, drawn_on, rect, wire
from props import gradient
from shapes import SHARP, as_mesh, turned

# The page shows the picture at (93, 104) of its stage. The middle of the stage is the scene's
# origin.
SHOT = {'angle': 90, 'size': (1734, 976), 'width': 17.34, 'at': (0, -.52, 0), 'ground': None, 'heaviest': 290_000}

PAD = [262, 186, 1434, 940]
CARD = (168, 237)
PLACES = [(327, 218), (539, 218), *((x, 215) for x in (884, 1076, 1268, 1461))]
COLUMNS = [(x, 510) for x in (287, 488, 690, 894, 1095, 1298, 1503)]


def build():
    wood = materials.wood('maple')
    for i in range(7):
        block([60, 84 + i * 146, 1800, 144], 0, .3, wood, .02, .02)
    block([0, 0, 1920, 1200], -.2, .1, materials.lacquer('#1a0d05'))
    pad = as_mesh(block(PAD, .07, .1, drawn_on(materials.leather('#14564f'), tooling()), .025, .26))
    # Puts the pad's origin in the middle of the stage, because `drawn_on` measures from the origin.
    pad.data.transform(Matrix.Translation(pad.location))
    pad.location = (0, 0, 0)
    wire([PAD[0] - 3, PAD[1] - 3, PAD[2] + 6, PAD[3] + 6], 8, materials.leather('#0c3432'), .05, 28)
    cup((178, 236))
    pen((1764, 560), 8)
    window()


def tooling():
    """Returns the gold lines on the leather: a border, a place for each pile, and an A on the foundations."""
    x, y, w, h = PAD
    gold = 'fill="none" stroke="#e2b45c"'
    places = ''.join(rect(px, py, *CARD, 15, f'{gold} stroke-opacity=".62" stroke-width="2.4"')
                     + rect(px + 9, py + 9, CARD[0] - 18, CARD[1] - 18, 9, f'{gold} stroke-opacity=".3" stroke-width="1.4"')
                     for px, py in PLACES + COLUMNS)
    aces = ''.join(f'<text x="{px + 84}" y="{py + 148}" font-family="Cinzel" font-weight="900" font-size="86"'
                   f' text-anchor="middle" fill="#e2b45c" fill-opacity=".4">A</text>' for px, py in PLACES[2:])
    stitches = rect(x + 13, y + 13, w - 26, h - 26, 18, f'{gold} stroke-opacity=".75" stroke-width="3" stroke-dasharray="11 7"')
    shade = gradient('shade', (.4, '#000', 0), (1, '#000', .5), kind='radial', r=.68, cx=.36, cy=.3)
    return shade + rect(x, y, w, h, 26, 'fill="url(#shade)"') + stitches + places + aces


def spot(x, y, z=0):
    return ((x - 960) / 100, (540 - y) / 100, z)


def cup(place):
    """Builds a white cup of coffee on a saucer, with the handle towards the player."""
    china = materials.lacquer('#f6efe2')
    turned([(0, .03), (.42, .03), (.62, .1), (.74, .16), (.74, .19), (.6, .15), (.4, .09), (0, .09)], china, spot(*place))
    turned([(0, .1), (.26, .1), (.42, .34), (.48, .62), (.45, .62), (.38, .36), (0, .2)], china, spot(*place))
    turned([(0, .52, SHARP), (.445, .52, SHARP), (.4, .4, SHARP), (0, .4)], materials.lacquer('#3a1b0a'), spot(*place))
    bpy.ops.mesh.primitive_torus_add(major_radius=.15, minor_radius=.038, location=spot(place[0] + 42, place[1] + 44, .42),
                                     rotation=(math.pi / 2, 0, -math.pi / 4))
    handle = bpy.context.object
    handle.data.materials.append(china)
    for polygon in handle.data.polygons:
        polygon.use_smooth = True


def pen(place, lean):
    """Builds a fountain pen that lies beside the pad."""
    gold, resin = materials.gold(), materials.lacquer('#20100c')
    parts = [
        turned([(0, -1.3), (.06, -1.28), (.1, -1.1), (.115, -.2), (.115, .3, SHARP), (0, .3)], resin),
        turned([(0, .3, SHARP), (.125, .3, SHARP), (.125, .36, SHARP), (0, .36)], gold),
        turned([(0, .36, SHARP), (.12, .36, SHARP), (.118, 1.3), (.08, 1.42), (0, 1.44)], resin),
    ]
    for part in parts:
        part.rotation_euler = (math.pi / 2, 0, math.radians(lean))
        part.location = spot(*place, .12)


def window():
    """Adds morning sun through a window, whose bars cast shadows on the desk."""
    sun = bpy.data.lights.new('sun', 'SUN')
    sun.energy, sun.angle, sun.color = 3.4, .03, (1, .86, .64)
    place = bpy.data.objects.new('sun', sun)
    towards = Vector((-.8, .62, 1))
    place.rotation_euler = (-towards).to_track_quat('-Z', 'Y').to_euler()
    bpy.context.collection.objects.link(place)
    bar = materials.lacquer('#000000')
    up = 7
    at = lambda x, y: [x + towards.x * up * 100, y - towards.y * up * 100]  # noqa: E731
    frames = [(-900, -700, 760, 2600), (2010, -700, 1200, 2600), (330, -700, 44, 2600), (880, -700, 60, 2600), (1430, -700, 44, 2600),
              (-900, -900, 4000, 800), (-900, 470, 4000, 46), (-900, 1130, 4000, 800)]
    for x, y, w, h in frames:
        thing = block([*at(x, y), w, h], up, .05, bar, 0, 0)
        thing.visible_camera = thing.visible_diffuse = thing.visible_glossy = False
