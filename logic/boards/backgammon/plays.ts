import { apply, type Board, type Step, single, type TableMove } from './board.ts';

/** One legal way to play a roll of the dice, and the position after it. */
export interface Sequence {
  moves: TableMove[];
  state: Board;
}

export type Dice = readonly number[];

/** Returns the dice values to play; a double is played four times. */
const diceToPlay = ([x, y]: Dice): number[] => (x === y ? [x, x, x, x] : [x, y]);

export const boardKey = ({ pos, bar, off }: Board): string => `${pos}/${bar}/${off}`;

const without = (dice: number[], die: number): number[] => dice.toSpliced(dice.indexOf(die), 1);

export const sameStep = (a: Step, b: Step): boolean => a.from === b.from && a.to === b.to;

/**
 * Returns every legal way to play a roll. The rules require using as many dice as possible. If no
 * move is possible, returns one sequence without moves.
 */
export function sequences(board: Board, seat: number, dice: Dice): Sequence[] {
  const double = dice[0] === dice[1];
  const met = new Set<string>();
  let found: Sequence[] = [];
  let longest = 0;

  const end = (moves: TableMove[], state: Board) => {
    if (moves.length < longest) return;
    if (moves.length > longest) {
      found = [];
      longest = moves.length;
    }
    // With two different dice, playing either one first can lead to the same moves, for example
    // when bearing off. Keep only one of these sequences.
    if (!double) {
      const key = moves.map(({ from, to }) => `${from}/${to}`).join();
      if (met.has(key)) return;
      met.add(key);
    }
    found.push({ moves, state });
  };

  // Caches the moves for each position, because playing the dice of a double in a different order
  // often leads to the same position.
  const known = new Map<string, { move: TableMove; after: Board }[]>();
  const steps = (state: Board, die: number) => {
    const key = `${boardKey(state)}/${die}`;
    let options = known.get(key);
    if (!options) {
      options = single(state, seat, die).map(move => ({
        move,
        after: apply(state, seat, move).s,
      }));
      known.set(key, options);
    }
    return options;
  };

  const search = (state: Board, left: number[], moves: TableMove[]) => {
    let stuck = true;
    for (const die of new Set(left)) {
      const rest = without(left, die);
      for (const { move, after } of steps(state, die)) {
        stuck = false;
        const path = [...moves, move];
        if (rest.length > 0) search(after, rest, path);
        else end(path, after);
      }
    }
    if (stuck) end(moves, state);
  };
  search(board, diceToPlay(dice), []);

  // If only one of two different dice can be played, it must be the higher one where possible.
  const high = Math.max(...dice);
  const higher = longest === 1 && !double ? found.filter(({ moves }) => moves[0].d === high) : [];
  return higher.length > 0 ? higher : found;
}

/**
 * Returns how many moves the player must make with this roll. Faster than listing all `sequences`.
 */
export function requiredMoves(board: Board, seat: number, dice: Dice): number {
  const search = (state: Board, left: number[]): number => {
    let most = 0;
    for (const die of new Set(left)) {
      const rest = without(left, die);
      for (const move of single(state, seat, die)) {
        const more = rest.length > 0 ? search(apply(state, seat, move).s, rest) : 0;
        most = Math.max(most, 1 + more);
        if (most === left.length) return most;
      }
    }
    return most;
  };
  return search(board, diceToPlay(dice));
}
