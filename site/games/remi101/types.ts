import type { Remi101Event, Remi101View } from '../../../logic/rummy/remi101/match.ts';
import type { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

export type R1State = TableState<Remi101View, Remi101Event>;
export type R1Ui = Ui<typeof Remi101Engine.Game>;

/** Returns the player's name, or the text for a free seat. */
export const nameOf = ({ seats }: R1State, seat: number): string =>
  seats[seat]?.name ?? 'Loc liber';

/**
 * Returns the hand while it is being played; null between two hands, while players read the points.
 */
export const runningHand = ({ phase, game }: R1State): R1State['game'] =>
  phase === 'playing' && game?.phase !== 'summary' ? game : null;
