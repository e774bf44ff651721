import { vpokerMarkup } from '../games/vpoker/markup.ts';
import { TOAST, topbar } from './bar.ts';
import type { Frame, GameRow } from './page.ts';

/** A machine or dealer of the house: top bar, the game's own table, one line for messages. */
export const houseFrame: Frame = row =>
  `${topbar(row.heading ?? row.id, 'lvlTxt')}${row.markup ?? ''}${TOAST}`;

const soon = 'starpoker doiari vpdeluxe caribbean oasis trio sicbo craps barbut solitaire pinball';

export const house: GameRow[] = [
  {
    id: 'vpoker',
    heading: 'RAZEV ODUDO',
    label: 'Razev Odudo, video poker cu Joker',
    logic: ['VPoker'],
    markup: vpokerMarkup,
    script: 'site/games/vpoker/main.ts',
  },
  ...soon.split(' ').map(id => ({ id })),
];
