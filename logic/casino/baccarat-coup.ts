// Baccarat: deals a round, called a coup, and calculates what the bets pay. Cards are numbers from
// 0 to 51, sorted by suit, from ace to king.

export const DECKS = 8;
export const RANKS = 'A23456789TJQK';
const SUITS = 'shdc';

const rank = (card: number): number => card % 13;

/** Formats a card as rank letter and suit letter: "As", "Td". */
export const cardStr = (card: number): string =>
  RANKS[rank(card)] + SUITS[Math.floor(card / 13) % 4];

/** Returns the points of a card: an ace counts 1, tens and face cards count 0. */
export const point = (card: number): number => (rank(card) < 9 ? rank(card) + 1 : 0);

/** Returns the value of a hand, which is the last digit of the sum of its points. */
export const total = (cards: readonly number[]): number =>
  cards.reduce((sum, card) => sum + point(card), 0) % 10;

/**
 * For each total of the banker: the points of the player's third card with which the banker draws
 * one, too.
 */
const BANKER_DRAWS: Record<number, string> = {
  3: '012345679',
  4: '234567',
  5: '4567',
  6: '67',
};

/**
 * Returns whether the banker takes a third card. `third` is the points of the player's third card;
 * it is missing if the player took none.
 */
export function bankerDraws(banker: number, third?: number | null): boolean {
  if (banker <= 2) return true;
  if (third === undefined || third === null) return banker <= 5;
  return BANKER_DRAWS[banker]?.includes(String(third)) ?? false;
}

type Side = 'player' | 'banker';

export interface Coup {
  player: string[];
  banker: string[];
  /** All cards in the order of the deal, each with the prefix "p" for player or "b" for banker. */
  order: string[];
  pt: number;
  bt: number;
  win: Side | 'tie';
  natural: boolean;
  pPair: boolean;
  bPair: boolean;
}

/** Deals one round by the drawing rules. `next` returns the next card of the shoe. */
export function coup(next: () => number): Coup {
  const player = [next(), next()];
  const banker = [next(), next()];
  const order = ['p', 'b', 'p', 'b'].map(
    (side, i) => side + cardStr((side === 'p' ? player : banker)[i >> 1]),
  );
  const draw = (side: 'p' | 'b', hand: number[]): number => {
    const card = next();
    hand.push(card);
    order.push(side + cardStr(card));
    return point(card);
  };
  const isPair = ([first, second]: number[]) => rank(first) === rank(second);

  const natural = total(player) >= 8 || total(banker) >= 8;
  if (!natural) {
    const third = total(player) <= 5 ? draw('p', player) : undefined;
    if (bankerDraws(total(banker), third)) draw('b', banker);
  }
  const [pt, bt] = [total(player), total(banker)];
  return {
    player: player.map(cardStr),
    banker: banker.map(cardStr),
    order,
    pt,
    bt,
    win: pt > bt ? 'player' : bt > pt ? 'banker' : 'tie',
    natural,
    pPair: isPair(player),
    bPair: isPair(banker),
  };
}

/** Credits won for each credit staked. */
export const PAYS = { player: 1, banker: 0.95, tie: 8, pp: 11, bp: 11 };
export type BaccaratBet = keyof typeof PAYS;

export const validBet = (key: string): key is BaccaratBet => Object.hasOwn(PAYS, key);

export const isWon = (key: string, { win, pPair, bPair }: Coup): boolean =>
  key === win || (key === 'pp' && pPair) || (key === 'bp' && bPair);

/**
 * Returns whether the stake of a bet is refunded. On a tie, this applies to bets on player or
 * banker.
 */
export const isReturned = (key: string, { win }: Coup): boolean =>
  win === 'tie' && (key === 'player' || key === 'banker');

/** Returns the payout of one bet, including the stake. */
export function payout(key: string, amount: number, dealt: Coup): number {
  if (isReturned(key, dealt)) return amount;
  if (!validBet(key) || !isWon(key, dealt)) return 0;
  // A floating-point error can make a whole win slightly too small, so add a little before rounding
  // down.
  return amount + Math.floor(amount * PAYS[key] + 1e-6);
}

/**
 * Returns when a card is revealed, in milliseconds after the start of the deal. Third cards are
 * revealed more slowly.
 */
export const revealAt = (i: number): number => (i < 4 ? 300 + 800 * i : 3600 + 1500 * (i - 4));

/** Returns how long the client takes to reveal all cards, in milliseconds. */
export const dealMsFor = ({ order }: Pick<Coup, 'order'>): number => revealAt(order.length) + 600;
