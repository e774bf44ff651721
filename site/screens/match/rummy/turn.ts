/**
 * What the player has prepared on the screen in this turn. It is sent together with the discarded
 * tile.
 */
export interface Turn {
  /** Tiles selected on the rack, in the order of selection. */
  chosen: number[];
  melds: number[][];
  pairs: number[][];
  /** Tiles to add to melds on the table, by the id of the meld. */
  adds: Map<number, number[]>;
}

export const newTurn = (): Turn => ({ chosen: [], melds: [], pairs: [], adds: new Map() });

/** Returns the tiles that are no longer on the rack. */
export const usedTiles = ({ melds, pairs, adds }: Turn): number[] =>
  [...melds, ...pairs, ...adds.values()].flat();

export function toggle(turn: Turn, tile: number): void {
  turn.chosen = turn.chosen.includes(tile)
    ? turn.chosen.filter(other => other !== tile)
    : [...turn.chosen, tile];
}

/** Deselects tiles that have left the hand or are already used in this turn. */
export function checkChosen(turn: Turn, hand: readonly number[]): void {
  const used = usedTiles(turn);
  turn.chosen = turn.chosen.filter(tile => hand.includes(tile) && !used.includes(tile));
}

/** Adds the selected tiles to a meld on the table. */
export function addChosen(turn: Turn, meld: number): void {
  turn.adds.set(meld, [...(turn.adds.get(meld) ?? []), ...turn.chosen]);
  turn.chosen = [];
}

export const addsOf = ({ adds }: Turn): { meld: number; tiles: number[] }[] =>
  [...adds].sort(([a], [b]) => a - b).map(([meld, tiles]) => ({ meld, tiles }));
