"""A dealer's table and the room around it: `caribbean`, `oasis` or `trio`. Positions are pixels of the stage."""

import math

import bpy
from mathutils import Matrix, Vector

import materials
from objects.poker_room import FLOOR, spot
from props import gradient, place, sand, sheet
from shapes import SHARP, around, ball, copy, cut_out, join, limb, ring, rounded_box, stretch, turned

SHOT = {'angle': 60, 'size': (1920, 1080), 'width': 19.2, 'ground': None, 'heaviest': 170_000}


def build(kind='caribbean'):
    {'caribbean': beach, 'oasis': tent, 'trio': hall}[kind]()


def oval(colour, middle, long, wide, rail, lines='#f0c060'):
    """Builds an oval table: felt with a double line, inside the rail that `rail(long, wide)` returns."""
    cloth, line = materials.felt(colour), materials.felt(lines)
    parts = [
        turned([(0, 0, SHARP), (wide - .3, 0, SHARP)], cloth),
        turned([(wide - 1.12, .004, SHARP), (wide - 1.15, .004, SHARP)], line),
        turned([(wide - 1.2, .004, SHARP), (wide - 1.215, .004, SHARP)], line),
    ]
    for part in [join([stretch(part, long) for part in parts]), *rail(long, wide)]:
        part.location = [a + b for a, b in zip(part.location, spot(*middle))]


def along(thing, long, far, gap, shift=0):
    """Yields copies of an object at regular intervals around an oval."""
    bend, side = round(math.pi * far / gap), round(long / gap)
    for end, way in ((0, 1), (180, -1)):
        for i in range(bend):
            yield copy(thing, (way * long / 2, 0, 0), (0, 0, end - 90 + (i + shift) * 180 / bend))
        for i in range(side):
            yield copy(thing, (way * (long / 2 - (i + shift) * long / side), 0, 0), (0, 0, end + 90))
    thing.hide_render = True


# --- `caribbean`: a table with a woven rail on beach planks, with sun through shutters ---

def beach():
    oval('#0e8f8c', (960, 562), 5.4, 5.1, woven)
    for i in range(17):
        plank = rounded_box((26, .96, .2), .03, bleached('#c9b08a #bfa57e #d4bd98 #b89a70'.split()[i * 7 % 4]))
        plank.location = (0, -8 + i, FLOOR - .1)
    for side in (-1, 1):
        shutter(side)
    for x, y, turn, size in ((-70, 190, -28, 1.2), (20, 40, -62, 1), (1990, 230, 200, 1.15), (1900, 60, 242, 1)):
        leaf = frond()
        leaf.location, leaf.rotation_euler, leaf.scale = spot(x, y, 1), (0, 0, math.radians(turn)), (size,) * 3
    place(starfish(), spot(1800, 790, FLOOR + .1), (0, 0, 20))


def starfish():
    skin = materials.felt('#f0683a')
    arm = limb([(0, 0, .1, .2), (.3, 0, .1, .15), (.62, 0, .03, .06)], skin)
    return join(around(arm, 5))


def woven(long, wide):
    """Yields the parts of a rail of woven palm: strands over and under three cords."""
    light, dark = materials.paper('#e6c07c'), materials.paper('#b07c3c')
    middle, round_ = wide - .36, .36
    yield stretch(turned([(middle + .34 * math.cos(a), .05 + .36 * math.sin(a)) for a in steps(180)], materials.leather('#4a2a10')), long)
    for angle in (38, 90, 142):
        a = math.radians(angle)
        yield stretch(ring(middle + round_ * math.cos(a), .13, dark, (0, 0, .05 + .38 * math.sin(a))), long)
    lifts = (0, .02, .05, .05, 0, -.05, -.05, 0, .05, .05, .02, 0, 0)
    for order, shift in ((1, 0), (-1, .5)):
        strand = limb([
            (middle + (round_ + order * lift) * math.cos(a), 0, .05 + (.38 + order * lift) * math.sin(a), .066)
            for a, lift in zip(steps(180, 12), lifts)
        ], light)
        yield from along(strand, long, middle, .26, shift)
    yield stretch(ring(wide - .74, .05, materials.gold(), (0, 0, .03)), long)


def steps(arc, count=16):
    return [math.radians(i * arc / count) for i in range(count + 1)]


def bleached(colour):
    s = materials.Surface('bleached' + colour, Roughness=.7, Specular=.2)
    fibres = s.noise(s.times(s.place(), (.06, 1, 1)), .05, 5, .8)
    s.set(s.shader, {'Base Color': s.mix(s.ramp(fibres, (.35, .7), (.65, 0.)), colour, '#7a5a38')})
    s.bump(fibres, .01)
    return s.material


