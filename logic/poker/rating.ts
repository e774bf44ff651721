import { type CardIndex, type CardText, cardIndex, rank, suit } from '../base/cards.ts';

// Rates and names poker hands, and recommends which cards to exchange. A score combines the hand's
// category and its deciding ranks in one number, so that two hands can be compared with `>`.

export const CAT = [
  'Carte mare',
  'Pereche',
  'Două perechi',
  'Trei de un fel',
  'Chintă',
  'Culoare',
  'Full House',
  'Careu',
  'Chintă de culoare',
];

export interface HandValue {
  /** Higher is better, equal is a tie. */
  score: number;
  /** Category of the hand, from 0 (high card) to 8 (straight flush). */
  cat: number;
  /** The deciding ranks, most important first: 0 is the two, 12 the ace. */
  ks: number[];
  /** The five cards of the hand, if it was chosen from more than five. */
  cards?: CardIndex[];
}

const ACE = 12;
const FIVE = 3;

const pack = (cat: number, a = 0, b = 0, c = 0, d = 0, e = 0): number =>
  ((((cat * 13 + a) * 13 + b) * 13 + c) * 13 + d) * 13 + e;

/** Rates a hand of exactly five cards. */
export function eval5(cards: readonly CardIndex[]): HandValue {
  const ranks = cards.map(rank).sort((a, b) => b - a);
  const count = (of: number) => ranks.filter(other => other === of).length;
  const groups = [...new Set(ranks)].sort((a, b) => count(b) - count(a) || b - a);
  const shape = groups.map(count).join('');
  const flush = cards.every(card => suit(card) === suit(cards[0]));
  const wheel = ranks.join() === '12,3,2,1,0'; // the ace counts low in this one straight
  const straight = groups.length === 5 && (wheel || ranks[0] - ranks[4] === 4);
  const top = [wheel ? FIVE : ranks[0]];

  const rated = (cat: number, ks: number[]): HandValue => ({ score: pack(cat, ...ks), cat, ks });
  if (straight && flush) return rated(8, top);
  if (shape === '41') return rated(7, groups);
  if (shape === '32') return rated(6, groups);
  if (flush) return rated(5, ranks);
  if (straight) return rated(4, top);
  return rated(['11111', '2111', '221', '311'].indexOf(shape), groups);
}

// Positions of the cards to leave out when the best five of six or seven are chosen. If several
// choices give equal hands, the earlier choice is preferred.
const OUT_OF_6 = [0, 1, 2, 3, 4, 5].map(a => [a]);
const OUT_OF_7 = [0, 1, 2, 3, 4, 5].flatMap(a =>
  Array.from({ length: 6 - a }, (_, more) => [a, a + 1 + more]),
);

/** Returns the best hand of five, six or seven cards. Its cards keep their order. */
export function best(cards: readonly CardIndex[]): HandValue {
  if (cards.length === 5) return { ...eval5(cards), cards: [...cards] };
  const score = fastScore(cards, cards.length);
  for (const out of cards.length === 6 ? OUT_OF_6 : OUT_OF_7) {
    const five = cards.filter((_, index) => !out.includes(index));
    if (fastScore(five, 5) === score) return { ...eval5(five), cards: five };
  }
  throw new Error(`No poker hand among ${cards.length} cards`);
}

const name = (of: number): string => '2 3 4 5 6 7 8 9 10 J Q K A'.split(' ')[of];

/** Returns the name of the hand, as shown to players. */
export function handName({ cat, ks: [a, b] }: Pick<HandValue, 'cat' | 'ks'>): string {
  const [first, second] = [name(a), name(b)];
  return [
    `Carte mare ${first}`,
    `Pereche de ${first}`,
    `Două perechi: ${first} și ${second}`,
    `Trei de ${first}`,
    `Chintă până la ${first}`,
    `Culoare cu ${first}`,
    `Full House: ${first} peste ${second}`,
    `Careu de ${first}`,
    a === ACE ? 'Chintă roială' : `Chintă de culoare până la ${first}`,
  ][cat];
}

/**
 * Returns the name of a player's hand, which consists of two cards, or of five to seven with the
 * board.
 */
export function describe(texts: readonly CardText[]): string {
  if (texts.length < 2) return '';
  const cards = texts.map(cardIndex);
  if (cards.length > 2) return handName(best(cards));
  const [a, b] = cards.map(rank);
  return handName({ cat: a === b ? 1 : 0, ks: [Math.max(a, b)] });
}

