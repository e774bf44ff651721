/*
 * Checks the chess engine from the bare rules up to whole matches. Move generation is compared
 * with known counts and fixed move orders, then move names and endings are tested on single
 * positions. The match tests put a position into a new game, start the clock with `turnMs` and
 * send actions through `act`, while fake timers stand in for the passing of time. The computer
 * player gets scripted or seeded random numbers, so that its choices are repeatable.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scripted, seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import type { Action, GameConfig } from '../match/game.ts';
import { Board } from './sah/board.ts';
import type { ChessMatch } from './sah/match.ts';
import { SahEngine } from './sah.ts';

const { Game, parseFen, toFen, legal, san, status, sqOf, botMove, botMoveLv, advise } = SahEngine;

/**
 * Each level writes its moves from `end` on, behind those of its parent, so the parent's range
 * from `start` to `end` stays intact while its loop still reads it. An illegal move adds no leaf
 * but is undone like the others.
 */
function count(board: Board, depth: number, start = 0): number {
  const end = board.generate(start);
  let leaves = 0;
  for (let i = start; i < end; i++) {
    const move = board.moves[i];
    if (board.play(move)) leaves += depth > 1 ? count(board, depth - 1, end) : 1;
    board.undo(move);
  }
  return leaves;
}

// Known numbers of legal move sequences from these positions ("perft"). Any error in move
// generation changes them.
test.each([
  [SahEngine.START, 4, 197281],
  ['r3k2r/p1ppqpb1/bn2pnp1/3PN3/1p2P3/2N2Q1p/PPPBBPPP/R3K2R w KQkq - 0 1', 3, 97862],
  ['8/2p5/3p4/KP5r/1R3p1k/8/4P1P1/8 w - - 0 1', 5, 674624],
  ['r3k2r/Pppp1ppp/1b3nbN/nP6/BBP1P3/q4N2/Pp1P2PP/R2Q1RK1 w kq - 0 1', 4, 422333],
  ['rnbq1k1r/pp1Pbppp/2p5/8/2B5/8/PPP1NnPP/RNBQK2R w KQ - 1 8', 3, 62379],
])('finds the right number of move sequences from %s', (fen, depth, leaves) => {
  // Reading and writing the position must give back the same text, including castling rights, en
  // passant square and both counters.
  expect(toFen(parseFen(fen))).toBe(fen);
  expect(count(new Board(parseFen(fen)), depth)).toBe(leaves);
});

// The order of the moves matters, because it decides which of several equally good ones the
// computer plays.
test.each([
  ['R', 'd5 d3 d2 d1 c4 b4 a4 e4 f4 g4 h4'],
  ['B', 'c5 b6 a7 e5 f6 g7 h8 c3 b2 a1 e3 f2 g1'],
  ['Q', 'c5 b6 a7 e5 f6 g7 h8 c3 b2 a1 e3 f2 g1 d5 d3 d2 d1 c4 b4 a4 e4 f4 g4 h4'],
])('lists the moves of piece %s direction by direction: %s', (piece, squares) => {
  // The piece stands on d4 with black pawns on d5 and d6. The upward ray therefore ends with the
  // capture on d5, and d6 must not appear.
  const s = parseFen(`k7/8/3p4/3p4/3${piece}4/8/8/7K w - - 0 1`);
  const own = legal(s).filter(({ p }) => p === piece);
  expect(own.map(({ to }) => SahEngine.sqName(to)).join(' ')).toBe(squares);
});

/**
 * An empty `promo` reaches the match as a request for a queen, which has no effect on moves that
 * don't promote.
 */
const move = (from: string, to: string, promo = ''): Action => ({
  type: 'move',
  from: sqOf(from),
  to: sqOf(to),
  promo,
});

// The knight and queen cases cover how much of the source square the name needs: the file in Nbd2,
// the rank in N1f3, and both in Qb1d3, where other queens share the file and the rank.
test.each([
  ['r3k2r/8/8/8/8/8/8/R3K2R w KQkq - 0 1', 'e1', 'g1', '', 'O-O'],
  ['r3k2r/8/8/8/8/8/8/R3K2R b KQkq - 0 1', 'e8', 'c8', '', 'O-O-O'],
  ['4k3/8/8/8/8/5N2/8/1N2K3 w - - 0 1', 'b1', 'd2', '', 'Nbd2'],
  ['4k3/8/8/6N1/8/8/8/4K1N1 w - - 0 1', 'g1', 'f3', '', 'N1f3'],
  ['7k/8/8/8/8/1Q6/8/1Q1Q2K1 w - - 0 1', 'b1', 'd3', '', 'Qb1d3'],
  ['3rk3/4P3/8/8/8/8/8/4K3 w - - 0 1', 'e7', 'd8', 'q', 'exd8=Q+'],
  ['4k3/8/8/3pP3/8/8/8/4K3 w - d6 0 1', 'e5', 'd6', '', 'exd6'],
  ['6k1/5ppp/8/8/8/8/8/R5K1 w - - 0 1', 'a1', 'a8', '', 'Ra8#'],
])('in %s, the move %s%s%s is written as %s', (fen, from, to, promo, name) => {
  const s = parseFen(fen);
  const found = legal(s).find(
    m => m.from === sqOf(from) && m.to === sqOf(to) && (m.promo ?? '') === promo,
  );
  // If the move isn't in the legal list, `found` is undefined and the comparison fails.
  expect(found && san(s, found)).toBe(name);
});

