"""The pinball table from above, without its moving parts.

With `rails` only the rails are rendered, which the page draws over balls below them. All positions
come from the game's field.json.
"""

import math

import bmesh
import bpy
from mathutils import Matrix

import materials
import shapes
from objects import pinball_print as prints
from objects.pinball_pens import END, FIELD, HIGH, SHARPNESS, TOP, WIDE
from props import STAR, glow, picture, place, printed
from shapes import SHARP, ball, copy, ring, turned

SHOT = {'angle': 90, 'size': (WIDE, HIGH), 'width': WIDE / 100, 'ground': None, 'heaviest': 290_000}

FRAME = 0.38  # height of the cabinet
SMOOTH = {'Roughness': 0.3, 'Specular': 0.12, 'Clearcoat': 0.35, 'Clearcoat_Roughness': 0.03}


def build(part='table'):
    if part == 'rails':
        bpy.context.scene.render.film_transparent = True
        for side in FIELD['ramps']:
            rails(side)
        return
    floor, above = (printed(picture(drawing, WIDE * SHARPNESS, HIGH * SHARPNESS), **SMOOTH)
                    for drawing in (prints.floor(), prints.plastics()))
    plate([(-9, TOP - 9), (WIDE + 9, TOP - 9), (WIDE + 9, END), (-9, END)], -0.1, 0, floor, 0)
    cabinet(above)
    aprons(above)
    for side in ('slingL', 'slingR'):
        slingshot(side, above)
    roof(above)
    for bumper in FIELD['bumpers']:
        mushroom(bumper, above)
    targets(above)
    saucer()
    for side in FIELD['ramps']:
        ramp(side, above)


@materials.named
def chrome(name):
    """Chrome for thin bars. They are too small to reflect much, so the dark lines of polished steel are painted."""
    s = materials.Surface(name, Metallic=1.0, Roughness=0.1)
    up = s.node('SeparateXYZ', {0: s.node('NewGeometry', {})['Normal']})['Z']
    bands = s.ramp(up, (0, '#2a3440'), (0.3, '#b8d0e0'), (0.5, '#33424f'), (0.68, '#dfeaf2'), (0.85, '#ffffff'))
    s.set(s.shader, {'Base Color': bands})


def spot(x, y, z=0.0):
    """Converts a point of the field to the scene's coordinates."""
    return (x - WIDE / 2) / 100, (TOP + HIGH / 2 - y) / 100, z


def wall(what):
    return next((w['from'], w['to']) for w in FIELD['walls'] if w['what'] == what)


def lay(body, print_, at=(0, 0)):
    """Moves a shape to its place. Faces that point up show the part of the print at that place."""
    mesh = body.data
    mesh.transform(Matrix.Translation((*at, 0)))
    places = mesh.uv_layers.new()
    mesh.materials.append(print_)
    for face in mesh.polygons:
        face.material_index = int(abs(face.normal.z) > 0.3)
        for corner in face.loop_indices:
            x, y, _ = mesh.vertices[mesh.loops[corner].vertex_index].co
            places.data[corner].uv = x * 100 / WIDE + 0.5, y * 100 / HIGH + 0.5
    return body


def plate(corners, low, high, print_, bevel=0.03, side=None):
    """Returns a flat piece with the given corners and a print on top."""
    bm = bmesh.new()
    base = bm.faces.new([bm.verts.new(spot(*corner, low)) for corner in corners])
    top = bmesh.ops.extrude_face_region(bm, geom=[base])['geom']
    bmesh.ops.translate(bm, vec=(0, 0, high - low), verts=[v for v in top if isinstance(v, bmesh.types.BMVert)])
    body = shapes.solid('plate', bm, side or materials.lacquer('#fff1cf'), flat=lambda normal: abs(normal.z) > 0.99)
    if bevel:
        round_off = body.modifiers.new('edges', 'BEVEL')
        round_off.width, round_off.segments, round_off.limit_method = bevel, 3, 'ANGLE'
        round_off.angle_limit = math.radians(40)
        body = shapes.as_mesh(body)
    return lay(body, print_)