def shutter(side):
    """Adds sunlight that falls through a shutter beside the cards.

    The slats are close to the lamp, where they darken nothing else.
    """
    data = bpy.data.lights.new('sun', 'SPOT')
    data.energy, data.color, data.shadow_soft_size = 30000, materials.rgb('#ffdca0')[:3], .012
    data.spot_size, data.spot_blend = math.radians(42), .25
    lamp = bpy.data.objects.new('sun', data)
    lamp.location = (side * 11 - 3, 2.5, 16)
    lamp.rotation_euler = (Vector((side * 11, 0, FLOOR)) - lamp.location).to_track_quat('-Z', 'Y').to_euler()
    bpy.context.collection.objects.link(lamp)
    slat = rounded_box((3, .045, .004), .001, materials.ebony())
    for i in range(-12, 12):
        one = copy(slat, (lamp.location.x, lamp.location.y + i * .09, 14), (0, 0, 14))
        one.visible_camera = one.visible_glossy = False
    slat.hide_render = True


def frond():
    """Returns a palm leaf: blades on both sides of a bent stalk."""
    leaf, rib = materials.felt('#1a6a34'), materials.felt('#7a8a3e')
    blade = cut_out('M0 0C6-3 30-4 60 0 30 4 6 3 0 0Z', .17, .012, leaf, bevel=.004)
    parts = [limb([(0, 0, 0, .06), (1.6, 0, .3, .045), (3.4, 0, -.1, .012)], rib)]
    for i in range(17):
        far = i / 16
        x, long = .35 + 2.9 * far, 1.5 * math.sin(math.pi * (.16 + .78 * far))
        for side in (-1, 1):
            turn = side * (68 - 42 * far)
            one = copy(blade, turn=(side * 14, 8, turn), scale=1)
            one.scale = (long / 1.3, 1, 1)
            a = math.radians(turn)
            one.location = (x + math.cos(a) * long / 2, math.sin(a) * long / 2, .3 * math.sin(math.pi * far) - .1 * long)
            parts.append(one)
    blade.hide_render = True
    return join(parts)


# --- `oasis`: a tent with brass, sand and lanterns ---

def tent():
    oval('#b98748', (960, 562), 5.4, 5.1, brass, '#7a3a14')
    ground = rounded_box((30, 20, .2), .01, sand('#8a5830'), (0, 0, FLOOR - .15))
    ground.location.y += 1
    place(sheet(carpet(), (1760, 1160), 17.6, Roughness=1, Specular=0), spot(960, 560, FLOOR))
    for x, y, size in ((110, 330, 1.2), (1810, 330, 1.2), (1850, 800, 1), (70, 800, 1)):
        lantern(x, y, size)


def brass(long, wide):
    metal, gold, hide = materials.old_gold(), materials.gold(), materials.leather('#6a2a14')
    yield stretch(turned([(wide, -.1, SHARP), (wide + .02, .1), (wide - .1, .34), (wide - .3, .42), (wide - .34, .4, SHARP)], metal), long)
    yield stretch(turned([(wide - .34, .38, SHARP), (wide - .5, .36), (wide - .68, .2), (wide - .7, 0, SHARP)], hide), long)
    yield stretch(ring(wide - .34, .06, gold, (0, 0, .41)), long)
    yield stretch(ring(wide - .72, .06, gold, (0, 0, .03)), long)
    stud = ball(.055, gold)
    stud.data.transform(Matrix.Translation((wide - .16, 0, .38)))
    yield from along(stud, long, wide, .3)


def carpet():
    """Returns the drawing of a carpet: rows of stars, a border of triangles and fringes at both ends."""
    star = ''.join(f'<path d="{path}" fill="{colour}"/>' for path, colour in (
        ('M100 10 128 72 190 100 128 128 100 190 72 128 10 100 72 72Z', '#9a6a30'),
        ('M100 34 118 82 166 100 118 118 100 166 82 118 34 100 82 82Z', '#1a2c4a'),
        ('M100 74 126 100 100 126 74 100Z', '#b89058'),
        ('M0-26 26 0 0 26-26 0ZM200-26 226 0 200 26 174 0ZM0 174 26 200 0 226-26 200ZM200 174 226 200 200 226 174 200Z', '#8a5424'),
    ))
    edge = ''.join(f'<path d="M{x} 0h40l-20 36ZM{x} 1160h40l-20-36Z" fill="#b89058"/>' for x in range(0, 1760, 40))
    fringe = ''.join(f'<path d="M0 {y}h26M1734 {y}h26" stroke="#d8c090" stroke-width="5"/>' for y in range(4, 1160, 10))
    return (
        f'<pattern id="t" width="200" height="200" patternUnits="userSpaceOnUse" patternTransform="scale(.62)">'
        f'<rect width="200" height="200" fill="#4e1018"/>{star}</pattern><rect width="1760" height="1160" fill="#2c0a12"/>{edge}{fringe}'
        '<rect x="60" y="50" width="1640" height="1060" fill="url(#t)" stroke="#b08040" stroke-width="7"/>'
    )


