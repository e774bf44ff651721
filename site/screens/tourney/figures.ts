/*
 * Builds the stat panes of a lobby and the shortened prize list; both hand back new elements that
 * the caller has to place.
 */
import { el } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { rankBadge } from './parts.ts';
import { count } from './records.ts';

const SHOWN_PRIZES = 5;

export const figure = (
  look: string,
  name: string,
  value: Node | string,
  under: Node | string = '',
) =>
  el(
    'section',
    { class: `pane quiet stat ${look}` },
    el('h3', {}, name),
    el('b', { class: 'value' }, value),
    el('small', {}, under),
  );

/** Lists the highest prizes, and the number of further ones. */
export function topPrizes(list: number[]): HTMLElement[] {
  // With 8 prizes, five are listed and `more` is 3; with five or fewer it is zero or negative, and
  // the closing line is left out.
  const more = list.length - SHOWN_PRIZES;
  const rows = list
    .slice(0, SHOWN_PRIZES)
    .map((prize, i) => el('li', {}, rankBadge(i + 1), el('b', { class: 'number' }, fmt(prize))));
  return [
    el('ol', {}, ...rows),
    ...(more > 0 ? [el('p', {}, `+${count(more, 'loc plătit', 'locuri plătite')}`)] : []),
  ];
}
