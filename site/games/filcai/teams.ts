import { team } from '../../../logic/cards/filcai/rules.ts';
import { el } from '../../base/dom.ts';
import { nameTag } from '../../screens/match/tricks/names.ts';
import type { FilcaiState } from './types.ts';

type Seated = Pick<FilcaiState, 'me' | 'seats'>;

/** Returns the viewer's team; for spectators, the team of seat 0. */
export const ownTeam = ({ me }: Seated): number => team(Math.max(0, me));

/** Returns both teams, the viewer's first. */
export const teams = (S: Seated): [number, number] => [ownTeam(S), 1 - ownTeam(S)];

/** Returns a team's name as shown in the panels. */
export function sideName(side: number, S: Seated): string {
  if (S.me < 0) return `Echipa ${side + 1}`;
  return side === ownTeam(S) ? 'Noi' : 'Ei';
}

/** Returns the names of a team's two players. */
export const members = (side: number, S: Seated): HTMLElement => {
  const [first, second] = [side, side + 2].map(seat => (S.seats[seat] ? nameTag(seat, S) : '—'));
  return el('span', {}, first, ' & ', second);
};
