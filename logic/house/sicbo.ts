import { deny, GameError } from '../base/error.ts';
import { fieldOf, record } from '../base/input.ts';
import type { Asked, LevelUp, LogicContext, ProfileSnapshot, Settings } from '../base/records.ts';
import { recordSpin } from '../portal/levels.ts';
import { chipsOf, limitOf } from './config.ts';
import { type Die, die, stakeOf } from './dice.ts';
import { sicbo } from './sicbo.facts.ts';

// Sic bo: a game with three dice and 52 spots to bet on. Every roll settles all bets.

export type Throw = [Die, Die, Die];
type SicBoBets = Record<string, number>;

const FACES = [1, 2, 3, 4, 5, 6];
const DEFAULTS = sicbo.settings;
const HISTORY_LENGTH = 14;

const TOTAL_PAYS: Record<number, number> = {
  4: 60,
  5: 30,
  6: 17,
  7: 12,
  8: 8,
  9: 6,
  10: 6,
  11: 6,
  12: 6,
  13: 8,
  14: 12,
  15: 17,
  16: 30,
  17: 60,
};
const PAYS = {
  small: 1,
  big: 1,
  odd: 1,
  even: 1,
  double: 10,
  triple: 180,
  any: 30,
  combo: 6,
  /** Winnings per credit bet if one, two or three dice show the chosen number. */
  single: [1, 2, 3],
};
const COMBOS = FACES.flatMap(a => FACES.filter(b => b > a).map(b => `c${a}${b}`));
const KEYS = [
  'small',
  'big',
  'odd',
  'even',
  'any',
  ...Object.keys(TOTAL_PAYS).map(sum => `t${sum}`),
  ...['d', 'tr', 's'].flatMap(kind => FACES.map(face => kind + face)),
  ...COMBOS,
];

export interface SicBoRoll {
  dice: Throw;
  sum: number;
  bets: SicBoBets;
  total: number;
  win: number;
  wins: SicBoBets;
}

export interface SicBoSession {
  last: SicBoRoll | null;
  hist: Throw[];
  rounds: number;
}
export type SicBoConfig = ReturnType<typeof cfgOf>;
export type SicBoReply = SicBoRoll & {
  hit: string[];
  totalBet: number;
  credited: number;
  credit: number;
  levelUp: LevelUp | null;
  hist: Throw[];
};

const newSession = (): SicBoSession => ({ last: null, hist: [], rounds: 0 });

function cfgOf(settings: Settings) {
  const section = fieldOf(settings, 'sicbo');
  return {
    chips: chipsOf(fieldOf(section, 'chips'), DEFAULTS.chips),
    minBet: limitOf(fieldOf(section, 'minBet'), DEFAULTS.minBet),
    maxSpot: limitOf(fieldOf(section, 'maxSpot'), DEFAULTS.maxSpot),
    maxTotal: limitOf(fieldOf(section, 'maxTotal'), DEFAULTS.maxTotal),
    pays: PAYS,
    totals: TOTAL_PAYS,
  };
}

/** Returns how many credits a winning spot pays per credit bet, or 0 if it loses. */
function pays(key: string, dice: Throw): number {
  const sum = dice[0] + dice[1] + dice[2];
  const triple = dice.every(each => each === dice[0]);
  const showing = (face: string) => dice.filter(each => each === Number(face)).length;
  if (key === 'any') return triple ? PAYS.any : 0;
  if (key === 'small') return !triple && sum <= 10 ? PAYS.small : 0;
  if (key === 'big') return !triple && sum >= 11 ? PAYS.big : 0;
  if (key === 'odd') return !triple && sum % 2 === 1 ? PAYS.odd : 0;
  if (key === 'even') return !triple && sum % 2 === 0 ? PAYS.even : 0;
  if (key.startsWith('tr')) return showing(key[2]) === 3 ? PAYS.triple : 0;
  if (key[0] === 't') return sum === Number(key.slice(1)) ? TOTAL_PAYS[sum] : 0;
  if (key[0] === 'd') return showing(key[1]) >= 2 ? PAYS.double : 0;
  if (key[0] === 's') return PAYS.single[showing(key[1]) - 1] ?? 0;
  return showing(key[1]) > 0 && showing(key[2]) > 0 ? PAYS.combo : 0;
}

/** Returns the stake plus the winnings, or 0 if the bet loses. */
function payout(key: string, stake: number, dice: Throw): number {
  const pay = KEYS.includes(key) ? pays(key, dice) : 0;
  return pay > 0 ? stake * (pay + 1) : 0;
}

const winningKeys = (dice: Throw): string[] => KEYS.filter(key => payout(key, 1, dice) > 0);

const view = ({ last, hist }: SicBoSession) => ({ last, hist: hist ?? [] });

function make({ settings, rnd = Math.random }: LogicContext) {
  const C = cfgOf(settings);

  function accept(request: unknown): SicBoBets {
    const bets: SicBoBets = {};
    for (const [key, value] of Object.entries(record(fieldOf(request, 'bets')))) {
      const stake = stakeOf(value);
      if (stake === 0) continue;
      if (!KEYS.includes(key)) deny('bad_bet', 'Pariu invalid.');
      if (stake < C.minBet) deny('bad_bet', `Miza minimă pe o căsuță este ${C.minBet}.`);
      if (stake > C.maxSpot) deny('bet_cap', `Miza maximă pe o căsuță este ${C.maxSpot}.`);
      bets[key] = stake;
    }
    return bets;
  }

  function roll(s: SicBoSession, prof: ProfileSnapshot, request?: Asked<'bets'>): SicBoReply {
    const bets = accept(request);
    const total = Object.values(bets).reduce((sum, stake) => sum + stake, 0);
    if (total === 0) deny('no_bet', 'Pune cel puțin un jeton pe masă.');
    if (total > C.maxTotal) deny('bet_cap', `Miza totală maximă este ${C.maxTotal}.`);
    if (prof.credit < total) deny('credit', 'Credit insuficient pentru aceste pariuri.');

    prof.credit -= total;
    const levelUp = recordSpin(settings, prof, total);
    const dice: Throw = [die(rnd), die(rnd), die(rnd)];
    const back = Object.entries(bets).map(
      ([key, stake]) => [key, payout(key, stake, dice)] as const,
    );
    const wins = Object.fromEntries(back.filter(([, amount]) => amount > 0));
    const win = back.reduce((sum, [, amount]) => sum + amount, 0);
    prof.credit += win;
    prof.bestWin = Math.max(prof.bestWin || 0, win - total);

    const last: SicBoRoll = { dice, sum: dice[0] + dice[1] + dice[2], bets, total, win, wins };
    s.last = last;
    s.hist = [dice, ...(s.hist ?? [])].slice(0, HISTORY_LENGTH);
    s.rounds++;
    const money = { totalBet: total, credited: win, credit: prof.credit, levelUp };
    return { ...last, hit: winningKeys(dice), ...money, hist: s.hist };
  }

  return { C, roll, view };
}

export const SicBo = {
  make,
  newSession,
  payout,
  winningKeys,
  cfgOf,
  KEYS,
  COMBOS,
  TOTAL_PAYS,
  PAYS,
  GameError,
};
