/*
 * Runs the player's side of the mill board. `render` takes a new state with its events: it
 * animates the stones, matches them to the board, announces the events and redraws marks and
 * texts. Presses go the other way: `press` selects a piece or hands an action to `send`, and the
 * position changes when `render` brings the new state. The closures share the current state, the
 * selected and pointed points and the hint; `draw` derives the marks from these, so a change to
 * them needs a `draw` to become visible.
 */
import { MoaraEngine } from '../../../logic/boards/moara.ts';
import { need } from '../../base/dom.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../base/noticed.ts';
import { fmt, setText } from '../../base/text.ts';
import type { RunTask } from '../../screens/match/task-worker.ts';
import { hasTurn, turnTime } from '../../screens/match/turn.ts';
import { closedLines } from './lines.ts';
import { playerPlates } from './plates.ts';
import { pointButtons } from './points.ts';
import { colourOf, stoneLayer } from './stones.ts';
import type { MillTasks } from './thinking.ts';
import type { MillEvent, MillState, MillUi } from './types.ts';

const HINT_MS = 2600;
/** Players are warned when only this many moves remain before a draw for lack of captures. */
const WARN = 12;
/**
 * Stands in for the board until there is a game; −1 marks a point without a stone.
 */
const EMPTY = Array<number>(24).fill(-1);
const UNPLACED = [MoaraEngine.PIECES, MoaraEngine.PIECES];

const nameOf = (S: MillState, seat: number): string => S.seats[seat]?.name || 'Adversarul';

/** Describes another player's move in a sentence for screen readers. */
export function eventText(event: MillEvent, S: MillState): string | undefined {
  if (!('seat' in event) || event.seat === S.me) return undefined;
  const name = nameOf(S, event.seat);
  // Points count from 0 in the code but from 1 in texts, as on the buttons: `to` 0 is read out as
  // point 1.
  if (event.t === 'placed') return `${name} a așezat o piesă pe punctul ${event.to + 1}`;
  if (event.t === 'moved') return `${name} a mutat de pe ${event.from + 1} pe ${event.to + 1}`;
  return event.t === 'took' ? `${name} a scos piesa de pe punctul ${event.at + 1}` : undefined;
}

