/*
 * Checks the round shared by the video poker machines, and what each machine adds to it: hand
 * values, advice on holding, jackpots, coins and settings. Many tests skip part of the round by
 * writing a phase, a hand or a pending win straight into the session, then holding all five cards
 * so that the draw can't change the hand. Money moves between the pending win, the profile's
 * credit and the jackpot store, so the tests follow these together.
 */
import { expect, test } from 'vitest';
import { scripted, seeded } from '../../tests/kit/chance.ts';
import { VeskRules } from '../portal/rules.ts';
import { DeucesWild } from './deuces.ts';
import { JacksOrBetter } from './jacks.ts';
import { VPoker } from './vpoker.ts';

const settings = VeskRules.merge({});
/**
 * Level 1 is the default here, which allows a bet of 5 but not one of 10.
 */
const player = (credit = 1000, level = 1) => ({
  credit,
  level,
  spins: 0,
  played: 0,
  loginClaimed: 0,
  nextBonusAt: 0,
  bestWin: 0,
});
/**
 * Keeps the jackpot in memory. Fractions added by small bets are kept in `amount`, while `get`
 * shows whole credits only.
 */
const jackpot = (amount: number) => ({
  get: () => Math.floor(amount),
  add(more: number) {
    amount += more;
  },
  take(out: number, floor: number) {
    // A payout never leaves less than the floor, so taking 5,000 out of 9,000 with a floor of
    // 5,000 leaves 5,000, not 4,000.
    amount = Math.max(floor, amount - out);
  },
});

/** Parses cards such as "Ah Td Jk": ranks 2…9 T J Q K A, suits s h d c, Jk for the joker. */
const hand = (text: string) =>
  text
    .split(' ')
    .map(card =>
      card === 'Jk' ? 52 : '23456789TJQKA'.indexOf(card[0]) + 13 * 'shdc'.indexOf(card[1]),
    );

// The joker stands for whichever card helps most. An ace can be low in a straight, but queen,
// king, ace, two, three doesn't wrap around. A single pair pays nothing and is still worth
// holding.
test.each([
  ['2s 2h 5d 9c Ks', 'nothing', '2s 2h'],
  ['2s 2h 5d 5c Ks', 'twopair', '2s 2h 5d 5c'],
  ['2s 2h 2d 5c Ks', 'three', '2s 2h 2d'],
  ['2s 2h Jk 5c Ks', 'three', '2s 2h Jk'],
  ['As 2h 3d 4c 5s', 'straight', 'As 2h 3d 4c 5s'],
  ['Qs Kh Ad 2c 3s', 'nothing', ''],
  ['2s 7s 9s Js Ks', 'flush', '2s 7s 9s Js Ks'],
  ['2s 2h Jk 5c 5s', 'full', '2s 2h Jk 5c 5s'],
  ['9s 9h 9d Jk Ks', 'four', '9s 9h 9d Jk'],
  ['As 2s 3s 4s 5s', 'sflush', 'As 2s 3s 4s 5s'],
  ['9s 9h 9d 9c Jk', 'five', '9s 9h 9d 9c Jk'],
  ['Ts Js Jk Ks As', 'royal', 'Ts Js Jk Ks As'],
  // Hands that don't pay: the cards with the best chance should be held.
  ['Th Jh Qh 3s 3d', 'nothing', '3s 3d'],
  ['4h 5h 6h 8h 8d', 'nothing', '4h 5h 6h 8h'],
  ['2h 5h 9h Kh 7d', 'nothing', '2h 5h 9h Kh'],
  ['4h 5d 6s 8c Kd', 'nothing', '4h 5d 6s 8c'],
  ['Th Jh Ah 3s 5d', 'nothing', 'Th Jh Ah'],
  ['2h 5d 9s Kc Jd', 'nothing', ''],
])('%s is rated "%s"; recommended cards to hold: %s', (text, id, keep) => {
  const cards = hand(text);
  const value = VPoker.evaluate(cards);
  // The value is an index into `HANDS`; a hand that pays nothing has no entry there.
  expect(VPoker.HANDS[value]?.id ?? 'nothing').toBe(id);
  const held = VPoker.suggestHold(cards);
  expect(
    text
      .split(' ')
      .filter((_, index) => held[index])
      .join(' '),
  ).toBe(keep);
});

