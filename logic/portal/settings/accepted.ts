import { BOT_LEVELS, CLOCK } from '../../boards/sah.facts.ts';
import { GAMES, houseGames, matches } from '../../games.ts';
import { MAX_COMMISSION } from '../../house/barbut.facts.ts';
import { MAX_ODDS } from '../../house/craps.facts.ts';
import { DRAW_SEC, MAX_CARDS } from '../../party/bingo.facts.ts';
import { maxSeats } from '../../poker/private-tables.ts';
import { LEAST_SEATS, POKER_ROOMS } from '../../poker/rooms.ts';
import { REDS } from '../../pool/snooker.facts.ts';
import { SLOT_THEMES } from '../../slots/themes/index.ts';
import { cups } from '../../tourneys/cups.ts';
import { merge } from '../settings.ts';
import { resolveConflicts } from './conflicts.ts';
import {
  type Faults,
  type Fields,
  flag,
  list,
  notZero,
  number,
  oneOf,
  type Reader,
  section,
  text,
  whole,
} from './readers.ts';
import { MAX_LATE_SEC, USUAL_TABLE } from './tables.ts';

// The accepted values of each setting, and its meaning. Values within these ranges apply exactly as
// they are written. docs/settings.md is generated from these declarations.

const amount = whole(0, 1e9);
const stake = notZero(whole(1, 1e9));
const anyStakes = list(stake);
/** Sorted, because pages take the first stake as the lowest. */
const stakes: Reader = {
  ...anyStakes,
  read: (...setting) => (anyStakes.read(...setting) as number[] | undefined)?.sort((a, b) => a - b),
};
/**
 * Time limits. They need a maximum, because a timer with a delay of more than 24 days fires at
 * once.
 */
const seconds = (min: number, max = 3600) => notZero(number(min, max));
/** Minimum time limit in seconds, because players need a moment to act. */
const LEAST_TURN = 5;
const turnSec = seconds(LEAST_TURN);
const rake = number(0, 0.2);
const name = text('a text that is not empty', value => value !== '');
const pays = (hands: number) => list(number(0, 1e5), hands, hands);
const badge: Reader = {
  accepts: 'a text or null',
  read: (value, ...rest) => (value === null ? null : text('a text or null').read(value, ...rest)),
};
const maxGambleSteps = whole(1, 10);

const ENABLED: Fields[string] = [flag, 'false closes the game: nobody can start a new round'];
const onlyEnabled = section({ enabled: ENABLED });
const TURN: Fields[string] = [turnSec, 'seconds that a player has to act'];
const BETTING: Fields[string] = [seconds(LEAST_TURN), 'seconds in which players can bet'];
const BOTS: Fields[string] = [flag, 'whether computer players take free seats'];

const tables = (fields: Fields, kind = 'tables'): Fields[string] => {
  const rows = list(
    section(
      {
        id: [name, 'unique id of the table; required'],
        name: [name, 'name of the table', 'Masă'],
        ...fields,
      },
      { id: undefined },
    ),
  );
  const read: Reader['read'] = (value, ...rest) =>
    rows.read(value, ...rest) ?? (Array.isArray(value) ? [] : undefined);
  return [{ ...rows, read }, `${kind}; this list replaces the default one`];
};
const betLimits: Fields = {
  minBet: [amount, 'lowest bet'],
  maxBet: [stake, 'highest bet'],
};
const manyPlayers: Fields = {
  ...betLimits,
  maxPlayers: [notZero(whole(1, 1000)), 'maximum number of players', USUAL_TABLE.maxPlayers],
};

const timeZone = text('a time zone like "Europe/Bucharest"', value => {
  try {
    return value !== '' && Boolean(new Intl.DateTimeFormat('en', { timeZone: value }));
  } catch {
    return false;
  }
});
const timeOfDay = text(
  'a time like "20:00"',
  value => /^([01]?\d|2[0-3]):[0-5]\d$/.test(value),
  value => {
    const [hours, minutes] = value.split(':').map(part => Number(part) || 0);
    const minute = Math.min(1439, Math.max(0, 60 * hours + (minutes ?? 0)));
    return new Date(60_000 * minute).toISOString().slice(11, 16);
  },
);
const dicePairs = list(
  text('a throw of two dice like "65"', value => /^[1-6]\D?[1-6]$/.test(value)),
);

const listedGame = section({
  enabled: [flag, 'false removes the game from the lobby and closes it', true],
  level: [whole(0, 100), 'level from which the game is open, if `unlockAll` is false'],
  badge: [badge, 'text on the game in the lobby; null removes it'],
});

