/*
 * Runs the craps table: a roll takes new chips, throws two dice, settles the bets and pays the
 * player, and a takedown hands bets back. In `roll`, `accept` checks the request against a copy of
 * the table, then the charge leaves the credit, `settle` decides each bet, and `eventOf` tells how
 * the point changes. The session and the profile are passed in and changed in place. A refused
 * roll throws before the first of these changes, so it costs nothing.
 */
import { deny, GameError } from '../base/error.ts';
import { fieldOf, list, record } from '../base/input.ts';
import type { Asked, LevelUp, LogicContext, ProfileSnapshot, Settings } from '../base/records.ts';
import { recordSpin } from '../portal/levels.ts';
import { chipsOf, limitOf } from './config.ts';
import { craps, MAX_ODDS } from './craps.facts.ts';
import { type Bet, HARD, LAY, NUMS, ODDS, ONE_ROLL, PLACE, PROPS, settle } from './craps-bets.ts';
import { die, type Pair, stakeOf } from './dice.ts';

// Craps: a game with two dice. Bets stay on the table from roll to roll until one settles them.

const ADDABLE = [
  'pass',
  'dont',
  'passOdds',
  'dontOdds',
  'come',
  'dcome',
  'field',
  'any7',
  'anyc',
  'c2',
  'c3',
  'c11',
  'c12',
  ...NUMS.map(n => `place${n}`),
  ...[4, 6, 8, 10].map(n => `hard${n}`),
];

const NAMES: Record<string, string> = {
  pass: 'PASS LINE',
  dont: "DON'T PASS",
  passOdds: 'ODDS PASS',
  dontOdds: "ODDS DON'T",
  come: 'COME',
  dcome: "DON'T COME",
  field: 'FIELD',
  any7: 'ORICE 7',
  anyc: 'ORICE CRAPS',
  c2: '2 (1-1)',
  c3: '3 (1-2)',
  c11: '11 (5-6)',
  c12: '12 (6-6)',
  ...Object.fromEntries(
    NUMS.flatMap(n => [
      [`come${n}`, `COME pe ${n}`],
      [`dcome${n}`, `DON'T COME pe ${n}`],
      [`place${n}`, `NUMĂRUL ${n}`],
    ]),
  ),
  ...Object.fromEntries([4, 6, 8, 10].map(n => [`hard${n}`, `${n} HARD (${n / 2}-${n / 2})`])),
};

const DEFAULTS = craps.settings;
const HISTORY_LENGTH = 16;

type CrapsBets = Record<string, number>;
export type CrapsEvent = 'natural' | 'craps' | 'point' | 'hit' | 'seven_out' | null;

export interface CrapsSession {
  /** The sum to roll again for a pass line win; null before a come-out roll. */
  point: number | null;
  /**
   * Stakes by spot. They have already been charged, so settling must credit whatever goes back.
   */
  bets: CrapsBets;
  hist: Pair[];
  rounds: number;
  last: { dice: Pair; sum: number; event: CrapsEvent } | null;
}
export type CrapsView = ReturnType<typeof view>;
export type CrapsConfig = ReturnType<typeof cfgOf>;
export interface CrapsReply {
  dice: Pair;
  sum: number;
  event: CrapsEvent;
  wasPoint: number | null;
  point: number | null;
  results: Bet[];
  bets: CrapsBets;
  added: CrapsBets;
  /**
   * Just the chips added for this roll, not everything on the table.
   */
  totalBet: number;
  /**
   * Stakes returned plus winnings; `win` leaves the stakes out.
   */
  credited: number;
  win: number;
  credit: number;
  levelUp: LevelUp | null;
  hist: Pair[];
}

const newSession = (): CrapsSession => ({ point: null, bets: {}, hist: [], rounds: 0, last: null });

/**
 * `limitOf` turns 0 or an unreadable value into the default, so `maxOdds` is 3 for 0, and it is
 * cut to 10 for 25. The chip values don't restrict a stake: `checkSpot` looks at the limits alone.
 */
function cfgOf(settings: Settings) {
  const section = fieldOf(settings, 'craps');
  return {
    chips: chipsOf(fieldOf(section, 'chips'), DEFAULTS.chips),
    minBet: limitOf(fieldOf(section, 'minBet'), DEFAULTS.minBet),
    maxSpot: limitOf(fieldOf(section, 'maxSpot'), DEFAULTS.maxSpot),
    maxTotal: limitOf(fieldOf(section, 'maxTotal'), DEFAULTS.maxTotal),
    /** An odds bet may be at most this many times its line bet. */
    maxOdds: Math.min(MAX_ODDS, limitOf(fieldOf(section, 'maxOdds'), DEFAULTS.maxOdds)),
  };
}

