import type { Leaderboard } from '../../../logic/portal/tourneys/records.ts';
import { el, need } from '../../base/dom.ts';
import cup from '../../base/pictures/cup.webp';
import { fmt } from '../../base/text.ts';
import type { Answer } from '../tables/connection.ts';
import { rankBadge } from './parts.ts';
import { count } from './records.ts';
import { startLabel } from './time.ts';

type Period = 'month' | 'all';

const EMPTY: Record<Period, string> = {
  month: 'Luna aceasta nu are încă puncte în clasament.',
  all: 'Clasamentul e încă gol.',
};

const HEADINGS = ['Loc', 'Jucător', 'Puncte câștigate', 'Victorii', 'Turnee'];

function table({ rows }: Leaderboard): HTMLElement {
  return el(
    'table',
    { class: 'standings' },
    el('thead', {}, el('tr', {}, ...HEADINGS.map(name => el('th', {}, name)))),
    el(
      'tbody',
      {},
      ...rows.map(({ pos, name, prize, wins, podium, played, me }) =>
        el(
          'tr',
          { class: me ? 'me' : '' },
          el('td', {}, rankBadge(pos)),
          el('td', {}, name),
          el('td', {}, fmt(prize)),
          el('td', {}, podium ? `${wins} (${podium} podium)` : wins),
          el('td', {}, played),
        ),
      ),
    ),
  );
}

function winners(list: Leaderboard['winners']): HTMLElement {
  if (list.length === 0) return el('p', {}, 'Încă nu s-a încheiat niciun turneu.');
  return el(
    'ul',
    { class: 'winners' },
    ...list.map(({ winner, at, entrants }) =>
      el(
        'li',
        {},
        el('img', { src: cup, alt: '' }),
        el('b', {}, winner?.name ?? '–'),
        el('span', {}, startLabel(at)),
        el('small', {}, `${entrants} jucători`),
      ),
    ),
  );
}

function show(empty: string, board: Leaderboard): void {
  const { rows, me, winners: past } = board;
  const mine =
    me &&
    `Locul tău: ${me.pos} · ${fmt(me.prize)} puncte · ${count(me.played, 'turneu', 'turnee')}`;
  need('tRanking').replaceChildren(
    rows.length > 0 ? table(board) : el('p', {}, empty),
    ...(mine ? [el('p', { class: 'own' }, mine)] : []),
  );
  need('tWinners').replaceChildren(winners(past));
}

/**
 * Controls the ranking of all players. It is loaded once for each period, and again after a
 * tournament has ended. While it is empty, it shows the invitation to a tournament.
 */
export function ranking(ask: (period: Period) => Promise<Answer<Leaderboard>>, invitation: string) {
  const known = new Map<Period, Leaderboard>();
  const buttons = [...document.querySelectorAll<HTMLElement>('[data-period]')];
  let period: Period = 'month';

  async function open(): Promise<void> {
    const asked = period;
    const before = known.get(asked);
    if (before) return show(`${EMPTY[asked]} ${invitation}`, before);
    need('tRanking').replaceChildren(el('p', {}, 'Se încarcă…'));
    const answer = await ask(asked);
    if (answer.ok) known.set(asked, answer);
    if (asked !== period) return;
    if (answer.ok) show(`${EMPTY[asked]} ${invitation}`, answer);
    else need('tRanking').replaceChildren(el('p', {}, answer.error || 'Eroare.'));
  }

  for (const button of buttons) {
    button.addEventListener('click', () => {
      period = button.dataset.period as Period;
      for (const each of buttons) each.setAttribute('aria-pressed', String(each === button));
      void open();
    });
  }
  return { open, forget: () => known.clear() };
}
