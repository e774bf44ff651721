/*
 * Runs a match of a two-player trick game by changing one `S66` object in place. `act` checks the
 * turn and passes the action to `swap`, `close` or `play`; the second card of a trick leads on to
 * `endTrick`, and a decided hand to `endHand`, which either sets the result or deals again into
 * the same object. The steps append events to `ev`, which `drain` hands over and empties. What is
 * allowed is decided by the functions in the rules module, while `view` limits what a seat gets to
 * see.
 */
import { type CardText, SUITS } from '../base/cards.ts';
import { type Rnd, randomInt, shuffle } from '../base/chance.ts';
import { numberOf, record } from '../base/input.ts';
import { oneOf } from '../match/facts.ts';
import {
  type Action,
  type Game,
  type GameConfig,
  type Outcome,
  type Reply,
  refuse,
} from '../match/game.ts';
import { botMove, timeoutMove } from './s66/computer.ts';
import {
  beats,
  canClose,
  canSwap,
  DECK,
  GOAL,
  HALF,
  legal,
  lowestTrump,
  marriagePoints,
  marriages,
  partner,
  rank,
  type S66,
  type S66Action,
  type S66Event,
  type S66Hand,
  strict,
  suit,
  VAL,
  val,
} from './s66/rules.ts';
import { LENGTHS } from './s66.facts.ts';

/**
 * Sets up only what lasts for the whole match and leaves the rest to `deal`. The hand number
 * starts at 0 because `deal` adds one.
 */
function newGame(_: unknown, rnd: Rnd = Math.random, { points }: GameConfig = {}): S66 {
  const g = {
    score: [0, 0],
    target: oneOf(numberOf(points), LENGTHS),
    dealer: randomInt(2, rnd),
    hand: 0,
    result: null,
    ev: [],
    lastHand: null,
  };
  return deal(g, rnd);
}

/**
 * The fields that outlive a hand. `deal` replaces the others, so a new field that must survive a
 * deal belongs here.
 */
type Match = Pick<S66, 'score' | 'target' | 'dealer' | 'hand' | 'result' | 'ev' | 'lastHand'>;

/**
 * Fills the given object itself rather than a copy, so `endHand` can ignore the return value and
 * callers keep a valid reference. `ev` isn't cleared, which lets the end of one hand and the next
 * deal be drained together.
 */
function deal(match: Match, rnd: Rnd): S66 {
  const cards = shuffle(DECK, rnd);
  const first = 1 - match.dealer;
  const hands: CardText[][] = [[], []];
  // Two rounds of three cards give each player six, starting with the opponent of the dealer.
  for (const seat of [first, match.dealer, first, match.dealer]) {
    for (let i = 0; i < 3; i++) hands[seat].push(cards.pop()!);
  }
  // Goes to the end of the talon, since cards are drawn from the front and the turned-up trump
  // must be drawn last.
  const turned = cards.pop()!;
  const g: S66 = Object.assign(match, {
    hands,
    talon: [...cards, turned],
    trump: suit(turned),
    closed: -1,
    closedAt: null,
    table: [],
    lead: first,
    turn: first,
    pts: [0, 0],
    tricks: [0, 0],
    pend: [0, 0],
    married: [],
    mar: [[], []],
    taken: [[], []],
    lastTrick: null,
    hand: match.hand + 1,
    fresh: true,
  });
  sortHands(g);
  g.ev.push({ t: 'deal', hand: g.hand, dealer: g.dealer, trump: turned });
  return g;
}

function sortHands(g: S66): void {
  // Suits are ten apart and ranks differ by at most five, so suits never mix. Trumps come last,
  // and high cards come first within a suit: the ace of trumps gets 40 - 5 = 35 and the nine 40.
  const order = (card: CardText) =>
    (suit(card) === g.trump ? 4 : SUITS.indexOf(suit(card))) * 10 - rank(card);
  for (const hand of g.hands) hand.sort((a, b) => order(a) - order(b));
}

/**
 * Refuses before anything is changed, so a refused action leaves the state and the event queue as
 * they were.
 */
function act(g: S66, seat: number, action: Action, rnd: Rnd = Math.random): Reply {
  if (g.result) return refuse('Partida s-a terminat.');
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  const { type, card } = record(action);
  if (type === 'swap') return swap(g, seat);
  if (type === 'close') return close(g, seat);
  if (type !== 'play') return refuse('Acțiune necunoscută.');
  // A card that isn't a string ends up refused by `play` as one that the player doesn't have.
  return play(g, seat, typeof card === 'string' ? card : '', rnd);
}

