import type * as published from '../index.ts';
import type { GameEntry } from '../portal/entry.ts';
import type { GameOptions, TableConfig } from './game.ts';

/**
 * Facts about a match game that every page needs. They are separate from the game's engine, which
 * only the game's own page loads.
 */
export interface MatchFacts {
  entry: GameEntry;
  /** The name under which logic/index.ts publishes the game's rules. */
  engine: keyof typeof published;
  variant?: string;
  /** Minimum, maximum and default number of seats. */
  seats: [min: number, max: number, usual: number];
  /**
   * Lengths that a match can have (in points, hands, rounds or questions); the first is the
   * default.
   */
  points?: number[];
  /** Options that only this game has. Tables of all other games get the values given here. */
  ownDefaults?: Partial<GameOptions>;
  /** Limits of the setting `turnSec`, if they are stricter than at other games. */
  turnSec?: { min?: number; max: number };
  /**
   * Reads the options that only this game has. `row` is the table's entry in the settings,
   * `section` the game's section.
   */
  extras?(row: Record<string, unknown>, section: Record<string, unknown>): Partial<TableConfig>;
  /** Table options in demo mode; they override the settings. */
  demo?: Partial<TableConfig>;
  /** The game's section in the default settings. */
  settings: object;
}

interface TableRow {
  id: string;
  name: string;
  /** Credits that each player pays for a match. */
  stake: number;
  /** Number of seats; omitted by games for two players. */
  seats?: number;
  points?: number;
}

/** Defaults of settings that a game's section doesn't contain. */
export const USUAL = { turnSec: 30, botWaitSec: 4 };

/**
 * Creates a game's default settings. Computer players take the free seats when no player has sat
 * down or left for `botWaitSec` seconds.
 */
export const section = <Own = object>(
  turnSec: number,
  botWaitSec: number,
  tables: (TableRow & NoInfer<Own>)[],
  own?: object,
) => ({
  enabled: true,
  rake: 0,
  bots: true,
  turnSec,
  botWaitSec,
  ...own,
  tables,
});

export const within = (value: unknown, min: number, max: number, usual: number): number =>
  Math.min(max, Math.max(min, Math.floor(Number(value)) || usual));

export const oneOf = (value: unknown, [usual, ...others]: number[]): number =>
  others.find(other => other === Number(value)) ?? usual;
