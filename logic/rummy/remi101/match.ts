/*
 * Runs the match on one mutable state object, which `newGame` builds and `act` changes. A turn
 * goes from `draw` to `play`: the player takes a tile, then lays melds or pairs, extends the table
 * and discards. The first player of a hand starts directly in `play`, because dealing already gave
 * that seat an extra tile. When a player gets rid of all tiles, or a draw finds the stacks empty,
 * `endHand` books the scores and either waits in `summary` for a `next` action, which deals again,
 * or finishes the match. Events gather in `ev` until they are drained, and `view` builds what one
 * seat may see.
 */
import { type Rnd, randomInt } from '../../base/chance.ts';
import { record } from '../../base/input.ts';
import { oneOf } from '../../match/facts.ts';
import {
  type Action,
  type Game,
  type GameConfig,
  type MatchPlayer,
  type Outcome,
  type Reply,
  refuse,
} from '../../match/game.ts';
import { type Add, addsOf, groupsOf, tileOf } from '../input.ts';
import { LENGTHS } from '../remi101.facts.ts';
import { without } from '../tiles.ts';
import { turnMs } from '../turn.ts';
import { chooseAction } from './computer.ts';
import { deal, deckN, drawTile } from './deal.ts';
import { meld, OPEN, PAIRS, type PlacedMeld, pair } from './melds.ts';
import { isWild, type Okey } from './okey.ts';
import { type Close, reasonOf, scoresOf } from './scores.ts';

/**
 * How a seat opened in this hand. It decides what the seat may lay later: after 'sets' no pairs,
 * after 'pairs' no melds.
 */
type Opening = 'sets' | 'pairs' | null;

export interface TableMeld extends PlacedMeld {
  id: number;
  owner: number;
}

interface HandResult {
  round: number;
  winner: number | null;
  scores: number[];
}

export interface Remi101 {
  n: number;
  /** Number of hands in the match; `round` is the current one, counted from 1. */
  rounds: number;
  round: number;
  dealer: number;
  totals: number[];
  history: HandResult[];
  /**
   * Dealing doesn't reset this counter, so a meld id isn't reused in a later hand of the match.
   */
  nextMeldId: number;
  ev: Remi101Event[];
  over: Outcome | null;
  rnd: Rnd;

  hands: number[][];
  /** Stacks of tiles to draw. The top tile of a stack is the last in its list. */
  stacks: number[][];
  indicator: number;
  okey: Okey;
  /** The discard pile of each seat. */
  discards: number[][];
  opened: Opening[];
  /** Penalty points of each seat in this hand. */
  pen: number[];
  table: TableMeld[];
  /**
   * The seat that may act. During `summary` it is the next dealer, who alone can send `next`.
   */
  turn: number;
  phase: 'draw' | 'play' | 'summary' | 'done';
  /**
   * The discard that the current player took. In this turn, the player must use it in a meld or put
   * it back.
   */
  took: number | null;
  first: number;
  /** Number of turns completed in this hand. */
  turns: number;
  lastRound:
    | (HandResult & { reason: string; hands: number[][]; indicator: number; totals: number[] })
    | null;
}

export type Remi101Event =
  | { t: 'deal'; round: number; first: number; indicator: number }
  | { t: 'take'; seat: number; from: number; tile: number }
  | { t: 'draw'; seat: number; left: number }
  | { t: 'untake'; seat: number }
  | { t: 'penalty'; seat: number; pts: number; why: string }
  | {
      t: 'play';
      seat: number;
      melds: number;
      pairs: number;
      adds: number;
      discard: number;
      /**
       * Set only in the turn in which the seat opens; null in later turns, unlike `opened` in the
       * state.
       */
      opened: Opening;
      pts: number;
    }
  | ({ t: 'round'; totals: number[]; reason: string } & HandResult);

export type Remi101Action =
  | { type: 'draw'; from: 'deck' | 'discard' }
  | { type: 'untake' }
  | { type: 'play'; melds: number[][]; pairs: number[][]; adds: Add[]; discard: number }
  | { type: 'next' };

