import { type Rnd, randomInt } from '../../base/chance.ts';
import { record, wholeFromText } from '../../base/input.ts';
import {
  type Action,
  type Game,
  type MatchPlayer,
  type Outcome,
  type Reply,
  refuse,
} from '../../match/game.ts';
import {
  blocked,
  count,
  doStep,
  millsAt,
  type Phase,
  PIECES,
  type Position,
  phaseOf,
  type Step,
  steps,
  takeable,
  tooFew,
  total,
} from './board.ts';
import { botPick, botPickTake, type FullMove } from './think.ts';

export interface MoaraMatch {
  s: Position;
  /** The seat that plays White and moves first. */
  white: number;
  turn: number;
  /** Whether the player whose turn it is has completed a mill and must now capture a piece. */
  take: boolean;
  last: (Step & { seat: number; take: number }) | null;
  /** The mills that the last move completed. */
  mill: { seat: number; lines: number[][] } | null;
  /** Number of moves since the last capture; too many end the match in a draw. */
  quiet: number;
  moves: number;
  /** How often each position has occurred since the last capture, for the draw by repetition. */
  seen: Record<string, number>;
  result: { winner: number; reason: string } | { draw: true; reason: string } | null;
  ev: MoaraEvent[];
  /** The piece that the computer will capture after its current move. */
  plan: { seat: number; take: number } | null;
}

export type MoaraEvent =
  | { t: 'first' | 'blocked'; seat: number }
  | ({ t: 'placed' | 'moved'; seat: number; mill: boolean; fly: boolean } & Step)
  | { t: 'took'; seat: number; at: number };

export type MoaraAction =
  | { type: 'place'; to: number }
  | { type: 'move'; from: number; to: number }
  | { type: 'take'; at: number };

export type MoaraView = ReturnType<typeof view>;

const DRAW_QUIET = 40;

function newGame(_players: MatchPlayer[], rnd: Rnd = Math.random): MoaraMatch {
  const white = rnd() < 0.5 ? 0 : 1;
  return {
    s: { b: Array(24).fill(-1), hand: [PIECES, PIECES] },
    white,
    turn: white,
    take: false,
    last: null,
    mill: null,
    quiet: 0,
    moves: 0,
    seen: {},
    result: null,
    ev: [{ t: 'first', seat: white }],
    plan: null,
  };
}

function act(g: MoaraMatch, seat: number, action: Action): Reply {
  if (g.result) return refuse('Partida s-a terminat.');
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  const { type, from, to, at } = record(action);
  if (g.take) {
    if (type === 'take') return take(g, seat, wholeFromText(at));
    return refuse('Ai făcut moară: alege o piesă a adversarului ca s-o scoți.');
  }

  const phase = phaseOf(g.s, seat);
  if (type === 'place') {
    if (phase !== 'place') return refuse('Ai așezat toate piesele: acum muți.');
    return step(g, seat, phase, -1, wholeFromText(to));
  }
  if (type === 'move') {
    if (phase === 'place') return refuse(`Întâi așezi toate cele ${PIECES} piese.`);
    return step(g, seat, phase, wholeFromText(from), wholeFromText(to));
  }
  return refuse('Acțiune necunoscută.');
}

function take(g: MoaraMatch, seat: number, at = -1): Reply {
  const other = 1 - seat;
  if (!takeable(g.s.b, other).includes(at)) {
    const safe = g.s.b[at] === other;
    return refuse(safe ? 'Piesa e într-o moară: alege alta.' : 'Alege o piesă a adversarului.');
  }
  g.s.b[at] = -1;
  g.take = false;
  g.quiet = 0;
  g.seen = {};
  if (g.last) g.last.take = at;
  g.ev.push({ t: 'took', seat, at });
  return pass(g, seat);
}

function step(g: MoaraMatch, seat: number, phase: Phase, from?: number, to?: number): Reply {
  const made = steps(g.s, seat).find(each => each.from === from && each.to === to);
  if (!made) {
    const near = 'Poți muta doar pe un punct vecin liber.';
    return refuse(phase === 'move' ? near : 'Punctul e ocupat.');
  }
  const mill = doStep(g.s, seat, made);
  g.moves++;
  g.quiet++;
  g.last = { seat, ...made, take: -1 };
  g.mill = mill ? { seat, lines: millsAt(g.s.b, made.to).map(line => [...line]) } : null;
  const t = phase === 'place' ? 'placed' : 'moved';
  g.ev.push({ t, seat, ...made, mill, fly: phase === 'fly' });
  if (!mill) return pass(g, seat);
  g.take = true;
  return { ok: true };
}

