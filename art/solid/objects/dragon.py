"""A Chinese dragon in beaten gold. It lies on its side, with its head to the left."""

import math

from mathutils import Matrix, Vector

import materials
from shapes import ball, copy, cut_out, join, limb, weld

SHOT = {'angle': 60, 'size': (760, 460), 'width': 5, 'at': (0, 0, 0)}

# The line of the body, from the neck to the tail: (x, y, height, thickness).
BODY = [(-1.42, .52, .3, .13), (-1.3, .42, .3, .15), (-1.02, .1, .3, .19), (-.92, -.42, .24, .23), (-.4, -.62, .2, .25), (.02, -.2, .24, .25),
        (.12, .4, .2, .24), (.62, .66, .18, .22), (1.06, .3, .2, .19), (1.1, -.22, .18, .15), (1.5, -.52, .14, .11),
        (1.9, -.26, .12, .07), (1.9, .02, .12, .045), (1.84, .12, .12, .035)]


def build():
    gold = materials.gold()
    spine = winding(BODY)
    parts = [limb(BODY, gold), *scales(spine, gold), *fins(spine, gold), *tail(gold)]
    for place, side in ((.24, -1), (.36, 1), (.62, -1), (.72, 1)):
        parts.append(leg(spine, place, side, gold))
    face = head(gold)
    face.matrix_world = Matrix.Translation((-1.36, .52, .34)) @ Matrix.Rotation(math.radians(-14), 4, 'Z') @ Matrix.Rotation(math.radians(-90), 4, 'X')
    return join([*parts, face])


def winding(points, steps=14):
    """Returns evenly spaced points along the body as (middle, direction, thickness)."""
    line = []
    for i in range(1, len(points) - 2):
        a, b, c, d = (Vector(points[i + k]) for k in (-1, 0, 1, 2))
        for step in range(steps):
            t = step / steps
            line.append((a * (-t + 2 * t**2 - t**3) + b * (2 - 5 * t**2 + 3 * t**3) + c * (t + 4 * t**2 - 3 * t**3) + d * (t**3 - t**2)) / 2)
    spots, far, gap = [], 0, .062
    for here, there in zip(line, line[1:]):
        long = (there.xyz - here.xyz).length
        while far < long:
            spot = here.lerp(there, far / long)
            spots.append((spot.xyz, (there.xyz - here.xyz).normalized(), spot.w))
            far += gap
        far -= long
    return spots


def sitting(middle, way, thick, angle, lean=0):
    """Returns a position on the body's surface, where 90 degrees is the top.

    Its x axis points to the tail, its z axis away from the body.
    """
    side = way.cross(Vector((0, 0, 1))).normalized()
    out = side * math.cos(angle) + side.cross(way) * math.sin(angle)
    across = out.cross(way)
    turn = Matrix((way, across, out)).transposed().to_4x4()
    return Matrix.Translation(middle + out * thick) @ turn @ Matrix.Rotation(lean, 4, 'Y')


def scales(spine, gold):
    """Returns the scales. Each covers the base of the next row."""
    one = cut_out('M-10-9Q4-10 12 0 4 10-10 9-6 0-10-9Z', .13, .03, gold, bevel=.008)
    laid = []
    for row, (middle, way, thick) in enumerate(spine):
        count = 9
        for i in range(count):
            angle = math.radians(-8 + 196 * (i + row % 2 / 2) / (count - .5))
            scale = copy(one)
            scale.matrix_world = sitting(middle, way, thick * .97, angle, math.radians(-16)) @ Matrix.Scale(thick / .2 * 1.02, 4)
            laid.append(scale)
    one.hide_render = True
    return [join(laid)]


def fins(spine, gold):
    """Returns the crest along the back, which consists of small flames."""
    flame = limb([(0, 0, -.02, .06), (.05, 0, .1, .055), (.15, 0, .21, .03), (.28, 0, .26, .003)], gold, flat=.5)
    laid = []
    for middle, way, thick in spine[2:-6:3]:
        fin = copy(flame)
        fin.matrix_world = sitting(middle, way, thick, math.radians(52)) @ Matrix.Scale(.5 + 2.4 * thick, 4)
        laid.append(fin)
    flame.hide_render = True
    return [join(laid)]