export type Remi101View = ReturnType<typeof view>;

const SUMMARY_MS = 9000;
const PENALTY = 101;
const DONE: Reply = { ok: true };

/**
 * The cast covers the fields that `deal` fills in, such as `hands`, `okey` and `phase`, so the
 * state is complete only after that call. `deal` in turn reads `n`, `dealer`, `round` and `ev`,
 * which must be set before it.
 */
function newGame(
  players: MatchPlayer[],
  rnd: Rnd = Math.random,
  { points }: GameConfig = {},
): Remi101 {
  const n = players.length;
  const g = {
    n,
    rounds: oneOf(points, LENGTHS),
    round: 1,
    dealer: randomInt(n, rnd),
    totals: players.map(() => 0),
    history: [],
    nextMeldId: 1,
    ev: [],
    over: null,
    rnd,
  } as unknown as Remi101;
  deal(g, rnd);
  return g;
}

/**
 * Applies one action for a seat. A refusal leaves the state as it was.
 */
function act(g: Remi101, seat: number, sent: Action, rnd: Rnd = g.rnd): Reply {
  const action = record(sent);
  if (g.over) return refuse('Partida s-a terminat.');
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  if (g.phase === 'summary') {
    if (action.type !== 'next') return refuse('Mâna s-a terminat.');
    // Both counters must move before dealing: `deal` reports `round` in its event and lets the
    // seat after `dealer` begin.
    g.round++;
    g.dealer = (g.dealer + 1) % g.n;
    deal(g, rnd);
    return DONE;
  }
  if (action.type === 'draw') return draw(g, action.from === 'discard');
  if (action.type === 'untake') return untake(g);
  if (action.type === 'play') return play(g, action);
  return refuse('Acțiune necunoscută.');
}

/**
 * Adding `n` keeps the result from being negative: with 4 players, seat 0 gets (0 - 1 + 4) % 4 =
 * 3.
 */
const previousSeat = ({ turn, n }: Remi101): number => (turn - 1 + n) % n;

/**
 * If the stacks turn out to be empty, `drawNext` has already ended the hand and set the phase, so
 * this must return without switching to `play`.
 */
function draw(g: Remi101, discarded: boolean): Reply {
  if (g.phase !== 'draw') return refuse('Ai tras deja. Așază sau aruncă o piatră.');
  const seat = g.turn;
  if (discarded) {
    const from = previousSeat(g);
    const tile = g.discards[from].pop();
    if (tile === undefined) return refuse('Jucătorul dinaintea ta n-a aruncat nimic încă.');
    g.hands[seat].push(tile);
    g.took = tile;
    g.ev.push({ t: 'take', seat, from, tile });
  } else if (!drawNext(g)) return DONE;
  else g.ev.push({ t: 'draw', seat, left: deckN(g) });
  g.phase = 'play';
  return DONE;
}

/**
 * Draws a tile for the current player. If none is left, ends the hand without a winner and returns
 * false.
 */
function drawNext(g: Remi101): boolean {
  const tile = drawTile(g);
  g.took = null;
  if (tile === undefined) endHand(g, null);
  else g.hands[g.turn].push(tile);
  return tile !== undefined;
}

/**
 * Puts the taken discard back on top of the pile it came from and draws from the stacks instead.
 * The phase stays `play`, so the player can't take the discard again in this turn. With empty
 * stacks this ends the hand, and no `untake` event is sent.
 */
function untake(g: Remi101): Reply {
  const { took, turn: seat } = g;
  if (g.phase !== 'play' || took === null) {
    return refuse('Nu ai luat nicio piatră din cele aruncate.');
  }
  g.hands[seat] = without(g.hands[seat], [took]);
  g.discards[previousSeat(g)].push(took);
  if (drawNext(g)) g.ev.push({ t: 'untake', seat });
  return DONE;
}

