import type { Remi101View } from '../../../logic/rummy/remi101/match.ts';
import { el, need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { nameOf, type R1State } from './types.ts';

type Result = NonNullable<Remi101View['lastRound']>;

const signed = (points: number): string => (points > 0 ? `+${points}` : String(points));

/** The window with the points. It opens after every hand, and when the player asks for it. */
export function scorePanel(next: () => void) {
  const panel = need('r1Round');
  /** The hand whose summary the player has seen. */
  let seen = '';

  const open = (title: string, line: string | Node, button: string) => {
    setText(need('rrTitle'), title);
    need('rrSub').replaceChildren(line);
    setText(need('rrNext'), button);
    panel.hidden = false;
  };

  const fill = (S: R1State, heads: string[], scores: (number | null)[], winner: number | null) => {
    const totals = S.game?.totals ?? [];
    const order = [...totals.keys()].sort((a, b) => totals[a] - totals[b] || a - b);
    const row = (seat: number) => {
      const own = seat === S.me;
      const score = scores[seat];
      const name = own ? 'Tu' : nameOf(S, seat);
      return el(
        'tr',
        { class: `${own ? 'me' : ''}${seat === winner ? ' won' : ''}` },
        el('th', { scope: 'row', 'data-noi18n': !own }, name),
        el(
          'td',
          { class: score !== null && score < 0 && 'good' },
          score === null ? '–' : signed(score),
        ),
        el('td', {}, totals[seat]),
      );
    };
    const head = el('tr', {}, ...heads.map(text => el('th', { scope: 'col' }, text)));
    need('rrTable').replaceChildren(el('thead', {}, head), el('tbody', {}, ...order.map(row)));
  };

  const lineOf = (S: R1State, { winner, reason }: Result): string | Node => {
    if (winner === null) {
      return 'Teancurile s-au terminat: mâna nu se punctează (doar jokerii rămași în mână).';
    }
    if (winner === S.me) return `Ai ${reason.replace(/^a /, '')}.`;
    const name = el('b', { 'data-noi18n': true }, nameOf(S, winner));
    return el('span', {}, name, ' ', el('span', {}, `${reason}.`));
  };

  need('rrNext').addEventListener('click', () => {
    panel.hidden = true;
    next();
  });

  return {
    hide(): void {
      panel.hidden = true;
    },
    forget(): void {
      seen = '';
      panel.hidden = true;
    },
    /** Shows the points of the last hand, but only once. */
    summary(S: R1State): void {
      const { game } = S;
      const last = game?.lastRound;
      // In a background tab, this may be called late, when the next hand has already begun.
      if (!game || !last || !['summary', 'done'].includes(game.phase)) return;
      const key = [S.id, S.round, last.round].join();
      if (key === seen) return;
      seen = key;
      const done = last.round >= game.rounds;
      const mine = S.current === S.me ? 'MÂNA URMĂTOARE' : 'CONTINUĂ';
      fill(S, ['Jucător', 'Mâna', 'Total'], last.scores, last.winner);
      open(
        `MÂNA ${last.round} DIN ${game.rounds}`,
        lineOf(S, last),
        done ? 'VEZI REZULTATUL' : mine,
      );
    },
    statistics(S: R1State): void {
      const { game } = S;
      if (!game) return;
      const last = game.history.at(-1);
      const heads = ['Jucător', last ? 'Ultima mână' : 'Mâini', 'Total'];
      fill(S, heads, last?.scores ?? game.totals.map(() => null), null);
      const line = `Mâna ${game.round} din ${game.rounds}. Cele mai puține puncte câștigă.`;
      open('STATISTICI', line, 'ÎNAPOI LA JOC');
    },
  };
}
