/*
 * Shows the two players' plates and adds a count of pieces in hand, on the board and lost. The
 * shared seat code calls `decorate` with a plate, its seat and the state; the first call for a
 * plate builds the extra elements, and later calls just update them. Before there is a game, the
 * full set of pieces counts as in hand.
 */
import { MoaraEngine } from '../../../logic/boards/moara.ts';
import { el, need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { seatOffset, tableSeats } from '../../screens/match/seats.ts';
import type { Plate } from '../../screens/tables/plate.ts';
import { colourOf } from './stones.ts';
import type { MillState } from './types.ts';

const NINE = Array.from({ length: MoaraEngine.PIECES }, (_, nth) => nth);

/** Counts a seat's pieces: in hand, on the board and lost. */
const pieceCounts = ({ game }: MillState, seat: number) => ({
  hand: game?.hand[seat] ?? MoaraEngine.PIECES,
  onBoard: game?.onBoard[seat] ?? 0,
  lost: game?.lost[seat] ?? 0,
});

/**
 * Without a game, a text appears just while the table is waiting. After that the seat's own phase
 * decides, since one player may already fly while the other still moves along the lines.
 */
function phaseLine(seat: number, { phase, game }: MillState): string {
  if (!game) return phase === 'waiting' ? 'AȘTEAPTĂ' : '';
  if (game.phase[seat] === 'place') return `DE AȘEZAT: ${game.hand[seat]}`;
  return game.phase[seat] === 'fly' ? 'ZBOARĂ · 3 PIESE' : 'MUTĂ PE LINII';
}

/** Adds the piece counts to a player's plate; returns a function that updates them. */
function counter({ root }: Plate) {
  // These elements are created once and kept by the returned function, which changes their texts
  // and classes instead of building them again.
  const colour = el('span', {});
  const left = el('b', { class: 'amount' });
  const marks = NINE.map(() => el('i'));
  const row = el('div', { class: 'nine', role: 'img' }, ...marks);
  const legend = ['În mână', 'Pe tablă', 'Pierdute'].map(name => {
    const number = el('b');
    return { number, root: el('span', {}, el('span', {}, name), ' ', number) };
  });
  root.append(
    el(
      'div',
      { class: 'left' },
      el('i'),
      el('p', {}, colour, el('span', {}, 'Piese rămase:')),
      left,
    ),
    row,
    el('p', { class: 'legend' }, ...legend.map(each => each.root)),
  );
  return (seat: number, S: MillState) => {
    const { hand, onBoard, lost } = pieceCounts(S, seat);
    // Until a game says who has white, seat 0 is shown as white.
    const own = colourOf(seat, S.game?.white ?? 0);
    root.classList.toggle('b', own === 'b');
    root.classList.toggle('flies', S.game?.phase[seat] === 'fly');
    setText(colour, own === 'w' ? 'Albe' : 'Negre');
    setText(left, hand + onBoard);
    for (const [nth, mark] of marks.entries()) {
      // The marks fill up in a fixed order: with 2 in hand, 4 on the board and 3 lost, marks 0 and
      // 1 are `hand`, 2 to 5 are `on` and 6 to 8 are `lost`.
      mark.className = nth < hand ? 'hand' : nth < hand + onBoard ? 'on' : 'lost';
    }
    row.setAttribute('aria-label', `${hand} în mână, ${onBoard} pe tablă, ${lost} pierdute`);
    for (const [i, count] of [hand, onBoard, lost].entries()) setText(legend[i].number, count);
  };
}

export function playerPlates() {
  const counters = new WeakMap<Plate, ReturnType<typeof counter>>();
  return tableSeats<MillState>({
    host: need('stage'),
    platePositions: {
      2: [
        [128, 214],
        [1396, 214],
      ],
    },
    line: phaseLine,
    decorate(plate, seat, S) {
      // The id follows the seat's offset in this state rather than the seat number, so it is set
      // again at each call.
      plate.root.id = `plate${seatOffset(seat, S)}`;
      // Calling `counter` twice for a plate would append its rows twice. The weak map prevents
      // that without keeping discarded plates in memory.
      const count = counters.get(plate) ?? counter(plate);
      counters.set(plate, count);
      count(seat, S);
    },
  });
}
