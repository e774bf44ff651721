"""Card tables from directly above: on a tiled terrace at noon, in a village yard at dusk, in a café."""

import math
import random

import bpy
from mathutils import Matrix, Vector

import materials
from objects.desk import cup
from objects.remi_parts import block, drawn_on, grain, rect, wire
from props import cloth, gradient
from shapes import as_mesh, copy, cut_out

SHOT = {'angle': 90, 'size': (1920, 1080), 'width': 19.2, 'ground': None, 'heaviest': 230_000}

FLOOR = [-20, -20, 1960, 1120]
OVAL = [110, 112, 1700, 560]


def build(kind):
    {'terrace': terrace, 'yard': yard, 'cafe': cafe}[kind]()


def oval(inset, top, material, round_=.05):
    x, y, w, h = OVAL
    half = h / 2 - inset
    top = as_mesh(block([x + inset, y + inset, w - 2 * inset, 2 * half], top, .5, material, round_, half / 100 - .01))
    # Puts the table top's origin in the middle of the stage, because `drawn_on` measures from the
    # origin.
    top.data.transform(Matrix.Translation(top.location))
    top.location = (0, 0, 0)


def brim(inset, thick, material, z):
    x, y, w, h = OVAL
    return wire([x + inset, y + inset, w - 2 * inset, h - 2 * inset], thick, material, z, h / 2 - inset)


def sun(towards, energy, colour, soft=.02):
    data = bpy.data.lights.new('sun', 'SUN')
    data.energy, data.angle, data.color = energy, soft, colour
    place = bpy.data.objects.new('sun', data)
    place.rotation_euler = (-towards).to_track_quat('-Z', 'Y').to_euler()
    bpy.context.collection.objects.link(place)


def faded(steps, r=.7, cx=.45, cy=.4):
    return gradient('fade', *steps, kind='radial', r=r, cx=cx, cy=cy) + rect(0, 0, 1920, 1080, 0, 'fill="url(#fade)"')


def weave(tint, share):
    """Returns the drawing of woven threads, which are larger than the felt's own fibres."""
    return (
        '<pattern id="weave" width="6" height="6" patternUnits="userSpaceOnUse">'
        f'<path d="M0 0H6M0 3H6" stroke="#000" stroke-opacity="{share}" stroke-width="1.1"/>'
        f'<path d="M0 0V6M3 0V6" stroke="{tint}" stroke-opacity="{share * .8}" stroke-width=".9"/></pattern>'
        + rect(0, 0, 1920, 1080, 0, 'fill="url(#weave)"')
    )


# The terrace at noon

def terrace():
    block(FLOOR, 0, .2, drawn_on(materials.paper('#e9dcc0'), tiles()), .01, .02)
    oval(0, 1, materials.lacquer('#d9502e'), .12)
    brim(16, 7, materials.gold(), 1)
    oval(34, 1.03, drawn_on(materials.felt('#0d7f80'), weave('#8ff0e0', .2) + faded([(0, '#5fe0cc', .22), (.55, '#06484e', 0), (1, '#022a34', .6)])), .04)
    towards = Vector((-.62, .5, 1))
    sun(towards, 3.6, (1, .93, .78))
    leaves(towards)


def tiles():
    """Returns the drawing of painted cement tiles: a star in a ring. Four corners form a flower."""
    side = 132
    petal = ''.join(f'<path d="M66 66Q86 34 66 12Q46 34 66 66Z" transform="rotate({a} 66 66)"/>' for a in range(0, 360, 90))
    leaf = ''.join(f'<path d="M66 66Q78 40 66 26Q54 40 66 66Z" transform="rotate({a} 66 66)"/>' for a in range(45, 405, 90))
    corners = ''.join(f'<circle cx="{x}" cy="{y}" r="38" fill="#e2603a"/><circle cx="{x}" cy="{y}" r="25" fill="#f4e6c6"/>'
                      f'<circle cx="{x}" cy="{y}" r="14" fill="#f0a92c"/>' for x in (0, side) for y in (0, side))
    return (
        f'<pattern id="tile" width="{side}" height="{side}" patternUnits="userSpaceOnUse">'
        f'<rect width="{side}" height="{side}" fill="#f3e7cb"/>'
        f'<g fill="#1c7f9c">{petal}</g><g fill="#f0a92c">{leaf}</g>{corners}<circle cx="66" cy="66" r="7" fill="#f3e7cb"/>'
        f'<path d="M0 0H{side}M0 0V{side}" stroke="#6e5236" stroke-width="4"/></pattern>'
        '<filter id="worn" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency=".03"'
        ' numOctaves="5" seed="4"/><feColorMatrix values="0 0 0 0 .3 0 0 0 0 .18 0 0 0 0 .1 1.5 0 0 0 -.62"/></filter>'
        + rect(0, 0, 1920, 1080, 0, 'fill="url(#tile)"') + rect(0, 0, 1920, 1080, 0, 'filter="url(#worn)"')
        + gradient('low', (0, '#241008', .3), (1, '#1c0c08', .62), y2=1) + rect(0, 0, 1920, 1080, 0, 'fill="url(#low)"')
    )


