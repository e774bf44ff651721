import type { Server, Socket } from 'socket.io';
import { record } from '../logic/base/input.ts';
import type { Pushes } from '../logic/portal/account.ts';
import type { Store } from './base/store.ts';
import type { Player, Players } from './players.ts';
import { openConnections, visitOf } from './web/connections.ts';
import type { Limiter } from './web/rate-limits.ts';

// The default realtime namespace: every open page of every player.

/**
 * Whoever hears of new settings reads the account anew. Told all at once, thousands of pages would
 * ask in the same moment and hold up everybody's games.
 */
const TOLD_AT_ONCE = 20;
const PAUSE_MS = 50;
/** Pages whose line is lost look for it again at least so often. */
const BACK_MS = 8000;

type Presence = 'came' | 'plays' | 'rests' | 'left';

export interface Live {
  /** Sends to all open pages of the player. */
  send<E extends keyof Pushes>(player: number, event: E, data: Pushes[E]): void;
  sendAll<E extends keyof Pushes>(event: E, data: Pushes[E]): void;
  /** Lets all open pages read the settings anew, a few at a time. */
  settingsChanged(): void;
  online(player: number): boolean;
  /** The game page that the player opened last, if any is open. */
  gameOf(player: number): string | undefined;
  /** Whether any page of the player shows that game. */
  isAt(player: number, game: string): boolean;
  /** How many players have each game's page open. */
  playersByGame(): Record<string, number>;
  /** Closes the player's connections, but those of one sign-in. */
  drop(player: number, but?: string): void;
  /** Told when a player's first page opens, moves to a game, shows none any more, or the last one closes. */
  onPresence(run: (player: Player, what: Presence) => void): void;
}

const push = (to: Server | Socket, event: string, data: unknown): boolean => to.emit(event, data);

export function openLive(io: Server, players: Players, limits: Limiter, { whenSafe }: Store): Live {
  const pages = openConnections(io.of('/'), players, limits);
  const games = new WeakMap<Socket, string>();
  const listeners: ((player: Player, what: Presence) => void)[] = [];
  const tell = (player: Player, what: Presence): void => {
    for (const run of listeners) run(player, what);
  };

  const gameOf = (player: number): string | undefined =>
    games.get(pages.of(player).findLast(socket => games.has(socket))!);

  let telling: NodeJS.Timeout | undefined;

  io.on('connection', socket => {
    const { player } = visitOf(socket);
    // The credit may have moved since the page asked for it, or while its line was down.
    whenSafe(() => socket.emit('profile', players.profile(player.id)));
    if (pages.of(player.id).length === 1) tell(player, 'came');

    socket.on('here', data => {
      const { game } = record(data);
      const before = games.get(socket);
      if (typeof game === 'string' && /^[\w-]{1,40}$/.test(game) && game !== 'menu') {
        games.set(socket, game);
        if (game !== before) tell(player, 'plays');
      } else {
        const rest = (): void => {
          if (socket.connected && !gameOf(player.id)) tell(player, 'rests');
        };
        // A lobby may have its line back before the game in another tab.
        if (games.delete(socket)) rest();
        else setTimeout(rest, BACK_MS).unref();
      }
    });
    socket.on('disconnect', () => {
      if (pages.of(player.id).length === 0) tell(player, 'left');
    });
  });

  return {
    send: (player, event, data) =>
      whenSafe(() => {
        for (const socket of pages.of(player)) push(socket, event, data);
      }),
    sendAll: (event, data) => whenSafe(() => push(io, event, data)),
    settingsChanged() {
      const untold = [...io.of('/').sockets.values()];
      const tellSome = () => {
        for (const page of untold.splice(0, TOLD_AT_ONCE)) push(page, 'settings', undefined);
        telling = untold.length ? setTimeout(tellSome, PAUSE_MS).unref() : undefined;
      };
      clearTimeout(telling); // those who still wait hear of both changes together
      whenSafe(tellSome);
    },
    online: player => pages.of(player).length > 0,
    gameOf,
    isAt: (player, game) => pages.of(player).some(socket => games.get(socket) === game),
    playersByGame() {
      const counts: Record<string, number> = {};
      for (const player of pages.players()) {
        for (const game of new Set(pages.of(player).map(socket => games.get(socket)))) {
          if (game) counts[game] = (counts[game] ?? 0) + 1;
        }
      }
      return counts;
    },
    drop(player, but) {
      for (const socket of pages.of(player)) {
        if (visitOf(socket).session !== but) socket.disconnect(true);
      }
    },
    onPresence: run => listeners.push(run),
  };
}
