import { TRACK } from '../../../logic/boards/nutesupara/board.ts';
import { el, need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { tableSeats } from '../../screens/match/seats.ts';
import type { Plate } from '../../screens/tables/plate.ts';
import { coloursOf, quarterTurns } from './rotation.ts';
import type { LudoState } from './types.ts';

const COLOURS = ['ROȘU', 'ALBASTRU', 'VERDE', 'GALBEN'];

// Positions of the player plates, clockwise from the upper left corner of the screen.
const PLATES = [
  [40, 215],
  [1460, 215],
  [1460, 805],
  [40, 805],
] as const;
const BUBBLES: [number, number][] = [
  [250, 215],
  [1670, 215],
  [1670, 805],
  [250, 805],
];

type Viewed = Pick<LudoState, 'me' | 'seatsN'>;

/**
 * Returns the corner of the seat's base on the rotated board; the player's plate stands beside it.
 */
const corner = (seat: number, S: Viewed): number =>
  (coloursOf({ seatsN: S.seatsN })[seat] + quarterTurns(S)) % 4;

export const bubbleAt = (seat: number, S: Viewed): [number, number] => BUBBLES[corner(seat, S)];

/** Shows how many of a seat's pawns are home and how many are on the track. */
function progress({ root }: Plate) {
  const pawns = [0, 1, 2, 3].map(() => el('i'));
  const row = el('div', { class: 'home', role: 'img' }, ...pawns);
  const text = el('p', { class: 'way' });
  root.append(row, text);
  return (seat: number, { game }: LudoState) => {
    const home = game?.home[seat] ?? 0;
    const out = game?.pcs[seat].filter(at => at >= 0 && at < TRACK).length ?? 0;
    for (const [nth, pawn] of pawns.entries()) pawn.classList.toggle('on', nth < home);
    row.setAttribute('aria-label', home === 1 ? 'o piesă în casă' : `${home} piese în casă`);
    setText(text, `În casă ${home}/4 · Pe drum ${out}`);
  };
}

export function playerPlates() {
  const shown = new WeakMap<Plate, ReturnType<typeof progress>>();
  return tableSeats<LudoState>({
    host: need('stage'),
    platePositions: (seat, S) => PLATES[corner(seat, S)],
    radius: 70,
    line: (seat, S) => COLOURS[coloursOf(S)[seat]],
    decorate(plate, seat, S) {
      const { root } = plate;
      const wins = S.phase === 'result' && S.result?.winner === seat;
      root.id = `np${seat}`;
      root.dataset.colour = String(coloursOf(S)[seat]);
      root.classList.toggle('wins', wins);
      if (wins) setText(root.querySelector('.tag'), 'CÂȘTIGĂ');
      const show = shown.get(plate) ?? progress(plate);
      shown.set(plate, show);
      show(seat, S);
    },
  });
}