def lantern(x, y, size):
    metal = materials.gold()
    glass = materials.Surface('flame', Base_Color='#ffb040', Roughness=.3)
    glass.set(glass.shader, {'Emission': '#ff8a20', 'Emission Strength': 1.0})
    parts = [
        turned([(0, 0, SHARP), (.6, 0, SHARP), (.62, .1), (.5, .18), (.46, .2, SHARP)], metal),
        turned([(.4, .2, SHARP), (.56, .6), (.56, 1), (.4, 1.4, SHARP)], glass.material),
        turned([(.46, 1.38, SHARP), (.5, 1.44), (.3, 1.7), (.1, 1.86), (.06, 2, SHARP), (0, 2, SHARP)], metal),
        ring(.57, .05, metal, (0, 0, .8)),
    ]
    rib = limb([(.43, 0, .2, .03), (.6, 0, .6, .03), (.6, 0, 1, .03), (.43, 0, 1.4, .03)], metal)
    parts += around(rib, 10)
    body = join(parts)
    body.scale = (size,) * 3
    body.location = spot(x, y, FLOOR)
    glow((x, y), 2.6 * size, '#ff9a3a', 120)


def glow(foot, high, colour, power):
    data = bpy.data.lights.new('glow', 'POINT')
    data.energy, data.color, data.shadow_soft_size = power, materials.rgb(colour)[:3], .4
    light = bpy.data.objects.new('glow', data)
    light.location = Vector(spot(*foot, FLOOR)) + Vector((0, 0, high))
    bpy.context.collection.objects.link(light)


# --- `trio`: a violet hall with polished stone and candles ---

def hall():
    oval('#5a2a92', (960, 490), 4.4, 4.3, padded)
    place(sheet(stone(), (2300, 1500), 23, Roughness=.8, Specular=.08), spot(960, 560, FLOOR))
    for x, y, size in ((374, 268, .85), (1546, 268, .85), (372, 850, 1), (1548, 850, 1)):
        candle(x, y, size)


def padded(long, wide):
    gold, hide, wood = materials.gold(), materials.leather('#4a1460'), materials.wood('mahogany')
    yield stretch(turned([(wide - .11, .06, SHARP), (wide - .1, .2), (wide - .19, .36), (wide - .4, .445), (wide - .61, .36),
                          (wide - .7, .2), (wide - .69, 0, SHARP)], hide), long)
    yield stretch(ring(wide - .72, .06, gold, (0, 0, .02)), long)
    yield stretch(ring(wide - .085, .09, gold, (0, 0, .1)), long)
    yield stretch(turned([(wide - .16, -1.15, SHARP), (wide - .06, -1.05, SHARP), (wide - .02, -.12, SHARP), (wide + .035, -.04),
                          (wide, .08, SHARP), (wide - .1, .09, SHARP)], wood), long)
    yield stretch(ring(wide - .02, .05, gold, (0, 0, -.3)), long)


def stone():
    """Returns the drawing of a floor of violet and plum slabs with golden joints."""
    return (
        '<pattern id="s" width="220" height="220" patternUnits="userSpaceOnUse"><rect width="220" height="220" fill="#2a0f42"/>'
        '<path d="M110 0 220 110 110 220 0 110Z" fill="#431a62" stroke="#b98a3a" stroke-width="4"/>'
        '<path d="M110 74 146 110 110 146 74 110Z" fill="#6a2f92" stroke="#b98a3a" stroke-width="3"/></pattern>'
        + gradient('d', (.3, '#000', 0), (1, '#000', .75), kind='radial', r=.62)
        + '<rect width="2300" height="1500" fill="url(#s)"/><rect width="2300" height="1500" fill="url(#d)"/>'
    )


def candle(x, y, size):
    gold, wax = materials.gold(), materials.ivory()
    flame = materials.Surface('flame', Base_Color='#ffd27a')
    flame.set(flame.shader, {'Emission': '#ffb648', 'Emission Strength': 9.0})
    body = join([
        turned([(0, 0, SHARP), (.5, 0, SHARP), (.52, .06), (.2, .16), (.09, .3), (.14, .6), (.08, .9), (.1, 1.2), (.34, 1.34),
                (.36, 1.42, SHARP), (0, 1.36, SHARP)], gold),
        turned([(.15, 1.36, SHARP), (.15, 2.1), (.13, 2.14), (0, 2.1, SHARP)], wax),
        turned([(0, 2.12, SHARP), (.06, 2.2), (.07, 2.3), (.03, 2.46), (0, 2.56, SHARP)], flame.material),
    ])
    body.scale = (size,) * 3
    body.location = spot(x, y, FLOOR)
    glow((x, y), 3 * size, '#ffb060', 90)
