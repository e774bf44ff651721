import type { IncomingMessage, Server } from 'node:http';
import type { Socket } from 'node:net';
import { MOST_OPEN } from '../base/open-files.ts';
import type { Proxies } from './address.ts';
import { signedIn } from './connections.ts';

// Limits open connections, so that nobody takes away those that others need: where an address has too
// many, or all have together, the oldest gives way.

/** A school behind one address, each page with its files and its realtime line. */
const MOST_LINES = Math.min(3000, MOST_OPEN / 2);
/** Beyond that no file could be opened any more, for nobody. */
const MOST_IN_ALL = MOST_OPEN * 0.8;
const EVERYBODY = 'everybody';

/** What comes from one address, or from everybody. */
interface Crowd {
  /** With what is asked on them; first the one on which nothing has ended for longest. */
  all: Map<Socket, IncomingMessage | undefined>;
  /** Those of them that turned out to be the realtime lines of known players. */
  players: Set<Socket>;
}

/** A flood of strangers cuts no player's realtime line, and those leave room for newcomers. */
function oldestOf({ all, players }: Crowd, most: number): Socket {
  for (const [line, request] of all) {
    if (!signedIn.has(request!)) break;
    all.delete(line);
    players.add(line);
  }
  const [oldest] = all.size > most / 4 ? all.keys() : players;
  return oldest;
}

export function limitConnections(
  server: Server,
  proxies: Pick<Proxies, 'origin'>,
  most = MOST_LINES,
  mostInAll = MOST_IN_ALL,
): void {
  const crowds = new Map<string, Crowd>();
  const addressOf = new WeakMap<Socket, string>();

  function leave(line: Socket): void {
    for (const name of [addressOf.get(line)!, EVERYBODY]) {
      const crowd = crowds.get(name);
      crowd?.all.delete(line);
      crowd?.players.delete(line);
      if (crowd?.all.size === 0 && crowd.players.size === 0) crowds.delete(name);
    }
  }

  function join(name: string, limit: number, line: Socket, request?: IncomingMessage): void {
    const crowd = crowds.get(name) ?? { all: new Map(), players: new Set() };
    if (crowd.all.size + crowd.players.size >= limit) {
      const oldest = oldestOf(crowd, limit);
      leave(oldest);
      oldest.destroy();
    }
    crowds.set(name, crowd);
    crowd.all.set(line, request);
  }

  /** Something new begins on the line. Only a request tells whom a proxy speaks for. */
  function renew(line: Socket, request?: IncomingMessage): void {
    leave(line);
    const address = proxies.origin(request ?? ({ socket: line, headers: {} } as IncomingMessage));
    addressOf.set(line, address);
    join(address, most, line, request);
    join(EVERYBODY, mostInAll, line, request);
  }

  server.on('connection', (line: Socket) => {
    line.on('close', () => leave(line));
    renew(line);
  });
  server.prependListener('upgrade', (request, line: Socket) => renew(line, request));
  server.prependListener('request', (request, reply) => {
    const { socket: line } = request;
    renew(line, request);
    reply.on('close', () => {
      if (!line.destroyed) renew(line);
    });
  });
}