def wire(points, thick, material, closed=False):
    """Returns a round bar through (x, y, z). x and y are pixels of the field, z is in units."""
    data = bpy.data.curves.new('wire', 'CURVE')
    data.dimensions = '3D'
    data.bevel_depth, data.bevel_resolution, data.use_fill_caps = thick, 6, True
    line = data.splines.new('POLY')
    line.points.add(len(points) - 1)
    for at, point in zip(line.points, points):
        at.co = (*spot(*point), 1)
    line.use_cyclic_u = closed
    bar = shapes.as_mesh(shapes.add('wire', data, material))
    for face in bar.data.polygons:
        face.use_smooth = True
    return bar


def post(x, y, high, r=6):
    """Builds a steel post."""
    r /= 100
    at = spot(x, y)
    turned([(0, 0, SHARP), (r, 0, SHARP), (r, high * 0.8), (r * 0.8, high), (0, high * 1.05)], chrome(), at, 32)


def arch(out=0, steps=144):
    """Returns the points of the curved upper wall from left to right, moved outwards by `out` pixels."""
    form = FIELD['arch']
    turns = [math.pi * (1 + i / steps) for i in range(steps + 1)]
    return [(form['x'] + (form['wide'] + out) * math.cos(t), form['y'] + (form['high'] + out) * math.sin(t)) for t in turns]


def cabinet(above):
    """Builds the raised frame with bulbs and a steel rail along the walls, and the wall of the launch lane."""
    steel = chrome()
    left, right = wall('left side')[0][0], wall('right side')[0][0]
    outside = [(-9, END), (-9, TOP - 9), (WIDE + 9, TOP - 9), (WIDE + 9, END)]
    corners = [*outside, (right, END), *reversed(arch()), (left, END)]
    plate(corners, 0, FRAME, above, 0.02)
    rail = [(left - 6, END), *arch(6), (right + 6, END)]
    wire([(*p, FRAME) for p in rail], 0.06, steel)
    bulb = ball(0.05, glow('#ffe6b0', 1.3), spot(*arch(22)[0], FRAME + 0.01))
    for at in arch(22, 44)[1:]:
        copy(bulb, spot(*at, FRAME + 0.01))
    title('SUNSET HIGHWAY', 57)
    for at in prints.CORNERS:
        badge(at, above)
    (x, low), (_, high) = wall('lane wall')
    plate([(x - 3, low), (x - 3, high), (x + 3, high), (x + 3, low)], 0, 0.2, above, 0.01, steel)
    wire([(x, low, 0.2), (x, high, 0.2)], 0.035, steel)
    post(x, high, 0.26, 7)


def title(words, out, gap=9):
    """Builds the title, whose letters follow the curved upper wall."""
    cream, yellow = materials.lacquer('#fff4dc'), materials.lacquer('#ffb52a')
    signs = [shapes.text(letter, 0.29, 0.09, cream, bevel=0.004) if letter != ' ' else None for letter in words]
    first, last = (shapes.cut_out(STAR, 0.32, 0.1, yellow, bevel=0.02) for _ in range(2))
    signs = [first, None, *signs, None, last]
    wide = [sign.dimensions.x * 100 if sign else 12 for sign in signs]
    line = arch(out, 720)
    gone = [0]
    for a, b in zip(line, line[1:]):
        gone.append(gone[-1] + math.dist(a, b))
    start = (gone[-1] - sum(wide) - gap * (len(wide) - 1)) / 2
    for sign, own in zip(signs, wide):
        i = next(i for i, far in enumerate(gone) if far >= start + own / 2)
        start += own + gap
        if sign:
            (ax, ay), (bx, by) = line[i - 1], line[i + 1]
            place(sign, spot(*line[i], FRAME - 0.005), (0, 0, -math.degrees(math.atan2(by - ay, bx - ax))))


