/*
 * Connects the match with the board: `render` takes each new state and its events, and presses or
 * drags become moves in a `Composition`. That composition holds the player's unfinished turn on
 * top of the server state, and its board takes precedence when drawing. `restart` replaces it when
 * the position changes, on undo, or when sending fails. Other players' turns run as a film, during
 * which `draw` leaves the checkers alone.
 */
import {
  apply,
  type Board,
  CHECKERS,
  distance,
  type From,
  freshBoard,
  pips,
  type Step,
  type TableMove,
} from '../../../logic/boards/backgammon/board.ts';
import { boardKey } from '../../../logic/boards/backgammon/plays.ts';
import { need } from '../../base/dom.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../base/noticed.ts';
import { setText, threeDots } from '../../base/text.ts';
import { seatOffset, tableSeats } from '../../screens/match/seats.ts';
import { checkerLayer } from './checkers.ts';
import { type Composition, compose } from './compose.ts';
import { diceArea } from './dice.ts';
import { film, type Scene } from './film.ts';
import { followPointer } from './pointer.ts';
import { rimNumber, touchAreas } from './points.ts';
import { scoreBox } from './score.ts';
import type { BoardEvent, BoardState, BoardUi } from './types.ts';

/** Delay before a complete turn is sent, so that the player can still undo it. */
const SEND_MS = 450;
/**
 * How long each move of a filmed turn is shown: two moves take 760 ms, the four of a double 1520
 * ms.
 */
const STEP_MS = 380;
/** How long the end of a hand, or a throw that allows no move, is shown. */
const PAUSE_MS = 1700;

type Moved = Extract<BoardEvent, { t: 'moved' }>;

const nameOf = (S: BoardState, seat: number): string => S.seats[seat]?.name || 'Adversarul';

/**
 * Tells whether a new state changes anything for the turn being composed. Anything that should
 * discard the player's unfinished moves has to be part of this key.
 */
const positionKey = ({ round, current, game }: BoardState): string =>
  game ? [round, current, game.rolled, game.dice, boardKey(game)].join() : '';

/**
 * Describes another player's turn for screen readers, with the numbers that this viewer sees on the
 * rim.
 */
export function eventText(event: BoardEvent, S: BoardState): string | undefined {
  // The viewer's own actions and events without a seat are not read out.
  if (!('seat' in event) || event.seat === S.me) return undefined;
  const name = nameOf(S, event.seat);
  if (event.t === 'roll') return `${name} a dat cu zarurile ${event.dice.join('–')}`;
  if (event.t !== 'moved') return undefined;
  const bottom = Math.max(0, S.me);
  // For a viewer in seat 1, a move from 13 to 8 is read as 12/17.
  const named = (field: From | 'off') =>
    typeof field === 'number' ? rimNumber(field, bottom) : field;
  const moves = event.moves.map(({ from, to }) => `${named(from)}/${named(to)}`);
  return `${name} a mutat: ${moves.join(', ')}`;
}

