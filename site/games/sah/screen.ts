import type { SahEvent } from '../../../logic/boards/sah/match.ts';
import type { ChessMove } from '../../../logic/boards/sah/rules.ts';
import { SahEngine } from '../../../logic/boards/sah.ts';
import type { TableEvent } from '../../../logic/match/table.ts';
import { announce } from '../../base/announce.ts';
import { need } from '../../base/dom.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../base/noticed.ts';
import { fmt, setText } from '../../base/text.ts';
import { pieceLayer } from '../../screens/match/pieces.ts';
import type { RunTask } from '../../screens/match/task-worker.ts';
import { turnTime } from '../../screens/match/turn.ts';
import { showEvent } from './events.ts';
import { PAD, pressedSquare, rowAndColumn, SQ } from './geometry.ts';
import { levelPicker } from './level.ts';
import { moveList } from './move-list.ts';
import { SahPieces } from './pieces.ts';
import { followPointer } from './pointer.ts';
import { promotion } from './promotion.ts';
import { side } from './side.ts';
import { squares } from './squares.ts';
import type { ChessTasks } from './thinking.ts';
import { nameOf, type SahState, type SahUi } from './types.ts';

const START_BOARD = SahEngine.parseFen().b;
const HINT_MS = 3000;
const LOW_TURN_MS = 10_000;
const TALL = 187;
const WIDE = 132;

