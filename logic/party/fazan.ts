import type { Rnd } from '../base/chance.ts';
import { numberOf } from '../base/input.ts';
import { now } from '../base/platform.ts';
import { oneOf } from '../match/facts.ts';
import {
  type Action,
  type Game,
  type GameConfig,
  type MatchPlayer,
  type Reply,
  refuse,
} from '../match/game.ts';
import { LENGTHS, TURN_SEC } from './fazan.facts.ts';
import { type Category, FazanWords } from './fazan-cuvinte.ts';
import { sharedOutcome } from './outcome.ts';
import {
  endEarly,
  hasAnswered,
  isLate,
  miss,
  type Plan,
  pass,
  type Staged,
  stageClock,
  tick,
} from './stage.ts';

// Fazan: in each round, players enter a word of the given category and first letter. A player
// without a word gets a letter of FAZAN and is out after five.

const WORD = 'FAZAN';
const LETTERS = [...'ABCDEFGHIJKLMNOPRSTUVZ'];
const MIN_MS = 1000 * TURN_SEC.min;
const MAX_MS = 1000 * TURN_SEC.max;
const USUAL_MS = 30_000;
const LONGEST = 40;
/**
 * A round gets a random letter with at least this many unused well-known words. If `TRIES` draws
 * find none, it gets the letter with the most words.
 */
const MIN_UNUSED_WORDS = 6;
const TRIES = 60;
const clock = stageClock(5500);
const { CATS, norm, accepted, byLetter, nice } = FazanWords;

interface Answer {
  /** The answer as shown to the players. */
  w: string;
  /** The dictionary key of the word. */
  k: string;
}

export interface FazanRow {
  round: number;
  cat: { id: string; name: string; icon: string };
  letter: string;
  words: (string | null)[];
  /** For each seat, whether it got a letter of FAZAN in this round. */
  hit: boolean[];
  outNow: number[];
  letters: number[];
}

export interface FazanMatch extends Staged {
  total: number;
  qMs: number;
  round: number;
  skill: number[];
  letters: number[];
  out: boolean[];
  /** All words of earlier rounds, as category and dictionary key. */
  used: Set<string>;
  hist: FazanRow[];
  lastCat: string | null;
  cat: Category | null;
  L: string;
  qStart: number;
  ans: (Answer | null)[];
  result: { winners: number[]; reason: string } | null;
  ev: FazanEvent[];
}

export type FazanEvent =
  | { t: 'fazan_start'; total: number }
  | { t: 'round'; round: number; total: number; cat: Category; letter: string }
  | { t: 'answered'; seat: number }
  | { t: 'reveal'; row: FazanRow }
  | { t: 'fazan_end'; winners: number[]; reason: string };
export type FazanView = ReturnType<typeof view>;

const randomItem = <T>(items: readonly T[], rnd: Rnd): T => items[Math.floor(rnd() * items.length)];
const usedKey = (cat: Category, key: string): string => `${cat.id}:${key}`;

function newGame(players: MatchPlayer[], rnd: Rnd = Math.random, cfg: GameConfig = {}): FazanMatch {
  const total = oneOf(numberOf(cfg.points), LENGTHS);
  return {
    n: players.length,
    total,
    qMs: Math.min(MAX_MS, Math.max(MIN_MS, numberOf(cfg.turnMs) || USUAL_MS)),
    round: 0,
    bots: players.map(({ bot }) => bot),
    skill: players.map(() => 0.72 + 0.2 * rnd()),
    letters: players.map(() => 0),
    out: players.map(() => false),
    used: new Set(),
    hist: [],
    lastCat: null,
    stage: 'intro',
    introAt: now(),
    cat: null,
    L: '',
    qStart: 0,
    qEnd: 0,
    revealAt: 0,
    ans: players.map(() => null),
    plan: players.map(() => null),
    caller: 0,
    result: null,
    ev: [{ t: 'fazan_start', total }],
  };
}

