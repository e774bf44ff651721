import type { IncomingMessage, Server } from 'node:http';
import type { Socket } from 'node:net';
import { MOST_OPEN } from '../base/open-files.ts';
import type { Proxies } from './address.ts';
import { signedIn } from './connections.ts';

// Limits the number of open connections, per address and in total, so that nobody can use them all
// up. When a limit is reached, the connection that has been inactive for longest is closed.

/**
 * Maximum per IP address: enough for a school behind one address, with several connections per
 * page.
 */
const MOST_LINES = Math.min(3000, MOST_OPEN / 2);
/** Maximum in total. With more connections, no file descriptors would be left for opening files. */
const MOST_IN_ALL = MOST_OPEN * 0.8;
const EVERYBODY = 'everybody';

/** The open connections of one IP address, or of all addresses together. */
interface Crowd {
  /**
   * Connections with their current request, if any. The least recently active connection comes
   * first.
   */
  all: Map<Socket, IncomingMessage | undefined>;
  /** Realtime connections of signed-in players, moved here from `all`. */
  players: Set<Socket>;
}

/**
 * Chooses the connection to close. Those of signed-in players are spared unless they take up more
 * than three quarters of the limit, which leaves room for new clients.
 */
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

  /**
   * Marks the connection as recently active when a request begins or ends. Behind a proxy, only the
   * request tells the client's address.
   */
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