def tail(gold):
    """Returns the tuft at the end of the tail."""
    x, y, high, _ = BODY[-1]
    return [limb([(x, y, high, .05), (x - .08 + bend * .1, y + .16, high + .02, .055), (x - .1 + bend * .32, y + .34, high, .03),
                  (x - .04 + bend * .5, y + .42 - abs(bend) * .2, high, .003)], gold, flat=1) for bend in (-1, -.45, .1, .6, 1)]


def leg(spine, share, side, gold):
    """Returns a leg with four claws."""
    middle, way, thick = spine[round(share * len(spine))]
    out = way.cross(Vector((0, 0, 1))).normalized() * side
    knee = middle + out * (thick + .14) + way * .1
    foot = knee + out * .16 - way * .2
    parts = [limb([(*(middle + out * thick * .5), .13), (*knee, .095), (*foot, .06)], gold), ball(.085, gold, (foot.x, foot.y, .12))]
    for spread in (-.9, -.3, .3, .9):
        to = (out * math.cos(spread) - way * math.sin(spread + .5)).normalized()
        tip = foot + to * .2
        parts.append(limb([(foot.x, foot.y, .12, .045), (*(foot + to * .1).xy, .15, .035), (*tip.xy, .08, .004)], gold))
    return join(parts)


def head(gold):
    """Returns the head, seen from its left side. The neck begins at the origin; y points away from the viewer."""
    ruby, ivory = materials.lacquer('#c81020'), materials.ivory()
    skull = [
        ball(.2, None, (0, 0, .02)),
        limb([(0, 0, .02, .19), (-.2, 0, .02, .15), (-.42, 0, .03, .125), (-.58, 0, .07, .12), (-.66, 0, .1, .07)], flat=.9),
        limb([(.06, 0, -.08, .15), (-.1, 0, -.2, .1), (-.3, 0, -.27, .075), (-.47, 0, -.25, .06), (-.54, 0, -.2, .025)], flat=.9),
    ]
    details = [
        limb([(-.04, 0, -.1, .07), (-.28, 0, -.15, .055), (-.46, 0, -.11, .04), (-.62, 0, -.13, .02), (-.7, 0, -.09, .004)], ruby, flat=.7),
    ]
    for y in (-1, 1):
        skull += [
            ball(.068, None, (-.6, y * .07, .14)),
            limb([(-.32, y * .1, .12, .03), (-.2, y * .15, .2, .055), (-.04, y * .14, .22, .04)]),
            limb([(-.66, y * .08, 0, .02), (-.44, y * .11, -.07, .034), (-.2, y * .14, -.07, .04)]),
        ]
        details += [
            ball(.058, ivory, (-.2, y * .13, .115)), ball(.03, ruby, (-.225, y * .172, .115)),
            # Antlers, an ear and curled whiskers.
            limb([(.02, y * .1, .17, .055), (.2, y * .14, .32, .042), (.42, y * .16, .34, .03), (.62, y * .16, .46, .004)], gold),
            limb([(.26, y * .14, .32, .03), (.34, y * .16, .46, .022), (.46, y * .16, .54, .003)], gold),
            limb([(.1, y * .16, .08, .03), (.22, y * .22, .14, .055), (.36, y * .24, .16, .004)], gold, flat=.6),
            limb([(-.6, y * .1, .06, .024), (-.72, y * .14, -.06, .02), (-.66, y * .16, -.26, .016), (-.84, y * .16, -.4, .012),
                  (-1.0, y * .16, -.3, .008), (-.92, y * .16, -.2, .003)], gold),
            *(limb([(x, y * .08, -.06, .02), (x - .015, y * .085, -.1, .013), (x - .03, y * .08, -.17 + up, .002)], ivory)
              for x, up in ((-.56, 0), (-.46, .04), (-.38, .05), (-.3, .055))),
            # The mane, which consists of single locks of hair.
            *(limb([(.06 + i * .004, y * .12, .1 - i * .07, .04), (.22, y * (.2 - i * .012), .06 - i * .085, .06),
                    (.4 - i * .02, y * .2, .08 - i * .1, .04), (.56 - i * .045, y * .18, .0 - i * .11, .003)], gold, flat=.7) for i in range(6)),
            limb([(-.3, y * .03, -.32, .03), (-.36, y * .04, -.42, .03), (-.3, y * .05, -.52, .018), (-.38, y * .05, -.6, .002)], gold),
        ]
    return join([weld(skull, gold, grain=.012, soft=6), *details])
