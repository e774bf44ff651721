import { wait } from '../base/motion.ts';
import { askServer } from '../base/prefetch.ts';
import { link } from './player.ts';

export interface Reply {
  ok: boolean;
  status: number;
  /** Nothing where the body is no JSON. */
  data: unknown;
}

const RETRY_MS = 500;
/** A proxy says so by itself when the game server's answer is lost: whether it did the call is open. */
const ANSWER_LOST = [502, 503, 504];

/** The name of one call. A game server that knows names does a POST once, however often it comes. */
export const nameCall = (): string =>
  Array.from(crypto.getRandomValues(new Uint32Array(4)), part => part.toString(36)).join('');

/**
 * One call over HTTP; rejects when no answer comes in time. Browsers repeat a call by themselves when
 * its connection closes, and so does the page, once: an answer that was lost is given again.
 */
export async function exchange(
  method: string,
  path: string,
  body: object | undefined,
  { timeout, call = nameCall() }: { timeout: number; call?: string },
): Promise<Reply> {
  const headers: Record<string, string> = { 'content-type': 'application/json' };
  if (link.token) headers.authorization = `Bearer ${link.token}`;
  if (link.once && method === 'POST') headers['x-call'] = call;
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), timeout);
  const init = { method, headers, body: body && JSON.stringify(body), signal: limit.signal };
  const ask = async (): Promise<Reply> => {
    const reply = await askServer(link.base + path, init, link.token);
    const { ok, status } = reply;
    const data = parse(await reply.text());
    if (data === undefined && ANSWER_LOST.includes(status)) throw new Error('Answer lost');
    return { ok, status, data };
  };
  try {
    return await ask().catch(async lost => {
      if (!link.once || limit.signal.aborted) throw lost;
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
