import type { Remi101Event, Remi101View } from '../../../logic/rummy/remi101/match.ts';
import type { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

export type R1State = TableState<Remi101View, Remi101Event>;
export type R1Ui = Ui<typeof Remi101Engine.Game>;

/** The player's name, or what an empty chair says. */
export const nameOf = ({ seats }: R1State, seat: number): string =>
  seats[seat]?.name ?? 'Loc liber';

/** The hand while it is played: between two hands everybody reads the points. */
export const runningHand = ({ phase, game }: R1State): R1State['game'] =>
  phase === 'playing' && game?.phase !== 'summary' ? game : null;
