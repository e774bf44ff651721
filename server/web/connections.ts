import type { Namespace, Socket } from 'socket.io';
import { own } from '../../logic/base/input.ts';
import { hash, type Player, type Players } from '../players.ts';

/** What each admitted connection carries. */
export interface Visit {
  player: Player;
  /** Names the sign-in, without its secret. */
  session: string;
}

export interface Connections {
  /** The player's open pages, the latest last. */
  of(player: number): Socket[];
  /** How many players have a page open, and who. */
  players(): Iterable<number>;
  all(): Iterable<Socket>;
}

/** More pages than anybody has open; each costs the server a place in every list it sends. */
const MOST_PAGES = 30;
/** A page asks a few times a second; whoever asks without end would hold up everybody else. */
const MOST_REQUESTS = 150;
const COUNTED_MS = 5000;

export const visitOf = (socket: Socket): Visit => socket.data as Visit;

/** Lets only known players into a namespace, and keeps who is there. */
export function openConnections(space: Namespace, players: Players): Connections {
  const open = new Map<number, Set<Socket>>();

  space.use((socket, next) => {
    const token = own(socket.handshake.auth, 'token');
    const player = players.byToken(token);
    if (!player) return next(new Error('Sesiune necunoscută.'));
    if (player.banned !== null) return next(new Error('Contul a fost blocat.'));
    if ((open.get(player.id)?.size ?? 0) >= MOST_PAGES) {
      return next(new Error('Ai prea multe pagini deschise.'));
    }
    socket.data = { player, session: hash(token as string) } satisfies Visit;
    next();
  });
  space.on('connection', socket => {
    const { id } = visitOf(socket).player;
    const pages = open.get(id) ?? new Set();
    open.set(id, pages.add(socket));
    let asked = 0;
    let since = performance.now();
    socket.use((_, next) => {
      if (performance.now() - since > COUNTED_MS) {
        asked = 0;
        since = performance.now();
      }
      if (++asked > MOST_REQUESTS) socket.disconnect(true);
      else next();
    });
    socket.on('disconnect', () => {
      pages.delete(socket);
      if (pages.size === 0) open.delete(id);
    });
  });

  return {
    of: player => [...(open.get(player) ?? [])],
    players: () => open.keys(),
    all: () => space.sockets.values(),
  };
}
