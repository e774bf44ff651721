/*
 * Tests the whist engine through its `Game` interface: the sequence of hands, bidding, refused
 * actions, scoring, hidden cards and computer players. Most cases build a small fixed position
 * with `table`, let `play` act for whichever seat is on turn, and then compare the state, the
 * drained events or the view. The last test instead lets computer players finish whole matches.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import type { Action } from '../match/game.ts';
import type { Whist } from './whist/rules.ts';
import { WhistEngine } from './whist.ts';

const { Game } = WhistEngine;
const rnd = seeded(1);
/**
 * All seats share one empty object, which is enough because `newGame` reads only the length of the
 * array.
 */
const seats = (count: number) => Array(count).fill({});
const put = (card: string): Action => ({ type: 'play', card });
const bid = (n: unknown): Action => ({ type: 'bid', n });

/**
 * Creates a hand with these cards after the bidding. Seat 0 leads, and the last seat is the dealer.
 */
const table = (hands: string[], fields: Partial<Whist> = {}): Whist => {
  // Each hand is a string such as "As Kd". The first one sets `k`, so a test whose hands are
  // already partly played must pass its own `k`.
  const cards = hands.map(hand => hand.split(' '));
  const bids = hands.map(() => 1);
  const dealt = { hands: cards, k: cards[0].length, dealer: hands.length - 1, turn: 0 };
  const trump = { trump: 'h', trumpCard: '9h' };
  const g = Game.newGame(seats(hands.length), seeded(1), {});
  // `fields` is spread last, so a test can override anything set here. Emptying `ev` drops the
  // event of the random deal, so `drain` later returns only what the test itself caused.
  return { ...g, ...dealt, ...trump, phase: 'play', bids, ev: [], ...fields };
};

function play(g: Whist, ...actions: Action[]): void {
  // The seat is read anew for each action, so cards must be listed in the order of play, and the
  // winner of a trick acts next.
  for (const action of actions) expect(Game.act(g, g.turn, action, rnd)).toEqual({ ok: true });
}

test('hands of one and eight cards are repeated until every player has dealt, except in the short match', () => {
  const up = [2, 3, 4, 5, 6, 7];
  const down = [7, 6, 5, 4, 3, 2];
  // With four players, this makes 4 + 6 + 4 + 6 + 4 = 24 hands. The short match has each size at
  // the ends and the middle once, 15 hands for any number of players.
  const whole = [1, 1, 1, 1, ...up, 8, 8, 8, 8, ...down, 1, 1, 1, 1];
  expect(Game.newGame(seats(4), rnd, {}).seq).toEqual(whole);
  expect(Game.newGame(seats(6), rnd, { short: true }).seq).toEqual([1, ...up, 8, ...down, 1]);
});

test.each([
  [3, '9'],
  [4, '7'],
  [5, '5'],
  [6, '3'],
])('the deck for %i players starts at rank %s', (players, lowest) => {
  // The deck has exactly eight cards per player: three players need 24, which is six ranks in four
  // suits, so the lowest is the nine.
  const deck = WhistEngine.deckFor(players);
  expect([new Set(deck).size, deck[0], deck.at(-1)]).toEqual([players * 8, `${lowest}s`, 'Ac']);
});

test('hands of eight cards have no trumps, and the highest card of the suit led wins', () => {
  const g = Game.newGame(seats(3), rnd, {});
  // Starts one hand before the first hand of eight, so that finishing a single trick makes the
  // engine deal that hand itself.
  const last = { ...g, hand: g.seq.indexOf(8) - 1, ev: [] };
  // `table` creates a match of its own at hand 0, so `seq` and `hand` are passed on; otherwise
  // they would be overwritten and the next hand would not have eight cards.
  Object.assign(last, table(['Ks', '9d', 'Td'], { seq: g.seq, hand: last.hand }));
  play(last, put('Ks'), put('9d'), put('Td'));
  expect(last).toMatchObject({ k: 8, trump: '', trumpCard: '' });
  expect(last.hands.map(hand => hand.length)).toEqual([8, 8, 8]);
  // The ace of spades outranks the nine of diamonds but doesn't follow suit, and with no trump
  // suit it can't win.
  expect(
    WhistEngine.winnerOf(
      [
        { seat: 2, c: '9d' },
        { seat: 0, c: 'As' },
      ],
      '',
    ),
  ).toBe(2);
});

