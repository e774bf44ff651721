/*
 * Checks the trick-taking rules, the computer's choices and complete matches through the public
 * `Game` object. Most cases build a small position with `match`, act on it with `play` or
 * `Game.act`, and compare the changed state or the drained events. Because `match` empties the
 * deck by default, hands aren't refilled and a few cards are enough to reach the end of a trick or
 * a match. The last test lets whole matches run with two and four seats.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scripted, seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import type { Action } from '../match/game.ts';
import type { SepticaRo } from './septicaro/rules.ts';
import { SepticaRoEngine } from './septicaro.ts';

const { Game, cardStr } = SepticaRoEngine;

/**
 * Turns text such as "Th" into the engine's number: hearts are suit 1 and the ten is value 3, so 1
 * × 8 + 3 = 11.
 */
const card = (text: string) => 'shdc'.indexOf(text[1]) * 8 + '789TJQKA'.indexOf(text[0]);
const cards = (text: string) => text.split(' ').filter(Boolean).map(card);
const put = (text: string): Action => ({ type: 'play', card: card(text) });

/**
 * Creates a match with these hands, in which seat 0 begins. The deck is used up unless `fields` has
 * one.
 */
const match = (hands: string[], fields: Partial<SepticaRo> = {}): SepticaRo => ({
  ...Game.newGame(Array(hands.length).fill({}), seeded(1), {}),
  hands: hands.map(cards),
  deck: [],
  ev: [],
  ...fields,
});

/**
 * Plays each card for whichever seat is on turn, so the texts must follow the turn order. Draining
 * returns the event types since the last drain.
 */
function play(g: SepticaRo, ...texts: string[]): string[] {
  for (const text of texts) expect(Game.act(g, g.turn, put(text), seeded(1))).toEqual({ ok: true });
  return Game.drain(g).map(({ t }) => t);
}

test('the leader wins a trick that nobody cuts, and the players draw new cards', () => {
  const g = match(['8s 9s Js Qs', '9h Th Jh Qh'], { deck: cards('7d 8d 9d') });
  // The ten is neither an eight nor a seven, so it doesn't cut, but it gives the leader the
  // trick's one point.
  expect(play(g, '8s', 'Th')).toEqual(['play', 'play', 'take']);
  expect(g).toMatchObject({ turn: 0, leader: 0, last: { seat: 0, cards: ['8s', 'Th'], pts: 1 } });
  // The winner of the trick draws first. Two players can't share the third card, so it stays in the
  // deck.
  expect(g.hands.map(hand => cardStr(hand[3]))).toEqual(['9d', '8d']);
  expect([g.deck, Game.view(g, 0).points]).toEqual([cards('7d'), [1, 0]]);
});

test('the leader can win back a cut trick by cutting it again', () => {
  const g = match(['Ks Kh 8d 9d', '7s 9h Tc 8c']);
  expect(play(g, 'Ks', '7s')).toEqual(['play', 'play']);
  expect(Game.view(g, 0)).toMatchObject({ phase: 'decide', turn: 0, playable: cards('Kh') });
  // The copy shows that a refused card leaves the whole state untouched.
  const before = structuredClone(g);
  expect(Game.act(g, 0, put('8d'), seeded(1))).toEqual({
    ok: false,
    error: 'Ca să continui trebuie să tai: o carte de aceeași valoare cu prima sau un 7.',
  });
  expect(g).toEqual(before);
  // `auto` just returns an action without applying it, so the leader can still play the king
  // below.
  expect(Game.auto(g, 0, seeded(1))).toEqual({ type: 'stop' });
  expect(play(g, 'Kh', 'Tc')).toEqual(['play', 'play', 'take']);
  expect(g.last).toEqual({ seat: 0, cards: ['Ks', '7s', 'Kh', 'Tc'], pts: 1 });
});

