// The roulette wheels, and the numbers that each bet covers. 37 stands for the double zero of the
// American wheel.

export type Colour = 'green' | 'red' | 'black';
export type Variant = 'eu' | 'us';

const DOUBLE_ZERO = 37;

export const REDS = [1, 3, 5, 7, 9, 12, 14, 16, 18, 19, 21, 23, 25, 27, 30, 32, 34, 36];

export const color = (n: number): Colour => {
  if (n === 0 || n === DOUBLE_ZERO) return 'green';
  return REDS.includes(n) ? 'red' : 'black';
};

export const label = (n: number): string => (n === DOUBLE_ZERO ? '00' : String(n));

export const WHEEL = [
  0, 32, 15, 19, 4, 21, 2, 25, 17, 34, 6, 27, 13, 36, 11, 30, 8, 23, 10, 5, 24, 16, 33, 1, 20, 14,
  31, 9, 22, 18, 29, 7, 28, 12, 35, 3, 26,
];

export const WHEEL_US = [
  0, 28, 9, 26, 30, 11, 7, 20, 32, 17, 5, 22, 34, 15, 3, 24, 36, 13, 1, 37, 27, 10, 25, 29, 12, 8,
  19, 31, 18, 6, 21, 33, 16, 4, 23, 35, 14, 2,
];

interface BetInfo {
  nums: number[];
  /** Credits won per credit bet, not counting the returned stake. */
  pay: number;
}

/**
 * Returns how many credits a bet on this many numbers wins per credit. The calculation ignores the
 * zeros, which gives the house its advantage.
 */
export const payOn = (numbers: number): number => Math.floor(36 / numbers) - 1;
const betOn = (nums: number[]): BetInfo => ({ nums, pay: payOn(nums.length) });

const NUMBERS = Array.from({ length: 36 }, (_, i) => i + 1);
/** Returns the number's row on the board. Row 0 (1, 4, …, 34) is nearest to the player. */
const row = (n: number): number => (n - 1) % 3;
const run = (from: number, length: number): number[] => Array.from({ length }, (_, i) => from + i);

function commonBets(): Map<string, BetInfo> {
  const bets = new Map<string, BetInfo>();
  const add = (key: string, nums: number[]) => bets.set(key, betOn(nums));
  // For splits, trios and corners, clients may list the numbers in any order.
  const anyOrder = (type: string, nums: number[]) => {
    for (const order of permutations(nums)) add(`${type}:${order.join('-')}`, nums);
  };
  const all = (key: string, covers: (n: number) => boolean) => add(key, NUMBERS.filter(covers));

  add('red', REDS);
  all('black', n => !REDS.includes(n));
  all('even', n => n % 2 === 0);
  all('odd', n => n % 2 === 1);
  add('low', run(1, 18));
  add('high', run(19, 18));
  for (const third of [1, 2, 3]) {
    add(`dz:${third}`, run(12 * third - 11, 12));
    all(`cl:${third}`, n => row(n) === third - 1);
  }
  add('n:0', [0]);
  for (const n of NUMBERS) {
    add(`n:${n}`, [n]);
    if (n + 3 <= 36) anyOrder('sp', [n, n + 3]);
    if (row(n) < 2) anyOrder('sp', [n, n + 1]);
    if (row(n) === 0) add(`st:${n}`, run(n, 3));
    if (row(n) === 0 && n <= 31) add(`li:${n}`, run(n, 6));
    if (row(n) < 2 && n + 4 <= 36) anyOrder('co', [n, n + 1, n + 3, n + 4]);
  }
  return bets;
}

function permutations(nums: number[]): number[][] {
  if (nums.length < 2) return [nums];
  return nums.flatMap(first =>
    permutations(nums.filter(n => n !== first)).map(rest => [first, ...rest]),
  );
}

const european = commonBets();
for (const n of [1, 2, 3])
  for (const pair of permutations([0, n])) european.set(`sp:${pair.join('-')}`, betOn([0, n]));
for (const trio of [
  [0, 1, 2],
  [0, 2, 3],
])
  for (const order of permutations(trio)) european.set(`tr:${order.join('-')}`, betOn(trio));

/**
 * On the American board, clients must list the numbers of bets that include a zero in a fixed
 * order.
 */
const american = commonBets();
american.set('n:37', betOn([37]));
american.set('fb:0', betOn([0, 37, 1, 2, 3]));
for (const key of ['sp:0-37', 'sp:0-1', 'sp:0-2', 'sp:37-2', 'sp:37-3'])
  american.set(key, betOn(numbersIn(key)));
for (const key of ['tr:0-1-2', 'tr:0-37-2', 'tr:37-2-3']) american.set(key, betOn(numbersIn(key)));

function numbersIn(key: string): number[] {
  return key.slice(3).split('-').map(Number);
}

/** Returns the numbers and the payout of a bet, or null if this wheel doesn't offer it. */
export const betInfo = (key: string, us = false): BetInfo | null =>
  (us ? american : european).get(key) ?? null;

interface AnnouncedBet {
  name: string;
  alt: string;
  /** The bets and the number of chips to place on each. */
  chips: [key: string, units: number][];
}

/** Returns how many chips an announced bet needs. */
export const unitsOf = ({ chips }: AnnouncedBet): number =>
  chips.reduce((sum, [, units]) => sum + units, 0);

/** Announced bets: predefined bets on numbers that are neighbours on the European wheel. */
export const ANNOUNCED_BETS: Record<string, AnnouncedBet> = {
  tiers: {
    name: 'Seria mică',
    alt: 'Tiers du cylindre',
    chips: [
      ['sp:5-8', 1],
      ['sp:10-11', 1],
      ['sp:13-16', 1],
      ['sp:23-24', 1],
      ['sp:27-30', 1],
      ['sp:33-36', 1],
    ],
  },
  voisins: {
    name: 'Vecinii lui zero',
    alt: 'Voisins du zéro',
    chips: [
      ['tr:0-2-3', 2],
      ['sp:4-7', 1],
      ['sp:12-15', 1],
      ['sp:18-21', 1],
      ['sp:19-22', 1],
      ['co:25-26-28-29', 2],
      ['sp:32-35', 1],
    ],
  },
  orphelins: {
    name: 'Orfanii',
    alt: 'Orphelins',
    chips: [
      ['n:1', 1],
      ['sp:6-9', 1],
      ['sp:14-17', 1],
      ['sp:17-20', 1],
      ['sp:31-34', 1],
    ],
  },
};