const portal: Fields = {
  startCredit: [amount, 'credits of a new player'],
  loginBonus: [
    list(amount),
    'credits of the welcome bonuses, which each player gets one after the other',
  ],
  timedBonus: [
    section({
      amount: [amount, 'credits of the bonus that players can claim several times a day'],
      everyMin: [notZero(number(1, 10_080)), 'minutes between two bonuses'],
      perDay: [notZero(whole(1, 999)), 'bonuses per day'],
      from: [whole(0, 23), 'hour of the day from which the bonus can be claimed'],
      until: [notZero(whole(1, 24)), 'hour of the day until which the bonus can be claimed'],
      tz: [timeZone, 'time zone of these hours'],
      notify: [flag, 'whether the phone app reminds players of the bonus', true],
    }),
    'bonus that players can claim several times a day',
  ],
  bets: [stakes, 'bets per line at slot machines'],
  maxGambleSteps: [maxGambleSteps, 'how often a win at a slot machine can be doubled'],
  testGambleHint: [
    oneOf('auto', 'on', 'off', true, false),
    'whether the colour of the next gamble card is revealed; "auto": only in demo mode',
  ],
  unlockAll: [flag, 'whether all games are open to players of any level'],
  games: [
    {
      ...section(Object.fromEntries(GAMES.map(({ id }) => [id, [listedGame, id]]))),
      fields: { '<game>': [listedGame, 'how the lobby lists a game; `<game>` is its id'] },
    },
    'single games',
  ],
  ads: [
    section({
      enabled: [flag, 'whether ads are shown'],
      app: [flag, 'whether ads are shown in the phone app'],
      web: [flag, 'whether ads are shown in browsers'],
      pc: [flag, 'whether ads are shown in the program for Windows', true],
      minGapSec: [
        number(0, 86_400),
        "minimum seconds between two full-screen ads on the same page; ads on other pages don't count",
      ],
      mode: [
        oneOf('own_first', 'admob_only', 'own_only'),
        'source of full-screen ads: `ads.json`, then AdMob; only AdMob; only `ads.json`',
      ],
      admobInterstitial: [text(), 'AdMob unit of full-screen ads on Android'],
      admobInterstitialIos: [text(), 'AdMob unit of full-screen ads on iOS', ''],
    }),
    'advertisements',
  ],
  maintenance: [
    section({
      on: [flag, 'whether players see a message instead of the pages'],
      message: [text(), 'the message'],
    }),
    'maintenance mode',
  ],
  promo: [
    section({
      regBonus: [amount, 'credits for registering'],
      newsBonus: [amount, 'credits for subscribing to the newsletter'],
      everySpins: [amount, 'rounds between two offers of these bonuses'],
      lowCredit: [amount, 'guests with less credit are offered the registration bonus'],
      refBonus: [amount, 'credits for inviting a new player'],
      refMaxDay: [amount, 'invited players per day that earn this bonus; 0: no limit'],
    }),
    'offers to guests and players',
  ],
  chat: [
    section({
      enabled: [flag, 'whether players can chat at tables'],
      banned: [
        list(
          text('a single word', value => /^[\p{L}\p{M}\p{N}]+$/u.test(value)),
          0,
        ),
        'messages with one of these words are rejected',
      ],
    }),
    'chat at the tables',
  ],
  levels: [
    list(
      section(
        {
          level: [whole(1, 100), 'number of the level'],
          maxBet: [
            whole(1, 1e9),
            'highest total bet of a round at slot machines, `vpoker`, `starpoker`, `doiari` and `vpdeluxe`; highest ante at `caribbean`, `oasis` and `trio`; highest Pair Plus bet at `trio`; no effect on other games',
          ],
          spins: [amount, 'rounds needed for the next level; 0 at the last level'],
          played: [amount, 'credits that must be bet for the next level'],
          bonus: [amount, 'credits for reaching the next level'],
        },
        { maxBet: 1e9, spins: 1, played: 0, bonus: 0 },
      ),
    ),
    'all levels, beginning with level 1; each needs all values except `level`',
  ],
};