test('the dealer may not make the bids add up to the number of tricks, and only the dealer sees which bid that is', () => {
  const hands = ['As Ks Qs', 'Ah Kh Qh', 'Ad Kd Qd', 'Ac Kc Qc'];
  const g = table(hands, { phase: 'bid', bids: [null, null, null, null] });
  // The bids count as 1, 1 and 0, since strings are converted and fractions rounded down. That
  // makes 2 of 3 tricks, so the dealer may not bid 1.
  play(g, bid(1), bid('1'), bid(0.7));
  expect([0, 1, 2, 3, -1].map(seat => Game.view(g, seat).forbidden)).toEqual([-1, -1, -1, 1, -1]);
  expect(Game.act(g, 3, bid(1), rnd)).toEqual({
    ok: false,
    error: 'Ești ultimul: nu poți licita 1 (totalul ar fi egal cu numărul de cărți).',
  });
  play(g, bid(3));
  expect(g).toMatchObject({ phase: 'play', turn: 0, bids: [1, 1, 0, 3] });
  expect(Game.drain(g).at(-1)).toEqual({ t: 'play_start' });
  // The first two bids already exceed the three tricks, so no bid of the dealer can make the
  // totals equal and nothing is forbidden.
  expect(WhistEngine.forbidden({ phase: 'bid', bids: [3, 1, null], k: 3 })).toBe(-1);
});

/**
 * With a spade led, seat 0 in the next test holds "7h Kd": it can't follow suit, but its heart is
 * a trump that it must play.
 */
const LED = [{ seat: 2, c: 'Qs' }];

test.each<[string, Action, string, Partial<Whist>?]>([
  ['a card out of turn', put('Kd'), 'Nu e rândul tău.', { turn: 1 }],
  ['a card during the bidding', put('Kd'), 'Întâi licitezi câte mâini iei.', { phase: 'bid' }],
  ['a bid higher than the number of cards', bid(3), 'Licitează între 0 și 2.', { phase: 'bid' }],
  ['an empty string as a bid', bid(''), 'Licitează între 0 și 2.', { phase: 'bid' }],
  ['null as a bid', bid(null), 'Licitează între 0 și 2.', { phase: 'bid' }],
  ['a bid after the bidding', bid(1), 'Pune o carte.'],
  ["a card that the player doesn't have", put('As'), 'Nu ai cartea asta.'],
  [
    'another suit although the player can follow the one led',
    put('Kd'),
    'Trebuie să pui din culoarea cerută.',
    { trick: [{ seat: 2, c: 'Qh' }] },
  ],
  [
    "another card although the player can't follow suit but has a trump",
    put('Kd'),
    'N-ai culoarea cerută: trebuie să pui atu.',
    { trick: LED },
  ],
  [
    'a card after the end of the match',
    put('Kd'),
    'Partida s-a terminat.',
    { result: { winners: [], reason: '' } },
  ],
])('refuses %s', (_, action, error, fields) => {
  const g = table(['7h Kd', 'As Ad', '9s 9d'], fields);
  // The copy shows that a refused action changes nothing: no card leaves the hand, the turn stays
  // and no event is added.
  const before = structuredClone(g);
  expect(Game.act(g, 0, action, rnd)).toEqual({ ok: false, error });
  expect(g).toEqual(before);
});

test('a low trump wins the trick; exact bids score points, missed ones cost points', () => {
  // Seat 1 wins with the nine of trumps. Seat 0 bid 1 and took none, which gives -1; seat 1 gets 5
  // + 1 and seat 2 gets 5 + 0.
  const g = table(['As', '9h', 'Ks'], { bids: [1, 1, 0], k: 1, streak: [4, -4, 4] });
  play(g, put('As'), put('9h'), put('Ks'));
  expect(Game.drain(g).map(({ t }) => t)).toEqual([
    'play',
    'play',
    'play',
    'trick',
    'handEnd',
    'deal',
  ]);
  // Hands with a single card don't change the streaks of exact or missed bids.
  expect(g).toMatchObject({ score: [-1, 6, 5], streak: [4, -4, 4], hand: 1 });
});