interface Turn {
  melds: number[][];
  pairs: number[][];
  adds: Add[];
  discard: number;
}

/**
 * Checks the whole turn before changing anything, so that a refused turn leaves hand and table
 * intact. Missing lists are accepted and count as empty, but a list of another type throws.
 */
function play(g: Remi101, action: Record<string, unknown>): Reply {
  if (g.phase !== 'play') return refuse('Trage întâi o piatră.');
  for (const lists of [action.melds, action.pairs, action.adds]) {
    if (lists && !Array.isArray(lists)) throw new TypeError('A turn has lists of tiles');
  }
  const turn: Turn = {
    melds: groupsOf(action.melds),
    pairs: groupsOf(action.pairs),
    adds: addsOf(action.adds),
    discard: tileOf(action.discard),
  };
  const { melds, pairs, adds, discard } = turn;
  const seat = g.turn;
  const hand = g.hands[seat];
  const used = [...melds, ...pairs, ...adds.map(({ tiles }) => tiles)].flat();
  // The later steps rely on these checks: each meld is known to be valid, which permits the
  // non-null assertion below, and no tile is used twice.
  const error = wrongTiles(hand, used, discard) ?? wrongMelds(g, turn);
  if (error) return refuse(error);

  const pts = melds.reduce((sum, tiles) => sum + (meld(tiles, g.okey)?.pts ?? 0), 0);
  const opening = g.opened[seat] ? null : openingOf(turn);
  // Closing means using all tiles but the discard, for example 14 of 15. It lifts the minimum for
  // opening: two runs 10-11-12-13 are worth 46 each, and their 92 points are enough only when
  // closing.
  const out = used.length === hand.length - 1;
  if (opening === 'sets' && pts < OPEN && !out) {
    return refuse(`Deschiderea trebuie să aibă cel puțin ${OPEN} de puncte (ai ${pts}).`);
  }
  if (opening === 'pairs' && pairs.length < PAIRS && !out) {
    const needs = `Deschiderea cu perechi cere cel puțin ${PAIRS} perechi`;
    return refuse(`${needs} (ai ${pairs.length}).`);
  }
  // The state after this turn, so a player may open and add to melds on the table at once. It
  // stays null if an unopened player just discards.
  const opened = g.opened[seat] ?? opening;
  if (adds.length > 0 && !opened) {
    return refuse('Poți lipi la formațiile de pe masă doar după ce ai deschis.');
  }
  // Searches only melds that lay on the table before this turn, as the new ones get their ids
  // later.
  const table = layOff(g, adds);
  if (typeof table === 'string') return refuse(table);
  if (g.took !== null && !used.includes(g.took)) {
    return refuse(
      opened
        ? 'Piatra luată din aruncate trebuie folosită într-o formație chiar acum.'
        : 'Piatra luată din aruncate trebuie să intre în deschidere (sau o pui înapoi).',
    );
  }

  const newMelds: PlacedMeld[] = [
    ...melds.map(tiles => {
      const { kind, order } = meld(tiles, g.okey)!;
      return { kind, tiles: order };
    }),
    ...pairs.map(tiles => ({ kind: 'pair' as const, tiles })),
  ];
  g.table = [...table, ...newMelds.map(each => ({ id: g.nextMeldId++, owner: seat, ...each }))];
  g.opened[seat] = opened;
  g.hands[seat] = without(hand, [...used, discard]);
  // Must follow the update of the table, so that a discard fitting a meld laid in this very turn
  // is fined too, and precede the change of turn, because the fine goes to `g.turn`. A closing
  // discard costs nothing.
  if (!out) penaliseDiscard(g, discard);
  g.discards[seat].push(discard);
  const counts = { melds: melds.length, pairs: pairs.length, adds: adds.length };
  g.ev.push({ t: 'play', seat, ...counts, discard, opened: opening, pts });
  g.turns++;
  if (out) {
    const alone = g.opened.every((each, i) => i === seat || !each);
    // True for a player who opens with melds and closes in the same turn, before anyone else has
    // opened and within the first round of turns. `turns` already includes this one: with 4
    // players, the fourth turn still counts (4 <= 4).
    const atOnce = opening === 'sets' && alone && g.turns <= g.n;
    endHand(g, { seat, wild: isWild(discard, g.okey), atOnce });
  } else {
    g.turn = (seat + 1) % g.n;
    g.phase = 'draw';
    g.took = null;
  }
  return DONE;
}

