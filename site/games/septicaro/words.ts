import { SepticaRoEngine } from '../../../logic/cards/septicaro.ts';
import { threeDots } from '../../base/text.ts';
import type { SepticaRoState } from './types.ts';

const { teamOf } = SepticaRoEngine;

const VALUES = ['7', '8', '9', '10', 'J', 'Q', 'K', 'As'];

export const sideOf = (seat: number, { seatsN }: SepticaRoState): number => teamOf(seat, seatsN);

/** Returns whether a seat plays on the viewer's side. Spectators see the match from seat 0. */
export const isOurs = (seat: number, S: SepticaRoState): boolean =>
  sideOf(seat, S) === sideOf(Math.max(0, S.me), S);

/** Returns what the player may do now, or whose turn it is. */
export function message(S: SepticaRoState, mine: boolean): string {
  const { game } = S;
  if (!game || S.phase !== 'playing') return '';
  const name = S.seats[S.current]?.name ?? '';
  if (game.phase === 'decide') {
    return mine
      ? 'Mâna e la adversar: continui cu o carte care taie sau LAS MÂNA'
      : `${name} decide dacă continuă…`;
  }
  if (!mine) return threeDots(`Joacă ${name}…`);
  return game.table.length === 0
    ? 'Începi tu: pune o carte'
    : 'Pune o carte (cele cu chenar verde taie)';
}

/**
 * Returns two texts: which cards can take the trick now, and which player holds it so far. Returns
 * null before the first card.
 */
export function leadText(S: SepticaRoState): [what: string, who: string] | null {
  const { game } = S;
  if (!game || game.leadVal < 0) return null;
  const name = S.seats[game.taker]?.name ?? '';
  return [
    `Taie: ${VALUES[game.leadVal]} sau 7`,
    game.taker === S.me ? 'Mâna e la tine' : `Mâna e la ${name}`,
  ];
}

export function takenText(S: SepticaRoState, seat: number, pts: number): string {
  const name = S.seats[seat]?.name ?? '';
  const partner = S.me >= 0 && isOurs(seat, S);
  const who =
    seat === S.me ? 'Ai luat mâna' : partner ? 'Colegul a luat mâna' : `${name} a luat mâna`;
  return pts > 0 ? `${who} · +${pts} ${pts === 1 ? 'punct' : 'puncte'}` : who;
}
