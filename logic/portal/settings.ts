import { record } from '../base/input.ts';
import type { Settings } from '../base/records.ts';
import { ROMANIA } from '../base/time-zone.ts';
import { gameSettings } from '../games.ts';
import { POKER_ROOMS, type PokerSection } from '../poker/rooms.ts';
import { casinoTables } from './settings/tables.ts';
import { tournaments } from './settings/tournaments.ts';

const pokerRooms = Object.fromEntries(
  Object.entries(POKER_ROOMS).map(([id, { settings }]) => [id, settings]),
) as { [Id in PokerSection]: (typeof POKER_ROOMS)[Id]['settings'] };

/**
 * Default settings of the portal. `merge` applies saved settings to them; `settings/accepted.ts`
 * declares which values are valid.
 */
export const DEFAULTS = {
  startCredit: 2000,
  loginBonus: [100, 200],
  timedBonus: {
    amount: 100,
    everyMin: 240,
    perDay: 2,
    from: 10,
    until: 20,
    tz: ROMANIA,
  },
  bets: [1, 2, 3, 4, 5, 10, 20],
  maxGambleSteps: 5,
  /**
   * Whether replies reveal the colour of the next gamble card. "auto" reveals it in demo mode only.
   */
  testGambleHint: 'auto' as string | boolean,
  unlockAll: true,
  games: {} as Record<string, { enabled?: boolean; level?: number; badge?: string }>,
  ads: {
    enabled: true,
    app: true,
    web: true,
    minGapSec: 60,
    mode: 'own_first',
    admobInterstitial: '',
  },
  maintenance: { on: false, message: 'Revenim în câteva minute.' },
  promo: {
    regBonus: 7777,
    newsBonus: 777,
    everySpins: 25,
    lowCredit: 10,
    refBonus: 7777,
    refMaxDay: 20,
  },

  ...gameSettings,
  pinball: { enabled: true, stakes: [10, 50, 100, 500, 1000] },
  ...pokerRooms,
  ...casinoTables,
  ...tournaments,

  /** The table chat rejects messages that contain a banned word. */
  chat: {
    enabled: true,
    banned: ['idiot', 'cretin', 'tâmpit', 'imbecil', 'muie', 'pula', 'pizda'],
  },
  levels: [
    { level: 1, maxBet: 9, spins: 50, played: 450, bonus: 200 },
    { level: 2, maxBet: 18, spins: 60, played: 900, bonus: 250 },
    { level: 3, maxBet: 27, spins: 70, played: 1890, bonus: 300 },
    { level: 4, maxBet: 36, spins: 80, played: 2880, bonus: 350 },
    { level: 5, maxBet: 45, spins: 90, played: 4050, bonus: 400 },
    { level: 6, maxBet: 100, spins: 120, played: 12000, bonus: 450 },
    { level: 7, maxBet: 70, spins: 140, played: 15000, bonus: 500 },
    { level: 8, maxBet: 80, spins: 160, played: 20000, bonus: 550 },
    { level: 9, maxBet: 150, spins: 0, played: 0, bonus: 600 },
  ],
};

/**
 * Complete settings: all sections of `DEFAULTS` are present and typed. Other sections can be read
 * by game id.
 */
export type PortalSettings = typeof DEFAULTS & Settings;

/**
 * Applies saved settings to a copy of the defaults. Sections are merged field by field, one level
 * deep; lists and single values replace the default.
 */
export function merge(saved?: unknown): PortalSettings {
  const settings: Record<string, unknown> = copy(DEFAULTS);
  for (const [key, value] of Object.entries(copy(record(saved)))) {
    const section = settings[key];
    if (isRecord(value) && isRecord(section)) Object.assign(section, value);
    else if (value !== null) settings[key] = value;
  }
  return settings as PortalSettings;
}

/**
 * Returns a deep copy without `__proto__` keys, because merging one would change the prototype of
 * all objects.
 */
const copy = <T>(data: T): T =>
  JSON.parse(JSON.stringify(data), (key, value) => (key === '__proto__' ? undefined : value));

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
