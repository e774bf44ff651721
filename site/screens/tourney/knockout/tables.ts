/*
 * Shows the tables of a tournament as cards that can be filtered, each with its state, its players
 * and at most one button below them. `showTables` filters and sorts the tables, then builds a card
 * for each; during registration a card offers chairs, later only names. The chosen filter is kept
 * outside the functions, so it outlives the redraw that follows each new info. Once the tournament
 * is done, the champion replaces the cards.
 */
import type { Info, TableEntry, Tournament } from '../../../../logic/portal/tourneys/knockout.ts';
import { el, need } from '../../../base/dom.ts';
import { withEmoji } from '../../../base/emoji.ts';
import { fmt } from '../../../base/text.ts';
import { championBox, showFilter } from '../parts.ts';
import { count, occupied, seatOf } from '../records.ts';
import type { RegistrationActions } from './action.ts';
import { KT, tablePage } from './addresses.ts';
import { chairs, names } from './names.ts';

export interface SeatActions extends RegistrationActions {
  take(table: number, seat: number): void;
}

/**
 * Each filter pairs its label with a test. Waiting tables have no filter of their own and appear
 * under "all" or, if the player sits there, "mine". `satisfies` checks the shape while keeping the
 * keys literal, so that `Filter` can be derived from them.
 */
const FILTERS = {
  all: ['Toate mesele', () => true],
  hand: ['În joc', ({ status }: TableEntry) => status === 'play'],
  done: ['Terminate', ({ status }: TableEntry) => status === 'done'],
  mine: ['Masa mea', (table: TableEntry) => seatOf(table) !== undefined],
} as const satisfies Record<string, readonly [string, (table: TableEntry) => boolean]>;

type Filter = keyof typeof FILTERS;
let filter: Filter = 'all';

const tableName = ({ round, roundName, no }: TableEntry, rounds: string[]): string => {
  if (round === rounds.length - 1) return 'Masa finală';
  return round === 0 ? `Masa ${no}` : `${roundName} ${no}`;
};

/**
 * Returns the text of the badge and the class that colours it. During registration only seats
 * matter; afterwards the status of the table decides.
 */
function badge(table: TableEntry, { seats }: Info, registering: boolean): [string, string] {
  const mine = seatOf(table) !== undefined;
  if (registering) {
    // With 4 seats and 3 of them occupied, the badge reports 1 free. The player's own table is
    // named as such even if it has free seats.
    const free = seats - occupied(table).length;
    if (mine) return ['Masa ta', 'mine'];
    if (free > 0) return [count(free, 'loc liber', 'locuri libere'), 'good'];
    // A table filled up partly by computer players is still presented as having places; only one
    // without them is marked as full.
    return occupied(table).some(({ bot }) => bot) ? ['Locuri pentru tine', ''] : ['Plină', 'dim'];
  }
  if (table.status === 'play') return mine ? ['Masa ta · în joc', 'mine'] : ['În joc', 'good'];
  return table.status === 'done' ? ['Terminată', 'dim'] : ['Așteaptă', ''];
}

/**
 * Creates a table's button for registering, playing or watching; returns null if none of these is
 * possible.
 */
function button(
  table: TableEntry,
  info: Info,
  now: Tournament,
  registration: RegistrationActions,
): Node | null {
  const mine = seatOf(table) !== undefined;
  if (now.state === 'reg') {
    if (mine) {
      const label = '✓ Ești înscris la această masă';
      return el('button', { type: 'button', class: 'button small done', disabled: true }, label);
    }
    // Whoever is already entered at another table needs no second entry, but can still move by
    // clicking a free chair.
    if (now.me) return null;
    // Enters without choosing a seat. The pressed button is passed on so that it can be disabled
    // during the request, and it is read here because `currentTarget` is set only while the event
    // is being handled.
    const press = (event: Event): void =>
      registration.register(event.currentTarget as HTMLButtonElement);
    return el(
      'button',
      { type: 'button', class: 'button small', onClick: press },
      'Înscrie-te la turneu',
    );
  }
  if (table.status !== 'play') return null;
  // Players who have given up don't return to their table, but they can still watch it.
  if (now.me?.st === 'play' && mine) {
    return el('a', { class: 'button small', href: tablePage(info) }, 'Mergi la masa ta ›');
  }
  // An id is required for watching: without one, `tablePage` would give the address of the
  // player's own table.
  if (!table.id) return null;
  return el('a', { class: 'button small alt', href: tablePage(info, table.id) }, 'Privește masa');
}

function card(
  table: TableEntry,
  info: Info,
  now: Tournament,
  registration: SeatActions,
): HTMLElement {
  // Decides three things together: the wording of the badge, whether seats can be clicked, and
  // which button may appear.
  const registering = now.state === 'reg';
  const [state, look] = badge(table, info, registering);
  const name = tableName(table, info.rounds);
  const final = table.round === info.rounds.length - 1;
  const facts = `${info.label} · ${table.roundName} · Jucători: ${occupied(table).length} / ${info.seats}`;
  const mine = seatOf(table) !== undefined;
  return el(
    'article',
    { class: `pane quiet table ${mine ? 'mine' : ''} ${table.status}` },
    KT.art && el('img', { src: KT.art, alt: '', loading: 'lazy' }),
    el(
      'header',
      {},
      el('h3', { class: 'title' }, ...(final ? withEmoji('👑 ') : []), name),
      el('span', { class: `standing ${look}` }, state),
      el('p', {}, facts),
    ),
    registering ? chairs(table, now.me !== null, registration.take) : names(table),
    button(table, info, now, registration),
  );
}

/**
 * Running tables have no entry and so add 0. A running table 3 of round 1 weighs 10000 + 0 - 100 +
 * 3 = 9903, a waiting table 2 of round 0 weighs 11002, and the lower weight comes first. The steps
 * keep the groups apart only while table numbers stay below 100 and there are few rounds.
 */
const WEIGHTS: Record<string, number> = { wait: 1000, done: 2000 };
/**
 * Sort key of a table: the player's own table first, then running, waiting and finished ones; later
 * rounds before earlier ones.
 */
const weight = (table: TableEntry): number =>
  (seatOf(table) ? 0 : 10_000) + (WEIGHTS[table.status] ?? 0) - 100 * table.round + table.no;

export function showTables(info: Info, registration: SeatActions): void {
  const { current: now } = info;
  // The list is empty without a tournament and after its end, so cards are built only when `now`
  // exists; the `now!` below relies on that.
  const tables = now && now.state !== 'done' ? now.tables : [];
  const names = (Object.keys(FILTERS) as Filter[]).map((id): [Filter, string] => {
    // Counts cover all tables, not just those that the chosen filter shows.
    const [name, fits] = FILTERS[id];
    return [id, `${name} (${tables.filter(fits).length})`];
  });
  // Choosing a filter draws again from the same info, so the change is visible without a new reply
  // from the server.
  showFilter(names, filter, next => {
    filter = next;
    showTables(info, registration);
  });
  const [, fits] = FILTERS[filter];
  // `filter` makes a new array, so sorting in place leaves the order of `now.tables` untouched.
  const shown = tables.filter(fits).sort((a, b) => weight(a) - weight(b));
  need('tTables').replaceChildren(
    ...(now?.state === 'done'
      ? [championBox(now.winner, `${now.entrants} jucători · premiu ${fmt(now.pool)} puncte`)]
      : []),
    ...shown.map(table => card(table, info, now!, registration)),
  );
}
