/*
 * Runs a whist match as a state object that is changed in place. `newGame` sets up what lasts for
 * the match and `deal` adds what belongs to one hand; `act` then checks each request and passes it
 * to `bid` or `play`. The last card of a hand leads to `endHand`, which scores it and either deals
 * again or sets `result`. Every step also appends to `ev`, which `drain` hands over and empties,
 * while `view` shows a seat only its own cards.
 */
import { RANKS, SUITS } from '../base/cards.ts';
import { type Rnd, randomInt, shuffle } from '../base/chance.ts';
import { numberOf, record } from '../base/input.ts';
import {
  type Action,
  type Game,
  type GameConfig,
  type Outcome,
  type Reply,
  refuse,
} from '../match/game.ts';
import { botDelayMs, playable, playCard, playError, suit } from './tricks.ts';
import { botBid, botCard, estimate } from './whist/computer.ts';
import {
  deckFor,
  forbidden,
  order,
  sequence,
  type Whist,
  type WhistAction,
  type WhistEvent,
  type WhistRow,
} from './whist/rules.ts';

const BONUS = 10;
/**
 * A player who makes this many exact bids in a row gets `BONUS` extra points; this many missed bids
 * in a row cost as much. Hands of one card don't count.
 */
const STREAK = 5;

function newGame(
  { length: n }: unknown[],
  rnd: Rnd = Math.random,
  { short }: GameConfig = {},
): Whist {
  const match = {
    n,
    seq: sequence(n, Boolean(short)),
    hand: 0,
    firstDealer: randomInt(n, rnd),
    score: Array<number>(n).fill(0),
    streak: Array<number>(n).fill(0),
    hist: [],
    ev: [],
    result: null,
  };
  return deal(match, rnd);
}

/**
 * The part of the state that outlives a hand. `deal` sets every other field again.
 */
type Match = Pick<
  Whist,
  'n' | 'seq' | 'hand' | 'firstDealer' | 'score' | 'streak' | 'hist' | 'ev' | 'result'
>;

/**
 * Writes the new hand into `match` itself and returns the same object. `endHand` relies on this:
 * it ignores the result, and its caller's `g` already holds the next hand.
 */
function deal(match: Match, rnd: Rnd): Whist {
  const { n, hand } = match;
  const k = match.seq[hand];
  const dealer = (match.firstDealer + hand) % n;
  const cards = shuffle(deckFor(n), rnd);
  // The first card after the dealt ones sets the trump suit. With three players and seven cards
  // each, that is index 21 of 24. Hands of eight use up the deck, so there is no such card and
  // both `trumpCard` and `trump` are empty.
  const trumpCard = cards[n * k] ?? '';
  const trump = trumpCard && suit(trumpCard);
  const g: Whist = Object.assign(match, {
    k,
    dealer,
    hands: match.score.map((_, seat) => order.sort(cards.slice(seat * k, (seat + 1) * k), trump)),
    trumpCard,
    trump,
    phase: 'bid' as const,
    turn: (dealer + 1) % n,
    bids: Array<null>(n).fill(null),
    taken: Array<number>(n).fill(0),
    trick: [],
    lastTrick: null,
    fresh: true,
  });
  g.ev.push({ t: 'deal', hand, k, dealer, trump: trumpCard });
  return g;
}

function act(g: Whist, seat: number, action: Action, rnd: Rnd = Math.random): Reply {
  if (g.result) return refuse('Partida s-a terminat.');
  // Also guards the later steps, which index hands and bids by `seat` without checking it.
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  const request = record(action);
  if (g.phase === 'bid') return bid(g, seat, request);
  // `playError` accepts only a string that is in the seat's hand, which is what makes the cast of
  // `request.card` below valid.
  const error = playError(g, seat, request, 'N-ai culoarea cerută: trebuie să pui atu.');
  if (error) return refuse(error);
  play(g, seat, request.card as string, rnd);
  return { ok: true };
}

function bid(g: Whist, seat: number, request: Record<string, unknown>): Reply {
  if (request.type !== 'bid') return refuse('Întâi licitezi câte mâini iei.');
  // An empty string would be read as a bid of 0, so it is rejected.
  const n = request.n === '' ? Number.NaN : Math.floor(numberOf(request.n));
  // Written as a negation so that `NaN` is refused too: both of its comparisons are false.
  if (!(n >= 0 && n <= g.k)) return refuse(`Licitează între 0 și ${g.k}.`);
  if (n === forbidden(g)) {
    return refuse(`Ești ultimul: nu poți licita ${n} (totalul ar fi egal cu numărul de cărți).`);
  }
  g.bids[seat] = n;
  g.fresh = false;
  g.ev.push({ t: 'bid', seat, n });
  // The dealer bids last, so the next seat then leads the first trick.
  g.turn = (seat + 1) % g.n;
  if (seat === g.dealer) {
    g.phase = 'play';
    g.ev.push({ t: 'play_start' });
  }
  return { ok: true };
}

