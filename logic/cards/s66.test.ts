import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scripted, seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import type { Action } from '../match/game.ts';
import type { S66, S66Event } from './s66/rules.ts';
import { S66Engine } from './s66.ts';

const { Game, DECK } = S66Engine;

const cards = (text: string) => text.split(' ').filter(Boolean);
const put = (card: unknown): Action => ({ type: 'play', card });

/**
 * Creates a hand with these cards. Seat 0 leads, hearts are trumps, and the talon is used up unless
 * `fields` has one.
 */
const match = (mine: string, theirs: string, fields: Partial<S66> = {}): S66 => ({
  ...Game.newGame([], seeded(1), {}),
  hands: [cards(mine), cards(theirs)],
  talon: [],
  trump: 'h',
  dealer: 1,
  lead: 0,
  turn: 0,
  ev: [],
  ...fields,
});

function play(g: S66, ...texts: string[]): S66Event[] {
  for (const text of texts) expect(Game.act(g, g.turn, put(text), seeded(1))).toEqual({ ok: true });
  return Game.drain(g);
}

const ended = (events: S66Event[]) => events.find(event => event.t === 'handEnd');

test('six cards each; the turned-up trump is drawn last, by whoever loses the sixth trick', () => {
  const g = Game.newGame([], seeded(3), { points: 1 });
  expect([g.hands.map(hand => hand.length), g.talon.length]).toEqual([[6, 6], 12]);
  expect([...g.hands.flat(), ...g.talon].sort()).toEqual([...DECK].sort());
  const turned = g.talon[11];
  expect(Game.view(g, -1)).toMatchObject({ trumpCard: turned, trump: turned[1], legal: [] });
  expect(
    Game.view(g, -1)
      .hands.flat()
      .every(card => card === '??'),
  ).toBe(true);
  while (g.talon.length > 0) Game.act(g, g.turn, Game.auto(g, g.turn, seeded(1)), seeded(1));
  expect(g.hands[1 - g.lead]).toContain(turned);
});

test.each([
  ['a higher card of the suit', 'Ks', '9s As Ts 9h', 'As Ts'],
  ['any card of the suit', 'As', '9s Ks 9h', '9s Ks'],
  ['a trump', 'As', '9h Kd Ah', '9h Ah'],
  ['a higher trump', 'Kh', '9h Th As', 'Th'],
  ['anything', 'As', '9d Kd', '9d Kd'],
])('without a talon one answers with %s', (_, led, hand, allowed) => {
  const g = match('9c', hand, { turn: 1, table: [{ seat: 0, c: led }] });
  expect(Game.view(g, 1).legal).toEqual(cards(allowed));
  expect(Game.view({ ...g, talon: cards('9c 9h') }, 1).legal).toEqual(cards(hand));
});

const follow = 'Talonul e închis: răspunde la culoare și ia levata dacă poți.';
const cut = 'Talonul e închis: n-ai culoarea, trebuie să tai cu atu.';
const led = { lead: 1, table: [{ seat: 1, c: 'Ks' }] };
test.each<[string, unknown, string, string, Partial<S66>?]>([
  ['another seat', put('9s'), '9s', 'Nu e rândul tău.', { turn: 1 }],
  ['a card of the talon', put('Ah'), '9s', 'Nu ai cartea asta.'],
  ['a list as a card', put(['9s']), '9s', 'Nu ai cartea asta.'],
  ['another suit', put('9d'), '9d 9s', follow, led],
  ['saving a trump', put('9d'), '9d 9h', cut, led],
  ['a swap before the first trick', { type: 'swap' }, '9h', 'Acum nu poți schimba atuul.'],
  [
    'closing with two cards left',
    { type: 'close' },
    '9h',
    'Acum nu poți închide talonul.',
    { talon: cards('9c Ah') },
  ],
  ['nothing', undefined, '9s', 'Acțiune necunoscută.'],
])('refuses %s', (_, action, hand, error, fields) => {
  const g = match(hand, 'Kd', fields);
  const before = structuredClone(g);
  expect(Game.act(g, 0, action as Action, seeded(1))).toEqual({ ok: false, error });
  expect(g).toEqual(before);
});

test('the nine of trumps is exchanged for the turned-up card', () => {
  const g = match('9h As', 'Kd Kc', { talon: cards('9c 9d Jc Ah'), tricks: [0, 1] });
  expect(Game.bot(g, 0, seeded(1))).toEqual({ type: 'swap' });
  Game.act(g, 0, { type: 'swap' }, seeded(1));
  expect(g).toMatchObject({ hands: [cards('As Ah'), cards('Kd Kc')], turn: 0 });
  expect(Game.view(g, 1).trumpCard).toBe('9h');
});

