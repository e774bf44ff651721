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

// Battleship: each player hides five ships, and the first to sink the other's fleet wins.

const FLEET = [
  { len: 5, name: 'Portavion' },
  { len: 4, name: 'Cuirasat' },
  { len: 3, name: 'Crucișător' },
  { len: 3, name: 'Submarin' },
  { len: 2, name: 'Distrugător' },
];
const TOTAL = FLEET.reduce((sum, { len }) => sum + len, 0);

type Layout = Placement[];
type Shot = { seat: number; cell: number; res: 'miss' | 'hit' | 'sunk'; ship: number };
export type NavalaEvent =
  { t: 'ready'; seat: number } | { t: 'begin'; first: number } | ({ t: 'shot' } & Shot);
export type NavalaAction = { type: 'place'; ships: Layout } | { type: 'shoot'; cell: number };

export interface Navala extends Duel {
  ships: Pair<Layout | null>;
  hits: Pair<number[]>;
  sunk: Pair<boolean[]>;
  last: Shot | null;
  ev: NavalaEvent[];
}
export type NavalaView = ReturnType<typeof view>;

/**
 * Returns the cells of a ship that points right or down, or null if it doesn't fit into the grid.
 */
function cellsOf({ r, c, d }: Placement, len: number): number[] | null {
  const [down, right] = d ? [len - 1, 0] : [0, len - 1];
  if (r < 0 || c < 0 || r + down >= N || c + right >= N) return null;
  return Array.from({ length: len }, (_, i) => (r + (d ? i : 0)) * N + c + (d ? 0 : i));
}

interface ShipPosition {
  p: Placement;
  cells: number[];
}
const allPositions = (len: number): ShipPosition[] =>
  [0, 1].flatMap(d =>
    Array.from({ length: N * N }, (_, i) => ({ r: Math.floor(i / N), c: i % N, d })).flatMap(p => {
      const cells = cellsOf(p, len);
      return cells ? [{ p, cells }] : [];
    }),
  );
const ALL: Record<number, ShipPosition[]> = Object.fromEntries(
  [5, 4, 3, 2].map(n => [n, allPositions(n)]),
);

/** Returns the error message for an invalid layout, or an empty string if it is valid. */
function validLayout(ships: unknown): string {
  if (!Array.isArray(ships) || ships.length !== FLEET.length) return 'Flota are 5 nave.';
  const taken = new Set<number>();
  for (const [k, { len }] of FLEET.entries()) {
    const ship = readPlacement(ships[k], 2);
    if (!ship) return 'Navă nevalidă.';
    const cells = cellsOf(ship, len);
    if (!cells) return 'O navă iese din grilă.';
    if (cells.some(cell => taken.has(cell))) return 'Navele nu au voie să se suprapună.';
    for (const cell of cells) taken.add(cell);
  }
  return '';
}

const neighbourhood = (cell: number): number[] => {
  const [row, column] = [Math.floor(cell / N), cell % N];
  return [-1, 0, 1].flatMap(dr =>
    [-1, 0, 1].flatMap(dc => {
      const [r, c] = [row + dr, column + dc];
      return r >= 0 && r < N && c >= 0 && c < N ? [r * N + c] : [];
    }),
  );
};

/**
 * Places a fleet at random. Ships don't touch each other, unless no such layout is found in many
 * attempts.
 */
function randomLayout(rnd: Rnd = Math.random): Layout {
  for (let attempt = 1; attempt <= 400; attempt++) {
    const taken = new Set<number>();
    const layout: Layout = [];
    for (const { len } of FLEET) {
      const found = findFreePosition(ALL[len], taken, rnd);
      if (!found) break;
      layout.push({ ...found.p });
      const blocked = attempt <= 300 ? found.cells.flatMap(neighbourhood) : found.cells;
      for (const cell of blocked) taken.add(cell);
    }
    if (layout.length === FLEET.length) return layout;
  }
  return FLEET.map((_, k) => ({ r: 2 * k, c: 0, d: 0 }));
}

function findFreePosition(
  positions: ShipPosition[],
  taken: Set<number>,
  rnd: Rnd,
): ShipPosition | undefined {
  for (let draw = 0; draw < 200; draw++) {
    const position = positions[randomInt(positions.length, rnd)];
    if (!position.cells.some(cell => taken.has(cell))) return position;
  }
  return undefined;
}

/**
 * Rates how likely each cell contains a ship, highest around hits on ships that are still afloat.
 */