/**
 * Having both melds and pairs can't occur here for an unopened seat, since `wrongMelds` has
 * refused that mixture.
 */
const openingOf = ({ melds, pairs }: Turn): Opening =>
  melds.length > 0 ? 'sets' : pairs.length > 0 ? 'pairs' : null;

function wrongTiles(hand: number[], used: number[], discard: number): string | undefined {
  // Comparing with the first index rejects a tile listed twice: in [5, 9, 5] the last 5 has index
  // 2, but `indexOf` gives 0.
  if (!used.every((tile, i) => hand.includes(tile) && used.indexOf(tile) === i)) {
    return 'Piatră invalidă.';
  }
  const free = hand.includes(discard) && !used.includes(discard);
  return free ? undefined : 'Alege piatra pe care o arunci.';
}

function wrongMelds({ opened, turn, okey }: Remi101, { melds, pairs }: Turn): string | undefined {
  const own = opened[turn];
  if (!own && melds.length > 0 && pairs.length > 0) {
    return `Deschiderea se face ori cu formații (${OPEN} puncte), ori cu perechi (minimum ${PAIRS}), nu amestecat.`;
  }
  if (own === 'sets' && pairs.length > 0) {
    return 'Ai deschis cu formații: nu mai poți pune perechi.';
  }
  if (own === 'pairs' && melds.length > 0) {
    return 'Ai deschis cu perechi: poți pune doar perechi și poți lipi la formațiile de pe masă.';
  }
  const bad = melds.find(tiles => !meld(tiles, okey));
  if (bad) return `Formație greșită (${bad.length} pietre care nu se potrivesc).`;
  if (pairs.some(tiles => !pair(tiles, okey))) {
    return 'Pereche greșită: trebuie două pietre identice (sau o piatră și jokerul).';
  }
  return undefined;
}

/**
 * Returns the table with the tiles added to its melds one after the other, or the error message if
 * they don't fit.
 */
function layOff({ table, okey }: Remi101, adds: Add[]): TableMeld[] | string {
  // Copies of the melds take the changes, and their `tiles` lists are replaced rather than
  // extended, so an error halfway leaves `g.table` untouched. Several additions to the same meld
  // build on each other.
  const grown = table.map(each => ({ ...each }));
  for (const { meld: id, tiles } of adds) {
    const target = grown.find(each => each.id === id);
    if (!target) return 'Formația de pe masă nu mai există.';
    if (target.kind === 'pair') return 'La perechi nu se lipește nimic.';
    const found = meld([...target.tiles, ...tiles], okey);
    if (!found) return 'Pietrele nu se potrivesc la acea formație.';
    target.kind = found.kind;
    target.tiles = found.order;
  }
  return grown;
}

/** Fines the player for discarding a wild tile, or a tile that fits into a meld on the table. */
function penaliseDiscard(g: Remi101, discard: number): void {
  const fitting = (each: PlacedMeld) =>
    each.kind !== 'pair' && meld([...each.tiles, discard], g.okey);
  const wild = isWild(discard, g.okey);
  if (!wild && !g.table.some(fitting)) return;
  const why = wild ? 'a aruncat jokerul' : 'a aruncat o piatră care se putea lipi pe masă';
  g.pen[g.turn] += PENALTY;
  g.ev.push({ t: 'penalty', seat: g.turn, pts: PENALTY, why });
}