function play(g: Whist, seat: number, card: string, rnd: Rnd): void {
  // Must come before `playCard`, because `first` is true only while the trick is still empty.
  g.ev.push({ t: 'play', seat, card, first: g.trick.length === 0 });
  playCard(g, seat, card);
  g.turn = (seat + 1) % g.n;
  if (g.trick.length < g.n) return;

  const cards = g.trick;
  const winner = order.winnerOf(cards, g.trump);
  g.taken[winner]++;
  g.lastTrick = { cards, winner };
  // Assigns a new array instead of emptying the old one, which `lastTrick` and the event below
  // still refer to.
  g.trick = [];
  g.turn = winner;
  g.ev.push({ t: 'trick', seat: winner, cards });
  // Every seat has played one card per trick, so if the winner's hand is empty, all hands are.
  if (g.hands[winner].length === 0) endHand(g, rnd);
}

function endHand(g: Whist, rnd: Rnd): void {
  const bids = g.bids.map(bid => bid ?? 0);
  const pts = bids.map((bid, seat) => {
    const off = Math.abs(bid - g.taken[seat]);
    return off === 0 ? 5 + bid : -off;
  });
  // The sign of the points tells exact from missed: an exact bid gives at least 5, a missed one at
  // most -1.
  const bonus = pts.map((points, seat) => (g.k > 1 ? streakBonus(g, seat, points > 0) : 0));
  for (const [seat, points] of pts.entries()) g.score[seat] += points + bonus[seat];
  const { k, trumpCard, dealer, taken } = g;
  const row: WhistRow = { k, trump: trumpCard, dealer, bids, taken: [...taken], pts, bonus };
  // The row is stored and announced before `deal`, which replaces the bids, tricks and trump card
  // of this hand.
  g.hist.push(row);
  g.ev.push({ t: 'handEnd', hand: g.hand, row });
  g.hand++;
  if (g.hand < g.seq.length) {
    deal(g, rnd);
    return;
  }
  const best = Math.max(...g.score);
  const winners = g.score.flatMap((score, seat) => (score === best ? seat : []));
  g.result = { winners, reason: `${best} puncte` };
  // No seat has this number, so nobody is on turn any more.
  g.turn = -1;
}

/**
 * Updates the seat's streak of exact or missed bids and returns the bonus, or the penalty, if the
 * streak is complete.
 */
function streakBonus({ streak }: Whist, seat: number, exact: boolean): number {
  const step = exact ? 1 : -1;
  // The sign of a streak is its kind. A missed bid at -4 gives -4 * -1 > 0 and goes on to -5; at 0
  // or 3 it starts again at -1.
  streak[seat] = streak[seat] * step > 0 ? streak[seat] + step : step;
  if (Math.abs(streak[seat]) < STREAK) return 0;
  streak[seat] = 0;
  return step * BONUS;
}

function over({ result, n }: Whist): Outcome | null {
  if (!result) return null;
  const { winners, reason } = result;
  const [winner] = winners;
  // Only a tie of all players is a draw. If some of them tie, `winners` lists them and `winner` is
  // the one with the lowest seat.
  if (winners.length === n) return { winner, winners, draw: true, mult: 1, reason: 'egalitate' };
  return { winner, mult: 1, reason, ...(winners.length > 1 && { winners }) };
}

function view(g: Whist, seat: number) {
  // The check of `result` matters for spectators: they view as seat -1, which equals `turn` once
  // the match is over.
  const onTurn = !g.result && g.turn === seat;
  return {
    n: g.n,
    seq: [...g.seq],
    hand: g.hand,
    k: g.k,
    dealer: g.dealer,
    trump: g.trump,
    trumpCard: g.trumpCard,
    phase: g.phase,
    turn: g.turn,
    bids: [...g.bids],
    taken: [...g.taken],
    score: [...g.score],
    streak: [...g.streak],
    trick: [...g.trick],
    lastTrick: g.lastTrick,
    counts: g.hands.map(hand => hand.length),
    hist: [...g.hist],
    ended: g.result !== null,
    cards: [...(g.hands[seat] ?? [])],
    forbidden: onTurn ? forbidden(g) : -1,
    playable: onTurn && g.phase === 'play' ? playable(g, seat) : [],
  };
}

export type WhistView = ReturnType<typeof view>;

const card = (g: Whist, seat: number): WhistAction => ({ type: 'play', card: botCard(g, seat) });

const game: Game<Whist, WhistView, WhistEvent, WhistAction> = {
  id: 'whist',
  minSeats: 3,
  newGame,
  current: g => g.turn,
  act,
  // Bids 0, or 1 if 0 is forbidden. Both are within range, as every hand has at least one card.
  auto: (g, seat) =>
    g.phase === 'bid' ? { type: 'bid', n: forbidden(g) === 0 ? 1 : 0 } : card(g, seat),
  bot: (g, seat) => (g.phase === 'bid' ? { type: 'bid', n: botBid(g, seat) } : card(g, seat)),
  over,
  view,
  drain: g => g.ev.splice(0),
  showMs: () => 2000,
  botDelay: botDelayMs,
};

/**
 * Romanian whist for three to six players: each bids a number of tricks and must take exactly that
 * many.
 */
export const WhistEngine = {
  Game: game,
  deckFor,
  sequence,
  playable,
  winnerOf: order.winnerOf,
  forbidden,
  estimate,
  botBid,
  botCard,
  RANKS,
  SUITS,
};