/** Creates the chess board and everything around it. */
export function chessScreen(think: RunTask<ChessTasks>) {
  let ui: SahUi | undefined;
  let S: SahState | undefined;
  let arrived = 0;
  const turn = turnTime(LOW_TURN_MS);
  let moves: ChessMove[] = [];
  let selected = -1;
  let turned = false;
  /** Whether White was at the bottom when the squares were last positioned. */
  let laidOut: boolean | undefined;
  let hint: number[] = [];
  let hintTimer: ReturnType<typeof setTimeout> | undefined;

  const white = () => {
    const own = S?.game && S.me >= 0 ? S.game.white === S.me : true;
    return own !== turned;
  };
  const sending = () => Boolean(ui?.sending());
  const toMove = () => Boolean(ui?.myTurn() && S?.game && !S.game.ended);
  const mayMove = () => toMove() && !sending();
  const target = (to: number) => moves.find(move => move.from === selected && move.to === to);
  const movable = (from: number) => moves.some(move => move.from === from);

  const pieces = pieceLayer({
    host: need('pcs'),
    draw: (piece, letter) => {
      piece.innerHTML = SahPieces.svg(letter);
    },
    at(square) {
      const { row, col } = rowAndColumn(square, white());
      const x = PAD + (col + 0.5) * SQ - WIDE / 2;
      return { x, y: PAD + (row + 1) * SQ - 1 - TALL, z: 10 + row };
    },
  });
  const board = squares((square, pressedAt) => tap(square, pressedAt));
  const list = moveList();
  const promo = promotion();
  const top = side('plateOp', 'clockOp');
  const bottom = side('plateMe', 'clockMe');
  const levels = levelPicker(() => S && ui && levels.send(S, ui));

  const draw = () => {
    const view = S?.game;
    const mine = mayMove();
    moves = view && mine ? SahEngine.legal(SahEngine.fromView(view)) : [];
    if (!movable(selected)) selected = -1;
    board.mark({ view, moves, selected, hint });
    list.show(view?.hist ?? []);
    if (!S) return;
    top.show(S, !white());
    bottom.show(S, white());
    showStatus();
    tick();
  };

  const showStatus = () => {
    const checked = S?.game ? S.game.check >= 0 : false;
    const mine = toMove();
    // While a move is being sent, the old message stays until the table says whose turn it is.
    if (!sending()) setText(need('bMsg'), message(checked, mine));
    need('sStatus').classList.toggle('mine', mine);
    need('sStatus').classList.toggle('checked', mine && checked);
    need<HTMLButtonElement>('btnHint').disabled = !mayMove();
    const playing = S?.phase === 'playing' && S.me >= 0 && !S.game?.ended;
    // The player can't resign while a move is being sent: its result must be seen first.
    need<HTMLButtonElement>('btnResign').disabled = !playing || sending();
  };

  const message = (checked: boolean, mine: boolean): string => {
    if (S?.phase !== 'playing' || S.game?.ended) {
      return S?.phase === 'waiting' ? 'Se așteaptă jucători' : 'Partida s-a terminat';
    }
    if (mine && checked) return 'ȘAH! Apără-ți regele';
    if (mine) return selected >= 0 ? 'Alege unde muți' : 'Mută: tu';
    return `${checked ? 'Șah! · ' : ''}Mută: ${nameOf(S, S.current)}`;
  };

  const layOut = () => {
    if (laidOut === white()) return;
    laidOut = white();
    board.layOut(laidOut);
    pieces.settle();
  };

  const tick = () => {
    if (!S) return;
    const passed = Date.now() - arrived;
    const left = turn.left(ui?.timeLeft() ?? 0);
    for (const each of [top, bottom]) each.tick(S, passed, left);
  };

  // ---- the player's moves

  const clearHint = () => {
    clearTimeout(hintTimer);
    hint = [];
  };

  const select = (square: number) => {
    selected = square;
    if (square >= 0) {
      ui?.play('sel');
      announceTargets(square);
    }
    draw();
  };

  /** Tells screen readers to which squares the chosen piece can move. */
  const announceTargets = (from: number) => {
    const piece = SahPieces.NAME[(S?.game?.board[from] ?? '').toLowerCase()];
    const targets = new Set(moves.filter(move => move.from === from).map(({ to }) => to));
    const names = [...targets].map(SahEngine.sqName).join(', ');
    announce(`Ai ales: ${piece}. Poate merge pe ${names}`);
  };

  /** The second press of a double click must not deselect the piece that the first one selected. */
  const isRepeated = repeatedPress(DOUBLE_CLICK_MS);
  const tap = (square: number, pressedAt: number) => {
    const again = isRepeated(pressedAt);
    if (!mayMove() || (again && square === selected)) return;
    if (selected >= 0 && square !== selected && target(square)) {
      choose(selected, square);
    } else if (movable(square)) {
      select(square === selected ? -1 : square);
    } else if (selected >= 0) {
      select(-1);
    } else if (isOwn(square)) {
      const checked = (S?.game?.check ?? -1) >= 0;
      const stuck = 'Piesa asta nu are unde să se mute.';
      ui?.toast(checked ? 'Ești în șah: mută ceva care îți apără regele.' : stuck, 2200);
    }
  };

  const isOwn = (square: number) => {
    const piece = S?.game?.board[square];
    return Boolean(piece) && piece! < 'a' === (S?.game?.turn === 'w');
  };

  /** Plays a move. If it promotes a pawn, the player first chooses the new piece. */
  const choose = (from: number, to: number) => {
    const move = moves.find(each => each.from === from && each.to === to);
    if (!move?.promo) return void send(from, to);
    promo.ask(move.p === 'P', letter => {
      if (letter) return void send(from, to, letter);
      pieces.settle();
      select(-1);
    });
  };

  const send = async (from: number, to: number, letter = '') => {
    const answer = ui?.act({ type: 'move', from, to, promo: letter });
    clearHint();
    select(-1);
    if ((await answer)?.ok) return;
    pieces.settle();
    draw();
  };

  followPointer({
    board: need('sBoard'),
    white,
    pressedSquare: point =>
      pressedSquare(
        point,
        white(),
        square => Boolean((S?.game?.board ?? START_BOARD)[square]),
        square => Boolean(target(square)),
      ),
    movable: square => mayMove() && movable(square),
    tap,
    over: square => board.highlight('over', square),
    lift(square) {
      if (selected !== square) select(square);
      return pieces.at(square);
    },
    drag: square => board.highlight('drop', target(square) ? square : -1),
    drop(from, to) {
      if (to === from || !target(to)) return;
      pieces.preview(from, to);
      choose(from, to);
    },
  });

  need('btnHint').addEventListener('click', async () => {
    if (!mayMove() || !S?.game) return;
    clearHint();
    const { fen } = S.game;
    const position = SahEngine.parseFen(fen);
    const move = await think('hint', position).catch(() => SahEngine.advise(position));
    // The turn may have passed while the computer was thinking.
    if (!move || !mayMove() || S.game?.fen !== fen) return;
    hint = [move.from, move.to];
    if (move.promo) ui?.toast(`Promovează pionul în ${SahPieces.NAME[move.promo]}`, HINT_MS);
    hintTimer = setTimeout(() => {
      hint = [];
      draw();
    }, HINT_MS);
    select(move.from);
  });
  need('btnFlip').addEventListener('click', () => {
    turned = !turned;
    layOut();
    draw();
  });
  need('btnResign').addEventListener('click', () => {
    if (S?.phase !== 'playing' || S.me < 0) return;
    const { turnNo } = S;
    ui?.modal('ABANDONEZI?', 'Partida se încheie și adversarul câștigă potul.', [
      ['NU', 'ghost'],
      ['DA, ABANDONEZ', 'danger', () => void ui?.act({ type: 'resign' }, turnNo).then(draw)],
    ]);
  });

  // ---- events of the match

  const animate = (event: TableEvent | SahEvent) => {
    if (event.t === 'start' || event.t === 'first') pieces.clear();
    if (event.t !== 'move') return;
    const { seat, from, to, ep, castle, promo: letter } = event;
    const isWhite = seat === S?.game?.white;
    if (ep) pieces.take(to + (isWhite ? 8 : -8));
    if (castle) pieces.move(to > from ? to + 1 : to - 2, to > from ? to - 1 : to + 1);
    pieces.move(from, to);
    if (letter) {
      const piece = isWhite ? letter.toUpperCase() : letter;
      setTimeout(() => pieces.change(to, piece), 250);
    }
  };

  layOut();
  pieces.syncTo(START_BOARD);
  draw();

  return {
    tick,
    render(next: SahState, ev: (TableEvent | SahEvent)[], handle: SahUi) {
      const before = S;
      ui = handle;
      S = next;
      arrived = Date.now();
      turn.begin(next);
      const fresh = before?.round !== next.round || before.id !== next.id;
      if (fresh) turned = false;
      if (fresh || before.current !== next.current || before.game?.fen !== next.game?.fen) {
        selected = -1;
        clearHint();
        promo.close();
      }
      layOut();
      if (fresh && next.me >= 0) board.begin(white());
      for (const event of ev) animate(event);
      pieces.syncTo(next.game?.board ?? START_BOARD);

      const level = next.game?.botLv ?? 0;
      const computer = next.seats.some((seat, i) => seat?.bot && i !== next.me);
      need('tLevel').hidden = next.me < 0 || !computer || level === 0;
      setText(need('tLevel'), `Nivel ${level}`);
      const stakes = `Miză ${fmt(next.stake)} · Pot ${fmt(next.stake * next.seatsN)}`;
      setText(need('tLimits'), next.stake > 0 ? stakes : '');
      levels.send(next, handle);
      for (const event of ev) showEvent(event, next, handle);
      const won = ev.some(e => e.t === 'end' && !e.draw && e.winners.includes(next.me));
      if (won && computer) levels.raise(handle, next.game?.botLv);
      draw();
    },
  };
}
