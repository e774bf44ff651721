import type { Server, Socket } from 'socket.io';
import { Refusal } from '../../logic/base/error.ts';
import type { TablePushes } from '../../logic/portal/table-pushes.ts';
import type { Bank } from '../ledger.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import { openConnections, visitOf } from '../web/connections.ts';
import { isStuck, SILENT_MS } from '../web/heartbeat.ts';
import { openAbsences } from './absence.ts';
import { type ChatLine, checkChat, openChats } from './chat.ts';
import { openRequests } from './requests.ts';
import { openTableList } from './table-list.ts';
import type { TourneyDoor } from './tourney.ts';

/** A table as its watchers follow it. */
export interface LiveTable {
  /** What this player may see. */
  view(player: number): object;
  /** What happened since the last call. */
  drainEvents(): unknown[];
}

/** The table where a player sits. */
export interface SeatedTable extends LiveTable {
  id: string;
  name?: string;
  /** The pages that show it, where the namespace's pages have tables of their own. */
  games?: string[];
  /** Whether the player may come to it; without this everybody may. */
  admits?(player: number): boolean;
}

/** One open page that talks to the namespace. */
export interface Visitor {
  player: Player;
  /** Shows the page this table from now on; returns its state. */
  watch(table: LiveTable): object;
  /** Tells the page of changes in the table list, until it shows a table. */
  list(): void;
  /** The table that the page shows. */
  watched(): LiveTable | undefined;
  /** Sends to this page alone. */
  send<E extends keyof TablePushes>(event: E, data: TablePushes[E]): void;
}

/** What a game brings to its namespace. */
export interface Space {
  /** The game pages that play here; the one of the namespace's own name when absent. */
  games?: string[];
  /** The section of the settings that tells of the game, when it has another name. */
  section?: string;
  /** Gathers a table's changes for so many milliseconds before its watchers hear of them. */
  gatherMs?: number;
  /** All who have no seat at a table see the same, so that it is written once for them all. */
  oneOutsideView?: boolean;
  /** Puts the state into words for each player there, where many may sit at one table. */
  states?(table: LiveTable, ev: unknown[]): ((player: number) => object) | undefined;
  /** Answers the page's requests, by name. */
  requests: Record<string, (visitor: Visitor, data: Record<string, unknown>) => unknown>;
  /** The table list, in order. */
  lines?(): object[];
  /** Tables that only this player finds in the list, after the others. */
  ownLines?(player: number): object[];
  /** Any table that the player may watch, listed or not. */
  find?(id: string, player: number): LiveTable | undefined;
  seatedAt?(player: number): SeatedTable | undefined;
  /** Further fields of the answer to `lobby`. */
  lobby?(player: number): object;
  /** The player has opened a page here, or found the connection again. */
  came?(player: number): void;
  /** The player had no page here, and has one again. */
  back?(player: number): void;
  /** One of the player's pages shows this table from now on. */
  shows?(player: number, table: LiveTable): void;
  /** The player's last page here has closed, or has not been heard of for `silentMs`. */
  gone?(player: number, silentMs: number): void;
  /** The player has had no page here for as long as others can be asked to wait. */
  late?(player: number): unknown;
  /** The player has had no page here for a minute: seats and places in queues are for others. */
  missing?(player: number): unknown;
  /**
   * The player comes to that table, called by a friend there: a seat that the player can pay is kept
   * from now on. Throws the sentence for whoever gets none, and then keeps the present one. Only who
   * loses nothing may wait for a seat instead; answers whether the player does. `lost` is what the
   * player agrees to lose for it (moving.ts), here or in another game.
   */
  welcome?(player: number, table: string, lost?: object): unknown;
  /**
   * The player calls a friend to the own table, or to one that the page just shows, who has so long to
   * answer. Throws the sentence for whoever can call nobody there.
   */
  call?(player: number, friend: number, ms: number, table?: string): void;
  /** Whether both have a place at the same table of a tournament. */
  together?(player: number, other: number): boolean;
  /** The friend does not come to that table. */
  decline?(friend: number, table: string): void;
  /** Where a tournament opens tables of its own. */
  tourney?: TourneyDoor;
  /**
   * Maintenance covers all pages, so that nobody can play on: what lies on the table and is not
   * decided yet goes back.
   */
  rest?(): void;
  /** Ends the tables; rounds that are decided may end first. No new seat is given meanwhile. */
  close?(): unknown;
}

