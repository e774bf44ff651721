import { SLOT_THEMES } from '../../logic/slots/themes/index.ts';
import { reelPage } from '../slots/frame/page.ts';
import type { Frame, GameRow } from './page.ts';

const scene = (id: string): string => `
<link rel="stylesheet" href="/site/slots/slot.css">
<link rel="stylesheet" href="/site/slots/pages/${id}.css">
<img id="scene" src="/games/${id}/assets/img/bg.webp" alt="">`;

export const slotFrame: Frame = ({ id, markup }) => scene(id) + reelPage(SLOT_THEMES[id], markup);

const slot = (id: string, more: Partial<GameRow> = {}): GameRow => ({
  id,
  logic: ['VeskEngine', 'VeskLogic'],
  switches: { VESK_THEME: SLOT_THEMES[id] },
  script: 'site/slots/main.ts',
  ...more,
});

/** What single pages have beyond the others. */
const extras: Record<string, Partial<GameRow>> = {
  luckydrop: { script: 'site/games/luckydrop/main.ts' },
};

export const slots: GameRow[] = [
  ...Object.keys(SLOT_THEMES)
    .filter(id => id !== 'fruitcrash')
    .map(id => slot(id, extras[id])),
  { id: 'fruitcrash' },
];
