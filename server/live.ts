import type { Server, Socket } from 'socket.io';
import { own, record } from '../logic/base/input.ts';
import type { Pushes } from '../logic/portal/account.ts';
import { hash, type Player, type Players } from './players.ts';

// The default realtime namespace: every open page of every player.

export interface Live {
  /** Sends to all open pages of the player, but those of the sign-in `except`. */
  send<E extends keyof Pushes>(player: number, event: E, data: Pushes[E], except?: string): void;
  sendAll<E extends keyof Pushes>(event: E, data: Pushes[E]): void;
  online(player: number): boolean;
  /** The game page that the player opened last, if any is open. */
  gameOf(player: number): string | undefined;
  /** How many players have each game's page open. */
  playersByGame(): Record<string, number>;
  drop(player: number): void;
  /** Told when a player's first page opens, moves to a game, or the last one closes. */
  onPresence(run: (player: Player, what: 'came' | 'plays' | 'left') => void): void;
}

interface Page {
  socket: Socket;
  session: string;
  game?: string;
}

const push = (socket: Socket, event: string, data: unknown): boolean => socket.emit(event, data);

/** Lets only known players in, and puts the player on the socket. */
export function admit(players: Players) {
  return (socket: Socket, next: (error?: Error) => void): void => {
    const token = own(socket.handshake.auth, 'token');
    const player = players.byToken(token);
    if (!player) next(new Error('Sesiune necunoscută.'));
    else if (player.banned !== null) next(new Error('Contul a fost blocat.'));
    else {
      socket.data = { player, session: hash(token as string) };
      next();
    }
  };
}

export function openLive(io: Server, players: Players): Live {
  const pages = new Map<number, Page[]>();
  const listeners: ((player: Player, what: 'came' | 'plays' | 'left') => void)[] = [];
  const tell = (player: Player, what: 'came' | 'plays' | 'left'): void => {
    for (const run of listeners) run(player, what);
  };

  io.use(admit(players));
  io.on('connection', socket => {
    const { player, session } = socket.data as { player: Player; session: string };
    const page: Page = { socket, session };
    const open = pages.get(player.id) ?? [];
    pages.set(player.id, [...open, page]);
    if (!open.length) tell(player, 'came');

    socket.on('here', data => {
      const { game } = record(data);
      const before = page.game;
      page.game = typeof game === 'string' && /^[\w-]{1,40}$/.test(game) ? game : undefined;
      if (page.game === 'menu') page.game = undefined;
      if (page.game && page.game !== before) tell(player, 'plays');
    });
    socket.on('disconnect', () => {
      const left = (pages.get(player.id) ?? []).filter(other => other !== page);
      if (left.length) pages.set(player.id, left);
      else {
        pages.delete(player.id);
        tell(player, 'left');
      }
    });
  });

  return {
    send(player, event, data, except) {
      for (const { socket, session } of pages.get(player) ?? []) {
        if (session !== except) push(socket, event, data);
      }
    },
    sendAll(event, data) {
      for (const open of pages.values()) for (const { socket } of open) push(socket, event, data);
    },
    online: player => pages.has(player),
    gameOf: player => pages.get(player)?.findLast(page => page.game)?.game,
    playersByGame() {
      const counts: Record<string, number> = {};
      for (const open of pages.values()) {
        for (const game of new Set(open.map(page => page.game))) {
          if (game) counts[game] = (counts[game] ?? 0) + 1;
        }
      }
      return counts;
    },
    drop(player) {
      for (const { socket } of pages.get(player) ?? []) socket.disconnect(true);
    },
    onPresence: run => listeners.push(run),
  };
}
