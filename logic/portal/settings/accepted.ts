import { record } from '../../base/input.ts';
import { BOT_LEVELS } from '../../boards/sah.facts.ts';
import { GAMES, matches } from '../../games.ts';
import { maxSeats } from '../../poker/private-tables.ts';
import { POKER_ROOMS } from '../../poker/rooms.ts';
import { REDS } from '../../pool/snooker.facts.ts';
import { SLOT_THEMES } from '../../slots/themes/index.ts';
import { cups } from '../../tourneys/cups.ts';
import { merge } from '../settings.ts';
import { conflicts } from './conflicts.ts';
import { flag, list, number, oneOf, type Reader, section, text, whole } from './readers.ts';

// The accepted values of each setting. Values within these ranges apply exactly as they are
// written.

const amount = whole(0, 1e9);
const stake = whole(1, 1e9);
const stakes = list(stake);
/**
 * Time limits. They need a maximum, because a timer with a delay of more than 24 days fires at
 * once.
 */
const seconds = number(1, 3600);
const rake = number(0, 0.2);
const name = text('a text that is not empty', value => value !== '');
const pays = (hands: number) => list(number(0, 1e5), hands, hands);
/** Null removes the game's default badge. */
const badge: Reader = (value, ...rest) =>
  value === null ? null : text('a text or null')(value, ...rest);
const maxGambleSteps = whole(1, 10);
const enabled = flag;

const tables = (fields: Record<string, Reader>) =>
  list(section({ id: name, name, ...fields }, ['id']), 0);
const betLimits = { minBet: amount, maxBet: stake };
const maxPlayers = whole(1, 1000);

const timeZone = text('a time zone like "Europe/Bucharest"', value => {
  try {
    return value !== '' && Boolean(new Intl.DateTimeFormat('en', { timeZone: value }));
  } catch {
    return false;
  }
});
const timeOfDay = text('a time like "20:00"', value => /^([01]?\d|2[0-3]):[0-5]\d$/.test(value));
const dicePairs = list(
  text('a throw of two dice like "65"', value => /^[1-6]\D?[1-6]$/.test(value)),
);

const portal = {
  startCredit: amount,
  loginBonus: list(amount),
  timedBonus: section({
    amount,
    everyMin: number(1, 10_080),
    perDay: whole(1, 999),
    from: whole(0, 23),
    until: whole(1, 24),
    tz: timeZone,
    notify: flag,
  }),
  bets: stakes,
  maxGambleSteps,
  testGambleHint: oneOf('auto', 'on', 'off', true, false),
  unlockAll: flag,
  games: section(
    Object.fromEntries(
      GAMES.map(({ id }) => [id, section({ enabled, level: whole(0, 100), badge })]),
    ),
  ),
  ads: section({
    enabled,
    app: flag,
    web: flag,
    pc: flag,
    minGapSec: number(0, 86_400),
    mode: oneOf('own_first', 'admob_only', 'own_only'),
    admobInterstitial: text(),
    admobInterstitialIos: text(),
  }),
  maintenance: section({ on: flag, message: text() }),
  promo: section({
    regBonus: amount,
    newsBonus: amount,
    everySpins: amount,
    lowCredit: amount,
    refBonus: amount,
    refMaxDay: amount,
  }),
  chat: section({
    enabled,
    banned: list(
      text('a single word', value => /^[\p{L}\p{M}\p{N}]+$/u.test(value)),
      0,
    ),
  }),
  levels: list(
    section({ level: whole(1, 100), maxBet: stake, spins: amount, played: amount, bonus: amount }, [
      'level',
      'maxBet',
      'spins',
      'played',
      'bonus',
    ]),
  ),
};

const jackpotPoker = {
  pays: pays(9),
  bets: stakes,
  jackpotSeed: amount,
  jackpotRate: number(0, 1),
  maxGambleSteps,
};
const houseGames: Record<string, Record<string, Reader>> = {
  sicbo: { chips: stakes, minBet: stake, maxSpot: stake, maxTotal: stake },
  craps: { chips: stakes, minBet: stake, maxSpot: stake, maxTotal: stake, maxOdds: number(1, 10) },
  barbut: {
    chips: stakes,
    minBet: stake,
    maxBet: stake,
    win: dicePairs,
    lose: dicePairs,
    commission: number(0, 30),
  },
  vpoker: jackpotPoker,
  starpoker: jackpotPoker,
  doiari: { pays: pays(10), bets: stakes, maxGambleSteps },
  vpdeluxe: { pays: pays(9), royal5: number(1, 1e5), denoms: stakes, maxGambleSteps },
  caribbean: { pays: pays(10), bets: stakes },
  oasis: { pays: pays(10), bets: stakes },
  trio: { ante: pays(6), pp: pays(6), bets: stakes },
  pinball: { stakes },
};

