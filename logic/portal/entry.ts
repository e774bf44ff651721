/** A game's entry in the catalogue. */
export interface GameEntry {
  id: string;
  name: string;
  /** The player level at which the game unlocks. */
  level: number;
  img?: string;
  ready?: boolean;
  badge?: string | null;
  /** Played at tables shared with other players. */
  multi?: boolean;
  /** Category in the lobby and rankings. Without it, a game for one player counts as a slot. */
  cat?: 'cards' | 'remi' | 'table' | 'roulette' | 'dice' | 'arcade';
  order?: number;
  live?: boolean;
}

export const game = <Id extends string>(
  id: Id,
  name: string,
  more: Partial<Omit<GameEntry, 'id'>> = {},
): GameEntry & { id: Id } => ({
  id,
  name,
  level: 1,
  img: `char_${id}`,
  ready: true,
  ...more,
});
