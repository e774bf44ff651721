"""Light, camera and floor for all pictures. One unit is 5 cm, the width of a square on the chess board."""

import math
import tempfile
from pathlib import Path

import bpy
import numpy as np
from mathutils import Vector

from denoise import denoise
from materials import Nodes, Surface

STANDING = 30  # camera angle in degrees for standing pieces; chips use 55, flat objects 90

WARM, CREAM, VIOLET = (1, 0.88, 0.7), (1, 0.92, 0.8), (0.5, 0.32, 1)


def clear():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    scene = bpy.context.scene
    scene.render.engine = 'CYCLES'
    scene.render.threads_mode = 'FIXED'
    scene.render.threads = 4
    # `denoise` replaces Blender's denoiser. Single bright dots, which `denoise` can't remove, are
    # prevented by clamping and by blurring reflections.
    scene.cycles.use_denoising = False
    scene.render.use_persistent_data = True  # every picture is rendered twice
    scene.cycles.sample_clamp_indirect = 4
    scene.cycles.blur_glossy = 1
    scene.cycles.pixel_filter_type = 'BLACKMAN_HARRIS'
    scene.cycles.filter_width = 1.3
    # `Standard` shows colours as in CSS; filmic views would make felt, enamel and lacquer greyish.
    scene.view_settings.view_transform = 'Standard'


def seen(angle, right, up, near):
    """Converts a direction from the viewer's sight (right, up, near) to the scene's coordinates."""
    tilt = math.radians(angle)
    return Vector((
        right,
        up * math.sin(tilt) - near * math.cos(tilt),
        up * math.cos(tilt) + near * math.sin(tilt),
    ))


def lamp(name, direction, reach, size, power, colour):
    """Adds a soft lamp that points to the middle of the table.

    It is equally bright there at any distance (`reach`).
    """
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
    """Lights a scene `width` units wide: warm light from the upper left, a coloured rim light from the lower right.

    With `turning` the light comes from all sides. Otherwise the highlights of objects that turn on
    the page would turn with them.
    """
    surroundings()
    reach = 3 * width
    if turning:
        for turn in range(0, 360, 30):
            side = math.radians(turn)
            lamp('round', seen(angle, math.cos(side), math.sin(side), 0.8), reach, (1, 0.8), 1.1, WARM)
        return
    lamp('key', seen(angle, -0.55, 0.75, 0.65), reach, (0.5, 0.5), 12.5, WARM)
    # Narrow lamps draw bright lines on polished surfaces and hardly tint matt ones.
    lamp('rim', above_table(seen(angle, 0.95, -0.25, 0.1)), reach, (0.07, 0.9), 3, rim)
    lamp('edge', above_table(seen(angle, -1, 0, 0.15)), reach, (0.07, 0.9), 2, CREAM)


def above_table(direction):
    return Vector((*direction.xy, max(direction.z, 0.22)))


def surroundings():
    """Adds surroundings for metal to reflect: a lit table below, dim walls, a ring of light under the ceiling."""
    world = bpy.data.worlds.new('room')
    bpy.context.scene.world = world
    world.use_nodes = True
    world.cycles.sampling_method = 'NONE'  # even light needs no samples; the lamps get them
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
        # The room is darker directly above. Otherwise flat objects would reflect a bright ceiling
        # and look grey.
        (0.98, (0.66, 0.5, 0.34)),
        smooth=True,
    )
    # The room is brighter on the left, as if there were windows. Balls would reflect an evenly lit
    # room as rings.
    strength = room.node('MapRange', {'Value': x, 'From Min': -1, 'To Min': 1.6, 'To Max': 0.5})[0]
    room.set(room.nodes['Background'], {'Color': colour, 'Strength': strength})


def floor(width=2, ground=0, height=None):
    """Adds an invisible floor that only catches shadows.

    The shadow becomes a half-transparent part of the picture and fades out before its edge.
    """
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
    """Returns a material that is solid in the middle and fades out towards the edges of the picture."""
    s = Surface('floor', Base_Color='#a5826a', Specular=0)  # light reflected onto the object
    share = s.node('VectorMath', {0: s.node('TexCoord', {})['Object'], 1: (width, height, 1)}, operation='DIVIDE')[0]
    far = s.node('VectorMath', {0: share}, operation='LENGTH')['Value']
    gone = s.node('MapRange', {'Value': far, 'From Min': 0.34, 'From Max': 0.5}, interpolation_type='SMOOTHSTEP')[0]
    clear = s.node('BsdfTransparent', {})[0]
    shown = s.node('MixShader', {0: gone, 1: s.shader.outputs[0], 2: clear})[0]
    s.set(s.nodes['Material Output'], {'Surface': shown})
    return s.material


def camera(angle=STANDING, width=2, at=(0, 0, 0), lens=None, blur=None):
    """Adds a camera that looks at a point and shows `width` units there.

    Without `lens` the projection is parallel, so that a sprite fits anywhere on the page. Scenes
    set a focal length (85 gives a slight perspective) and `blur` (the f-number: 0.5 blurs much, 4
    little).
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
    """Writes a WebP file from two renderings with half the samples each, whose noise is removed.

    If the file isn't smaller than `heaviest` bytes, the quality is lowered, but not below 54.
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
    """Renders the scene once and returns the picture as `points` does."""
    bpy.context.scene.cycles.seed = seed
    bpy.context.scene.render.filepath = str(file)
    bpy.ops.render.render(write_still=True)
    return points(file)


def points(file):
    """Returns a picture as an array, with colours multiplied by their opacity."""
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
    """Renders a sprite: an object in normal light with its shadow, on a transparent background.

    Objects that include their own floor set `ground` to None.
    """
    light(angle, width, turning=turning)
    if ground is not None:
        floor(width, ground, width * size[1] / size[0]).location.xy = at[:2]
    camera(angle, width, at)
    render(path, size, samples, heaviest)
