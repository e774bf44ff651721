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
}

declare module './scope.ts' {
  interface PageScope {
    VESK_ASKED?: Record<string, Asked>;
  }
}

function ask(address: string, ms: number, token: string | null = null): Asked {
  const limit = new AbortController();
  setTimeout(() => limit.abort(), ms);
  const headers = token ? { authorization: `Bearer ${token}` } : undefined;
  const reply = fetch(address, { cache: 'no-store', headers, signal: limit.signal });
  reply.catch(() => {}); // told to whoever takes it over
  return { token, reply };
}

export function askAhead(): void {
  const server = serverAddress('auto', APP_SERVER);
  if (server === undefined) return;
  const token = device.read('veskora_token');
  const asked: Record<string, Asked> = {
    [`${server}/api/health`]: ask(`${server}/api/health`, 4000),
  };
  if (token) asked[`${server}/api/me`] = ask(`${server}/api/me`, 12_000, token);
  scope.VESK_ASKED = asked;
  void realtimeClient(server).catch(() => {}); // tried again by who needs it
}

/** The answer under way to this question in the name of this player; each is good for one use. */
export function askedAhead(address: string, token: string | null = null) {
  const asked = scope.VESK_ASKED?.[address];
  if (!asked || asked.token !== token) return undefined;
  delete scope.VESK_ASKED?.[address];
  return asked.reply;
}
