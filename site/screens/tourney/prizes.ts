import { el } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { rankBadge } from './parts.ts';

/** Lists the prize of each rank. During registration the amounts are estimates. */
export const prizeCard = (estimate: boolean, fund: string, prizes: number[]): HTMLElement =>
  el(
    'section',
    { class: 'pane quiet' },
    el('h2', { class: 'title' }, `Premiile${estimate ? ' (estimate)' : ''}`),
    el('p', {}, fund),
    prizes.length === 0
      ? el('p', {}, 'Fără premii la acest turneu.')
      : el(
          'ol',
          { class: 'prizeRows' },
          ...prizes.map((prize, i) =>
            el(
              'li',
              {},
              rankBadge(i + 1),
              el('span', {}, `Locul ${i + 1}`),
              el('b', { class: 'number' }, `${fmt(prize)} puncte`),
            ),
          ),
        ),
  );
