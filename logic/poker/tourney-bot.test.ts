/*
 * Checks how computer players bet in tournaments, mostly by statistics. The two helpers play whole
 * hands on a real `Table`: they advance a fake clock until seat 0 has to act, then act for it by a
 * fixed plan. The loop index seeds each run, and the tests compare counts over many runs with a
 * range or a limit. One test instead calls `chooseTourneyBet` directly with a hand-built
 * situation.
 */
import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { fakeClock } from '../../tests/kit/clock.ts';
import type { PokerSeat } from './records.ts';
import { Table } from './table.ts';
import { chooseTourneyBet } from './tourney-bot.ts';

/**
 * Lets one player go all-in five times, each time before anybody has raised. Returns for each
 * all-in whether a computer player called it.
 */
function pushes(players: number, bigBlinds: number, seed: number): boolean[] {
  const clock = fakeClock();
  const rnd = seeded(seed);
  const table = new Table(
    { id: 't', name: 'T', sb: 10, bb: 20, minBuy: 1, maxBuy: 1, seats: players, tourney: true },
    { ...clock, rnd },
  );
  const chips = 20 * bigBlinds;
  for (let seat = 0; seat < players; seat++) {
    table.sit({ uid: seat, name: 'N', bot: seat > 0, style: rnd(), chips });
  }
  const called: boolean[] = [];
  while (called.length < 5) {
    clock.next();
    const { hand } = table;
    // Between hands `hand` may be null; undefined isn't 0 either, so this also waits for the next
    // deal.
    if (hand?.toAct !== 0) continue;
    const raised = hand.stage !== 'preflop' || hand.currentBet > 20;
    table.act(0, raised ? 'fold' : 'allin');
    while (!hand.result) clock.next();
    // A showdown after the all-in means that somebody called. Hands that seat 0 folded to a raise
    // aren't counted, so the loop may take more than five hands.
    if (!raised) called.push(hand.result.showdown);
    // Give all players equal stacks again.
    for (const player of table.players()) player.chips = chips;
  }
  return called;
}

test.each([
  ['nine players with large stacks', 9, 75, [5, 25], [35, 75]],
  ['nine players with small stacks', 9, 10, [15, 45], [55, 90]],
  ['the last two players', 2, 10, [35, 65], [45, 75]],
])(
  '%s call some all-ins, and more of them if an opponent always goes all-in',
  (_, ...[players, bigBlinds, first, fifth]) => {
    const rows = Array.from({ length: 100 }, (_, seed) => pushes(players, bigBlinds, seed));
    // Index 0 is the first all-in and 4 the fifth, after four that the opponents could learn from.
    // Both bounds are exclusive: [5, 25] accepts 6 to 24 calls in 100 runs.
    for (const [nth, [least, most]] of [
      [0, first],
      [4, fifth],
    ] as const) {
      const called = rows.filter(row => row[nth]).length;
      expect(called).toBeGreaterThan(least);
      expect(called).toBeLessThan(most);
    }
  },
);

test.each([
  [0.8, 'raise'],
  [0.5, 'fold'],
])(
  'chance to win %d: a pot-sized bet on the flop for a third of the stack is answered with "%s"',
  (chance, answer) => {
    const better = { inHand: true, folded: false, allin: false, bet: 130, daring: 0 } as PokerSeat;
    const blinds = { sb: 10, bb: 20 };
    const options = { toCall: 130, canCheck: false, canRaise: true, minTo: 260, maxTo: 350 };
    const situation = { ...blinds, ...options, pot: 260, currentBet: 130, preflop: false };
    // Calling costs 130, more than 0.3 of the 350 stack, so all-in or fold is decided. The bettor
    // is assumed to hold one of the best 0.05 + 1.2 / 6.5 = 0.23 of hands, which lowers 0.8 to
    // about 0.48 and 0.5 to about 0.19. The price is 130 / 390 = 0.33, between the two.
    const [action] = chooseTourneyBet({ ...situation, chance, others: [better] }, () => 0.5);
    expect(action).toBe(answer);
  },
);

/**
 * Plays a tournament against one computer player: raises by the minimum before the flop, and folds
 * to every bet or raise. Returns whether this wins the tournament.
 */
function raisesAll(seed: number): boolean {
  const clock = fakeClock();
  const rnd = seeded(seed);
  const table = new Table(
    { id: 't', name: 'T', sb: 10, bb: 20, minBuy: 1, maxBuy: 1, seats: 2, tourney: true },
    { ...clock, rnd },
  );
  for (const uid of [0, 1]) table.sit({ uid, name: 'N', bot: uid > 0, style: rnd(), chips: 300 });
  while (table.players().length > 1) {
    clock.next();
    const { hand } = table;
    if (hand?.toAct !== 0) continue;
    // A current bet of exactly 20 is just the big blind. After a raise it is higher, so a re-raise
    // makes this player fold.
    const first = hand.stage === 'preflop' && hand.currentBet === 20;
    table.act(0, first ? 'raise' : hand.currentBet > 0 ? 'fold' : 'check');
  }
  return table.seatOf(0) >= 0;
}

test('raising every hand by the minimum does not beat the last computer player', () => {
  const won = Array.from({ length: 30 }, (_, seed) => raisesAll(seed)).filter(Boolean);
  expect(won.length).toBeLessThan(15);
});
