import { record } from '../../logic/base/input.ts';
import type { Services } from '../services.ts';

// Idempotent calls: browsers send one again by themselves when its connection closes before the answer
// came. So pages give each call a name of its own, and one that comes twice is done once.

/** Longer than any page waits for an answer. */
const REMEMBERED_MS = 30_000;
/** Of one player. A page asks one thing after the other, and few people have many pages open. */
const REMEMBERED = 12;
const LONGEST_NAME = 40;

const isName = (name: unknown): name is string =>
  typeof name === 'string' && name !== '' && name.length <= LONGEST_NAME;

/** Does the work, or answers as it did before under this name. Without a name it is always done. */
export type Once = <T>(
  who: string | number,
  name: unknown,
  work: () => T | Promise<T>,
) => Promise<T>;

export function rememberAnswers(): Once {
  const known = new Map<string | number, Map<string, Promise<unknown>>>();

  return async <T>(who: string | number, name: unknown, work: () => T | Promise<T>): Promise<T> => {
    if (!isName(name)) return work();
    const own = known.get(who) ?? new Map<string, Promise<unknown>>();
    const before = own.get(name) as Promise<T> | undefined;
    if (before) return before;

    // It may be repeated while it is still being answered, and a refusal is an answer, too.
    const answer = (async () => work())();
    known.set(who, own.set(name, answer));
    if (own.size > REMEMBERED) own.delete(own.keys().next().value!);
    setTimeout(() => {
      own.delete(name);
      if (own.size === 0) known.delete(who);
    }, REMEMBERED_MS).unref();
    return answer;
  };
}

/**
 * Keeps on disk how each player's last calls that moved credit were answered, in one step with what
 * they moved: repeated after a crash, none is played again either.
 */
export const lastCalls =
  ({ store, now }: Pick<Services, 'store' | 'now'>) =>
  <T>(player: number, name: unknown, work: () => T): T => {
    if (!isName(name)) return work();
    const last = store.get<{ answer: string }>(
      'SELECT answer FROM last_calls WHERE player = ? AND name = ?',
      player,
      name,
    );
    if (last) return JSON.parse(last.answer);
    const answer = work();
    // Whatever moves credit tells the player's new profile.
    if ('profile' in record(answer)) {
      // The last one stays: a phone that slept meanwhile may repeat it hours later.
      const old = now() - REMEMBERED_MS;
      store.run('DELETE FROM last_calls WHERE player = ? AND at < ?', player, old);
      const text = JSON.stringify(answer);
      store.run('INSERT INTO last_calls VALUES (?, ?, ?, ?)', player, name, text, now());
    }
    return answer;
  };
