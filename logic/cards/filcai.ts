import { type Rnd, randomInt, shuffle } from '../base/chance.ts';
import { numberOf, record } from '../base/input.ts';
import { oneOf } from '../match/facts.ts';
import { type Action, type Game, type GameConfig, type Reply, refuse } from '../match/game.ts';
import { botCard } from './filcai/computer.ts';
import {
  type Filcai,
  type FilcaiAction,
  type FilcaiEvent,
  type FilcaiRow,
  type HungarianCard,
  order,
  PTS,
  pts,
  RANKS,
  SUITS,
  team,
  trickPoints,
} from './filcai/rules.ts';
import { LENGTHS } from './filcai.facts.ts';
import { botDelayMs, playable, playCard, playError, suit } from './tricks.ts';

const SEATS = 4;
/** Extra points for taking the last trick of a round. */
const LAST_TRICK_POINTS = 10;
/**
 * If the losing team has fewer card points than this, the round counts double; if it took no trick,
 * triple.
 */
const DOUBLE_BELOW = 33;

function newGame(_: unknown, rnd: Rnd = Math.random, { points }: GameConfig = {}): Filcai {
  const match: Match = {
    n: SEATS,
    target: oneOf(numberOf(points), LENGTHS),
    round: 0,
    dealer: randomInt(SEATS, rnd),
    score: [0, 0],
    hist: [],
    ev: [],
    result: null,
  };
  return deal(match, rnd);
}

type Match = Pick<Filcai, 'n' | 'target' | 'round' | 'dealer' | 'score' | 'hist' | 'ev' | 'result'>;

/**
 * Deals the next round card by card. The last card, which the dealer gets, is shown and sets the
 * trump suit.
 */
function deal(match: Match, rnd: Rnd): Filcai {
  const { dealer, round } = match;
  const cards = shuffle(order.deck(), rnd);
  const trumpCard = cards[cards.length - 1];
  const trump = suit(trumpCard);
  const first = (dealer + 1) % SEATS;
  const dealtTo = (seat: number) => cards.filter((_, at) => (first + at) % SEATS === seat);
  const g: Filcai = Object.assign(match, {
    hands: [0, 1, 2, 3].map(seat => order.sort(dealtTo(seat), trump)),
    trumpCard,
    trump,
    turn: first,
    trick: [],
    lastTrick: null,
    fresh: true,
    taken: [0, 0],
    tricks: [0, 0],
  });
  g.ev.push({ t: 'deal', round, dealer, trump: trumpCard });
  return g;
}

function act(g: Filcai, seat: number, action: Action, rnd: Rnd = Math.random): Reply {
  if (g.result) return refuse('Partida s-a terminat.');
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  const request = record(action);
  const error = playError(g, seat, request, 'N-ai culoarea cerută: trebuie să tai cu atu.');
  if (error) return refuse(error);
  play(g, seat, request.card as HungarianCard, rnd);
  return { ok: true };
}

function play(g: Filcai, seat: number, card: HungarianCard, rnd: Rnd): void {
  g.ev.push({ t: 'play', seat, card, first: g.trick.length === 0 });
  playCard(g, seat, card);
  g.turn = (seat + 1) % SEATS;
  if (g.trick.length < SEATS) return;

  const cards = g.trick;
  const winner = order.winnerOf(cards, g.trump);
  const last = g.hands[winner].length === 0;
  const points = trickPoints(cards) + (last ? LAST_TRICK_POINTS : 0);
  g.taken[team(winner)] += points;
  g.tricks[team(winner)]++;
  g.lastTrick = { cards, winner, pts: points };
  g.trick = [];
  g.turn = winner;
  g.ev.push({ t: 'trick', seat: winner, cards, pts: points, last });
  if (last) endRound(g, rnd);
}

function endRound(g: Filcai, rnd: Rnd): void {
  const [a, b] = g.taken;
  const win = a === b ? -1 : Number(b > a);
  const gp = win < 0 ? 0 : gamePoints(g, 1 - win);
  if (win >= 0) g.score[win] += gp;
  const row: FilcaiRow = {
    round: g.round,
    trump: g.trumpCard,
    dealer: g.dealer,
    taken: [...g.taken],
    tricks: [...g.tricks],
    win,
    gp,
    score: [...g.score],
  };
  g.hist.push(row);
  g.ev.push({ t: 'roundEnd', row });
  g.round++;
  if (win >= 0 && g.score[win] >= g.target) {
    const reason = `${g.score[win]} – ${g.score[1 - win]}`;
    g.result = { team: win, winners: [0, 1, 2, 3].filter(seat => team(seat) === win), reason };
    g.turn = -1;
    return;
  }
  g.dealer = (g.dealer + 1) % SEATS;
  deal(g, rnd);
}

function gamePoints({ tricks, taken }: Filcai, loser: number): number {
  if (tricks[loser] === 0) return 3;
  return taken[loser] < DOUBLE_BELOW ? 2 : 1;
}

function view(g: Filcai, seat: number) {
  return {
    n: g.n,
    target: g.target,
    round: g.round,
    dealer: g.dealer,
    trump: g.trump,
    trumpCard: g.trumpCard,
    turn: g.turn,
    taken: [...g.taken],
    tricks: [...g.tricks],
    score: [...g.score],
    trick: [...g.trick],
    lastTrick: g.lastTrick,
    counts: g.hands.map(hand => hand.length),
    hist: [...g.hist],
    ended: g.result !== null,
    cards: [...(g.hands[seat] ?? [])],
    playable: !g.result && g.turn === seat ? playable(g, seat) : [],
  };
}

export type FilcaiView = ReturnType<typeof view>;

const move = (g: Filcai, seat: number): FilcaiAction => ({ type: 'play', card: botCard(g, seat) });

const game: Game<Filcai, FilcaiView, FilcaiEvent, FilcaiAction> = {
  id: 'filcai',
  minSeats: SEATS,
  newGame,
  current: g => g.turn,
  act,
  auto: move,
  bot: move,
  over: ({ result }) =>
    result && {
      winner: result.team,
      winners: result.winners,
      mult: 1,
      reason: result.reason,
    },
  view,
  drain: g => g.ev.splice(0),
  showMs: () => 2600,
  botDelay: botDelayMs,
};

/**
 * Filcăi: a trick-taking game for two teams of two with Hungarian cards. The team with more card
 * points wins the round.
 */
export const FilcaiEngine = {
  Game: game,
  deck: () => order.deck(),
  playable,
  winnerOf: order.winnerOf,
  botCard,
  team,
  pts,
  RANKS,
  SUITS,
  PTS,
};