/**
 * Returns whether chips can be added to a spot now. `table` contains all bets, including the chips
 * being added.
 */
export function isOpen(key: string, point: number | null, table: CrapsBets): boolean {
  if (key === 'pass' || key === 'dont') return !point;
  if (key === 'come' || key === 'dcome') return Boolean(point);
  if (key === 'passOdds') return Boolean(point && table.pass);
  if (key === 'dontOdds') return Boolean(point && table.dont);
  return true;
}

const oddsClosed = (name: string, line: string): string =>
  `${name} se pune după ce s-a stabilit punctul și ai pariu pe ${line}.`;

const CLOSED_ERRORS: Record<string, string> = {
  pass: 'PASS LINE se pune doar înainte de prima aruncare. Acum pune pe COME.',
  dont: "DON'T PASS se pune doar înainte de prima aruncare. Acum pune pe DON'T COME.",
  come: 'COME se pune după ce s-a stabilit punctul. Acum pune pe PASS LINE.',
  dcome: 'COME se pune după ce s-a stabilit punctul. Acum pune pe PASS LINE.',
  passOdds: oddsClosed('ODDS', 'PASS LINE'),
  dontOdds: oddsClosed("ODDS DON'T", "DON'T PASS"),
};

/**
 * Returns whether the player may take a bet back now. Some bets must stay until the dice settle
 * them.
 */
function removable({ point }: { point: number | null }, key: string): boolean {
  if (key === 'pass') return !point;
  // The pattern is anchored, so `come` and `come6` must stay while `dcome` and `dcome6` may be
  // taken back. Odds, place and hardway bets may go too.
  return !/^come/.test(key) && !ONE_ROLL.includes(key);
}

const sumOf = (bets: CrapsBets): number => Object.values(bets).reduce((sum, each) => sum + each, 0);

/**
 * Callers have no return after this; they rely on `deny` throwing.
 */
const rejectBet = (message: string) => deny('bad_bet', message);

const view = ({ point, bets, hist, last }: CrapsSession) => ({
  point,
  bets: { ...bets },
  hist: hist ?? [],
  last,
});

/**
 * On a come-out roll the result is never null: 4, 5, 6, 8, 9 and 10 set a point, 7 and 11 are
 * naturals, and just 2, 3 and 12 remain. With a point set, null means that the point stays.
 */
function eventOf(point: number | null, sum: number): CrapsEvent {
  if (point) return sum === point ? 'hit' : sum === 7 ? 'seven_out' : null;
  if (NUMS.includes(sum)) return 'point';
  return sum === 7 || sum === 11 ? 'natural' : 'craps';
}

