/*
 * Lists who sits at a table, in two forms. `names` shows only occupied seats, sorted and with a
 * mark for those who advance, and gives null for an empty table. `chairs` shows every seat in its
 * real order and turns the free ones into buttons that report the chosen place to the caller.
 */
import type { Seated, TableEntry } from '../../../../logic/portal/tourneys/knockout.ts';
import { el } from '../../../base/dom.ts';
import { avatar } from '../parts.ts';
import { count, occupied } from '../records.ts';

const player = ({ name, me, adv }: Seated, started: boolean): HTMLElement =>
  el(
    'li',
    { class: me ? 'me' : '' },
    avatar(name),
    el('span', {}, name),
    started && adv && el('i', { class: 'tag', title: 'Calificat' }, '✓'),
    me && el('i', { class: 'tag' }, 'TU'),
  );

const people = (amount: number): string => count(amount, 'jucător', 'jucători');

/**
 * Lists the players at a table after the tournament has started: the player's own name first,
 * computer players last.
 */
export function names(table: TableEntry): HTMLElement | null {
  const seated = occupied(table);
  if (seated.length === 0) return null;
  // The player gets 0, other people 1 and computer players 2. Sorting is stable, so those of equal
  // rank keep the order of their seats.
  const rank = ({ me, bot }: Seated): number => (me ? 0 : bot ? 2 : 1);
  const order = seated.toSorted((a, b) => rank(a) - rank(b));
  return el(
    'div',
    { class: 'names' },
    el('p', {}, people(seated.length)),
    el('ul', {}, ...order.map(each => player(each, true))),
  );
}

/** Lists all seats of a table during registration; the player can click a free one to take it. */
export function chairs(
  table: TableEntry,
  registered: boolean,
  take: (table: number, seat: number) => void,
): HTMLElement {
  const taken = occupied(table).length;
  // A free seat is an empty entry in `players`, so the length is the number of chairs: four
  // entries with one player leave 3 free.
  const free = table.players.length - taken;
  const who = taken > 0 ? people(taken) : 'Niciun jucător la masă încă';
  const chair = (seat: number): HTMLElement =>
    el(
      'li',
      {},
      el(
        'button',
        {
          type: 'button',
          class: 'chair',
          'aria-label': `Loc liber la Masa ${table.no}: înscrie-te pe acest loc`,
          // Table numbers are shown from 1 but sent from 0, while the seat is already an index
          // from 0. The second chair at Masa 3 therefore calls `take(2, 1)`.
          onClick: () => take(table.no - 1, seat),
        },
        el('b', {}, '+'),
        `Loc liber · ${registered ? 'mută-te aici' : 'înscrie-te'}`,
      ),
    );
  // The list must keep the order of `players` and leave out no entry, because the index of a free
  // chair is the seat that gets requested.
  return el(
    'div',
    { class: 'names' },
    el('p', {}, who, free > 0 && ` · ${count(free, 'loc liber', 'locuri libere')}`),
    el('ul', {}, ...table.players.map((each, i) => (each ? player(each, false) : chair(i)))),
  );
}
