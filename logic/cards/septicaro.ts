/*
 * Runs a trick-taking game in which a card of the led value or a seven cuts, and the latest cut
 * holds the trick. `act` passes cards to `play`, which calls `endRoundOfCards` once all seats have
 * added a card. That function either calls `collect` or sets the phase to `decide`, where the
 * leader may cut again or stop. `collect` awards the trick, refills the hands and starts the next
 * trick or ends the match through `result`. These steps share `g.table`, `g.taker` and
 * `g.leadVal`, which describe the current trick.
 */
import { type Rnd, shuffle } from '../base/chance.ts';
import { record, wholeFromText } from '../base/input.ts';
import { type Action, type Game, type GameConfig, type Reply, refuse } from '../match/game.ts';
import { botMove } from './septicaro/computer.ts';
import {
  type Card32,
  cardStr,
  cuts,
  isPoint,
  pointsIn,
  potPts,
  type SepticaRo,
  type SepticaRoAction,
  type SepticaRoEnd,
  type SepticaRoEvent,
  suit,
  teamOf,
  V7,
  V10,
  VA,
  val,
} from './septicaro/rules.ts';
import { TURN_SEC } from './septicaro.facts.ts';

const MAX_TURN_MS = 1000 * TURN_SEC.max;
const HAND = 4;

function newGame({ length: n }: unknown[], rnd: Rnd = Math.random): SepticaRo {
  const deck = shuffle(
    Array.from({ length: 32 }, (_, card) => card),
    rnd,
  );
  return {
    n,
    hands: Array.from({ length: n }, () => deck.splice(0, HAND)),
    deck,
    table: [],
    leader: 0,
    turn: 0,
    taker: 0,
    leadVal: -1,
    phase: 'play',
    won: Array.from({ length: n }, () => []),
    last: null,
    ev: [{ t: 'deal' }],
    over: null,
  };
}

function act(g: SepticaRo, seat: number, action: Action): Reply {
  if (g.over) return refuse('Partida s-a terminat.');
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  const { type, card } = record(action);
  if (type === 'stop') {
    if (g.phase !== 'decide') return refuse('Acum trebuie să pui o carte.');
    g.ev.push({ t: 'stop', seat });
    // In this phase the taker is an opponent of the leader, so collecting now hands the trick to
    // the other side.
    collect(g);
    return { ok: true };
  }
  if (type !== 'play') return refuse('Acțiune necunoscută.');
  // Cards are numbered 0 to 31, so −1 is in no hand and `play` refuses it.
  return play(g, seat, wholeFromText(card) ?? -1);
}

function play(g: SepticaRo, seat: number, card: Card32): Reply {
  const hand = g.hands[seat];
  if (!hand.includes(card)) return refuse('Nu ai această carte.');
  // Outside the decision any card in the hand may be played; there is no duty to follow suit or
  // value.
  if (g.phase === 'decide' && !cuts(card, g.leadVal)) {
    return refuse('Ca să continui trebuie să tai: o carte de aceeași valoare cu prima sau un 7.');
  }

  hand.splice(hand.indexOf(card), 1);
  // This has to be read before the card joins the table, because the first card sets `leadVal` and
  // doesn't count as a cut.
  const first = g.table.length === 0;
  const cut = !first && cuts(card, g.leadVal);
  if (first) g.leadVal = val(card);
  if (first || cut) g.taker = seat;
  g.table.push({ c: card, seat, cut });
  g.phase = 'play';
  g.ev.push({ t: 'play', seat, card, cut, first });
  // A continued trick grows by whole rounds, so with two players this holds at 2, 4, 6 or 8 cards.
  if (g.table.length % g.n === 0) endRoundOfCards(g);
  else g.turn = (seat + 1) % g.n;
  return { ok: true };
}

/**
 * Called when every player has added a card. Ends the trick, unless its leader can still win it
 * back from the opponents.
 */
function endRoundOfCards(g: SepticaRo): void {
  const { leader, taker, n } = g;
  const hand = g.hands[leader];
  // A leader without cards can't continue, so the trick then goes to the taker with no `stop`
  // event.
  if (teamOf(taker, n) === teamOf(leader, n) || hand.length === 0) collect(g);
  else if (hand.some(card => cuts(card, g.leadVal))) {
    g.phase = 'decide';
    g.turn = leader;
  } else {
    g.ev.push({ t: 'stop', seat: leader, auto: true });
    collect(g);
  }
}

