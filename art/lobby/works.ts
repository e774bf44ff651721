import { poster as arena } from '../../site/games/arena/poster.ts';
import { poster as bingo } from '../../site/games/bingo/poster.ts';
import type { Tint } from '../../site/lobby/colours.ts';
import { compress } from '../compress.ts';
import { save } from '../save.ts';
import { blender } from '../solid/blender.ts';
import type { Work } from '../work.ts';
import { copies } from './copies.ts';
import { loadingPicture } from './loading.ts';
import { panorama } from './panorama.ts';
import { wholeCard } from './whole-card.ts';

const KB = 1024;

const whole = (id: string, title: string, tint: Tint): Work => ({
  to: `public/assets/menu/mc_${id}.webp`,
  from: [
    'lobby/whole-card.ts',
    '../site/lobby/card.css',
    `solid/scenes/${id}.py`,
    `../site/games/${id}/poster.ts`,
  ],
  make: file => wholeCard(id, title, tint, file),
});

const hall: Work = {
  to: 'public/assets/menu/pano.webp',
  from: ['lobby/panorama.ts', 'solid/hall.py'],
  async make(file) {
    blender('hall.py', [], file);
    save(await panorama(file), file, 60 * KB, 84);
  },
};

const loading: Work = {
  to: 'public/assets/menu/loading.webp',
  from: ['lobby/loading.ts', 'lobby/panorama.ts', 'solid/scene.py'],
  async make(file) {
    save(await loadingPicture(), file, 220 * KB, 84);
    await compress(file, 1600);
  },
};

export const lobby: Work[] = [
  hall,
  loading,
  whole('bingo', 'Bingo', bingo),
  whole('arena', 'Arena Isteților', arena),
  ...copies,
];