// Mate counts even when the half-move counter has reached 100. Two bishops are a draw by material
// only on squares of the same shade: g8 and f1 match, h8 and f1 don't.
test.each([
  ['7k/5Q2/6K1/8/8/8/8/8 b - - 0 1', 'stalemate'],
  ['7k/6Q1/6K1/8/8/8/8/8 b - - 100 1', 'mate'],
  ['4k1b1/8/8/8/8/8/8/4KB2 w - - 0 1', 'material'],
  ['4k2b/8/8/8/8/8/8/4KB2 w - - 0 1', ''],
  ['4k3/8/8/8/8/8/8/4KNN1 w - - 0 1', ''],
  ['4k3/8/8/8/8/8/8/4KN2 w - - 0 1', 'material'],
  ['4k3/8/8/8/8/8/8/4KR2 w - - 100 90', 'fifty'],
])('the end of the game in %s is recognised as "%s"', (fen, end) => {
  expect(status(parseFen(fen)).end).toBe(end);
});

// ---- the match

const people = [
  { name: 'Ana', bot: false, botLv: 0 },
  { name: 'Dan', bot: false, botLv: 0 },
];

/** Starts a match in which Ana (seat 0) plays White and her clock is running. */
function match(cfg: GameConfig = {}, fen = ''): ChessMatch {
  // The draw of 0.2 is below 0.5, which gives White to seat 0.
  const g = Game.newGame(people, scripted(0.2), cfg);
  // The position is swapped in after `newGame`, so `seen` still counts only the usual starting
  // position.
  g.s = parseFen(fen);
  // Without this call `tick` stays 0, and no time would be taken from the clock.
  Game.turnMs?.(g, cfg);
  return g;
}
const rnd = seeded(1);
const act = (g: ChessMatch, seat: number, action: Action) => Game.act(g, seat, action, rnd);

beforeEach(() => {
  // The fake time must not start at 0, because a `tick` of 0 means that no clock is running.
  vi.useFakeTimers({ now: 1_000_000 });
});
afterEach(() => {
  vi.useRealTimers();
});

test.each<[string, string, number, Action, string]>([
  ['a move out of turn', '', 1, move('e7', 'e5'), 'Nu e rândul tău.'],
  ['an unknown action', '', 0, { type: 'draw' }, 'Acțiune necunoscută.'],
  ['an illegal move', '', 0, move('e2', 'e5'), 'Mutare nepermisă.'],
  [
    'a move without squares',
    'r3k3/8/8/8/8/8/8/4K3 b - - 0 1',
    1,
    { type: 'move', from: '', to: null },
    'Mutare nepermisă.',
  ],
  [
    'promotion to a king',
    '7k/P7/8/8/8/8/8/K7 w - - 0 1',
    0,
    move('a7', 'a8', 'k'),
    'Mutare nepermisă.',
  ],
  [
    'a move that leaves the king in check',
    '4r2k/8/8/8/8/8/P7/4K3 w - - 0 1',
    0,
    move('a2', 'a3'),
    'Ești în șah: mutarea trebuie să-ți apere regele.',
  ],
])('refuses %s', (_, fen, seat, action, error) => {
  const g = match({}, fen);
  // No time passes between the copy and the action, so even the clock fields must be equal after a
  // refusal.
  const before = structuredClone(g);
  expect(act(g, seat, action)).toEqual({ ok: false, error });
  expect(g).toEqual(before);
});

test('plays a move, reports it as an event and switches the clocks', () => {
  const g = match({}, '7r/P6k/8/8/8/8/8/K7 w - - 0 1');
  expect(Game.view(g, -1)).toMatchObject({ clock: [600_000, 600_000], run: 0 });
  vi.advanceTimersByTime(4000);
  // Squares may arrive as text: 8 is a7 and 0 is a8. The capital N must be accepted as a knight.
  expect(act(g, 0, { type: 'move', from: '8', to: '0', promo: 'N' })).toEqual({ ok: true });
  Game.turnMs?.(g, {});
  vi.advanceTimersByTime(1000);
  // White used 4 of 600 seconds and Black has used 1 so far, which the view works out without
  // changing the stored clock.
  expect(Game.view(g, -1)).toMatchObject({
    fen: 'N6r/7k/8/8/8/8/8/K7 b - - 0 1',
    clock: [596_000, 599_000],
    run: 1,
  });
  expect(Game.drain(g).at(-1)).toMatchObject({ t: 'move', san: 'a8=N', promo: 'n', cap: false });
});

