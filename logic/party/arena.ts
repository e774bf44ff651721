/*
 * Runs a quiz match as a chain of stages: intro, then question and reveal in turn, then end. A
 * tick moves the match on: it closes the open question, or asks the next one, or finishes. Between
 * ticks, people's answers collect in the match, while computer answers are planned when a question
 * opens and merged in when it closes. Events pile up in the match until they are drained, and the
 * view hides what a seat must not know yet.
 */
import { type Rnd, randomInt, shuffle } from '../base/chance.ts';
import { numberOf, wholeFromText } from '../base/input.ts';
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
import { questions } from './arena/bank.ts';
import { LENGTHS, TURN_SEC } from './arena.facts.ts';
import { sharedOutcome } from './outcome.ts';
import {
  endEarly,
  hasAnswered,
  isLate,
  miss,
  pass,
  type Staged,
  stageClock,
  tick,
} from './stage.ts';

// A quiz: all players get the same question at the same time. A right answer earns 100 points and
// up to 100 more for speed.

const MIN_MS = 1000 * TURN_SEC.min;
const MAX_MS = 1000 * TURN_SEC.max;
/**
 * Used when the config gives no time or zero; the result is then clamped between the two limits
 * above.
 */
const USUAL_MS = 15_000;
const clock = stageClock(4200);

interface MatchQuestion {
  cat: string;
  q: string;
  opts: string[];
  ok: number;
}
/**
 * `choice` is an index into the shuffled `opts`, and `at` is a clock time in milliseconds, not a
 * duration.
 */
interface Answer {
  choice: number;
  at: number;
}

export interface ArenaMatch extends Staged {
  /** For each seat, the probability that a computer player there knows the answer. */
  skill: number[];
  /**
   * Drawn once at the start. It can be shorter than the chosen length, or empty, if the bank holds
   * too few questions.
   */
  qs: MatchQuestion[];
  /**
   * Equals `qs.length` once the last reveal is over, so check it before using it as an index.
   */
  idx: number;
  qMs: number;
  score: number[];
  right: number[];
  streak: number[];
  /**
   * A computer player's entry stays null until the question closes; until then its answer is only
   * in `plan`.
   */
  ans: (Answer | null)[];
  gained: number[];
  plan: (Answer | null)[];
  result: { winners: number[]; reason: string } | null;
  qStart: number;
  /**
   * When the question was originally due to end. Points for speed are based on this time, even if
   * the question ends early.
   */
  qEnd0: number;
  ev: ArenaEvent[];
}

export type ArenaEvent =
  | { t: 'arena_start'; total: number }
  | { t: 'question'; idx: number; total: number; cat: string }
  | { t: 'answered'; seat: number }
  | {
      t: 'reveal';
      idx: number;
      ok: number;
      choices: number[];
      gained: number[];
      score: number[];
    };
export type ArenaView = ReturnType<typeof view>;

/** Picks questions from mixed categories and shuffles the answers of each. */
function pick(count: number, rnd: Rnd): MatchQuestion[] {
  const all = shuffle(questions(), rnd);
  // The limit per category: 2 for 10 questions, 3 for 15, 1 for 5.
  const most = Math.ceil(count / 6);
  const taken = new Map<string, number>();
  const mixed = all.filter(({ cat }) => {
    const before = taken.get(cat) ?? 0;
    taken.set(cat, before + 1);
    return before < most;
  });
  // Questions over the limit come last, so they are used only when the limit leaves too few. With
  // two categories and 10 questions, at most 4 are within the limit and the others come from here.
  const rest = all.filter(question => !mixed.includes(question));
  return [...mixed, ...rest].slice(0, count).map(({ cat, q, ok, wrong }) => {
    const opts = shuffle([ok, ...wrong], rnd);
    // Finds the right answer by its text after shuffling, so the four texts must differ.
    return { cat, q, opts, ok: opts.indexOf(ok) };
  });
}

