import { hash, secret } from '../players.ts';
import type { Services } from '../services.ts';

type Purpose = 'signin' | 'return' | 'app' | 'consent' | 'provider' | 'email' | 'password';

/** Creates a code that is valid for a limited time. Only its hash is stored. */
export function issueCode(
  services: Services,
  purpose: Purpose,
  minutes: number,
  detail: object,
  code = secret(),
): string {
  services.store.run('DELETE FROM codes WHERE until < ?', services.now());
  services.store.run(
    'INSERT OR REPLACE INTO codes VALUES (?, ?, ?, ?)',
    hash(code),
    purpose,
    JSON.stringify(detail),
    services.now() + minutes * 60_000,
  );
  return code;
}

/**
 * Returns the data stored with the code, and deletes the code. Returns undefined if the code is
 * unknown, used or expired.
 */
export function redeemCode<T>(services: Services, purpose: Purpose, code: unknown): T | undefined {
  const detail = readCode<T>(services, purpose, code);
  if (detail) services.store.run('DELETE FROM codes WHERE code = ?', hash(String(code)));
  return detail;
}

/**
 * Returns the data stored with the code without using it up, for links that may be opened more than
 * once.
 */
export function readCode<T>(services: Services, purpose: Purpose, code: unknown): T | undefined {
  if (typeof code !== 'string') return undefined;
  const row = services.store.get<{ detail: string }>(
    'SELECT detail FROM codes WHERE code = ? AND purpose = ? AND until >= ?',
    hash(code),
    purpose,
    services.now(),
  );
  return row && (JSON.parse(row.detail) as T);
}
