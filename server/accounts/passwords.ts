import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { Refusal } from '../../logic/base/error.ts';
import type { Services } from '../services.ts';

const run = promisify<string, Buffer, number, Buffer>(scrypt);
const KEY_BYTES = 32;
/** Each takes one of the four threads that also read the files of all pages. */
const AT_ONCE = 2;
const MOST_WAITING = 100;
const NOBODY = `${'A'.repeat(22)}.${'A'.repeat(43)}`;

export function readPassword(value: unknown): string {
  if (typeof value !== 'string' || value.length < 6) {
    throw new Refusal('Parola trebuie să aibă cel puțin 6 caractere.');
  }
  if (value.length > 200) throw new Refusal('Parola este prea lungă.');
  return value;
}

let running = 0;
const waiting: (() => void)[] = [];

async function derive(password: string, salt: Buffer): Promise<Buffer> {
  if (running < AT_ONCE) running++;
  else if (waiting.length < MOST_WAITING) await new Promise<void>(next => waiting.push(next));
  else {
    throw new Refusal(
      'Prea mulți jucători intră acum în cont. Încearcă peste câteva secunde.',
      429,
    );
  }
  try {
    return await run(password, salt, KEY_BYTES);
  } finally {
    const next = waiting.shift();
    if (next) next();
    else running--;
  }
}

export async function sealPassword(password: string): Promise<string> {
  const salt = randomBytes(16);
  const key = await derive(password, salt);
  return `${salt.toString('base64url')}.${key.toString('base64url')}`;
}

async function fits(given: unknown, sealed: string | null): Promise<boolean> {
  const [salt, key] = (sealed ?? NOBODY).split('.').map(part => Buffer.from(part, 'base64url'));
  const derived = await derive(typeof given === 'string' ? given : '', salt);
  return timingSafeEqual(derived, key) && sealed !== null;
}

/**
 * Whether it is the player's password still when it has been checked. Without a player it takes as
 * long as with one, so that the time tells nothing.
 */
export async function isPasswordOf(
  { store }: Services,
  player: number | undefined,
  given: unknown,
): Promise<boolean> {
  const read = (): string | null =>
    store.get<{ password: string | null }>('SELECT password FROM players WHERE id = ?', player ?? 0)
      ?.password ?? null;
  const sealed = read();
  return (await fits(given, sealed)) && read() === sealed;
}
