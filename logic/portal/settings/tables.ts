/** Defaults of settings that a table's entry doesn't contain. */
export const USUAL_TABLE = { bet: 10, seats: 5, maxPlayers: 30 };
/** Highest accepted `lateSec` at roulette. */
export const MAX_LATE_SEC = 5;

/** Default settings of the casino games with several players at a table. */
export const casinoTables = {
  blackjack: {
    enabled: true,
    turnSec: 15,
    betSec: 12,
    tables: [
      { id: 'b1', name: 'Masa Mică', minBet: 10, maxBet: 200, seats: 5 },
      { id: 'b2', name: 'Masa Mare', minBet: 50, maxBet: 1000, seats: 5 },
      { id: 'b3', name: 'Masa VIP', minBet: 200, maxBet: 5000, seats: 5 },
    ],
  },
  roulette: {
    enabled: true,
    betSec: 20,
    /** Bets are still accepted for this many seconds after the ball has started. */
    lateSec: 4,
    tables: [
      { id: 'r1', name: 'Ruletă Clasică', minBet: 5, maxBet: 1000, maxPlayers: 30 },
      { id: 'r2', name: 'Ruletă VIP', minBet: 100, maxBet: 20000, maxPlayers: 30 },
    ],
    usTables: [
      { id: 'u1', name: 'Ruletă Americană', minBet: 5, maxBet: 1000, maxPlayers: 30 },
      { id: 'u2', name: 'Ruletă Americană VIP', minBet: 100, maxBet: 20000, maxPlayers: 30 },
    ],
  },
  baccarat: {
    enabled: true,
    betSec: 15,
    tables: [
      { id: 'c1', name: 'Baccarat Clasic', minBet: 10, maxBet: 2000, maxPlayers: 30 },
      { id: 'c2', name: 'Baccarat VIP', minBet: 200, maxBet: 50000, maxPlayers: 30 },
    ],
  },
};
