import type { Rnd } from '../../base/chance.ts';
import { whole } from '../../base/input.ts';
import {
  type Action,
  type Game,
  type MatchPlayer,
  type Outcome,
  type Reply,
  refuse,
} from '../../match/game.ts';
import { type Add, addsOf, groupsOf, tileOf } from '../input.ts';
import { shuffled, without } from '../tiles.ts';
import { turnMs } from '../turn.ts';
import { chooseAction } from './computer.ts';
import { handPts, MIN_OPEN, meld } from './melds.ts';
import { bestPlan } from './plan.ts';
import { partition } from './split.ts';

// Players put melds on the table, and the first empty rack wins. In the variant "tabla", nothing is
// put on the table: a player closes with the whole rack at once. In "cob", players may take any
// discard together with all newer ones. "ro" has the usual rules but its own page.

export type Variant = 'remi' | 'tabla' | 'cob' | 'ro';

interface TableMeld {
  id: number;
  owner: number;
  tiles: number[];
}

export interface Remi {
  n: number;
  /** Tiles left to draw; the next one is at the end of the list. */
  deck: number[];
  hands: number[][];
  opened: boolean[];
  table: TableMeld[];
  /** The discards, oldest first. */
  discard: number[];
  turn: number;
  phase: 'draw' | 'play';
  /**
   * The discard that the current player took. In this turn, the player must use it in a meld or put
   * it back.
   */
  took: number | null;
  /** All discards taken in this turn. */
  taken: number[] | null;
  nextMeldId: number;
  ev: RemiEvent[];
  over: Outcome | null;
  closed: { seat: number; melds: number[][] } | null;
}

export type RemiEvent =
  | { t: 'deal'; first: number }
  | { t: 'draw' | 'untake'; seat: number }
  | { t: 'take'; seat: number; tile: number; n: number }
  | {
      t: 'play';
      seat: number;
      melds: number;
      adds: number;
      discard: number;
      opened: boolean;
      pts: number;
    }
  | { t: 'close'; seat: number; discard: number; melds: number[][] };

export type RemiAction =
  | { type: 'draw'; from: 'deck' | 'discard'; idx?: number }
  | { type: 'untake' }
  | { type: 'play'; melds: number[][]; adds: Add[]; discard: number }
  | { type: 'close'; discard: number };

export interface RemiGame extends Game<Remi, RemiView, RemiEvent, RemiAction> {
  variant: Variant;
  byPoints(g: Pick<Remi, 'hands'>, reason: string): Outcome;
}

const IDS: Record<Variant, string> = {
  remi: 'remi',
  tabla: 'remi_tabla',
  cob: 'remi_cob',
  ro: 'remiro',
};
const DONE: Reply = { ok: true };

const inRow = (tiles: number[]): number[] => meld(tiles)?.order ?? tiles;