/**
 * Books the result of a hand; `close` is null when the stacks ran out. `totals` is replaced by a
 * new list rather than changed in place, so `lastRound` and the event can share it.
 */
function endHand(g: Remi101, close: Close | null): void {
  const scores = scoresOf(g, close);
  g.totals = g.totals.map((total, seat) => total + scores[seat]);
  const { round, totals, indicator } = g;
  const result = { round, winner: close?.seat ?? null, scores };
  const reason = reasonOf(g, close);
  const hands = g.hands.map(hand => [...hand]);
  g.lastRound = { ...result, reason, hands, indicator, totals };
  g.history.push(result);
  g.ev.push({ t: 'round', ...result, totals, reason });
  g.took = null;
  if (round < g.rounds) {
    g.phase = 'summary';
    // This seat becomes dealer when it sends `next`.
    g.turn = (g.dealer + 1) % g.n;
  } else {
    g.phase = 'done';
    g.over = outcome(g);
  }
}

/**
 * The lowest total wins. With totals 120, 85 and 85, seats 1 and 2 share the win and `winner` is
 * 1, the first of them. It is a draw only if all seats are level.
 */
function outcome({ totals, rounds, n }: Remi101): Outcome {
  const lowest = Math.min(...totals);
  const winners = totals.flatMap((total, seat) => (total === lowest ? [seat] : []));
  const [winner] = winners;
  if (winners.length === n) {
    return { winner, winners, draw: true, mult: 1, reason: 'egalitate la puncte' };
  }
  const hands = `${rounds} ${rounds === 1 ? 'mână' : 'mâini'}`;
  const reason = `cele mai puține puncte după ${hands} (${lowest})`;
  return { winner, ...(winners.length > 1 && { winners }), mult: 1, reason };
}

/**
 * A negative seat is a spectator, who gets no hand but sees all hands once the match is over.
 * Stacks are given as sizes only, to keep their tiles hidden, and lists from the running hand are
 * copied so that later moves don't alter a view.
 */
function view(g: Remi101, seat: number) {
  const { n, round, rounds, totals, dealer, first, turn, phase, indicator, okey, over } = g;
  const racks = () => g.hands.map(hand => [...hand]);
  return {
    n,
    round,
    rounds,
    totals: [...totals],
    pen: [...g.pen],
    dealer,
    first,
    turn,
    phase,
    indicator,
    okey: { ...okey },
    stacks: g.stacks.map(stack => stack.length),
    deck: deckN(g),
    discards: g.discards.map(pile => ({
      top: pile.at(-1) ?? null,
      n: pile.length,
      last3: pile.slice(-3),
    })),
    counts: g.hands.map(hand => hand.length),
    opened: [...g.opened],
    table: g.table.map(each => ({ ...each, tiles: [...each.tiles] })),
    took: seat === turn ? g.took : null,
    hand: seat >= 0 ? [...(g.hands[seat] ?? [])] : null,
    ...(seat < 0 && over && { hands: racks() }),
    lastRound: g.lastRound,
    history: [...g.history],
    open: OPEN,
    pairsMin: PAIRS,
  };
}

/**
 * Delay per phase. The one for `summary` is shorter than `SUMMARY_MS`, so a computer player deals
 * on before that time is up.
 */
const BOT_MS = { summary: 7000, draw: 800, play: 1500, done: 0 };

export const game: Game<Remi101, Remi101View, Remi101Event, Remi101Action> = {
  id: 'remi101',
  minSeats: 2,
  newGame,
  current: ({ phase, turn }) => (phase === 'done' ? -1 : turn),
  turnMs: ({ phase }, cfg) => (phase === 'summary' ? SUMMARY_MS : turnMs(phase, cfg)),
  botDelay: ({ phase }) => BOT_MS[phase],
  act,
  auto: chooseAction,
  bot: chooseAction,
  over: ({ over }) => over,
  view,
  // Empties the list in place and returns what it held, so each event is handed out once.
  drain: g => g.ev.splice(0),
};
