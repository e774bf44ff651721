/** A map from a count of symbols to what they bring. */
export type ByCount<T> = { [count: number]: T };

export interface SlotSymbol {
  id: string;
  name: string;
  /** How often it comes, compared with the others. */
  weight: number;
  /** Multiples of the line bet; of the total bet for the scatter and in the cascade game. */
  pays: ByCount<number>;
  wild?: true;
  scatter?: true;
  jackpot?: true;
  /** The jackpot symbol pays on lines too. */
  linePays?: true;
}

/**
 * How many of a symbol win, the most first. Fewer than five wilds on a line count for the symbol
 * behind them.
 */
export const winningCounts = ({ pays, wild }: SlotSymbol): number[] =>
  [5, 4, 3, 2].filter(count => pays[count] > 0 && (!wild || count === 5));

/** Everything that makes the one reel game into this one: rules first, look after. */
export interface SlotTheme {
  id: string;
  name: string;
  /** A grid holds places in this list. */
  symbols: SlotSymbol[];
  maxLines?: number;
  maxHold?: number;
  /** Free spins by number of scatters. */
  freeSpins?: ByCount<number>;
  fsMultiplier?: number;
  /** The multiplier rises by one with each free spin, up to `fsMaxMult`. */
  fsProgressive?: true;
  fsMaxMult?: number;
  wildReels?: number[];
  expandWild?: number[];
  /** Name and multiple of the total bet, by number of jackpot symbols. */
  jackpots?: ByCount<[name: string, times: number]>;
  meter?: { sym: string; pts: number; max: number; freeSpins: number; title?: string };
  plinko?: Buckets & { balls: ByCount<number> };
  plinkoGamble?: Buckets;
  crash?: { cols?: number; rows?: number; mults: number[] };

  colors: { metal: string[]; plate: string[]; drum: string[]; glow: string; ink: string };
  img: string;
  imgVer?: number;
  snd: string;
  cardImg?: string;
  /** How far the drum turns from row to row, in radians. */
  curve?: number;
  drum?: { persp?: number; tilt?: number };
  geom?: { RX?: number; RW?: number; RG?: number; RY?: number; CH?: number };
  labels?: { start?: string; stop?: string; collect?: string; auto?: string };
}

export interface Buckets {
  mults: number[];
  weights: number[];
}
