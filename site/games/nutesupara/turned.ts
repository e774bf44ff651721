import { NuTeSuparaEngine } from '../../../logic/boards/nutesupara.ts';
import type { LudoState } from './types.ts';

/** The colours of the seats, also before a match. */
export const coloursOf = ({
  game,
  seatsN,
}: Pick<LudoState, 'seatsN'> & { game?: LudoState['game'] }) =>
  game?.col ?? NuTeSuparaEngine.colorsFor(seatsN);

/** Quarter turns that bring the viewer's base to the lower left corner; onlookers sit at seat 0. */
export const quarterTurns = ({ me, seatsN }: Pick<LudoState, 'me' | 'seatsN'>): number =>
  (7 - NuTeSuparaEngine.colorsFor(seatsN)[Math.max(0, me)]) % 4;

/** The middle of a cell on the board as it is painted. */
export const middle = ([column, row]: readonly [number, number]) => ({
  x: 10 + 80 * (column + 0.5),
  y: 10 + 80 * (row + 0.5),
});

/** The row in which a cell is seen on the turned board, from above. */
export function seenRow([column, row]: readonly [number, number], turns: number): number {
  return [row, column, 10 - row, 10 - column][turns];
}