// `fastScore` works with one bit per card: spades and hearts in `LOW`, diamonds and clubs in
// `HIGH`, 13 bits per suit. `SUITED` counts the cards of each suit in four bits.
const LOW = Int32Array.from({ length: 52 }, (_, card) => (card < 26 ? 1 << card : 0));
const HIGH = Int32Array.from({ length: 52 }, (_, card) => (card < 26 ? 0 : 1 << (card - 26)));
const SUITED = Int32Array.from({ length: 52 }, (_, card) => 1 << (4 * suit(card)));
const RANK_BITS = 0x1fff;

const highest = (ranks: number): number => 31 - Math.clz32(ranks);

/** Returns the highest rank of the best straight among these ranks, or −1 if there is none. */
function straightTop(ranks: number): number {
  const line = (ranks << 1) | (ranks >> ACE); // the ace also stands below the two
  return highest(line & (line << 1) & (line << 2) & (line << 3) & (line << 4)) - 1;
}

/** Appends the `count` highest ranks to an incomplete score. */
function withHighest(digits: number, ranks: number, count: number): number {
  let score = digits;
  let left = ranks;
  for (let i = 0; i < count; i++) {
    const top = highest(left);
    left &= ~(1 << top);
    score = score * 13 + top;
  }
  return score;
}

/**
 * Returns the score of the best hand among the first `n` cards (5 to 7). Much faster than `best`,
 * because it doesn't compare combinations of cards.
 */
export function fastScore(cards: ArrayLike<CardIndex>, n: number): number {
  let low = 0;
  let high = 0;
  let suited = 0;
  for (let index = 0; index < n; index++) {
    const card = cards[index];
    low |= LOW[card];
    high |= HIGH[card];
    suited += SUITED[card];
  }
  const s = low & RANK_BITS;
  const h = low >> 13;
  const d = high & RANK_BITS;
  const c = high >> 13;

  // Adding 3 to a suit's count sets the highest of its four bits if there are five cards or more.
  const full = (suited + 0x3333) & 0x8888;
  let flush = 0;
  if (full) {
    flush = full & 0x8 ? s : full & 0x80 ? h : full & 0x800 ? d : c;
    const top = straightTop(flush);
    if (top >= 0) return pack(8, top);
  }

  const all = s | h | d | c;
  const twice = (s & h) | (d & c) | ((s | h) & (d | c));
  if (!twice) {
    if (flush) return withHighest(5, flush, 5);
    const top = straightTop(all);
    return top >= 0 ? pack(4, top) : withHighest(0, all, 5);
  }

  const quad = s & h & d & c;
  if (quad) {
    const four = highest(quad);
    return pack(7, four, highest(all & ~(1 << four)));
  }
  const thrice = (s & h & (d | c)) | (d & c & (s | h));
  const three = highest(thrice);
  if (thrice) {
    const pair = twice & ~(1 << three);
    if (pair) return pack(6, three, highest(pair));
  }
  if (flush) return withHighest(5, flush, 5);
  const top = straightTop(all);
  if (top >= 0) return pack(4, top);
  if (thrice) return withHighest(3 * 13 + three, all & ~(1 << three), 2) * 13 * 13;

  const pair = highest(twice);
  const second = twice & ~(1 << pair);
  if (!second) return withHighest(13 + pair, all & ~(1 << pair), 3) * 13;
  const lower = highest(second);
  return pack(2, pair, lower, highest(all & ~(1 << pair) & ~(1 << lower)));
}

/**
 * Returns the positions of the cards that a careful player exchanges; none if the hand is good
 * enough.
 */
export function planDraw(hand: readonly CardIndex[]): number[] {
  // Use `fastScore` instead of the slower `eval5`: a computer player calls this function hundreds
  // of times for one decision.
  const category = Math.floor(fastScore(hand, 5) / 13 ** 5);
  if (category >= 4) return [];
  const ranks = hand.map(rank);
  const indexes = [0, 1, 2, 3, 4];
  if (category > 0)
    return indexes.filter(index => ranks.indexOf(ranks[index]) === ranks.lastIndexOf(ranks[index]));

  const suits = hand.map(suit);
  const main = suits[0] === suits[1] || suits[0] === suits[2] ? suits[0] : suits[1];
  const strangers = indexes.filter(index => suits[index] !== main);
  if (strangers.length === 1) return strangers;

  const byRank = indexes.sort((a, b) => ranks[b] - ranks[a]);
  const [high, second, third, fourth, low] = byRank.map(index => ranks[index]);
  if (second - low === 3) return [byRank[0]];
  if (high - fourth === 3) return [byRank[4]];
  if (high === ACE && third === 2) return [byRank[1]];
  return byRank.slice(high === ACE ? 1 : 2);
}