test('a refused move costs clock time, and a player whose time has run out loses', () => {
  const g = match({ clockMin: 1 });
  vi.advanceTimersByTime(30_000);
  act(g, 0, move('e2', 'e5'));
  // The refused move has already been charged: 60 − 30 = 30 seconds are left.
  expect(g.clock).toEqual([30_000, 60_000]);
  vi.advanceTimersByTime(25_000);
  // 5 seconds remain, more than the tolerance of one second, so the timeout plays the suggested
  // move instead of losing the match.
  expect(act(g, 0, Game.auto(g, 0, rnd))).toEqual({ ok: true });
  expect(g.hist.length).toBe(1);

  Game.turnMs?.(g, {});
  vi.advanceTimersByTime(60_000);
  // Black's 60 seconds are used up, so the same kind of action now ends the match and its move is
  // ignored.
  expect(act(g, 1, Game.auto(g, 1, rnd))).toEqual({ ok: true });
  expect(Game.over(g)).toEqual({ winner: 0, mult: 1, reason: 'timpul a expirat' });
  expect(act(g, 0, { type: 'resign' })).toEqual({ ok: false, error: 'Partida s-a terminat.' });
});

test.each([
  [false, { winner: 0, winners: [0, 1], draw: true }],
  [true, { winner: 1 }],
])(
  'threefold repetition is a draw, but in a tournament Black wins (tournament: %s)',
  (tourney, end) => {
    const g = match({ tourney });
    for (const [from, to] of ['g1f3', 'g8f6', 'f3g1', 'f6g8'].flatMap(m => [
      [m.slice(0, 2), m.slice(2)],
    ])) {
      act(g, Game.current(g), move(from, to));
    }
    // The starting position has occurred twice by now: once in `newGame` and once after these four
    // moves.
    expect(Game.over(g)).toBe(null);
    for (const [from, to] of [
      ['g1', 'f3'],
      ['g8', 'f6'],
      ['f3', 'g1'],
      ['f6', 'g8'],
    ]) {
      act(g, Game.current(g), move(from, to));
    }
    // The second round trip brings the third occurrence. Ana has White in seat 0, so a tournament
    // gives the win to seat 1.
    expect(Game.over(g)).toMatchObject(end);
    // Only the beginning is compared, because a tournament adds a sentence to the reason.
    expect(Game.over(g)?.reason).toMatch(/^remiză: aceeași poziție de 3 ori/);
  },
);

// ---- the computer player

test.each([
  [1, [0, 8], { botLevel: 3 }, 8],
  [2, [0, 0], { botLevel: 3 }, 9],
  [3, [0, 0], {}, 7],
])(
  'case %i: with the chosen levels %j and the table settings %j, the computer plays at level %i',
  (_, chosen, cfg, level) => {
    const players = people.map((one, i) => ({ ...one, botLv: chosen[i] }));
    // A level chosen by a player comes first. Without one, the table's level is converted to the
    // scale of ten: 3 becomes 9, and the default 2 becomes 7.
    expect(Game.newGame(players, rnd, cfg).botLv10).toBe(level);
  },
);

test('level 10 finds a checkmate in one move, level 3 may miss it', () => {
  const s = parseFen('6k1/5ppp/8/8/8/8/5PPP/R5K1 w - - 0 1');
  const best = botMoveLv(s, 10, rnd);
  expect(best && san(s, best)).toBe('Ra8#');
  const slip = botMoveLv(s, 3, scripted(0.29, 0));
  expect(slip && san(s, slip)).not.toBe('Ra8#');
});

test.each([
  '6k1/5ppp/8/8/8/8/5PPP/R5K1 w - - 0 1',
  // Nearly every move here leads to a later mate, so the hint must prefer the immediate one.
  '7k/8/5K2/8/8/8/Q7/6R1 w - - 0 1',
  'k7/2Q5/8/1K6/8/8/7R/8 w - - 99 80',
])('the hint gives checkmate at once in %s', fen => {
  const s = parseFen(fen);
  // Several draws are tried, since the hint must be mate whatever the random number is. In the
  // last position the counter stands at 99, so the mating move itself brings it to 100.
  for (const draw of [0, 0.2, 0.4, 0.6, 0.8, 0.99]) {
    expect(san(s, advise(s, scripted(draw))!)).toMatch(/#$/);
  }
});

test('the random computer player prefers captures that win material, and makes no move after checkmate', () => {
  // The pawn on e4 can take the queen on d5. The white queen has no capture, as its own king
  // blocks the way to h1.
  const s = parseFen('4k3/8/8/3q4/4P3/8/8/Q3K2p w - - 0 1');
  const taken = botMove(s, 0, scripted(0.5));
  expect(taken && san(s, taken)).toBe('exd5');
  // Black has no legal move here, so there is nothing to choose from and the result is null.
  expect(botMoveLv(parseFen('7k/5Q2/6K1/8/8/8/8/8 b - - 0 1'), 10)).toBe(null);
});

test('computer players finish whole matches, and the credit adds up', async () => {
  const { refused, endings, balance } = await playMatches(Game, 20, { botLevel: 1 });
  expect(refused).toEqual([]);
  // `draw` must be looked at first, because a drawn outcome also carries `winner: 0`.
  const won = endings.map(({ draw, winner }) => (draw ? 0 : winner === 0 ? 100 : -100));
  expect(balance).toBe(won.reduce<number>((sum, one) => sum + one, 0));
});
