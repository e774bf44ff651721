import { el } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { friendSet, isFriend, peopleHTML } from '../../player/friends.ts';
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
export interface ListContent<Line> {
  /** Text shown instead of the tables while the game is switched off. */
  closed: string;
  /** Text at the bottom of the window. */
  note: string;
  /** Text at the bottom of the window in demo mode. */
  demoNote?: string;
  /**
   * Returns whether a table belongs to this page. Without this function, all tables of the game do.
   */
  belongsToPage?(line: Line): boolean;
  title?(line: Line): string;
  /** Returns the table's stakes and a label that explains the figure. */
  stakes(line: Line): [sum: string, meaning: string];
  /** Returns further information about the table, shown above its button. */
  facts(line: Line): (Node | false)[];
  /** Adds elements that only some of the game's tables have. */
  decorate?(card: HTMLElement, line: Line): void;
  /** Called after the list has been drawn. */
  drawn?(): void;
}

interface Options<Line> {
  net: Pick<CasinoNet<unknown, Line>, 'lobby' | 'on'>;
  face: ListContent<Line>;
  atTable(): boolean;
  /**
   * Called when the player chooses a table; `seatedAt` is the table where the player already has a
   * seat.
   */
  choose(id: string, seatedAt: string | null): void;
  home(): void;
}

/** Controls the window that lists the tables of a casino game. */
export function tableList<Line extends AnyRow>({ net, face, choose, ...rest }: Options<Line>) {
  const isHere = (line: Line): boolean => face.belongsToPage?.(line) ?? true;
  const card = (line: Line, seatedAt: string | null): HTMLElement => {
    const mine = seatedAt === line.id;
    const who = el('p', { class: 'people', 'data-noi18n': true });
    who.innerHTML = peopleHTML(line.people);
    const [sum, meaning] = face.stakes(line);
    const card = el(
      'article',
      { class: `tcard pane${line.people.some(isFriend) ? ' hasfr' : ''}${mine ? ' mine' : ''}` },
      line.running && el('span', { class: 'tag good live' }, 'LIVE'),
      fitLine(el('h3', { class: 'title', id: `name-${line.id}` }, face.title?.(line) ?? line.name)),
      who,
      el('b', { class: 'amount' }, sum),
      el('small', { class: 'label' }, meaning),
      ...face.facts(line),
      el(
        'button',
        {
          type: 'button',
          ...namedBy(line.id),
          class: 'button gold',
          dataset: { t: line.id },
          onclick: () => choose(line.id, seatedAt),
        },
        mine ? 'ÎNAPOI LA MASĂ' : seatedAt ? 'PRIVEȘTE' : 'JOACĂ',
      ),
    );
    face.decorate?.(card, line);
    return card;
  };

  const { closed, note, demoNote = 'Mod demo: joci singur, pe acest dispozitiv.' } = face;
  const list = listWindow<Line, CasinoList<Line>>({
    ...rest,
    on: net.on,
    read: net.lobby,
    timesClosed: closed,
    note,
    demoNote,
    drawn: face.drawn,
    friends: friendSet,
    toSeat({ tables, seatedAt }) {
      if (seatedAt !== null && tables.some(line => line.id === seatedAt && isHere(line)))
        choose(seatedAt, seatedAt);
    },
    cards: ({ tables, seatedAt }) => tables.filter(isHere).map(line => card(line, seatedAt)),
  });
  return { ...list, read: net.lobby };
}
