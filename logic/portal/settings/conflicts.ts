import { fieldOf, list, record } from '../../base/input.ts';
import { Barbut } from '../../house/barbut.ts';
import { rulesOf, tablesOf } from '../../tourneys/evening.ts';
import type { PortalSettings } from '../settings.ts';
import type { Faults } from './readers.ts';

/**
 * Settings that belong together: within a section or table, the values of each row must not
 * decrease from left to right.
 */
const ASCENDING = [
  ['minBet', 'maxBet'],
  ['minBet', 'maxSpot'],
  ['minBet', 'maxTotal'],
  ['sb', 'bb', 'minBuy', 'maxBuy'],
  ['seats', 'maxPlayers'],
];

/**
 * Finds values that are valid on their own, but contradict each other or make a game unplayable.
 * Adds an error message for each, and sets the values that the games use instead.
 */
export function resolveConflicts(settings: PortalSettings, faults: Faults): void {
  raiseLimits(settings, '', faults);
  checkIds(settings, faults);
  checkLevels(settings, faults);
  checkStakes(settings, faults);
  checkThrows(settings, faults);

  const { timedBonus: bonus, pokerTourney } = settings;
  if (bonus.until <= bonus.from) {
    faults.set(
      'timedBonus.until',
      `"timedBonus.until" can't be ${bonus.until}: it must be later than "timedBonus.from", which is ${bonus.from}.`,
    );
    bonus.until = bonus.from + 1;
  }
  const { seats, minEntrants, fillBots } = rulesOf(settings);
  const most = seats * tablesOf(pokerTourney).most;
  if (!fillBots && minEntrants > most) {
    faults.set(
      'pokerTourney.minEntrants',
      `"pokerTourney.minEntrants" can't be ${minEntrants}: with these "seats" and "maxPlayers", at most ${most} players can take part, and "fillBots" is false. Write "minEntrants": ${most} or less.`,
    );
    pokerTourney.minEntrants = most;
  }
}

/** Raises each limit that is lower than the one before it in `ASCENDING`, as the tables do. */
function raiseLimits(value: unknown, path: string, faults: Faults): void {
  const fields = record(value);
  for (const names of ASCENDING) {
    const given = names.filter(name => fields[name] !== undefined);
    for (const [i, name] of given.slice(1).entries()) {
      const [low, high] = [fields[given[i]], fields[name]].map(Number);
      if (low <= high) continue;
      const limit = `${path}.${name}`;
      faults.set(limit, `"${path}.${given[i]}" can't be ${low}: "${limit}" is only ${high}.`);
      fields[name] = low;
    }
  }
  for (const [name, field] of Object.entries(fields)) {
    const fullPath = path ? `${path}.${name}` : name;
    if (Array.isArray(field)) {
      for (const [i, row] of field.entries()) raiseLimits(row, `${fullPath}[${i}]`, faults);
    } else raiseLimits(field, fullPath, faults);
  }
}

/** Two tables of a game must not have the same id. */
function checkIds(settings: PortalSettings, faults: Faults): void {
  for (const [section, fields] of Object.entries(settings)) {
    const ids = new Set<unknown>();
    for (const [name, rows] of Object.entries(record(fields))) {
      for (const [i, row] of list(rows).entries()) {
        const id = fieldOf(row, 'id');
        const path = `${section}.${name}[${i}].id`;
        if (id !== undefined && ids.has(id)) {
          faults.set(path, `"${path}" can't be "${id}": another table has the same id.`);
        }
        ids.add(id);
      }
    }
  }
}

/** Checks that the levels are listed in order, and that only the last one requires no spins. */
function checkLevels({ levels }: PortalSettings, faults: Faults): void {
  for (const [i, row] of levels.entries()) {
    const path = `levels[${i}]`;
    if ((row.level ?? i + 1) !== i + 1) {
      const reason = `the levels must be in order, and this is level ${i + 1}`;
      faults.set(`${path}.level`, `"${path}.level" can't be ${row.level}: ${reason}.`);
    }
    row.level = i + 1;
    if (row.spins === 0 && i < levels.length - 1) {
      const reason = 'players would never leave this level; only the last one takes 0';
      faults.set(`${path}.spins`, `"${path}.spins" can't be 0: ${reason}.`);
    }
  }
}

/** At barbut, a throw can't both win and lose. */
function checkThrows(settings: PortalSettings, faults: Faults): void {
  const { barbut } = settings;
  const wins = barbut.win.map(Barbut.norm);
  const both = barbut.lose.find(pair => wins.includes(Barbut.norm(pair)));
  if (both === undefined) return;
  faults.set(
    'barbut.lose',
    `"barbut.win" and "barbut.lose" can't both contain the throw "${both}". If the file has only one of these lists, write both.`,
  );
  const { win, lose } = Barbut.cfgOf(settings);
  Object.assign(barbut, { win, lose });
}

/** Each game must offer a bet that its limits, and those of all levels, allow. */
function checkStakes(settings: PortalSettings, faults: Faults): void {
  const { levels, sicbo, craps, barbut } = settings;
  const check = (path: string, offered: unknown, min: number, max: number, limits: string) => {
    const stakes = list(offered) as number[];
    if (stakes.length === 0 || stakes.some(stake => stake >= min && stake <= max)) return;
    const reason = `it needs a value from ${min} to ${max}, because of ${limits}`;
    faults.set(path, `"${path}" can't be ${JSON.stringify(offered)}: ${reason}.`);
  };

  const lowest = Math.min(...levels.map(({ maxBet }) => maxBet));
  const byLevel = `"levels[${levels.findIndex(({ maxBet }) => maxBet === lowest)}].maxBet"`;
  check('bets', settings.bets, 1, lowest, byLevel);
  for (const [id, section] of Object.entries(settings)) {
    for (const name of ['bets', 'denoms']) {
      check(`${id}.${name}`, fieldOf(section, name), 1, lowest, byLevel);
    }
  }
  const { chips, minBet, maxSpot } = sicbo;
  check('sicbo.chips', chips, minBet, maxSpot, '"sicbo.minBet" and "sicbo.maxSpot"');
  // In these games, several small chips can make up the lowest bet.
  check('craps.chips', craps.chips, 1, craps.maxSpot, '"craps.maxSpot"');
  check('barbut.chips', barbut.chips, 1, barbut.maxBet, '"barbut.maxBet"');
}
