import { record } from '../../logic/base/input.ts';
import type { GameOperations } from '../../logic/house/facts.ts';
import { requestByName } from './rest.ts';

/** Runs a game on the server or, in demo mode, in the page. */
export interface GameBackend {
  state(): Promise<unknown>;
  /** `isRound`: pages count the operation as a round for their tips and offers. */
  act(operation: string, asked: Record<string, unknown>, isRound: boolean): Promise<unknown>;
}

export const serverBackend = (game: string, at: object = {}): GameBackend => ({
  state: () => requestByName(`GET /api/${game}/state`, at),
  act: (operation, asked, isRound) =>
    requestByName(`POST /api/${game}/${operation}`, { ...at, ...asked }, { queue: true, isRound }),
});

/** The calls of a game as functions that return promises. */
export type Actions<Game> = {
  [Name in keyof Game]: Game[Name] extends (...asked: infer Asked) => infer Answer
    ? (...asked: Asked) => Promise<Answer>
    : never;
};

/** Returns a function for each operation, and `state` to read the game's state. */
export function actionsOf<Game>(
  { state, act }: GameBackend,
  operations: GameOperations['operations'],
): Actions<Game> {
  /**
   * Number of the state that the page shows. Sent with each action, so that an action meant for an
   * older state can be refused.
   */
  let move: unknown;
  const take = (answer: unknown): unknown => {
    const reply = record(answer);
    move = reply.move ?? move;
    delete reply.move;
    return answer;
  };
  const named = Object.entries(operations).map(([name, { round }]) => [
    name,
    async (asked?: object) => take(await act(name, { ...asked, move }, round === true)),
  ]);

  /**
   * Reads the game's state. If the player acts meanwhile, reads it again, because the response may
   * be older than the action.
   */
  async function stateNow(): Promise<unknown> {
    const before = move;
    const answer = await state();
    return move === before ? take(answer) : stateNow();
  }
  return { state: stateNow, ...Object.fromEntries(named) };
}
