import { el } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
import { fitLine } from '../../base/fit.ts';
import { displayName, fmt } from '../../base/text.ts';
import { isFriend } from '../../player/known-friends.ts';
import { plainName } from '../../texts/table-title.ts';
import { namedBy } from '../tables/list-window.ts';
import { seatDots } from '../tables/seat-dots.ts';
import type { MatchList, TableRow } from './types.ts';

interface CardOptions {
  list: MatchList;
  /** Additional text that only this game shows. */
  extra?: string;
  go(id: string): void;
}

/**
 * Builds the card of one table in the list. The quick-seat button reads the CSS classes to choose a
 * table.
 */
export function tableCard(row: TableRow, k: number, { list, extra, go }: CardOptions): HTMLElement {
  const { id, name, seq = k + 1, stake, seats, people = [], waiting = [] } = row;
  const friend = people.some(isFriend);
  const mine = list.seatedAt === id;
  const busy = isBusy(row);
  const state = `${friend ? ' hasfr' : ''}${mine ? ' mine' : ''}`;
  const style = busy && !mine ? 'alt ghost' : 'gold';
  return el(
    'article',
    { class: `tcard pane${state}` },
    el('header', {}, el('b', { class: 'no' }, `Masa ${seq}`), status(row)),
    fitLine(el('h3', { class: 'title', id: `name-${id}` }, plainName(name))),
    el(
      'p',
      { class: 'stake' },
      el('b', { class: 'amount' }, fmt(stake)),
      el('small', {}, `MIZA · câștigătorul ia ${fmt(stake * seats)}`),
    ),
    extra && el('p', { class: 'extra' }, extra),
    el('div', { class: 'at' }, seatDots(row), el('div', { class: 'people' }, ...chips(row))),
    el('p', { class: 'queue' }, ...queue(row.queue ?? 0, waiting)),
    el(
      'button',
      {
        type: 'button',
        ...namedBy(id),
        class: `button ${style}`,
        dataset: { t: id },
        onClick: () => go(id),
      },
      label(id, list, busy, friend),
    ),
  );
}

const isBusy = ({ running, phase, taken, seats, queue }: TableRow): boolean =>
  running || phase === 'result' || taken >= seats || Boolean(queue);

function status({ running, phase, taken }: TableRow): HTMLElement {
  if (running) return el('span', { class: 'tag bad' }, '● ÎN JOC');
  if (phase === 'result') return el('span', { class: 'tag' }, '● SE TERMINĂ');
  if (taken > 0) return el('span', { class: 'tag' }, '● ÎNCEPE CURÂND');
  return el('span', { class: 'tag good' }, '● LIBERĂ');
}

const star = (name: string): HTMLElement =>
  el('span', { class: 'tag friend', 'data-noi18n': true }, `★ ${name}`);

function chips({ people = [], players }: TableRow): (Node | false)[] {
  if (people.length === 0) return [players === 0 && el('span', {}, 'Niciun jucător încă')];
  const friends = people.filter(isFriend);
  const others = people.length - friends.length;
  const word = others === 1 ? 'jucător' : 'jucători';
  const count = `${friends.length > 0 ? '+' : ''}${others} ${word}`;
  return [
    ...friends.map(({ name }) => star(name)),
    others > 0 && el('span', { class: 'tag' }, count),
  ];
}

function queue(waits: number, waiting: NonNullable<TableRow['waiting']>): (Node | string)[] {
  if (waits === 0) return [];
  const names = waiting.filter(isFriend).map(({ name }) => `★ ${displayName(name)}`);
  const people = names.length > 0 && el('span', { 'data-noi18n': true }, ` · ${names.join(', ')}`);
  return [...withEmoji(`⏳ ${waits} așteaptă un loc`), ...(people ? [people] : [])];
}

function label(id: string, list: MatchList, busy: boolean, friend: boolean): string {
  if (list.seatedAt === id) return 'ÎNAPOI LA MASĂ';
  if (list.queuedAt === id) return 'AȘTEPȚI UN LOC';
  if (list.seatedAt) return 'PRIVEȘTE';
  if (busy) return friend ? 'LA PRIETEN · AȘTEAPTĂ LOC' : 'AȘTEAPTĂ UN LOC';
  return friend ? 'JOACĂ CU PRIETENUL' : 'JOACĂ';
}
