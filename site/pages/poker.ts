import type { Frame, GameRow } from './page.ts';

export const pokerFrame: Frame = row => row.markup ?? '';

const ids = 'poker pokerlive pokerro pokerlv draw';

export const poker: GameRow[] = ids.split(' ').map(id => ({ id }));
