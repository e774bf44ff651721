import type { Rnd } from '../base/chance.ts';
import { wholeFromText } from '../base/input.ts';
import { type Action, type GameConfig, type Reply, refuse } from '../match/game.ts';

// Rules that battleship and planes share: two players hide ships or planes on a grid each and take
// turns shooting at the other's grid.

export const N = 10;
const CELLS = N * N;
/** Minimum time for placing ships or planes, which takes longer than a shot. */
const PLACE_MS = 45_000;

/**
 * What a seat knows about the cells of the opponent's grid: 0 = not shot at, 1 = miss, 2 = hit, 3 =
 * sunk or shot down.
 */
export type ShotGrid = number[];
export type Pair<T> = [T, T];

export interface Placement {
  r: number;
  c: number;
  d: number;
}

export interface Duel {
  phase: 'place' | 'play';
  ready: Pair<boolean>;
  shots: Pair<ShotGrid>;
  first: number;
  turn: number;
  shotsN: Pair<number>;
  result: { winner: number; reason: string } | null;
}

export const newDuel = (rnd: Rnd): Duel => {
  const first = rnd() < 0.5 ? 0 : 1;
  const empty = (): ShotGrid => Array<number>(CELLS).fill(0);
  return {
    phase: 'place',
    ready: [false, false],
    shots: [empty(), empty()],
    first,
    turn: first,
    shotsN: [0, 0],
    result: null,
  };
};

/**
 * Returns the seat to act, or −1 after the end. While players place their ships or planes, it is
 * the first seat that isn't ready.
 */
export function current({ result, phase, ready, turn }: Duel): number {
  if (result) return -1;
  return phase === 'place' ? ready.indexOf(false) : turn;
}

export const turnMs =
  (usual: number) =>
  ({ phase }: Duel, { turnMs: given }: GameConfig): number =>
    phase === 'place' ? Math.max(PLACE_MS, 2 * (given || usual)) : given || usual;

export const botDelay = ({ phase }: Duel): number =>
  phase === 'place'
    ? 1500 + Math.floor(Math.random() * 1500)
    : 900 + Math.floor(Math.random() * 700);

export const over = ({ result }: Duel) => result && { ...result, mult: 1 };

interface DuelRules {
  /**
   * Error message for shooting before all ships or planes are placed. `placed` is the message for
   * placing them a second time.
   */
  placeFirst: string;
  placed: string;
  /**
   * Checks and stores a player's layout. Returns an error message, or an empty string if it is
   * valid.
   */
  place(action: Action): string;
  shoot(cell: number): void;
  /** Called when both players have placed everything. */
  begin(): void;
}

/**
 * Checks and applies an action. The order of the checks decides which error message the player
 * gets.
 */
export function applyAction(
  g: Duel,
  seat: number,
  action: Action | undefined,
  deeds: DuelRules,
): Reply {
  if (g.result) return refuse('Partida s-a terminat.');
  if (g.phase === 'place') {
    if (action?.type !== 'place') return refuse(deeds.placeFirst);
    if (g.ready[seat]) return refuse(deeds.placed);
    const fault = deeds.place(action);
    if (fault) return refuse(fault);
    g.ready[seat] = true;
    if (g.ready.every(Boolean)) {
      g.phase = 'play';
      g.turn = g.first;
      deeds.begin();
    }
    return { ok: true };
  }
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  if (action?.type !== 'shoot') return refuse('Alege un pătrățel din grila adversarului.');
  const cell = wholeFromText(action.cell);
  if (cell === undefined || cell < 0 || cell >= CELLS) return refuse('Pătrățel nevalid.');
  if (g.shots[seat][cell]) return refuse('Ai tras deja acolo: alege alt pătrățel.');
  deeds.shoot(cell);
  g.shotsN[seat]++;
  if (!g.result) g.turn = 1 - seat;
  return { ok: true };
}

/**
 * Reads a position sent by a client. Returns undefined unless row and column are whole numbers and
 * the direction is one of 0 to `directions` − 1.
 */
export function readPlacement(entry: unknown, directions: number): Placement | undefined {
  if (typeof entry !== 'object' || entry === null) return undefined;
  const { r, c, d } = entry as Record<string, unknown>;
  const [row, column, way] = [r, c, d].map(wholeFromText);
  if (row === undefined || column === undefined || way === undefined) return undefined;
  return way >= 0 && way < directions ? { r: row, c: column, d: way } : undefined;
}

/**
 * Picks a random free cell whose weight is at least `cut` (from 0 to 1) times the highest weight.
 */
export function pickCell(
  shots: ShotGrid,
  weights: number[] | undefined,
  cut: number,
  rnd: Rnd,
): number {
  const free = shots.flatMap((shot, cell) => (shot === 0 ? [cell] : []));
  if (free.length === 0) return -1;
  const best = weights ? Math.max(...free.map(cell => weights[cell])) : 0;
  const good = best > 0 ? free.filter(cell => weights![cell] >= best * cut) : free;
  return good[Math.floor(rnd() * good.length)];
}