function swap(g: S66, seat: number): Reply {
  if (!canSwap(g, seat)) return refuse('Acum nu poți schimba atuul.');
  const nine = lowestTrump(g);
  // The turned-up card is the last one, so taking it and adding the nine keeps the length of the
  // talon and the drawing order. The turn doesn't move: the player still has to lead.
  const got = g.talon.pop()!;
  g.talon.push(nine);
  g.hands[seat] = g.hands[seat].map(card => (card === nine ? got : card));
  sortHands(g);
  g.fresh = false;
  g.ev.push({ t: 'swap', seat, got });
  return { ok: true };
}

function close(g: S66, seat: number): Reply {
  if (!canClose(g, seat)) return refuse('Acum nu poți închide talonul.');
  g.closed = seat;
  // Copies the arrays, because `endTrick` later changes the originals in place, while `gamePoints`
  // needs the tricks at the moment of closing.
  g.closedAt = { tricks: [...g.tricks], pts: [...g.pts] };
  g.fresh = false;
  g.ev.push({ t: 'close', seat });
  return { ok: true };
}

function play(g: S66, seat: number, card: CardText, rnd: Rnd): Reply {
  const hand = g.hands[seat];
  if (!hand.includes(card)) return refuse('Nu ai cartea asta.');
  if (!legal(g, seat).includes(card)) {
    // `legal` allows the whole hand when the table is empty, so a card that was led is there
    // whenever this is reached.
    return refuse(
      hand.some(other => suit(other) === suit(g.table[0].c))
        ? 'Talonul e închis: răspunde la culoare și ia levata dacă poți.'
        : 'Talonul e închis: n-ai culoarea, trebuie să tai cu atu.',
    );
  }

  g.fresh = false;
  // Must run before the card leaves the hand, as `marriages` looks for both king and queen there.
  // Only the player who leads can announce.
  if (g.table.length === 0 && partner(card) && marriages(g, seat).includes(suit(card))) {
    announceMarriage(g, seat, suit(card));
    // The hand can end on the announcement alone. The card then stays in the hand and no trick is
    // started.
    if (reached(g, seat)) return endHand(g, seat, '66', rnd);
  }
  hand.splice(hand.indexOf(card), 1);
  g.table.push({ seat, c: card });
  g.lastTrick = null;
  g.ev.push({ t: 'play', seat, c: card });
  if (g.table.length === 2) return endTrick(g, rnd);
  g.turn = 1 - seat;
  return { ok: true };
}

/**
 * Marriage points count at once if the seat has taken a trick. Otherwise they wait in `pend` until
 * `endTrick` adds them, and are lost if the seat takes none in this hand.
 */
function announceMarriage(g: S66, seat: number, s: string): void {
  const p = marriagePoints(s, g.trump);
  const counted = g.tricks[seat] > 0;
  g.married.push(s);
  g.mar[seat].push(s);
  (counted ? g.pts : g.pend)[seat] += p;
  g.ev.push({ t: 'marriage', seat, suit: s, p, counted });
}

function endTrick(g: S66, rnd: Rnd): Reply {
  // The trick and its event keep this array, so the table is later replaced by a new one instead
  // of being emptied.
  const cards = g.table;
  const [led, answer] = cards;
  const { seat: winner } = beats(answer.c, led.c, g.trump) ? answer : led;
  const p = val(led.c) + val(answer.c);
  g.pts[winner] += p + g.pend[winner];
  g.pend[winner] = 0;
  g.tricks[winner]++;
  g.taken[winner].push(led.c, answer.c);
  g.lastTrick = { cards, winner, p };
  g.table = [];
  g.ev.push({ t: 'trick', winner, p, cards });

  if (g.closed < 0 && g.talon.length > 0) {
    // The winner draws first. When two cards are left, the loser therefore gets the turned-up
    // trump.
    const drawn = g.talon.splice(0, 2);
    for (const [i, card] of drawn.entries()) g.hands[i === 0 ? winner : 1 - winner].push(card);
    sortHands(g);
    g.ev.push({ t: 'draw', first: winner, n: drawn.length, left: g.talon.length });
  }
  // Set before `endHand` is called, because that may deal the next hand and choose its leader in
  // the same object.
  g.lead = winner;
  g.turn = winner;
  // Only the winner's points have changed, so the other seat needs no check. Testing for 66 before
  // empty hands lets a player who closed still win with the last trick.
  if (reached(g, winner)) return endHand(g, winner, '66', rnd);
  if (g.hands.every(hand => hand.length === 0)) return endHand(g, winner, 'last', rnd);
  return { ok: true };
}

