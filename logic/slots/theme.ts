/** Maps a number of equal symbols to their payout or prize. */
export type ByCount<T> = { [count: number]: T };

export interface SlotSymbol {
  id: string;
  name: string;
  /** How often the symbol is drawn, relative to the others. */
  weight: number;
  /**
   * Payouts as multiples of the line bet; for scatters and in the cascade game, of the total bet.
   */
  pays: ByCount<number>;
  wild?: true;
  scatter?: true;
  jackpot?: true;
  /** Whether a jackpot symbol also pays on lines. */
  linePays?: true;
}

/** Returns a symbol's name without its role, such as "(wild)". */
export const nameWithoutRole = (name: string): string => name.replace(/ \(.*\)$/, '');

/**
 * Returns how many equal symbols win, highest number first. Wilds win by themselves only if a line
 * has five; otherwise they count as the line's other symbol.
 */
export const winningCounts = ({ pays, wild }: SlotSymbol): number[] =>
  [5, 4, 3, 2].filter(count => pays[count] > 0 && (!wild || count === 5));

/** Describes one slot machine: its rules first, then its appearance. */
export interface SlotTheme {
  id: string;
  name: string;
  /** The machine's symbols. A `Grid` contains indexes into this list. */
  symbols: SlotSymbol[];
  maxLines?: number;
  maxHold?: number;
  /** Number of free spins, by number of scatters. */
  freeSpins?: ByCount<number>;
  fsMultiplier?: number;
  /** Whether the win multiplier rises by one with each free spin, up to `fsMaxMult`. */
  fsProgressive?: true;
  fsMaxMult?: number;
  wildReels?: number[];
  expandWild?: number[];
  /**
   * The jackpots: for each minimum number of jackpot symbols, the name of the jackpot, and the
   * payout as a multiple of the total bet.
   */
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
  /** Angle between two rows of the drum, in radians. */
  curve?: number;
  drum?: { persp?: number; tilt?: number };
  geom?: { RX?: number; RW?: number; RG?: number; RY?: number; CH?: number };
  labels?: { start?: string; stop?: string; collect?: string; auto?: string };
}

export interface Buckets {
  mults: number[];
  weights: number[];
}
