import { save } from '../save.ts';
import { blender } from '../solid/blender.ts';
import type { Work } from '../work.ts';
import { CLOTH_NAMES, rummyTable } from './remi-cloth.ts';
import { tiles } from './remi-tiles.ts';

const KB = 1024;

const folder = (variant: string) => (variant === 'remi' ? 'remi' : `remi_${variant}`);

export const rummy: Work[] = [
  ...CLOTH_NAMES.map(name => ({
    to: `public/games/${folder(name)}/img/masa.webp`,
    from: ['boards/remi-cloth.ts', 'solid/objects/remi_veranda.py'],
    make: (file: string) => rummyTable(name, file),
  })),
  {
    to: 'public/games/remiro/img/masa.webp',
    from: 'solid/objects/remi_ro.py',
    make: file => blender('bake.py', ['remi_ro', '--samples', '40'], file),
  },
  {
    to: 'public/games/remi101/img/masa.webp',
    from: ['solid/objects/remi101.py', '../site/games/remi101/layout.json'],
    make: file => blender('bake.py', ['remi101', '--samples', '40'], file),
  },
  {
    to: 'public/games/remi/img/tiles.webp',
    from: ['boards/remi-tiles.ts', 'solid/objects/remi_tile.py'],
    make: async file => save(await tiles(), file, 280 * KB),
  },
  {
    to: 'public/games/remiro/img/tiles.webp',
    from: ['boards/remi-tiles.ts', 'solid/objects/remi_tile.py'],
    make: async file => save(await tiles(true), file, 160 * KB),
  },
];
