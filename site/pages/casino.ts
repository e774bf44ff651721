import type { Frame, GameRow } from './page.ts';

export const casinoFrame: Frame = row => row.markup ?? '';

const ids = 'roulettelive roulette roulette_us blackjack bj21 bjlive baccarat';

export const casino: GameRow[] = ids.split(' ').map(id => ({ id }));
