import { el } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { friendSet, isFriend, peopleHTML } from '../../player/friends.ts';
import { listWindow, namedBy } from '../tables/list-window.ts';
import type { CasinoList, CasinoNet } from './net.ts';

/** What every table tells of itself in the list. */
export interface AnyLine {
  id: string;
  name: string;
  running: boolean;
  people: { uid: string | number; name: string }[];
}

/** What a game's tables look like in the list. */
export interface ListFace<Line> {
  /** Said instead of the tables while the game is switched off. */
  closed: string;
  /** The line at the foot. */
  note: string;
  /** What stands there in demo mode. */
  demoNote?: string;
  /** Which of the namespace's tables belong to this page; all when absent. */
  mine?(line: Line): boolean;
  title?(line: Line): string;
  /** What one plays for, and what the figure means. */
  stakes(line: Line): [sum: string, meaning: string];
  /** Further lines above the button. */
  facts(line: Line): (Node | false)[];
  /** Adds what only some tables of the game have. */
  dress?(card: HTMLElement, line: Line): void;
  /** The list has just been drawn. */
  drawn?(): void;
}

interface Options<Line> {
  net: Pick<CasinoNet<unknown, Line>, 'lobby' | 'on'>;
  face: ListFace<Line>;
  atTable(): boolean;
  /** The player chose a table; who sits somewhere always gets back there. */
  choose(id: string, seatedAt: string | null): void;
  home(): void;
}

/** The window that lists the tables of a game of the house. */
export function tableList<Line extends AnyLine>({ net, face, choose, ...rest }: Options<Line>) {
  const isHere = (line: Line): boolean => face.mine?.(line) ?? true;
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
    face.dress?.(card, line);
    return card;
  };

  const { closed, note, demoNote = 'Mod demo: joci singur, pe acest dispozitiv.' } = face;
  const list = listWindow<Line, CasinoList<Line>>({
    ...rest,
    on: net.on,
    read: net.lobby,
    closed,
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
