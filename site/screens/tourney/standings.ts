import type { Standing } from '../../../logic/portal/tourneys/evening.ts';
import { el } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { rankBadge } from './parts.ts';

/** Lists prizes, each with its rank. */
export const prizeBadges = (prizes: number[]): HTMLElement =>
  el(
    'ol',
    { class: 'badges' },
    ...prizes.map((prize, i) =>
      el('li', {}, rankBadge(i + 1), el('b', { class: 'number' }, fmt(prize))),
    ),
  );

/** Draws a ranking as a table; the headings are those for rank, player, chips, table and prize. */
export function standingsTable(rows: Standing[], headings: string[]): HTMLElement {
  const own = VeskProfile.user()?.id;
  const line = ({ place, name, uid, chips, out, table, prize }: Standing): HTMLElement =>
    el(
      'tr',
      { class: `${uid !== undefined && uid === own ? 'me' : ''} ${out ? 'out' : ''}` },
      el('td', {}, rankBadge(place)),
      el('td', { 'data-noi18n': true }, name),
      el('td', {}, out ? 'eliminat' : fmt(chips)),
      el('td', {}, table),
      el('td', {}, prize ? fmt(prize) : ''),
    );
  return el(
    'table',
    { class: 'standings' },
    el('thead', {}, el('tr', {}, ...headings.map(name => el('th', {}, name)))),
    el('tbody', {}, ...rows.map(line)),
  );
}