const PAYS = 'what each hand pays, as a multiple of the bet; lowest hand first';
const BETS: Fields[string] = [stakes, 'available bets'];
const CHIPS: Fields[string] = [stakes, 'values of the chips'];
const DOUBLING: Fields[string] = [notZero(maxGambleSteps), 'how often a win can be doubled'];
const jackpotPoker: Fields = {
  pays: [pays(9), PAYS],
  bets: BETS,
  jackpotSeed: [amount, 'credits in a new jackpot'],
  jackpotRate: [number(0, 1), 'share of each bet that is added to the jackpot'],
  maxGambleSteps: DOUBLING,
};
const spotLimits: Fields = {
  chips: CHIPS,
  minBet: [stake, 'lowest bet on a spot'],
  maxSpot: [stake, 'highest bet on a spot'],
  maxTotal: [stake, 'highest total of all bets'],
};
const houseFields: Record<string, Fields> = {
  sicbo: spotLimits,
  craps: {
    ...spotLimits,
    maxOdds: [notZero(number(1, MAX_ODDS)), 'highest odds bet, as a multiple of its line bet'],
  },
  barbut: {
    chips: CHIPS,
    minBet: [stake, 'lowest bet'],
    maxBet: [stake, 'highest bet'],
    win: [dicePairs, 'throws that win'],
    lose: [dicePairs, 'throws that lose'],
    commission: [number(0, MAX_COMMISSION), 'percentage of a win that the house keeps'],
  },
  vpoker: jackpotPoker,
  starpoker: jackpotPoker,
  doiari: { pays: [pays(10), PAYS], bets: BETS, maxGambleSteps: DOUBLING },
  vpdeluxe: {
    pays: [pays(9), PAYS],
    royal5: [number(1, 1e5), 'what a royal flush pays per coin if five coins were bet'],
    denoms: [stakes, 'values of the coins'],
    maxGambleSteps: DOUBLING,
  },
  caribbean: { pays: [pays(10), PAYS], bets: BETS },
  oasis: { pays: [pays(10), PAYS], bets: BETS },
  trio: {
    ante: [pays(6), 'bonus on the ante for each hand, as a multiple of the ante'],
    pp: [pays(6), 'what the Pair Plus bet pays for each hand, as a multiple of the bet'],
    bets: BETS,
  },
  pinball: { stakes: [stakes, 'available stakes'] },
};

const casinoTables: Fields = {
  blackjack: [
    section({
      enabled: ENABLED,
      turnSec: TURN,
      betSec: BETTING,
      tables: tables({
        ...betLimits,
        // At least 10, because that is the value of the smallest chip.
        maxBet: [notZero(whole(10, 1e9)), 'highest bet'],
        seats: [notZero(whole(1, 7)), 'number of seats'],
      }),
    }),
    'Blackjack',
  ],
  roulette: [
    section({
      enabled: ENABLED,
      betSec: BETTING,
      lateSec: [
        number(0, MAX_LATE_SEC),
        'seconds in which players can still bet after the ball has started',
      ],
      tables: tables(manyPlayers),
      usTables: tables(manyPlayers, 'tables with American roulette'),
    }),
    'Ruletă',
  ],
  baccarat: [
    section({ enabled: ENABLED, betSec: BETTING, tables: tables(manyPlayers) }),
    'Baccarat',
  ],
};

const pokerRoom = (id: string): Reader =>
  section({
    enabled: ENABLED,
    bots: BOTS,
    botsPerTable: [whole(0, 10), 'maximum number of computer players at a table'],
    turnSec: [notZero(whole(LEAST_TURN, 3600)), TURN[1]],
    autoTables: [flag, 'whether another table opens when all with the same blinds are full'],
    // The client uses the `defaultBuy` of the section `poker` for all poker rooms.
    ...(id === 'poker' && {
      defaultBuy: [stake, 'suggested buy-in of all poker rooms'] satisfies Fields[string],
    }),
    tables: tables({
      sb: [stake, 'small blind'],
      bb: [stake, 'big blind'],
      minBuy: [stake, 'lowest buy-in'],
      maxBuy: [stake, 'highest buy-in'],
      seats: [notZero(whole(LEAST_SEATS, maxSeats(id))), 'number of seats'],
    }),
  });

/**
 * Settings that exist only in some match games, or have stricter limits there. `all` applies to the
 * game's section, `table` to each of its tables.
 */
