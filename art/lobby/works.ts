import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { save } from '../save.ts';
import { blender } from '../solid/blender.ts';
import type { Work } from '../work.ts';
import { loadingPicture } from './loading.ts';
import { panorama } from './panorama.ts';
import { slotCard, slotIds } from './slot-card.ts';
import { wholeCard } from './whole-card.ts';

const KB = 1024;
const ASSETS = join(import.meta.dirname, '../../public/assets');

/** Slot machines with a card picture of their own; the others are known by their old names. */
const OWN_CARD =
  'atlantis dacii egipt fructe fructe2 sapte legume pirati pirati2 roma samurai templul timpului ' +
  'vampir vikingi zombi';

const slots: Work[] = slotIds.map(id => ({
  to: `public/assets/${OWN_CARD.split(' ').includes(id) ? 'carduri/' : 'menu/char_'}${id}.webp`,
  from: ['lobby/slot-card.ts', `slots/${id}.ts`],
  make: async file => save(await slotCard(id), file, 45 * KB),
}));

const whole = (id: string, title: string): Work => ({
  to: `public/assets/menu/mc_${id}.webp`,
  from: ['lobby/whole-card.ts', `solid/scenes/${id}.py`],
  make: file => wholeCard(id, title, file),
});

/** Names that the loading screen still asks for, though nothing shows them: small copies. */
const preloaded: Record<string, string> = {
  ...Object.fromEntries(
    (
      'poker roulette roulette_us fructe pirati egipt vampir samurai roma starpoker draw septica ' +
      'septicaro baccarat caribbean oasis moara doiari trio fructe2 avioane navala sah remi ' +
      'pirati2 dacii atlantis vikingi templul timpului'
    )
      .split(' ')
      .map(id => [`char_${id}`, `carduri/${id}`]),
  ),
  char_bj: 'carduri/blackjack',
  char_neonzombi: 'carduri/zombi',
  char_vpoker4: 'carduri/vpoker',
  hub_slots: 'cat/sloturi',
  hub_poker: 'cat/poker',
  hub_cards: 'cat/carti',
  hub_dice: 'cat/zaruri',
};
const copies: Work[] = Object.entries(preloaded).map(([name, from]) => ({
  to: `public/assets/menu/${name}.webp`,
  from: 'lobby/works.ts',
  make: async file => {
    const small = sharp(join(ASSETS, `${from}.webp`))
      .resize({ width: 160 })
      .webp({ quality: 76 });
    writeFileSync(file, await small.toBuffer());
  },
}));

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
  from: ['lobby/loading.ts', 'solid/scene.py'],
  make: async file => save(await loadingPicture(), file, 220 * KB, 84),
};

export const lobby: Work[] = [
  hall,
  loading,
  ...slots,
  whole('bingo', 'Bingo'),
  whole('arena', 'Arena Isteților'),
  ...copies,
];
