import type { IncomingMessage, Server } from 'node:http';
import type { Socket } from 'node:net';
import { MOST_OPEN } from '../base/open-files.ts';
import type { Proxies } from './address.ts';
import { signedInRequests } from './connections.ts';

// Limits the number of open connections, per address and in total, so that a single client can't
// use them all up. When a limit is reached, the connection that has been inactive for longest is
// closed. Connections of signed-in players are usually spared.

/**
 * Maximum per IP address: enough for a school behind one address, with several connections per
 * page.
 */
const MAX_PER_ADDRESS = Math.min(3000, MOST_OPEN / 2);
/** Maximum in total. The remaining file descriptors are needed for opening files. */
const MAX_TOTAL = MOST_OPEN * 0.8;
const EVERYBODY = 'everybody';

/** The open connections of one IP address, or of all addresses together. */
interface ConnectionGroup {
  /**
   * Connections with their current request, if any. The least recently active connection comes
   * first.
   */
  all: Map<Socket, IncomingMessage | undefined>;
  /** Realtime connections of signed-in players. `chooseToClose` moves them here from `all`. */
  players: Set<Socket>;
}

/**
 * Chooses the connection to close. Connections of signed-in players are spared unless they take up
 * at least three quarters of the limit. The last quarter is reserved for new clients.
 */
function chooseToClose({ all, players }: ConnectionGroup, most: number): Socket {
  for (const [connection, request] of all) {
    if (!signedInRequests.has(request!)) break;
    all.delete(connection);
    players.add(connection);
  }
  const [oldest] = all.size > most / 4 ? all.keys() : players;
  return oldest;
}

export function limitConnections(
  server: Server,
  proxies: Pick<Proxies, 'origin'>,
  most = MAX_PER_ADDRESS,
  mostInAll = MAX_TOTAL,
): void {
  const groups = new Map<string, ConnectionGroup>();
  const addressOf = new WeakMap<Socket, string>();

  function leave(connection: Socket): void {
    for (const name of [addressOf.get(connection)!, EVERYBODY]) {
      const crowd = groups.get(name);
      crowd?.all.delete(connection);
      crowd?.players.delete(connection);
      if (crowd?.all.size === 0 && crowd.players.size === 0) groups.delete(name);
    }
  }

  function join(name: string, limit: number, connection: Socket, request?: IncomingMessage): void {
    const crowd = groups.get(name) ?? { all: new Map(), players: new Set() };
    if (crowd.all.size + crowd.players.size >= limit) {
      const oldest = chooseToClose(crowd, limit);
      leave(oldest);
      oldest.destroy();
    }
    groups.set(name, crowd);
    crowd.all.set(connection, request);
  }

  /**
   * Marks the connection as recently active when a request begins or ends. Reads the client's
   * address from the request, because behind a proxy, the connection only has the proxy's address.
   */
  function markActive(connection: Socket, request?: IncomingMessage): void {
    leave(connection);
    const address = proxies.origin(
      request ?? ({ socket: connection, headers: {} } as IncomingMessage),
    );
    addressOf.set(connection, address);
    join(address, most, connection, request);
    join(EVERYBODY, mostInAll, connection, request);
  }

  server.on('connection', (connection: Socket) => {
    connection.on('close', () => leave(connection));
    markActive(connection);
  });
  server.prependListener('upgrade', (request, connection: Socket) =>
    markActive(connection, request),
  );
  server.prependListener('request', (request, reply) => {
    const { socket: connection } = request;
    markActive(connection, request);
    reply.on('close', () => {
      if (!connection.destroyed) markActive(connection);
    });
  });
}
