"""A blackjack table and the room around it, `oak` or `deco`. Positions are pixels of the stage."""

import math

import materials
from objects import chip, shoe
from objects.poker_room import FLOOR, MIDDLE, on_sheet, spot
from props import gradient, place, sheet, together
from shapes import SHARP, copy, join, ring, rounded_box, stretch, turned

SHOT = {'angle': 60, 'size': (2402, 1080), 'width': 24.02, 'ground': None, 'heaviest': 260_000}

# Places of the players' chips.
OAK = ((300, 600), (610, 760), (960, 820), (1310, 760), (1620, 600))
DECO = ((226, 592), (563, 694), (960, 716), (1356, 694), (1696, 592))


def build(kind='oak'):
    {'oak': oak, 'deco': deco}[kind]()


def half(profile, material, long, middle, legs=0):
    """Builds a part of the table that curves around the players' side.

    `long` is the length of its straight part; `legs` lengthens both ends towards the dealer.
    """
    part = stretch(place(turned(profile, material, segments=256, arc=180), turn=(0, 0, -90)), long)
    for vertex in part.data.vertices:
        if vertex.co.y > -1e-3:
            vertex.co.y += legs
    part.location = middle
    return part


def wire(radius, thick, high):
    """Returns the profile of a round wire."""
    return [(radius + thick / 2 * math.cos(a), high + thick / 2 * math.sin(a), SHARP) for a in (i * math.pi / 6 for i in range(13))]


def on_cloth(drawing):
    """Prints a drawing on the felt, whose fibres remain visible. The sheet's lower side is hidden in the felt."""
    place(sheet(drawing, (2402, 1247), 24.02, cut=True, Roughness=.95, Specular=0), spot(*MIDDLE, -.008))


def ground(drawing, **look):
    dark = gradient('d', (.3, '#000', .1), (1, '#000', .85), kind='radial', r=.6)
    place(sheet(f'{drawing}{dark}<rect width="2600" height="1700" fill="url(#d)"/>', (2600, 1700), 26,
                **{'Roughness': .6, 'Specular': .1, **look}), spot(*MIDDLE, FLOOR))


def tray(at, rim, bed):
    """Builds the tray with the dealer's chips, which lie on edge in rows."""
    values = '5000 1000 500 100 100 5 25 25 10'.split()
    step, wide = .5, .5 * len(values) + .1
    parts = [rounded_box((wide + .2, 1.12, .2), .05, rim, (0, 0, .04)), rounded_box((wide, .94, .22), .03, bed, (0, 0, .05))]
    for i, value in enumerate(values):
        one = chip.build(value, 'plain')
        for k in range(15):
            at_row = ((i - (len(values) - 1) / 2) * step, .43 - .0575 * k, .1)
            parts.append(copy(one, at_row, (90, (i * 31 + k * 61) % 360, 0), .6))
        one.hide_render = True
    together(parts, spot(*at))


# --- `oak`: a semicircular table on ship's planks, with a stool at each place ---

def oak():
    wood, brass, cloth = oiled_oak(), materials.gold(), materials.felt('#0d6a3c')
    middle, wide, long = spot(960, 168), 9.2, 1.8
    half([(0, 0, SHARP), (wide - .5, 0, SHARP)], cloth, long, middle)
    half([(wide - .72, 0, SHARP), (wide - .7, .13), (wide - .6, .26), (wide - .36, .31), (wide - .12, .24), (wide - .02, .08),
          (wide, -.06), (wide - .04, -.2, SHARP)], wood, long, middle)
    half([(wide - .06, -.24, SHARP), (wide - .1, -.3), (wide - .14, -1.1), (wide - .3, -1.3, SHARP), (wide - .7, -1.9, SHARP)], wood, long, middle)
    for inward, thick, high in ((.74, .07, .03), (.36, .035, .31), (.07, .06, -.24)):
        half(wire(wide - inward, thick, high), brass, long, middle)
    x, y, _ = middle
    place(rounded_box((2 * wide + long, .5, .5), .1, materials.wood('oak')), (x, y + .2, .02))
    place(rounded_box((2 * wide + long - 1.3, .05, .06), .02, brass), (x, y - .07, .03))
    tray((960, 202), brass, materials.lacquer('#0d1a14'))
    place(shoe.build(materials.wood('mahogany')), spot(1398, 262), (0, 0, -122), 1.05)
    on_cloth(shade(100 * wide - 74, 50 * long) + rings())
    stools(middle, wide, long)
    boards()


