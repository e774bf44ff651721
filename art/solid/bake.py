"""Renders one object: blender -b -P bake.py -- chess knight ebony [--to folder] [--samples 32]"""

import argparse
import importlib
import sys
import tempfile
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).parent))

import studio  # noqa: E402

words = argparse.ArgumentParser(prog='bake.py')
words.add_argument('object', help='a file in objects/')
words.add_argument('kind', nargs='*', help='what its build() takes')
words.add_argument('--to', type=Path, default=Path(tempfile.gettempdir()) / 'solid')
words.add_argument('--samples', type=int, default=64)
asked = words.parse_args(sys.argv[sys.argv.index('--') + 1 :])

studio.clear()
maker = importlib.import_module(f'objects.{asked.object}')
maker.build(*asked.kind)
name = '-'.join([asked.object, *asked.kind]).replace('#', '')  # colours contain a #
studio.photograph(asked.to / f'{name}.webp', samples=asked.samples, **maker.SHOT)