function newGame(players: MatchPlayer[], rnd: Rnd = Math.random, cfg: GameConfig = {}): ArenaMatch {
  const n = players.length;
  const zeros = () => players.map(() => 0);
  const total = oneOf(numberOf(cfg.points), LENGTHS);
  // From 0.45 up to just under 0.75, fixed for the whole match.
  const skill = players.map(() => 0.45 + 0.3 * rnd());
  return {
    n,
    bots: players.map(({ bot }) => bot),
    skill,
    qs: pick(total, rnd),
    idx: 0,
    qMs: Math.min(MAX_MS, Math.max(MIN_MS, numberOf(cfg.turnMs) || USUAL_MS)),
    stage: 'intro',
    score: zeros(),
    right: zeros(),
    streak: zeros(),
    ans: players.map(() => null),
    gained: zeros(),
    plan: [],
    caller: 0,
    result: null,
    introAt: now(),
    qStart: 0,
    qEnd: 0,
    qEnd0: 0,
    revealAt: 0,
    ev: [{ t: 'arena_start', total }],
  };
}

function botPlan({ qs, idx, qStart, qMs, skill }: ArenaMatch, seat: number, rnd: Rnd): Answer {
  // For a 15,000 ms question this falls between 2200 and 11,199 ms after the start.
  const at = qStart + 2200 + Math.floor(rnd() * 0.6 * qMs);
  const { ok } = qs[idx];
  const knows = rnd() < skill[seat];
  // A computer that doesn't know picks evenly among the three wrong indexes: with `ok` 2, from 0,
  // 1 and 3.
  const choice = knows ? ok : [0, 1, 2, 3].filter(other => other !== ok)[randomInt(3, rnd)];
  return { at: Math.min(at, qStart + qMs - 400), choice };
}

function ask(g: ArenaMatch, rnd: Rnd): void {
  g.stage = 'q';
  g.qStart = now();
  g.qEnd0 = g.qStart + g.qMs;
  // `qEnd` can be brought forward when everyone has answered; `qEnd0` must stay as it is, or early
  // endings would change the speed points.
  g.qEnd = g.qEnd0;
  g.ans = g.ans.map(() => null);
  g.gained = g.gained.map(() => 0);
  // Has to follow the new `qStart`, from which the planned times are counted.
  g.plan = g.bots.map((bot, seat) => (bot ? botPlan(g, seat, rnd) : null));
  g.ev.push({ t: 'question', idx: g.idx, total: g.qs.length, cat: g.qs[g.idx].cat });
}

const choices = (g: ArenaMatch): number[] => g.ans.map(answer => answer?.choice ?? -1);

function close(g: ArenaMatch): void {
  const { ok } = g.qs[g.idx];
  // Brings in the computers' planned answers before scoring. A person who gave none has a null
  // plan and stays null.
  g.ans = g.ans.map((answer, seat) => answer ?? g.plan[seat]);
  for (const [seat, answer] of g.ans.entries()) {
    // A missing answer counts as a wrong one: the streak ends and `gained` keeps the 0 set when
    // the question opened.
    if (answer?.choice !== ok) {
      g.streak[seat] = 0;
      continue;
    }
    // The share of time left: an answer 3000 ms into 15,000 gives 0.8, so 180 points. An answer at
    // the very end still earns 100.
    const speed = Math.min(1, Math.max(0, (g.qEnd0 - answer.at) / g.qMs));
    g.gained[seat] = 100 + Math.round(100 * speed);
    g.score[seat] += g.gained[seat];
    g.right[seat]++;
    g.streak[seat]++;
  }
  g.stage = 'reveal';
  g.revealAt = now();
  // The event gets copies, because the next question changes the score in place.
  g.ev.push({
    t: 'reveal',
    idx: g.idx,
    ok,
    choices: choices(g),
    gained: [...g.gained],
    score: [...g.score],
  });
}

