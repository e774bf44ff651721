import { HALF, marriagePoints } from '../../../logic/cards/s66/rules.ts';
import { threeDots } from '../../base/text.ts';
import { SUIT_SIGNS } from '../../screens/cards/card.ts';
import type { S66State, S66View } from './types.ts';

export const worth = (suit: string, { trump }: S66View): number => marriagePoints(suit, trump);

export const nameAt = (S: S66State, seat: number): string => S.seats[seat]?.name ?? 'Adversarul';

export function turnLine(S: S66State, mine: boolean): string {
  if (mine) return S.game?.table.length ? 'Răspunde: alege o carte' : 'Este rândul tău!';
  return threeDots(`Joacă ${S.seats[S.current]?.name ?? 'adversarul'}…`);
}

/**
 * Returns a hint about the stock (talon): a rule that applies now, or what the player may do with
 * it.
 */
export function stockHint({ game, phase }: S66State, mine: boolean): string {
  if (!game || phase !== 'playing') return '';
  if (game.strict) {
    return game.closed >= 0
      ? 'Talon închis: răspunzi la culoare și iei levata dacă poți.'
      : 'Talonul s-a terminat: răspunzi la culoare și iei dacă poți.';
  }
  if (mine && game.canSwap) return 'Ai 9 de atu: îl poți schimba cu atuul întors.';
  if (mine && game.canClose) {
    return 'Poți închide talonul dacă crezi că faci 66 cu ce ai în mână.';
  }
  return '';
}

type HandEnd = NonNullable<S66View['lastHand']>;

/** Describes how a hand ended: title, reason and score. */
export function handResult(hand: HandEnd, S: S66State): [string, string, string] {
  const { winner, gp, why, pts, tricks, closed, score } = hand;
  const mine = winner === S.me;
  const name = nameAt(S, winner);
  const loser = 1 - winner;
  const bottom = Math.max(0, S.me);

  let reason = 'Nimeni n-a făcut 66: ultima levată câștigă';
  if (why === '66') {
    const other = loser === S.me ? 'Tu' : nameAt(S, loser);
    const below = tricks[loser] === 0 ? ` (${other} fără nicio levată)` : ` (${other} sub 33)`;
    const made = mine ? 'Ai făcut' : `${name} a făcut`;
    reason = `${made} ${pts[winner]} de puncte${pts[loser] < HALF || tricks[loser] === 0 ? below : ''}`;
  } else if (closed >= 0) {
    reason =
      closed === S.me
        ? 'Ai închis talonul și n-ai făcut 66'
        : `${nameAt(S, closed)} a închis talonul și n-a făcut 66`;
  }
  return [
    mine ? 'AI CÂȘTIGAT MÂNA!' : `${name} câștigă mâna`,
    reason,
    `+${gp} ${gp === 1 ? 'punct' : 'puncte'} · Scor ${score[bottom]} – ${score[1 - bottom]}`,
  ];
}

export const signOf = (suit: string): string => SUIT_SIGNS[suit];
