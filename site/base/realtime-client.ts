import { el } from './dom.ts';
import { scope } from './scope.ts';

declare module './scope.ts' {
  interface PageScope {
    /** The client of the realtime protocol, as the game server's own script publishes it. */
    io?: typeof import('socket.io-client').io;
  }
}

/** Where the game server offers the client that fits it. */
export const CLIENT = '/socket.io/socket.io.js';

type Client = NonNullable<typeof scope.io>;

let loading: Promise<Client> | undefined;

/** The client that fits the game server; a page loads it once. Rejects when it can't be had. */
export function realtimeClient(base: string): Promise<Client> {
  loading ??= new Promise<Client>((done, fail) => {
    const loaded = () => (scope.io ? done(scope.io) : fail(new Error('The script has no client')));
    if (scope.io) loaded();
    else {
      const src = base + CLIENT;
      document.head.append(el('script', { src, async: true, onload: loaded, onerror: fail }));
    }
  }).catch(error => {
    loading = undefined;
    throw error;
  });
  return loading;
}
