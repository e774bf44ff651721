/*
 * Holds the rules of the planes duel, in which both players first place their planes and then
 * shoot at each other's grid. The shared duel code handles an action and calls back here to check
 * a layout or resolve a shot. Planes are stored as a corner, row and column, plus a direction, and
 * their cells are worked out when needed. A table of all placements that fit the grid serves both
 * random layouts and the computer's aim.
 */
import { type Rnd, randomInt } from '../base/chance.ts';
import type { Action, Game, MatchPlayer, Reply } from '../match/game.ts';
import {
  applyAction,
  botDelay,
  current,
  type Duel,
  N,
  newDuel,
  over,
  type Pair,
  type Placement,
  pickCell,
  readPlacement,
  type ShotGrid,
  turnMs,
} from './duel.ts';

// Planes, a variant of battleship: each player hides three planes, and only a hit on its head
// shoots a plane down.

const PLANES = 3;
/**
 * Cells of a plane that points up, in a box of 4 rows and 5 columns: [row, column, 1 for the head].
 */
const SHAPE: [number, number, number][] = [
  [0, 2, 1],
  ...[0, 1, 2, 3, 4].map((c): [number, number, number] => [1, c, 0]),
  [2, 2, 0],
  ...[1, 2, 3].map((c): [number, number, number] => [3, c, 0]),
];

type Plane = Placement;
/**
 * `plane` is the index of the plane shot down, and -1 for a miss or a hit on the body.
 */
type Shot = { seat: number; cell: number; res: 'miss' | 'hit' | 'kill'; plane: number };
export type AvioaneEvent =
  { t: 'ready'; seat: number } | { t: 'begin'; first: number } | ({ t: 'shot' } & Shot);
export type AvioaneAction = { type: 'place'; planes: Plane[] } | { type: 'shoot'; cell: number };

export interface Avioane extends Duel {
  /**
   * By owner; null until that player has placed.
   */
  planes: Pair<Plane[] | null>;
  /**
   * Also by owner: `dead[0]` marks the planes that seat 0 has lost, in the order of `planes[0]`.
   */
  dead: Pair<boolean[]>;
  last: Shot | null;
  ev: AvioaneEvent[];
}
export type AvioaneView = ReturnType<typeof view>;

/**
 * Returns how many rows and columns a plane takes up. It points up, right, down or left (`d` from 0
 * to 3).
 */
const boxOf = (d: number): [rows: number, columns: number] => (d % 2 ? [5, 4] : [4, 5]);

/**
 * Turns a cell of the upright box into the box for direction `d`. The head at row 0, column 2 goes
 * to (2, 3) for right, (3, 2) for down and (2, 0) for left.
 */
const rotated = (r: number, c: number, d: number): [number, number] =>
  [
    [r, c],
    [c, 3 - r],
    [3 - r, 4 - c],
    [4 - c, r],
  ][d] as [number, number];

function cellsOf({ r, c, d }: Plane): { cell: number; head: boolean }[] | null {
  const [rows, columns] = boxOf(d);
  // Testing the box is enough, because the shape reaches all four of its sides.
  if (r < 0 || c < 0 || r + rows > N || c + columns > N) return null;
  // Keeps the order of `SHAPE`, so the head comes first; `headOf` and `ALL` rely on that.
  return SHAPE.map(([dr, dc, head]) => {
    const [row, column] = rotated(dr, dc, d);
    return { cell: (r + row) * N + c + column, head: head === 1 };
  });
}
const headOf = (plane: Plane): number => cellsOf(plane)![0].cell;

/**
 * Tries each corner cell with each direction and drops planes that leave the grid, which leaves 4
 * × (N - 3) × (N - 4) placements.
 */
const ALL = [0, 1, 2, 3].flatMap(d =>
  Array.from({ length: N * N }, (_, i) => ({ r: Math.floor(i / N), c: i % N, d })).flatMap(p => {
    const cells = cellsOf(p)?.map(({ cell }) => cell);
    return cells ? [{ p, cells, head: cells[0] }] : [];
  }),
);

