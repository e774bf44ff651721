import {
  apply,
  type Board,
  type From,
  type Step,
  type TableMove,
} from '../../../logic/boards/backgammon/board.ts';
import { type Dice, sameStep, sequences } from '../../../logic/boards/backgammon/plays.ts';

/** Composes a player's turn move by move. Only legal turns can result from it. */
export function compose(base: Board, seat: number, dice: Dice) {
  const plays = sequences(base, seat, dice);
  const picked: TableMove[] = [];
  let board = base;
  let selected: From | null = null;

  /** Returns the moves that may follow those already made. */
  const next = (): TableMove[] => {
    const moves: TableMove[] = [];
    for (const play of plays) {
      const move = play.moves[picked.length];
      if (!move || !picked.every((done, i) => sameStep(done, play.moves[i]))) continue;
      if (!moves.some(other => sameStep(other, move))) moves.push(move);
    }
    return moves;
  };
  let open = next();

  const from = (field: From) => open.filter(move => move.from === field);
  const pick = (move: TableMove | undefined): TableMove | undefined => {
    if (!move) return undefined;
    picked.push(move);
    board = apply(board, seat, move).s;
    selected = null;
    open = next();
    return move;
  };

  return {
    needed: plays[0].moves.length,
    picked,
    get board() {
      return board;
    },
    get selected() {
      return selected;
    },
    /** Returns the possible moves of the checker on a field, or those of all checkers. */
    moves: (field?: From): TableMove[] => (field === undefined ? open : from(field)),
    full: (): boolean => picked.length >= plays[0].moves.length,
    /** Makes this move, if it is legal. */
    step: (step: Step): TableMove | undefined => pick(open.find(move => sameStep(move, step))),
    /**
     * Handles a press on a point or the bar. Moves the selected checker there, if that is legal.
     * Otherwise, selects the checker that lies there, or moves it at once if it has only one move.
     * Returns the move that was made.
     */
    touch(field: From): TableMove | undefined {
      const chosen = selected !== null && from(selected).find(({ to }) => to === field);
      if (chosen) return pick(chosen);
      const ways = from(field);
      if (ways.length === 1) return pick(ways[0]);
      selected = ways.length > 0 && selected !== field ? field : null;
      return undefined;
    },
    /** Handles a press on the tray: bears off the selected checker. */
    bearOff: (): TableMove | undefined =>
      pick(selected === null ? undefined : from(selected).find(({ to }) => to === 'off')),
  };
}

export type Composition = ReturnType<typeof compose>;
