import type { Ranking } from '../../logic/portal/account.ts';
import { el } from '../base/dom.ts';
import { fitLine } from '../base/fit.ts';
import { icon } from '../base/icons.ts';
import { fmt } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';
import { rest } from '../player/rest.ts';
import type { Category } from './categories.ts';
import { colours } from './colours.ts';
import { modal, tap } from './window.ts';

// Leaderboards with this week's highest winnings, one for each type of game.

const CACHE_MS = 30_000;
const cache = new Map<string, { time: number; board: Ranking }>();

async function load(id: string): Promise<Ranking> {
  const kept = cache.get(id);
  if (kept && Date.now() - kept.time <= CACHE_MS) return kept.board;
  const board = await rest('GET /api/leaders/:category', { category: id });
  cache.set(id, { time: Date.now(), board });
  return board;
}

const message = (text: string, more = ''): HTMLElement =>
  el('li', { class: 'none' }, text, more && el('small', {}, more));

function playerRow({ id, rank, name, won }: Ranking['top'][number]): HTMLElement {
  const mine = id === VeskProfile.user()?.id;
  return el(
    'li',
    { class: mine ? 'mine' : '' },
    el('i', { class: `rank r${rank}` }, rank),
    name
      ? fitLine(el('span', { class: 'who', 'data-noi18n': true }, name))
      : el('span', { class: 'who' }, 'Jucător'),
    el('span', { class: 'won' }, fmt(won)),
  );
}

function ownRank({ me }: Ranking): (Node | string)[] {
  if (!me) return ['Joacă și intră în clasament!'];
  const before = me.rank <= 10 ? 'Ești pe locul ' : 'Locul tău: ';
  return [before, el('b', {}, me.rank), ` · ${fmt(me.won)}`];
}

async function fill(id: string, rows: HTMLElement, own?: HTMLElement): Promise<void> {
  if (VeskProfile.mode !== 'remote') {
    rows.replaceChildren(
      message(
        'Clasamentul apare când joci conectat la server.',
        'Câștigurile din săptămâna asta, actualizate pe loc.',
      ),
    );
    return;
  }
  try {
    const board = await load(id);
    rows.replaceChildren(
      ...(board.top.length
        ? board.top.map(playerRow)
        : [message('Încă nimeni săptămâna asta.', 'Câștigă primul și intri în clasament!')]),
    );
    own?.replaceChildren(...ownRank(board));
  } catch {
    rows.replaceChildren(message('Clasamentul nu se poate încărca acum.'));
  }
}

const list = (): HTMLElement => el('ol', { class: 'leaders' }, message('Se încarcă…'));

function openLeaders({ board = '', name }: Category): void {
  tap();
  cache.delete(board);
  const rows = list();
  const own = el('p', { class: 'own' });
  modal(
    'TOP 10',
    [
      el('p', { class: 'about' }, icon('trophy'), `${name} · câștigurile din săptămâna aceasta`),
      rows,
      own,
      el(
        'p',
        { class: 'fine' },
        'Clasamentul se reia în fiecare luni. Contează punctele câștigate la jocurile din categoria asta.',
      ),
    ],
    [['ÎNCHIDE']],
    { close: true, kind: 'wide' },
  );
  void fill(board, rows, own);
}

/** Returns the card with the leaderboard, which ends a category's row. */
export function leaderCard(category: Category): HTMLElement {
  const open = () => openLeaders(category);
  const rows = list();
  void fill(category.board!, rows);
  return el(
    'div',
    {
      class: 'card top',
      role: 'button',
      tabindex: '0',
      style: colours(category),
      'aria-label': `Clasamentul săptămânii: ${category.name}. Apasă ca să-l vezi mărit`,
      onClick: open,
      onKeydown(event: KeyboardEvent) {
        if (event.key !== 'Enter' && event.key !== ' ') return;
        event.preventDefault();
        open();
      },
    },
    el('span', { class: 'cup' }),
    el('span', { class: 'word' }, 'TOP 10'),
    el('span', { class: 'about' }, `${category.name} · săptămâna aceasta`),
    rows,
    el('span', { class: 'enlarge' }, icon('search'), 'APASĂ CA SĂ-L MĂREȘTI'),
  );
}
