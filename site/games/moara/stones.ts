import { MoaraEngine } from '../../../logic/boards/moara.ts';
import { need } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { pieceLayer } from '../../screens/match/pieces.ts';

export const colourOf = (seat: number, white: number): 'w' | 'b' => (seat === white ? 'w' : 'b');

/** Returns the position of a point on the picture of the board. */
export const pointPosition = (point: number): { x: number; y: number } => {
  const [column, row] = MoaraEngine.XY[point];
  return { x: 110.5 + 103.4 * column, y: 83.5 + 103.4 * row };
};

const SIDE = 84;
/**
 * Positions 0 to 23 are the points of the board; 24 is the viewer's bowl on the left, 25 the
 * opponent's.
 */
const FIRST_BOWL = 24;
const BOWLS = [
  { x: -216, y: 628 },
  { x: 1052, y: 628 },
];
/** Number of variants in the picture of a stone. */
const FORMS = 3;

/**
 * Returns the offset of the nth stone in a bowl: seven cover the bottom, the others lie on top of
 * them.
 */
function bowlOffset(nth: number): { x: number; y: number } {
  const far = nth === 0 ? 0 : nth < 7 ? 84 : 40;
  const turn = nth < 7 ? nth * (Math.PI / 3) + 0.3 : nth * Math.PI + 1;
  return { x: far * Math.cos(turn), y: far * Math.sin(turn) };
}

/** Draws the eighteen stones. They lie in the bowls until they are placed. */
export function stoneLayer() {
  let made = 0;
  const layer = pieceLayer({
    host: need('pieces'),
    stacks: true,
    draw(piece, kind) {
      piece.classList.remove('w', 'b');
      piece.classList.add(kind);
      piece.style.setProperty('--form', String(made++ % FORMS));
    },
    at(position, nth) {
      const middle = position < FIRST_BOWL ? pointPosition(position) : BOWLS[position - FIRST_BOWL];
      const off = position < FIRST_BOWL ? { x: 0, y: 0 } : bowlOffset(nth);
      const z = position < FIRST_BOWL ? 20 : 1 + nth;
      return { x: middle.x + off.x - SIDE / 2, y: middle.y + off.y - SIDE / 2, z };
    },
  });

  /** Shows a moving stone above all others and enlarges it slightly, as if it were lifted. */
  const animateLift = (point: number) => {
    if (reducedMotion()) return;
    const low = { zIndex: 40, scale: 1 };
    layer.at(point)?.animate([low, { zIndex: 40, scale: 1.22 }, low], 340);
  };

  return {
    clear: layer.clear,
    take: (point: number) => layer.take(point),
    place(side: number, point: number) {
      layer.move(FIRST_BOWL + side, point);
      animateLift(point);
    },
    move(from: number, to: number) {
      layer.move(from, to);
      animateLift(to);
    },
    /** Makes the stones on the board and in the bowls match the state of the game. */
    match(board: readonly number[], hands: readonly number[], white: number, left: number) {
      const colour = (seat: number) => colourOf(seat, white);
      const bowls = [left, 1 - left].map(seat => Array<string>(hands[seat]).fill(colour(seat)));
      layer.syncTo([...board.map(seat => (seat < 0 ? '' : colour(seat))), ...bowls]);
    },
    mark(name: string, marked: (point: number) => boolean) {
      for (let point = 0; point < FIRST_BOWL; point++) {
        layer.at(point)?.classList.toggle(name, marked(point));
      }
    },
  };
}
