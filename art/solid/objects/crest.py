"""Signs of the video poker machines, seen from above: `deuces`, `ribbon`, `fan`, `crown` and the name `plate`."""

import materials
from props import CROWN, STAR, card, gradient, place, sheet
from shapes import ball, cut_out, rounded_box, text

SHOT = {'angle': 90}


def build(kind='deuces'):
    size, width, make = {
        'deuces': ((744, 560), 5.4, deuces),
        'ribbon': ((1480, 192), 14.8, ribbon),
        'fan': ((460, 400), 4.6, three),
        'crown': ((160, 120), 1.7, crown),
        'plate': ((1120, 196), 11.2, plate),
    }[kind]
    SHOT.update(size=size, width=width)
    make()


def three():
    for i, name in enumerate(('KD', 'QS', 'AH')):
        place(card(name, width=1.75), ((i - 1) * .82, -.1 * (i - 1) ** 2, .05 + .06 * i), (0, 0, (1 - i) * 15))


def deuces():
    for side, name in ((-1, '2S'), (1, '2H')):
        place(card(name, width=1.9), (side * 1.2, -.36, .05 + .04 * side), (0, 0, side * -9))
    crown((0, 1.42, .3))


def crown(at=(0, 0, .05)):
    gold = materials.gold()
    x, y, z = at
    cut_out(CROWN, 1.06, .3, gold, at, bevel=.17)
    for side, up, colour in ((-.62, -.3, '#c81428'), (0, -.34, '#2a6cf0'), (.62, -.3, '#18a04a')):
        ball(.1, materials.lacquer(colour), (x + side, y + up, z + .24))


def ribbon():
    """Builds a violet silk ribbon with gold edges. Its ends are folded back and hang lower."""
    tails = 'M12 66H270V180H12L60 123ZM1468 66H1210V180H1468L1420 123Z'
    silk = (
        gradient('r', (0, '#a868ff'), (.35, '#7030d8'), (1, '#42129a'), x2=0, y2=1)
        + gradient('t', (0, '#6a2ac0'), (1, '#2a0a6a'), x2=0, y2=1)
        + f'<g stroke="#ffcf5a" stroke-width="7" stroke-linejoin="round"><path d="{tails}" fill="url(#t)"/>'
        '<path d="M170 136H270V180ZM1310 136H1210V180Z" fill="#1a0548"/><path d="M170 14H1310V136H170Z" fill="url(#r)"/></g>'
        '<path d="M174 28H1306M174 122H1306" stroke="#ffcf5a" stroke-width="2.5" stroke-opacity=".7"/>'
    )
    place(sheet(silk, (1480, 192), 14.8, cut=True, glow=.3, Roughness=.5), (0, 0, .1))


def plate():
    """Builds the name plate: yellow letters on blue in a gold frame, between two stars."""
    gold = materials.gold()
    rounded_box((10.2, 1.5, .12), .05, gold, (0, 0, .06), .4)
    rounded_box((10, 1.3, .14), .03, materials.lacquer('#0c1a7a'), (0, 0, .07), .32)
    letters = text('VIDEO POKER', .92, .14, materials.lacquer('#ffcf10'), (0, 0, .14), bevel=.016)
    letters.scale.x = 1.14
    for side in (-1, 1):
        cut_out(STAR, .84, .2, gold, (side * 4.3, 0, .14), bevel=.13)