def leaves(towards):
    """Adds the shadows of an olive tree, whose leaves are outside the picture."""
    pick = random.Random(7)
    leaf = cut_out('M50 0Q84 44 50 100Q16 44 50 0Z', .8, .01, materials.lacquer('#000000'), bevel=0)
    spots = [(pick.uniform(-300, 760), pick.uniform(-140, 260)) for _ in range(150)]
    spots += [(pick.uniform(1380, 2100), pick.uniform(640, 1180)) for _ in range(120)]
    for x, y in spots:
        up = pick.uniform(3, 5)
        at = ((x - 960) / 100 + towards.x * up, (540 - y) / 100 + towards.y * up, up)
        other = copy(leaf, at, (0, 0, pick.uniform(0, 360)))
        other.scale = (pick.uniform(.6, 1.2),) * 3
        other.visible_camera = other.visible_diffuse = other.visible_glossy = False
    leaf.hide_render = True


# The yard at dusk

def yard():
    block(FLOOR, 0, .2, cobbles(), .01, .02)
    wood = drawn_on(materials.wood('walnut'), grain() + planks() + runner() + faded([(0, '#ffb45a', .16), (.5, '#2a1020', 0), (1, '#140a24', .66)]))
    oval(0, 1, wood, .12)
    brim(11, 4, materials.old_gold(), 1)
    bpy.context.scene.view_settings.exposure = -.35
    sun(Vector((.8, -.5, .7)), .5, (.42, .46, 1), .2)


def cobbles():
    """River stones in packed earth."""
    s = materials.Surface('cobbles', Roughness=.7, Specular=.25)
    place = s.place()
    cells = s.node('TexVoronoi', {'Vector': place, 'Scale': 1.15}, feature='DISTANCE_TO_EDGE')[0]
    tint = s.node('TexVoronoi', {'Vector': place, 'Scale': 1.15})['Color']
    stone = s.mix(.1, s.ramp(s.noise(place, .12, 5), (.3, '#5a4f4c'), (.7, '#8a7a70')), tint, 'OVERLAY')
    body = s.ramp(cells, (.015, 0.0), (.07, .6), (.34, 1.0), smooth=True)
    s.set(s.shader, {'Base Color': s.mix(body, '#161a0e', stone)})
    s.bump(body, .3)
    return s.material


def planks():
    x, y, w, h = OVAL
    return ''.join(f'<path d="M{x} {y + h * i / 6:.0f}h{w}" stroke="#120703" stroke-width="4"/><path d="M{x} {y + h * i / 6 + 3:.0f}h{w}"'
                   ' stroke="#c98a4a" stroke-opacity=".35" stroke-width="1.5"/>' for i in range(1, 6))


def runner():
    """Returns the drawing of a woollen runner. Its ends and edges have woven diamonds, its middle is plain."""
    top, low = 196, 588
    high = low - top
    field = '#7c1622'
    woven = (
        '<pattern id="woven" width="130" height="130" patternUnits="userSpaceOnUse"><g transform="scale(.13)">'
        + cloth(field, '#f0dcae', '#181014') + '</g></pattern>'
    )
    line = lambda y, ink, t: f'<path d="M110 {y}h1700" stroke="{ink}" stroke-width="{t}"/>'  # noqa: E731
    edges = ''.join(line(y, ink, t) for y, ink, t in ((top + 5, '#181014', 10), (top + 15, '#f0dcae', 4), (low - 5, '#181014', 10), (low - 15, '#f0dcae', 4),
                                                      (top + 62, '#f0dcae', 3), (low - 62, '#f0dcae', 3), (top + 70, '#c8862c', 5), (low - 70, '#c8862c', 5)))
    ends = ''.join(rect(x, top, 250, high, 0, 'fill="url(#woven)"') + f'<path d="M{line_x} {top}v{high}" stroke="#f0dcae" stroke-width="5"/>'
                   for x, line_x in ((110, 362), (1560, 1558)))
    rows = ''.join(rect(110, y, 1700, 39, 0, 'fill="url(#woven)"') for y in (top + 19, low - 58))
    return (
        f'{woven}<path d="M110 {low + 4}h1700" stroke="#000" stroke-opacity=".5" stroke-width="12"/>'
        + rect(110, top, 1700, high, 0, f'fill="{field}"') + rows + ends + edges
        + '<clipPath id="runner">' + rect(110, top, 1700, high, 0) + '</clipPath>'
        + f'<g clip-path="url(#runner)">{weave("#ffc8a0", .24)}</g>'
    )


# The café in the evening

def cafe():
    block(FLOOR, 0, .2, materials.wood('walnut'), .01, .02)
    slab = [34, 128, 1852, 932]
    block(slab, 1, .6, marble(), .1, .7)
    wire([28, 122, 1864, 944], 14, materials.gold(), .86, 72)
    wire([62, 156, 1796, 876], 3, materials.gold(), 1, 46)
    before = set(bpy.data.objects)
    cup((1262, 440))
    for thing in set(bpy.data.objects) - before:
        thing.location.z += 1


def marble():
    """Dark red marble with clouds and thin white veins that run in one direction."""
    s = materials.Surface('marble', Roughness=.14, Specular=.4)
    place = s.place((.42, 1.15, 1), (0, 0, math.radians(-24)))
    cloud = s.noise(place, 1.5, 7, 1.2)
    colour = s.ramp(cloud, (.32, '#2a050a'), (.5, '#5c0c14'), (.68, '#82181f'))
    vein = lambda value, wide: s.ramp(value, (.5 - wide, 0.0), (.5, 1.0), (.5 + wide, 0.0))  # noqa: E731
    for size, wide, share in ((2.6, .006, .5), (1.3, .005, .24)):
        line = vein(s.noise(place, size, 6, .7), wide)
        colour = s.mix(s.math('MULTIPLY', line, share), colour, '#f4dcc4')
    s.set(s.shader, {'Base Color': colour})
    return s.material
