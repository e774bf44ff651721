import { list, record } from '../base/input.ts';
import type { TableConfig } from './game.ts';

// From a game's section of the settings to the tables that are set up with it. Administrators type
// these values, so numbers may also come as texts or be missing.

/** Fewest and most seats, and how many where the settings name none. */
const SEATS: Record<string, [min: number, max: number, usual: number]> = {
  table: [2, 2, 2],
  table_ro: [2, 2, 2],
  moara: [2, 2, 2],
  biliard: [2, 2, 2],
  snooker: [2, 2, 2],
  avioane: [2, 2, 2],
  navala: [2, 2, 2],
  sah: [2, 2, 2],
  s66: [2, 2, 2],
  filcai: [4, 4, 4],
  whist: [3, 6, 4],
  arena: [2, 6, 4],
  fazan: [2, 6, 4],
  bingo: [2, 8, 6],
};

/** The lengths that a match may have, the usual one first. */
const POINTS: Record<string, number[]> = {
  table: [1],
  table_ro: [3, 1, 5, 7],
  s66: [7, 1, 3],
  arena: [10, 5, 15],
  filcai: [5, 1, 3, 7],
  fazan: [12, 8, 16],
  remi101: [3, 1, 5, 7],
};

const within = (value: unknown, min: number, max: number, usual: number): number =>
  Math.min(max, Math.max(min, Math.floor(Number(value)) || usual));

const oneOf = (value: unknown, [usual, ...others]: number[]): number =>
  others.find(other => other === Number(value)) ?? usual;

function seatsOf(game: string, seats: unknown): number {
  // Two teams of two, or one against one.
  if (game === 'septicaro') return Number(seats) >= 3 ? 4 : 2;
  return within(seats, ...(SEATS[game] ?? [2, 4, 4]));
}

export interface MatchTableConfig extends TableConfig {
  /** The row of the settings that the table was made from. */
  tpl: string;
}

/** The table for one row of the settings, `seq` being its number in the list. */
export function tableConfig(
  game: string,
  section: unknown,
  row: unknown,
  seq: number,
): MatchTableConfig {
  const all = record(section);
  const own = record(row);
  const bingo = game === 'bingo';
  return {
    id: String(own.id),
    tpl: String(own.id),
    name: `${own.name || 'Masă'} · Masa ${seq}`,
    seq,
    stake: Number(own.stake) || 0,
    seats: seatsOf(game, own.seats),
    turnMs: (Number(all.turnSec) || 30) * 1000,
    botWaitMs: (Number(all.botWaitSec) || 4) * 1000,
    rake: Number(all.rake) || 0,
    bots: all.bots !== false,
    points: POINTS[game] ? oneOf(own.points, POINTS[game]) : 0,
    reds: game === 'snooker' ? oneOf(own.reds, [15, 6, 10]) : 0,
    botLevel: game === 'sah' ? oneOf(all.botLevel, [2, 1, 3]) : 0,
    clockMin: game === 'sah' ? Number(all.clockMin) || 0 : 0,
    short: game === 'whist' && Boolean(Number(own.short)),
    cards: bingo ? within(own.cards, 1, 4, 2) : 0,
    mode: bingo && own.mode === 'plin' ? 'plin' : 'linie',
    drawSec: bingo ? within(all.drawSec, 2, 8, 3) : 0,
  };
}

const DEMO_BOT_WAIT_MS = 4000;

/** The tables of the demo mode: computers come soon, for nobody else will. */
export const demoTables = (game: string, section: unknown): MatchTableConfig[] =>
  list(record(section).tables).map((row, i) => {
    const cfg = tableConfig(game, section, row, i + 1);
    const botWaitMs = Math.min(DEMO_BOT_WAIT_MS, cfg.botWaitMs ?? 0);
    // A match of Remi 101 has its usual three hands here, whatever the row says.
    return { ...cfg, bots: true, botWaitMs, ...(game === 'remi101' && { points: 0 }) };
  });