/** Controls the mill board and the status texts around it. */
export function millScreen(think: RunTask<MillTasks>) {
  let ui: MillUi | undefined;
  let S: MillState | undefined;
  let selected = -1;
  /** The point that has the pointer or the keyboard focus; −1 for none. */
  let pointed = -1;
  let hint: number[] = [];
  let hintTimer: ReturnType<typeof setTimeout> | undefined;
  const time = turnTime();
  const stones = stoneLayer();
  const plates = playerPlates();
  const drawLines = closedLines();

  /** The seat shown on the left: the viewer's own, or seat 0 for spectators. */
  const left = () => Math.max(0, S?.me ?? 0);
  // `mine` decides what texts and highlights say about the turn, while `mayAct` decides whether
  // input is accepted. Both are false until there is a game.
  const mine = () => Boolean(ui?.myTurn() && S?.game);
  const mayAct = () => Boolean(ui?.mayAct() && S?.game);
  const view = () => S?.game;

  const legal = () => {
    const game = view();
    // While a piece has to be taken there are no steps; the points to press then come from
    // `canTake`.
    if (!game || !mayAct() || game.take) return [];
    return MoaraEngine.steps(MoaraEngine.fromView(game), left());
  };

  // ---- drawing

  const draw = () => {
    const game = view();
    const moves = legal();
    const sources = new Set(moves.map(({ from }) => from));
    // This also drops the selection when the player may not act, because `legal` then returns
    // nothing.
    if (!sources.has(selected)) selected = -1;
    // A step from −1 places a piece from the hand, so this is true during the placing phase.
    const placing = sources.has(-1);
    // Pointing at a piece is enough to show where it can move.
    const from = selected >= 0 ? selected : pointed;
    const targets = new Set(moves.filter(move => move.from === from).map(({ to }) => to));
    const prey = mayAct() ? (game?.canTake ?? []) : [];
    // The viewer's own last move isn't marked, just the opponent's.
    const last = game?.last && game.last.seat !== S?.me ? game.last : undefined;
    const board = game?.board ?? EMPTY;

    points.mark('free', point => placing && board[point] < 0);
    points.mark('dest', point => !placing && targets.has(point));
    points.mark('lastF', point => last?.from === point && board[point] < 0);
    points.mark('hint', point => hint.includes(point));
    // A point is useful if a piece can be placed there, if its piece can move or be taken, or if
    // the selected piece can go there. Merely pointing at a piece marks its targets but doesn't
    // enable them.
    points.enable(point =>
      placing
        ? board[point] < 0
        : sources.has(point) || prey.includes(point) || (selected >= 0 && targets.has(point)),
    );
    points.name(board, game?.white ?? 0);
    stones.mark('can', point => selected < 0 && sources.has(point));
    stones.mark('sel', point => point === selected);
    stones.mark('prey', point => prey.includes(point));
    stones.mark('inmill', point => MoaraEngine.inMill(board, point));
    stones.mark('last', point => last?.to === point);
    need('board').dataset.own = colourOf(left(), game?.white ?? 0);
    drawLines(game, left());
    drawStatus();
  };

  const drawStatus = () => {
    const game = view();
    const playing = S && hasTurn(S) && game;
    setText(need('bMsg'), S ? message(S) : 'Moară');
    need('stPc').className = playing ? colourOf(S!.current, game.white) : '';
    need('mStatus').classList.toggle('mine', mine());
    need('mStatus').classList.toggle('takes', mine() && Boolean(game?.take));
    need<HTMLButtonElement>('btnHint').disabled = !mayAct();
    if (!S) return;
    // With a `quietMax` of 40, the warning first shows at 28 quiet moves, when 12 are left. It
    // also needs both hands to be empty, so it can't appear while pieces are still being placed.
    const left = game ? game.quietMax - game.quiet : 0;
    const warn = playing && game.hand[0] + game.hand[1] === 0 && left <= WARN;
    const stake = `Miză ${fmt(S.stake)} · Pot ${fmt(S.stake * S.seatsN)}`;
    const draw =
      left === 1
        ? 'Remiză după încă o mutare fără piese scoase'
        : `Remiză după încă ${left} mutări fără piese scoase`;
    setText(need('tLimits'), warn ? draw : stake);
  };

  const message = (state: MillState): string => {
    const { phase, game, current } = state;
    if (!hasTurn(state) || !game) {
      return phase === 'waiting' ? 'Se așteaptă jucători' : 'Partida s-a terminat';
    }
    if (!mine()) {
      return game.take
        ? `${nameOf(state, current)} a făcut moară…`
        : `Mută: ${nameOf(state, current)}`;
    }
    if (game.take) return 'MOARĂ! Scoate o piesă a adversarului';
    const step = game.phase[current];
    if (step === 'place') return `Mută: tu · așază o piesă (${game.hand[current]} rămase)`;
    if (step === 'fly')
      return selected >= 0 ? 'Zbori: alege orice punct liber' : 'Zbori: alege o piesă';
    return selected >= 0 ? 'Atinge punctul luminat' : 'Mută: tu · alege o piesă';
  };

  const tick = () => {
    plates.tick();
    const { text, low } = time.left(ui?.timeLeft() ?? 0);
    setText(need('timeTxt'), text);
    need('mTimer').classList.toggle('low', low && mine());
  };

  // ---- the player's moves

  const clearHint = () => {
    clearTimeout(hintTimer);
    hint = [];
  };

  // Clears the selection and the hint at once, without waiting for the answer, so that they don't
  // linger on the board after the press.
  const send = async (action: Parameters<MillUi['act']>[0]) => {
    const answer = ui?.act(action);
    selected = -1;
    clearHint();
    draw();
    // After a refused or missing answer, the marks are drawn again, since what the player may do
    // can have changed while waiting.
    if (!(await answer)?.ok) draw();
  };

  /** The second press of a double click must not deselect the piece that the first one selected. */
  const isRepeated = repeatedPress(DOUBLE_CLICK_MS);
  const press = (point: number, pressedAt: number) => {
    // Asked before the early returns, so that presses which lead to nothing are passed on as well.
    const again = isRepeated(pressedAt);
    const game = view();
    if (!game || !mayAct() || (again && point === selected)) return;
    if (game.take) {
      if (game.canTake.includes(point)) void send({ type: 'take', at: point });
      return;
    }
    const moves = legal();
    // While placing, both `from` and `selected` are −1, so one press on a free point is a complete
    // step. Later a step matches only after its piece has been selected.
    const step = moves.find(({ from, to }) => from === selected && to === point);
    if (step) {
      ui?.play('move');
      void send(step.from < 0 ? { type: 'place', to: point } : { type: 'move', ...step });
    } else if (moves.some(({ from }) => from === point)) {
      // Pressing the selected piece again deselects it; pressing another movable piece switches to
      // that one.
      selected = selected === point ? -1 : point;
      ui?.play('sel');
      draw();
    }
  };

  const points = pointButtons(press, point => {
    if (point === pointed) return;
    pointed = point;
    // With a selected piece, the targets depend on the selection and not on the pointer, so no
    // drawing is needed.
    if (selected < 0 && mine()) draw();
  });

  need('btnHint').addEventListener('click', async () => {
    const game = view();
    if (!game || !mayAct()) return;
    clearHint();
    const seat = left();
    // A failed search counts as an empty hint, which marks nothing.
    const found = await think('hint', game, seat).catch(() => []);
    // The turn may have passed while the computer was thinking.
    if (!mayAct() || view()?.moves !== game.moves || view()?.take !== game.take) return;
    hint = found;
    // Two points are a piece and its target: for [4, 7], point 4 gets selected, and a press on 7
    // then makes the move.
    if (found.length === 2) selected = found[0];
    // When the time is up the marks disappear, but a piece selected by the hint stays selected.
    hintTimer = setTimeout(() => {
      hint = [];
      draw();
    }, HINT_MS);
    draw();
  });

  // ---- events from the table

  const animate = (event: MillEvent) => {
    // In the calls below, side 0 is the left seat and side 1 the other, whatever their seat
    // numbers.
    if (event.t === 'start') stones.clear();
    else if (event.t === 'placed') stones.place(event.seat === left() ? 0 : 1, event.to);
    else if (event.t === 'moved') stones.move(event.from, event.to);
    else if (event.t === 'took') stones.take(event.at);
  };

  const announceEvent = (event: MillEvent, state: MillState, { toast, play }: MillUi) => {
    if (!('seat' in event)) return;
    const own = event.seat === state.me;
    const name = nameOf(state, event.seat);
    if (event.t === 'first') {
      toast(own ? 'Ai albele: tu începi!' : `${name} are albele și începe`, 2600);
    } else if (event.t === 'placed' || event.t === 'moved') {
      // The viewer's own move has already made its sound in `press`.
      if (!own) play('move');
      if (event.mill) {
        play('mill');
        toast(own ? 'MOARĂ! Alege o piesă de scos' : `${name} a făcut MOARĂ!`, 2200);
      } else if (event.fly && !own) toast(`${name} zboară cu 3 piese`, 1800);
    } else if (event.t === 'took') play('take');
    else if (event.t === 'blocked') {
      const blocked = 'Nu mai ai nicio mutare: ești blocat.';
      toast(own ? blocked : `${name} e blocat și nu mai poate muta!`, 3000);
    }
  };

  const announcePhase = (before: MillState, state: MillState, { toast }: MillUi) => {
    const [was, is] = [before, state].map(({ game }) => game?.phase[state.me]);
    // Without an earlier game there is no phase to compare with, so joining a match midway shows
    // no message.
    if (!was || was === is || state.phase !== 'playing') return;
    if (is === 'move') toast('Toate piesele sunt așezate: acum muți pe linii.', 2600);
    else if (is === 'fly') toast('Ți-au rămas 3 piese: acum poți zbura oriunde!', 3000);
  };

  stones.match(EMPTY, UNPLACED, 0, 0);
  // `draw` uses the constant `points`, so the first call has to come after `pointButtons` has
  // returned.
  draw();

  return {
    tick,
    render(next: MillState, events: MillEvent[], handle: MillUi) {
      // A state of another match counts as having no predecessor, which resets the selection and
      // skips the phase messages.
      const before = S?.id === next.id ? S : undefined;
      ui = handle;
      S = next;
      time.begin(next);
      // A new round, turn or capture makes the selection and the hint outdated; other updates
      // leave them as they are.
      if (
        before?.round !== next.round ||
        before.current !== next.current ||
        before.game?.take !== next.game?.take
      ) {
        selected = -1;
        clearHint();
      }
      // The events are played on the stones first, and `match` then gets the final board. In the
      // opposite order, a move would start from a position that already contains it.
      for (const event of events) animate(event);
      const { board = EMPTY, hand = UNPLACED, white = 0 } = next.game ?? {};
      stones.match(board, hand, white, left());
      for (const event of events) announceEvent(event, next, handle);
      // Spectators have a negative `me` and so no phase of their own to announce.
      if (before?.round === next.round && next.me >= 0) announcePhase(before, next, handle);
      plates.show(next, handle);
      draw();
      tick();
    },
  };
}