export function remiGame(variant: Variant): RemiGame {
  const tabla = variant === 'tabla';
  const cob = variant === 'cob';

  function act(g: Remi, seat: number, action: Action): Reply {
    if (g.over) return refuse('Partida s-a terminat.');
    if (seat !== g.turn) return refuse('Nu e rândul tău.');
    if (action.type === 'draw') return draw(g, action);
    if (action.type === 'untake') return untake(g);
    if (action.type === 'close' && tabla) return close(g, tileOf(action.discard));
    if (action.type === 'play') return play(g, action);
    return refuse('Acțiune necunoscută.');
  }

  function draw(g: Remi, { from, idx }: Action): Reply {
    if (g.phase !== 'draw') return refuse('Ai tras deja. Așază sau aruncă o piesă.');
    if (from !== 'discard') {
      if (!drawTile(g)) return DONE;
      g.ev.push({ t: 'draw', seat: g.turn });
      g.phase = 'play';
      return DONE;
    }
    if (g.discard.length === 0) return refuse('Nu e nicio piesă aruncată.');
    const top = g.discard.length - 1;
    const at = cob && idx !== undefined && idx !== null ? whole(indexOrTile(idx), 0, top) : top;
    if (at === undefined) return refuse('Piesă aruncată invalidă.');

    const taken = g.discard.splice(at);
    g.hands[g.turn].push(...taken);
    g.taken = taken;
    g.took = tabla ? null : taken[0];
    g.phase = 'play';
    g.ev.push({ t: 'take', seat: g.turn, tile: taken[0], n: taken.length });
    return DONE;
  }

  /** Draws a tile for the current player. If none is left, ends the match and returns false. */
  function drawTile(g: Remi): boolean {
    const tile = g.deck.pop();
    g.took = null;
    g.taken = null;
    if (tile === undefined) g.over = byPoints(g, 'deck');
    else g.hands[g.turn].push(tile);
    return tile !== undefined;
  }

  function untake(g: Remi): Reply {
    const { taken } = g;
    if (g.phase !== 'play' || g.took === null || !taken) {
      return refuse('Nu ai luat nicio piesă din cele aruncate.');
    }
    g.hands[g.turn] = without(g.hands[g.turn], taken);
    g.discard.push(...taken);
    if (drawTile(g)) g.ev.push({ t: 'untake', seat: g.turn });
    return DONE;
  }

  function close(g: Remi, discard: number): Reply {
    if (g.phase !== 'play') return refuse('Trage întâi o piesă.');
    const hand = g.hands[g.turn];
    if (!hand.includes(discard)) return refuse('Alege piesa pe care o arunci.');
    const melds = partition(without(hand, [discard]))?.map(inRow);
    if (!melds) {
      return refuse('Nu poți închide: nu toate piesele rămase formează serii sau chinte.');
    }
    const seat = g.turn;
    g.hands[seat] = [];
    g.discard.push(discard);
    g.closed = { seat, melds };
    g.ev.push({ t: 'close', seat, discard, melds });
    g.over = { winner: seat, mult: 1, reason: 'închis' };
    return DONE;
  }

  function play(g: Remi, action: Action): Reply {
    if (g.phase !== 'play') return refuse('Trage întâi o piesă.');
    const seat = g.turn;
    const hand = g.hands[seat];
    const melds = groupsOf(action.melds);
    const adds = addsOf(action.adds);
    const discard = tileOf(action.discard);
    if (tabla && melds.length + adds.length > 0) {
      return refuse(
        'La Remi pe tablă nu se coboară pe masă: aranjează piesele pe suport și închide.',
      );
    }
    const used = [...melds, ...adds.map(({ tiles }) => tiles)].flat();
    if (!used.every((tile, i) => hand.includes(tile) && used.indexOf(tile) === i)) {
      return refuse('Piesă invalidă.');
    }
    if (!hand.includes(discard) || used.includes(discard)) {
      return refuse('Alege piesa pe care o arunci.');
    }

    let pts = 0;
    for (const tiles of melds) {
      const found = meld(tiles);
      if (!found) return refuse(`Formație greșită: ${tiles.length} piese care nu se potrivesc.`);
      pts += found.pts;
    }
    const opens = !g.opened[seat] && melds.length > 0;
    if (opens && pts < MIN_OPEN) {
      return refuse(`Prima etalare trebuie să aibă cel puțin ${MIN_OPEN} de puncte (ai ${pts}).`);
    }
    if (adds.length > 0 && !g.opened[seat] && !opens) {
      return refuse('Poți adăuga la formațiile de pe masă doar după ce ai etalat.');
    }
    const table = addTo(g.table, adds);
    if (typeof table === 'string') return refuse(table);
    if (g.took !== null && !used.includes(g.took)) {
      return refuse('Piesa luată din cele aruncate trebuie folosită într-o formație.');
    }

    const newMelds = melds.map(tiles => ({ id: g.nextMeldId++, owner: seat, tiles: inRow(tiles) }));
    g.table = [...table, ...newMelds];
    g.opened[seat] ||= opens;
    g.hands[seat] = without(hand, [...used, discard]);
    g.discard.push(discard);
    const counts = { melds: melds.length, adds: adds.length };
    g.ev.push({ t: 'play', seat, ...counts, discard, opened: opens, pts });
    if (g.hands[seat].length === 0) {
      g.over = { winner: seat, mult: 1, reason: 'închis' };
      return DONE;
    }
    g.turn = (seat + 1) % g.n;
    g.phase = 'draw';
    g.took = null;
    g.taken = null;
    if (g.deck.length === 0) g.over = byPoints(g, 'deck');
    return DONE;
  }

  /**
   * Returns the outcome if no tiles are left to draw: the player with the fewest points in hand
   * wins; in a tie, the player in the lowest seat. In "tabla", tiles that form melds don't count.
   */
  function byPoints(g: Pick<Remi, 'hands'>, reason: string): Outcome {
    const points = g.hands.map(hand => {
      const { used } = tabla ? bestPlan(hand) : { used: new Set<number>() };
      return handPts(hand.filter(tile => !used.has(tile)));
    });
    const winner = points.indexOf(Math.min(...points));
    return { winner, mult: 1, reason: reason === 'deck' ? 'pachet terminat' : reason };
  }

  const choose = (g: Remi, seat: number) => chooseAction(variant, g, seat);

  return {
    id: IDS[variant],
    variant,
    minSeats: 2,
    newGame,
    current: g => g.turn,
    turnMs: ({ phase }, cfg) => turnMs(phase, cfg),
    botDelay: g => (g.phase === 'draw' ? 800 : 1400),
    act,
    byPoints,
    auto: choose,
    bot: choose,
    over: g => g.over,
    view: (g, seat) => view(variant, g, seat),
    drain: g => g.ev.splice(0),
  };
}

