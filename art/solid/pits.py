"""Renders the dice tables:

blender -b -P pits.py -- craps [--to folder] [--samples 48] [--share 0.5]

The page tilts the felt with its bets and dice by CSS. The camera is placed so that the felt in the
picture matches it.
"""

import argparse
import math
import sys
import tempfile
from pathlib import Path

import bpy
from mathutils import Matrix

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).parent))

import studio  # noqa: E402
from objects import dice_pits  # noqa: E402

words = argparse.ArgumentParser(prog='pits.py')
words.add_argument('pit', choices=list(dice_pits.PITS))
words.add_argument('--to', type=Path, default=Path(tempfile.gettempdir()) / 'solid')
words.add_argument('--samples', type=int, default=48)
words.add_argument('--share', type=float, default=1.0, help='of the full size, for a quick look')
asked = words.parse_args(sys.argv[sys.argv.index('--') + 1 :])


def camera(tilt, near, eye):
    """Adds the camera. All lengths are pixels of the stage.

    `near` is the middle of the felt's near edge, `eye` the origin of the CSS perspective and its
    distance.
    """
    x, y, far = eye
    data = bpy.data.cameras.new('camera')
    data.sensor_fit, data.lens = 'HORIZONTAL', 36 * far / 1920
    data.shift_x, data.shift_y = (960 - x) / 1920, (y - 540) / 1920
    data.clip_end = 200
    place = bpy.data.objects.new('camera', data)
    standing = Matrix.Translation(((x - near[0]) / 100, (near[1] - y) / 100, far / 100))
    place.matrix_world = Matrix.Rotation(math.radians(tilt), 4, 'X') @ standing
    bpy.context.collection.objects.link(place)
    bpy.context.scene.camera = place


studio.clear()
build, view = dice_pits.PITS[asked.pit]
build()
studio.light(90 - view['tilt'], 19.2)
camera(**view)
studio.render(asked.to / f'{asked.pit}.webp', [round(side * asked.share) for side in (1920, 1080)], asked.samples, 170_000)
