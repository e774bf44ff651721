import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import type { Work } from '../work.ts';

const ASSETS = join(import.meta.dirname, '../../public/assets');

/**
 * Small copies of other pictures. The loading screen preloads them, although no page shows them.
 */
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
export const copies: Work[] = Object.entries(preloaded).map(([name, from]) => ({
  to: `public/assets/menu/${name}.webp`,
  from: 'lobby/copies.ts',
  make: async file => {
    const small = sharp(join(ASSETS, `${from}.webp`))
      .resize({ width: 160 })
      .webp({ quality: 76 });
    writeFileSync(file, await small.toBuffer());
  },
}));
