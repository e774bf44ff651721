/*
 * Draws the list of tournament tables with its filter and sort order. A state becomes a list of
 * cards, each pairing a finished element with the values used for choosing and ordering it:
 * planned or assigned tables during registration, real ones during play, none otherwise.
 * showTables then filters, sorts and inserts these elements, and repeats only that step when the
 * player changes the filter or the order. The chosen filter is kept in the module, and the order
 * in the page's select element.
 */
import type {
  Evening,
  EveningTable,
  TourneyPlayer,
} from '../../../logic/portal/tourneys/evening.ts';
import { el, need } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { championBox, showFilter } from '../../screens/tourney/parts.ts';
import { count, occupied, seatOf } from '../../screens/tourney/records.ts';
import type { TourneyActions } from './action.ts';
import { tablePage } from './addresses.ts';
import { names, seatMap } from './seats.ts';

export interface TableActions extends TourneyActions {
  /**
   * Both numbers count from 0; the labels on the page add 1.
   */
  take(table: number, seat: number): void;
}

/** A table on the page, with the values by which the list is filtered and sorted. */
interface Card {
  no: number;
  players: number;
  chips: number;
  hand: boolean;
  /**
   * During registration this is also true for a full table with computer players.
   */
  free: boolean;
  final: boolean;
  mine: boolean;
  shown: HTMLElement;
}

const FILTERS = {
  all: ['Toate mesele', () => true],
  hand: ['În joc', ({ hand }: Card) => hand],
  free: ['Locuri libere', ({ free }: Card) => free],
  final: ['Masa finală', ({ final }: Card) => final],
} as const satisfies Record<string, readonly [string, (card: Card) => boolean]>;
type Filter = keyof typeof FILTERS;

/**
 * The list is sorted by ascending result, so the minus sign puts the largest number first. The
 * values of the select element must be keys of this record, because its type accepts any string
 * and a missing function would fail during sorting.
 */
const SORTS: Record<string, (card: Card) => number> = {
  std: ({ no }) => no,
  players: ({ players }) => -players,
  chips: ({ chips }) => -chips,
};

/** Sorts the final table after all others. */
const LAST = 99;

/**
 * Kept outside showTables, so the player's choice survives the redraw that comes with each new
 * state.
 */
let filter: Filter = 'all';

interface Face {
  title: string;
  /**
   * The look is a CSS class added next to 'standing'; it may be empty.
   */
  badge: [text: string, look: string];
  blinds: string;
  players: string;
  parts: (Node | null)[];
}

const faceOf = ({ title, badge: [text, look], blinds, players, parts }: Face, mine = false) =>
  el(
    'article',
    { class: `pane quiet table ${mine ? 'mine' : ''}` },
    el(
      'header',
      {},
      el('h3', { class: 'title' }, title),
      el('span', { class: `standing ${look}` }, text),
      el('p', {}, "Texas Hold'em · Poker România"),
      el('p', {}, `Blind: ${blinds} · Jucători: ${players}`),
    ),
    ...parts,
  );

const blindsText = ({ blinds }: Evening): string =>
  blinds ? `${fmt(blinds[0])} / ${fmt(blinds[1])}` : '–';

/**
 * Without press the button is disabled and serves as a label, as on the viewer's own table.
 */
const button = (text: string, look: string, press?: (button: HTMLButtonElement) => void) =>
  el(
    'button',
    {
      type: 'button',
      class: `button small ${look}`,
      disabled: !press,
      // The browser clears currentTarget once the event has been handled, so the element is passed
      // on right away.
      onClick: (event: Event) => press?.(event.currentTarget as HTMLButtonElement),
    },
    text,
  );

/**
 * Returns the tables at the start of the tournament. Before the seats are assigned, only the
 * expected number of players at each table is known.
 */
function startingTables(now: Evening): { players: (TourneyPlayer | null)[]; taken: number }[] {
  const { tables, planned, seats } = now;
  // Assigned tables take precedence over the plan, and taken then counts the people and computer
  // players really seated.
  if (tables.length > 0) {
    return tables.map(table => {
      const players = table.players.slice(0, seats);
      return { players, taken: occupied({ players }).length };
    });
  }
  const { tables: amount = 0, players = 0 } = planned ?? {};
  // The number is rounded up, so the last table may get fewer: 16 players at 3 tables give 6, 6
  // and 4. Without a plan the amount is 0 and the list is empty.
  const each = Math.ceil(players / amount);
  // The seats stay null because nobody is assigned yet. They are therefore drawn as free, while
  // taken carries the expected number.
  return Array.from({ length: amount }, (_, i) => ({
    players: Array.from({ length: seats }, () => null),
    taken: Math.min(each, players - each * i),
  }));
}

