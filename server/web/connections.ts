import type { IncomingMessage } from 'node:http';
import type { Namespace, Socket } from 'socket.io';
import { fieldOf } from '../../logic/base/input.ts';
import { hash, type Player, type Players } from '../players.ts';
import type { Limiter } from './rate-limits.ts';

/** What each admitted connection carries. */
interface Visit {
  player: Player;
  /** Names the sign-in, without its secret. */
  session: string;
  address: string;
}

export interface Connections {
  /** The player's open pages, the latest last. */
  of(player: number): Socket[];
  /** Who has a page open. */
  players(): Iterable<number>;
}

/** More pages than anybody has open; each costs the server a place in every list it sends. */
const MOST_PAGES = 30;

/** So many players seldom share an address, unless it is that of a proxy. */
const MANY = 20;

/** Requests of known players' realtime lines. */
export const signedIn = new WeakSet<IncomingMessage>();

export const visitOf = (socket: Socket): Visit => socket.data as Visit;

/** Authenticates realtime connections: only known players enter a namespace. Keeps who is there. */
export function openConnections(space: Namespace, players: Players, limits: Limiter): Connections {
  const open = new Map<number, Set<Socket>>();
  let isTold = space.name !== '/'; // which all pages open

  /** Behind a proxy that isn't known as one, all players share what a single address may ask. */
  function tellOfProxy(address: string): void {
    const pages = [...space.sockets.values()];
    if (isTold || pages.some(page => visitOf(page).address !== address)) return;
    isTold = true;
    console.log(
      `All players come from ${address}. If a proxy stands there, name it in PROXY and let it send X-Forwarded-For.`,
    );
  }

  function admit(socket: Socket): Visit {
    const token = fieldOf(socket.handshake.auth, 'token');
    const player = players.byToken(token);
    if (!player) throw new Error('Sesiune necunoscută.');
    if (player.banned !== null) throw new Error('Contul a fost blocat.');
    limits.count('connect', { player: player.id });
    if ((open.get(player.id)?.size ?? 0) >= MOST_PAGES) {
      throw new Error('Ai prea multe pagini deschise.');
    }
    signedIn.add(socket.request);
    return { player, session: hash(token as string), address: limits.addressOf(socket.request) };
  }

  space.use((socket, next) => {
    try {
      socket.data = admit(socket);
      next();
    } catch (error) {
      next(error as Error);
    }
  });
  space.on('connection', socket => {
    const { address, player } = visitOf(socket);
    const { id } = player;
    const pages = open.get(id) ?? new Set();
    open.set(id, pages.add(socket));
    if (open.size === MANY) tellOfProxy(address);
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
          limits.count('often', { player: id });
        }
      } catch (error) {
        // Nobody's page asks so much: reading on would hold up everybody else.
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
      pages.delete(socket);
      if (pages.size === 0) open.delete(id);
    });
  });

  return {
    of: player => [...(open.get(player) ?? [])],
    players: () => open.keys(),
  };
}
