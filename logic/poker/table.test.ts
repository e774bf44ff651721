import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { fakeClock } from '../../tests/kit/clock.ts';
import { playPokerHands } from '../../tests/kit/poker-hands.ts';
import { cardIndex } from '../base/cards.ts';
import { adjustBots } from './bot-count.ts';
import { pokerTables } from './config.ts';
import { buildPots, payPots } from './pots.ts';
import { best } from './rating.ts';
import type { Hooks, PokerSeat, TableConfig } from './records.ts';
import { Table } from './table.ts';

/**
 * Creates a table with players a, b, c… who have these chips, and deals the first hand. a is the
 * dealer.
 */
function deal(chips: number[], cfg: Partial<TableConfig> = {}, hooks: Partial<Hooks<Table>> = {}) {
  const clock = fakeClock();
  const table = new Table(
    { id: 't', name: 'T', sb: 10, bb: 20, minBuy: 100, maxBuy: 1000, seats: 6, ...cfg },
    { ...clock, rnd: seeded(4), ...hooks },
  );
  chips.forEach((chips, i) => {
    table.sit({ uid: 'abcdef'[i], name: 'N', chips });
  });
  clock.pass(1200);
  const turn = () => table.seats[table.hand?.toAct ?? -1]?.uid;
  const has = () => table.players().map(({ chips }) => chips);
  return { table, clock, turn, has };
}

test('with two players, the dealer posts the small blind and acts first, after the flop last', () => {
  const { table, turn } = deal([500, 500]);
  expect([table.hand?.sbI, turn()]).toEqual([0, 'a']);
  table.act('a', 'call');
  table.act('b', 'check');
  expect([table.hand?.stage, turn()]).toEqual(['flop', 'b']);
});

test('after a short all-in, all players act again, but the minimum raise stays the same', () => {
  const { table, turn } = deal([1000, 1000, 150, 1000]);
  table.act('d', 'raise', 100); // a raise of 80
  table.act('a', 'raise', 110); // too little: 180 is the least
  expect(table.seats[0]?.bet).toBe(180);
  table.act('b', 'fold');
  table.act('c', 'allin'); // a call for less
  expect(turn()).toBe('d');

  const second = deal([1000, 1000, 150, 1000]);
  second.table.act('d', 'raise', 120); // a raise of 100
  second.table.act('a', 'call');
  second.table.act('b', 'fold');
  second.table.act('c', 'allin');
  expect(second.turn()).toBe('d');
  expect(second.table.options(3)).toMatchObject({ toCall: 30, canRaise: true, minTo: 250 });
});

test('a call costs the full big blind, even if the player in the big blind could not pay it', () => {
  const { table, has, clock } = deal([500, 500, 5]);
  expect(table.options(0)).toMatchObject({ toCall: 20 });
  table.act('a', 'fold');
  expect(table.options(1)).toMatchObject({ toCall: 10 });
  table.act('b', 'call');
  clock.pass(4200);
  expect(table.hand?.stage).toBe('showdown');
  expect(has().reduce((sum, chips) => sum + chips)).toBe(1005);
  expect(has()[1]).toBeGreaterThanOrEqual(495);
});

test('a player who leaves out of turn folds, and the current turn keeps its remaining time', () => {
  const left: string[] = [];
  const { table, clock, turn } = deal(
    [500, 500, 500],
    {},
    { onLeave: p => left.push(`${p.chips}`) },
  );
  clock.pass(7000);
  expect(table.stand('b')).toBe(true);
  expect([turn(), table.view('a').turnLeft, left]).toEqual(['a', 13_000, ['490']]);
  table.act('a', 'fold');
  expect(table.hand?.result?.winners).toMatchObject([{ seat: 2, amount: 30 }]);
});

test('a player who is all-in for less does not win more when another player leaves', () => {
  const { table, clock, has } = deal([500, 500, 100]);
  table.act('a', 'raise', 300);
  table.act('b', 'call');
  table.act('c', 'allin');
  table.leave('b');
  expect(table.hand?.stage).toBe('turn'); // the only opponent of a is all-in
  expect(buildPots(table.players(), 0).map(({ amount }) => amount)).toEqual([300, 400]);
  clock.pass(10_000);
  expect(has()).toHaveLength(2);
});

test('an action that arrives after its turn is not played in the next one', () => {
  const { table, clock, turn } = deal([500, 500]);
  const { turnNo } = table.view('a');
  clock.pass(20_000); // a folds
  clock.pass(2600 + 900); // the next hand begins, with b as dealer
  table.act('b', 'call');
  expect([turn(), table.act('a', 'allin', undefined, turnNo)]).toEqual(['a', false]);
  expect(table.act('a', 'allin', undefined, table.view('a').turnNo)).toBe(true);
});

test('a player who misses two turns in a row sits out', () => {
  const sleep = (wakes: boolean) => {
    const { table, clock } = deal([500, 500, 500]);
    clock.pass(20_000); // a folds
    clock.pass(20_000); // b folds, c wins
    if (wakes) table.sitBack('a');
    clock.pass(2600 + 900); // the next hand begins, with b as dealer
    table.act('b', 'fold');
    table.act('c', 'call');
    clock.pass(20_000); // a misses the second turn in a row
    return table.seats[0]?.sitOut;
  };
  expect([sleep(false), sleep(true)]).toEqual([true, false]);
});

