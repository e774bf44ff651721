/** What a player has composed on the screen; it is sent as a whole with the discard. */
export interface Turn {
  /** Tiles picked on the rack, in the order of the taps. */
  chosen: number[];
  melds: number[][];
  pairs: number[][];
  /** By table meld, the tiles to add to it. */
  adds: Map<number, number[]>;
}

export const newTurn = (): Turn => ({ chosen: [], melds: [], pairs: [], adds: new Map() });

/** The tiles that no longer lie on the rack. */
export const usedIn = ({ melds, pairs, adds }: Turn): number[] =>
  [...melds, ...pairs, ...adds.values()].flat();

export function toggle(turn: Turn, tile: number): void {
  turn.chosen = turn.chosen.includes(tile)
    ? turn.chosen.filter(other => other !== tile)
    : [...turn.chosen, tile];
}

/** Forgets picked tiles that left the hand or went into the turn. */
export function checkChosen(turn: Turn, hand: readonly number[]): void {
  const used = usedIn(turn);
  turn.chosen = turn.chosen.filter(tile => hand.includes(tile) && !used.includes(tile));
}

/** Picked tiles go onto a meld of the table. */
export function addChosen(turn: Turn, meld: number): void {
  turn.adds.set(meld, [...(turn.adds.get(meld) ?? []), ...turn.chosen]);
  turn.chosen = [];
}

export const addsOf = ({ adds }: Turn): { meld: number; tiles: number[] }[] =>
  [...adds].sort(([a], [b]) => a - b).map(([meld, tiles]) => ({ meld, tiles }));
