import {
  apply,
  type Board,
  type From,
  type Step,
  type TableMove,
} from '../../../logic/boards/backgammon/board.ts';
import { type Dice, sameStep, sequences } from '../../../logic/boards/backgammon/plays.ts';

/** A play that grows checker by checker; only legal ones can come out of it. */
export function compose(base: Board, seat: number, dice: Dice) {
  const plays = sequences(base, seat, dice);
  const picked: TableMove[] = [];
  let board = base;
  let selected: From | null = null;

  /** What may follow the picked moves. */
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

  const from = (place: From) => open.filter(move => move.from === place);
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
    /** The moves of the checker there, or of all. */
    moves: (place?: From): TableMove[] => (place === undefined ? open : from(place)),
    full: (): boolean => picked.length >= plays[0].moves.length,
    /** Makes this very move, where it is legal. */
    step: (step: Step): TableMove | undefined => pick(open.find(move => sameStep(move, step))),
    /**
     * A touch of a point or the bar: moves the selected checker there, or the one that lies there
     * when it has only one way, else selects it. Answers the move that was made.
     */
    touch(place: From): TableMove | undefined {
      const chosen = selected !== null && from(selected).find(({ to }) => to === place);
      if (chosen) return pick(chosen);
      const ways = from(place);
      if (ways.length === 1) return pick(ways[0]);
      selected = ways.length > 0 && selected !== place ? place : null;
      return undefined;
    },
    /** A touch of the tray. */
    bearOff: (): TableMove | undefined =>
      pick(selected === null ? undefined : from(selected).find(({ to }) => to === 'off')),
  };
}

export type Composition = ReturnType<typeof compose>;