function make({ settings, rnd = Math.random }: LogicContext) {
  const C = cfgOf(settings);

  function checkOdds(name: string, line: string, odds: number, behind: number): void {
    // `behind` is the line bet. With `maxOdds` 3 and 10 on the line, 30 passes and 31 is refused.
    if (odds > C.maxOdds * behind)
      deny('bet_cap', `${name} poate fi cel mult ${C.maxOdds}× pariul de pe ${line}.`);
  }

  // Checks the whole stake on the spot, not just the new chips: 5 more on a spot that holds 1998
  // makes 2003 and breaks a limit of 2000. Odds bets have their own cap, so the minimum and
  // `maxSpot` don't apply to them.
  function checkSpot(key: string, point: number | null, table: CrapsBets): void {
    if (!isOpen(key, point, table)) rejectBet(CLOSED_ERRORS[key]);
    const total = table[key];
    if (key === 'passOdds') checkOdds('ODDS', 'PASS LINE', total, table.pass);
    else if (key === 'dontOdds') checkOdds("ODDS DON'T", "DON'T PASS", total, table.dont);
    else if (total < C.minBet) rejectBet(`Miza minimă pe o căsuță este ${C.minBet}.`);
    else if (total > C.maxSpot) deny('bet_cap', `Miza maximă pe o căsuță este ${C.maxSpot}.`);
  }

  /**
   * Validates the chips added for this roll. Returns them, all bets on the table, and the amount to
   * charge.
   */
  function accept({ bets, point }: CrapsSession, request: unknown) {
    const added: CrapsBets = {};
    for (const [key, value] of Object.entries(record(fieldOf(request, 'add')))) {
      const amount = stakeOf(value);
      // Skipped before the key is checked, so a zero stake on an unknown spot is ignored, not
      // refused.
      if (amount === 0) continue;
      if (!ADDABLE.includes(key) || amount < 0) rejectBet('Pariu invalid.');
      added[key] = amount;
    }
    // A copy, so that the session stays as it was if a check below throws.
    const table = { ...bets };
    for (const [key, amount] of Object.entries(added)) table[key] = (table[key] ?? 0) + amount;
    // Looks only at spots that get chips, so an older bet above a lowered `maxSpot` can still be
    // rolled for.
    for (const key of Object.keys(added)) checkSpot(key, point, table);
    const charge = sumOf(added);
    // Only check the limit when chips are added: if it was lowered, existing bets may exceed it and
    // must stay playable.
    if (charge > 0 && sumOf(table) > C.maxTotal)
      deny('bet_cap', `Pe masă pot fi cel mult ${C.maxTotal} credite.`);
    return { added, table, charge };
  }

  function roll(s: CrapsSession, prof: ProfileSnapshot, request?: Asked<'add'>): CrapsReply {
    const { added, table, charge } = accept(s, request);
    if (prof.credit < charge) deny('credit', 'Credit insuficient pentru aceste pariuri.');
    if (sumOf(table) === 0) deny('no_bet', 'Pune cel puțin un jeton pe masă.');

    prof.credit -= charge;
    const levelUp = recordSpin(settings, prof, charge);
    const dice: Pair = [die(rnd), die(rnd)];
    const sum = dice[0] + dice[1];
    const wasPoint = s.point;
    // Must use the old point: a 7 after point 6 loses the pass line, but with the new point, null,
    // the same 7 would win.
    const { bets, results } = settle(table, dice, wasPoint);
    // With 10 on the pass line and 30 on its odds, rolling the point 6 credits 10 + 66 = 76, but
    // `win` is 10 + 36 = 46.
    const credited = results.reduce((all, { back = 0 }) => all + back, 0);
    const win = results.reduce((all, each) => all + (each.win ?? 0), 0);
    prof.credit += credited;
    prof.bestWin = Math.max(prof.bestWin || 0, win);

    const event = eventOf(wasPoint, sum);
    // A null event leaves the point alone; one other than `point` clears it.
    if (event === 'point') s.point = sum;
    else if (event) s.point = null;
    s.bets = bets;
    s.hist = [dice, ...(s.hist ?? [])].slice(0, HISTORY_LENGTH);
    s.rounds++;
    s.last = { dice, sum, event };
    const money = { totalBet: charge, credited, win, credit: prof.credit, levelUp };
    const after = { point: s.point, results, bets: { ...bets }, added, hist: s.hist };
    return { dice, sum, event, wasPoint, ...after, ...money };
  }

  /** Returns bets to the player: those in `keys`, or without `keys` all that may be taken back. */
  function takedown(s: CrapsSession, prof: ProfileSnapshot, request?: Asked<'keys'>) {
    const named = fieldOf(request, 'keys');
    const keys = Array.isArray(named) ? list(named).map(String) : Object.keys(s.bets);
    const taken: CrapsBets = {};
    const take = (key: string) => {
      taken[key] = s.bets[key];
      delete s.bets[key];
    };
    // A key named twice is taken once, since its bet is gone the second time.
    for (const key of keys) if (fieldOf(s.bets, key) && removable(s, key)) take(key);
    // An odds bet can't stay on the table without its line bet.
    if (!s.bets.pass && s.bets.passOdds) take('passOdds');
    // Matters while a point is set: `dont` may be taken then, `pass` may not.
    if (!s.bets.dont && s.bets.dontOdds) take('dontOdds');
    const back = sumOf(taken);
    prof.credit += back;
    return { taken, back, bets: { ...s.bets }, credit: prof.credit };
  }

  return { C, roll, takedown, view };
}

export const Craps = {
  make,
  newSession,
  cfgOf,
  removable,
  GameError,
  NUMS,
  PLACE,
  ODDS,
  LAY,
  HARD,
  PROPS,
  NAMES,
  ADDABLE,
  ONE_ROLL,
};
