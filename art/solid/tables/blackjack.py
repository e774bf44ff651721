"""The live blackjack table in the evening: semicircular, with five seats."""

import props
from croupier import HAND, glove
from filming import Card, Clip, Key
from props import gradient
from tables.furniture import cloth_print, half_round, shoe, tray

SHOT = {'angle': 35, 'width': 37, 'at': (0, -4.2, 0.2), 'lens': 70, 'blur': 0.1}
CLOTHES = {'cloth': '#17131f', 'stripe': '#4c3a52', 'bow': '#8e1022'}
REST = {
    'left': {**HAND, 'at': (4.45, -1.0), 'turn': 4, 'shape': glove.between('rest', 'flat', 0.45)},
    'right': HAND,
}
SHOE = (8.5, -3.2), -16
BACK = props.back()


def deal(_eye):
    """Returns the clip in which one card is dealt from the shoe to the middle of the felt."""
    keys = [
        Key(1.5, (6.9, -2.9), 1.1, 'press', 18, 14),
        Key(1.85, (7.0, -2.75), 0.8, 'press', 18, 16),
        Key(2.1, (6.6, -2.9), 0.8, 'hold', 14, 12),
        Key(3.3, (3.7, -4.5), 1.0, 'hold', -8, 4, -8),
        Key(4.45, (0.45, -3.5), 0.04, 'hold', -26, 6),
        Key(4.75, (0.65, -3.4), 0.25, 'flat', -24, 6),
        Key(5.5, (3.0, -4.3), 0.9, 'flat', -4, 8),
    ]
    return Clip(6.5, keys, [Card(1.9, 4.45, 4.6, (0, -3.95), -4)])


CLIPS = {'deal': deal}


def build(eye):
    half_round('#0e7444', '#54200f', 14.9, 12.5)
    cloth_print(writing(), 20, 10)
    tray(('5000', '1000', '500', '100', '25', '5'))
    shoe(*SHOE, BACK)
    props.hall(eye, room())


def writing():
    ink = '#f0cf86'
    def arc(radius):
        return f'M{1000 - radius} 0A{radius} {radius * 0.86} 0 0 0 {1000 + radius} 0'
    lines = ''.join(f'<path d="{arc(radius)}" fill="none" stroke="{ink}" stroke-width="5"/>' for radius in (905, 735))
    return (
        f'<g transform="translate(0 60)"><path id="line" d="{arc(854)}" fill="none"/>{lines}'
        f'<text font-family="Cinzel" font-weight="900" font-size="80" letter-spacing="7" fill="{ink}" text-anchor="middle">'
        '<textPath href="#line" startOffset="50%">BLACKJACK PLĂTEȘTE 3 LA 2</textPath></text></g>'
    )


def room():
    """Returns the drawing of the blurred studio: a fluted wall with lit niches, which the dark floor reflects."""
    flutes = ''.join(f'<rect x="{x}" y="200" width="9" height="212" fill="#fff" fill-opacity=".07"/>' for x in range(0, 1000, 22))
    def palm(x):
        leaves = ''.join(f'<ellipse cx="{x}" cy="346" rx="5" ry="26" fill="{green}" transform="rotate({turn} {x} 372)"/>'
                         for turn, green in ((-75, '#2f6a42'), (-50, '#3f8a55'), (-24, '#2f6a42'), (0, '#4a9a60'), (24, '#357a4a'),
                                             (50, '#2f6a42'), (75, '#3f8a55')))
        return f'{leaves}<path d="M{x - 13} 374H{x + 13}L{x + 9} 410H{x - 9}Z" fill="#b8823c"/>'
    def bar(x):
        colours = '#b8442c', '#3f7f6a', '#d88a2a', '#7a2a44', '#e0b860', '#2f5f7a'
        bottles = ''.join(
            f'<rect x="{x - 30 + i * 11}" y="{shelf - 26 - i * 5 % 8}" width="7" height="{26 + i * 5 % 8}" fill="{colours[(i + shelf) % 6]}"/>'
            for shelf in (318, 362, 406) for i in range(6))
        return f'{bottles}<path d="M{x - 36} 320H{x + 36}M{x - 36} 364H{x + 36}" stroke="#8a5a2a" stroke-width="4"/>'
    niches = ''.join(
        f'<path d="M{x - 36} 412V300A36 36 0 0 1 {x + 36} 300V412Z" fill="url(#niche)"/>{filled(x)}'
        f'<path d="M{x - 40} 412V300A40 40 0 0 1 {x + 40} 300V412" fill="none" stroke="#f0c878" stroke-width="4"/>'
        f'<rect x="{x - 34}" y="424" width="68" height="210" fill="url(#mirrored)"/>'
        for x, filled in ((48, palm), (178, bar), (822, bar), (952, palm)))
    lamps = ''.join(f'<path d="M{x - 9} 316H{x + 9}L{x + 5} 296H{x - 5}Z" fill="#fff0c8"/><circle cx="{x}" cy="306" r="52" fill="url(#glow)"/>'
                    for x in (113, 887))
    return (
        gradient('wall', (0, '#123c44'), (1, '#2f7a7c'), x2=0, y2=1)
        + gradient('floor', (0, '#3a2a26'), (0.5, '#1c1416'), (1, '#0c090c'), x2=0, y2=1)
        + gradient('niche', (0, '#ffedc0'), (1, '#d9a860'), x2=0, y2=1)
        + gradient('mirrored', (0, '#ffdf9c', 0.4), (1, '#ffdf9c', 0), x2=0, y2=1)
        + gradient('glow', (0, '#fff0d0', 0.75), (1, '#fff0d0', 0), kind='radial')
        + '<g style="filter:blur(5px)"><rect x="-50" y="150" width="1100" height="262" fill="url(#wall)"/>'
        f'{flutes}<ellipse cx="500" cy="300" rx="330" ry="190" fill="url(#glow)" fill-opacity=".55"/>'
        '<rect x="-50" y="412" width="1100" height="640" fill="url(#floor)"/>'
        f'{niches}{lamps}<rect x="-50" y="408" width="1100" height="7" fill="#e8b860"/></g>'
    )
