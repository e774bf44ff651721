/** Default bets that players can choose at video poker machines. */
export const BETS = [1, 2, 3, 5, 10, 20, 50, 100];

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
    bets: BETS,
    jackpotSeed: 5000,
    jackpotRate: 0.01,
  },
  starpoker: {
    pays: [1, 2, 4, 6, 8, 20, 60, 400, 250],
    bets: BETS,
    jackpotRate: 0.02,
    maxGambleSteps: 7,
  },
  pinball: { enabled: true, stakes: [10, 50, 100, 500, 1000] },
};
