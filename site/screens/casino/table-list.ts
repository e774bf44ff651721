import { el } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { friendSet, isFriend, peopleHTML } from '../../player/known-friends.ts';
import { listWindow, namedBy } from '../tables/list-window.ts';
import type { CasinoList, CasinoNet } from './net.ts';

/** Data that every table has in the table list. */
export interface AnyRow {
  id: string;
  name: string;
  running: boolean;
  people: { uid: string | number; name: string }[];
}

/** Describes how the tables of a game are shown in the table list. */
export interface ListContent<Row> {
  /** Text shown instead of the tables while the game is switched off. */
  closed: string;
  /** Text at the bottom of the window. */
  note: string;
  /** Text at the bottom of the window in demo mode. */
  demoNote?: string;
  /**
   * Returns whether a table belongs to this page. Without this function, all tables of the game do.
   */
  belongsToPage?(row: Row): boolean;
  title?(row: Row): string;
  /** Returns the table's stakes and a label that explains the figure. */
  stakes(row: Row): [sum: string, meaning: string];
  /** Returns further information about the table, shown above its button. */
  details(row: Row): (Node | false)[];
  /** Adds elements that only some of the game's tables have. */
  decorate?(card: HTMLElement, row: Row): void;
  /** Called after the list has been drawn. */
  drawn?(): void;
}

interface Options<Row> {
  net: Pick<CasinoNet<unknown, Row>, 'lobby' | 'on'>;
  face: ListContent<Row>;
  atTable(): boolean;
  /**
   * Called when the player chooses a table; `seatedAt` is the table where the player already has a
   * seat.
   */
  choose(id: string, seatedAt: string | null): void;
}

/** Controls the window that lists the tables of a casino game. */
export function tableList<Row extends AnyRow>({ net, face, choose, ...rest }: Options<Row>) {
  const isHere = (row: Row): boolean => face.belongsToPage?.(row) ?? true;
  const card = (row: Row, seatedAt: string | null): HTMLElement => {
    const mine = seatedAt === row.id;
    const who = el('p', { class: 'people', 'data-noi18n': true });
    who.innerHTML = peopleHTML(row.people);
    const [sum, meaning] = face.stakes(row);
    const card = el(
      'article',
      { class: `tcard pane${row.people.some(isFriend) ? ' hasfr' : ''}${mine ? ' mine' : ''}` },
      row.running && el('span', { class: 'tag good live' }, 'LIVE'),
      fitLine(el('h3', { class: 'title', id: `name-${row.id}` }, face.title?.(row) ?? row.name)),
      who,
      el('b', { class: 'amount' }, sum),
      el('small', { class: 'label' }, meaning),
      ...face.details(row),
      el(
        'button',
        {
          type: 'button',
          ...namedBy(row.id),
          class: 'button gold',
          dataset: { t: row.id },
          onclick: () => choose(row.id, seatedAt),
        },
        mine ? 'ÎNAPOI LA MASĂ' : seatedAt ? 'PRIVEȘTE' : 'JOACĂ',
      ),
    );
    face.decorate?.(card, row);
    return card;
  };

  const { closed, note, demoNote = 'Mod demo: joci singur, pe acest dispozitiv.' } = face;
  const list = listWindow<Row, CasinoList<Row>>({
    ...rest,
    on: net.on,
    read: net.lobby,
    closed,
    note,
    demoNote,
    drawn: face.drawn,
    friends: friendSet,
    toSeat({ tables, seatedAt }) {
      if (seatedAt !== null && tables.some(row => row.id === seatedAt && isHere(row)))
        choose(seatedAt, seatedAt);
    },
    cards: ({ tables, seatedAt }) => tables.filter(isHere).map(row => card(row, seatedAt)),
  });
  return { ...list, read: net.lobby };
}
