import { sha256 } from '@noble/hashes/sha2.js';

/**
 * Returns the hash under which the server stores a secret, such as a session's token. With it, a
 * page can end the session, but nobody can use it.
 */
export function markOf(secret: string): string {
  const bytes = sha256(new TextEncoder().encode(secret));
  const base64 = btoa(String.fromCharCode(...bytes));
  return base64.replaceAll('+', '-').replaceAll('/', '_').replace('=', '');
}
