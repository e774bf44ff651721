import type { Server, Socket } from 'socket.io';
import { record } from '../logic/base/input.ts';
import type { ServerEvents } from '../logic/portal/account.ts';
import type { Store } from './base/store.ts';
import type { Player, Players } from './players.ts';
import { type Connections, connectionData, openConnections } from './web/connections.ts';
import type { Limiter } from './web/rate-limits.ts';

// The default realtime namespace, to which every open page connects.

/**
 * When the settings change, each page loads the account again. The server notifies only a few pages
 * at a time, so that thousands of pages don't send this request at the same moment.
 */
const PAGES_PER_BATCH = 20;
const PAUSE_MS = 50;
/** Disconnected clients try to reconnect at least this often. */
const RETRY_INTERVAL_MS = 8000;

type Presence = 'came' | 'plays' | 'idle' | 'left';

export interface Live {
  /** Sends an event to all open pages of the player. */
  send<E extends keyof ServerEvents>(player: number, event: E, data: ServerEvents[E]): void;
  sendAll<E extends keyof ServerEvents>(event: E, data: ServerEvents[E]): void;
  /** Makes all open pages reload the settings, a few pages at a time. */
  settingsChanged(): void;
  online(player: number): boolean;
  /**
   * Returns the game that the player has open. If there are several, returns the one whose page
   * connected last.
   */
  gameOf(player: number): string | undefined;
  /** Returns whether the player has the page of this game open. */
  isAt(player: number, game: string): boolean;
  /** Returns the number of players who have each game's page open. */
  playersByGame(): Record<string, number>;
  /**
   * Closes the player's connections in all namespaces. `session` is the hash of a token, to close only
   * its own.
   */
  drop(player: number, session?: string): void;
  /** Lets `drop` also close these connections, which belong to another namespace. */
  include(connections: Pick<Connections, 'drop'>): void;
  /**
   * Calls `run` when a player comes online, opens a game, has no game open any more, or goes
   * offline.
   */
  onPresence(run: (player: Player, what: Presence) => void): void;
}

const push = (to: Server | Socket, event: string, data: unknown): boolean => to.emit(event, data);

export function openLive(io: Server, players: Players, limits: Limiter, { whenSafe }: Store): Live {
  const connections = openConnections(io.of('/'), players, limits);
  const allConnections: Pick<Connections, 'drop'>[] = [connections];
  const games = new WeakMap<Socket, string>();
  const listeners: ((player: Player, what: Presence) => void)[] = [];
  const notifyPresence = (player: Player, what: Presence): void => {
    for (const run of listeners) run(player, what);
  };

  const gameOf = (player: number): string | undefined =>
    games.get(connections.of(player).findLast(socket => games.has(socket))!);

  let nextBatch: NodeJS.Timeout | undefined;

  io.on('connection', socket => {
    const { player } = connectionData(socket);
    // The credit may have changed since the page loaded it, or while the page was disconnected.
    whenSafe(() => socket.emit('profile', players.profile(player.id)));
    if (connections.of(player.id).length === 1) notifyPresence(player, 'came');

    socket.on('here', data => {
      const { game } = record(data);
      const before = games.get(socket);
      if (typeof game === 'string' && /^[\w-]{1,40}$/.test(game) && game !== 'menu') {
        games.set(socket, game);
        if (game !== before) notifyPresence(player, 'plays');
      } else {
        const notifyIdle = (): void => {
          if (socket.connected && !gameOf(player.id)) notifyPresence(player, 'idle');
        };
        // If this page had a game open before, the player has left that game. Otherwise, the page
        // may be a lobby that has reconnected sooner than a game in another tab, so the server
        // waits before it reports that the player has no game open.
        if (games.delete(socket)) notifyIdle();
        else setTimeout(notifyIdle, RETRY_INTERVAL_MS).unref();
      }
    });
    socket.on('disconnect', () => {
      if (connections.of(player.id).length === 0) notifyPresence(player, 'left');
    });
  });

  return {
    send: (player, event, data) =>
      whenSafe(() => {
        for (const socket of connections.of(player)) push(socket, event, data);
      }),
    sendAll: (event, data) => whenSafe(() => push(io, event, data)),
    settingsChanged() {
      const waiting = [...io.of('/').sockets.values()];
      const notifySome = () => {
        for (const page of waiting.splice(0, PAGES_PER_BATCH)) push(page, 'settings', undefined);
        nextBatch = waiting.length ? setTimeout(notifySome, PAUSE_MS).unref() : undefined;
      };
      clearTimeout(nextBatch); // pages still waiting get one event for both changes
      whenSafe(notifySome);
    },
    online: player => connections.of(player).length > 0,
    gameOf,
    isAt: (player, game) => connections.of(player).some(socket => games.get(socket) === game),
    playersByGame() {
      const counts: Record<string, number> = {};
      for (const player of connections.players()) {
        for (const game of new Set(connections.of(player).map(socket => games.get(socket)))) {
          if (game) counts[game] = (counts[game] ?? 0) + 1;
        }
      }
      return counts;
    },
    drop(player, session) {
      for (const each of allConnections) each.drop(player, session);
    },
    include: others => allConnections.push(others),
    onPresence: run => listeners.push(run),
  };
}