/** What the game server gives to a namespace. */
export interface Room {
  /** The namespace's name, without its slash. */
  name: string;
  services: Services;
  /** All credit of this table's players. Give the game's id where the namespace serves several. */
  bank(table: string, game?: string): Bank;
  /** Throws the sentence for a player who wants to begin something while the game is off. */
  checkOpen(game?: string): void;
  /** Call it after each change of a table. */
  changed(table: LiveTable): void;
  /** Sends to all pages that the player has open here. */
  send<E extends keyof TablePushes>(player: number, event: E, data: TablePushes[E]): void;
  /** Sends to everybody here, to each their own view where that differs. */
  sendAll<E extends keyof TablePushes>(
    event: E,
    data: TablePushes[E] | ((player: number) => TablePushes[E]),
  ): void;
  /** Whether any page shows the table. */
  isWatched(table: LiveTable): boolean;
  /** Takes the table off the player's pages; false when none showed it. */
  unwatch(table: LiveTable, player: number): boolean;
  /** Pages that show the one table go on with the other: the player's, or all of them. */
  follow(from: LiveTable, to: LiveTable, player?: number): void;
  /** Whether the player has a page open here. */
  connected(player: number): boolean;
  /** Whether no page of the player shows what happens at the table, or none did until just now. */
  stuck(table: LiveTable, player: number): boolean;
  /** Somebody without a page has been given a seat: who does not come within a minute is missing. */
  expect(player: number): void;
}

export type OpenSpace = (room: Room) => Space;

/** Somebody without a seat, who sees what is the same for all. */
export const NOBODY = 0;