/** Returns the error message for an invalid layout, or an empty string if it is valid. */
function validLayout(planes: unknown): string {
  if (!Array.isArray(planes) || planes.length !== PLANES) return 'Trebuie să ai exact 3 avioane.';
  const taken = new Set<number>();
  for (const entry of planes) {
    const plane = readPlacement(entry, 4);
    if (!plane) return 'Avion nevalid.';
    const cells = cellsOf(plane);
    if (!cells) return 'Un avion iese din grilă.';
    // Only cells count, so two boxes may overlap. The plane's own cells are added after this test,
    // or it would collide with itself.
    if (cells.some(({ cell }) => taken.has(cell))) return 'Avioanele nu au voie să se suprapună.';
    for (const { cell } of cells) taken.add(cell);
  }
  return '';
}

function randomLayout(rnd: Rnd = Math.random): Plane[] {
  for (let attempt = 0; attempt < 500; attempt++) {
    const taken = new Set<number>();
    const planes: Plane[] = [];
    // Earlier planes can block the remaining space, so the draws are limited to 600 and a new
    // attempt then starts with an empty grid.
    for (let draw = 0; draw < 200 * PLANES && planes.length < PLANES; draw++) {
      const { p, cells } = ALL[randomInt(ALL.length, rnd)];
      if (cells.some(cell => taken.has(cell))) continue;
      // A copy, so that changing a layout can't alter the shared table.
      planes.push({ ...p });
      for (const cell of cells) taken.add(cell);
    }
    if (planes.length === PLANES) return planes;
  }
  // A fixed layout for when all attempts fail. The boxes lie apart: the second starts at column 5,
  // right of the first, and the third at row 5, below it.
  return [
    { r: 0, c: 0, d: 0 },
    { r: 0, c: 5, d: 0 },
    { r: 5, c: 0, d: 0 },
  ];
}

/**
 * Rates a shot at each cell by the possible planes that cover it. Planes that would explain earlier
 * hits count more, and the head of a plane counts three times.
 */
function heat(shots: ShotGrid, deadCells: number[]): number[] {
  const weights = Array<number>(N * N).fill(0);
  const dead = new Set(deadCells);
  for (const { cells, head } of ALL) {
    // A hit that shot nothing down can't be a head, so no plane has its head there.
    if (shots[head] === 2) continue;
    // Rules out planes over a miss, a head already hit or a plane already down, since planes never
    // overlap.
    if (cells.some(cell => shots[cell] === 1 || shots[cell] === 3 || dead.has(cell))) continue;
    // No hits give 1, one hit 16 and two hits 81, so planes through known hits outweigh many
    // others. With one hit, the head cell gets 48.
    const weight = (1 + cells.filter(cell => shots[cell] === 2).length) ** 4;
    for (const cell of cells)
      if (shots[cell] === 0) weights[cell] += cell === head ? 3 * weight : weight;
  }
  return weights;
}

function botShot(shots: ShotGrid, deadCells: number[], rnd: Rnd, level: number): number {
  if (level === 0) return pickCell(shots, undefined, 0, rnd);
  // Below level 3 the value rises from the first body hit on, because a cell marked 2 keeps that
  // mark.
  const cut = level >= 3 ? 0.94 : shots.includes(2) ? 0.45 : 0.08;
  return pickCell(shots, heat(shots, deadCells), cut, rnd);
}

const newGame = (_: MatchPlayer[], rnd: Rnd = Math.random): Avioane => ({
  ...newDuel(rnd),
  planes: [null, null],
  dead: [
    [false, false, false],
    [false, false, false],
  ],
  last: null,
  ev: [],
});

const act = (g: Avioane, seat: number, action: Action): Reply =>
  applyAction(g, seat, action, {
    placeFirst: 'Întâi îți așezi avioanele.',
    placed: 'Ți-ai așezat deja avioanele.',
    // Returns the error text, or an empty string once the layout is stored; nothing is changed
    // when the layout is refused.
    place({ planes }) {
      const fault = validLayout(planes);
      if (fault) return fault;
      // The `!` holds because `validLayout` has just read each entry with the same limit.
      g.planes[seat] = (planes as unknown[]).map(plane => readPlacement(plane, 4)!);
      g.ev.push({ t: 'ready', seat });
      return '';
    },
    begin: () => g.ev.push({ t: 'begin', first: g.first }),
    shoot: cell => shoot(g, seat, cell),
  });

