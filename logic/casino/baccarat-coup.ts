// The cards of one coup and what the bets on it pay. Cards are numbers from 0 to 51, by suit from
// ace to king.

export const DECKS = 8;
export const RANKS = 'A23456789TJQK';
const SUITS = 'shdc';

const rank = (card: number): number => card % 13;

/** Rank letter and suit letter: "As", "Td". */
export const cardStr = (card: number): string =>
  RANKS[rank(card)] + SUITS[Math.floor(card / 13) % 4];

/** Aces count one, tens and faces nothing. */
export const point = (card: number): number => (rank(card) < 9 ? rank(card) + 1 : 0);

/** Only the last digit of the sum counts. */
export const total = (cards: readonly number[]): number =>
  cards.reduce((sum, card) => sum + point(card), 0) % 10;

/** The player's third cards, by their points, on which the banker draws; by the banker's total. */
const BANKER_DRAWS: Record<number, string> = {
  3: '012345679',
  4: '234567',
  5: '4567',
  6: '67',
};

/** Whether the banker takes a third card; `third` is missing when the player stood. */
export function bankerDraws(banker: number, third?: number | null): boolean {
  if (banker <= 2) return true;
  if (third === undefined || third === null) return banker <= 5;
  return BANKER_DRAWS[banker]?.includes(String(third)) ?? false;
}

type Side = 'player' | 'banker';

export interface Coup {
  player: string[];
  banker: string[];
  /** Every card as it is laid: "p" or "b", then the card. */
  order: string[];
  pt: number;
  bt: number;
  win: Side | 'tie';
  natural: boolean;
  pPair: boolean;
  bPair: boolean;
}

/** Deals one coup by the drawing rules; `next` gives the next card of the shoe. */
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

/** A tie is no loss for those who bet on a side. */
export const isReturned = (key: string, { win }: Coup): boolean =>
  win === 'tie' && (key === 'player' || key === 'banker');

/** What comes back for one bet, the stake included. */
export function payout(key: string, amount: number, dealt: Coup): number {
  if (isReturned(key, dealt)) return amount;
  if (!validBet(key) || !isWon(key, dealt)) return 0;
  // A gain that is whole may come out a hair below it in binary fractions.
  return amount + Math.floor(amount * PAYS[key] + 1e-6);
}

/** When a card leaves the shoe, counted from the deal's beginning. Third cards take their time. */
export const revealAt = (i: number): number => (i < 4 ? 300 + 800 * i : 3600 + 1500 * (i - 4));

/** How long the screens take to lay the cards open. */
export const dealMsFor = ({ order }: Pick<Coup, 'order'>): number => revealAt(order.length) + 600;
