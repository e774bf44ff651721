import { list, record } from '../base/input.ts';
import { matches } from '../games.ts';
import { oneOf, USUAL, within } from './facts.ts';
import type { TableConfig } from './game.ts';

// Converts a game's section of the settings into table configurations. The demo mode doesn't check
// its settings with `readSettings`, so values may be missing, outside their limits or given as text.

export interface MatchTableConfig extends TableConfig {
  /** Id of the settings entry from which the table was created. */
  tpl: string;
}

/** Default values of the options that only some games have. */
const ownDefaults = Object.assign({}, ...[...matches.values()].map(facts => facts.ownDefaults));

/**
 * Returns the configuration of a table from its entry in the settings; `seq` is its number in the
 * list.
 */
export function tableConfig(
  game: string,
  section: unknown,
  row: unknown,
  seq: number,
): MatchTableConfig {
  const all = record(section);
  const own = record(row);
  const { seats = [2, 4, 4], points, extras } = matches.get(game) ?? {};
  return {
    id: String(own.id),
    tpl: String(own.id),
    name: `${own.name || 'Masă'} · Masa ${seq}`,
    seq,
    stake: Number(own.stake) || 0,
    seats: within(own.seats, ...seats),
    turnMs: (Number(all.turnSec) || USUAL.turnSec) * 1000,
    botWaitMs: (Number(all.botWaitSec) || USUAL.botWaitSec) * 1000,
    rake: Number(all.rake) || 0,
    bots: all.bots !== false,
    points: points ? oneOf(own.points, points) : 0,
    ...ownDefaults,
    ...extras?.(own, all),
  };
}

const DEMO_BOT_WAIT_MS = 4000;

/** Returns the tables for demo mode. Computer players join quickly, because no other human can. */
export const demoTables = (game: string, section: unknown): MatchTableConfig[] =>
  list(record(section).tables).map((row, i) => {
    const cfg = tableConfig(game, section, row, i + 1);
    const botWaitMs = Math.min(DEMO_BOT_WAIT_MS, cfg.botWaitMs ?? 0);
    return { ...cfg, bots: true, botWaitMs, ...matches.get(game)?.demo };
  });