test('a complete round: deal, hold, draw, collect half, and gamble up to the limit', () => {
  const game = VPoker.make({ settings, rnd: seeded(3), game: 'vpoker' });
  const s = VPoker.newSession();
  const prof = player();
  const dealt = game.deal(s, prof, { bet: 5 });
  expect(prof.credit).toBe(995);
  expect(game.view(s)).not.toHaveProperty('deck');
  expect(() => game.deal(s, prof, { bet: 5 })).toThrow('Alege cărțile și apasă DRAW.');

  const all = game.draw(s, prof, { held: [true, true, true, true, true] });
  expect(all.hand).toEqual(dealt.hand);

  // Sets a known win, whatever the seeded deal gave. Half of 5 is rounded down to 2, which leaves
  // 3 pending and raises the credit from 995 to 997.
  Object.assign(s, { phase: 'win', win: 5, gStep: 0 });
  expect(game.half(s, prof)).toMatchObject({ credited: 2, win: 3, credit: 997 });
  Object.assign(s, { gNext: null });
  for (let step = 1; step <= 5; step++) {
    // `gamble` uses a card set in advance before it draws a random one, and clears it afterwards,
    // so it must be set again for each step.
    s.gNext = 13; // red
    const reply = game.gamble(s, prof, true);
    expect(reply).toMatchObject({ ok: true, top: step === 5, win: 3 * 2 ** step });
  }
  // The fifth doubling reaches the limit and is collected automatically: 3 × 2 × 2 × 2 × 2 × 2 =
  // 96. That also beats the 2 collected earlier as the best win.
  expect(prof).toMatchObject({ credit: 997 + 96, bestWin: 96 });
  expect(s).toMatchObject({ phase: 'idle', win: 0, gStep: 0 });
});

// The columns after the hand are the jackpot won, the normal pay and what the jackpot holds
// afterwards. On vpoker, a bet of 5 at level 1, where the maximum is 9, wins 5/9 of 9,000 = 5,000.
// On starpoker, the same bet wins it all, and with no seed the jackpot drops to 0. Four of a kind
// wins the jackpot on starpoker but not on vpoker.
test.each([
  ['vpoker', 1, 5, hand('Ts Js Qs Ks As'), Math.floor((9000 * 5) / 9), 5 * 300, 5000],
  ['vpoker', 6, 100, hand('9s 9h 9d 9c Jk'), 9000, 100 * 150, 5000],
  ['starpoker', 1, 5, hand('9s 9h 9d 9c 2s'), 9000, 5 * 20, 0],
  ['vpoker', 1, 5, hand('9s 9h 9d 9c 2s'), 0, 5 * 25, 9000],
])(
  '%s at level %i: a bet of %i wins its share of the jackpot',
  (game, level, bet, cards, won, paid, left) => {
    const store = jackpot(9000);
    const machine = VPoker.make({ settings, game, jackpot: store, rnd: scripted() });
    // `draw` refuses a session without a deck, so one card is supplied even though none is drawn.
    const s = { ...VPoker.newSession(), phase: 'dealt' as const, hand: cards, deck: [0], bet };
    const reply = machine.draw(s, player(0, level), { held: [true, true, true, true, true] });
    expect([reply.jackpot, reply.win, reply.jackpotNow]).toEqual([won, won + paid, left]);
  },
);

// A pending win counts towards the bet, but 2 credits plus a win of 2 still don't cover 5. A bet
// of 10 fails on the level's cap first, because that is checked before the credit.
test.each([
  [{ bet: 4 }, 'bad_bet'],
  [{ bet: null }, 'bad_bet'],
  [{ bet: { toString: 1 } }, 'bad_bet'],
  [null, 'bad_bet'],
  [{ bet: 10 }, 'bet_cap'],
  [{ bet: 5 }, 'credit'],
])('dealing with %j is rejected with "%s" and changes nothing', (request, code) => {
  const store = jackpot(5000);
  const game = VPoker.make({ settings, jackpot: store, rnd: scripted() });
  const s = { ...VPoker.newSession(), phase: 'win' as const, win: 2 };
  const prof = player(2);
  const before = structuredClone([s, prof]);
  expect(() => game.deal(s, prof, request as object)).toThrow(expect.objectContaining({ code }));
  // The pending win must not be collected, nor the jackpot raised, until the bet has passed every
  // check.
  expect([s, prof, store.get()]).toEqual([...before, 5000]);
});

test('the hint shows the colour of the next gamble card', () => {
  const game = VPoker.make({ settings, testMode: true, rnd: seeded(5) });
  const s = {
    ...VPoker.newSession(),
    phase: 'dealt' as const,
    hand: hand('2s 2h 5d 5c Ks'),
    deck: [1],
    bet: 1,
  };
  const prof = player();
  // Two pairs guarantee a win, without which there is no hint. Giving the hint draws the next card
  // and stores it, and `gamble` must then use that same card.
  const { hint } = game.draw(s, prof, { held: [true, true, true, true, true] });
  expect(game.gamble(s, prof, hint === 'red').ok).toBe(true);
});

const ALL = [true, true, true, true, true];

