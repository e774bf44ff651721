/*
 * Checks the rules, the scoring and the computer player of the two-player game through its `Game`
 * object. Apart from the deal and the whole matches at the end, the tests build a position with
 * `match` and act on it with `play` or `Game.act`. They then compare the drained events, the state
 * or what a seat can see. Actions change the state in place, so one `g` carries through a test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scripted, seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import type { Action } from '../match/game.ts';
import type { S66, S66Event } from './s66/rules.ts';
import { S66Engine } from './s66.ts';

const { Game, DECK } = S66Engine;

/**
 * Turns a text such as `9c Ah` into card codes, with the rank first and the suit second.
 */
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

/**
 * Plays the cards in order, each for the seat whose turn it is by then, and expects each to be
 * accepted. Draining empties the queue, so a second call reports only the events of its own cards.
 */
function play(g: S66, ...texts: string[]): S66Event[] {
  for (const text of texts) expect(Game.act(g, g.turn, put(text), seeded(1))).toEqual({ ok: true });
  return Game.drain(g);
}

/**
 * Hand results are read from this event, because the next deal, if the match goes on, has already
 * reset points and tricks in the state.
 */
const ended = (events: S66Event[]) => events.find(event => event.t === 'handEnd');

test('deals six cards each; the loser of the sixth trick draws the turned-up trump', () => {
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
  // Each trick takes two cards from the talon, so twelve are gone after six tricks. The winner
  // leads next, which makes `1 - g.lead` the loser, who drew second.
  while (g.talon.length > 0) Game.act(g, g.turn, Game.auto(g, g.turn, seeded(1)), seeded(1));
  expect(g.hands[1 - g.lead]).toContain(turned);
});

// The columns are the card led, the hand and the cards allowed. In the first row the ten counts as
// higher than the king, since the ranks run 9, J, Q, K, T, A.
test.each([
  ['a higher card of the suit led', 'Ks', '9s As Ts 9h', 'As Ts'],
  ['any card of the suit, if none is higher', 'As', '9s Ks 9h', '9s Ks'],
  ["a trump, if the player can't follow suit", 'As', '9h Kd Ah', '9h Ah'],
  ['a higher trump, if trumps were led', 'Kh', '9h Th As', 'Th'],
  ['any card, without the suit led or a trump', 'As', '9d Kd', '9d Kd'],
])('when the talon is used up, a player must answer with %s', (_, led, hand, allowed) => {
  const g = match('9c', hand, { turn: 1, table: [{ seat: 0, c: led }] });
  expect(Game.view(g, 1).legal).toEqual(cards(allowed));
  // With two cards left in an open talon, the same hand may play anything.
  expect(Game.view({ ...g, talon: cards('9c 9h') }, 1).legal).toEqual(cards(hand));
});

const follow = 'Talonul e închis: răspunde la culoare și ia levata dacă poți.';
const cut = 'Talonul e închis: n-ai culoarea, trebuie să tai cu atu.';
const led = { lead: 1, table: [{ seat: 1, c: 'Ks' }] };
// A list isn't a string, so it is refused like a card that isn't in the hand. Closing needs more
// than two cards in the talon, so exactly two is the highest number that is still refused.
test.each<[string, unknown, string, string, Partial<S66>?]>([
  ['a card out of turn', put('9s'), '9s', 'Nu e rândul tău.', { turn: 1 }],
  ["a card that the player doesn't have", put('Ah'), '9s', 'Nu ai cartea asta.'],
  ['a list instead of a card', put(['9s']), '9s', 'Nu ai cartea asta.'],
  ['another suit although the player can follow the one led', put('9d'), '9d 9s', follow, led],
  ['another card although the player must trump', put('9d'), '9d 9h', cut, led],
  ['an exchange before the first trick', { type: 'swap' }, '9h', 'Acum nu poți schimba atuul.'],
  [
    'closing the talon with only two cards left in it',
    { type: 'close' },
    '9h',
    'Acum nu poți închide talonul.',
    { talon: cards('9c Ah') },
  ],
  ['a missing action', undefined, '9s', 'Acțiune necunoscută.'],
])('refuses %s', (_, action, hand, error, fields) => {
  const g = match(hand, 'Kd', fields);
  // Needs a deep copy, because actions change the state in place. The comparison also proves that
  // a refusal adds no event.
  const before = structuredClone(g);
  expect(Game.act(g, 0, action as Action, seeded(1))).toEqual({ ok: false, error });
  expect(g).toEqual(before);
});

test('a player can exchange the nine of trumps for the turned-up card', () => {
  // The opponent's single trick is enough to allow the exchange. Seat 0 keeps the turn, as it must
  // still lead a card.
  const g = match('9h As', 'Kd Kc', { talon: cards('9c 9d Jc Ah'), tricks: [0, 1] });
  expect(Game.bot(g, 0, seeded(1))).toEqual({ type: 'swap' });
  Game.act(g, 0, { type: 'swap' }, seeded(1));
  expect(g).toMatchObject({ hands: [cards('As Ah'), cards('Kd Kc')], turn: 0 });
  expect(Game.view(g, 1).trumpCard).toBe('9h');
});

test("a marriage counts only after the player's first trick", () => {
  // The marriage in trumps brings 40 points, which wait in `pend`. The queen then beats the nine,
  // so the first trick gives 3 + 0 + 40 = 43 points.
  const g = match('Qh Kh 9s', '9h Jh 9d');
  expect(play(g, 'Qh')[0]).toEqual({ t: 'marriage', seat: 0, suit: 'h', p: 40, counted: false });
  expect([g.pts, Game.view(g, 0).pend, Game.view(g, 1).pend]).toEqual([[0, 0], 40, 0]);
  play(g, '9h');
  expect([g.pts, g.pend]).toEqual([
    [43, 0],
    [0, 0],
  ]);
});

