import { list, record } from '../base/input.ts';
import { matches } from '../games.ts';
import { oneOf, within } from './facts.ts';
import type { TableConfig } from './game.ts';

// From a game's section of the settings to the tables that are set up with it. Administrators type
// these values, so numbers may also come as texts or be missing.

export interface MatchTableConfig extends TableConfig {
  /** The row of the settings that the table was made from. */
  tpl: string;
}

/** What single games add, as all others have it. */
const none = Object.assign({}, ...[...matches.values()].map(facts => facts.none));

/** The table for one row of the settings, `seq` being its number in the list. */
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
    turnMs: (Number(all.turnSec) || 30) * 1000,
    botWaitMs: (Number(all.botWaitSec) || 4) * 1000,
    rake: Number(all.rake) || 0,
    bots: all.bots !== false,
    points: points ? oneOf(own.points, points) : 0,
    ...none,
    ...extras?.(own, all),
  };
}

const DEMO_BOT_WAIT_MS = 4000;

/** The tables of the demo mode: computers come soon, for nobody else will. */
export const demoTables = (game: string, section: unknown): MatchTableConfig[] =>
  list(record(section).tables).map((row, i) => {
    const cfg = tableConfig(game, section, row, i + 1);
    const botWaitMs = Math.min(DEMO_BOT_WAIT_MS, cfg.botWaitMs ?? 0);
    return { ...cfg, bots: true, botWaitMs, ...matches.get(game)?.demo };
  });
