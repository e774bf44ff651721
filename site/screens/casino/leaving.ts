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
}

interface Options {
  net: Pick<CasinoNet<unknown, unknown>, 'leave' | 'on'>;
  at(): { id: string; seated: boolean } | undefined;
  words: LeavingWords;
  showTables(): void;
}

/** Standing up, and the way back to the menu, which first gives the seat free; answers the latter. */
export function leaving({ net, at, words, showTables }: Options): () => void {
  const { later, warning, done, patienceMs = 9000 } = words;
  const { leave, on } = net;
  const seat = standingUp({ on, leave, at, showTables, later, done, home: goHome, patienceMs });
  const question = (go: () => void): void =>
    ask('ÎNAPOI ÎN MENIU?', warning, [
      ['RĂMÂN', 'ghost'],
      ['DA', 'gold', go],
    ]);
  const home = (): void => (at()?.seated ? seat.goHome(question) : goHome());

  need('btnHome').addEventListener('click', home);
  need('btnLeave').addEventListener('click', () => void seat.standUp());
  on('left', ({ id }) => seat.goOn(id));
  return home;
}
