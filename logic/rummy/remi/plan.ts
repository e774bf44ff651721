import { COLORS, colorOf, isPrintedJoker as isJoker, numberOf } from '../tiles.ts';
import { meld } from './melds.ts';

interface Plan {
  plan: number[][];
  pts: number;
  used: Set<number>;
}

const ACE_HIGH = 14;

/** Returns melds that the hand contains, sets before runs. Several may use the same tile. */
export function findMelds(hand: number[]): number[][] {
  const jokers = hand.filter(isJoker);
  // The first tile of each colour and number. An ace is also entered as 14, above the king.
  const faces = COLORS.map(() => Array<number | undefined>(ACE_HIGH + 1).fill(undefined));
  for (const tile of hand) {
    if (!isJoker(tile)) faces[colorOf(tile)][numberOf(tile)] ??= tile;
  }
  for (const color of faces) color[ACE_HIGH] = color[1];

  const found: number[][] = [];
  for (let n = 1; n <= 13; n++) {
    const set = faces.flatMap(color => color[n] ?? []);
    if (set.length === 2) set.push(...jokers.slice(0, 1));
    found.push(set);
  }
  for (const color of faces) {
    for (let start = 1; start <= 12; start++) found.push(...runsFrom(start, color, jokers));
  }
  return found.filter(meld);
}

/** Returns the runs of every length that begin with this number; jokers fill the gaps. */
function runsFrom(start: number, color: (number | undefined)[], jokers: number[]): number[][] {
  const runs: number[][] = [];
  const run: number[] = [];
  let used = 0;
  for (let n = start; n <= ACE_HIGH; n++) {
    const own = n === ACE_HIGH && start === 1 ? undefined : color[n];
    const tile = own ?? (run.length > 0 ? jokers[used++] : undefined);
    if (tile === undefined) break;
    run.push(tile);
    runs.push([...run]);
  }
  return runs;
}

/**
 * Chooses melds that share no tiles, longest first. This is fast but doesn't always find the best
 * combination.
 */
export function bestPlan(hand: number[]): Plan {
  const all = findMelds(hand).map(tiles => ({ tiles, pts: meld(tiles)?.pts ?? 0 }));
  all.sort((a, b) => b.tiles.length - a.tiles.length || b.pts - a.pts);
  const best: Plan = { plan: [], pts: 0, used: new Set() };
  for (const { tiles, pts } of all) {
    if (tiles.some(tile => best.used.has(tile))) continue;
    best.plan.push(tiles);
    best.pts += pts;
    for (const tile of tiles) best.used.add(tile);
  }
  return best;
}
