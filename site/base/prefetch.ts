import { APP_SERVER } from './host.ts';
import { realtimeClient } from './realtime-client.ts';
import { scope } from './scope.ts';
import { serverAddress } from './server.ts';
import { device } from './storage.ts';

// Modules arrive after the markup and take a while to run. The small script in the page's head
// therefore already sends the first requests to the game server, and the modules take over the
// responses.

interface EarlyRequest {
  token: string | null;
  reply: Promise<Response>;
  stop: AbortController;
}

declare module './scope.ts' {
  interface PageScope {
    VESK_ASKED?: Record<string, EarlyRequest>;
  }
}

function ask(address: string, token: string | null = null): EarlyRequest {
  const stop = new AbortController();
  const headers = token ? { authorization: `Bearer ${token}` } : undefined;
  const reply = fetch(address, { cache: 'no-store', headers, signal: stop.signal });
  reply.catch(() => {}); // handled by the caller that takes over the response
  return { token, reply, stop };
}

export function sendEarlyRequests(): void {
  const server = serverAddress('auto', APP_SERVER);
  if (server === undefined) return;
  const token = device.read('veskora_token');
  const asked: Record<string, EarlyRequest> = {
    [`${server}/api/health`]: ask(`${server}/api/health`),
  };
  if (token) asked[`${server}/api/me`] = ask(`${server}/api/me`, token);
  scope.VESK_ASKED = asked;
  void realtimeClient(server).catch(() => {}); // the next call of `realtimeClient` tries again
}

/**
 * Sends a request to the game server, or takes over the one that was sent early for the same
 * player. The caller's timeout starts only now, so that a slow page doesn't make the server look
 * unreachable.
 */
export function fetchFromServer(
  address: string,
  init: RequestInit & { signal: AbortSignal },
  token: string | null = null,
): Promise<Response> {
  const ask = () => fetch(address, init);
  const asked = scope.VESK_ASKED?.[address];
  if (!asked || asked.token !== token || init.method === 'POST') return ask();
  delete scope.VESK_ASKED?.[address]; // each response can be read only once
  init.signal.addEventListener('abort', () => asked.stop.abort());
  return asked.reply.catch(ask);
}
