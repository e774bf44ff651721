// Default settings of the single-player casino games.

/** Bets at video poker machines. */
const MACHINE_BETS = [1, 2, 3, 5, 10, 20, 50, 100];
/** Bets at poker games against the dealer. */
const DEALER_BETS = [1, 2, 5, 10, 20, 50, 100];

/** Highest accepted `maxOdds` at craps. */
export const MAX_ODDS = 10;
/** Highest accepted `commission` at barbut. */
export const MAX_COMMISSION = 30;

/** The settings that are part of the portal's `DEFAULTS`. */
export const houseGames = {
  sicbo: { chips: [1, 5, 10, 25, 100, 500], minBet: 1, maxSpot: 1000, maxTotal: 5000 },
  craps: {
    chips: [5, 10, 25, 100, 500, 1000],
    minBet: 5,
    maxSpot: 2000,
    maxTotal: 10000,
    /** An odds bet may be at most this many times its line bet. */
    maxOdds: 3,
  },
  barbut: {
    chips: [5, 10, 25, 100, 500, 1000],
    minBet: 5,
    maxBet: 5000,
    // Throws of two dice: "65" is a six and a five.
    win: ['66', '55', '33', '65'],
    lose: ['11', '22', '44', '21'],
    /** Percentage of a win that the house keeps. */
    commission: 5,
  },

  // Pays are multiples of the bet for two pairs, three of a kind, straight, flush, full house,
  // four of a kind, straight flush, five of a kind and royal flush.
  vpoker: {
    pays: [1, 2, 4, 6, 8, 25, 60, 150, 300],
    bets: MACHINE_BETS,
    jackpotSeed: 5000,
    jackpotRate: 0.01,
  },
  starpoker: {
    pays: [1, 2, 4, 6, 8, 20, 60, 400, 250],
    bets: MACHINE_BETS,
    jackpotRate: 0.02,
    maxGambleSteps: 7,
  },
  pinball: { enabled: true, stakes: [10, 50, 100, 500, 1000] },
};

/**
 * Default settings of these games that aren't part of `DEFAULTS`; the games' rules read them from
 * here.
 */
export const otherHouseSettings = {
  vpoker: { maxGambleSteps: 5 },
  starpoker: { jackpotSeed: 0 },
  doiari: {
    pays: [1, 2, 2, 3, 5, 8, 10, 15, 200, 800],
    bets: MACHINE_BETS,
    maxGambleSteps: 5,
  },
  vpdeluxe: {
    pays: [1, 2, 3, 4, 6, 9, 25, 50, 250],
    /** What a royal flush pays per coin if five coins were bet. */
    royal5: 800,
    denoms: [1, 2, 5, 10, 20, 50],
    maxGambleSteps: 5,
  },
  caribbean: { pays: [1, 1, 2, 3, 4, 5, 7, 20, 50, 100], bets: DEALER_BETS },
  oasis: { pays: [1, 1, 2, 3, 4, 5, 6, 15, 40, 100], bets: DEALER_BETS },
  trio: {
    /** Bonus on the ante for each hand, as a multiple of the ante. */
    ante: [0, 0, 0, 1, 4, 5],
    /** What the Pair Plus bet wins with each hand, as a multiple of the bet. */
    pp: [0, 1, 4, 6, 30, 40],
    bets: DEALER_BETS,
  },
};
