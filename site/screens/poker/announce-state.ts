import { announce } from '../../base/announce.ts';
import { fmt } from '../../base/text.ts';
import type { PokerState } from './net.ts';
import { actionText } from './seats.ts';

/** Announces to screen readers what other players did, and when it is the player's turn. */
export function announceState(next: PokerState, before?: PokerState): void {
  const sentences = next.ev.flatMap(event => {
    if (event.t !== 'act' || event.seat === next.you) return [];
    // A player who folds by leaving the table is only in the previous state.
    const player = before?.seats[event.seat] ?? next.seats[event.seat];
    const amount = event.a === 'draw' || !event.amt ? '' : ` ${fmt(event.amt)}`;
    return player ? [`${player.name}: ${actionText(event)}${amount}`] : [];
  });
  const turn = next.toAct >= 0 && next.toAct === next.you && before?.toAct !== next.you;
  if (turn) sentences.push('E rândul tău.');
  if (sentences.length > 0) announce(...sentences);
}