function heat(shots: ShotGrid, afloat: number[]): number[] {
  const weights = Array<number>(N * N).fill(0);
  const hunting = shots.includes(2);
  for (const len of afloat) {
    for (const { cells } of ALL[len]) {
      if (cells.some(cell => shots[cell] === 1 || shots[cell] === 3)) continue;
      const hits = cells.filter(cell => shots[cell] === 2).length;
      const weight = hunting && hits === 0 ? 0.02 : (1 + hits) ** 4;
      for (const cell of cells) if (shots[cell] === 0) weights[cell] += weight;
    }
  }
  return weights;
}

function botShot(shots: ShotGrid, afloat: number[], rnd: Rnd, level: number): number {
  if (level === 0) return pickCell(shots, undefined, 0, rnd);
  const cut = level >= 3 ? 0.95 : shots.includes(2) ? 0.6 : 0.35;
  return pickCell(shots, heat(shots, afloat), cut, rnd);
}

const newGame = (_: MatchPlayer[], rnd: Rnd = Math.random): Navala => ({
  ...newDuel(rnd),
  ships: [null, null],
  hits: [FLEET.map(() => 0), FLEET.map(() => 0)],
  sunk: [FLEET.map(() => false), FLEET.map(() => false)],
  last: null,
  ev: [],
});

const act = (g: Navala, seat: number, action: Action): Reply =>
  applyAction(g, seat, action, {
    placeFirst: 'Întâi îți așezi flota.',
    placed: 'Ți-ai așezat deja flota.',
    place({ ships }) {
      const fault = validLayout(ships);
      if (fault) return fault;
      g.ships[seat] = (ships as unknown[]).map(ship => readPlacement(ship, 2)!);
      g.ev.push({ t: 'ready', seat });
      return '';
    },
    begin: () => g.ev.push({ t: 'begin', first: g.first }),
    shoot: cell => shoot(g, seat, cell),
  });

function shoot(g: Navala, seat: number, cell: number): void {
  const other = 1 - seat;
  const grid = g.shots[seat];
  const fleet = g.ships[other]!.map((ship, k) => cellsOf(ship, FLEET[k].len)!);
  const struck = fleet.findIndex(cells => cells.includes(cell));
  let res: Shot['res'] = struck < 0 ? 'miss' : 'hit';
  grid[cell] = struck < 0 ? 1 : 2;
  if (struck >= 0 && ++g.hits[other][struck] === FLEET[struck].len) {
    res = 'sunk';
    g.sunk[other][struck] = true;
    for (const each of fleet[struck]) grid[each] = 3;
  }
  g.last = { seat, cell, res, ship: res === 'sunk' ? struck : -1 };
  g.ev.push({ t: 'shot', ...g.last });
  if (g.sunk[other].every(Boolean))
    g.result = { winner: seat, reason: 'a scufundat toată flota adversarului' };
}

const autoAction =
  (level: number) =>
  (g: Navala, seat: number, rnd: Rnd = Math.random): NavalaAction => {
    if (g.phase === 'place') return { type: 'place', ships: randomLayout(rnd) };
    const afloat = FLEET.filter((_, k) => !g.sunk[1 - seat][k]).map(({ len }) => len);
    return { type: 'shoot', cell: botShot(g.shots[seat], afloat, rnd, level) };
  };

function view(g: Navala, viewer: number) {
  const me = Math.max(0, viewer);
  const op = 1 - me;
  const ended = g.result !== null;
  const own = viewer >= 0 || ended ? g.ships[me] : null;
  const seen = (k: number) => {
    const ship = g.ships[op]?.[k];
    const down = g.sunk[op][k];
    return ship && (down || ended) ? { k, down, ...ship } : null;
  };
  const { phase, turn, first, last } = g;
  return {
    phase,
    turn,
    first,
    last,
    ended,
    ready: [...g.ready],
    alive: g.sunk.map(ships => ships.filter(down => !down).length),
    sunk: g.sunk.map(ships => [...ships]),
    hits: g.hits.map(ships => [...ships]),
    shotsN: [...g.shotsN],
    mine: { ships: own?.map(ship => ({ ...ship })) ?? null, incoming: [...g.shots[op]] },
    enemy: { shots: [...g.shots[me]], ships: FLEET.map((_, k) => seen(k)) },
  };
}

const game: Game<Navala, NavalaView, NavalaEvent, NavalaAction> = {
  id: 'navala',
  minSeats: 2,
  newGame,
  current,
  turnMs: turnMs(25_000),
  botDelay,
  act,
  auto: autoAction(0),
  bot: autoAction(2),
  over,
  view,
  drain: g => g.ev.splice(0),
};

export const NavalaEngine = {
  Game: game,
  N,
  FLEET,
  TOTAL,
  ALL,
  cellsOf,
  validLayout,
  randomLayout,
  botShot,
  heat,
};