const matchExtras: Record<string, { all?: Fields; table?: Fields }> = {
  septicaro: { table: { seats: [oneOf(2, 4), 'number of players'] } },
  sah: {
    all: {
      turnSec: [turnSec, 'no effect: `clockMin` limits the time instead'],
      botLevel: [oneOf(...BOT_LEVELS), 'strength of the computer players'],
      clockMin: [seconds(CLOCK.min, CLOCK.max), 'minutes that each player has for the whole match'],
    },
  },
  bingo: {
    all: {
      turnSec: [turnSec, "no effect: players needn't act"],
      drawSec: [notZero(whole(...DRAW_SEC)), 'seconds between two balls'],
    },
    table: {
      cards: [notZero(whole(1, MAX_CARDS)), 'bingo cards per player'],
      mode: [oneOf('linie', 'plin'), 'what wins: "linie" a complete line, "plin" a full card'],
    },
  },
  snooker: { table: { reds: [oneOf(...REDS), 'number of red balls'] } },
  whist: { table: { short: [oneOf(0, 1, false, true), '1 makes the match shorter'] } },
};

const matchGame = (id: string): Reader => {
  const { seats, points, turnSec: limits } = matches.get(id)!;
  const { all, table } = matchExtras[id] ?? {};
  return section({
    enabled: ENABLED,
    rake: [rake, 'share of the stakes that the house keeps'],
    bots: BOTS,
    turnSec: [seconds(limits?.min ?? LEAST_TURN, limits?.max), TURN[1]],
    botWaitSec: [seconds(1), 'seconds without a new player before computer players sit down'],
    ...all,
    tables: tables({
      stake: [amount, 'credits that each player pays for a match'],
      seats: [notZero(whole(seats[0], seats[1])), 'number of players'],
      ...(points && {
        points: [
          oneOf(...points),
          'length of a match in points, hands, rounds or questions',
        ] satisfies Fields[string],
      }),
      ...table,
    }),
  });
};

const tournament: Fields = {
  enabled: ENABLED,
  name: [name, 'name of the tournament'],
  dailyAt: [timeOfDay, 'starting time in Romania'],
  fee: [amount, 'entry fee in credits'],
  rake: [rake, 'share of the fees that the house keeps'],
  guarantee: [amount, 'minimum total of the prizes in credits'],
  namedPct: [
    number(0, 100),
    'percentage of the seats that computer players take during the registration',
  ],
  fillBots: [flag, 'whether computer players take all free seats at the start'],
};
const knockout = section({ ...tournament, turnSec: TURN });
const pokerTourney = section({
  ...tournament,
  daily: [flag, 'true: starts once a day at `dailyAt`; false: every `intervalMin` minutes'],
  intervalMin: [number(1, 1440), 'minutes between two tournaments'],
  offsetMin: [number(0, 1439), 'minutes after midnight at which the first of them starts'],
  stack: [whole(100, 1e9), 'chips of each player at the start'],
  levelMin: [number(0.5, 1440), 'minutes until the blinds are raised'],
  seats: [whole(2, maxSeats('pokerro')), 'seats per table'],
  maxPlayers: [whole(2, 1000), 'maximum number of players'],
  minEntrants: [
    whole(2, 1000),
    'with fewer players, the tournament is cancelled, unless `fillBots` is true',
  ],
});

const sections = (ids: Iterable<string>, read: (id: string) => Reader): Fields =>
  Object.fromEntries(
    [...ids].map(id => [id, [read(id), GAMES.find(game => game.id === id)?.name ?? id]]),
  );

/** All settings, by the headings under which docs/settings.md lists them. */
export const GROUPS: Record<string, Fields> = {
  Portal: portal,
  Tournaments: {
    pokerTourney: [pokerTourney, 'daily poker tournament'],
    tourneyRemi: [knockout, 'daily rummy tournament (Remi Etalat)'],
    tourneyRemiTabla: [knockout, 'daily rummy tournament (Remi pe tablă)'],
    tourneyTable: [knockout, 'daily backgammon tournament'],
    ...sections(['turneu', ...cups.map(({ page }) => page)], () => onlyEnabled),
  },
  'Match games': sections(matches.keys(), matchGame),
  'Poker rooms': sections(Object.keys(POKER_ROOMS), pokerRoom),
  'Betting tables': casinoTables,
  'Single-player casino games': sections(Object.keys({ ...houseFields, ...houseGames }), id =>
    section({ enabled: ENABLED, ...houseFields[id] }),
  ),
  'Slot machines': sections(Object.keys(SLOT_THEMES), () => onlyEnabled),
};

const accepted = section(Object.assign({}, ...Object.values(GROUPS)));

/**
 * Reads settings that an operator wrote, and merges them with the defaults. `faults` has an error
 * message for each value that doesn't apply as it is written; the closest possible value replaces
 * it.
 */
export function readSettings(written: unknown) {
  const faults: Faults = new Map();
  const settings = merge(accepted.read(written, '', faults));
  resolveConflicts(settings, faults);
  return { settings, faults };
}
