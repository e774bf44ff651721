import { save } from '../save.ts';
import type { Work } from '../work.ts';
import { slotCard, slotIds } from './slot-card.ts';

const KB = 1024;

/** Those with a card picture of their own; the others are known by their old names. */
const OWN_CARD =
  'atlantis dacii egipt fructe fructe2 sapte legume pirati pirati2 roma samurai templul timpului ' +
  'vampir vikingi zombi';

export const lobby: Work[] = slotIds.map(id => ({
  to: `public/assets/${OWN_CARD.split(' ').includes(id) ? 'carduri/' : 'menu/char_'}${id}.webp`,
  from: ['lobby/slot-card.ts', `slots/${id}.ts`],
  make: async file => save(await slotCard(id), file, 45 * KB),
}));