test('the fifth exact or missed bid in a row adds or costs the bonus, and a new streak begins', () => {
  // One trick of a two-card hand is already played. Seat 0 wins the second and makes its bid of 2
  // (streak 4 to 5), seat 1 misses by 2 (-4 to -5), and the exact bid of seat 2 turns -2 into 1.
  const fields = { taken: [1, 0, 0], bids: [2, 2, 0], streak: [4, -4, -2] };
  const g = table(['As', '9s', 'Ks'], { ...fields, k: 2 });
  play(g, put('As'), put('9s'), put('Ks'));
  expect(g.hist[0]).toMatchObject({ pts: [7, -2, 5], bonus: [10, -10, 0] });
  expect(g).toMatchObject({ score: [17, -12, 5], streak: [0, 0, 1] });
});

test.each([
  [[1, 0, 9], { winner: 2, reason: '14 puncte' }],
  [[8, 0, 9], { winner: 0, winners: [0, 2], reason: '14 puncte' }],
  [[8, 9, 9], { winner: 0, winners: [0, 1, 2], draw: true, reason: 'egalitate' }],
])('with %j before the last hand, the highest total wins', (score, outcome) => {
  // `seq` has a single hand, so this trick ends the match. It adds 6, 5 and 5 points: [1, 0, 9]
  // becomes [7, 5, 14], and [8, 9, 9] becomes 14 for everyone.
  const g = table(['As', '9s', 'Ks'], { bids: [1, 0, 0], k: 1, score, seq: [1] });
  play(g, put('As'), put('9s'), put('Ks'));
  expect(Game.over(g)).toEqual({ mult: 1, ...outcome });
  expect([Game.current(g), Game.view(g, -1).ended]).toEqual([-1, true]);
});

test('players see only their own cards, spectators none', () => {
  const g = table(['As Kd', '9s 9d', 'Ks Qs']);
  expect(Game.view(g, -1)).toMatchObject({ cards: [], playable: [], counts: [2, 2, 2] });
  expect(JSON.stringify(Game.view(g, 0))).not.toMatch(/9s|9d|Ks|Qs/);
});

test.each<[string, string, Partial<Whist>, string]>([
  ['leads an ace while it still needs tricks', 'Kh Ad 9d', {}, 'Ad'],
  ['leads a low card when it has enough tricks', 'Kh Ad 9d', { taken: [1, 0, 0] }, '9d'],
  ['wins as cheaply as possible when playing last', 'As Ks 9s', { trick: [LED[0], LED[0]] }, 'Ks'],
  ['sheds its highest losing card', 'As Js 9s', { taken: [1, 0, 0], trick: LED }, 'Js'],
])('the computer %s', (_, hand, fields, card) => {
  // Seat 0 bid 1, so it needs a trick unless `taken` says otherwise. Where `LED` is in the trick
  // twice, only the count matters: with two cards down, seat 0 plays last.
  expect(Game.bot(table([hand, '9c Tc Jc', 'Qc Kc Ac'], fields), 0, rnd)).toEqual(put(card));
});

test('the computer bids the tricks that it expects, unless that number is forbidden', () => {
  const fields = { phase: 'bid', dealer: 0, k: 3 } as const;
  const others = ['9c Tc Jc', 'Qc Kc Ac'];
  // Expected tricks: 0.97 for the ace of trumps, 0.85 for the king of trumps and 0.85 for the other
  // ace.
  const g = table(['Ah Kh As', ...others], { ...fields, bids: [null, 0, 1] });
  // The other bids add up to 1, which forbids 2, so the rounded 3 stands. With bids of 0 and 0, 3
  // itself is forbidden, and the estimate lies below it, so the bid drops to 2.
  expect(WhistEngine.estimate(g, 0)).toBeCloseTo(2.67);
  expect(WhistEngine.botBid(g, 0)).toBe(3);
  expect(WhistEngine.botBid({ ...g, bids: [null, 0, 0] }, 0)).toBe(2);
});

// These hooks apply to every test in the file, including those above them.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test.each([3, 4, 5, 6])('computer players finish matches of %i players', async count => {
  const { endings, refused } = await playMatches(Game, 4, { seats: count });
  expect([endings.length, refused]).toEqual([4, []]);
});
