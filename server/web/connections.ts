import type { IncomingMessage } from 'node:http';
import type { Namespace, Socket } from 'socket.io';
import { fieldOf } from '../../logic/base/input.ts';
import { hash, type Player, type Players } from '../players.ts';
import type { Limiter } from './rate-limits.ts';

/** The data attached to each accepted connection. */
interface ConnectionData {
  player: Player;
  /** Hash of the session token. */
  session: string;
  address: string;
}

export interface Connections {
  /** Returns the connections of the player's open pages, the latest last. */
  of(player: number): Socket[];
  /** Returns the players who have at least one page open. */
  players(): Iterable<number>;
  /** See `drop` of `Live`. */
  drop(player: number, session?: string): void;
}

/**
 * Maximum number of open pages per player, more than anybody needs. The limit is necessary because
 * each open page makes every broadcast more expensive.
 */
const MOST_PAGES = 30;

/** If this many players all share one IP address, it is probably the address of a proxy. */
const PROXY_SUSPICION = 20;

/** Requests that belong to realtime connections of signed-in players. */
export const signedInRequests = new WeakSet<IncomingMessage>();

export const connectionData = (socket: Socket): ConnectionData => socket.data as ConnectionData;

/**
 * Admits only signed-in players to the realtime namespace, and keeps a list of their connections.
 */
export function openConnections(
  namespace: Namespace,
  players: Players,
  limits: Limiter,
): Connections {
  const open = new Map<number, Set<Socket>>();
  let hasHinted = namespace.name !== '/'; // only checked in the default namespace, which all pages open

  /**
   * Logs a hint if all players share one address. This is probably the address of a proxy that is
   * missing in the `PROXY` setting, and all its players would share one rate limit.
   */
  function hintAtProxy(address: string): void {
    const sockets = [...namespace.sockets.values()];
    if (hasHinted || sockets.some(each => connectionData(each).address !== address)) return;
    hasHinted = true;
    console.log(
      `All players connect from ${address}. If this is a proxy, add it to PROXY and make it send X-Forwarded-For; otherwise all players share one rate limit.`,
    );
  }

  function admit(socket: Socket): ConnectionData {
    const token = fieldOf(socket.handshake.auth, 'token');
    const player = players.byToken(token);
    if (!player) throw new Error('Sesiune necunoscută.');
    if (player.banned !== null) throw new Error('Contul a fost blocat.');
    limits.count('connect', { player: player.id });
    if ((open.get(player.id)?.size ?? 0) >= MOST_PAGES) {
      throw new Error('Ai prea multe pagini deschise.');
    }
    signedInRequests.add(socket.request);
    return { player, session: hash(token as string), address: limits.addressOf(socket.request) };
  }

  namespace.use((socket, next) => {
    try {
      socket.data = admit(socket);
      next();
    } catch (error) {
      next(error as Error);
    }
  });
  namespace.on('connection', socket => {
    const { address, player } = connectionData(socket);
    const { id } = player;
    const own = open.get(id) ?? new Set();
    open.set(id, own.add(socket));
    if (open.size === PROXY_SUSPICION) hintAtProxy(address);
    socket.use(([request, ...sent], next) => {
      const refuse = (error: unknown) => {
        const reply = sent.at(-1);
        if (typeof reply === 'function') reply({ ok: false, error: (error as Error).message });
      };
      try {
        limits.count('anything', { player: id });
        try {
          limits.count('anything', { address });
        } catch {
          limits.count('strict', { player: id });
        }
      } catch (error) {
        // The portal's own pages never send this many requests. Disconnecting the client keeps it
        // from slowing down the server for all other players.
        refuse(error);
        return void socket.disconnect(true);
      }
      try {
        limits.count(request, { player: id, address });
      } catch (error) {
        return refuse(error);
      }
      next();
    });
    socket.on('disconnect', () => {
      own.delete(socket);
      if (own.size === 0) open.delete(id);
    });
  });

  const of = (player: number): Socket[] => [...(open.get(player) ?? [])];
  return {
    of,
    players: () => open.keys(),
    drop(player, session) {
      for (const socket of of(player)) {
        if (!session || connectionData(socket).session === session) socket.disconnect(true);
      }
    },
  };
}