def badge(at, above):
    """Builds a round enamel sign in a steel ring."""
    x, y, _ = spot(*at)
    edge = [(0, 0, SHARP), (0.4, 0, SHARP), (0.4, FRAME + 0.06), (0.37, FRAME + 0.09), (0, FRAME + 0.11)]
    lay(turned(edge, materials.lacquer('#ff8a2a')), above, (x, y))
    ring(0.42, 0.08, chrome(), (x, y, FRAME + 0.06))


def screw(x, y, high):
    head = turned([(0, 0, SHARP), (0.05, 0, SHARP), (0.045, 0.02), (0, 0.035)], chrome(), spot(x, y, high), 24)
    slot = shapes.rounded_box((0.07, 0.012, 0.01), 0.002, materials.lacquer('#0a0a12'), spot(x, y, high + 0.032))
    slot.rotation_euler.z = x + y
    return head


def aprons(above):
    """Builds the covers below the flippers. The drain between them stays open."""
    steel = chrome()
    for what, side, flipper in (('left guide', -1, FIELD['flippers'][0]), ('right guide', 1, FIELD['flippers'][1])):
        outer, inner = wall(what)
        # The cover's edge runs just below the flipper at rest.
        px, py, slant = flipper['x'], flipper['y'], FIELD['flipper']['rest']
        ahead, down = (-side * math.cos(slant), math.sin(slant)), (side * math.sin(slant), math.cos(slant))
        reach = FIELD['flipper']['long'] - 6
        under = [(px + ahead[0] * far + down[0] * 34, py + ahead[1] * far + down[1] * 34) for far in (0, reach)]
        corners = [outer, inner, *under, (under[1][0], END), (outer[0], END)]
        plate(corners if side > 0 else corners[::-1], 0, 0.2, above, 0.02)
        wire([(x, y + 5 * (i < 2), 0.2) for i, (x, y) in enumerate(corners[:5])], 0.05, steel)
        post(inner[0], inner[1] + 5, 0.28, 8)
        for x, y in ((outer[0] - side * 16, outer[1] + 34), (under[1][0] + side * 20, under[1][1] + 12)):
            screw(x, y, 0.2)
    for x, y in prints.PLATES:
        plate([(x - 80, y - 40), (x + 80, y - 40), (x + 80, y + 40), (x - 80, y + 40)], 0.2, 0.26, above, 0.02)
        for side in (-1, 1):
            screw(x + side * 66, y - 27, 0.26)
    # The housing of the plunger.
    lane = FIELD['lane']
    plate([(lane['left'], 1446), (lane['right'], 1446), (lane['right'], END), (lane['left'], END)], 0, 0.2, above, 0.03)
    wire([(lane['left'] + 2, 1446, 0.2), (lane['right'] - 2, 1446, 0.2)], 0.04, steel)


def slingshot(side, above):
    """Builds a slingshot: a plastic cover over three posts with a rubber band, which kicks the ball away."""
    face = next(w for w in FIELD['walls'] if w.get('id') == side)
    top, low = face['from'], face['to']
    back = [top[0], 1170]
    middle = [sum(p[i] for p in (top, low, back)) / 3 for i in (0, 1)]
    inset = lambda p, share: (p[0] + (middle[0] - p[0]) * share, p[1] + (middle[1] - p[1]) * share)
    plate([inset(p, 0.16) for p in (top, low, back)], 0.2, 0.25, above, 0.015, materials.lacquer('#ffd060'))
    rubber = materials.Surface('rubber', Base_Color='#fff4e0', Roughness=0.6).material
    pins = [inset(p, 0.1) for p in (top, low, back)]
    bend = lambda p, to: tuple(a + (b - a) * 6 / math.dist(p, to) for a, b in zip(p, to))
    band = [bend(pin, pins[i + way]) for i, pin in enumerate(pins) for way in (-1, -2)]
    wire([(*at, 0.15) for at in band], 0.036, rubber, closed=True)
    for p in (top, low, back):
        post(*inset(p, 0.16), 0.3, 5)


