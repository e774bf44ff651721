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
    /**
     * True: one tournament a day, at `dailyAt`. False: one every `intervalMin` minutes, the first
     * one `offsetMin` minutes after midnight.
     */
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
    /** With fewer players the tournament is cancelled, unless `fillBots` adds computer players. */
    minEntrants: 27,
    guarantee: 50000,
    /**
     * Percentage of the seats that computer players have taken by the end of registration. They
     * join gradually, and take all free seats at the start. Only applies with `fillBots`.
     */
    namedPct: 50,
  },
  tourneyRemi: knockout('Turneu de Remi Etalat', '19:00'),
  tourneyRemiTabla: knockout('Turneu de Remi pe tablă', '21:00'),
  tourneyTable: knockout('Turneu de Table', '18:00'),
};

/** The chess tournament has no section in the settings, so these rules are fixed. */
export const tourneySah = knockout('Turneu de Șah', '17:00');
