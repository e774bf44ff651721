import type { Add } from '../input.ts';
import { without } from '../tiles.ts';
import type { Remi101, Remi101Action, TableMeld } from './match.ts';
import { findPairs, fitsMeld, meld, OPEN, PAIRS, type PlacedMeld } from './melds.ts';
import { isWild, type Okey, rep } from './okey.ts';
import { bestPlan } from './plan.ts';

// The computer player. It also finishes the turn of a human player whose time has run out.

type Play = Extract<Remi101Action, { type: 'play' }>;

export function chooseAction(g: Remi101, seat: number): Remi101Action {
  const hand = g.hands[seat];
  if (g.phase === 'summary') return { type: 'next' };
  if (g.phase === 'draw') {
    const top = g.discards[(seat - 1 + g.n) % g.n].at(-1);
    const usable = top !== undefined && planTurn(g, seat, [...hand, top], top);
    return { type: 'draw', from: usable ? 'discard' : 'deck' };
  }
  const play = planTurn(g, seat, hand, g.took);
  if (play) return play;
  if (g.took !== null) return { type: 'untake' };
  return { type: 'play', melds: [], pairs: [], adds: [], discard: hand[hand.length - 1] };
}

/**
 * Plans a whole turn with these tiles. Returns null if the taken discard can't be used, or if no
 * tile would be left to discard.
 */
function planTurn(g: Remi101, seat: number, hand: number[], took: number | null): Play | null {
  const { okey } = g;
  const opened = g.opened[seat];
  const { melds, pairs } = opened ? furtherMelds(hand, okey, opened) : openingMelds(hand, okey);
  const opens = opened ?? (melds.length + pairs.length > 0 ? 'now' : null);
  let rest = without(hand, [...melds, ...pairs].flat());
  const adds = opens ? layOff(g, rest) : [];
  const added = adds.flatMap(({ tiles }) => tiles);
  rest = without(rest, added);

  if (rest.length === 0) {
    const back = giveBack({ melds, pairs, adds }, opened ? 1 : PAIRS);
    if (!back) return null;
    rest = back;
  }
  if (took !== null && rest.includes(took)) return null;
  const table = [
    ...grown(g, adds),
    ...melds.flatMap(tiles => meld(tiles, okey) ?? []).map(toPlacedMeld),
  ];
  return { type: 'play', melds, pairs, adds, discard: leastUseful(rest, table, okey) };
}

interface Melds {
  melds: number[][];
  pairs: number[][];
}

function openingMelds(hand: number[], okey: Okey): Melds {
  const { plan, pts, used } = bestPlan(hand, okey);
  const out = plan.length > 0 && used.size === hand.length - 1;
  if (pts >= OPEN || out) return { melds: plan, pairs: [] };
  const pairs = findPairs(hand, okey);
  return { melds: [], pairs: pairs.length >= PAIRS ? pairs : [] };
}

const furtherMelds = (hand: number[], okey: Okey, opened: 'sets' | 'pairs'): Melds =>
  opened === 'sets'
    ? { melds: bestPlan(hand, okey).plan, pairs: [] }
    : { melds: [], pairs: findPairs(hand, okey) };

/**
 * Returns the tiles to add to melds on the table, without wild ones. At least one tile stays in the
 * hand to be discarded.
 */
function layOff({ table, okey }: Remi101, hand: number[]): Add[] {
  const grows = table.map(each => ({ ...each }));
  const adds: Add[] = [];
  let rest = hand;
  let before: number;
  do {
    before = rest.length;
    for (const tile of rest) {
      if (rest.length <= 1) break;
      if (isWild(tile, okey)) continue;
      const target = grows.find(each => fitsMeld(each, tile, okey));
      if (!target) continue;
      Object.assign(target, toPlacedMeld(meld([...target.tiles, tile], okey)!));
      const add = adds.find(({ meld: id }) => id === target.id);
      if (add) add.tiles.push(tile);
      else adds.push({ meld: target.id, tiles: [tile] });
      rest = without(rest, [tile]);
    }
  } while (rest.length < before && rest.length > 1);
  return adds;
}

const toPlacedMeld = ({
  kind,
  order,
}: {
  kind: PlacedMeld['kind'];
  order: number[];
}): PlacedMeld => ({
  kind,
  tiles: order,
});

function grown({ table, okey }: Remi101, adds: Add[]): PlacedMeld[] {
  return table.map((each: TableMeld) => {
    const more = adds.find(({ meld: id }) => id === each.id);
    return more ? toPlacedMeld(meld([...each.tiles, ...more.tiles], okey)!) : each;
  });
}

/**
 * Takes a tile or a pair back out of a planned turn that uses all tiles, because one must be left
 * to discard. Returns the removed tiles, or null if nothing can be removed.
 */
function giveBack({ melds, pairs, adds }: Melds & { adds: Add[] }, least: number) {
  const last = adds.at(-1);
  if (last) {
    const tile = last.tiles.pop()!;
    if (last.tiles.length === 0) adds.pop();
    return [tile];
  }
  if (pairs.length > least) return pairs.pop();
  const most = Math.max(...melds.map(tiles => tiles.length));
  const longest = melds.find(tiles => tiles.length === most);
  return longest && most > 3 ? [longest.pop()!] : null;
}

function leastUseful(rest: number[], table: PlacedMeld[], okey: Okey): number {
  const scores = rest.map(tile => dispensability(rest, tile, table, okey));
  return rest[scores.indexOf(Math.max(...scores))];
}

/**
 * Rates how dispensable a tile is: highest for expensive tiles that match no others, lowest for
 * those whose discard costs a penalty.
 */
function dispensability(rest: number[], tile: number, table: PlacedMeld[], okey: Okey): number {
  const own = rep(tile, okey);
  if (own.w) return -1000;
  if (rest.length > 1 && table.some(each => fitsMeld(each, tile, okey))) return -500;
  let score = own.n;
  for (const other of rest) {
    const face = rep(other, okey);
    if (other === tile || face.w) continue;
    const apart = Math.abs(face.n - own.n);
    if (face.c !== own.c) score -= apart === 0 ? 8 : 0;
    else if (apart <= 2) score -= apart === 0 ? 10 : 6;
  }
  return score;
}
