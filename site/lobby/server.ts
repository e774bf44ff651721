import { VeskProfile } from '../player/profile.ts';

// What the lobby asks the game server for beside the account. A failure here never blocks the
// page, so these calls don't go through the account's queue.

interface Call {
  body?: object;
  /** Whether the answer depends on who asks. */
  personal?: boolean;
}

export async function ask<T>(path: string, { body, personal = true }: Call = {}): Promise<T> {
  const { base, token } = VeskProfile.connection();
  const headers: Record<string, string> = {};
  if (personal) headers.authorization = `Bearer ${token}`;
  if (body) headers['content-type'] = 'application/json';
  const reply = await fetch(`${base}/api/${path}`, {
    method: body ? 'POST' : 'GET',
    headers,
    body: body && JSON.stringify(body),
  });
  if (!reply.ok) throw new Error(`${path}: ${reply.status}`);
  return reply.json();
}
