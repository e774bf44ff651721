import type { PortalSettings } from '../portal/settings.ts';

// From the settings to the tables of the house: the game server's, and those of the demo mode.

/** Without a time of its own a game takes the usual one. */
const ms = (seconds: number): number | undefined => (seconds ? seconds * 1000 : undefined);

export const blackjackRows = ({ blackjack }: PortalSettings) =>
  blackjack.tables.map((row, i) => ({
    ...row,
    name: `${row.name || 'Masă'} · Masa ${i + 1}`,
    seq: i + 1,
    turnMs: ms(blackjack.turnSec),
    betMs: ms(blackjack.betSec),
  }));

export function rouletteRows({ roulette }: PortalSettings) {
  const { betSec, lateSec, tables, usTables } = roulette;
  const times = { betMs: ms(betSec), lateMs: Math.min(Math.max(lateSec, 0), 5) * 1000 };
  return [
    ...tables.map(row => ({ ...row, ...times, variant: 'eu' })),
    ...usTables.map(row => ({ ...row, ...times, variant: 'us' })),
  ];
}

export const baccaratRows = ({ baccarat }: PortalSettings) =>
  baccarat.tables.map(row => ({ ...row, betMs: ms(baccarat.betSec) }));
