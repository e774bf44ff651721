const knockout = (name: string, dailyAt: string) => ({
  enabled: true,
  name,
  dailyAt,
  fee: 100,
  rake: 0,
  guarantee: 50000,
  namedPct: 50,
  fillBots: true,
  turnSec: 20,
});

export const tournaments = {
  pokerTourney: {
    enabled: true,
    name: 'Turneu de poker',
    /** At `dailyAt`; otherwise every `intervalMin`, beginning so many minutes after midnight. */
    daily: true,
    dailyAt: '20:00',
    intervalMin: 60,
    offsetMin: 0,
    fee: 100,
    rake: 0,
    stack: 3000,
    levelMin: 5,
    seats: 9,
    maxPlayers: 90,
    fillBots: true,
    /** With fewer it is called off. Where `fillBots` says so, computers make them up. */
    minEntrants: 27,
    guarantee: 50000,
    /** Percent of the seats that computers take before the start; the rest they take then. */
    namedPct: 50,
  },
  tourneyRemi: knockout('Turneu de Remi Etalat', '19:00'),
  tourneyRemiTabla: knockout('Turneu de Remi pe tablă', '21:00'),
  tourneyTable: knockout('Turneu de Table', '18:00'),
};

/** It has no section in the settings, so nobody changes it. */
export const tourneySah = knockout('Turneu de Șah', '17:00');
