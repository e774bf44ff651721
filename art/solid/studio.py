"""The portal's light, camera and floor. One unit is five centimetres, the width of a chess square."""

import math
import tempfile
from pathlib import Path

import bpy
import numpy as np
from mathutils import Vector

from denoise import denoise
from materials import Nodes, Surface

STANDING = 30  # degrees above the table, for pieces that stand; chips take 55, what lies flat 90

WARM, CREAM, VIOLET = (1, 0.88, 0.7), (1, 0.92, 0.8), (0.5, 0.32, 1)


def clear():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    scene = bpy.context.scene
    scene.render.engine = 'CYCLES'
    scene.render.threads_mode = 'FIXED'
    scene.render.threads = 4
    # Ours takes grain away, but not single bright dots: clamping and soft reflections keep them out.
    scene.cycles.use_denoising = False
    scene.render.use_persistent_data = True  # every picture is taken twice
    scene.cycles.sample_clamp_indirect = 4
    scene.cycles.blur_glossy = 1
    scene.cycles.pixel_filter_type = 'BLACKMAN_HARRIS'
    scene.cycles.filter_width = 1.3
    # Standard shows a colour as the page writes it; filmic views grey felt, enamel and lacquer.
    scene.view_settings.view_transform = 'Standard'


def seen(angle, right, up, near):
    """A direction as the viewer sees it, turned into one in the room."""
    tilt = math.radians(angle)
    return Vector((
        right,
        up * math.sin(tilt) - near * math.cos(tilt),
        up * math.cos(tilt) + near * math.sin(tilt),
    ))


def lamp(name, direction, reach, size, power, colour):
    """A soft box that looks at the middle of the table. Power holds for any reach."""
    data = bpy.data.lights.new(name, 'AREA')
    data.shape = 'RECTANGLE'
    data.size, data.size_y = (side * reach for side in size)
    data.energy = power * reach * reach
    data.color = colour
    place = bpy.data.objects.new(name, data)
    place.location = direction.normalized() * reach
    place.rotation_euler = (-direction).to_track_quat('-Z', 'Y').to_euler()
    bpy.context.collection.objects.link(place)
    return place


def light(angle=STANDING, width=2, rim=VIOLET, turning=False):
    """Warm from the upper left, a coloured rim from the lower right, for a picture this wide.

    What turns on the page is lit from all sides, or its highlights would turn with it.
    """
    surroundings()
    reach = 3 * width
    if turning:
        for turn in range(0, 360, 30):
            side = math.radians(turn)
            lamp('round', seen(angle, math.cos(side), math.sin(side), 0.8), reach, (1, 0.8), 1.1, WARM)
        return
    lamp('key', seen(angle, -0.55, 0.75, 0.65), reach, (0.5, 0.5), 12.5, WARM)
    # Narrow strips draw bright lines on polish and hardly tint what is matt.
    lamp('rim', above_table(seen(angle, 0.95, -0.25, 0.1)), reach, (0.07, 0.9), 3, rim)
    lamp('edge', above_table(seen(angle, -1, 0, 0.15)), reach, (0.07, 0.9), 2, CREAM)


def above_table(direction):
    return Vector((*direction.xy, max(direction.z, 0.22)))


def surroundings():
    """What metal mirrors: a lit table below, dim walls, a ring of light under the ceiling."""
    world = bpy.data.worlds.new('room')
    bpy.context.scene.world = world
    world.use_nodes = True
    world.cycles.sampling_method = 'NONE'  # it is smooth: rays find it by themselves, and lamps get the samples
    room = Nodes(world.node_tree)
    x, _, z = room.node('SeparateXYZ', {0: room.node('TexCoord', {})['Generated']})
    colour = room.ramp(
        room.math('MULTIPLY_ADD', z, 0.5, 0.5),
        (0, (0.3, 0.17, 0.1)),
        (0.42, (0.42, 0.27, 0.17)),
        (0.5, (0.6, 0.46, 0.36)),
        (0.62, (0.16, 0.12, 0.14)),
        (0.78, (0.3, 0.25, 0.24)),
        (0.89, (1.2, 0.98, 0.72)),
        # Dimmer right above, or whatever lies flat would mirror the ceiling and turn grey.
        (0.98, (0.66, 0.5, 0.34)),
        smooth=True,
    )
    # Brighter on the left, as if windows were there: an even room draws rings on every ball.
    strength = room.node('MapRange', {'Value': x, 'From Min': -1, 'To Min': 1.6, 'To Max': 0.5})[0]
    room.set(room.nodes['Background'], {'Color': colour, 'Strength': strength})