function newGame(players: MatchPlayer[], rnd: Rnd = Math.random): Remi {
  const n = players.length;
  const deck = shuffled(rnd);
  // The first player gets a fifteenth tile instead of drawing one in the first turn.
  const hands = players.map((_, seat) => deck.splice(0, seat === 0 ? 15 : 14));
  return {
    n,
    deck,
    hands,
    opened: players.map(() => false),
    table: [],
    discard: [],
    turn: 0,
    phase: 'play',
    took: null,
    taken: null,
    nextMeldId: 1,
    ev: [{ t: 'deal', first: 0 }],
    over: null,
    closed: null,
  };
}

const indexOrTile = (idx: unknown): number =>
  typeof idx === 'number' ? Math.floor(idx) : tileOf(idx);

/**
 * Returns the table with the tiles added to its melds one after the other, or the error message if
 * they don't fit.
 */
function addTo(table: TableMeld[], adds: Add[]): TableMeld[] | string {
  const grown = table.map(each => ({ ...each }));
  for (const { meld: id, tiles } of adds) {
    const target = grown.find(each => each.id === id);
    if (!target) return 'Formația de pe masă nu mai există.';
    const found = meld([...target.tiles, ...tiles]);
    if (!found) return 'Piesele nu se potrivesc la acea formație.';
    target.tiles = found.order;
  }
  return grown;
}

export interface RemiView {
  variant: Variant;
  n: number;
  turn: number;
  phase: Remi['phase'];
  deck: number;
  discardTop: number | null;
  discardN: number;
  /** All discards, only in the variant in which players may take any of them. */
  discards?: number[];
  closed: Remi['closed'];
  table: TableMeld[];
  opened: boolean[];
  counts: number[];
  minOpen: number;
  took: number | null;
  taken: number[] | null;
  hand: number[] | null;
  /** All players' tiles, only in the view for spectators (seat −1) after the end of the match. */
  hands?: number[][];
  points?: number[];
}

function view(variant: Variant, g: Remi, seat: number): RemiView {
  const { n, turn, phase, deck, discard, closed, table, opened, hands, taken } = g;
  const mine = seat === turn;
  const racks = () => hands.map(hand => [...hand]);
  return {
    variant,
    n,
    turn,
    phase,
    deck: deck.length,
    discardTop: discard.at(-1) ?? null,
    discardN: discard.length,
    ...(variant === 'cob' && { discards: [...discard] }),
    closed,
    table: table.map(each => ({ ...each, tiles: [...each.tiles] })),
    opened: [...opened],
    counts: hands.map(hand => hand.length),
    minOpen: MIN_OPEN,
    took: mine ? g.took : null,
    taken: mine && taken ? [...taken] : null,
    hand: seat >= 0 ? [...(hands[seat] ?? [])] : null,
    ...(seat < 0 && g.over && { hands: racks(), points: hands.map(handPts) }),
  };
}
