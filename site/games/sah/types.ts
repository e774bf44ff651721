import type { SahEvent, SahView } from '../../../logic/boards/sah/match.ts';
import type { SahEngine } from '../../../logic/boards/sah.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

export type SahState = TableState<SahView, SahEvent>;
export type SahUi = Ui<typeof SahEngine.Game>;

export const nameOf = ({ seats }: SahState, seat: number): string =>
  seats[seat]?.name || 'Adversarul';
