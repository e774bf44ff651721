import { type Rnd, randomInt } from '../../base/chance.ts';
import { patch } from '../../base/patch.ts';
import { isPrintedJoker, shuffled } from '../tiles.ts';
import type { Remi101 } from './match.ts';
import { okeyOf } from './okey.ts';

const STACK = 7;
const STACKS = 15;

/** Shuffles the tiles and deals the next hand of the match. */
export function deal(g: Remi101, rnd: Rnd): void {
  const { indicator, tiles } = turnUp(rnd);
  const first = (g.dealer + 1) % g.n;
  g.hands = Array.from({ length: g.n }, () => []);
  for (let pass = 0; pass < 3; pass++) {
    for (let i = 0; i < g.n; i++) g.hands[(first + i) % g.n].push(...tiles.splice(0, STACK));
  }
  g.hands[first].push(...tiles.splice(0, 1));
  g.stacks = [];
  while (tiles.length > 0) g.stacks.push(tiles.splice(0, STACK));

  const each = <T>(value: () => T) => g.hands.map(value);
  patch(g, {
    indicator,
    okey: okeyOf(indicator),
    discards: each(() => []),
    opened: each(() => null),
    pen: each(() => 0),
    table: [],
    turn: first,
    first,
    phase: 'play',
    took: null,
    turns: 0,
    lastRound: null,
  });
  g.ev.push({ t: 'deal', round: g.round, first, indicator });
}

/**
 * Splits the shuffled tiles into stacks and turns up a random tile, which determines the joker.
 * Returns this tile and all others in dealing order, starting with the stack after the one from
 * which it was taken.
 */
function turnUp(rnd: Rnd): { indicator: number; tiles: number[] } {
  const all = shuffled(rnd);
  const stacks = Array.from({ length: STACKS }, (_, i) => all.slice(i * STACK, (i + 1) * STACK));
  const chosen = randomInt(STACKS, rnd);
  stacks[chosen].push(all[all.length - 1]);
  const [indicator] = stacks[chosen].splice(randomInt(STACK + 1, rnd), 1);
  if (isPrintedJoker(indicator)) return turnUp(rnd);
  const order = [...stacks.slice(chosen + 1), ...stacks.slice(0, chosen + 1)];
  return { indicator, tiles: order.flat() };
}

/** Takes the next tile from the stacks. Returns undefined if they are empty. */
export function drawTile(g: Remi101): number | undefined {
  while (g.stacks[0]?.length === 0) g.stacks.shift();
  const tile = g.stacks[0]?.pop();
  if (g.stacks[0]?.length === 0) g.stacks.shift();
  return tile;
}

export const deckN = (g: Remi101): number => g.stacks.reduce((sum, stack) => sum + stack.length, 0);