def roof(above):
    (left, ridge), (_, right) = [(w['from'], w['to']) for w in FIELD['walls'] if w['what'] == 'roof']
    plate([left, right, ridge], 0, 0.3, above, 0.015)
    wire([(*p, 0.3) for p in ((left[0], left[1] + 2), (ridge[0], ridge[1] + 4), (right[0], right[1] + 2))], 0.034, chrome())


def mushroom(bumper, above):
    r = bumper['r'] / 100
    x, y, _ = spot(bumper['x'], bumper['y'])
    white = materials.lacquer('#fff1cf')
    foot = [(0, 0, SHARP), (r + 0.05, 0, SHARP), (r + 0.04, 0.03), (r * 0.8, 0.06, SHARP)]
    turned([*foot, (r * 0.7, 0.5, SHARP), (0, 0.5, SHARP)], white, (x, y, 0))
    ring(r - 0.035, 0.07, chrome(), (x, y, 0.54))
    dome = [(0, 0.5, SHARP), (r - 0.05, 0.5, SHARP), (r - 0.06, 0.58), (r * 0.5, 0.66), (0, 0.69)]
    lay(turned(dome, white), above, (x, y))


def targets(above):
    row = FIELD['targets']
    w, h, y = row['wide'] / 2, row['high'] / 2, row['y']
    for x in row['x']:
        plate([(x - w, y - h), (x + w, y - h), (x + w, y + h), (x - w, y + h)], 0, 0.3, above, 0.04)


def saucer():
    hole = FIELD['saucer']
    x, y, _ = spot(hole['x'], hole['y'])
    ring((hole['r'] + 4) / 100, 0.06, chrome(), (x, y, 0.02))


def ramp(side, above):
    """Builds a ramp: a steel flap, followed by two rails that end above the inlane."""
    ramp = FIELD['ramps'][side]
    entry = ramp['entry']
    (x, y), (up_x, up_y) = ramp['path'][:2]
    flap = plate([(x - 34, entry['bottom']), (x + 34, entry['bottom']), (up_x + 14, up_y), (up_x - 14, up_y)], 0, 0.02, above, 0)
    foot, top = spot(0, entry['bottom'])[1], spot(0, up_y)[1]
    for vertex in flap.data.vertices:
        vertex.co.z += 0.3 * (vertex.co.y - foot) / (top - foot)
    rails(side)


def rails(side):
    steel = chrome()
    line = shapes.curve(FIELD['ramps'][side]['path'], 10)
    sides = {-1: [], 1: []}
    for i, at in enumerate(line):
        ahead = (line[min(i + 1, len(line) - 1)] - line[max(i - 1, 0)]).normalized()
        share = i / (len(line) - 1)
        z = 0.08 + 0.42 * min(1, share * 7) - 0.22 * max(0, share - 0.5) * 2
        wide = 10 + 4 * max(0, 1 - abs(share - 0.25) * 5) + 22 * max(0, 1 - share * 11)
        for hand, rail in sides.items():
            rail.append((at.x - ahead.y * hand * wide, at.y + ahead.x * hand * wide, z))
    for rail in sides.values():
        wire(rail, 0.042, steel)
    gone = 0
    for i in range(12, len(line)):
        gone += (line[i] - line[i - 1]).length
        if gone > 58 or i == len(line) - 1:
            gone = 0
            (ax, ay, z), (bx, by, _) = sides[-1][i], sides[1][i]
            wire([(ax, ay, z - 0.01), ((ax + bx) / 2, (ay + by) / 2, z - 0.08), (bx, by, z - 0.01)], 0.03, steel)
