// What trick games share: following suit, who takes a trick, and how a hand is held.

/** A rank letter, then a suit letter. */
type Card = string;

export interface Laid {
  seat: number;
  c: Card;
}

interface TrickTable {
  hands: Card[][];
  /** The cards on the table, in the order in which they were played. */
  trick: Laid[];
  /** The trump suit's letter; empty without one. */
  trump: string;
  /** From a deal until somebody acts. */
  fresh: boolean;
  lastTrick: object | null;
}

export const suit = (card: Card): string => card[1];

/** Follow suit, else trump, else play anything. */
export function playable({ hands, trick, trump }: TrickTable, seat: number): Card[] {
  const hand = hands[seat];
  if (trick.length === 0) return [...hand];
  for (const wanted of [suit(trick[0].c), trump]) {
    const cards = hand.filter(card => suit(card) === wanted);
    if (cards.length > 0) return cards;
  }
  return [...hand];
}

/** Why the seat may not play this; nothing when it may. */
export function refusal(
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

/** From the hand to the table. */
export function lay(g: TrickTable, seat: number, card: Card): void {
  g.hands[seat].splice(g.hands[seat].indexOf(card), 1);
  g.trick.push({ seat, c: card });
  g.fresh = false;
}

/** New cards and a finished trick want to be looked at before the next card comes. */
export function thinkingMs({ fresh, trick, lastTrick }: TrickTable): number {
  if (fresh) return 2600;
  if (trick.length === 0 && lastTrick) return 1700;
  return 700 + Math.floor(Math.random() * 600);
}

/** The first card for which the measure is lowest. */
export const least = (cards: Card[], measure: (card: Card) => number): Card =>
  cards.reduce((best, card) => (measure(card) < measure(best) ? card : best));

/** The order of cards in a deck whose ranks are given weakest first. */
export function trickOrder(ranks: string, suits: string) {
  const strength = (card: Card): number => ranks.indexOf(card[0]);

  const beats = (card: Card, best: Card, trump: string): boolean =>
    suit(card) === suit(best) ? strength(card) > strength(best) : suit(card) === trump;

  /** The card that takes the trick as it lies. */
  const best = (trick: Laid[], trump: string): Laid =>
    trick.reduce((top, laid) => (beats(laid.c, top.c, trump) ? laid : top));

  return {
    strength,
    beats,
    best,
    winnerOf: (trick: Laid[], trump: string): number => best(trick, trump).seat,
    /** Suit by suit, ranks rising, with the `top` highest ranks. */
    deck: (top = ranks.length): Card[] =>
      [...suits].flatMap(s => [...ranks.slice(-top)].map(rank => rank + s)),
    /** Trumps first, then suit by suit; the highest card of each in front. */
    sort(hand: Card[], trump: string): Card[] {
      const place = (card: Card) =>
        (suit(card) === trump ? -1 : suits.indexOf(suit(card))) * ranks.length - strength(card);
      return hand.sort((a, b) => place(a) - place(b));
    },
  };
}
