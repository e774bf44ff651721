import { need } from '../../base/dom.ts';
import { goHome } from '../../base/leave.ts';
import { ask } from '../tables/question.ts';
import type { CasinoNet } from './net.ts';
import { say, sayRefusal } from './say.ts';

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
  seated(): boolean;
  words: LeavingWords;
  showTables(): void;
}

/** Standing up, and the way back to the menu, which first gives the seat free; answers the latter. */
export function leaving({ net, seated, words, showTables }: Options): () => void {
  let after: (() => void) | undefined;

  const home = (): void => {
    if (!seated()) return goHome();
    ask('ÎNAPOI ÎN MENIU?', words.warning, [
      ['RĂMÂN', 'ghost'],
      [
        'DA',
        'gold',
        () => {
          after = goHome;
          void net.leave();
          setTimeout(goHome, words.patienceMs ?? 9000);
        },
      ],
    ]);
  };
  need('btnHome').addEventListener('click', home);
  need('btnLeave').addEventListener('click', async () => {
    const reply = await net.leave();
    if (!reply.ok) sayRefusal(reply);
    else if (reply.left === false) say(words.later);
  });
  net.on('left', () => {
    const next = after;
    after = undefined;
    if (next) return next();
    if (words.done) say(words.done);
    setTimeout(showTables, words.done ? 800 : 600);
  });
  return home;
}
