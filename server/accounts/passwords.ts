import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { Refusal } from '../../logic/base/error.ts';
import type { Services } from '../services.ts';

const run = promisify<string, Buffer, number, Buffer>(scrypt);
const KEY_BYTES = 32;
/**
 * Maximum number of passwords hashed at the same time. Each occupies one of Node's four worker
 * threads, and the other threads must stay free for reading files.
 */
const MAX_PARALLEL = 2;
/**
 * Maximum length of the queue. In a longer queue, the last client would stop waiting before its
 * turn.
 */
const MOST_WAITING = 300;
const UNKNOWN_PLAYER_HASH = `${'A'.repeat(22)}.${'A'.repeat(43)}`;

export function readPassword(value: unknown): string {
  if (typeof value !== 'string' || value.length < 6) {
    throw new Refusal('Parola trebuie să aibă cel puțin 6 caractere.');
  }
  if (value.length > 200) throw new Refusal('Parola este prea lungă.');
  return value;
}

let running = 0;
/**
 * Passwords waiting to be hashed, by IP address or e-mailed link. The queue takes one from each
 * address in turn, so that a flood from one address doesn't delay the others. The callback gets
 * false if the password is refused because the queue is full.
 */
const waiting = new Map<string, ((mayStart: boolean) => void)[]>();

function waitForTurn(from: string): Promise<boolean> {
  const queue = waiting.get(from) ?? [];
  waiting.set(from, queue);
  const turn = new Promise<boolean>(start => queue.push(start));
  const queues = [...waiting.values()];
  if (queues.flat().length > MOST_WAITING) {
    const longest = queues.reduce((most, each) => (each.length < most.length ? most : each));
    longest.pop()!(false);
    if (queue.length === 0) waiting.delete(from);
  }
  return turn;
}

function startNext(): void {
  for (const [from, queue] of waiting) {
    waiting.delete(from);
    const start = queue.shift()!;
    if (queue.length > 0) waiting.set(from, queue);
    return start(true);
  }
  running--;
}

async function derive(password: string, salt: Buffer, from: string): Promise<Buffer> {
  if (running < MAX_PARALLEL) running++;
  else if (!(await waitForTurn(from))) {
    throw new Refusal(
      'Prea mulți jucători intră acum în cont. Încearcă peste câteva secunde.',
      429,
    );
  }
  try {
    return await run(password, salt, KEY_BYTES);
  } finally {
    startNext();
  }
}

export async function hashPassword(password: string, from: string): Promise<string> {
  const salt = randomBytes(16);
  const key = await derive(password, salt, from);
  return `${salt.toString('base64url')}.${key.toString('base64url')}`;
}

async function matchesHash(given: unknown, hashed: string | null, from: string): Promise<boolean> {
  const [salt, key] = (hashed ?? UNKNOWN_PLAYER_HASH)
    .split('.')
    .map(part => Buffer.from(part, 'base64url'));
  const derived = await derive(typeof given === 'string' ? given : '', salt, from);
  return timingSafeEqual(derived, key) && hashed !== null;
}

/**
 * Returns whether the password is right and wasn't changed during the check. The check takes
 * equally long for unknown players, so that its duration doesn't reveal who has an account.
 */
export async function isPasswordOf(
  { store }: Services,
  player: number | undefined,
  given: unknown,
  from: string,
): Promise<boolean> {
  const read = (): string | null =>
    store.get<{ password: string | null }>('SELECT password FROM players WHERE id = ?', player ?? 0)
      ?.password ?? null;
  const hashed = read();
  return (await matchesHash(given, hashed, from)) && read() === hashed;
}