function startingCards(now: Evening, actions: TableActions): Card[] {
  const { seats, me } = now;
  const cards = startingTables(now).map(({ players, taken }, i): Card => {
    const mine = seatOf({ players }) !== undefined;
    const empty = players.filter(player => !player).length;
    const bots = players.some(player => player?.bot);
    // The order of the cases matters: the viewer's own table wins over free seats, and free seats
    // over computer players. With 3 seats, three computer players give 'Locuri pentru tine' and
    // three people give 'Plină'.
    const badge: Face['badge'] = mine
      ? ['Masa ta', 'mine']
      : empty > 0
        ? [count(empty, 'loc liber', 'locuri libere'), 'good']
        : bots
          ? ['Locuri pentru tine', '']
          : ['Plină', 'dim'];
    // A viewer registered at another table gets no button here, but can still move by pressing a
    // free seat in the picture.
    const enter = mine
      ? button('✓ Ești înscris la această masă', 'done')
      : me
        ? null
        : button('Înscrie-te la turneu', '', actions.register);
    const face: Face = {
      title: `Masa ${i + 1}`,
      badge,
      blinds: blindsText(now),
      players: `${taken} / ${seats} la start`,
      parts: [
        seatMap(players, { table: i, registered: Boolean(me), take: actions.take }),
        names(players, true),
        enter,
      ],
    };
    // Chips are 0 on all cards before the start. Sorting by them therefore keeps the order of the
    // list, apart from the viewer's table, because the sort is stable.
    return {
      no: i + 1,
      players: taken,
      chips: 0,
      hand: false,
      final: false,
      mine,
      free: empty > 0 || bots,
      shown: faceOf(face, mine),
    };
  });
  // The final table has no players yet, so its card is made of empty seats. No choice is passed to
  // seatMap, so these seats can't be pressed.
  const nobody = Array.from({ length: seats }, () => null);
  const final: Face = {
    title: 'Masa finală',
    badge: ['Se deschide la final', 'dim'],
    blinds: 'crește pe parcurs',
    players: `0 / ${seats}`,
    parts: [seatMap(nobody), button(`Cei mai buni ${seats} jucători`, 'alt')],
  };
  return [
    ...cards,
    {
      no: LAST,
      players: 0,
      chips: 0,
      hand: false,
      free: false,
      final: true,
      mine: false,
      shown: faceOf(final),
    },
  ];
}

/** Returns all seats of a table, including the free ones that the game server leaves out. */
export const playersBySeat = ({ players, seats }: EveningTable): (TourneyPlayer | null)[] =>
  Array.from({ length: Math.max(seats, players.length) }, (_, i) => players[i] ?? null);

/**
 * Builds the card of a table in play. The picture gets the list padded with free seats, while the
 * counts use only the occupied ones.
 */
function playedCard(table: EveningTable, now: Evening): Card {
  const players = playersBySeat(table);
  const seated = occupied(table);
  // A table whose name contains 'final', in capitals or not, is treated as the final one even if
  // the state doesn't say so.
  const final = now.final === true || /final/i.test(table.name);
  const mine = seatOf(table) !== undefined;
  // The viewer's own table keeps its badge even in the final. Between hands, a table with fewer
  // than two players is shown as being reorganised.
  const badge: Face['badge'] = mine
    ? ['Masa ta', 'mine']
    : final
      ? ['Masa finală', 'mine']
      : table.hand
        ? ['În joc', 'good']
        : [seated.length < 2 ? 'Se reorganizează' : 'Între mâini', ''];
  const face: Face = {
    title: final ? 'Masa finală' : table.name,
    badge,
    blinds: blindsText(now),
    players: `${seated.length} / ${table.seats}`,
    parts: [
      seatMap(players),
      names(players),
      el(
        'a',
        { class: `button small ${mine ? '' : 'alt'}`, href: tablePage(table.id) },
        mine ? 'Mergi la masa ta ›' : 'Privește masa',
      ),
    ],
  };
  // Unknown chips count as 0 in the sum. With 7 of 9 seats occupied, the table passes the filter
  // for free seats.
  return {
    no: table.no,
    players: seated.length,
    hand: table.hand,
    final,
    mine,
    chips: seated.reduce((sum, { chips = 0 }) => sum + chips, 0),
    free: seated.length < table.seats,
    shown: faceOf(face, mine),
  };
}

/**
 * Without an evening, or in a state other than registration and play, the list is empty.
 */
function cardsOf(now: Evening | undefined, actions: TableActions): Card[] {
  if (now?.state === 'reg') return startingCards(now, actions);
  return now?.state === 'run' ? now.tables.map(table => playedCard(table, now)) : [];
}

export function showTables(now: Evening | undefined, actions: TableActions): void {
  const cards = cardsOf(now, actions);
  const order = need<HTMLSelectElement>('tSort');
  // Reuses the elements built above, so a new filter or order changes only which cards are
  // inserted and where. The counts beside the filter names cover all cards, not just those shown.
  const show = (): void => {
    const names = (Object.keys(FILTERS) as Filter[]).map((id): [Filter, string] => {
      const [name, fits] = FILTERS[id];
      return [id, `${name} (${cards.filter(fits).length})`];
    });
    showFilter(names, filter, next => {
      filter = next;
      show();
    });
    const [, fits] = FILTERS[filter];
    const key = SORTS[order.value];
    // The filter comes first, so it can hide even the viewer's table. If that table passes, the
    // difference of mine is 1 or -1 and decides before the key is consulted. Since filter returns
    // a new array, sorting leaves cards as it was.
    const shown = cards
      .filter(fits)
      .sort((a, b) => Number(b.mine) - Number(a.mine) || key(a) - key(b));
    need('tTables').replaceChildren(...shown.map(card => card.shown));
    // At the end there are no cards, so the champion's box stands alone.
    if (now?.state !== 'done') return;
    const line = `${now.registered} jucători · premiu ${fmt(now.pool)} puncte`;
    need('tTables').append(championBox(now.winner, line));
  };
  // Assigning the handler replaces the one from the previous call. An added listener would stay
  // and draw outdated cards as well.
  order.onchange = show;
  show();
}
