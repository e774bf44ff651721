import { el } from '../../../base/dom.ts';
import { fitLine } from '../../../base/fit.ts';
import type { AnyState } from '../types.ts';

type Seated = Pick<AnyState, 'me' | 'seats'>;

export const nameOf = (seat: number, { me, seats }: Seated): string =>
  seat === me ? 'Tu' : seats[seat]?.name || '?';

/** Creates an element with a player's name. Only "Tu" (you) may be translated. */
export const nameTag = (seat: number, S: Seated): HTMLElement =>
  fitLine(el('span', { 'data-noi18n': seat !== S.me }, nameOf(seat, S)));

export const signed = (points: number): string => (points > 0 ? `+${points}` : String(points));
