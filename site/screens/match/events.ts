import type { TableEvent } from '../../../logic/match/table.ts';
import { stayForMatch } from '../../base/navigation.ts';
import { scope } from '../../base/scope.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { holdCredit } from '../tables/credit.ts';
import { hideResult, showResult } from './result.ts';
import type { AnyState } from './types.ts';

interface HandlerOptions {
  state(): AnyState | null;
  play(sound: string): void;
  /** Returns how long the board's animations continue after the end of a match, in milliseconds. */
  resultDelay(): number;
}

/** Adds the `end` event of a match if it was missed because the connection was interrupted. */
export function addMissedEnd({ id, result, ev }: AnyState, before: AnyState | null): void {
  const ended = before?.id === id && before.phase === 'playing' && result;
  const heard = (ev as TableEvent[]).some(({ t }) => t === 'end');
  if (ended && !heard) ev.push({ t: 'end', ...ended });
}

/** Returns a function that handles the table events that all match games have in common. */
export function tableEventHandler({ state, play, resultDelay }: HandlerOptions) {
  /**
   * Counts the starts and ends of matches, so that a delayed result isn't opened after the next
   * match has begun.
   */
  let match = 0;

  /**
   * Shows the result from the seat that the player had when the match ended, because seats may have
   * changed since.
   */
  const openResult = (last: AnyState, before: AnyState | null) => {
    const S = before && before.id === last.id ? { ...last, me: before.me } : last;
    const ended = ++match;
    const played = S.result?.reason !== 'forfeit';
    // If a player left, the match ended without a last move that has to be animated.
    const delay = played ? resultDelay() : 0;
    const open = () => {
      if (ended !== match) return;
      holdCredit(false);
      const now = state();
      // Players who have left the table don't see the result.
      if (now?.phase !== 'result' || (S.me >= 0 && now.me < 0)) return;
      // If all players left one after the other, there is no winner to show.
      if (S.seats.every(seat => !seat)) return;
      play(showResult(S, played && delay === 0) ? 'win' : 'lose');
    };
    holdCredit(delay > 0);
    if (delay > 0) setTimeout(open, delay);
    else open();
  };

  return (event: TableEvent, S: AnyState, before: AnyState | null): void => {
    if (event.t === 'start') {
      match++;
      holdCredit(false);
      hideResult();
      if (S.me >= 0) {
        scope.SocialUI?.close();
        stayForMatch();
      }
      play('start');
    } else if (event.t === 'end') {
      openResult(S, before);
    } else if (event.t === 'nocredit') {
      // Several players may have the same name, so the seat must match, too.
      const sat = !before || before.me === event.seat;
      if (!sat || event.name !== VeskProfile.get().name || S.seats[event.seat]) return;
      toast('Nu ai destul credit pentru miză.', 3500);
      setTimeout(() => scope.VeskHud?.noCredit(), 1200);
    } else if (event.t === 'timeout' && event.seat === S.me) {
      toast('Timpul a expirat: s-a jucat automat pentru tine.', 3000);
    }
  };
}
