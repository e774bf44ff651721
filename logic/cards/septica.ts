/*
 * Keeps a shedding card game in one mutable state object and changes it in response to player
 * actions. `act` checks that the match is still running and that the seat is on turn, then hands
 * over to `stay`, `draw`, `pass` or `play`. A move that ends the turn goes through `advance`,
 * while a playable drawn card leaves the turn with the same seat. Moves append events to `g.ev`,
 * which `drain` empties, and `view` builds the picture of the match for one seat.
 */
import { type CardIndex, cardStr, deck, rank, suit } from '../base/cards.ts';
import { type Rnd, shuffle } from '../base/chance.ts';
import { record, wholeFromText } from '../base/input.ts';
import { type Action, type Game, type GameConfig, type Reply, refuse } from '../match/game.ts';
import { botMove } from './septica/computer.ts';
import {
  isPlus,
  legal,
  playable,
  type Septica,
  type SepticaAction,
  type SepticaEvent,
  special,
  V2,
  V7,
  VA,
  VJ,
} from './septica/rules.ts';
import { TURN_SEC } from './septica.facts.ts';

const MAX_TURN_MS = 1000 * TURN_SEC.max;
const START_CARDS = 5;
/** After this many played cards the match ends, and the player with the fewest cards wins. */
const MAX_TURNS = 500;

const SUITS = ['pică', 'inimă', 'caro', 'treflă'];
const NAMES = ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A'];

/**
 * Hands are dealt from the front of the shuffled list, while the first pile card and later draws
 * come from its end. Of the players' list, only the length counts.
 */
function newGame({ length: n }: unknown[], rnd: Rnd = Math.random): Septica {
  const cards = shuffle(deck(), rnd);
  const hands = Array.from({ length: n }, () => cards.splice(0, START_CARDS));
  // The match must not start with a special card on the pile, so those go to the bottom of the
  // deck.
  while (special(cards[cards.length - 1])) cards.unshift(cards.pop()!);
  const top = cards.pop()!;
  return {
    n,
    deck: cards,
    hands,
    pile: [top],
    top,
    suit: suit(top),
    penalty: 0,
    ace: false,
    turn: 0,
    drawn: null,
    turns: 0,
    ev: [{ t: 'deal', top }],
    over: null,
    rnd,
  };
}

function act(g: Septica, seat: number, action: Action, rnd: Rnd = g.rnd): Reply {
  g.rnd = rnd;
  if (g.over) return refuse('Partida s-a terminat.');
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  const { type, card, suit } = record(action);
  if (type === 'stay') return stay(g, seat);
  // An ace can be answered by `stay`, handled above, or by another ace: `play` gets past this
  // check, and `legal` then accepts nothing but aces.
  if (g.ace && (type === 'draw' || type === 'pass')) {
    return refuse('As! Pune și tu un As sau apasă STAU.');
  }
  if (type === 'draw') return draw(g, seat);
  if (type === 'pass') {
    return g.drawn === null ? refuse('Trage întâi o carte.') : pass(g, seat);
  }
  // Input that yields no whole number becomes −1. As a suit, −1 fails the range test in `play`, so
  // a seven keeps its own suit.
  if (type === 'play') return play(g, seat, wholeFromText(card) ?? -1, wholeFromText(suit) ?? -1);
  return refuse('Acțiune necunoscută.');
}

function stay(g: Septica, seat: number): Reply {
  if (!g.ace) return refuse('Nu ai de ce să stai: e rândul tău.');
  g.ace = false;
  g.ev.push({ t: 'skip', seat });
  return advance(g);
}

function pass(g: Septica, seat: number): Reply {
  g.ev.push({ t: 'pass', seat });
  return advance(g);
}

/**
 * Takes the whole penalty and ends the turn, or takes one card that may still be played. After a
 * two and then a jack, the penalty is 4, so the seat draws four cards and plays none.
 */
function draw(g: Septica, seat: number): Reply {
  if (g.drawn !== null) return refuse('Ai tras deja: pune cartea trasă sau dă mai departe.');
  const hand = g.hands[seat];
  if (g.penalty > 0) {
    const before = hand.length;
    for (let card = 0; card < g.penalty; card++) hand.push(...takeCard(g));
    // Deck and pile can run out midway, so the event reports the cards really drawn instead of
    // `g.penalty`.
    g.ev.push({ t: 'penalty', seat, n: hand.length - before });
    g.penalty = 0;
    return advance(g);
  }
  const [card] = takeCard(g);
  if (card === undefined) return pass(g, seat);
  hand.push(card);
  g.ev.push({ t: 'draw', seat });
  // An unplayable card ends the turn at once, giving a `draw` event and then a `pass` event.
  // Otherwise `g.drawn` restricts the seat to playing this card or passing.
  if (!legal(g, card)) return pass(g, seat);
  g.drawn = card;
  return { ok: true };
}

