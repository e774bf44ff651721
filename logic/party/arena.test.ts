/*
 * Checks the quiz rules and the stored questions on a fake clock and with seeded chance, which
 * keeps runs repeatable. The helpers build a match, end its intro to reach the first question, and
 * answer for a seat by looking up the right index. A match is changed in place, so tests build
 * their own, while the question bank is shared and has to be put back afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { endStage, players, playTimedMatch } from '../../tests/kit/timed-match.ts';
import { now } from '../base/platform.ts';
import { setQuestions } from './arena/bank.ts';
import { ArenaEngine, type ArenaMatch } from './arena.ts';
import { ArenaBank } from './arena-intrebari.ts';

const { Game } = ArenaEngine;
const { QUESTIONS } = ArenaBank;
/**
 * The tests share this one sequence, so an extra draw in one of them changes the values that later
 * ones get.
 */
const rnd = seeded(5);

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => {
  // One test empties the bank; without this, later matches would have no questions.
  setQuestions(QUESTIONS);
  vi.useRealTimers();
});

const start = (people: number, computers = 0, cfg = {}): ArenaMatch =>
  Game.newGame(players(people, computers), rnd, cfg);
const asked = (people: number, computers = 0): ArenaMatch => {
  const g = start(people, computers);
  endStage(Game, g, rnd);
  return g;
};
const pass = (ms: number) => vi.advanceTimersByTime(ms);
const answer = (g: ArenaMatch, seat: number, right = true) => {
  const { ok } = g.qs[g.idx];
  // Adding 1 modulo 4 gives a valid but wrong index: 3 becomes 0.
  return Game.act(g, seat, { type: 'answer', choice: right ? ok : (ok + 1) % 4 }, rnd);
};

test('the questions are complete: four different answers each, and the right number per category', () => {
  const counts: Record<string, number> = {};
  for (const { cat, ok, wrong, q } of QUESTIONS) {
    counts[cat] = (counts[cat] ?? 0) + 1;
    // A wrong answer equal to the right one would shrink the set below four, and players could
    // then pick the right text and still lose the points.
    expect(new Set([ok, ...wrong]).size, q).toBe(4);
    expect(q).toMatch(/^.{1,90}\?$/);
    for (const each of [ok, ...wrong]) expect(each).toMatch(/^\S.{0,42}$/);
  }
  expect(new Set(QUESTIONS.map(({ q }) => q)).size).toBe(248);
  expect(counts).toEqual({
    Geografie: 38,
    România: 32,
    Istorie: 26,
    Știință: 29,
    Natură: 24,
    Sport: 20,
    'Cultură generală': 27,
    Matematică: 20,
    'Limba română': 11,
    Tehnologie: 12,
    Gastronomie: 9,
  });
});

// The columns are the config, the number of questions, the time per question and the most
// questions per category. 60,000 ms is cut to 30,000 and 5000 is raised to 8000; the category
// limit is a sixth of the count, rounded up.
test.each([
  [{}, 10, 15_000, 2],
  [{ points: '15', turnMs: 60_000 }, 15, 30_000, 3],
  [{ points: 5, turnMs: 5000 }, 5, 8000, 1],
])('applies the settings %j to questions and time', (cfg, count, qMs, most) => {
  const g = start(2, 0, cfg);
  expect([g.qs.length, g.qMs]).toEqual([count, qMs]);
  const cats = g.qs.map(({ cat }) => cat);
  for (const cat of cats)
    expect(cats.filter(each => each === cat).length).toBeLessThanOrEqual(most);
});

test('speed points are based on the original end time, and the question ends soon after the last person answers', () => {
  const g = asked(3);
  answer(g, 0);
  // Half of the 15,000 ms has gone, so seat 1 earns 100 + 50 points, although the question then
  // ends early.
  pass(7500);
  expect(answer(g, 1)).toEqual({ ok: true });
  expect(Game.view(g, 2)).toMatchObject({ ok: -1, choices: null, mine: -1 });
  expect(answer(g, 1)).toMatchObject({ error: 'Ai răspuns deja.' });
  answer(g, 2, false);
  expect(Game.turnMs?.(g, {})).toBe(1200);
  endStage(Game, g, rnd);
  expect(g.gained).toEqual([200, 150, 0]);
  expect(answer(g, 0)).toMatchObject({ error: 'Așteaptă întrebarea următoare.' });
});

test("a question doesn't wait for an absent player", () => {
  const g = asked(2);
  Game.setAbsent?.(g, [false, true]);
  answer(g, 0);
  expect(Game.turnMs?.(g, {})).toBe(1200);
});

test('a question waits for computer players, and shows that they answered, but not what', () => {
  const g = asked(1, 2);
  // Fixed times replace the random plan. At 4000 ms the first computer has answered and the second
  // has 5000 ms to go; the question ends 300 ms after that, hence 5300.
  g.plan = [null, { at: now() + 3000, choice: 0 }, { at: now() + 9000, choice: 1 }];
  pass(4000);
  answer(g, 0);
  expect(Game.turnMs?.(g, {})).toBe(5300);
  expect(Game.view(g, 0)).toMatchObject({ answered: [true, true, false], choices: null });
});

test.each([
  [200, { ok: true }],
  [400, { ok: false, error: 'Timpul a expirat.' }],
])('an answer %i ms late counts only within the tolerance', (ms, reply) => {
  const g = asked(2);
  pass(15_000 + ms);
  expect(answer(g, 0)).toEqual(reply);
});

// In the first question the tick belongs to seat 1: seat 0 may not send it at all, and seat 1 is
// merely too early.
test.each([
  [{ type: 'answer', choice: 4 }, 0, 'Alege una dintre variante.'],
  [{ type: 'answer', choice: null }, 0, 'Alege una dintre variante.'],
  [{ type: 'tick' }, 0, 'Nu se poate.'],
  [{ type: 'tick' }, 1, 'Încă nu.'],
  [{ type: 'x' }, 1, 'Acțiune necunoscută.'],
])('refuses %j from seat %i', (action, seat, error) => {
  const g = asked(2);
  // The copy shows that a refused action leaves no trace in the match, not even an event.
  const before = structuredClone(g);
  expect(Game.act(g, seat, action, rnd)).toEqual({ ok: false, error });
  expect(g).toEqual(before);
});

test('a match without right answers is a draw, and so is one without questions', () => {
  expect(playTimedMatch(Game, players(2), rnd)).toMatchObject({
    draw: true,
    reason: 'egalitate la puncte',
  });
  // With no questions, the first tick after the intro goes straight to the end, where all scores
  // are 0.
  setQuestions([]);
  expect(playTimedMatch(Game, players(2), rnd)).toMatchObject({ draw: true, winners: [0, 1] });
});

test('the player with the most points wins matches against computers', () => {
  for (let i = 0; i < 100; i++) {
    let last: ArenaMatch | undefined;
    // The remainder gives 1 to 5 computers, so matches of 2 to 6 seats are covered.
    const outcome = playTimedMatch(Game, players(1, 1 + (i % 5)), rnd, { points: 5 }, g => {
      last = g;
      if (g.stage === 'q' && rnd() < 0.7) answer(g, 0, rnd() < 0.6);
    });
    expect(last!.score[outcome.winner]).toBe(Math.max(...last!.score));
  }
});
