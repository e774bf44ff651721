import { record } from '../../logic/base/input.ts';
import type { Services } from '../services.ts';

// Makes POST calls idempotent. Browsers repeat a request by themselves if the connection closes
// before the response. Pages therefore give each POST call a unique id, and the server executes
// each id only once.

/** Responses are remembered for this time, which is longer than any page waits for a response. */
const REMEMBERED_MS = 30_000;
/**
 * Maximum number of responses remembered per player. Only the latest calls of a page can be
 * repeated, and few players have many pages open.
 */
const REMEMBERED = 12;
const MAX_ID_LENGTH = 40;

const isId = (id: unknown): id is string =>
  typeof id === 'string' && id !== '' && id.length <= MAX_ID_LENGTH;

/**
 * Runs `work`, or returns the earlier response if this id was used before. Without a valid id,
 * `work` always runs.
 */
export type Once = <T>(who: string | number, id: unknown, work: () => T | Promise<T>) => Promise<T>;

export function rememberAnswers(): Once {
  const known = new Map<string | number, Map<string, Promise<unknown>>>();

  return async <T>(who: string | number, id: unknown, work: () => T | Promise<T>): Promise<T> => {
    if (!isId(id)) return work();
    const own = known.get(who) ?? new Map<string, Promise<unknown>>();
    const before = own.get(id) as Promise<T> | undefined;
    if (before) return before;

    // Remembers the promise, not its result, because the call may be repeated while it is still
    // running. Errors are remembered, too.
    const answer = (async () => work())();
    known.set(who, own.set(id, answer));
    if (own.size > REMEMBERED) own.delete(own.keys().next().value!);
    setTimeout(() => {
      own.delete(id);
      if (own.size === 0) known.delete(who);
    }, REMEMBERED_MS).unref();
    return answer;
  };
}

/**
 * Saves the responses to each player's last calls that changed credit, in the same transaction as
 * the change. A call repeated after a crash is therefore not executed twice.
 */
export const lastCalls =
  ({ store, now }: Pick<Services, 'store' | 'now'>) =>
  <T>(player: number, id: unknown, work: () => T): T => {
    if (!isId(id)) return work();
    const last = store.get<{ answer: string }>(
      'SELECT answer FROM last_calls WHERE player = ? AND name = ?',
      player,
      id,
    );
    if (last) return JSON.parse(last.answer);
    const answer = work();
    // Every response to a call that changes credit contains the player's new profile.
    if ('profile' in record(answer)) {
      // Deletes only older responses, never the latest one: a phone in standby may repeat its last
      // call hours later.
      const old = now() - REMEMBERED_MS;
      store.run('DELETE FROM last_calls WHERE player = ? AND at < ?', player, old);
      const text = JSON.stringify(answer);
      store.run('INSERT INTO last_calls VALUES (?, ?, ?, ?)', player, id, text, now());
    }
    return answer;
  };