/**
 * Draws one card, reshuffling the pile if the deck is empty. Returns an empty list if no card is
 * left.
 */
function takeCard(g: Septica): CardIndex[] {
  if (g.deck.length === 0 && g.pile.length > 1) {
    // The top card stays behind because the next move is matched against it: a pile of five gives
    // a new deck of four.
    g.deck = shuffle(g.pile.slice(0, -1), g.rnd);
    g.pile = [g.top];
    g.ev.push({ t: 'reshuffle' });
  }
  return g.deck.splice(-1);
}

function play(g: Septica, seat: number, card: CardIndex, named: number): Reply {
  const hand = g.hands[seat];
  if (!hand.includes(card)) return refuse('Nu ai această carte.');
  if (g.drawn !== null && card !== g.drawn) {
    return refuse('După ce tragi poți pune doar cartea trasă.');
  }
  if (!legal(g, card)) {
    return refuse(
      g.penalty > 0
        ? `Trebuie să tragi ${g.penalty} cărți sau să răspunzi cu 2 / J.`
        : 'Cartea nu se potrivește: aceeași culoare sau aceeași valoare (7 merge oricând).',
    );
  }

  hand.splice(hand.indexOf(card), 1);
  g.pile.push(card);
  g.top = card;
  g.drawn = null;
  g.turns++;
  // A seven played with `named` 2 sets suit 2; other cards ignore `named`.
  g.suit = rank(card) === V7 && named >= 0 && named < 4 ? named : suit(card);
  if (isPlus(card)) g.penalty += 2;
  g.ace = rank(card) === VA;
  const { penalty, ace } = g;
  g.ev.push({ t: 'play', seat, card, suit: g.suit, penalty, ace, left: hand.length });

  // An empty hand is tested before the card limit, so the last card wins even on the 500th play.
  if (hand.length === 0) {
    g.over = { winner: seat, mult: 1, reason: 'primul fără cărți' };
  } else if (g.turns >= MAX_TURNS) byCount(g);
  else advance(g);
  return { ok: true };
}

function advance(g: Septica): Reply {
  g.turn = (g.turn + 1) % g.n;
  g.drawn = null;
  return { ok: true };
}

function byCount(g: Septica): void {
  const counts = g.hands.map(hand => hand.length);
  // `indexOf` finds the first minimum, so the lowest seat wins a tie: counts of 3, 2 and 2 make
  // seat 1 the winner.
  const winner = counts.indexOf(Math.min(...counts));
  g.over = { winner, mult: 1, reason: 'cele mai puține cărți' };
}

function view(g: Septica, seat: number) {
  const onTurn = seat === g.turn && !g.over;
  return {
    n: g.n,
    turn: g.turn,
    suit: g.suit,
    penalty: g.penalty,
    ace: g.ace,
    top: cardStr(g.top),
    topId: g.top,
    deck: g.deck.length,
    pileN: g.pile.length,
    counts: g.hands.map(hand => hand.length),
    hand: g.hands[seat]?.map(id => ({ id, s: cardStr(id) })) ?? null,
    drawn: onTurn ? g.drawn : null,
    playable: onTurn ? playable(g) : [],
    ...(seat < 0 && g.over && { hands: g.hands.map(hand => hand.map(cardStr)) }),
  };
}

const game: Game<Septica, ReturnType<typeof view>, SepticaEvent, SepticaAction> = {
  id: 'septica',
  minSeats: 2,
  newGame,
  current: g => g.turn,
  act,
  auto: botMove,
  bot: botMove,
  over: g => g.over,
  view,
  drain: g => g.ev.splice(0),
  showMs: () => 1200,
  turnMs: (_, { turnMs = MAX_TURN_MS }: GameConfig) => Math.min(turnMs, MAX_TURN_MS),
  botDelay: g => (g.drawn === null ? 1100 : 700),
};

/** Șeptică americană: the first player to get rid of all cards wins. */
export const SepticaEngine = {
  Game: { ...game, advance, byCount },
  legal,
  suit,
  val: rank,
  cardStr,
  special,
  NAMES,
  SUITS,
  V7,
  V2,
  VJ,
  VA,
};
