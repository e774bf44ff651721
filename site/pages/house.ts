import type { Frame, GameRow } from './page.ts';

export const houseFrame: Frame = row => row.markup ?? '';

const ids =
  'starpoker doiari vpdeluxe vpoker caribbean oasis trio sicbo craps barbut solitaire pinball';

export const house: GameRow[] = ids.split(' ').map(id => ({ id }));
