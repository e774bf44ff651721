import { SLOT_THEMES } from '../../logic/slots/themes/index.ts';
import { cascadePage } from '../slots/frame/cascade.ts';
import { reelPage } from '../slots/frame/page.ts';
import type { Frame, GameRow } from './page.ts';

const head = (id: string, styles: string[]): string => `
${[...styles, `pages/${id}`].map(name => `<link rel="stylesheet" href="/site/slots/${name}.css">`).join('')}
<img id="scene" src="/games/${id}/assets/img/bg.webp" alt="">`;

export const slotFrame: Frame = ({ id }) => {
  const theme = SLOT_THEMES[id];
  return theme.crash
    ? head(id, ['slot']) + cascadePage(theme)
    : head(id, ['slot', 'reels', 'console']) + reelPage(theme);
};

/** Pages with something of their own start it themselves. */
const OWN_SCRIPT = ['comori', 'fructe', 'fructe2', 'fruitcrash', 'luckydrop', 'sapte'];

export const slots: GameRow[] = Object.keys(SLOT_THEMES).map(id => ({
  id,
  logic: ['VeskEngine', 'VeskLogic'],
  switches: { VESK_THEME: SLOT_THEMES[id] },
  script: OWN_SCRIPT.includes(id) ? `site/games/${id}/main.ts` : 'site/slots/main.ts',
}));
