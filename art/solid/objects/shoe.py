"""The gilded box from which cards are dealt. The next card shows in its slanted mouth, which faces the viewer."""

import materials
from props import CROWN, back, card, place, together
from shapes import cut_out, rounded_box

SHOT = {'angle': 56, 'size': (340, 440), 'width': 2, 'at': (0, -.02, .36)}

SIDE = 'M-12-7 4-5 12 7H-12Z'


def build(body=None):
    metal, dark = materials.gold(), body or materials.lacquer('#0d1413')
    long = [
        place(cut_out(SIDE, 1.1, 1.06, dark, bevel=.03), (0, .53, .55), (90, 0, 0)),
        together([place(card(back(), width=.8, bend=0), turn=(0, 0, 90))], (.73, 0, .43), (0, 56, 0)),
        place(cut_out(CROWN, .62, .05, metal, bevel=.02), (-.36, 0, 1.04), (7, 0, 90)),
    ]
    for y in (-.57, .57):
        long += [
            place(cut_out(SIDE, 1.16, .07, metal, bevel=.025), (0, y + .035, .57), (90, 0, 0)),
            place(rounded_box((1.3, .09, .09), .03, metal), (-.31, y, 1.04), (0, 7, 0)),
            place(rounded_box((1.2, .09, .09), .03, metal), (.65, y, .5), (0, 56, 0)),
        ]
    long += [
        place(rounded_box((.09, 1.2, .09), .03, metal), (-.94, 0, 1.11), (0, 7, 0)),
        place(rounded_box((.09, 1.2, .09), .03, metal), (.32, 0, .97), (0, 30, 0)),
        rounded_box((.1, 1.2, .1), .03, metal, (1.0, 0, .05)),
    ]
    return together(long, turn=(0, 0, -90))