export function openSpace(io: Server, services: Services, name: string, open: OpenSpace): Space {
  const space = io.of(`/${name}`);
  const { whenSafe } = services.store;
  const pages = openConnections(space, services.players, services.limits);
  const watched = new Map<Socket, LiveTable>();
  const changes = new Set<LiveTable>();
  const chats = openChats();
  const list = openTableList(space, () => host);
  const answerTo = openRequests(services);
  let host: Space = { requests: {} };
  let closing = false;
  let lastPushMs = 0;

  const isOpen = (game = host.section ?? name): boolean =>
    !closing && services.settings.isOpen(game, host.section ?? name);

  /** The player's pages that show the table. */
  const showingTo = (table: LiveTable, player: number): Socket[] =>
    pages.of(player).filter(socket => watched.get(socket) === table);

  const room: Room = {
    name,
    services,
    bank: (table, game = name) => services.ledger.bank(game, `${name}/${table}`),
    checkOpen(game) {
      if (!isOpen(game)) throw new Refusal('Jocul este temporar indisponibil.');
    },
    changed(table) {
      // An engine reports changes from within its work, and its answer goes out before the news.
      if (changes.size === 0) {
        // With a crowd looking on, news come less often instead of holding up the bets.
        const pause = host.gatherMs && Math.max(host.gatherMs, lastPushMs * 4);
        if (pause) setTimeout(pushStates, pause).unref();
        else setImmediate(pushStates);
      }
      changes.add(table);
      list.changed();
    },
    send: (player, event: string, data) =>
      whenSafe(() => {
        for (const socket of pages.of(player)) socket.emit(event, data);
      }),
    sendAll: (event: string, data) =>
      whenSafe(() => {
        if (typeof data !== 'function') return void space.emit(event, data);
        for (const player of pages.players()) {
          const view = data(player);
          for (const socket of pages.of(player)) socket.emit(event, view);
        }
      }),
    isWatched: table => [...watched.values()].includes(table),
    unwatch(table, player) {
      const showing = showingTo(table, player);
      for (const socket of showing) watched.delete(socket);
      return showing.length > 0;
    },
    follow(from, to, player) {
      for (const [socket, shown] of watched) {
        const others = player !== undefined && visitOf(socket).player.id !== player;
        if (shown === from && !others) show(socket, to);
      }
      room.changed(to);
    },
    // The connection of a deleted account may last a while, with nobody left to play.
    connected: player => pages.of(player).length > 0 && services.players.find(player) !== undefined,
    stuck: (table, player) => showingTo(table, player).every(({ request }) => isStuck(request)),
    expect: player => absences.begin(player),
  };
  const absences = openAbsences({
    isHere: room.connected,
    late: player => host.late?.(player),
    missing: player => host.missing?.(player),
  });
  /** The others at the table see who has no page open. */
  const look = (player: number): void => {
    const seat = host.seatedAt?.(player);
    if (seat) room.changed(seat);
  };

  function pushStates(): void {
    const began = performance.now();
    const tables = [...changes];
    changes.clear();
    for (const table of tables) {
      try {
        pushState(table);
      } catch (error) {
        // The other tables go on.
        console.error(error);
      }
    }
    lastPushMs = performance.now() - began;
  }

  function pushState(table: LiveTable): void {
    const ev = table.drainEvents();
    const stateFor = host.states?.(table, ev) ?? (id => ({ ...table.view(id), ev }));
    const outside: string[] = [];
    for (const [socket, shown] of watched) {
      if (shown !== table) continue;
      const { id } = visitOf(socket).player;
      if (host.oneOutsideView && host.seatedAt?.(id) !== table) {
        outside.push(socket.id);
        continue;
      }
      const state = stateFor(id);
      whenSafe(() => socket.emit('state', state));
    }
    if (outside.length === 0) return;
    const state = { ...table.view(NOBODY), ev };
    whenSafe(() => space.to(outside).emit('state', state));
  }

  function show(socket: Socket, table: LiveTable): void {
    watched.set(socket, table);
    socket.emit('chatHistory', chats.read(table));
    host.shows?.(visitOf(socket).player.id, table);
  }

  function visitorOf(socket: Socket): Visitor {
    const { player } = visitOf(socket);
    return {
      player,
      watch(table) {
        list.hide(socket);
        show(socket, table);
        return { ...table.view(player.id), ev: [] };
      },
      list: () => list.show(socket),
      watched: () => watched.get(socket),
      send: (event: string, data) => whenSafe(() => socket.emit(event, data)),
    };
  }

  const common: Space['requests'] = {
    lobby(visitor) {
      const { player } = visitor;
      visitor.list();
      return {
        tables: list.read(player.id),
        seatedAt: host.seatedAt?.(player.id)?.id ?? null,
        credit: services.players.profile(player.id).credit,
        enabled: isOpen(),
        ...host.lobby?.(player.id),
      };
    },
    watch(visitor, { id }) {
      const table = host.find?.(String(id), visitor.player.id);
      if (!table) throw new Refusal('Masa nu există.');
      return { state: visitor.watch(table) };
    },
    chat(visitor, { text }) {
      const table = visitor.watched();
      if (!table) throw new Refusal('Deschide întâi o masă.');
      const said = checkChat(text, services.settings.all().chat);
      const { id: pid, name } = services.players.find(visitor.player.id) ?? visitor.player;
      const line: ChatLine = { pid, name, text: said, ts: services.now() };
      chats.add(table, line);
      for (const [socket, shown] of watched) if (shown === table) socket.emit('chat', line);
      return {};
    },
  };

  host = open(room);
  let resting = false;
  services.settings.onChange(() => {
    const { on } = services.settings.all().maintenance;
    if (on && !resting) host.rest?.();
    resting = on;
  });
  space.on('connection', socket => {
    const visitor = visitorOf(socket);
    answerTo(socket, visitor, { ...common, ...host.requests });
    const { id } = visitor.player;
    absences.end(id);
    host.came?.(id);
    if (pages.of(id).length === 1) {
      host.back?.(id);
      look(id);
    }
    socket.on('disconnect', reason => {
      const shown = watched.get(socket);
      watched.delete(socket);
      list.hide(socket);
      const others = pages.of(id).map(page => watched.get(page));
      const seat = host.seatedAt?.(id);
      // Another page is no company for those at the table, unless it shows the table, too.
      const isAway = seat !== undefined && shown === seat && !others.includes(seat);
      if (others.length > 0 && !isAway) return;
      absences.begin(id);
      host.gone?.(id, reason === 'ping timeout' ? SILENT_MS : 0);
      for (const table of others) if (table) host.shows?.(id, table);
      look(id);
    });
  });

  return {
    ...host,
    close() {
      closing = true;
      return host.close?.();
    },
  };
}