function collect(g: SepticaRo): void {
  const { taker: seat, n } = g;
  const cards = g.table.map(({ c }) => c);
  // The points are counted from `g.table`, so this must come before the table is cleared.
  const pts = potPts(g);
  g.won[seat].push(...cards);
  g.last = { seat, cards: cards.map(cardStr), pts };
  g.ev.push({ t: 'take', seat, pts, n: cards.length });
  g.table = [];
  g.leadVal = -1;
  g.phase = 'play';
  // Cards are dealt one per seat, starting with the winner, as long as there is one for everybody.
  // After a trick of two rounds between two players, the loop runs twice and uses four cards.
  while (g.deck.length >= n && g.hands.some(hand => hand.length < HAND)) {
    for (let i = 0; i < n; i++) g.hands[(seat + i) % n].push(g.deck.pop()!);
  }
  // The test follows the refill, since hands that are empty after a trick may just have been
  // filled again.
  if (g.hands.every(hand => hand.length === 0)) {
    g.over = result(g);
    return;
  }
  g.leader = seat;
  g.turn = seat;
}

/** Returns the points that each team has taken so far. */
function points(g: SepticaRo): number[] {
  const sides = [0, 0];
  for (const [seat, cards] of g.won.entries()) sides[teamOf(seat, g.n)] += pointsIn(cards);
  return sides;
}

function result(g: SepticaRo): SepticaRoEnd {
  const sides = points(g);
  const seats = g.won.map((_, seat) => seat);
  const most = Math.max(...sides);
  // Equal sides mean a draw, in which all seats are listed as winners and `winner` is merely seat
  // 0.
  if (sides.every(side => side === most)) {
    const reason = `egalitate ${sides.join('–')}`;
    return { winner: 0, winners: seats, mult: 1, reason, draw: true };
  }
  // With four seats and sides of 5 and 3, seats 0 and 2 win, and `winner` is the lower one.
  const winners = seats.filter(seat => sides[teamOf(seat, g.n)] === most);
  return { winner: winners[0], winners, mult: 1, reason: `${most} puncte din 8` };
}

function view(g: SepticaRo, seat: number) {
  const hand = g.hands[seat];
  // Between tricks `leadVal` is −1, but `cuts` would still accept sevens, so that case needs its
  // own empty list.
  const cutters = g.leadVal < 0 ? [] : (hand ?? []).filter(card => cuts(card, g.leadVal));
  const choice = g.phase === 'decide' ? cutters : [...(hand ?? [])];
  return {
    n: g.n,
    turn: g.turn,
    leader: g.leader,
    taker: g.taker,
    phase: g.phase,
    leadVal: g.leadVal,
    last: g.last,
    teams: g.n === 4,
    deck: g.deck.length,
    table: g.table.map(({ c, seat, cut }) => ({ s: cardStr(c), seat, cut })),
    counts: g.hands.map(hand => hand.length),
    hand: hand?.map(id => ({ id, s: cardStr(id) })) ?? null,
    playable: seat === g.turn && !g.over ? choice : [],
    cutters,
    points: points(g),
    taken: g.won.map(cards => cards.length),
    ...(seat < 0 && g.over && { hands: g.hands.map(hand => hand.map(cardStr)) }),
  };
}

const game: Game<SepticaRo, ReturnType<typeof view>, SepticaRoEvent, SepticaRoAction> = {
  id: 'septicaro',
  minSeats: 2,
  newGame,
  current: g => g.turn,
  act,
  // If the leader's time runs out while deciding, the opponents get the trick.
  auto: (g, seat) => (g.phase === 'decide' ? { type: 'stop' } : botMove(g, seat)),
  bot: botMove,
  over: g => g.over,
  view,
  drain: g => g.ev.splice(0),
  showMs: () => 1750,
  turnMs: (_, { turnMs = MAX_TURN_MS }: GameConfig) => Math.min(turnMs, MAX_TURN_MS),
  botDelay: g => (g.phase === 'decide' ? 900 : 1000),
};

/**
 * Romanian Șeptică for two players or two teams of two. Each ten or ace in a trick is worth a
 * point.
 */
export const SepticaRoEngine = {
  Game: { ...game, collect, points, result },
  suit,
  val,
  cardStr,
  isPoint,
  cuts,
  V7,
  V10,
  VA,
  teamOf,
};