function finish(g: ArenaMatch): void {
  const best = Math.max(...g.score);
  // Everyone with the top score wins: 300, 300 and 200 give seats 0 and 1. It counts as level only
  // if all seats share the top score.
  const winners = g.score.flatMap((score, seat) => (score === best ? seat : []));
  const level = winners.length === g.n;
  const reason = g.qs.length
    ? level
      ? 'egalitate la puncte'
      : `${best} de puncte după ${g.qs.length} întrebări`
    : 'întrebările nu s-au încărcat';
  g.result = { winners, reason };
  g.stage = 'end';
}

const isAwaited = (g: ArenaMatch, seat: number): boolean => g.stage === 'q' && !g.ans[seat];

function answer(g: ArenaMatch, seat: number, action: Action): Reply {
  if (g.stage !== 'q') return refuse('Așteaptă întrebarea următoare.');
  if (g.ans[seat]) return refuse('Ai răspuns deja.');
  const choice = wholeFromText(action.choice);
  if (choice === undefined || choice < 0 || choice > 3) return refuse('Alege una dintre variante.');
  // Checked after the choice itself, so an invalid choice is reported as such even when it is
  // late.
  if (isLate(g)) return refuse('Timpul a expirat.');

  // An answer within the tolerance is recorded as given at the end, so lateness can't push its
  // time past `qEnd`.
  g.ans[seat] = { choice, at: Math.min(now(), g.qEnd) };
  g.ev.push({ t: 'answered', seat });
  // Must come after the answer is stored, or this seat would still count as awaited.
  endEarly(g, other => isAwaited(g, other));
  return { ok: true };
}

function act(g: ArenaMatch, seat: number, action: Action, rnd: Rnd = Math.random): Reply {
  if (g.result) return refuse('Partida s-a terminat.');
  if (action?.type === 'answer') return answer(g, seat, action);
  if (action?.type !== 'tick') return refuse('Acțiune necunoscută.');
  const refusal = clock.refusal(g, seat);
  if (refusal) return refuse(refusal);

  if (g.stage === 'q') close(g);
  else {
    // The index moves only after a reveal, so the intro leads to question 0.
    if (g.stage === 'reveal') g.idx++;
    if (g.idx >= g.qs.length) finish(g);
    else ask(g, rnd);
  }
  pass(g);
  return { ok: true };
}

/**
 * Returns what a seat may see. The right answer and the others' choices stay hidden while the
 * question is open.
 */
function view(g: ArenaMatch, seat: number) {
  // At the end the index is past the last question, so the last one stays visible. With no
  // questions the index is -1 and nothing is shown.
  const shown = g.stage === 'intro' ? undefined : g.qs[Math.min(g.idx, g.qs.length - 1)];
  const revealed = shown && (g.stage === 'reveal' || g.stage === 'end');
  return {
    stage: g.stage,
    idx: g.idx,
    total: g.qs.length,
    qMs: g.qMs,
    q: shown ? { cat: shown.cat, q: shown.q, opts: [...shown.opts] } : null,
    ok: revealed ? shown.ok : -1,
    answered: g.ans.map((given, other) => hasAnswered(g, other, given)),
    mine: g.ans[seat]?.choice ?? -1,
    choices: revealed ? choices(g) : null,
    gained: revealed ? [...g.gained] : null,
    score: [...g.score],
    right: [...g.right],
    streak: [...g.streak],
  };
}

const game: Game<
  ArenaMatch,
  ArenaView,
  ArenaEvent,
  { type: 'answer'; choice: number } | { type: 'tick' }
> = {
  id: 'arena',
  minSeats: 2,
  quietTimeout: true,
  setAbsent: miss,
  isAwaited,
  newGame,
  current: g => (g.result ? -1 : g.caller),
  turnMs: clock.turnMs,
  botDelay: clock.turnMs,
  act,
  auto: tick,
  bot: tick,
  over: g => (g.result ? sharedOutcome(g.result.winners, g.n, g.result.reason) : null),
  view,
  // Empties the list in place and returns what it held, so an event is handed out once.
  drain: g => g.ev.splice(0),
};

export const ArenaEngine = { Game: game };
