"""Renders clips of the live tables, in which the hand on the viewer's right deals cards.

Only the parts of the picture that change are rendered. A clip is a list of keys (the hand's
position at a moment) and of cards that the hand takes from the shoe and lets go.
"""

import math
import tempfile
from dataclasses import dataclass
from pathlib import Path

import bpy
import numpy as np
from bpy_extras.object_utils import world_to_camera_view
from mathutils import Matrix, Vector

import croupier
import props
import studio
from denoise import denoise, smooth
from objects import glove
from tables import furniture

RATE = 12  # pictures per second; the pages play clips at about twice this speed
RIGHT = 1
GRAIN = 0.05  # finest detail of the glove
MARGIN = 0.055  # space for the arm's shadow, as a share of the picture's width
NEXT_CARD = Matrix.Translation((0, 0.55, -0.05))  # the fingertips lie on the near end of a card


@dataclass
class Key:
    """The hand's position at a moment, like `croupier.HAND`, but with the fingertips' place instead of the wrist's."""

    second: float
    tips: tuple
    up: float = 0
    shape: str = 'press'
    turn: float = 14
    dip: float = 12
    roll: float = 0

    def numbers(self):
        hand = {'at': (0, 0), 'up': self.up, 'shape': self.shape, 'turn': self.turn, 'dip': self.dip, 'roll': self.roll}
        spot = croupier.grip(RIGHT, hand)[0]
        return [self.tips[0] - spot.x, self.tips[1] - spot.y, *at_rest(hand)[2:]]


def at_rest(hand):
    shape = np.array(glove.POSES[hand['shape']] if isinstance(hand['shape'], str) else hand['shape'], float)
    return [*hand['at'], hand['up'], hand['turn'], hand['dip'], hand['roll'], *shape.ravel()]


@dataclass
class Card:
    """A card that the hand takes from the shoe and lets go, and that then glides to its place.

    Times are in seconds.
    """

    taken: float
    let_go: float
    lies: float
    at: tuple
    turn: float = 0
    over: float = 0  # height above other cards that the hand holds


class Hand:
    """A smooth movement of the hand through its keys, which never goes beyond them."""

    def __init__(self, rest, keys, seconds):
        home = at_rest(rest)
        self.times = np.array([0, *(key.second for key in keys), seconds])
        self.spots = np.array([home, *(key.numbers() for key in keys), home])
        gaps = np.diff(self.times)[:, None]
        pace = np.diff(self.spots, axis=0) / gaps
        before, after = pace[:-1], pace[1:]
        same = before * after > 0
        inner = np.where(same, 2 * before * after / np.where(same, before + after, 1), 0)
        self.pace = np.concatenate([pace[:1] * 0, inner, pace[:1] * 0])

    def at(self, second):
        i = int(np.clip(np.searchsorted(self.times, second, side='right') - 1, 0, len(self.times) - 2))
        gap = self.times[i + 1] - self.times[i]
        t = min((second - self.times[i]) / gap, 1)
        x, y, up, turn, dip, roll, *shape = (
            self.spots[i] * (1 + 2 * t) * (1 - t) ** 2 + self.pace[i] * gap * t * (1 - t) ** 2
            + self.spots[i + 1] * t * t * (3 - 2 * t) - self.pace[i + 1] * gap * t * t * (1 - t))
        return {'at': (x, y), 'up': up, 'shape': np.reshape(shape, (5, 4)), 'turn': turn, 'dip': dip, 'roll': roll}

    def fingertips(self, second):
        spot, way = croupier.grip(RIGHT, self.at(second))
        return Matrix.Translation(spot) @ Matrix.Rotation(way, 4, 'Z')


def carried(card, hand, mouth, second):
    """Returns where a card is at a moment: in the shoe, under the fingers or gliding over the felt."""
    def soft(a, b):
        t = min(max((second - a) / (b - a), 0), 1)
        return t * t * (3 - 2 * t)
    lying = Matrix.Translation((*card.at, 0.014)) @ Matrix.Rotation(math.radians(180 + card.turn), 4, 'Z')
    if second >= card.lies:
        return lying
    fingers = hand.fingertips(card.let_go)
    last = Matrix.Translation((fingers @ NEXT_CARD).translation) @ lying.to_3x3().to_4x4()
    # When the hand releases the card, the card already has its final angle.
    held = hand.fingertips(min(second, card.let_go)) @ fingers.inverted() @ last
    held.translation.z = max(held.translation.z, 0.014) + card.over * soft(card.let_go + 0.1, card.let_go - 0.1)
    if second <= card.let_go:
        inside = hand.fingertips(card.taken).inverted() @ mouth
        return (hand.fingertips(second) @ inside).lerp(held, soft(card.taken, card.taken + 0.3))
    left = (card.lies - second) / (card.lies - card.let_go)
    return lying.lerp(held, left**2.2)


@dataclass
class Clip:
    seconds: float
    keys: list
    cards: list


