import type { TableEvent } from '../../../logic/match/table.ts';
import { scope } from '../../base/scope.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { holdCredit } from '../tables/credit.ts';
import { hideResult, showResult } from './result.ts';
import type { AnyState } from './types.ts';

interface NewsOptions {
  state(): AnyState | null;
  play(sound: string): void;
  /** How long the board still plays after a match has ended. */
  resultDelay(): number;
}

/** Time ran out for the player, who has done nothing since the match began. */
let asleep: boolean | undefined;

/** Whoever does anything in a match is awake, even if the table refuses it. */
export const wakeUp = (): void => {
  asleep = false;
};

/** Where the line was lost at the end of the match, its news was, too. */
export function tellEnd({ id, result, ev }: AnyState, before: AnyState | null): void {
  const ended = before?.id === id && before.phase === 'playing' && result;
  const heard = (ev as TableEvent[]).some(({ t }) => t === 'end');
  if (ended && !heard) ev.push({ t: 'end', ...ended });
}

/** What every match screen says about the table's own events. */
export function tableNews({ state, play, resultDelay }: NewsOptions) {
  /** Moves on with every start and end, so that only the latest result opens. */
  let match = 0;

  /** Shows it as it was when the match ended: seats may be taken by others meanwhile. */
  const openResult = (last: AnyState, before: AnyState | null) => {
    const S = before && before.id === last.id ? { ...last, me: before.me } : last;
    const ended = ++match;
    const played = S.result?.reason !== 'forfeit';
    // Whoever leaves a match ends it without a last play.
    const delay = played ? resultDelay() : 0;
    const open = () => {
      if (ended !== match) return;
      holdCredit(false);
      const now = state();
      // Nobody reads at the table list how a match went on that they have left.
      if (now?.phase !== 'result' || (S.me >= 0 && now.me < 0)) return;
      // Where all have left, one after the other, nobody has won.
      if (S.seats.every(seat => !seat)) return;
      // The game server keeps no seat for whoever sleeps.
      const leaves = asleep === true && VeskProfile.mode === 'remote';
      play(showResult(S, { sudden: played && delay === 0, leaves }) ? 'win' : 'lose');
    };
    holdCredit(delay > 0);
    if (delay > 0) setTimeout(open, delay);
    else open();
  };

  return (event: TableEvent, S: AnyState, before: AnyState | null): void => {
    if (event.t === 'start') {
      match++;
      asleep = undefined;
      holdCredit(false);
      hideResult();
      if (S.me >= 0) scope.SocialUI?.close();
      play('start');
    } else if (event.t === 'end') {
      openResult(S, before);
    } else if (event.t === 'nocredit') {
      // Several players may bear one name: only whoever sat in that seat is meant.
      const sat = !before || before.me === event.seat;
      if (!sat || event.name !== VeskProfile.get().name || S.seats[event.seat]) return;
      toast('Nu ai destul credit pentru miză.', 3500);
      setTimeout(() => scope.VeskHud?.noCredit(), 1200);
    } else if (event.t === 'timeout' && event.seat === S.me) {
      asleep ??= true;
      toast('Timpul a expirat: s-a jucat automat pentru tine.', 3000);
    }
  };
}
