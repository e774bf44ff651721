"""The joker: an ivory mask that looks at the viewer, with a velvet fool's cap and a pleated collar."""

import math

import bmesh

import materials
from shapes import as_mesh, ball, cut, join, limb, ring, solid, weld

SHOT = {'angle': 6, 'size': (1048, 1432), 'width': 3.3, 'at': (0, 0, .38), 'ground': -3}


def build():
    gold = materials.gold()
    join([face(), *features(gold), *cap(gold), *collar(gold)])


def face():
    """Returns a Venetian mask with high cheeks, a long nose and a pointed chin."""
    ivory = materials.ivory()
    skull = ball(.62, None)
    skull.scale = (.9, .72, 1.16)
    parts = [
        as_mesh(skull),
        limb([(0, -.26, -.4, .22), (0, -.36, -.58, .15), (0, -.44, -.64, .09)]),
        limb([(0, -.42, .2, .07), (0, -.56, -.02, .1), (0, -.62, -.16, .125), (0, -.5, -.2, .08)]),
        *(ball(.19, None, (side * .3, -.32, -.14)) for side in (-1, 1)),
        *(limb([(side * .08, -.47, .25, .05), (side * .27, -.47, .35, .06), (side * .46, -.32, .24, .04)]) for side in (-1, 1)),
        limb([(-.24, -.4, -.46, .05), (0, -.5, -.5, .075), (.24, -.4, -.46, .05)]),
    ]
    return weld(parts, ivory, grain=.018, soft=7)


def features(gold):
    red, violet, black = materials.lacquer('#c8141e'), materials.lacquer('#5a1aa0'), materials.ebony()
    parts = []
    for side in (-1, 1):
        parts += [
            limb([(side * .09, -.5, .08, .004), (side * .2, -.52, .125, .075), (side * .3, -.48, .13, .07), (side * .43, -.38, .14, .004)], black, flat=.8),
            ball(.044, materials.lacquer('#2ac87a'), (side * .23, -.535, .115)), ball(.014, materials.ivory(), (side * .23 - .016, -.577, .13)),
            limb([(side * .1, -.53, .27, .012), (side * .26, -.53, .37, .024), (side * .44, -.37, .28, .004)], black),
            # A painted tear below each eye.
            limb([(side * .27, -.53, .03, .028), (side * .28, -.53, -.06, .022), (side * .29, -.49, -.2, .003)], violet, flat=.6),
            limb([(side * .36, -.43, -.2, .012), (side * .2, -.525, -.38, .024), (0, -.595, -.4, .032)], red),
            limb([(side * .36, -.43, -.22, .012), (side * .2, -.52, -.43, .028), (0, -.59, -.51, .042)], red),
        ]
    return parts


def cap(gold):
    """Returns the cap: three horns, each with a bell."""
    red, green, violet = (materials.felt(colour) for colour in ('#c8101e', '#0c8a48', '#6a1cc0'))
    parts = [
        limb([(-.1, .05, .5, .5), (-.42, .05, .98, .4), (-.92, 0, 1.18, .26), (-1.26, -.05, .92, .13), (-1.3, -.08, .62, .05)], violet),
        limb([(.1, .05, .5, .5), (.42, .05, .98, .4), (.92, 0, 1.18, .26), (1.26, -.05, .92, .13), (1.3, -.08, .62, .05)], red),
        limb([(0, -.06, .5, .5), (0, -.1, 1.05, .42), (.05, -.12, 1.5, .26), (.2, -.14, 1.78, .12), (.36, -.16, 1.78, .05)], green),
    ]
    for x, y, z in ((-1.3, -.08, .5), (1.3, -.08, .5), (.48, -.16, 1.74)):
        bell = cut(ball(.15, gold, (x, y, z)), limb([(x - .1, y - .14, z - .03, .018), (x, y - .17, z - .05, .018), (x + .1, y - .14, z - .03, .018)], materials.ebony()))
        parts += [bell, ring(.15, .03, gold, (x, y, z + .015))]
    # A golden band with coloured balls across the forehead.
    band = [(.6 * math.sin(a), -.5 * math.cos(a) - .02, .47 + .05 * math.cos(a), .055) for a in (i * math.pi / 12 - math.pi / 2 - .3 for i in range(15))]
    parts.append(limb(band, gold))
    for i in range(-3, 4):
        a = i * .36
        parts.append(ball(.052, materials.lacquer('#c8101e' if i % 2 else '#1c7a4a'), (.6 * math.sin(a), -.5 * math.cos(a) - .07, .47 + .05 * math.cos(a))))
    return parts


def collar(gold):
    """Returns the collar: two layers of pleats below a gold ring."""
    parts = [pleats(.3, .95, -.6, materials.felt('#f4e4c0'), 26), pleats(.34, 1.22, -.74, materials.felt('#6a1cc0'), 20)]
    parts.append(ring(.36, .08, gold, (0, 0, -.56)))
    return parts


def pleats(inner, outer, high, cloth, folds):
    bm = bmesh.new()
    rows = []
    for i in range(720):
        a = math.tau * i / 720
        wave = math.sin(folds * a)
        rows.append([bm.verts.new((far * math.sin(a), -far * math.cos(a) * .9, high - (far - inner) * .42 + wave * .13 * (far - inner) / (outer - inner)))
                     for far in (inner + (outer - inner) * step / 8 for step in range(9))])
    for here, there in zip(rows, rows[1:] + rows[:1]):
        for i in range(8):
            bm.faces.new((here[i], here[i + 1], there[i + 1], there[i]))
    sheet = solid('pleats', bm, cloth)
    body = sheet.modifiers.new('body', 'SOLIDIFY')
    body.thickness = .02
    return as_mesh(sheet)