def floor(width=2, ground=0, height=None):
    """Unseen, it only holds the shadow, which ends up in the picture's alpha and fades before its edge."""
    mesh = bpy.data.meshes.new('floor')
    far = 4 * width
    mesh.from_pydata([(-far, -far, 0), (far, -far, 0), (far, far, 0), (-far, far, 0)], [], [(0, 1, 2, 3)])
    plane = bpy.data.objects.new('floor', mesh)
    plane.location.z = ground
    plane.is_shadow_catcher = True
    mesh.materials.append(fading(width, height or width))
    bpy.context.collection.objects.link(plane)
    bpy.context.scene.render.film_transparent = True
    return plane


def fading(width, height):
    """Solid in the middle, gone half a picture away."""
    s = Surface('floor', Base_Color='#a5826a', Specular=0)  # what it throws back on the object, like a table
    share = s.node('VectorMath', {0: s.node('TexCoord', {})['Object'], 1: (width, height, 1)}, operation='DIVIDE')[0]
    far = s.node('VectorMath', {0: share}, operation='LENGTH')['Value']
    gone = s.node('MapRange', {'Value': far, 'From Min': 0.34, 'From Max': 0.5}, interpolation_type='SMOOTHSTEP')[0]
    clear = s.node('BsdfTransparent', {})[0]
    shown = s.node('MixShader', {0: gone, 1: s.shader.outputs[0], 2: clear})[0]
    s.set(s.nodes['Material Output'], {'Surface': shown})
    return s.material


def camera(angle=STANDING, width=2, at=(0, 0, 0), lens=None, blur=None):
    """Looks at a point and shows `width` units of the room there.

    Without a lens all lines stay parallel, so a sprite fits anywhere on the stage.
    Scenes take a lens (85 is mild) and a `blur` (the f-stop: 0.5 much, 4 little).
    """
    data = bpy.data.cameras.new('camera')
    data.sensor_fit = 'HORIZONTAL'
    if lens:
        data.lens = lens
        distance = width * lens / data.sensor_width
    else:
        data.type = 'ORTHO'
        data.ortho_scale = width
        distance = 20 * width
    if blur:
        data.dof.use_dof = True
        data.dof.focus_distance = distance
        data.dof.aperture_fstop = blur
    data.clip_end = 4 * distance
    eye = bpy.data.objects.new('camera', data)
    eye.location = Vector(at) + seen(angle, 0, 0, distance)
    eye.rotation_euler = (math.radians(90 - angle), 0, 0)
    bpy.context.collection.objects.link(eye)
    bpy.context.scene.camera = eye
    return eye


def render(path, size, samples=48, heaviest=None):
    """Writes a WebP: two renderings of half the samples each, freed of their grain.

    With `heaviest` (bytes) the quality falls until the file fits.
    """
    scene = bpy.context.scene
    scene.render.resolution_x, scene.render.resolution_y = size
    scene.cycles.samples = samples // 2
    clear_ground = scene.render.film_transparent
    photo = scene.render.image_settings
    photo.file_format = 'PNG'
    photo.color_mode = 'RGBA' if clear_ground else 'RGB'
    with tempfile.TemporaryDirectory() as folder:
        takes = [take(Path(folder) / f'{seed}.png', seed) for seed in (0, 1)]
    save(denoise(*takes), Path(path), clear_ground, heaviest)


def take(file, seed):
    """One rendering, as `points`."""
    bpy.context.scene.cycles.seed = seed
    bpy.context.scene.render.filepath = str(file)
    bpy.ops.render.render(write_still=True)
    return points(file)


def points(file):
    """A picture as numbers, colours weighed by how much they cover."""
    picture = bpy.data.images.load(str(file))
    width, height = picture.size
    colours = np.empty(width * height * 4, np.float32)
    picture.pixels.foreach_get(colours)
    bpy.data.images.remove(picture)
    colours = colours.reshape(height, width, 4)
    colours[..., :3] *= colours[..., 3:]
    return colours


def save(colours, path, clear_ground, heaviest):
    height, width, _ = colours.shape
    cover = np.clip(colours[..., 3:], 0, 1)
    colours = np.concatenate([colours[..., :3] / np.maximum(cover, 1 / 512), cover], axis=2).clip(0, 1)
    picture = bpy.data.images.new('finished', width, height, alpha=clear_ground)
    picture.pixels.foreach_set(colours.astype(np.float32).ravel())
    picture.file_format = 'WEBP'
    path.parent.mkdir(parents=True, exist_ok=True)
    for quality in (88, 82, 76, 70, 62, 54):
        picture.save(filepath=str(path.resolve()), quality=quality)
        if not heaviest or path.stat().st_size < heaviest:
            break


def photograph(
    path, angle=STANDING, size=(512, 512), width=2, at=(0, 0, 0), ground=0, turning=False, samples=64, heaviest=None
):
    """The usual sprite: lit, on an unseen floor, on a transparent ground. What brings its own floor has no `ground`."""
    light(angle, width, turning=turning)
    if ground is not None:
        floor(width, ground, width * size[1] / size[0]).location.xy = at[:2]
    camera(angle, width, at)
    render(path, size, samples, heaviest)
