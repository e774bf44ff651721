import { wait } from '../base/motion.ts';
import { fetchFromServer } from '../base/prefetch.ts';
import { link } from './player.ts';

export interface Reply {
  ok: boolean;
  status: number;
  /** The parsed body; undefined if it isn't JSON. */
  data: unknown;
}

const RETRY_MS = 500;
/**
 * Statuses that a proxy sends when it gets no response from the game server. The server may still
 * have executed the request.
 */
const RESPONSE_LOST = [502, 503, 504];

/** Returns a new request id. The server executes POST requests with the same id only once. */
export const newRequestId = (): string =>
  Array.from(crypto.getRandomValues(new Uint32Array(4)), part => part.toString(36)).join('');

/**
 * Sends one HTTP request; rejects if no response comes in time. Repeats it once after a network
 * error, if the server recognises repeated requests by their id.
 */
export async function sendRequest(
  method: string,
  path: string,
  body: object | undefined,
  { timeout, requestId = newRequestId() }: { timeout: number; requestId?: string },
): Promise<Reply> {
  const headers: Record<string, string> = { 'content-type': 'application/json' };
  if (link.token) headers.authorization = `Bearer ${link.token}`;
  if (link.once && method === 'POST') headers['x-call'] = requestId;
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), timeout);
  const init = { method, headers, body: body && JSON.stringify(body), signal: limit.signal };
  const ask = async (): Promise<Reply> => {
    const reply = await fetchFromServer(link.base + path, init, link.token);
    const { ok, status } = reply;
    const data = parse(await reply.text());
    if (data === undefined && RESPONSE_LOST.includes(status)) throw new Error('Answer lost');
    return { ok, status, data };
  };
  try {
    return await ask().catch(async error => {
      if (!link.once || limit.signal.aborted) throw error;
      await wait(RETRY_MS);
      return ask();
    });
  } finally {
    clearTimeout(timer);
  }
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
