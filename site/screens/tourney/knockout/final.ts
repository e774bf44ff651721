/*
 * Fills the pane of the final with two cards: one about the final table and one about the prizes.
 * The final is looked up by its round number among the current tables, and its card changes with
 * the state of the tournament and of that table.
 */
import type { Info, TableEntry, Tournament } from '../../../../logic/portal/tourneys/knockout.ts';
import { el, need } from '../../../base/dom.ts';
import { fmt } from '../../../base/text.ts';
import { prizeCard } from '../prizes.ts';
import { seatOf } from '../records.ts';
import { tablePage } from './addresses.ts';
import { names } from './names.ts';

function finalCard(info: Info, now: Tournament, table?: TableEntry): HTMLElement {
  const playing = table?.status === 'play';
  const done = now.state === 'done';
  const title = done ? 'Finala s-a încheiat' : playing ? 'Finala e în joc' : 'Masa finală';
  const text = done
    ? `Campion: ${now.winner?.name ?? '–'}`
    : `La finală ajung ${info.seats} jucători. Câștigătorul ia turneul.`;
  // Being in play is not enough, since the player may still sit at a table of an earlier round;
  // the seat must be at this one.
  const mine = now.me?.st === 'play' && table && seatOf(table);
  // The link to the player's own table needs no id, while watching does. Either link is drawn only
  // while the final is running.
  const way = mine
    ? el('a', { class: 'button', href: tablePage(info) }, 'Mergi la masa ta ›')
    : table?.id &&
      el('a', { class: 'button alt', href: tablePage(info, table.id) }, 'Privește finala');
  return el(
    'section',
    { class: 'pane quiet' },
    el('h2', { class: 'title' }, title),
    el('p', {}, text),
    table && names(table),
    playing && way,
  );
}

export function showFinal(info: Info): void {
  const { current: now, rounds } = info;
  // Stays undefined if no table of the last round is listed; the card then shows its texts without
  // names or a link.
  const table = now?.tables.find(({ round }) => round === rounds.length - 1);
  need('finala').replaceChildren(
    ...(now
      ? [
          finalCard(info, now, table),
          prizeCard(now.state === 'reg', `Fond total: ${fmt(now.pool)} puncte.`, now.prizes),
        ]
      : []),
  );
}
