import { record } from '../../logic/base/input.ts';
import { ask } from './rest.ts';

/** Where a game is played: what stands there, and its operations by name. */
export interface Play {
  state(): Promise<unknown>;
  act(operation: string, asked?: object): Promise<unknown>;
}

export const onServer = (game: string, at: object = {}): Play => ({
  state: () => ask(`GET /api/${game}/state`, at),
  act: (operation, asked) =>
    ask(`POST /api/${game}/${operation}`, { ...at, ...asked }, { queue: true }),
});

/** The calls of a game, answered in a while. */
export type Actions<Game> = {
  [Name in keyof Game]: Game[Name] extends (...asked: infer Asked) => infer Answer
    ? (...asked: Asked) => Promise<Answer>
    : never;
};

/** Each operation as a function of its own, typed by the table of all calls. */
export function actionsOf<Game>(
  { state, act }: Play,
  operations: readonly string[],
): Actions<Game> {
  /** The move that the page shows: what is pressed here is not meant for any other. */
  let move: unknown;
  const take = (answer: unknown): unknown => {
    const told = record(answer);
    move = told.move ?? move;
    delete told.move;
    return answer;
  };
  const named = operations.map(name => [
    name,
    async (asked?: object) => take(await act(name, { ...asked, move })),
  ]);

  /** A state that comes late does not know what has been played here meanwhile. */
  async function stateNow(): Promise<unknown> {
    const before = move;
    const answer = await state();
    return move === before ? take(answer) : stateNow();
  }
  return { state: stateNow, ...Object.fromEntries(named) };
}
