import { positiveWhole, wholeFromText } from '../base/input.ts';
import { MAX_LATE_SEC, USUAL_TABLE } from '../portal/settings/tables.ts';
import type { PortalSettings } from '../portal/settings.ts';

// Reads the casino tables from the settings, for the game server and for the demo mode. The demo mode
// doesn't check its settings with `readSettings`, so values may be missing or outside their limits.

/**
 * Converts seconds to milliseconds. Returns undefined for a missing value, so that the table uses
 * its default.
 */
const ms = (seconds: number): number | undefined => (seconds ? seconds * 1000 : undefined);

const USUAL = USUAL_TABLE.bet;

/**
 * Fills in missing bet limits, because a missing limit must not mean "no limit". A minimum bet of 0
 * is allowed.
 */
function withBetLimits<Row extends { name: string; minBet: number; maxBet: number }>(
  row: Row,
): Row {
  const usual = Math.min(USUAL, positiveWhole(row.maxBet, USUAL));
  const minBet = wholeFromText(row.minBet) === 0 ? 0 : positiveWhole(row.minBet, usual);
  const maxBet = Math.max(minBet, positiveWhole(row.maxBet, 100 * (minBet || USUAL)));
  return { ...row, name: row.name || 'Masă', minBet, maxBet };
}

export const blackjackRows = ({ blackjack }: PortalSettings) =>
  blackjack.tables.map(withBetLimits).map((row, i) => ({
    ...row,
    name: `${row.name} · Masa ${i + 1}`,
    seats: positiveWhole(row.seats, USUAL_TABLE.seats),
    seq: i + 1,
    turnMs: ms(blackjack.turnSec),
    betMs: ms(blackjack.betSec),
  }));

export function rouletteRows({ roulette }: PortalSettings) {
  const { betSec, lateSec, tables, usTables } = roulette;
  const times = { betMs: ms(betSec), lateMs: Math.min(Math.max(lateSec, 0), MAX_LATE_SEC) * 1000 };
  return [
    ...tables.map(row => ({ ...withBetLimits(row), ...times, variant: 'eu' })),
    ...usTables.map(row => ({ ...withBetLimits(row), ...times, variant: 'us' })),
  ];
}

export const baccaratRows = ({ baccarat }: PortalSettings) =>
  baccarat.tables.map(row => ({ ...withBetLimits(row), betMs: ms(baccarat.betSec) }));
