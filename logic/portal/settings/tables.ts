export interface PokerTable {
  id: string;
  name: string;
  sb: number;
  bb: number;
  minBuy: number;
  maxBuy: number;
  seats: number;
}

/** Three tables of rising blinds, and what all poker sections share. */
function poker(prefix: string, names: [string, string, string], seats: number, bots: number) {
  const blinds = [
    { sb: 5, bb: 10, minBuy: 200, maxBuy: 1000 },
    { sb: 25, bb: 50, minBuy: 1000, maxBuy: 5000 },
    { sb: 100, bb: 200, minBuy: 4000, maxBuy: 20000 },
  ];
  return {
    enabled: true,
    bots: true,
    botsPerTable: bots,
    turnSec: 20,
    /** Opens one more table of a kind when all of that kind are full. */
    autoTables: true,
    tables: blinds.map(
      (stakes, i): PokerTable => ({ id: `${prefix}${i + 1}`, name: names[i], ...stakes, seats }),
    ),
  };
}

export const pokerTables = {
  poker: poker('p', ['Masa Începătorilor', 'Masa Clasică', 'Masa VIP'], 6, 3),
  draw: poker('d', ['Masa Începătorilor', 'Masa Clasică', 'Masa VIP'], 5, 3),
  pokerro: poker('r', ['Masa Carpați', 'Masa Dunărea', 'Masa Tricolor'], 10, 5),
  pokerlv: poker('v', ['Masa Strip', 'Masa Fremont', 'Masa High Roller'], 10, 5),
};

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
    /** Bets are still taken this long after the ball starts. */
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