test('after an all-in, the cards are revealed and the rest of the board is dealt', () => {
  const { table, clock } = deal([300, 300]);
  table.act('a', 'allin');
  table.act('b', 'call');
  const seen = [0, 1400, 1400, 1400].map(ms => {
    clock.pass(ms);
    const { stage, seats } = table.view(null);
    expect(seats[0]?.cards).toHaveLength(2);
    return stage;
  });
  expect(seen).toEqual(['flop', 'turn', 'river', 'showdown']);
  clock.pass(5200);
  expect(table.hand).toBeNull();
  const broke = table.players().filter(({ broke }) => broke);
  expect(broke.every(({ sitOut, chips }) => sitOut && chips === 0)).toBe(true);
});

test('an exchange ignores invalid and duplicate positions', () => {
  const { table, clock } = deal([500, 500], { variant: 'draw' });
  table.act('a', 'call');
  table.act('b', 'check');
  const before = [...table.seats[1]!.hole];
  expect(table.act('a', 'draw', [0])).toBe(false);
  expect(table.act('b', 'draw', [7, 2, 2, 'x', 1.5, null])).toBe(true);
  const changed = table.seats[1]!.hole.map((card, i) => card !== before[i]);
  expect(changed).toEqual([false, false, true, false, false]);
  clock.pass(20_000); // a exchanges no cards
  expect([table.hand?.stage, table.seats[0]?.drawn]).toEqual(['final', 0]);
});

test('closing the table returns the bets of an undecided hand', () => {
  const back: unknown[] = [];
  const onLeave = ({ uid, chips }: PokerSeat) => back.push([uid, chips]);
  const { table, clock } = deal([500, 400, 300], {}, { onLeave });
  table.act('a', 'raise', 200);
  table.close();
  expect(back).toEqual([
    ['a', 500],
    ['b', 400],
    ['c', 300],
  ]);
  expect(clock.next()).toBe(false);
});

const BOARD = ['2c', '7d', '9h', 'Js', 'Kc'];
const HOLES = { aces: 'As Ad', queens: 'Qs Qd', tie: 'Qh Qc', low: '3d 4d' };

type Entry = [hole: keyof typeof HOLES | 'folded', total: number];

test.each<[what: string, entries: Entry[], dead: number, won: number[]]>([
  [
    'a player wins only the pots that the player has fully paid into',
    [
      ['aces', 100],
      ['queens', 300],
      ['low', 300],
    ],
    0,
    [300, 400, 0],
  ],
  [
    'the unmatched part of a bet is returned',
    [
      ['aces', 100],
      ['folded', 300],
      ['low', 900],
    ],
    0,
    [300, 0, 1000],
  ],
  [
    'the odd chip goes to the first winner',
    [
      ['queens', 50],
      ['tie', 50],
      ['folded', 1],
    ],
    0,
    [51, 50, 0],
  ],
  [
    'the bets of players who have left are in the main pot',
    [
      ['aces', 100],
      ['queens', 200],
      ['low', 200],
    ],
    150,
    [450, 200, 0],
  ],
])('%s', (_, entries, dead, won) => {
  const players = entries.map(
    ([hole, total]) =>
      ({ inHand: true, folded: hole === 'folded', total, chips: 0, win: 0 }) as PokerSeat,
  );
  const shown = players.flatMap((player, seat) => {
    const hole = entries[seat][0];
    if (hole === 'folded') return [];
    const cards = [...HOLES[hole].split(' '), ...BOARD].map(cardIndex);
    return [{ seat, player, value: best(cards) }];
  });
  payPots(buildPots(players, dead), shown);
  expect(players.map(({ chips }) => chips)).toEqual(won);
});

test('computer players keep one seat free, and leave with the last human player', () => {
  const { table } = deal([500], { seats: 4 });
  adjustBots(table, 5);
  expect(table.summary()).toMatchObject({ humans: 1, bots: 2 });
  table.sit({ uid: 'b', name: 'N', chips: 500 });
  adjustBots(table, 5);
  expect(table.summary()).toMatchObject({ humans: 2, bots: 1 });
  table.stand('a');
  table.stand('b');
  adjustBots(table, 5);
  expect(table.players()).toEqual([]);
});

test('a tournament table without human players continues until one player has all chips', () => {
  const out: number[] = [];
  const { table, clock } = deal(
    [],
    { tourney: true },
    { onBust: busted => out.push(...busted.map(({ startChips }) => startChips)) },
  );
  table.sit({ uid: 'away', name: 'N', chips: 1000, sitOut: true });
  for (let i = 0; i < 5; i++) table.addBot(null, 1000);
  while (clock.next()) table.cfg.bb += 1;
  expect(table.players().map(({ chips }) => chips)).toEqual([6000]);
  expect(out).toHaveLength(5);
  expect(out.every(chips => chips > 0)).toBe(true);
});

test.each([
  ['holdem', 2],
  ['holdem', 6],
  ['holdem', 10],
  ['draw', 5],
  ['draw', 8],
] as const)(
  'random play of %s at %i seats loses no chips and reveals no hidden cards',
  (variant, seats) => {
    const met = playPokerHands({ variant, seats, hands: 60, seed: seats });
    expect(Object.values(met).every(times => times > 0)).toBe(true);
  },
);

test('settings written as text or left out give valid tables', () => {
  const typed = {
    id: 7,
    name: 'A',
    sb: '25',
    bb: '50',
    minBuy: '1000',
    maxBuy: '5000.9',
    seats: 99,
  };
  expect(pokerTables('draw', { tables: [typed, null], turnSec: '15' }, 8)).toMatchObject([
    { id: '7', sb: 25, bb: 50, minBuy: 1000, maxBuy: 5000, seats: 8, turnMs: 15_000 },
    { sb: 5, bb: 10, minBuy: 200, maxBuy: 1000, seats: 8, variant: 'draw' },
  ]);
});