test('a marriage that reaches 66 points ends the hand before its card is played', () => {
  // Seat 0 has tricks already, so the 20 points of a plain marriage count at once: 46 + 20 = 66.
  // The loser's 32 points are below 33, which makes the win worth two game points.
  const g = match('Qs Ks', '9h Jh', { pts: [46, 32], tricks: [3, 2], target: 1 });
  expect(play(g, 'Ks').map(({ t }) => t)).toEqual(['marriage', 'handEnd']);
  expect(g).toMatchObject({ table: [], hands: [cards('Qs Ks'), cards('9h Jh')], score: [2, 0] });
  expect(Game.over(g)).toEqual({ winner: 0, mult: 1, reason: 'a câștigat mâna' });
  expect(Game.current(g)).toBe(-1);
});

/**
 * Describes a talon closed by this seat when the players had these numbers of tricks. The points
 * can stay zero, as scoring reads only the tricks of that moment.
 */
const closed = (closer: number, tricks: number[]) => ({
  closed: closer,
  closedAt: { tricks, pts: [0, 0] },
});
// In each row the ace takes the nine and adds 11 points to seat 0. From 60 it passes 66, while
// from 40 it stops at 51, so its own closing fails. The first two rows mark the border: 33 isn't
// below half of 66, but 32 is.
test.each<[string, Partial<S66>, number, number]>([
  ['66 points against 33', { pts: [60, 33], tricks: [3, 2] }, 0, 1],
  ['66 points against less than 33', { pts: [60, 32], tricks: [3, 2] }, 0, 2],
  ['66 points against no trick', { pts: [60, 0], tricks: [3, 0], pend: [0, 40] }, 0, 3],
  ['66 after the opponent closed', { pts: [60, 40], tricks: [3, 2], ...closed(1, [1, 2]) }, 0, 2],
  [
    '66 points, with no trick when the opponent closed',
    { pts: [60, 40], tricks: [3, 2], ...closed(1, [0, 2]) },
    0,
    3,
  ],
  ['the last trick, without 66 points', { pts: [10, 0], tricks: [3, 0] }, 0, 1],
  ["an opponent's failed closing", { pts: [40, 40], tricks: [3, 2], ...closed(0, [2, 1]) }, 1, 2],
  [
    "an opponent's failed closing, made when the winner had no trick",
    { pts: [40, 40], tricks: [3, 2], ...closed(0, [2, 0]) },
    1,
    3,
  ],
])('game points of a hand won by %s', (_, fields, winner, gp) => {
  const events = play(match('As', '9s', fields), 'As', '9s');
  expect(ended(events)).toMatchObject({ winner, gp });
});

test('new hands are dealt until a player reaches the target', () => {
  // The last trick brings one game point, so 1–2 is still below the target of 3 and the other
  // player deals the next hand.
  const g = match('As', '9s', { target: 3, score: [0, 2] });
  expect(play(g, 'As', '9s').at(-1)).toMatchObject({ t: 'deal', hand: 2, dealer: 0 });
  // Writes a second position into the same object. Seat 1 reaches 71 points against a player
  // without a trick, so three game points turn its 2 into 5.
  Object.assign(g, match('9s', 'As', { target: 3, score: [1, 2], pts: [0, 60], tricks: [0, 3] }));
  play(g, '9s', 'As');
  expect(Game.over(g)).toMatchObject({
    winner: 1,
    reason: 'a ajuns primul la 3 puncte (1–5)',
  });
});

/**
 * Four cards keep the talon open and are enough to allow closing. Rows without them are played
 * under the strict rules.
 */
const talon = cards('9c 9d Jc Jh');
// In the closing row, 40 points and 11 for each of the two high trumps make 62, the lowest sum at
// which the computer closes. In the row before it, the queen of spades is cheaper than the king of
// diamonds but is held back because its king is in the hand.
test.each<[string, string, Partial<S66>, Action]>([
  ['announces the marriage in trumps before others', 'Qs Ks Qh Kh', {}, put('Qh')],
  ['leads a ten whose ace has already been played', '9s Td', { taken: [[], ['Ad']] }, put('Td')],
  ['keeps king and queen of a suit together', 'Qs Ks Kd Ah', { talon, married: ['s'] }, put('Kd')],
  [
    'closes the talon when it is close to 66 points',
    'Ah Th Kh 9s',
    { talon, pts: [40, 0], tricks: [2, 0] },
    { type: 'close' },
  ],
  ['wins a ten with a trump', '9s 9h', { talon, table: [{ seat: 1, c: 'Td' }] }, put('9h')],
  ['spends no trump on a jack', '9s 9h', { talon, table: [{ seat: 1, c: 'Jd' }] }, put('9s')],
])('the computer %s', (_, hand, fields, action) => {
  expect(Game.bot(match(hand, '9c', fields), 0, scripted())).toEqual(action);
});

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

// No action may be refused in eight matches, so the computer and the rules must agree on what is
// allowed.
test.each([1, 3, 7])('computer players finish matches to %i points', async points => {
  const { endings, refused } = await playMatches(Game, 8, { points });
  expect([endings.length, refused]).toEqual([8, []]);
});
