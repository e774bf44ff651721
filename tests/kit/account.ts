import { vi } from 'vitest';
import { VeskCatalog, VeskRules } from '../../logic/index.ts';
import { scope } from '../../site/base/scope.ts';

// Runs the pages' client for accounts and server requests (`VeskProfile`) without a browser. The
// test provides the server's replies.

export interface Call {
  /** Method and path, such as "POST /api/me/name". */
  to: string;
  /** The server's address, or "" if the page itself comes from it. */
  base: string;
  // biome-ignore lint/suspicious/noExplicitAny: each request has its own type of body
  body: any;
  token: string | null;
  /** Value of the `x-call` header, which identifies a request when the page repeats it. */
  requestId?: string;
}

type Reply = (call: Call) => unknown;

/** Returns a reply with an error status. */
export const errorReply = (status: number, data: object = {}): Response =>
  new Response(JSON.stringify(data), { status });

const USER = {
  id: 7,
  name: 'Ana',
  guest: true,
  role: 'player',
  credit: 500,
  level: 1,
  spins: 0,
  played: 0,
  loginClaimed: 0,
  nextBonusAt: 0,
  bestWin: 0,
};

/** Returns the reply to GET /api/me, with the given settings and player data. */
export const accountReply = (settings: object = {}, user: object = {}) => ({
  user: { ...USER, ...user },
  settings: VeskRules.merge(settings),
  games: VeskCatalog.effective(),
  now: Date.now(),
});

export const REPLIES: Record<string, Reply> = {
  'GET /api/health': () => ({ app: 'veskora' }),
  'POST /api/auth/guest': () => ({ token: 'guest-token-0123456789' }),
  'POST /api/auth/handoff/owner': () => ({}),
  'POST /api/me/src': () => ({}),
  'GET /api/inbox/unread': () => ({ unread: 0 }),
  'GET /api/me': () => accountReply(),
};

/**
 * Replies to the page's requests and returns the list of them. Requests without a reply fail, as if
 * the server were down.
 */
export function fakeServer(answers: Record<string, Reply>): Call[] {
  const calls: Call[] = [];
  vi.stubGlobal('fetch', async (address: string, init: RequestInit = {}) => {
    const base = /^https?:\/\/[^/]+/.exec(address)?.[0] ?? '';
    const to = `${init.method ?? 'GET'} ${address.slice(base.length)}`;
    const headers = init.headers as Record<string, string> | undefined;
    const token = headers?.authorization?.replace('Bearer ', '') ?? null;
    const body = init.body && JSON.parse(String(init.body));
    const call = { to, base, body, token, requestId: headers?.['x-call'] };
    calls.push(call);
    const reply = answers[to];
    if (!reply) throw new TypeError('Failed to fetch');
    const stopped = new Promise<never>((_, fail) =>
      init.signal?.addEventListener('abort', () => fail(init.signal!.reason)),
    );
    const data = await Promise.race([reply(call), stopped]);
    if (data instanceof Response) return data;
    return new Response(typeof data === 'string' ? data : JSON.stringify(data));
  });
  return calls;
}

interface HappyDom {
  setURL(url: string): void;
  settings: { handleDisabledFileLoadingAsSuccess: boolean };
}

/** Loads the client again, as a page at this address would. */
export async function loadProfile(address = '/games/sah/index.html') {
  vi.resetModules();
  document.body.replaceChildren();
  const { happyDOM } = window as unknown as { happyDOM: HappyDom };
  happyDOM.setURL(new URL(address, 'http://localhost:3000').href);
  // Treats the realtime client's script as loaded; `fakeRealtime` provides its functions.
  happyDOM.settings.handleDisabledFileLoadingAsSuccess = true;
  await import('../../site/player/profile.ts');
  return scope.VeskProfile!;
}

/**
 * Replaces the realtime client. The test can push events to the page and read what the page sends.
 */
export function fakeRealtime() {
  const listeners: Record<string, (data?: unknown) => void> = {};
  const sent: unknown[][] = [];
  const socket = {
    on: (event: string, run: (data?: unknown) => void) => {
      listeners[event] = run;
    },
    emit: (...message: unknown[]) => sent.push(message),
    disconnect: vi.fn(),
  };
  type Options = { auth(send: (data: object) => void): void };
  const connect = vi.fn((_address: string, _options: Options) => socket);
  scope.io = connect as never;
  const { disconnect } = socket;
  return {
    sent,
    connect,
    disconnect,
    push: (event: string, data?: unknown) => listeners[event](data),
  };
}