const reached = (g: S66, seat: number): boolean => g.tricks[seat] > 0 && g.pts[seat] >= GOAL;

function endHand(g: S66, best: number, why: '66' | 'last', rnd: Rnd): Reply {
  // A player who closed the talon must reach 66. Otherwise the opponent wins, whoever takes the
  // last trick.
  const winner = why === 'last' && g.closed >= 0 ? 1 - g.closed : best;
  // With an open talon the last trick is worth one game point, even if the loser has taken no
  // trick.
  const gp = why === 'last' && g.closed < 0 ? 1 : gamePoints(g, winner);
  g.score[winner] += gp;
  // Has to be recorded before the next deal resets points and tricks. The score is copied because
  // it is added to in place.
  const lastHand: S66Hand = {
    winner,
    gp,
    why,
    pts: [...g.pts],
    tricks: [...g.tricks],
    closed: g.closed,
    score: [...g.score],
    hand: g.hand,
  };
  g.lastHand = lastHand;
  g.ev.push({ t: 'handEnd', ...lastHand });
  if (g.score[winner] >= g.target) {
    const reason =
      g.target > 1
        ? `a ajuns primul la ${g.target} puncte (${g.score.join('–')})`
        : 'a câștigat mâna';
    g.result = { winner, reason };
  } else {
    g.dealer = 1 - g.dealer;
    deal(g, rnd);
  }
  return { ok: true };
}

/**
 * A loser who closed the talon costs at least two game points, or three if the winner had no trick
 * at that time. For example, a player who closes and stops at 51 points gives a base of 1, which
 * is raised to 2.
 */
function gamePoints(g: S66, winner: number): number {
  const loser = 1 - winner;
  const points = g.tricks[loser] === 0 ? 3 : g.pts[loser] < HALF ? 2 : 1;
  if (g.closed !== loser) return points;
  return Math.max(points, g.closedAt?.tricks[winner] === 0 ? 3 : 2);
}

function over(g: S66): Outcome | null {
  return g.result && { ...g.result, mult: 1 };
}

/**
 * Builds the state as seen by seat `me`, with the other cards masked. A number that is no seat,
 * such as -1, sees no cards and gets no legal moves. Only the viewer's own waiting marriage points
 * are included.
 */
function view(g: S66, me: number) {
  const onTurn = !g.result && g.turn === me;
  return {
    hands: g.hands.map((hand, seat) => (seat === me ? [...hand] : hand.map(() => '??'))),
    n: g.hands.map(hand => hand.length),
    talonN: g.talon.length,
    trumpCard: g.talon.at(-1) ?? null,
    trump: g.trump,
    closed: g.closed,
    lead: g.lead,
    turn: g.turn,
    target: g.target,
    hand: g.hand,
    dealer: g.dealer,
    lastTrick: g.lastTrick,
    lastHand: g.lastHand,
    table: [...g.table],
    pts: [...g.pts],
    tricks: [...g.tricks],
    score: [...g.score],
    mar: g.mar.map(suits => [...suits]),
    pend: g.pend[me] ?? 0,
    strict: strict(g),
    legal: onTurn ? legal(g, me) : [],
    canSwap: canSwap(g, me),
    canClose: canClose(g, me),
    marriages: onTurn && g.table.length === 0 ? marriages(g, me) : [],
  };
}

const game: Game<S66, ReturnType<typeof view>, S66Event, S66Action> = {
  id: 's66',
  minSeats: 2,
  newGame,
  current: g => (g.result ? -1 : g.turn),
  act,
  auto: timeoutMove,
  bot: botMove,
  over,
  view,
  drain: g => g.ev.splice(0),
  showMs: () => 3200,
  // Waits longest after a deal and 1500 before leading to a new trick while the last one is still
  // shown. `play` clears `lastTrick`, so an answer gets the shorter, partly random delay.
  botDelay: g => {
    if (g.fresh) return 3200;
    return g.table.length === 0 && g.lastTrick ? 1500 : 800 + randomInt(600, Math.random);
  },
};

/** Sixty-six: a trick-taking game for two players, in which the talon may be closed. */
export const S66Engine = { Game: game, DECK, VAL, legal, beats, val, suit };
