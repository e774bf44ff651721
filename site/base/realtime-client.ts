import { scope } from './scope.ts';

type Client = typeof import('socket.io-client').io;

declare module './scope.ts' {
  interface PageScope {
    /** The client of the realtime protocol, as the game server's own script publishes it. */
    io?: Client;
    /** The same on its way, begun by the page's first script. */
    VESK_CLIENT?: { base: string; client: Promise<Client> };
  }
}

function load(base: string): Promise<Client> {
  return new Promise((done, fail) => {
    const loaded = () => (scope.io ? done(scope.io) : fail(new Error('The script has no client')));
    const script = document.createElement('script');
    script.async = true;
    script.onload = loaded;
    script.onerror = error => {
      script.remove();
      fail(error);
    };
    script.src = `${base}/socket.io/socket.io.min.js`;
    document.head.append(script);
  });
}

/** The client that fits the game server; a page loads it once. Rejects when it can't be had. */
export function realtimeClient(base: string): Promise<Client> {
  if (scope.io) return Promise.resolve(scope.io);
  if (scope.VESK_CLIENT?.base !== base) {
    const client = load(base).catch(error => {
      scope.VESK_CLIENT = undefined; // the next one to ask tries again
      throw error;
    });
    scope.VESK_CLIENT = { base, client };
  }
  return scope.VESK_CLIENT.client;
}
