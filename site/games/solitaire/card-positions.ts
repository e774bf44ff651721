import {
  COLUMNS,
  FOUNDATIONS,
  type PileCard,
  type PileId,
  pileOf,
  type Solitaire,
} from '../../../logic/cards/solitaire.ts';
import type { Point } from '../../screens/cards/flight.ts';

// Positions of all cards, in stage pixels. The picture of the desk shows the piles at the same
// positions.

export const CARD = { w: 168, h: 237 };
const FAN = 40;
const STEP = 46;
const NARROW = 22;
const LOWEST = 1074;

const X: Record<PileId, number> = {
  stock: 327,
  waste: 539,
  f0: 884,
  f1: 1076,
  f2: 1268,
  f3: 1461,
  t0: 287,
  t1: 488,
  t2: 690,
  t3: 894,
  t4: 1095,
  t5: 1298,
  t6: 1503,
};
const Y: Record<string, number> = { s: 218, w: 218, f: 215, t: 510 };

export const spotOf = (pile: PileId): Point => ({ x: X[pile], y: Y[pile[0]] });

export interface CardPosition {
  x: number;
  y: number;
  z: number;
  up: boolean;
  pile: PileId;
  /** Height of the part that the next card in the column leaves visible. */
  free: number;
}

const within = (least: number, step: number, most: number) => Math.min(Math.max(step, least), most);

/**
 * Returns how far the next card lies below a face-up and below a face-down card. In long columns,
 * the cards lie closer together.
 */
function stepsOf(column: PileCard[]): { up: number; down: number } {
  const open = column.filter(({ up }) => up).length;
  const hidden = column.length - open;
  if (open < 2) return { up: STEP, down: NARROW };
  const freeHeight = LOWEST - Y.t - CARD.h;
  const up = within(NARROW, (freeHeight - hidden * NARROW) / (open - 1), STEP);
  if (up > NARROW) return { up, down: NARROW };
  return { up, down: within(10, (freeHeight - (open - 1) * NARROW) / Math.max(hidden, 1), NARROW) };
}

/** Returns for each card how far it lies below the top of its column. */
function tabOffsets(column: PileCard[]): number[] {
  const { up, down } = stepsOf(column);
  let below = 0;
  return column.map(card => {
    const at = below;
    below += card.up ? up : down;
    return at;
  });
}

/** Returns the position of every card; the keys are the cards. */
export function cardPositions(g: Solitaire): Map<string, CardPosition> {
  const positions = new Map<string, CardPosition>();
  const lay = (
    pile: PileId,
    z: number,
    shift: (i: number) => [x: number, y: number],
    free = STEP,
  ) => {
    const { x, y } = spotOf(pile);
    pileOf(g, pile).forEach(({ c, up }, i) => {
      const [dx, dy] = shift(i);
      positions.set(c, { x: x + dx, y: y + dy, z: z + i, up, pile, free });
    });
  };
  lay('stock', 10, i => [-Math.min(i, 24) * 0.35, -Math.min(i, 24) * 0.55]);
  const shown = Math.min(g.waste.length, g.draw === 3 ? 3 : 1);
  lay('waste', 100, i => [Math.max(0, i - (g.waste.length - shown)) * FAN, 0]);
  for (const pile of FOUNDATIONS) lay(pile, 200, () => [0, 0]);
  for (const pile of COLUMNS) {
    const column = pileOf(g, pile);
    const offsets = tabOffsets(column);
    lay(pile, 300, i => [0, offsets[i]], stepsOf(column).up);
  }
  return positions;
}

/** Returns whether a point lies on a card with this upper left corner. */
const covers = (corner: Point, { x, y }: Point): boolean =>
  x >= corner.x && x < corner.x + CARD.w && y >= corner.y && y < corner.y + CARD.h;

export const isStock = (point: Point): boolean => covers(spotOf('stock'), point);

/** Returns the card whose position is at a point, even if another card is just flying over it. */
export function cardAt(positions: Map<string, CardPosition>, point: Point): string | undefined {
  const hit = [...positions].filter(([, position]) => covers(position, point));
  return hit.sort(([, a], [, b]) => b.z - a.z)[0]?.[0];
}

/**
 * Returns the pile onto which a dragged card is dropped: the nearest one that accepts it. `middle`
 * is the centre of the card.
 */
export function dropAt(
  g: Solitaire,
  middle: Point,
  takes: (pile: PileId) => boolean,
): PileId | undefined {
  let best: PileId | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const pile of [...FOUNDATIONS, ...COLUMNS]) {
    const { x, y } = spotOf(pile);
    const last = pile[0] === 't' ? (tabOffsets(pileOf(g, pile)).at(-1) ?? 0) : 0;
    const bottom = y + CARD.h + last;
    const beside = middle.x < x - 40 || middle.x > x + CARD.w + 40;
    if (beside || middle.y < y - 60 || middle.y > bottom + 80 || !takes(pile)) continue;
    const inside = within(y + CARD.h / 2, middle.y, bottom - CARD.h / 2);
    const far = Math.abs(middle.x - x - CARD.w / 2) + Math.abs(middle.y - inside) / 2;
    if (far < least) [best, least] = [pile, far];
  }
  return best;
}