function pickRound(g: FazanMatch, rnd: Rnd): [Category, string] {
  const cats = CATS.filter(({ id }) => id !== g.lastCat);
  for (let i = 0; i < TRIES; i++) {
    const cat = randomItem(cats, rnd);
    const letter = randomItem(LETTERS, rnd);
    const free = byLetter(cat.id, letter).filter(word => !g.used.has(usedKey(cat, norm(word))));
    if (free.length >= MIN_UNUSED_WORDS) return [cat, letter];
  }
  const cat = randomItem(cats, rnd);
  const counts = LETTERS.map(letter => byLetter(cat.id, letter).length);
  return [cat, LETTERS[counts.indexOf(Math.max(...counts))]];
}

/** Returns when a computer player will have found a word, or null if it won't find one. */
function botPlan(g: FazanMatch, cat: Category, seat: number, rnd: Rnd): Plan | null {
  const words = byLetter(cat.id, g.L).length;
  if (rnd() > g.skill[seat] * Math.min(1, 0.35 + words / 14)) return null;
  return { at: g.qStart + 3500 + Math.floor(rnd() * g.qMs * 0.65) };
}

function open(g: FazanMatch, rnd: Rnd): void {
  const [cat, letter] = pickRound(g, rnd);
  g.cat = cat;
  g.L = letter;
  g.lastCat = cat.id;
  g.stage = 'q';
  g.qStart = now();
  g.qEnd = g.qStart + g.qMs;
  g.ans = g.ans.map(() => null);
  g.plan = g.bots.map((bot, seat) => (bot && !g.out[seat] ? botPlan(g, cat, seat, rnd) : null));
  g.ev.push({ t: 'round', round: g.round, total: g.total, cat: { ...cat }, letter });
}

const isAwaited = (g: FazanMatch, seat: number): boolean =>
  g.stage === 'q' && !g.out[seat] && !g.ans[seat];

function word(g: FazanMatch, seat: number, action: Action): Reply {
  const { cat } = g;
  if (g.result || g.stage !== 'q' || !cat) return refuse('Așteaptă runda următoare.');
  if (g.out[seat]) return refuse('Ești fazan: ai ieșit din joc.');
  if (g.ans[seat]) return refuse('Ai răspuns deja.');
  if (isLate(g)) return refuse('Timpul a expirat.');
  const w = typeof action.word === 'string' ? action.word.trim().slice(0, LONGEST) : '';
  if (!w) return refuse('Scrie un cuvânt.');
  if (norm(w)[0] !== g.L.toLowerCase()) return refuse(`Cuvântul trebuie să înceapă cu ${g.L}.`);
  const known = accepted(cat.id, w);
  if (!known) return refuse(`„${w}” nu e în lista: ${cat.name.toLowerCase()}. Mai încearcă!`);
  const { key: k, text } = known;
  if (g.used.has(usedKey(cat, k))) return refuse(`„${w}” a mai fost folosit în partida asta.`);

  // Store only the accepted word and not the rest of the typed text, because all players will read
  // the answer.
  g.ans[seat] = { w: text, k };
  g.ev.push({ t: 'answered', seat });
  endEarly(g, other => isAwaited(g, other));
  return { ok: true };
}

/** Adds the computer players' answers: words that nobody has used yet, as long as there are any. */
function botAnswers(g: FazanMatch, cat: Category, rnd: Rnd): void {
  for (const [seat, plan] of g.plan.entries()) {
    if (!plan || g.ans[seat]) continue;
    const given = g.ans.map(answer => answer?.k);
    const free = byLetter(cat.id, g.L).filter(each => {
      const key = norm(each);
      return !g.used.has(usedKey(cat, key)) && !given.includes(key);
    });
    if (free.length === 0) continue;
    const found = randomItem(free, rnd);
    g.ans[seat] = { w: nice(found, cat.id), k: norm(found) };
  }
}

