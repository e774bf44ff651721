import { need } from '../../base/dom.ts';
import { goHome } from '../../base/leave.ts';
import { ask } from '../tables/question.ts';
import { standingUp } from '../tables/stand-up.ts';
import type { CasinoNet } from './net.ts';

export interface LeavingWords {
  /** Said to a player who has to wait for the running round. */
  later: string;
  /** What happens to the bets of the running round. */
  warning: string;
  /** Said when the seat is given up. */
  done?: string;
  /** How long the way home waits for it. */
  patienceMs?: number;
  /** How long the table is still seen before the list covers it. */
  listMs?: number;
}

interface Options {
  net: Pick<CasinoNet<unknown, unknown>, 'leave' | 'on'>;
  at(): { id: string; round: number; seated: boolean } | undefined;
  words: LeavingWords;
  showTables(): void;
}

/** Standing up, and the way back to the menu, which first gives the seat free; answers the latter. */
export function leaving({ net, at, words, showTables }: Options): () => void {
  const { warning, patienceMs = 9000, listMs = 600, ...said } = words;
  const { leave, on } = net;
  const question = (go: () => void): void =>
    ask('ÎNAPOI ÎN MENIU?', warning, [
      ['RĂMÂN', 'ghost'],
      ['DA', 'gold', go],
    ]);
  const ways = { showTables, question, home: goHome };
  const seat = standingUp({ on, leave, at, ...ways, ...said, patienceMs, listMs });
  const home = (): void => (at()?.seated ? seat.goHome() : goHome());

  need('btnHome').addEventListener('click', home);
  need('btnLeave').addEventListener('click', () => void seat.standUp());
  on('left', ({ id }) => seat.goOn(id));
  return home;
}
