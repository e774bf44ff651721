import { el } from '../base/dom.ts';

type Content = Node | string | false | null | undefined;

/** Returns a card with a title. `side` is a short text at the right end of the title's line. */
export const card = (title: string, side: string, ...content: Content[]): HTMLElement =>
  el(
    'section',
    { class: 'pane quiet card' },
    el('header', {}, el('h2', { class: 'label' }, title), side && el('span', {}, side)),
    ...content,
  );

export const progressBar = (label: string, value: number): HTMLElement =>
  el('div', {
    class: 'progress',
    role: 'progressbar',
    'aria-label': label,
    'aria-valuenow': value,
    style: `--at:${value}%`,
  });

/** Returns a table. `minor` contains the indexes of columns that are hidden on narrow screens. */
export const table = (heads: string[], rows: HTMLElement[], minor: number[] = []): HTMLElement => {
  const made = el(
    'table',
    {},
    el('thead', {}, el('tr', {}, ...heads.map(head => el('th', { scope: 'col' }, head)))),
    el('tbody', {}, ...rows),
  );
  for (const row of made.rows) for (const at of minor) row.cells[at]?.classList.add('minor');
  return made;
};

export const row = (cells: Content[], marked = false): HTMLElement =>
  el('tr', { class: marked && 'mine' }, ...cells.map(cell => el('td', {}, cell)));

export const name = (text: string): HTMLElement => el('b', { 'data-noi18n': true }, text);

export const gain = (text: string): HTMLElement => el('b', { class: 'gain' }, `+${text}`);

export const note = (text: string): HTMLElement => el('p', { class: 'note' }, text);
