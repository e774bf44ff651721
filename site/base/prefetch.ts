import { APP_SERVER } from './host.ts';
import { realtimeClient } from './realtime-client.ts';
import { scope } from './scope.ts';
import { serverAddress } from './server.ts';
import { device } from './storage.ts';

// Modules arrive after the markup and take a while to run. What every page asks the game server
// first is therefore asked from the small script in its head; the modules take over the answers.

interface Asked {
  token: string | null;
  reply: Promise<Response>;
  stop: AbortController;
}

declare module './scope.ts' {
  interface PageScope {
    VESK_ASKED?: Record<string, Asked>;
  }
}

function ask(address: string, token: string | null = null): Asked {
  const stop = new AbortController();
  const headers = token ? { authorization: `Bearer ${token}` } : undefined;
  const reply = fetch(address, { cache: 'no-store', headers, signal: stop.signal });
  reply.catch(() => {}); // told to whoever takes it over
  return { token, reply, stop };
}

export function askAhead(): void {
  const server = serverAddress('auto', APP_SERVER);
  if (server === undefined) return;
  const token = device.read('veskora_token');
  const asked: Record<string, Asked> = {
    [`${server}/api/health`]: ask(`${server}/api/health`),
  };
  if (token) asked[`${server}/api/me`] = ask(`${server}/api/me`, token);
  scope.VESK_ASKED = asked;
  void realtimeClient(server).catch(() => {}); // tried again by whoever needs it
}

/**
 * Asks the game server, or takes over the answer under way in the name of this player. Its time
 * runs from now on: a slow page must not take its server for gone.
 */
export function askServer(
  address: string,
  init: RequestInit & { signal: AbortSignal },
  token: string | null = null,
): Promise<Response> {
  const ask = () => fetch(address, init);
  const asked = scope.VESK_ASKED?.[address];
  if (!asked || asked.token !== token || init.method === 'POST') return ask();
  delete scope.VESK_ASKED?.[address]; // each is good for one use
  init.signal.addEventListener('abort', () => asked.stop.abort());
  return asked.reply.catch(ask);
}
