import { SLOT_THEMES } from '../../logic/slots/themes/index.ts';
import { reelPage } from '../slots/frame/page.ts';
import type { Frame, GameRow } from './page.ts';

const scene = (id: string): string => `
<link rel="stylesheet" href="/site/slots/slot.css">
<link rel="stylesheet" href="/site/slots/pages/${id}.css">
<img id="scene" src="/games/${id}/assets/img/bg.webp" alt="">`;

export const slotFrame: Frame = ({ id }) => scene(id) + reelPage(SLOT_THEMES[id]);

/** Pages with something of their own start it themselves. */
const OWN_SCRIPT = ['comori', 'fructe', 'fructe2', 'luckydrop', 'sapte'];

const slot = (id: string): GameRow => ({
  id,
  logic: ['VeskEngine', 'VeskLogic'],
  switches: { VESK_THEME: SLOT_THEMES[id] },
  script: OWN_SCRIPT.includes(id) ? `site/games/${id}/main.ts` : 'site/slots/main.ts',
});

export const slots: GameRow[] = [
  ...Object.keys(SLOT_THEMES)
    .filter(id => id !== 'fruitcrash')
    .map(slot),
  { id: 'fruitcrash' },
];
