/*
 * Checks the shedding game played through `SepticaEngine`: refused actions, penalty cards, suits
 * named with a 7, skipped turns, drawing, the end of a match and the computer player. Most tests
 * set up a small position with `match`, act on it and compare the drained events, the state or a
 * seat's view. Cards are numbers in the state, so `cards` and `put` translate from readable codes.
 * The state keeps its own random source, which the tests pass back to the engine as `g.rnd`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scripted, seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import { cardIndex, cardStr } from '../base/cards.ts';
import type { Action } from '../match/game.ts';
import type { Septica } from './septica/rules.ts';
import { SepticaEngine } from './septica.ts';

const { Game } = SepticaEngine;

const cards = (text: string) => text.split(' ').filter(Boolean).map(cardIndex);

/** Creates a match with this card on top of the pile and these hands. It is seat 0's turn. */
function match(top: string, hands: string[], fields: Partial<Septica> = {}): Septica {
  // The pile, its top card and the current suit must agree, so all three come from this one card.
  // A test that needs another combination overrides it through `fields`.
  const card = cardIndex(top);
  return {
    ...Game.newGame(Array(hands.length).fill({}), seeded(1), {}),
    hands: hands.map(cards),
    deck: cards('3c 4c'),
    pile: [card],
    top: card,
    suit: SepticaEngine.suit(card),
    ev: [],
    ...fields,
  };
}

/**
 * The suit is untyped so that tests can also send values that a player must not be able to name.
 */
const put = (card: string, suit?: unknown): Action => ({
  type: 'play',
  card: cardIndex(card),
  suit,
});

test('the first card on the pile is never a special one', () => {
  for (let seed = 0; seed < 200; seed++) {
    const g = Game.newGame([{}, {}, {}, {}] as never, seeded(seed), {});
    expect(SepticaEngine.special(g.top)).toBe(false);
    // All 52 cards must be found exactly once, so none is lost or doubled while the first card of
    // the pile is chosen.
    expect(new Set([...g.hands.flat(), ...g.deck, g.top]).size).toBe(52);
  }
});

const misfit = 'Cartea nu se potrivește: aceeași culoare sau aceeași valoare (7 merge oricând).';
const answerAce = 'As! Pune și tu un As sau apasă STAU.';
// All rows share one hand on the ten of spades, and the fields create the special situation. The 7
// of spades would normally fit, so its rows show that an ace, a penalty or a drawn card takes
// precedence over the usual match.
test.each<[string, unknown, string, Partial<Septica>?]>([
  ['an action out of turn', { type: 'draw' }, 'Nu e rândul tău.', { turn: 1 }],
  ['skipping the turn without an ace', { type: 'stay' }, 'Nu ai de ce să stai: e rândul tău.'],
  ['passing before drawing a card', { type: 'pass' }, 'Trage întâi o carte.'],
  ['a card that matches neither suit nor rank', put('9d'), misfit],
  ["a card that the player doesn't have", put('Kd'), 'Nu ai această carte.'],
  ['null instead of a card', { type: 'play', card: null }, 'Nu ai această carte.'],
  ['a 7 as the answer to an ace', put('7s'), misfit, { ace: true }],
  ['drawing a card as the answer to an ace', { type: 'draw' }, answerAce, { ace: true }],
  [
    'a 7 when the player has to draw penalty cards',
    put('7s'),
    'Trebuie să tragi 6 cărți sau să răspunzi cu 2 / J.',
    { penalty: 6 },
  ],
  [
    'another card than the one just drawn',
    put('7s'),
    'După ce tragi poți pune doar cartea trasă.',
    { drawn: cardIndex('Th') },
  ],
  ['a missing action', undefined, 'Acțiune necunoscută.'],
])('refuses %s', (_, action, error, fields) => {
  const g = match('Ts', ['2s 7s 9d Th', 'Kd'], fields);
  // `structuredClone` can't copy functions, so the random source is left out and put back by
  // reference. The copy must be deep, because an accepted action changes the state in place.
  const before = { ...structuredClone({ ...g, rnd: null }), rnd: g.rnd };
  expect(Game.act(g, 0, action as Action, g.rnd)).toEqual({ ok: false, error });
  expect(g).toEqual(before);
});

test('twos and jacks add up penalty cards; the player who must draw them gets as many as are left', () => {
  // Each player answers the penalty with another two or jack. The jack of diamonds shares neither
  // suit nor rank with the two of spades, and the three cards add up to 6.
  const g = match('Ts', ['2s 3h', 'Jd 3d', '2c 4d', '5d 5h'], { deck: cards('9c 8c') });
  for (const [seat, card] of ['2s', 'Jd', '2c'].entries()) Game.act(g, seat, put(card), g.rnd);
  expect(g).toMatchObject({ penalty: 6, turn: 3 });
  // Discards the events of the three plays, so that the next check sees only those of the draw.
  Game.drain(g);
  expect(Game.act(g, 3, { type: 'draw' }, g.rnd)).toEqual({ ok: true });
  // Only five cards can be drawn: two from the deck and the three below the top card of the pile.
  expect(Game.drain(g)).toEqual([{ t: 'reshuffle' }, { t: 'penalty', seat: 3, n: 5 }]);
  // The top card stays on the pile when the cards below it are shuffled back. Drawing the penalty
  // uses up the turn, which goes from seat 3 around to seat 0.
  expect(g).toMatchObject({ penalty: 0, turn: 0, pile: cards('2c'), deck: [] });
  expect(g.hands[3].map(cardStr)).toEqual(expect.arrayContaining(['Ts', '2s', 'Jd', '8c', '9c']));
});

