"""The floors of the poker rooms. Each fills the picture and gets darker towards the walls."""

import random

import materials
from props import cloth, gradient, place, sheet
from shapes import join, rounded_box

SIZE = (2600, 1500)


def lay(drawing, at, **look):
    place(sheet(drawing, SIZE, SIZE[0] / 100, **{'Roughness': 1, 'Specular': 0, **look}), at)


def dusk(near, far, middle=.2):
    """Returns a drawn shade that darkens a floor towards the walls."""
    return (
        gradient('dark', (middle, '#000', near), (1, '#000', far), kind='radial', r=.6)
        + f'<rect width="{SIZE[0]}" height="{SIZE[1]}" fill="url(#dark)"/>'
    )


def club(at):
    """Builds a carpet with a four-leaf pattern on plum."""
    def leaves(far, size, colour):
        return ''.join(f'<circle cx="{130 + x * far}" cy="{130 + y * far}" r="{size}" fill="{colour}"/>'
                       for x, y in ((0, -1), (1, 0), (0, 1), (-1, 0)))

    star = 'M130 70Q138 122 190 130 138 138 130 190 122 138 70 130 122 122 130 70Z'
    rhomb = ''.join(f'<path d="M{x} {y - 14}l14 14-14 14-14-14Z" fill="#6e4218"/>' for x in (0, 260) for y in (0, 260))
    lay(
        '<pattern id="p" width="260" height="260" patternUnits="userSpaceOnUse"><rect width="260" height="260" fill="#1c040b"/>'
        f'{leaves(50, 60, "#6e4218")}{leaves(50, 56, "#360812")}{leaves(46, 46, "#2a060e")}'
        f'<path d="{star}" fill="#520d1c" stroke="#6e4218" stroke-width="3"/>{rhomb}</pattern>'
        f'<rect width="{SIZE[0]}" height="{SIZE[1]}" fill="url(#p)"/>{dusk(.1, .9)}', at)


def boards(at, kind, deep, shift):
    """Builds a floor of planks with different lengths and visible joints."""
    chance, planks = random.Random(shift), []
    for row in range(-round(7 / deep), round(7 / deep) + 1):
        x = -13 - 4 * chance.random()
        while x < 13:
            long = chance.uniform(3.4, 6.2)
            planks.append(rounded_box((long - .025, deep - .025, .12), .012, materials.wood(kind), (x + long / 2, row * deep, -.08)))
            x += long
    planks.append(rounded_box((26, 16, .05), .01, materials.lacquer('#0c0604'), (0, 0, -.17)))
    place(join(planks), at)


def over(at):
    """Returns the place for a sheet on planks.

    It is lower, so that the print on the sheet's lower side stays hidden.
    """
    return at[0], at[1], at[2] - .026


def saloon(at):
    boards(at, 'walnut', .94, 3)
    lay(dusk(0, .72, .3), over(at), cut=True)


def ro(at):
    """Builds a parquet floor with a woven rug under the table."""
    boards(at, 'mahogany', .62, 5)
    x, y, wide, high = 300, 190, 2000, 1120
    woven = cloth('#4a0c14', '#c89a5a', '#14101c')
    rug = (
        f'<pattern id="w" width="1000" height="1000" patternUnits="userSpaceOnUse" patternTransform="translate({x} {y}) scale(.5)">{woven}</pattern>'
        f'<rect x="{x}" y="{y}" width="{wide}" height="{high}" fill="url(#w)"/>'
        f'<rect x="{x + 14}" y="{y + 14}" width="{wide - 28}" height="{high - 28}" fill="none" stroke="#14101c" stroke-width="28"/>'
        f'<rect x="{x + 34}" y="{y + 34}" width="{wide - 68}" height="{high - 68}" fill="none" stroke="#c89a5a" stroke-width="5"/>'
    )
    lay(f'{rug}{dusk(.1, .8, .3)}', over(at), cut=True)


def lv(at):
    """Builds a floor of black glass that reflects neon signs from the street."""
    chance = random.Random(8)
    streaks = ''.join(
        f'<rect x="{chance.uniform(*side):.0f}" y="{chance.uniform(-100, 700):.0f}" width="{chance.uniform(8, 46):.0f}"'
        f' height="{chance.uniform(500, 1100):.0f}" rx="20" fill="{colour}" fill-opacity="{chance.uniform(.12, .5):.2f}"/>'
        for side, colours in (((0, 760), ('#ff2aa0', '#ff5a6a', '#c030ff')), ((1840, 2600), ('#22d8ff', '#3a7aff', '#9a50ff')))
        for colour in colours for _ in range(9)
    )
    tiles = ''.join(f'<path d="M{x} 0V1500"/>' for x in range(0, 2601, 260)) + ''.join(f'<path d="M0 {y}H2600"/>' for y in range(0, 1501, 260))
    lay(
        f'<rect width="2600" height="1500" fill="#08060f"/><g style="filter:blur(14px)">{streaks}</g>'
        f'<g stroke="#000" stroke-opacity=".6" stroke-width="4">{tiles}</g>', at, glow=.42, Roughness=.7, Specular=.02)