test("a leader who can't cut loses the trick automatically", () => {
  const g = match(['7h 9s', '7s 9h']);
  Game.act(g, 0, put('7h'), seeded(1));
  expect(Game.view(g, 1).cutters).toEqual(cards('7s'));
  Game.act(g, 1, put('7s'), seeded(1));
  // The two skipped events are the plays. The leader's remaining nine can't cut, so the engine
  // itself adds the `stop`.
  const [, , stop, take] = Game.drain(g);
  expect(stop).toEqual({ t: 'stop', seat: 0, auto: true });
  expect(take).toEqual({ t: 'take', seat: 1, pts: 0, n: 2 });
  expect(g.turn).toBe(1);
});

test("if the partner cuts last, the trick goes to the leader's team", () => {
  // The king of diamonds makes seat 2 the taker. Seats 0 and 2 are one team, so the trick ends
  // without a decision and seat 2 leads next.
  const g = match(['Ks 7d', '9h 8h', 'Kd 8d', 'Qc 8c']);
  expect(play(g, 'Ks', '9h', 'Kd', 'Qc').at(-1)).toBe('take');
  expect(g).toMatchObject({ turn: 2, won: [[], [], cards('Ks 9h Kd Qc'), []] });
});

test.each<[string, Action, string, Partial<SepticaRo>?]>([
  ['a card out of turn', put('8s'), 'Nu e rândul tău.', { turn: 1 }],
  ['giving up a trick before the decision', { type: 'stop' }, 'Acum trebuie să pui o carte.'],
  ['an empty string instead of a card', { type: 'play', card: '' }, 'Nu ai această carte.'],
  ['an unknown action', { type: 'draw' }, 'Acțiune necunoscută.'],
])('refuses %s', (_, action, error, fields) => {
  const g = match(['7s 8s', '9h 8h'], fields);
  const before = structuredClone(g);
  expect(Game.act(g, 0, action, seeded(1))).toEqual({ ok: false, error });
  expect(g).toEqual(before);
});

test.each([
  ['Ts Ah Td As Ac', '', { winner: 0, winners: [0, 2], mult: 1, reason: '5 puncte din 8' }],
  [
    'Ts Ah Td As',
    'Th Tc Ac Ad',
    { winner: 0, winners: [0, 1, 2, 3], mult: 1, reason: 'egalitate 4–4', draw: true },
  ],
])('after the last trick, the points decide: %s against %s', (mine, theirs, outcome) => {
  // Seat 2 holds the first pile and seat 1 the second, so the points count for different teams.
  // The last trick contains no ten or ace and leaves the scores as they are.
  const won = [[], cards(theirs), cards(mine), []];
  const g = match(['9s', '8h', 'Jd', 'Qc'], { won });
  play(g, '9s', '8h', 'Jd', 'Qc');
  expect(Game.over(g)).toEqual(outcome);
  expect(Game.act(g, 0, { type: 'stop' }, seeded(1))).toEqual({
    ok: false,
    error: 'Partida s-a terminat.',
  });
});

// In the second case the only cutting card is a seven and the table holds no points, so the trick
// is given up. In the third, the ten on the table makes the same seven worth playing.
test.each<[string, string, Partial<SepticaRo>, Action]>([
  ['leads a card whose value it holds twice', '8s 8h Kc Td', {}, put('8s')],
  [
    'gives up a trick without points that it could only win with a seven',
    '7s 9h',
    { phase: 'decide', leadVal: 6, table: [{ c: card('Ks'), seat: 0, cut: false }] },
    { type: 'stop' },
  ],
  [
    'wins a trick with points by playing a seven',
    '8s 7h',
    { leadVal: 3, taker: 1, table: [{ c: card('Ts'), seat: 1, cut: false }] },
    put('7h'),
  ],
])('the computer %s', (_, hand, fields, action) => {
  expect(Game.bot(match([hand, '9c'], fields), 0, scripted())).toEqual(action);
});

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

// With two seats each seat is its own team, with four the opposite seats are partners, so both
// ways of scoring are run to the end.
test.each([2, 4])('computer players finish matches of %i players', async seats => {
  const { endings, refused } = await playMatches(Game, 15, { seats });
  expect([endings.length, refused]).toEqual([15, []]);
});