const casinoTables = {
  blackjack: section({
    enabled,
    turnSec: seconds,
    betSec: seconds,
    tables: tables({ ...betLimits, seats: whole(1, 7) }),
  }),
  roulette: section({
    enabled,
    betSec: seconds,
    lateSec: number(0, 5),
    tables: tables({ ...betLimits, maxPlayers }),
    usTables: tables({ ...betLimits, maxPlayers }),
  }),
  baccarat: section({ enabled, betSec: seconds, tables: tables({ ...betLimits, maxPlayers }) }),
};

const pokerRoom = (id: string): Reader =>
  section({
    enabled,
    bots: flag,
    botsPerTable: whole(0, 10),
    turnSec: whole(1, 3600),
    autoTables: flag,
    // The client uses the `defaultBuy` of the section `poker` for all poker rooms.
    ...(id === 'poker' && { defaultBuy: stake }),
    tables: tables({
      sb: stake,
      bb: stake,
      minBuy: stake,
      maxBuy: stake,
      seats: whole(2, maxSeats(id)),
    }),
  });

/**
 * Settings that exist only in some match games, or have stricter limits there. `all` applies to the
 * game's section, `table` to each of its tables.
 */
const matchExtras: Record<
  string,
  { all?: Record<string, Reader>; table?: Record<string, Reader> }
> = {
  arena: { all: { turnSec: number(8, 30) } },
  fazan: { all: { turnSec: number(15, 60) } },
  septica: { all: { turnSec: number(1, 30) } },
  septicaro: { all: { turnSec: number(1, 25) }, table: { seats: oneOf(2, 4) } },
  sah: { all: { botLevel: oneOf(...BOT_LEVELS), clockMin: number(1, 90) } },
  bingo: {
    all: { drawSec: whole(2, 8) },
    table: { cards: whole(1, 4), mode: oneOf('linie', 'plin') },
  },
  snooker: { table: { reds: oneOf(...REDS) } },
  whist: { table: { short: oneOf(0, 1, false, true) } },
};

const matchGame = (id: string): Reader => {
  const { seats, points } = matches.get(id)!;
  const { all, table } = matchExtras[id] ?? {};
  return section({
    enabled,
    rake,
    bots: flag,
    turnSec: seconds,
    botWaitSec: seconds,
    ...all,
    tables: tables({
      stake: amount,
      seats: whole(seats[0], seats[1]),
      ...(points && { points: oneOf(...points) }),
      ...table,
    }),
  });
};

const tournament = {
  enabled,
  name,
  dailyAt: timeOfDay,
  fee: amount,
  rake,
  guarantee: amount,
  namedPct: number(0, 100),
  fillBots: flag,
};
const knockout = section({ ...tournament, turnSec: seconds });
const pokerTourney = section({
  ...tournament,
  daily: flag,
  intervalMin: number(1, 1440),
  offsetMin: number(0, 1439),
  stack: whole(100, 1e9),
  levelMin: number(0.5, 1440),
  seats: whole(2, maxSeats('pokerro')),
  maxPlayers: whole(2, 1000),
  minEntrants: whole(2, 1000),
});

const sections = (ids: Iterable<string>, read: (id: string) => Reader): Record<string, Reader> =>
  Object.fromEntries([...ids].map(id => [id, read(id)]));

const settings = section({
  ...portal,
  ...casinoTables,
  ...sections(Object.keys(POKER_ROOMS), pokerRoom),
  ...sections(matches.keys(), matchGame),
  ...sections(Object.keys(houseGames), id => section({ enabled, ...houseGames[id] })),
  ...sections(Object.keys(SLOT_THEMES), () => section({ enabled })),
  ...sections(['turneu', ...cups.map(({ page }) => page)], () => section({ enabled })),
  pokerTourney,
  tourneyRemi: knockout,
  tourneyRemiTabla: knockout,
  tourneyTable: knockout,
});

/**
 * Validates settings that an operator wrote. Returns the usable ones, and an error message for each
 * invalid value.
 */
export function readSettings(written: unknown) {
  const faults: string[] = [];
  const used = record(settings(written, '', faults));
  if (faults.length === 0) faults.push(...conflicts(merge(used)));
  return { used, faults };
}