def oiled_oak():
    materials.WOODS['oak'] = ('#5e3b1a', '#a2713c', '#cf9f64')
    return materials.wood('oak', 'round')


def rings():
    """Returns the drawing of a circle for each player's chips."""
    marks = ''
    for x, y in map(on_sheet, OAK):
        marks += f'<circle cx="{x}" cy="{y}" r="62" stroke-width="5"/><circle cx="{x}" cy="{y}" r="53" stroke-width="1.6"/>'
    return f'<g fill="none" stroke="#f4dc9a" stroke-opacity=".62">{marks}</g>'


def shade(far, half_long):
    """Returns a shade that darkens the cloth towards the rail, because the lamp hangs over the middle."""
    x, y = on_sheet((960, 168))
    return (
        gradient('shade', (.4, '#000', 0), (1, '#000', .5), kind='radial', cx=.5, cy=.3, r=.72)
        + f'<path d="M{x - half_long - far} {y}A{far} {far} 0 0 0 {x - half_long} {y + far}H{x + half_long}'
        f'A{far} {far} 0 0 0 {x + half_long + far} {y}Z" fill="url(#shade)"/>'
    )


def stools(middle, wide, long):
    hide, brass = materials.leather('#1d6a44'), materials.gold()
    stool = join([
        turned([(0, -.3, SHARP), (.98, -.3, SHARP), (1.02, -.12), (.94, .02), (.7, .08), (0, .1, SHARP)], hide),
        ring(1.0, .09, brass, (0, 0, -.26)), ring(.7, .02, brass, (0, 0, .085)),
    ])
    x0, y0, _ = middle
    for at in OAK:
        x, y, _ = spot(*at)
        end = max(-long / 2, min(long / 2, x - x0))
        away, far = math.atan2(y - y0, x - x0 - end), wide + .75
        copy(stool, (x0 + end + far * math.cos(away), y0 + far * math.sin(away), -.9))
    stool.hide_render = True


def boards():
    tones = '#a8683a #96592e #b27344 #8e5329 #a46236 #9c5e32'.split()
    planks = ''
    for row in range(25):
        for piece in range(-1, 4):
            x, y = 800 * piece + 310 * row % 800, 70 * row
            planks += f'<rect x="{x}" y="{y}" width="797" height="67" fill="{tones[(5 * row + 7 * piece) % 6]}"/>'
            planks += ''.join(f'<path d="M{x + 20} {y + 12 + 13 * i}h{560 + 50 * i}" stroke="#5a2e12" stroke-opacity=".3" stroke-width="2"/>' for i in range(4))
    ground(f'<rect width="2600" height="1700" fill="#2a1206"/>{planks}')


# --- `deco`: a dark blue art deco table that curves around the dealer, on black marble ---