/** Passes the turn to the opponent and checks whether the match has ended. */
function pass(g: MoaraMatch, seat: number): Reply {
  const next = 1 - seat;
  g.turn = next;
  if (tooFew(g.s, next)) {
    g.result = { winner: seat, reason: 'adversarul a rămas cu 2 piese' };
  } else if (blocked(g.s, next)) {
    g.result = { winner: seat, reason: 'adversarul nu mai poate muta' };
    g.ev.push({ t: 'blocked', seat: next });
  } else if (g.s.hand[0] + g.s.hand[1] === 0) g.result = draw(g);
  return { ok: true };
}

function draw(g: MoaraMatch): MoaraMatch['result'] {
  if (g.quiet >= DRAW_QUIET) {
    return { draw: true, reason: `remiză: ${DRAW_QUIET} de mutări fără nicio piesă scoasă` };
  }
  const key = `${g.s.b.join('')}|${g.turn}`;
  g.seen[key] = (g.seen[key] ?? 0) + 1;
  if (g.seen[key] < 3) return null;
  return { draw: true, reason: 'remiză: aceeași poziție s-a repetat de 3 ori' };
}

function over({ result }: MoaraMatch): Outcome | null {
  if (!result) return null;
  if ('draw' in result) return { winner: 0, winners: [0, 1], mult: 1, ...result };
  return { mult: 1, ...result };
}

function view(g: MoaraMatch) {
  const { s, white, turn, last, mill, quiet, moves } = g;
  return {
    board: [...s.b],
    hand: [...s.hand],
    onBoard: [0, 1].map(seat => count(s.b, seat)),
    lost: [0, 1].map(seat => PIECES - total(s, seat)),
    white,
    turn,
    take: g.take,
    last: last && { ...last },
    mill: mill && { seat: mill.seat, lines: mill.lines.map(line => [...line]) },
    quiet,
    moves,
    phase: [0, 1].map(seat => phaseOf(s, seat)),
    quietMax: DRAW_QUIET,
    canTake: g.take ? takeable(s.b, 1 - turn) : [],
  };
}

export const fromView = ({ board, hand }: Pick<MoaraView, 'board' | 'hand'>): Position => ({
  b: [...board],
  hand: [...hand],
});

// Converts the computer's move into an action. `auto` and `bot` always get a move from `botPick`,
// because a player who can't move has already lost.
const toAction = ({ m }: FullMove): MoaraAction =>
  m.from < 0 ? { type: 'place', to: m.to } : { type: 'move', ...m };

function auto(g: MoaraMatch, seat: number, rnd: Rnd = Math.random): MoaraAction {
  if (!g.take) return toAction(botPick(g.s, seat, rnd, 1)!);
  const prey = takeable(g.s.b, 1 - seat);
  return { type: 'take', at: prey[randomInt(prey.length, rnd)] };
}

function bot(g: MoaraMatch, seat: number, rnd: Rnd = Math.random): MoaraAction {
  if (g.take) {
    const planned = g.plan?.seat === seat ? g.plan.take : -1;
    if (!takeable(g.s.b, 1 - seat).includes(planned)) {
      return { type: 'take', at: botPickTake(g.s, seat, rnd) };
    }
    g.plan = null;
    return { type: 'take', at: planned };
  }
  const picked = botPick(g.s, seat, rnd)!;
  g.plan = { seat, take: picked.take };
  return toAction(picked);
}

export const game: Game<MoaraMatch, MoaraView, MoaraEvent, MoaraAction> & { pass: typeof pass } = {
  id: 'moara',
  minSeats: 2,
  newGame,
  current: g => (g.result ? -1 : g.turn),
  botDelay: g => (g.take ? 900 : 1000 + randomInt(600, Math.random)),
  act,
  pass,
  auto,
  bot,
  over,
  view,
  drain: g => g.ev.splice(0),
  slowBot: true,
};
