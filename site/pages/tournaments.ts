import type { Frame, GameRow } from './page.ts';

export const tournamentFrame: Frame = row => row.markup ?? '';

const ids = 'turneu turneu_remi turneu_remi_tabla turneu_table turneu_sah';

export const tournaments: GameRow[] = ids.split(' ').map(id => ({ id }));