def deco():
    black, gold, cloth = materials.lacquer('#0a0c16'), materials.gold(), materials.felt('#0b2a62')
    middle, wide, long, legs = spot(960, 280), 6.8, 8.8, 4
    half([(0, 0, SHARP), (wide - .4, 0, SHARP)], cloth, long, middle, legs)
    half([(wide - .7, 0, SHARP), (wide - .7, .1, SHARP), (wide - .5, .1, SHARP), (wide - .5, .2, SHARP), (wide - .3, .2, SHARP), (wide - .3, .3, SHARP),
          (wide, .3, SHARP), (wide, -1.4, SHARP)], black, long, middle, legs)
    for inward, high in ((.7, .1), (.5, .2), (.3, .3), (.02, .3), (.0, -.5), (0, -.8)):
        half(wire(wide - inward, .05, high), gold, long, middle, legs)
    hollow(7, black, gold)
    tray((960, 208), gold, black)
    place(shoe.build(materials.lacquer('#0e1c48')), spot(1398, 262), (0, 0, -122), 1.05)
    on_cloth(sunburst() + boxes())
    scales()


def hollow(wide, black, gold):
    """Builds the recess in which the dealer stands."""
    x, y, _ = spot(960, 138)
    at = (x, y + wide, 0)
    turned([(0, .02, SHARP), (wide, .02, SHARP)], materials.lacquer('#05060c'), at)
    turned([(wide - .2, 0, SHARP), (wide - .2, .2, SHARP), (wide, .2, SHARP), (wide, .1, SHARP), (wide + .16, .1, SHARP), (wide + .16, 0, SHARP)], black, at, 512)
    for r, z in ((wide - .2, .2), (wide, .2), (wide + .16, .1)):
        turned(wire(r, .045, z), gold, at, 512)


def sunburst():
    """Returns the drawing of rays from the dealer towards the players."""
    x, y = on_sheet((960, 150))
    rays = ''
    for i in range(-22, 23):
        turn = math.radians(3.6 * i)
        near, far = (430, 640) if i % 2 else (400, 700)
        (x1, y1), (x2, y2) = ((x + 1.5 * r * math.sin(turn), y + r * math.cos(turn)) for r in (near, far))
        rays += f'<path d="M{x1:.1f} {y1:.1f}L{x2:.1f} {y2:.1f}" stroke-width="{3 if i % 2 else 5}"/>'
    return f'<g fill="none" stroke="#8fb8ff" stroke-opacity=".2">{rays}</g>'


def boxes():
    """Returns the drawing of the players' betting boxes, each turned towards the dealer."""
    marks = ''
    for at, turn in zip(DECO, (34, 13, 0, -13, -34)):
        x, y = on_sheet(at)
        frame = ''.join(
            f'<path d="M{-w + 22} {-h}H{w - 22}V{-h + 11}H{w - 11}V{-h + 22}H{w}V{h - 22}H{w - 11}V{h - 11}H{w - 22}V{h}H{-w + 22}V{h - 11}H{-w + 11}V{h - 22}H{-w}'
            f'V{-h + 22}H{-w + 11}V{-h + 11}H{-w + 22}Z" stroke-width="{thick}"/>'
            for w, h, thick in ((98, 82, 5), (88, 72, 1.8))
        )
        marks += f'<g transform="translate({x} {y}) rotate({turn})">{frame}<circle r="56" stroke-width="3"/></g>'
    return f'<g fill="#04103a" fill-opacity=".4" stroke="#f0d48a" stroke-opacity=".8">{marks}</g>'


def scales():
    """Builds the floor: golden fans on black."""
    arcs = ''.join(
        f'<g transform="translate({x} {y})"><path d="M-100 0A100 100 0 0 1 100 0Z" fill="#0c1430"/>'
        + ''.join(f'<path d="M{-r} 0A{r} {r} 0 0 1 {r} 0" stroke-width="{thick}"/>' for r, thick in ((98, 6), (72, 3), (46, 3), (20, 3))) + '</g>'
        for x, y in ((0, 50), (200, 50), (100, 100), (0, 150), (200, 150))
    )
    ground(f'<pattern id="s" width="200" height="100" patternUnits="userSpaceOnUse"><rect width="200" height="100" fill="#0c1430"/>'
           f'<g fill="none" stroke="#c8963f">{arcs}</g></pattern><rect width="2600" height="1700" fill="url(#s)"/>', Roughness=.35)