def film(table, clip, eye, still, samples, folder):
    """Renders every picture of a clip, laid over the still one, which shows the hand at rest."""
    rest = table.REST['right']
    whole = tuple(slice(0, end) for end in still.shape[:2])
    hurry()
    arm = croupier.arm(RIGHT, rest, GRAIN)
    resting = photograph(still.shape, whole, samples)
    remove(arm)
    bare = photograph(still.shape, whole, samples)
    empty = lay_over(still, whole, bare, resting)
    hand, mouth = Hand(rest, clip.keys, clip.seconds), furniture.mouth(*table.SHOE)
    cards = [(card, props.card(table.BACK, table.BACK, bend=0.01)) for card in clip.cards]
    for number in range(round(clip.seconds * RATE) + 1):
        second = number / RATE
        arm = croupier.arm(RIGHT, hand.at(second), GRAIN)
        for card, thing in cards:
            thing.hide_render = second <= card.taken
            thing.matrix_world = carried(card, hand, mouth, second)
        place = outline(eye, arm + [thing for _, thing in cards if not thing.hide_render], still.shape)
        picture = lay_over(empty, place, photograph(still.shape, place, samples), bare)
        remove(arm)
        studio.save(picture, folder / f'{number:03}.webp', False, None)


def hurry():
    """Speeds up the rendering of many pictures.

    If only one object uses a mesh, Blender prepares the mesh again for every picture. So each object
    gets a hidden copy that shares its mesh. Shading in grooves becomes less precise.
    """
    for look in bpy.data.materials:
        for node in look.node_tree.nodes if look.use_nodes else ():
            if node.type == 'AMBIENT_OCCLUSION':
                node.samples = 1
    for thing in [thing for thing in bpy.data.objects if thing.type == 'MESH']:
        twin = thing.copy()
        twin.parent = None
        twin.matrix_world = Matrix.Translation((0, 0, -60)) @ Matrix.Scale(0.001, 4)
        bpy.context.collection.objects.link(twin)


def remove(things):
    for thing in things:
        bpy.data.meshes.remove(thing.data)


def outline(eye, things, size):
    """Returns the rows and columns of the picture that contain the given objects and their shadows."""
    bpy.context.view_layer.update()
    spots = np.array([world_to_camera_view(bpy.context.scene, eye, thing.matrix_world @ Vector(corner))[:2]
                      for thing in things for corner in thing.bound_box])
    high, wide, _ = size
    low, top = spots.min(0) * (wide, high) - MARGIN * wide, spots.max(0) * (wide, high) + MARGIN * wide
    columns, rows = (slice(max(int(a) // 3 * 3, 0), min(int(b) // 3 * 3, end)) for a, b, end in zip(low, top, (wide, high)))
    return rows, columns


def photograph(size, place, samples):
    """Renders a part of the picture at two thirds of its resolution, which is enough for moving objects."""
    scene, (high, wide, _) = bpy.context.scene, size
    rows, columns = place
    render = scene.render
    render.resolution_x, render.resolution_y = wide * 2 // 3, high * 2 // 3
    render.use_border = render.use_crop_to_border = True
    render.border_min_x, render.border_max_x = ((end + 0.5) / wide for end in (columns.start, columns.stop))
    render.border_min_y, render.border_max_y = ((end + 0.5) / high for end in (rows.start, rows.stop))
    scene.cycles.samples = samples // 2
    with tempfile.TemporaryDirectory() as drawer:
        taken = denoise(*(studio.take(Path(drawer) / f'{seed}.png', seed) for seed in (0, 1)))
    across = enlarged(taken, rows.stop - rows.start).swapaxes(0, 1)
    return enlarged(across, columns.stop - columns.start).swapaxes(0, 1)


def lay_over(picture, place, new, before):
    """Returns the picture with everything that changed between two renderings of a part, `before` and `new`.

    The rest keeps its full sharpness. Both renderings need the same number of samples, because then
    their noise is the same.
    """
    rows, columns = place
    high, wide, _ = picture.shape
    changed = smooth(smooth(np.abs(new - before[place]).max(axis=2)))
    share = np.clip((changed - 0.02) / 0.04, 0, 1) * np.minimum.outer(from_edge(rows, high, wide), from_edge(columns, wide, wide))
    done = picture.copy()
    done[place] += (new - done[place]) * share[..., None]
    return done


def from_edge(part, end, wide):
    """Returns weights that rise from 0 at a part's edges to 1 a little further inside.

    At the picture's own edges they are 1.
    """
    at = np.arange(part.start, part.stop)
    before, after = at - part.start if part.start else at + end, part.stop - at if part.stop < end else end + 0 * at
    return np.clip(np.minimum(before, after) / (0.3 * MARGIN * wide), 0, 1)


def enlarged(picture, count):
    """Returns the picture with `count` rows, interpolated between the existing ones."""
    at = np.clip((np.arange(count) + 0.5) * len(picture) / count - 0.5, 0, len(picture) - 1)
    before = np.minimum(at.astype(int), len(picture) - 2)
    share = (at - before)[:, None, None].astype(np.float32)
    return picture[before] * (1 - share) + picture[before + 1] * share
