/*
 * Lists the seats of the table with each player's name and missing count. Rows are created once
 * per seat and then only updated, with a row's position in the array always equal to its seat
 * number.
 */
import { el, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { initial, setText } from '../../base/text.ts';
import { seatColour } from '../../screens/tables/seat-colour.ts';
import type { BingoState } from './types.ts';

/**
 * Creates the parts for both an occupied and a free seat; playerList then hides the ones that
 * don't apply.
 */
function row(seat: number) {
  const badge = el('i', { 'data-noi18n': true, style: `--enamel: ${seatColour(seat)}` });
  const name = fitLine(el('b', { 'data-noi18n': true }));
  const nobody = el('span', {}, 'Loc liber');
  const tag = el('span', { class: 'tag' }, 'TU');
  const left = el('span', { class: 'left' });
  const root = el('li', { 'data-seat': seat }, badge, name, nobody, tag, left);
  return { root, badge, name, nobody, tag, left };
}

const leftText = (count: number): string => (count === 1 ? '1 lipsă!' : `lipsesc ${count}`);

/** Lists the players; those with the fewest missing numbers come first. */
export function playerList() {
  const list = el('ol');
  need('plates').append(el('h2', { class: 'label' }, 'JUCĂTORI'), list);
  let rows: ReturnType<typeof row>[] = [];

  return ({ seats, game, me }: BingoState): void => {
    // Only a change in the number of seats rebuilds the rows; a player who joins or leaves just
    // updates an existing row.
    if (rows.length !== seats.length) {
      rows = seats.map((_, seat) => row(seat));
      list.replaceChildren(...rows.map(({ root }) => root));
    }
    for (const [seat, { root, badge, name, nobody, tag, left }] of rows.entries()) {
      const player = seats[seat];
      const count = game?.best[seat] ?? 0;
      const won = game?.wins.some(win => win.seat === seat) ?? false;
      // Sorts through the CSS order property, so the elements stay in seat order. Before a match
      // every count is 0 and the rows keep that order.
      root.style.order = String(count);
      root.classList.toggle('empty', !player);
      root.classList.toggle('me', seat === me);
      root.classList.toggle('won', won);
      root.classList.toggle('near', count === 1);
      name.hidden = !player;
      nobody.hidden = Boolean(player);
      tag.hidden = seat !== me;
      setText(badge, player ? initial(player.name) : '');
      setText(name, player?.name ?? '');
      // Nothing is shown without a match or a player, and a win takes precedence over the count.
      setText(left, !game || !player ? '' : won ? 'BINGO!' : leftText(count));
    }
  };
}