function shoot(g: Avioane, seat: number, cell: number): void {
  const other = 1 - seat;
  const planes = g.planes[other]!;
  const killed = planes.findIndex(plane => headOf(plane) === cell);
  const hit = planes.some(plane => cellsOf(plane)!.some(each => each.cell === cell));
  // The kill is tested first, because the head is also one of the plane's cells and would
  // otherwise count as a plain hit.
  const res = killed >= 0 ? 'kill' : hit ? 'hit' : 'miss';
  // `shots[seat]` holds the shots this seat fired, with 0 for a cell not tried yet; `heat` reads
  // the same codes.
  g.shots[seat][cell] = { miss: 1, hit: 2, kill: 3 }[res];
  if (killed >= 0) g.dead[other][killed] = true;
  // A body hit leaves `plane` at -1, so neither the event nor the view tells which plane was
  // touched.
  g.last = { seat, cell, res, plane: killed };
  g.ev.push({ t: 'shot', ...g.last });
  // Runs after the plane is marked as dead, so the shot that downs the third plane ends the match.
  if (g.dead[other].every(Boolean))
    g.result = { winner: seat, reason: 'a doborât toate cele 3 avioane ale adversarului' };
}

const autoAction =
  (level: number) =>
  (g: Avioane, seat: number, rnd: Rnd = Math.random): AvioaneAction => {
    if (g.phase === 'place') return { type: 'place', planes: randomLayout(rnd) };
    // Passes on only planes already down, which the opponent's view shows as well, so the computer
    // gets no hidden positions.
    const down = g.planes[1 - seat]!.filter((_, k) => g.dead[1 - seat][k]);
    const cells = down.flatMap(plane => cellsOf(plane)!.map(({ cell }) => cell));
    return { type: 'shoot', cell: botShot(g.shots[seat], cells, rnd, level) };
  };

function view(g: Avioane, viewer: number) {
  // A negative viewer has no seat and sees the match from seat 0's side, but without that seat's
  // planes until the end.
  const me = Math.max(0, viewer);
  const op = 1 - me;
  const ended = g.result !== null;
  const own = viewer >= 0 || ended ? g.planes[me] : null;
  // An enemy plane appears only when it is down or the match is over; otherwise its place in the
  // list is null.
  const seen = (k: number) => {
    const plane = g.planes[op]?.[k];
    const down = g.dead[op][k];
    return plane && (down || ended) ? { k, down, ...plane } : null;
  };
  const { phase, turn, first, last } = g;
  return {
    phase,
    turn,
    first,
    last,
    ended,
    ready: [...g.ready],
    dead: g.dead.map(planes => [...planes]),
    alive: g.dead.map(planes => planes.filter(down => !down).length),
    shotsN: [...g.shotsN],
    mine: { planes: own?.map(plane => ({ ...plane })) ?? null, incoming: [...g.shots[op]] },
    enemy: { shots: [...g.shots[me]], planes: [0, 1, 2].map(seen) },
  };
}

/**
 * `auto` shoots without weights at level 0, while `bot` uses level 2 and so aims by `heat`.
 */
const game: Game<Avioane, AvioaneView, AvioaneEvent, AvioaneAction> = {
  id: 'avioane',
  minSeats: 2,
  newGame,
  current,
  turnMs: turnMs(30_000),
  botDelay,
  act,
  auto: autoAction(0),
  bot: autoAction(2),
  over,
  view,
  drain: g => g.ev.splice(0),
};

/**
 * `ALL` is the live table, not a copy: changing an entry would affect layouts and aiming in every
 * match.
 */
export const AvioaneEngine = {
  Game: game,
  N,
  PLANES,
  SHAPE,
  ALL,
  boxOf,
  cellsOf,
  headOf,
  validLayout,
  randomLayout,
  botShot,
  heat,
};