test('machines without a jackpot never pay one, and their errors mention their own buttons', () => {
  const game = DeucesWild.make({ settings, jackpot: jackpot(5000), rnd: seeded(1) });
  const s = { ...DeucesWild.newSession(), phase: 'win' as const, win: 5 };
  const prof = player(0);
  // The pending 5 is collected first and pays for the new bet, so the credit ends at 0. The
  // jackpot store holds 5,000 but is ignored, because this machine has no hands that win it.
  expect(game.deal(s, prof, { bet: 5 })).toMatchObject({ credited: 5, credit: 0, jackpot: 0 });
  expect(() => game.deal(s, prof, { bet: 5 })).toThrow('SCHIMBĂ');
  // Replaces the dealt cards with a royal flush, which pays 5 × 800 = 4,000.
  s.hand = hand('Ts Js Qs Ks As');
  expect(game.draw(s, prof, { held: ALL })).toMatchObject({ win: 4000, jackpot: 0 });
  game.collect(s, prof);
  expect(() => game.draw(s, prof, { held: ALL })).toThrow('ÎMPARTE');
});

// Five coins pay 800 per credit and fewer coins pay 250: 5 × 800 = 4,000, 4 × 250 = 1,000, and one
// coin of 5 credits gives 5 × 250 = 1,250. Without `coins`, a bet of 5 counts as five coins.
test.each([
  [{ bet: 5, coins: 5 }, 5, 4000],
  [{ bet: 5 }, 5, 4000],
  [{ bet: 4, coins: 4 }, 4, 1000],
  // A single coin worth 5 credits doesn't count as five coins.
  [{ bet: 5, coins: 1 }, 1, 1250],
])('a royal flush with the bet %j pays by the number of coins', (request, coins, paid) => {
  const game = JacksOrBetter.make({ settings, rnd: seeded(1) });
  const s = JacksOrBetter.newSession();
  expect(game.deal(s, player(), request)).toMatchObject({ bet: request.bet, coins });
  s.hand = hand('Ts Js Qs Ks As');
  expect(game.draw(s, player(), { held: ALL })).toMatchObject({ coins, win: paid });
});

// The number of coins is checked first, then whether the bet divides into coins of an accepted
// value, and the level's cap last. Ten credits in five coins are a valid stake, but too high for
// level 1.
test.each([
  [{ bet: 30 }, 'Pariu invalid.'], // five coins of 6 credits
  [{ bet: 7, coins: 1 }, 'Pariu invalid.'],
  [{ bet: 5, coins: 2 }, 'Pariu invalid.'],
  [{ bet: 5, coins: 0 }, 'Numărul de monede trebuie să fie între 1 și 5.'],
  [{ bet: 6, coins: 6 }, 'Numărul de monede trebuie să fie între 1 și 5.'],
  [{ bet: 5, coins: { toString: 1 } }, 'Numărul de monede trebuie să fie între 1 și 5.'],
  [{}, 'Numărul de monede trebuie să fie între 1 și 5.'],
  [{ bet: 10, coins: 5 }, 'Pariul depășește maximul nivelului.'],
])('a machine with coins rejects the bet %j', (request, error) => {
  const game = JacksOrBetter.make({ settings, rnd: scripted() });
  const s = { ...JacksOrBetter.newSession(), phase: 'win' as const, win: 2 };
  const prof = player();
  const before = structuredClone([s, prof]);
  expect(() => game.deal(s, prof, request)).toThrow(error);
  expect([s, prof]).toEqual(before);
});

test('invalid settings are replaced by defaults', () => {
  const C = VPoker.cfgOf({
    ...settings,
    vpoker: { pays: [1, 2], bets: [0.5, '3', -1], jackpotSeed: -5 },
  });
  // A pay table of the wrong length is replaced as a whole, while a list of bets keeps its usable
  // entries, such as the numeric string "3".
  expect(C).toMatchObject({ pays: VPoker.DEFAULT_PAYS, bets: [3], jackpotSeed: 5000 });
  // A name inherited by every object must not pass for a game.
  expect(() => VPoker.cfgOf(settings, '__proto__')).toThrow();

  const odd = { pays: [...Array(8).fill(1), -3], denoms: [5, '1', {}, '1e999'], royal5: null };
  // With nine entries the pay table is kept, and only the negative one becomes 0. The bets are one
  // to five coins of 1 or 5 credits, sorted, with 5 listed once although both coins can make it.
  expect(JacksOrBetter.cfgOf({ ...settings, vpdeluxe: odd })).toMatchObject({
    pays: [1, 1, 1, 1, 1, 1, 1, 1, 0],
    denoms: [1, 5],
    bets: [1, 2, 3, 4, 5, 10, 15, 20, 25],
    royal5: 800,
  });
});
