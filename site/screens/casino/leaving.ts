import type { ShownMatch } from '../../../logic/portal/account.ts';
import { guardLeaving } from '../../base/back-button.ts';
import { need } from '../../base/dom.ts';
import { goHome } from '../../base/navigation.ts';
import { waitAtLeast } from '../../base/pending-stakes.ts';
import { isInRound } from '../../base/round.ts';
import { ask, type Choice } from '../tables/question.ts';
import { seatLeaver } from '../tables/stand-up.ts';
import { type CasinoNet, say } from './net.ts';

export interface LeavingWords {
  /** Message for a player whose seat becomes free only after the running round. */
  later: string;
  /**
   * Text of the question before leaving: explains what happens to the bets of the running round.
   */
  warning: string;
  /** Message after the seat has been given up. */
  done?: string;
  /** Maximum time to wait for the seat to be given up before the page returns to the menu. */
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
  at(): { id: string; name: string; round: number; seated: boolean; playing: boolean } | undefined;
  /** Returns the round that the page shows. While the dealer is filmed, a newer one may be running. */
  shown(): ShownMatch | undefined;
  words: LeavingWords;
  showTables(): void;
}

/**
 * How long to wait for the seat to be given up before the player goes to another page. On a slow
 * connection, the page waits longer.
 */
const LEAVE_MS = 3000;

const roundRunningText = ({ name }: { name: string }): string =>
  `Runda de la ${name} e în curs. Vino când se termină.`;

/** Handles giving up the seat, both on request and before the player goes to another page. */
export function leaving({ net, at, shown, words, showTables }: Options) {
  const { warning, patienceMs = 9000, listMs = 600, ...texts } = words;
  const { leave, on } = net;
  const question = (go: (lost?: ShownMatch) => void, stay?: () => void): void => {
    const lost = seat.shown();
    const choices: Choice[] = [
      ['RĂMÂN', 'ghost', stay],
      ['DA', 'gold', () => go(lost)],
    ];
    ask('ÎNAPOI ÎN MENIU?', warning, choices, stay);
  };
  const confirmLeaving = () =>
    new Promise<boolean>(decide =>
      question(
        () => decide(true),
        () => decide(false),
      ),
    );
  const ways = { showTables, question, home: goHome };
  const seat = seatLeaver({ on, leave, at, ...ways, ...texts, maxWaitMs: patienceMs, listMs });
  const home = guardLeaving(isInRound, () => (at()?.seated ? seat.goHome() : goHome()));
  need('btnLeave').addEventListener('click', () => void seat.standUp(undefined, shown()));
  on('left', ({ id }) => seat.seatIsFree(id));
  return {
    home,
    /**
     * Throws while the player has to decide about a stake, so that a friend's invitation can't lead
     * away from the table.
     */
    async mayLeave(): Promise<undefined> {
      const table = at();
      if (table?.playing) throw new Error(roundRunningText(table));
    },
    /**
     * Gives up the seat before the player goes to another page, so that open bets are refunded and
     * not played unseen. Returns false if the player stays, by choice or because a hand has begun.
     */
    async leave(): Promise<boolean> {
      const table = at();
      if (!table?.seated) return true;
      if (table.playing && !(await confirmLeaving())) return false;
      const { id, round } = table;
      const reply = await Promise.race([leave({ id, round }), waitAtLeast(LEAVE_MS)]);
      const begun = reply?.ok && reply.begun;
      if (begun) say(roundRunningText(table));
      return !begun;
    },
  };
}
