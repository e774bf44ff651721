import { NuTeSuparaEngine } from '../../../logic/boards/nutesupara.ts';
import type { LudoState } from './types.ts';

/** Returns the colour of each seat, even before the match has begun. */
export const coloursOf = ({
  game,
  seatsN,
}: Pick<LudoState, 'seatsN'> & { game?: LudoState['game'] }) =>
  game?.col ?? NuTeSuparaEngine.colorsFor(seatsN);

/**
 * Returns how many quarter turns bring the viewer's base to the lower left corner. Spectators see
 * the board from seat 0.
 */
export const quarterTurns = ({ me, seatsN }: Pick<LudoState, 'me' | 'seatsN'>): number =>
  (7 - NuTeSuparaEngine.colorsFor(seatsN)[Math.max(0, me)]) % 4;

/** Returns the centre of a cell on the board before it is rotated. */
export const cellCentre = ([column, row]: readonly [number, number]) => ({
  x: 10 + 80 * (column + 0.5),
  y: 10 + 80 * (row + 0.5),
});

/** Returns the row, counted from the top, in which a cell appears on the rotated board. */
export function visibleRow([column, row]: readonly [number, number], turns: number): number {
  return [row, column, 10 - row, 10 - column][turns];
}
