/*
 * Fills the element 'finala' with two cards, one for the final table and one for the prizes. The
 * state of the evening picks one of three wordings: ended, in play or still to come. The table
 * picture and its link are built only while the final is in play, and without an evening the
 * element is emptied.
 */
import type { Evening } from '../../../logic/portal/tourneys/evening.ts';
import { el, need } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { winnerName } from '../../screens/tourney/evening.ts';
import { prizeCard } from '../../screens/tourney/prizes.ts';
import { seatOf } from '../../screens/tourney/records.ts';
import { tablePage } from './addresses.ts';
import { seatMap } from './seats.ts';
import { playersBySeat } from './tables.ts';

function finalCard(now: Evening): HTMLElement {
  const playing = now.state === 'run' && now.final === true;
  const done = now.state === 'done';
  // The first table is taken as the final one. Outside the final, table stays undefined, so
  // neither the picture nor the link is built.
  const [table] = playing ? now.tables : [];
  const mine = table && seatOf(table) !== undefined;
  return el(
    'section',
    { class: 'pane quiet' },
    el(
      'h2',
      { class: 'title' },
      done ? 'Finala s-a încheiat' : playing ? 'Masa finală e în joc' : 'Masa finală',
    ),
    el(
      'p',
      {},
      done
        ? `Campion: ${winnerName(now)}`
        : playing
          ? 'Au rămas cei mai buni jucători ai serii.'
          : `Se deschide când rămân ${now.seats} jucători în turneu.`,
    ),
    table && seatMap(playersBySeat(table)),
    table &&
      el(
        'a',
        { class: `button ${mine ? '' : 'alt'}`, href: tablePage(table.id) },
        mine ? 'Mergi la masa ta ›' : 'Privește finala',
      ),
  );
}

export function showFinal(now: Evening | undefined): void {
  if (!now) return need('finala').replaceChildren();
  // The note stays until the pool exceeds the guarantee: with 5000 guaranteed, a pool of 5000 has
  // it and 5001 doesn't.
  const guaranteed = now.guarantee > 0 && now.pool <= now.guarantee ? ' (garantat)' : '';
  const fund = `Fond total: ${fmt(now.pool)} puncte${guaranteed}.`;
  need('finala').replaceChildren(finalCard(now), prizeCard(now.state === 'reg', fund, now.prizes));
}
