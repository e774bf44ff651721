"""The table of Remi România from directly above: felt in a carved frame, with a rack for each of four players."""

import math

import materials
from objects.remi_parts import block, drawn_on, grain, own_rack, rect, trough
from props import cloth, gradient
from shapes import as_mesh, cut, cut_out

SHOT = {'angle': 90, 'size': (1920, 1080), 'width': 19.2, 'ground': None, 'heaviest': 180_000}

# Corners of the table, clockwise from the upper left. It gets narrower towards the opposite player.
# Its near edge is hidden by the player's own rack.
TABLE = ((388, 120), (1532, 120), (1689, 830), (231, 830))
FRAME = 54
MELDS = [612, 300, 704, 274]
TOP = [684, 194, 546, 98]
SIDES = (([353, 310, 124, 368], 12.5), ([1444, 306, 124, 368], -12))


def build():
    floor()
    top = slab(0, .5, drawn_on(materials.wood('rosewood'), carving()), .12)
    cut(top, slab(FRAME, .62, materials.lacquer('#1c0804'), 0))
    slab(FRAME - 4, .08, drawn_on(materials.felt('blue'), printing()), 0)
    slab(FRAME - 1, .2, materials.gold(), .02, hole=FRAME + 5)
    own_rack().location.z = .5
    x, y, w, h = TOP
    trough([x, y, w, h], [[x + 14, y + 12, w - 28, h - 24]])
    for (x, y, w, h), turn in SIDES:
        # The rack is built at the origin and then turned, so that its brass edge faces the middle
        # of the table.
        rack = trough([960 - h / 2, 540 - w / 2, h, w], [[974 - h / 2, 556 - w / 2, h - 28, w - 32]])
        rack.rotation_euler.z = math.radians(-turn + (90 if turn > 0 else -90))
        # Slightly higher than the table's frame, because surfaces that coincide turn black.
        rack.location = ((x + w / 2 - 960) / 100, (540 - y - h / 2) / 100, .06)


def outline(inset, round_=46):
    """Returns the outline of the table with rounded corners, smaller by `inset` px on all sides."""
    spots = []
    for i, (x, y) in enumerate(TABLE):
        left, upper = i in (0, 3), i < 2
        spots.append((x + inset * (1.02 if left else -1.02), y + inset * (1 if upper else -1)))
    path = ''
    r = max(round_ - inset / 4, 10)
    for i, (x, y) in enumerate(spots):
        ends = []
        for other in (spots[i - 1], spots[(i + 1) % 4]):
            long = math.dist((x, y), other)
            ends.append((x + (other[0] - x) * r / long, y + (other[1] - y) * r / long))
        (ax, ay), (bx, by) = ends
        path += f'{"L" if path else "M"}{ax:.1f} {ay:.1f}Q{x:.1f} {y:.1f} {bx:.1f} {by:.1f}'
    return path + 'Z', spots


def slab(inset, top, material, bevel, hole=None):
    path, spots = outline(inset)
    if hole:
        path += outline(hole)[0]
    ys = [y for _, y in spots]
    xs = [x for x, _ in spots]
    at = ((min(xs) + max(xs)) / 200 - 9.6, 5.4 - (min(ys) + max(ys)) / 200, top - .6)
    return as_mesh(cut_out(path, (max(ys) - min(ys)) / 100, .6, material, at, bevel))


def floor():
    """Builds the floor: the red folk cloth from the game's lobby card, in dim light."""
    shade = (
        gradient('far', (.2, '#14040a', .3), (1, '#14040a', .88), kind='radial', r=.66)
        + rect(0, 0, 1920, 1080, 0, 'fill="url(#far)"')
    )
    woven = (
        '<pattern id="woven" width="420" height="420" patternUnits="userSpaceOnUse"><g transform="scale(.42)">'
        + cloth('#a3121c', '#f6e6c4', '#1c1418') + '</g></pattern>' + rect(0, 0, 1920, 1080, 0, 'fill="url(#woven)"')
    )
    block([-20, -20, 1960, 1120], -.4, .1, drawn_on(materials.felt('#a3121c'), woven + shade), .01, .02)


def carving():
    """Returns the drawing of carved rosettes and ropes along the frame."""
    _, spots = outline(FRAME / 2)
    marks = ''
    for (ax, ay), (bx, by) in zip(spots, spots[1:] + spots[:1]):
        long = math.dist((ax, ay), (bx, by))
        count = round(long / 48)
        turn = math.degrees(math.atan2(by - ay, bx - ax))
        for i in range(count + 1):
            x, y = ax + (bx - ax) * i / count, ay + (by - ay) * i / count
            petals = ''.join(f'<path d="M0 0Q5-7 0-15Q-5-7 0 0Z" transform="rotate({a})"/>' for a in range(0, 360, 60))
            marks += f'<g transform="translate({x:.1f} {y:.1f}) rotate({turn:.1f})"><circle r="17.5" fill="none" stroke-width="2.2" stroke="#1c0602"/>{petals}</g>'
    edges = ''.join(
        f'<path d="{outline(d)[0]}" fill="none" stroke="{ink}" stroke-width="{t}"/>' for d, ink, t in ((5, '#e0a850', 2), (FRAME - 6, '#e0a850', 2))
    )
    return grain() + f'<g fill="#1c0602" opacity=".72">{marks}</g><g opacity=".8">{edges}</g>'


def printing():
    x, y, w, h = MELDS
    mx, my = x + w / 2, y + h / 2
    gold = '#e8c070'
    corner = ''.join(
        f'<path d="M0 34V0H34M9 26V9H26" transform="translate({cx} {cy}) scale({sx} {sy})"/>'
        for cx, cy, sx, sy in ((x, y, 1, 1), (x + w, y, -1, 1), (x, y + h, 1, -1), (x + w, y + h, -1, -1))
    )
    title = (
        f'<g fill="{gold}" fill-opacity=".62" font-family="Cinzel" font-weight="900" text-anchor="middle">'
        f'<text x="{mx}" y="{my + 6}" font-size="104" letter-spacing="8">REMI</text>'
        f'<text x="{mx}" y="{my + 66}" font-size="44" letter-spacing="20">ROMÂNIA</text></g>'
    )
    return (
        '<filter id="fibres" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency=".35 .5"'
        ' numOctaves="3" seed="5"/><feColorMatrix values="0 0 0 0 0 0 0 0 0 .02 0 0 0 0 .08 2.6 0 0 0 -1.02"/></filter>'
        + gradient('lamp', (0, '#8ac8ff', .2), (1, '#8ac8ff', 0), kind='radial', r=.42, cy=.42)
        + gradient('shade', (.25, '#000814', 0), (1, '#000814', .8), kind='radial', r=.56, cy=.45)
        + rect(0, 0, 1920, 1080, 0, 'filter="url(#fibres)" opacity=".8"')
        + rect(0, 0, 1920, 1080, 0, 'fill="url(#lamp)"') + rect(0, 0, 1920, 1080, 0, 'fill="url(#shade)"')
        + f'<g fill="none" stroke="{gold}" stroke-opacity=".7" stroke-width="2.5">{corner}{rect(x + 16, y + 16, w - 32, h - 32, 4)}</g>'
        + title
    )
