"""Parts of the rummy tables. Positions are pixels of the stage; 100 px are one unit."""

import math

import bpy

import materials
from props import picture
from shapes import add, as_mesh, cut, join, rounded_box


def block(box, top, thick, material, round_=.04, corner=.1, inset=0):
    """Returns a block that covers a box of the stage, with its upper side at `top`.

    `inset` makes it smaller by that many pixels on all sides.
    """
    x, y, w, h = box
    size = ((w - 2 * inset) / 100, (h - 2 * inset) / 100, thick)
    at = ((x + w / 2 - 960) / 100, (540 - y - h / 2) / 100, top - thick / 2)
    return rounded_box(size, round_, material, at, corner)


def wire(box, thick, material, z=0, corner=12, flat=1):
    """Returns a round rod along the inner edge of a box. `thick` is in pixels."""
    x, y, w, h = box
    half = thick / 2
    left, right, top, bottom = x + half, x + w - half, y + half, y + h - half
    r = max(corner - half, 1)
    line = []
    for cx, cy, start in ((right - r, top + r, -90), (right - r, bottom - r, 0), (left + r, bottom - r, 90), (left + r, top + r, 180)):
        for step in range(9):
            a = math.radians(start + step * 11.25)
            line.append(((cx + r * math.cos(a) - 960) / 100, (540 - cy - r * math.sin(a)) / 100))
    data = bpy.data.curves.new('wire', 'CURVE')
    data.dimensions = '3D'
    data.bevel_depth = half / 100
    data.bevel_resolution = 5
    spline = data.splines.new('POLY')
    spline.points.add(len(line) - 1)
    for point, (px, py) in zip(spline.points, line):
        point.co = (px, py, 0, 1)
    spline.use_cyclic_u = True
    rod = as_mesh(add('wire', data, material))
    for polygon in rod.data.polygons:
        polygon.use_smooth = True
    rod.scale.z = flat
    rod.location.z = z
    return rod


def drawn_on(material, drawing):
    """Adds a drawing (1920 by 1080) to a material and returns the material.

    A transparent sheet above the material would cause noise in the rendering.
    """
    s = materials.Nodes(material.node_tree)
    place = {'Vector': s.node('TexCoord', {})['Object'], 'Location': (.5, .5, 0), 'Scale': (1 / 19.2, 1 / 10.8, 1)}
    ink = s.node('TexImage', {'Vector': s.node('Mapping', place)[0]}, image=picture(drawing, 1920, 1080))
    shader = s.nodes['Principled BSDF']
    own = shader.inputs['Base Color'].links[0].from_socket
    s.set(shader, {'Base Color': s.mix(ink['Alpha'], own, ink['Color'])})
    return material


def trough(box, rows):
    """Returns a rack: tilted boards in a polished case, each with a brass edge at its foot."""
    gold, board = materials.gold(), materials.wood('walnut')
    body = block(box, .5, .6, materials.wood('mahogany'), .07, .13)
    parts = []
    for x, y, w, h in rows:
        body = cut(body, block([x, y, w, h], 1, .95, materials.lacquer('#160806'), .01, .03))
        lean = block([x, y, w, h], .22, .1, board, .01, .02)
        lean.rotation_euler.x = math.radians(11)
        parts += [lean, block([x - 3, y + h - 1, w + 6, 5], .54, .2, gold, .02, .022)]
    frame = wire([box[0] + 3, box[1] + 3, box[2] - 6, box[3] - 6], 3, gold, .49, 10)
    return join([body, frame, *parts])


def own_rack():
    """Returns the player's own rack with two shelves, on which the page places the tiles."""
    x, y = 170, 768
    return trough([x - 27, y - 10, 1590, 300], [[x - 11, y + top - 3, 1558, 136] for top in (6, 150)])


def rect(x, y, w, h, r, look=''):
    return f'<rect x="{x}" y="{y}" width="{w}" height="{h}" rx="{r}" {look}/>'


def grain():
    """Returns the drawing of fine dark fibres, which are sharper than the grain of the wood material."""
    return (
        '<filter id="grain" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency=".004 .24"'
        ' numOctaves="4" seed="8"/><feColorMatrix values="0 0 0 0 .09 0 0 0 0 .02 0 0 0 0 .01 4 0 0 0 -1.6"/></filter>'
        + rect(0, 0, 1920, 1080, 0, 'filter="url(#grain)" opacity=".8"')
    )