test('a marriage waits for the first trick, and is lost without one', () => {
  const g = match('Qh Kh 9s', '9h Jh 9d');
  expect(play(g, 'Qh')[0]).toEqual({ t: 'marriage', seat: 0, suit: 'h', p: 40, counted: false });
  expect([g.pts, Game.view(g, 0).pend, Game.view(g, 1).pend]).toEqual([[0, 0], 40, 0]);
  play(g, '9h');
  expect([g.pts, g.pend]).toEqual([
    [43, 0],
    [0, 0],
  ]);
});

test('a marriage that reaches 66 ends the hand before its card is played', () => {
  const g = match('Qs Ks', '9h Jh', { pts: [46, 32], tricks: [3, 2], target: 1 });
  expect(play(g, 'Ks').map(({ t }) => t)).toEqual(['marriage', 'handEnd']);
  expect(g).toMatchObject({ table: [], hands: [cards('Qs Ks'), cards('9h Jh')], score: [2, 0] });
  expect(Game.over(g)).toEqual({ winner: 0, mult: 1, reason: 'a câștigat mâna' });
  expect(Game.current(g)).toBe(-1);
});

const closed = (closer: number, tricks: number[]) => ({
  closed: closer,
  closedAt: { tricks, pts: [0, 0] },
});
test.each<[string, Partial<S66>, number, number]>([
  ['66 against 33', { pts: [60, 33], tricks: [3, 2] }, 0, 1],
  ['66 against less', { pts: [60, 32], tricks: [3, 2] }, 0, 2],
  ['66 against no trick', { pts: [60, 0], tricks: [3, 0], pend: [0, 40] }, 0, 3],
  ['66 after the other closed', { pts: [60, 40], tricks: [3, 2], ...closed(1, [1, 2]) }, 0, 2],
  ['66 from nothing at closing', { pts: [60, 40], tricks: [3, 2], ...closed(1, [0, 2]) }, 0, 3],
  ['the last trick', { pts: [10, 0], tricks: [3, 0] }, 0, 1],
  ['a closing that failed', { pts: [40, 40], tricks: [3, 2], ...closed(0, [2, 1]) }, 1, 2],
  ['a closing against no trick', { pts: [40, 40], tricks: [3, 2], ...closed(0, [2, 0]) }, 1, 3],
])('a hand won by %s', (_, fields, winner, gp) => {
  const events = play(match('As', '9s', fields), 'As', '9s');
  expect(ended(events)).toMatchObject({ winner, gp });
});

test('hands follow each other until the target is reached', () => {
  const g = match('As', '9s', { target: 3, score: [0, 2] });
  expect(play(g, 'As', '9s').at(-1)).toMatchObject({ t: 'deal', hand: 2, dealer: 0 });
  Object.assign(g, match('9s', 'As', { target: 3, score: [1, 2], pts: [0, 60], tricks: [0, 3] }));
  play(g, '9s', 'As');
  expect(Game.over(g)).toMatchObject({
    winner: 1,
    reason: 'a ajuns primul la 3 puncte (1–5)',
  });
});

const talon = cards('9c 9d Jc Jh');
test.each<[string, string, Partial<S66>, Action]>([
  ['announces trumps first', 'Qs Ks Qh Kh', {}, put('Qh')],
  ['leads a ten whose ace is gone', '9s Td', { taken: [[], ['Ad']] }, put('Td')],
  ['keeps a pair', 'Qs Ks Kd Ah', { talon, married: ['s'] }, put('Kd')],
  [
    'closes when it is nearly there',
    'Ah Th Kh 9s',
    { talon, pts: [40, 0], tricks: [2, 0] },
    { type: 'close' },
  ],
  ['takes a ten with a trump', '9s 9h', { talon, table: [{ seat: 1, c: 'Td' }] }, put('9h')],
  ['leaves a jack', '9s 9h', { talon, table: [{ seat: 1, c: 'Jd' }] }, put('9s')],
])('the computer %s', (_, hand, fields, action) => {
  expect(Game.bot(match(hand, '9c', fields), 0, scripted())).toEqual(action);
});

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test.each([1, 3, 7])('matches to %i points at a table come to an end', async points => {
  const { endings, refused } = await playMatches(Game, 8, { points });
  expect([endings.length, refused]).toEqual([8, []]);
});