/** Creates the backgammon board and everything around it. */
export function tableScreen() {
  let ui: BoardUi | undefined;
  let S: BoardState | undefined;
  let position = '';
  /** The turn that the player is composing; undefined without a throw to play. */
  let play: Composition | undefined;
  let sendTimer: ReturnType<typeof setTimeout> | undefined;
  /** The field of the board under the pointer or in focus. */
  let pointed: From | 'off' | undefined;
  let vainTimer: ReturnType<typeof setTimeout> | undefined;

  // Spectators, and the page before its first state, see the board from seat 0.
  const bottom = () => Math.max(0, S?.me ?? 0);
  const sending = () => Boolean(ui?.sending());
  // Converts a field to the way still to go, by which the checker layer finds a checker; 0 means
  // borne off.
  const own = (field: From | 'off') => (field === 'off' ? 0 : distance(bottom(), field));

  const checkers = checkerLayer();
  const dice = diceArea();
  const score = scoreBox();
  const seats = tableSeats<BoardState>({
    host: need('stage'),
    platePositions: {
      2: [
        [24, 870],
        [24, 250],
      ],
    },
    line(seat, { game }) {
      return `Pips ${game?.pips[seat] ?? pips(freshBoard(), seat)} · scoase ${game?.off[seat] ?? 0}/${CHECKERS}`;
    },
    decorate({ root }, seat, state) {
      root.id = `plate${seatOffset(seat, state)}`;
      // Seat 1 has the class `r` here and on its dice.
      root.classList.toggle('r', seat === 1);
    },
  });
  const moves = film(
    board => checkers.show(board, bottom()),
    () => draw(),
  );

  // ---- updating the screen

  const draw = () => {
    // The composed board comes first, so that moves not yet sent are visible.
    const board = play?.board ?? S?.game ?? freshBoard();
    if (!moves.running()) checkers.show(board, bottom());
    drawMarks(board);
    drawDice();
    drawControls();
  };

  const drawMarks = (board: Board) => {
    const open = play && !sending() ? play.moves() : [];
    const sources = [...new Set(open.map(({ from }) => from))];
    const selected = play?.selected ?? null;
    // With nothing selected, the targets only preview the moves of the checker under the pointer.
    const from = selected ?? pointed;
    const last = S?.game?.last;
    points.mark({
      board,
      bottom: bottom(),
      sources,
      targets: open.filter(move => move.from === from).map(({ to }) => to),
      chosen: selected !== null,
      last: last && last.seat !== S?.me && !play?.picked.length ? last.moves : [],
    });
    const top = (field: From) => checkers.top(bottom(), own(field));
    checkers.mark('sel', selected === null ? [] : [top(selected)]);
    checkers.mark('can', selected === null ? sources.map(top) : []);
  };

  const drawDice = () => {
    const { game, phase, round, current } = S ?? {};
    if (game?.dice && phase === 'playing' && current !== undefined) {
      clearTimeout(vainTimer);
      vainTimer = undefined;
      // A changed key makes the dice roll in again. It uses the pips of the state, not of the
      // composed board, so picking a move only marks a die as used.
      const key = [round, game.dice, current, game.last?.moves.length, game.pips].join();
      dice.show(key, game.dice, current, play?.picked ?? []);
    } else if (!vainTimer) dice.clear();
  };

  const drawControls = () => {
    const full = play?.full() ?? false;
    need('btnRoll').hidden = !mayThrow() || sending();
    need('btnUndo').hidden = !play?.picked.length;
    need('btnDone').hidden = !full;
    setText(need('bMsg'), S?.phase === 'playing' ? message(S, full) : '');
  };

  const mayThrow = () => Boolean(ui?.myTurn() && S?.game && !S.game.rolled);

  const message = (state: BoardState, full: boolean): string => {
    if (mayThrow()) return 'E rândul tău: dă cu zarurile';
    if (!play) return threeDots(`Mută ${nameOf(state, state.current)}…`);
    if (full) return 'Apasă GATA ca să trimiți mutarea';
    if (play.selected !== null) return 'Atinge punctul luminat';
    // For a double with four possible moves, two of them made, this gives 2.
    const left = play.needed - play.picked.length;
    return `Mută ${left === 1 ? 'o piesă' : `${left} piese`}: atinge o piesă marcată`;
  };

  // ---- the player's turn

  const restart = () => {
    // Without this, a full turn would still be sent after the player has undone it.
    clearTimeout(sendTimer);
    const game = S?.game;
    play = undefined;
    if (!game?.dice || !game.rolled || !ui?.myTurn()) return;
    // A running film would keep `draw` from showing the moves that the player makes now.
    moves.stop();
    play = compose(game, bottom(), game.dice);
  };

  const afterMove = (move: TableMove | undefined) => {
    if (move) {
      ui?.play('move');
      if (play?.full()) sendTimer = setTimeout(send, SEND_MS);
    }
    draw();
  };

  /**
   * The second press of a double click must not deselect the checker that the first one selected,
   * or move on the one that has just arrived there.
   */
  const isRepeated = repeatedPress(DOUBLE_CLICK_MS);
  /** The field to which the last press moved a checker. */
  let arrival: TableMove['to'] | undefined;
  const touch = (field: From | 'off', pressedAt: number) => {
    const again = isRepeated(pressedAt);
    if (!play || sending() || (again && (field === play.selected || field === arrival))) return;
    const move = field === 'off' ? play.bearOff() : play.touch(field);
    // Remembered only if the checker landed on the pressed field, not if it left from there.
    arrival = move?.to === field ? field : undefined;
    afterMove(move);
  };

  const send = async () => {
    clearTimeout(sendTimer);
    if (!ui || !play?.full() || sending()) return;
    // A new state may replace `play` during the request. A refused turn is thus reset only if it
    // is still the current one.
    const sent = play;
    const reply = await ui.act({ type: 'play', moves: sent.picked });
    if (reply.ok) return;
    if (play === sent) restart();
    draw();
  };

  const points = touchAreas(touch);
  followPointer({
    fieldOf: points.fieldOf,
    point(field) {
      if (field === pointed) return;
      pointed = field;
      // Without a throw to play there are no targets to preview.
      if (play) drawMarks(play.board);
    },
    lift(field) {
      // If nothing is lifted, no drag starts and the press still counts as a click.
      if (!play || sending() || field === 'off' || play.moves(field).length === 0) return undefined;
      return checkers.top(bottom(), own(field));
    },
    // A drop outside the fields or on an illegal target makes no move; the redraw leaves the turn
    // as it was.
    drop: (from, to) => afterMove(to === undefined ? undefined : play?.step({ from, to } as Step)),
  });
  need('btnRoll').addEventListener('click', async () => {
    // Not awaited yet, so that the button can be hidden while the request is under way. If it
    // fails, the second call brings the button back.
    const answer = ui?.act({ type: 'roll' });
    drawControls();
    if (!(await answer)?.ok) drawControls();
  });
  need('btnUndo').addEventListener('click', () => {
    if (sending()) return;
    restart();
    draw();
  });
  need('btnDone').addEventListener('click', () => void send());

  // ---- events of the match

  /**
   * Animates a turn move by move. `before` is the board in the previous state, if there is one;
   * `drawn` is the board that the page shows at present.
   */
  const animateTurn = (
    event: Moved,
    before: Board | null | undefined,
    drawn: Board,
    pause: boolean,
  ) => {
    // Each step is applied to the result of the one before, so every scene holds a complete board.
    let board = before ?? drawn;
    const steps = event.moves.map((step): Scene => {
      const { s, hit } = apply(board, event.seat, step);
      board = s;
      return { board, ms: STEP_MS, cue: () => ui?.play(hit ? 'hit' : 'move') };
    });
    // The state may already contain the next hand, so this scene keeps the final position of the
    // old one in view.
    if (pause) steps.push({ board, ms: PAUSE_MS });
    if (before && boardKey(board) !== boardKey(drawn)) return moves.play(steps);
    // The page already shows this position, usually because the player made the moves here. Only
    // the sound is missing.
    if (event.hits.length > 0) ui?.play('hit');
    else if (event.seat !== S?.me) ui?.play('move');
    // Plays just the pause, as the moves themselves are already on the board.
    if (before && pause) moves.play(steps.slice(-1));
  };

  const showEvent = (event: BoardEvent, state: BoardState, handle: BoardUi) => {
    const mine = 'seat' in event && event.seat === state.me;
    if (event.t === 'start') dice.clear();
    else if (event.t === 'opening') {
      const [first, second] = event.dice;
      handle.toast(`Începe ${nameOf(state, event.first)} (${first} – ${second})`, 2600);
    } else if (event.t === 'nomove') {
      const other = `${nameOf(state, event.seat)} nu poate muta.`;
      handle.toast(mine ? 'Nu ai nicio mutare posibilă: tura trece.' : other, 2600);
      // The new state no longer contains this throw, but the players should see its dice.
      dice.show(`vain ${positionKey(state)}`, event.dice, event.seat, []);
      // While this is set, `drawDice` does not clear the dice. It must be reset before the call,
      // or they would stay.
      vainTimer = setTimeout(() => {
        vainTimer = undefined;
        drawDice();
      }, PAUSE_MS);
    } else if (event.t === 'hand') {
      const won = event.winner === state.me;
      const who = won ? 'Ai câștigat' : `${nameOf(state, event.winner)} a câștigat`;
      const worth = event.marte ? ' cu MARTE (2 puncte)' : ' (1 punct)';
      const [a, b] = [event.score[bottom()], event.score[1 - bottom()]];
      handle.toast(`${who} mâna${worth} · scor ${a}–${b}`, 3600);
      handle.play(won ? 'win' : 'lose');
      score.pop();
    }
  };

  // Has to come after `points` is declared, because `drawMarks` uses it.
  draw();

  return {
    tick: seats.tick,
    render(next: BoardState, events: BoardEvent[], handle: BoardUi) {
      // Boards of another match or round are no starting point for an animation.
      const before = S?.id === next.id && S.round === next.round ? S : undefined;
      // Must be read before `restart` discards the composed turn; `animateTurn` uses it to
      // recognise moves that the player has already seen.
      const drawn = play?.board ?? before?.game ?? freshBoard();
      const ends = events.some(({ t }) => t === 'hand');
      ui = handle;
      S = next;
      const changed = positionKey(next) !== position;
      position = positionKey(next);
      // Needs the new `ui` and `S`. If the position is the same, selection and picked moves
      // survive the update.
      if (changed) restart();
      score.show(next.game, bottom(), next.me >= 0);
      for (const event of events) {
        showEvent(event, next, handle);
        if (event.t === 'moved') animateTurn(event, before?.game, drawn, ends);
      }
      seats.show(next, handle);
      draw();
    },
  };
}
