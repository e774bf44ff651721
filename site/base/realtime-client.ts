import { scope } from './scope.ts';

type Client = typeof import('socket.io-client').io;

declare module './scope.ts' {
  interface PageScope {
    /** The realtime client library; a script from the game server publishes it. */
    io?: Client;
    /** The download of the realtime client library, and the address of the server it comes from. */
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

/** Loads the realtime client library from the game server, once per page. Rejects if that fails. */
export function realtimeClient(base: string): Promise<Client> {
  if (scope.io) return Promise.resolve(scope.io);
  if (scope.VESK_CLIENT?.base !== base) {
    const client = load(base).catch(error => {
      scope.VESK_CLIENT = undefined; // the next call tries again
      throw error;
    });
    scope.VESK_CLIENT = { base, client };
  }
  return scope.VESK_CLIENT.client;
}
