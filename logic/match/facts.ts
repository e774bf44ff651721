import type * as published from '../index.ts';
import type { GameEntry } from '../portal/entry.ts';
import type { GameOptions, TableConfig } from './game.ts';

/**
 * All that the portal knows of a match game without its rules. Every page reads it, so it stands in
 * a file of its own beside the engine, which only the game's page loads.
 */
export interface MatchFacts {
  entry: GameEntry;
  /** Whose rules it plays by, under the name that logic/index.ts publishes. */
  engine: keyof typeof published;
  variant?: string;
  /** Fewest and most seats, and how many where the settings name none. */
  seats: [min: number, max: number, usual: number];
  /** The lengths that a match may have, the usual one first. */
  points?: number[];
  /** The options that it adds, as the tables of all other games have them. */
  none?: Partial<GameOptions>;
  /** Reads what only this game's tables have out of a row and its section. */
  extras?(row: Record<string, unknown>, section: Record<string, unknown>): Partial<TableConfig>;
  /** What its tables have in demo mode, whatever the settings say. */
  demo?: Partial<TableConfig>;
  /** Its section in the settings of a fresh portal. */
  settings: object;
}

interface TableRow {
  id: string;
  name: string;
  /** The equal stake of every seat. */
  stake: number;
  /** Games for two carry none. */
  seats?: number;
  points?: number;
}

/** Computers take the free seats `botWaitSec` after the first person sat down. */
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