function close(g: FazanMatch, cat: Category, rnd: Rnd): void {
  botAnswers(g, cat, rnd);
  const hit = g.out.map((out, seat) => !out && !g.ans[seat]);
  const outNow: number[] = [];
  for (const [seat, answer] of g.ans.entries()) {
    if (answer) g.used.add(usedKey(cat, answer.k));
    if (!hit[seat]) continue;
    g.letters[seat]++;
    if (g.letters[seat] < WORD.length) continue;
    g.out[seat] = true;
    outNow.push(seat);
  }
  const row: FazanRow = {
    round: g.round,
    cat: { id: cat.id, name: cat.name, icon: cat.icon },
    letter: g.L,
    words: g.ans.map(answer => answer?.w ?? null),
    hit,
    outNow,
    letters: [...g.letters],
  };
  g.hist.push(row);
  g.stage = 'reveal';
  g.revealAt = now();
  g.ev.push({ t: 'reveal', row });
  g.result = decide(g, outNow);
  // Send the result now, although the match only ends after the last answers have been shown.
  if (g.result) g.ev.push({ t: 'fazan_end', ...g.result });
}

function decide(g: FazanMatch, outNow: number[]): FazanMatch['result'] {
  const left = g.out.flatMap((out, seat) => (out ? [] : seat));
  if (left.length === 1) return { winners: left, reason: 'a rămas singurul în joc' };
  if (left.length === 0) {
    const several = outNow.length > 1;
    const reason = several ? 'au ieșit toți în aceeași rundă' : 'ultimul ieșit din joc';
    return { winners: outNow, reason };
  }
  if (g.round + 1 < g.total) return null;
  const best = Math.min(...left.map(seat => g.letters[seat]));
  const few = best === 0 ? 'fără nicio literă' : 'cele mai puține litere';
  return {
    winners: left.filter(seat => g.letters[seat] === best),
    reason: `${few} după ${g.total} runde`,
  };
}

function act(g: FazanMatch, seat: number, action: Action, rnd: Rnd = Math.random): Reply {
  if (g.result && g.stage !== 'reveal') return refuse('Partida s-a terminat.');
  if (action?.type === 'word') return word(g, seat, action);
  if (action?.type !== 'tick') return refuse('Acțiune necunoscută.');
  const refusal = clock.refusal(g, seat);
  if (refusal) return refuse(refusal);

  if (g.stage === 'q' && g.cat) close(g, g.cat, rnd);
  else if (g.result) g.stage = 'end';
  else {
    if (g.stage === 'reveal') g.round++;
    open(g, rnd);
  }
  pass(g);
  return { ok: true };
}

function view(g: FazanMatch, seat: number) {
  return {
    stage: g.stage,
    round: g.round,
    total: g.total,
    qMs: g.qMs,
    cat: g.cat && { ...g.cat },
    letter: g.L,
    letters: [...g.letters],
    out: [...g.out],
    answered: g.ans.map((given, other) => hasAnswered(g, other, given)),
    mine: g.ans[seat]?.w ?? null,
    last: g.hist.at(-1) ?? null,
    hist: [...g.hist],
    ended: g.stage === 'end',
    winners: g.result ? [...g.result.winners] : null,
  };
}

const game: Game<
  FazanMatch,
  FazanView,
  FazanEvent,
  { type: 'word'; word: string } | { type: 'tick' }
> = {
  id: 'fazan',
  minSeats: 2,
  quietTimeout: true,
  setAbsent: miss,
  // A player who has answered in an earlier round may simply not know a word in this one, so the
  // missing answer doesn't count as a missed turn.
  isAwaited: (g, seat) => isAwaited(g, seat) && !g.hist.some(({ words }) => words[seat]),
  newGame,
  current: g => (g.stage === 'end' ? -1 : g.caller),
  turnMs: clock.turnMs,
  botDelay: clock.turnMs,
  act,
  auto: tick,
  bot: tick,
  over: g =>
    g.stage === 'end' && g.result ? sharedOutcome(g.result.winners, g.n, g.result.reason) : null,
  view,
  drain: g => g.ev.splice(0),
};

export const FazanEngine = { Game: game, WORD };
