import { meld } from './melds.ts';
import { isWild, type Okey, rep } from './okey.ts';

interface Plan {
  plan: number[][];
  pts: number;
  used: Set<number>;
}

const KING = 13;
/**
 * Deducted from a meld's value for each wild tile, so that the computer saves wild tiles for
 * valuable melds.
 */
const WILD_COST = 12;
const MAX_STEPS = 6000;

/**
 * Returns the possible melds of a hand; they may overlap. Where the hand has both copies of a tile,
 * melds are listed with the first and with the second copy, so that a plan can use both. A meld of
 * more than three tiles stays valid if its last tile is removed.
 */
export function findMelds(hand: number[], okey: Okey): number[][] {
  const wild = hand.filter(tile => isWild(tile, okey));
  const faces = new Map<number, number[]>();
  for (const tile of hand) {
    const face = rep(tile, okey);
    if (face.w) continue;
    const key = 16 * face.c + face.n;
    faces.set(key, [...(faces.get(key) ?? []), tile]);
  }
  const found = new Map<string, number[]>();
  for (const copy of [0, 1]) {
    const at = (c: number, n: number) => {
      const tiles = faces.get(16 * c + (n === KING + 1 ? 1 : n)) ?? [];
      return tiles[copy] ?? tiles[0];
    };
    for (const wilds of [wild, wild.toReversed()]) {
      const all = [...sets(at, wilds), ...runs(at, wilds)];
      for (const tiles of all) found.set(tiles.join(), tiles);
    }
  }
  return [...found.values()].filter(tiles => meld(tiles, okey));
}

/**
 * Returns the hand's tile of this colour and number, if there is one. 14 is the ace above the king.
 */
type At = (c: number, n: number) => number | undefined;

function* sets(at: At, wild: number[]): Generator<number[]> {
  for (let n = 1; n <= KING; n++) {
    const same = [0, 1, 2, 3].flatMap(c => at(c, n) ?? []);
    for (let choice = 1; choice < 1 << same.length; choice++) {
      const some = same.filter((_, i) => choice & (1 << i));
      const set = [...some, ...wild.slice(0, Math.max(0, 3 - some.length))];
      if (set.length >= 3) yield set;
    }
  }
}

function* runs(at: At, wild: number[]): Generator<number[]> {
  for (let c = 0; c < 4; c++) {
    for (let start = 1; start <= KING; start++) {
      const run: number[] = [];
      let used = 0;
      let gap = 0;
      // Going one number beyond the ace (14) finds runs of king, ace and a wild tile, which then
      // becomes the queen.
      for (let n = start; n <= (start === 1 ? KING : KING + 2); n++) {
        const own = at(c, n);
        const tile = own ?? (run.length > 0 ? wild[used++] : undefined);
        if (tile === undefined) break;
        run.push(tile);
        gap = own === undefined ? gap + 1 : 0;
        // A run ends in a wild tile only if it has just two other tiles and needs a third.
        if (run.length >= 3 && (gap === 0 || (run.length === 3 && gap === 1))) yield [...run];
      }
    }
  }
}

/**
 * Searches for the most valuable combination of melds that share no tiles. After `MAX_STEPS` steps,
 * returns the best one found so far.
 */
export function bestPlan(hand: number[], okey: Okey, avoid: Set<number> = new Set()): Plan {
  const bit = new Map(hand.map((tile, i) => [tile, 1 << i]));
  const all = findMelds(hand, okey)
    .filter(tiles => !tiles.some(tile => avoid.has(tile)))
    .map(tiles => {
      const pts = meld(tiles, okey)?.pts ?? 0;
      const value = pts - WILD_COST * tiles.filter(tile => isWild(tile, okey)).length;
      return { tiles, pts, value, mask: tiles.reduce((mask, tile) => mask | bit.get(tile)!, 0) };
    })
    .filter(({ value }) => value > 0)
    .sort((a, b) => b.value - a.value);

  let best: typeof all = [];
  let most = -1;
  let steps = 0;
  const chosen: typeof all = [];
  const search = (from: number, taken: number, value: number, free: number) => {
    if (++steps > MAX_STEPS) return;
    if (value > most) {
      most = value;
      best = [...chosen];
    }
    for (let i = from; i < all.length; i++) {
      const next = all[i];
      // Stop if the remaining tiles can't bring enough to exceed the best combination so far.
      if (value + Math.floor(free / 3) * next.value <= most) return;
      if (next.mask & taken) continue;
      chosen.push(next);
      search(i + 1, taken | next.mask, value + next.value, free - next.tiles.length);
      chosen.pop();
    }
  };
  search(0, 0, 0, hand.length);
  return {
    plan: best.map(({ tiles }) => tiles),
    pts: best.reduce((sum, { pts }) => sum + pts, 0),
    used: new Set(best.flatMap(({ tiles }) => tiles)),
  };
}
