import type { ShownMatch } from '../../../logic/portal/account.ts';
import { need } from '../../base/dom.ts';
import { seatLeaver, type WaysOut } from '../tables/leaving.ts';
import { confirm } from '../tables/question.ts';
import type { CasinoNet } from './net.ts';

export interface LeavingWords {
  /** Message for a player whose seat becomes free only after the running round. */
  later: string;
  /**
   * Text of the question before leaving: explains what happens to the bets of the running round.
   */
  warning: string;
  /** Message after the seat has been given up. */
  done?: string;
  /** Maximum time to wait for the end of the round before the page returns to the menu. */
  patienceMs?: number;
  /** How long the table stays visible before the table list opens. */
  listMs?: number;
}

interface Options {
  net: Pick<CasinoNet<unknown, unknown>, 'leave' | 'on'>;
  /**
   * Returns the newest state of the player's table; `playing` means that it waits for the player's
   * decision.
   */
  at(): (ShownMatch & { name: string; joined: boolean; playing: boolean }) | undefined;
  /** Returns the round that the page shows. While the dealer is filmed, a newer one may be running. */
  shown(): ShownMatch | undefined;
  words: LeavingWords;
  showTables(): void;
}

/** Handles leaving a casino table. Returns the ways to other pages. */
export function leaving({ net, at, shown, words, showTables }: Options): WaysOut {
  const { warning, patienceMs = 9000, listMs = 600, later, done } = words;
  const seat = seatLeaver({
    on: net.on,
    leave: net.leave,
    at,
    confirm: () => confirm('ÎNAPOI ÎN MENIU?', warning, ['RĂMÂN', 'ghost'], ['DA', 'gold']),
    showTables,
    later,
    done,
    patienceMs,
    listMs,
  });
  need('btnLeave').addEventListener('click', async () => {
    void seat.standUp(undefined, at()?.playing ? await seat.confirm() : shown());
  });
  net.on('left', ({ id }) => seat.seatIsFree(id));
  return {
    ...seat.waysOut,
    /** Throws an error message during a hand, which has to be finished before an invitation. */
    async mayLeave() {
      const { playing, name } = at() ?? {};
      if (playing) throw new Error(`Runda de la ${name} e în curs. Vino când se termină.`);
      return undefined;
    },
    /** Asks only during a hand: open bets are refunded, and all others are paid. */
    async leave() {
      if (!at()?.joined) return true;
      return seat.standUp(() => {}, at()?.playing ? await seat.confirm() : undefined);
    },
  };
}
