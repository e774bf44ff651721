import { deny, GameError } from '../base/error.ts';
import { fieldOf } from '../base/input.ts';
import type { Asked, LevelUp, LogicContext, ProfileSnapshot, Settings } from '../base/records.ts';
import { recordSpin } from '../portal/levels.ts';
import { barbut, MAX_COMMISSION } from './barbut.facts.ts';
import { chipsOf, limitOf } from './config.ts';
import { die, type Pair, stakeOf } from './dice.ts';

// Barbut: the player and the house take turns throwing two dice. Some pairs win the round for the
// side that throws them, others lose it; after any other pair, the other side throws.

const FACES = [1, 2, 3, 4, 5, 6];
const DEFAULTS = barbut.settings;
const { win: DEF_WIN, lose: DEF_LOSE } = DEFAULTS;
const MAX_THROWS = 400;
const HISTORY_LENGTH = 14;

/** Returns both faces as digits, the larger one first: "65". */
const keyOf = (a: number, b: number): string => `${Math.max(a, b)}${Math.min(a, b)}`;
const ALL = FACES.flatMap(a => FACES.filter(b => b <= a).map(b => keyOf(a, b)));

/** Normalises a pair from the settings: "6-5", "5 6" and "56" all become "65". */
function norm(written: unknown): string | undefined {
  const faces = /^([1-6])\D?([1-6])$/.exec(String(written).trim());
  return faces ? keyOf(Number(faces[1]), Number(faces[2])) : undefined;
}

type Side = 'player' | 'house';
type BarbutResult = 'win' | 'lose' | 'push';

export interface BarbutThrow {
  who: Side;
  dice: Pair;
  key: string;
  /** Result for the side that threw; null if the round continues. */
  res: 'win' | 'lose' | null;
}
export interface BarbutRound {
  dice: Pair;
  who: Side;
  res: BarbutResult;
}
export interface BarbutSession {
  hist: BarbutRound[];
  rounds: number;
  last: { bet: number; result: BarbutResult } | null;
  wins: number;
  losses: number;
}
export type BarbutConfig = ReturnType<typeof cfgOf>;
export interface BarbutReply {
  seq: BarbutThrow[];
  result: BarbutResult;
  bet: number;
  win: number;
  commission: number;
  totalBet: number;
  credited: number;
  credit: number;
  levelUp: LevelUp | null;
  hist: BarbutRound[];
  wins: number;
  losses: number;
}

const newSession = (): BarbutSession => ({ hist: [], rounds: 0, last: null, wins: 0, losses: 0 });

const pairsOf = (given: unknown, usual: string[]): string[] => {
  const keys = (Array.isArray(given) ? given : usual).map(norm);
  return [...new Set(keys.filter(key => key !== undefined))];
};

function cfgOf(settings: Settings) {
  const section = fieldOf(settings, 'barbut');
  const good = pairsOf(fieldOf(section, 'win'), DEF_WIN);
  const bad = pairsOf(fieldOf(section, 'lose'), DEF_LOSE).filter(key => !good.includes(key));
  const usual = good.length === 0 || bad.length === 0;
  const share = fieldOf(section, 'commission') ?? DEFAULTS.commission;
  const per = typeof share === 'boolean' ? Number.NaN : Number(share);
  return {
    chips: chipsOf(fieldOf(section, 'chips'), DEFAULTS.chips),
    minBet: limitOf(fieldOf(section, 'minBet'), DEFAULTS.minBet),
    maxBet: limitOf(fieldOf(section, 'maxBet'), DEFAULTS.maxBet),
    win: usual ? [...DEF_WIN] : good,
    lose: usual ? [...DEF_LOSE] : bad,
    // An invalid setting must not turn the player's credit into NaN.
    commission: Math.min(
      MAX_COMMISSION,
      Math.max(0, Number.isNaN(per) ? DEFAULTS.commission : per),
    ),
  };
}

/**
 * Returns the odds for the side that throws first: the probability of winning, the return to
 * player, and the probability that a throw ends the round.
 */
function odds({ win, lose, commission }: BarbutConfig) {
  const chance = (keys: string[]) => keys.reduce((sum, [a, b]) => sum + (a === b ? 1 : 2), 0) / 36;
  const p = chance(win);
  const q = chance(lose);
  const r = 1 - p - q;
  const pWin = (p + r * q) / (1 - r * r);
  return { pWin, rtp: pWin * (2 - commission / 100), perThrow: p + q };
}

/** Returns the winnings of a round after the house's commission. */
const winOf = (bet: number, { commission }: Pick<BarbutConfig, 'commission'>): number =>
  Math.floor((bet * (100 - commission)) / 100);

const view = ({ hist, last, wins, losses }: BarbutSession) => ({
  hist: hist ?? [],
  last,
  wins: wins ?? 0,
  losses: losses ?? 0,
});

function make({ settings, rnd = Math.random }: LogicContext) {
  const C = cfgOf(settings);

  function throwUntilDecided(): BarbutThrow[] {
    const seq: BarbutThrow[] = [];
    while (seq.length < MAX_THROWS) {
      const dice: Pair = [die(rnd), die(rnd)];
      const key = keyOf(...dice);
      const res = C.win.includes(key) ? 'win' : C.lose.includes(key) ? 'lose' : null;
      seq.push({ who: seq.length % 2 === 0 ? 'player' : 'house', dice, key, res });
      if (res) break;
    }
    return seq;
  }

  function play(s: BarbutSession, prof: ProfileSnapshot, request?: Asked<'bet'>): BarbutReply {
    const bet = stakeOf(fieldOf(request, 'bet'));
    if (bet < C.minBet) deny('bad_bet', `Miza minimă este ${C.minBet}.`);
    if (bet > C.maxBet) deny('bet_cap', `Miza maximă este ${C.maxBet}.`);
    if (prof.credit < bet) deny('credit', 'Credit insuficient.');

    prof.credit -= bet;
    const levelUp = recordSpin(settings, prof, bet);
    const seq = throwUntilDecided();
    const { who, dice, res } = seq[seq.length - 1];
    const mine = who === 'player';
    const result: BarbutResult = !res ? 'push' : (res === 'win') === mine ? 'win' : 'lose';
    const win = result === 'win' ? winOf(bet, C) : 0;
    const credited = result === 'lose' ? 0 : bet + win;
    prof.credit += credited;
    prof.bestWin = Math.max(prof.bestWin || 0, win);

    s.hist = [{ dice, who, res: result }, ...(s.hist ?? [])].slice(0, HISTORY_LENGTH);
    s.rounds++;
    if (result === 'win') s.wins++;
    if (result === 'lose') s.losses++;
    s.last = { bet, result };
    const commission = result === 'win' ? bet - win : 0;
    const money = { win, commission, totalBet: bet, credited, credit: prof.credit, levelUp };
    return { seq, result, bet, ...money, hist: s.hist, wins: s.wins, losses: s.losses };
  }

  return { C, play, view };
}

export const Barbut = {
  make,
  newSession,
  cfgOf,
  odds,
  winOf,
  keyOf,
  norm,
  ALL,
  DEF_WIN,
  DEF_LOSE,
  GameError,
};
