// Rules that whist and Filcăi share: following suit, winning a trick and sorting a hand.

/** A card as rank letter and suit letter, for example "Ah". */
type Card = string;

export interface PlayedCard {
  seat: number;
  c: Card;
}

interface TrickTable {
  hands: Card[][];
  /** The cards on the table, in the order in which they were played. */
  trick: PlayedCard[];
  /** Letter of the trump suit; empty if there are no trumps. */
  trump: string;
  /** Whether no player has acted since the cards were dealt. */
  fresh: boolean;
  lastTrick: object | null;
}

export const suit = (card: Card): string => card[1];

/**
 * Returns the cards that the seat may play. It must follow suit, else play a trump, else any card.
 */
export function playable({ hands, trick, trump }: TrickTable, seat: number): Card[] {
  const hand = hands[seat];
  if (trick.length === 0) return [...hand];
  for (const wanted of [suit(trick[0].c), trump]) {
    const cards = hand.filter(card => suit(card) === wanted);
    if (cards.length > 0) return cards;
  }
  return [...hand];
}

/** Returns the error message for an action that the seat may not perform now, else undefined. */
export function playError(
  g: TrickTable,
  seat: number,
  { type, card }: Record<string, unknown>,
  mustTrump: string,
): string | undefined {
  const hand = g.hands[seat];
  if (type !== 'play') return 'Pune o carte.';
  if (typeof card !== 'string' || !hand.includes(card)) return 'Nu ai cartea asta.';
  if (playable(g, seat).includes(card)) return undefined;
  const led = suit(g.trick[0].c);
  return hand.some(other => suit(other) === led)
    ? 'Trebuie să pui din culoarea cerută.'
    : mustTrump;
}

/** Moves a card from the player's hand into the current trick. */
export function playCard(g: TrickTable, seat: number, card: Card): void {
  g.hands[seat].splice(g.hands[seat].indexOf(card), 1);
  g.trick.push({ seat, c: card });
  g.fresh = false;
}

/**
 * Returns the delay before a computer player acts. It is longer after a deal or a finished trick,
 * so that players have time to look at the cards.
 */
export function botDelayMs({ fresh, trick, lastTrick }: TrickTable): number {
  if (fresh) return 2600;
  if (trick.length === 0 && lastTrick) return 1700;
  return 700 + Math.floor(Math.random() * 600);
}

/** Returns the card for which `measure` is lowest. */
export const lowestBy = (cards: Card[], measure: (card: Card) => number): Card =>
  cards.reduce((best, card) => (measure(card) < measure(best) ? card : best));

/**
 * Returns functions that compare and sort the cards of a deck. `ranks` lists its ranks from weakest
 * to strongest.
 */
export function trickOrder(ranks: string, suits: string) {
  const strength = (card: Card): number => ranks.indexOf(card[0]);

  const beats = (card: Card, best: Card, trump: string): boolean =>
    suit(card) === suit(best) ? strength(card) > strength(best) : suit(card) === trump;

  /** Returns the card that wins the trick as it stands. */
  const best = (trick: PlayedCard[], trump: string): PlayedCard =>
    trick.reduce((top, laid) => (beats(laid.c, top.c, trump) ? laid : top));

  return {
    strength,
    beats,
    best,
    winnerOf: (trick: PlayedCard[], trump: string): number => best(trick, trump).seat,
    /** Returns the deck with the `top` highest ranks of each suit, in ascending order. */
    deck: (top = ranks.length): Card[] =>
      [...suits].flatMap(s => [...ranks.slice(-top)].map(rank => rank + s)),
    /** Sorts a hand: trumps first, then the other suits, each from high to low. */
    sort(hand: Card[], trump: string): Card[] {
      const order = (card: Card) =>
        (suit(card) === trump ? -1 : suits.indexOf(suit(card))) * ranks.length - strength(card);
      return hand.sort((a, b) => order(a) - order(b));
    },
  };
}