// In these rows 1 stands for hearts and 3 for clubs. An unusable suit doesn't get the card
// refused: the 7 is played and keeps its own suit.
test.each<[string, unknown, number]>([
  ['a suit named by the player sets that suit', 3, 3],
  ['no named suit keeps its own', undefined, 1],
  ['null as the named suit keeps its own', null, 1],
  ['a suit number that is too high keeps its own', 7, 1],
  ['a fraction as the named suit keeps its own', 1.5, 1],
])('a 7 with %s', (_, named, suit) => {
  const g = match('Ts', ['7h 3h', 'Kh Kc']);
  Game.act(g, 0, put('7h', named), g.rnd);
  expect(g.suit).toBe(suit);
  // Neither king matches the rank of the 7, so the one that is playable shows which suit is in
  // force.
  expect(Game.view(g, 1).playable).toEqual(cards(suit === 3 ? 'Kc' : 'Kh'));
});

test('an ace makes only the next player skip a turn', () => {
  // Seat 1 has no ace and can only stay. Seat 2 may then play an ordinary spade, which shows that
  // the ace's effect has ended.
  const g = match('Ts', ['As 3h', '7d 3d', 'Ks 4d']);
  Game.act(g, 0, put('As'), g.rnd);
  expect(Game.view(g, 1).playable).toEqual([]);
  expect(Game.bot(g, 1, g.rnd)).toEqual({ type: 'stay' });
  Game.act(g, 1, { type: 'stay' }, g.rnd);
  expect(Game.drain(g).at(-1)).toEqual({ t: 'skip', seat: 1 });
  expect(Game.act(g, 2, put('Ks'), g.rnd)).toEqual({ ok: true });
});

test("a drawn card that fits may be played or kept; one that doesn't fit ends the turn", () => {
  // Cards are drawn from the end of the deck, so seat 0 gets the nine of spades, which fits, and
  // seat 1 later the nine of diamonds, which doesn't.
  const g = match('Ts', ['3h Th', '3d'], { deck: cards('9d 9s') });
  Game.act(g, 0, { type: 'draw' }, g.rnd);
  expect(Game.view(g, 0)).toMatchObject({ turn: 0, drawn: cardIndex('9s'), playable: cards('9s') });
  // The drawn card is visible only to the player who drew it.
  expect(Game.view(g, 1).drawn).toBeNull();
  Game.act(g, 0, { type: 'pass' }, g.rnd);
  Game.drain(g);
  Game.act(g, 1, { type: 'draw' }, g.rnd);
  expect(Game.drain(g).map(({ t }) => t)).toEqual(['draw', 'pass']);
  // If no card is left to draw, the turn passes to the next player.
  Game.act(g, 0, { type: 'draw' }, g.rnd);
  expect(Game.drain(g)).toEqual([{ t: 'pass', seat: 0 }]);
  expect(g.turn).toBe(1);
});

test('playing the last card wins at once; after 500 cards the player with the fewest wins', () => {
  // The last card is an ace, yet the match is over without waiting for the next player to respond
  // to it.
  const won = match('Ts', ['As', '3d']);
  Game.act(won, 0, put('As'), won.rnd);
  expect(Game.over(won)).toEqual({ winner: 0, mult: 1, reason: 'primul fără cărți' });
  expect([Game.view(won, -1).hands, Game.view(won, 0).hands]).toEqual([[[], ['3d']], undefined]);

  // With 499 cards counted, the next one reaches the limit. Seat 0 has two cards left and the
  // others one each; of these two equal players, seat 1 is expected to win.
  const long = match('Ts', ['Ks 3d 4d', '3c', '4c'], { turns: 499 });
  Game.act(long, 0, put('Ks'), long.rnd);
  expect(Game.over(long)).toMatchObject({ winner: 1, reason: 'cele mai puține cărți' });
});

// The hands differ only in the opponent's fourth card, which marks the border between attacking
// with the two and playing from the longest suit.
test.each([
  ['plays a two when the next player has only three cards', ['2d Ks 3s 4s', '3h 4h 5h'], '2d'],
  ['otherwise plays a card of its longest suit', ['2d Ks 3s 4s', '3h 4h 5h 6h'], 'Ks'],
])('the computer %s', (_, hands, card) => {
  const g = match('2s', hands);
  expect(Game.bot(g, 0, scripted())).toEqual({ type: 'play', card: cardIndex(card) });
});

// The hand has three diamonds against two clubs and one heart, and 2 is the number for diamonds.
// Only the sevens fit on the ten of spades, so one of them must be played.
test('with a 7, the computer names the suit of which it holds most cards', () => {
  const g = match('Ts', ['7h 7d 7c 4c 5d 6d', '3d']);
  expect(Game.bot(g, 0, scripted())).toMatchObject({ suit: 2 });
});

// Hooks at this level apply to each test in the file, including those declared above them.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

// Repeats complete matches for two, three and four seats. Each of the 15 must end, and the engine
// may not refuse a single action.
test.each([2, 3, 4])('computer players finish matches of %i players', async seats => {
  const { endings, refused } = await playMatches(Game, 15, { seats });
  expect([endings.length, refused]).toEqual([15, []]);
});
