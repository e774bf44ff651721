import { need } from '../../base/dom.ts';
import { goHome } from '../../base/leave.ts';
import { ask, type Choice } from '../tables/question.ts';
import { standingUp } from '../tables/stand-up.ts';
import { type CasinoNet, say } from './net.ts';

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
  /** The table that the page shows; `playing` while it waits for the player's decision. */
  at(): { id: string; name: string; round: number; seated: boolean; playing: boolean } | undefined;
  words: LeavingWords;
  showTables(): void;
}

/** So long the way to another page waits for the seat to be free. */
const LEAVE_MS = 3000;

const stillOn = ({ name }: { name: string }): string =>
  `Runda de la ${name} e în curs. Vino când se termină.`;

/** Standing up, and the ways to other pages, which first give the seat free. */
export function leaving({ net, at, words, showTables }: Options) {
  const { warning, patienceMs = 9000, listMs = 600, ...said } = words;
  const { leave, on } = net;
  const question = (go: () => void, stay?: () => void): void => {
    const choices: Choice[] = [
      ['RĂMÂN', 'ghost', stay],
      ['DA', 'gold', go],
    ];
    ask('ÎNAPOI ÎN MENIU?', warning, choices, stay);
  };
  const agreement = () =>
    new Promise<boolean>(decide =>
      question(
        () => decide(true),
        () => decide(false),
      ),
    );
  const ways = { showTables, question, home: goHome };
  const seat = standingUp({ on, leave, at, ...ways, ...said, patienceMs, listMs });
  const home = (): void => (at()?.seated ? seat.goHome() : goHome());

  need('btnHome').addEventListener('click', home);
  need('btnLeave').addEventListener('click', () => void seat.standUp());
  on('left', ({ id }) => seat.goOn(id));
  return {
    home,
    /** No friend calls anybody away from decisions about a stake. */
    async mayLeave(): Promise<undefined> {
      const table = at();
      if (table?.playing) throw new Error(stillOn(table));
    },
    /** Open bets go home first: elsewhere nobody sees the round that they would be played in. */
    async leave(): Promise<boolean> {
      const table = at();
      if (!table?.seated) return true;
      if (table.playing && !(await agreement())) return false;
      const { id, round } = table;
      const silence = new Promise<undefined>(done => setTimeout(done, LEAVE_MS));
      const reply = await Promise.race([leave({ id, round }), silence]);
      const begun = reply?.ok && reply.begun;
      if (begun) say(stillOn(table));
      return !begun;
    },
  };
}
