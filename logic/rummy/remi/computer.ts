import type { Add } from '../input.ts';
import { colorOf, isPrintedJoker as isJoker, numberOf, without } from '../tiles.ts';
import type { Remi, RemiAction, Variant } from './match.ts';
import { fits, MIN_OPEN, tileValue } from './melds.ts';
import { bestPlan } from './plan.ts';
import { closingDiscard } from './split.ts';

// The computer player. It also finishes the turn of a human player whose time has run out.

type Play = Extract<RemiAction, { type: 'play' }>;

const FROM_DECK: RemiAction = { type: 'draw', from: 'deck' };
const FROM_DISCARD = { type: 'draw', from: 'discard' } as const;
/** How many of the latest discards the computer player considers taking. */
const DISCARDS_SEEN = 8;

export function chooseAction(variant: Variant, g: Remi, seat: number): RemiAction {
  const hand = g.hands[seat];
  if (g.phase === 'draw') {
    const found = variant === 'tabla' ? usefulDiscard(g, hand) : usableDiscard(variant, g, seat);
    return found ?? (g.deck.length > 0 || g.discard.length === 0 ? FROM_DECK : FROM_DISCARD);
  }
  if (variant !== 'tabla') return planTurn(g, seat, hand, g.took) ?? { type: 'untake' };

  const closing = closingDiscard(hand);
  if (closing !== null) return { type: 'close', discard: closing };
  const { used } = bestPlan(hand);
  const loose = hand.filter(tile => !used.has(tile));
  const discard = leastUseful(loose.length > 0 ? loose : hand, hand);
  return { type: 'play', melds: [], adds: [], discard };
}

/**
 * For the variant "tabla": returns the action that takes the top discard if it is a joker or
 * increases the number of tiles in melds by at least two.
 */
function usefulDiscard({ discard }: Remi, hand: number[]): RemiAction | undefined {
  const top = discard.at(-1);
  if (top === undefined) return undefined;
  const covered = (tiles: number[]) => bestPlan(tiles).used.size;
  return isJoker(top) || covered([...hand, top]) >= covered(hand) + 2 ? FROM_DISCARD : undefined;
}

/**
 * Returns the action that takes the newest discard usable in this turn, or undefined if there is
 * none.
 */
function usableDiscard(variant: Variant, g: Remi, seat: number): RemiAction | undefined {
  const { discard, hands } = g;
  const oldest = Math.max(0, discard.length - (variant === 'cob' ? DISCARDS_SEEN : 1));
  for (let idx = discard.length - 1; idx >= oldest; idx--) {
    if (!planTurn(g, seat, [...hands[seat], ...discard.slice(idx)], discard[idx])) continue;
    return variant === 'cob' ? { ...FROM_DISCARD, idx } : FROM_DISCARD;
  }
  return undefined;
}

/**
 * Plans a whole turn with these tiles. Returns null if the taken discard can't be used, or if using
 * it would leave no tile to discard.
 */
function planTurn(g: Remi, seat: number, hand: number[], took: number | null): Play | null {
  const { plan, pts } = bestPlan(hand);
  const opened = g.opened[seat];
  let melds = opened || pts >= MIN_OPEN ? plan : [];
  let rest = without(hand, melds.flat());
  const adds = opened || melds.length > 0 ? layOff(g, rest) : [];
  const added = adds.flatMap(({ tiles }) => tiles);
  rest = without(rest, added);

  if (took !== null && rest.includes(took)) return null;
  if (rest.length === 0) {
    if (took !== null) return null;
    melds = [];
    rest = hand;
  }
  return { type: 'play', melds, adds, discard: leastUseful(rest, rest) };
}

/**
 * Returns the tiles to add to melds on the table. At least one tile stays in the hand to be
 * discarded.
 */
function layOff({ table }: Remi, hand: number[]): Add[] {
  const grown = table.map(({ id, tiles }) => ({ id, tiles }));
  const adds: Add[] = [];
  let rest = hand;
  let before: number;
  do {
    before = rest.length;
    for (const tile of rest) {
      if (rest.length <= 1) break;
      const target = grown.find(({ tiles }) => fits(tiles, tile));
      if (!target) continue;
      target.tiles = fits(target.tiles, tile) ?? target.tiles;
      const add = adds.find(({ meld }) => meld === target.id);
      if (add) add.tiles.push(tile);
      else adds.push({ meld: target.id, tiles: [tile] });
      rest = without(rest, [tile]);
    }
  } while (rest.length < before && rest.length > 1);
  return adds;
}

const leastUseful = (choice: number[], hand: number[]): number => {
  const scores = choice.map(tile => dispensability(hand, tile));
  return choice[scores.indexOf(Math.max(...scores))];
};

/**
 * Rates how dispensable a tile is: highest for expensive tiles that match no others in the hand.
 */
function dispensability(hand: number[], tile: number): number {
  if (isJoker(tile)) return -1000;
  let score = tileValue(tile);
  for (const other of hand) {
    if (other === tile || isJoker(other)) continue;
    const apart = Math.abs(numberOf(other) - numberOf(tile));
    if (colorOf(other) !== colorOf(tile)) score -= apart === 0 ? 8 : 0;
    else if (apart <= 2) score -= 6;
  }
  return score;
}
