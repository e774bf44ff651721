"""Renders lobby pictures: blender -b -P scene.py -- poker sah [--to folder] [--samples 32]"""

import argparse
import importlib
import math
import sys
import tempfile
from pathlib import Path

import bpy
import numpy as np
from bpy_extras.object_utils import world_to_camera_view
from mathutils import Vector

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).parent))

import materials  # noqa: E402
import props  # noqa: E402
import studio  # noqa: E402

CARD, CARD_BYTES = (480, 480), 45_000
TILE, TILE_BYTES = (700, 600), 90_000


def develop():
    """Adds effects of a real camera: a glow around bright spots, and darker corners."""
    scene = bpy.context.scene
    scene.use_nodes = True
    nodes, link = scene.node_tree.nodes, scene.node_tree.links.new

    def node(kind, **options):
        made = nodes.new('CompositorNode' + kind)
        for name, value in options.items():
            setattr(made, name, value)
        return made

    shine = node('Glare', glare_type='FOG_GLOW', quality='MEDIUM', threshold=1.0, size=7, mix=-0.55)
    middle = node('EllipseMask', width=0.92, height=0.92)
    soft = node('Blur', filter_type='FAST_GAUSS', size_x=CARD[0] // 4, size_y=CARD[1] // 4)
    corners = node('MapRange')
    corners.inputs['To Min'].default_value = 0.5
    fall_off = node('MixRGB', blend_type='MULTIPLY')
    film = node('CurveRGB')
    tone = film.mapping.curves[3]
    for light, shown in ((0.08, 0.055), (0.4, 0.48), (0.75, 0.88)):
        tone.points.new(light, shown)
    film.mapping.update()
    link(nodes['Render Layers'].outputs['Image'], shine.inputs['Image'])
    link(middle.outputs[0], soft.inputs[0])
    link(soft.outputs[0], corners.inputs['Value'])
    link(shine.outputs[0], fall_off.inputs[1])
    link(corners.outputs[0], fall_off.inputs[2])
    link(fall_off.outputs[0], film.inputs['Image'])
    link(film.outputs[0], nodes['Composite'].inputs['Image'])


def photograph(path, size, heaviest, samples, angle=20, width=5, at=(0, 0, 1), lens=85, blur=0.45, rim='#8050ff', hall=None):
    studio.light(angle, width, materials.rgb(rim)[:3])
    # Flat objects catch more of the key light than standing ones, so the light is weaker when the
    # camera looks down steeply.
    bpy.data.lights['key'].energy *= 1.05 - 0.45 * math.sin(math.radians(angle))
    eye = studio.camera(angle, width, at, lens, blur)
    bpy.context.view_layer.update()
    props.mirror(eye, width)
    if hall:
        props.hall(eye, hall if isinstance(hall, str) else props.lamps(*hall))
    develop()
    bpy.context.scene.cycles.max_bounces = 5
    studio.render(path, size, samples, heaviest)


def closer(shot):
    """Moves the camera so that the objects fill a tile and end close to its upper edge.

    Objects never get smaller than on a square card. If they are wider, such as a board, the tile
    cuts them off.
    """
    angle, width, at = shot.get('angle', 20), shot['width'], Vector(shot['at'])
    scene = bpy.context.scene
    scene.render.resolution_x, scene.render.resolution_y = TILE
    eye = studio.camera(angle, width, at, 85)
    bpy.context.view_layer.update()
    spots = [
        world_to_camera_view(scene, eye, thing.matrix_world @ spot.co)
        for thing in scene.objects if thing.type == 'MESH' and not thing.get('ground') and not thing.hide_render
        for spot in list(thing.data.vertices)[:: 1 + len(thing.data.vertices) // 400]
    ]
    bpy.data.objects.remove(eye)
    left, right = (pick(spot.x for spot in spots) for pick in (min, max))
    bottom, top = (pick(spot.y for spot in spots) for pick in (min, max))
    zoom = min(max((right - left) / 0.95, (top - bottom) / 0.84), TILE[0] / TILE[1])  # leaves room for the name
    high = width * TILE[1] / TILE[0]
    up = (top - 0.5) * high - (0.98 - 0.5) * high * zoom
    return {**shot, 'width': width * zoom, 'at': at + studio.seen(angle, (left + right - 1) / 2 * width, up, 0)}


def outline(photo, form):
    """Saves the outline of all objects except table and hall.

    The lobby uses it as a mask to let the objects reach beyond the frame of a tile.
    """
    for thing in bpy.data.objects:
        if thing.get('ground'):
            thing.visible_camera = False
    bpy.context.scene.use_nodes = False
    bpy.context.scene.render.film_transparent = True
    bpy.context.scene.render.image_settings.color_mode = 'RGBA'
    bpy.context.view_layer.material_override = props.glow('#ffffff')  # only the outlines matter
    bpy.context.scene.cycles.samples = 24
    shape = studio.take(photo.with_suffix('.png'), 0)[..., 3:]
    photo.with_suffix('.png').unlink()
    studio.save(np.concatenate([np.zeros_like(shape)] * 3 + [shape], axis=2), form, True, None)


words = argparse.ArgumentParser(prog='scene.py')
words.add_argument('scene', nargs='+', help='files in scenes/, such as poker or categories/poker')
words.add_argument('--to', type=Path, default=Path(tempfile.gettempdir()) / 'solid')
words.add_argument('--samples', type=int, default=48)
asked = words.parse_args(sys.argv[sys.argv.index('--') + 1 :])

for name in asked.scene:
    studio.clear()
    scene = importlib.import_module(f'scenes.{name}'.replace('/', '.'))
    scene.build()
    photo = asked.to / f'{name}.webp'
    if name.startswith('categories/'):
        photograph(photo, TILE, TILE_BYTES, asked.samples, **closer(scene.SHOT))
        outline(photo, photo.with_stem(f'{photo.stem}-outline'))
    else:
        photograph(photo, *getattr(scene, 'PICTURE', (CARD, CARD_BYTES)), asked.samples, **scene.SHOT)
