import type { Server, Socket } from 'socket.io';
import { Refusal } from '../../logic/base/error.ts';
import type { TableServerEvents } from '../../logic/portal/table-events.ts';
import type { Bank } from '../ledger.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import { connectionData, openConnections } from '../web/connections.ts';
import { isStalled, SILENT_MS } from '../web/heartbeat.ts';
import { trackAbsences } from './absence.ts';
import { type ChatMessage, checkChat, openChats } from './chat.ts';
import { openRequests } from './requests.ts';
import { openTableList } from './table-list.ts';
import type { OpenTourneyTable } from './tourney-tables.ts';

/** A table that pages can watch. */
export interface LiveTable {
  /** Returns the table's state as this player may see it. */
  view(player: number): object;
  /** Returns the events since the last call. */
  drainEvents(): unknown[];
}

/** A table at which players can sit. */
export interface SeatedTable extends LiveTable {
  id: string;
  name?: string;
  /** The game pages that show this table. By default, all pages that use the namespace show it. */
  games?: string[];
  /** Returns whether the player may join the table. If not defined, everybody may. */
  admits?(player: number): boolean;
}

/** An open page that is connected to the namespace, with its player. */
export interface Client {
  player: Player;
  /** Sends updates of this table to the page from now on; returns the table's state. */
  watch(table: LiveTable): object;
  /** Sends changes of the table list to the page, until the page shows a table. */
  list(): void;
  /** Returns the table that the page shows. */
  watched(): LiveTable | undefined;
  /** Sends an event to this page only. */
  send<E extends keyof TableServerEvents>(event: E, data: TableServerEvents[E]): void;
}

/** The part of a realtime namespace that each game implements. */
export interface GameNamespace {
  /**
   * The game pages that use the namespace. By default, this is only the page with the same name as
   * the namespace.
   */
  games?: string[];
  /** The game's section in the settings, if it has another name than the namespace. */
  section?: string;
  /** How many milliseconds a table's changes are collected before they are sent in one update. */
  gatherMs?: number;
  /**
   * Set if everybody without a seat sees the same state of a table. The state is then serialized
   * only once for all of them.
   */
  oneOutsideView?: boolean;
  /**
   * Returns a function that gives each player the table's state. Replaces `view` at tables with
   * many players, because it serializes the common parts only once.
   */
  states?(table: LiveTable, ev: unknown[]): ((player: number) => object) | undefined;
  /** The handlers of the requests that pages may send, by name. */
  requests: Record<string, (client: Client, data: Record<string, unknown>) => unknown>;
  /** Returns the rows of the table list, in their order on the screen. */
  listRows?(): object[];
  /**
   * Returns additional rows for this player, such as private tables. They are shown below the
   * common table list.
   */
  ownListRows?(player: number): object[];
  /** Finds a table that the player may watch, even if it isn't in the list. */
  find?(id: string, player: number): LiveTable | undefined;
  seatedAt?(player: number): SeatedTable | undefined;
  /** Returns additional fields for the reply to the request `lobby`. */
  lobby?(player: number): object;
  /** Called when the player has opened a page in this namespace, or has reconnected. */
  onConnect?(player: number): void;
  /** Called when a player has removed a friend. */
  onUnfriended?(): void;
  /** Called when a player who had no page open in this namespace has one again. */
  onReturn?(player: number): void;
  /** Called when one of the player's pages begins to show this table. */
  onTableShown?(player: number, table: LiveTable): void;
  /**
   * Called when the player's last page has closed, or the last one that showed their own table.
   * `silentMs` is how long the connection had already been silent.
   */
  onAway?(player: number, silentMs: number): void;
  /**
   * Called when a player has been away for `RECONNECT_MS`. The other players don't have to wait any
   * longer.
   */
  onLate?(player: number): unknown;
  /**
   * Called when a player has been away for a minute. Takes away the player's seat or position in a
   * queue. Seats at match tables have timeouts of their own.
   */
  onMissing?(player: number): unknown;
  /**
   * Called when the player accepts a friend's invitation to this table. Reserves a seat there, or
   * throws an error message for the player, who then keeps the present seat. `lost` is set if the
   * player agreed to lose a running match or hand in order to come, in this game or another one
   * (see moving.ts). If `lost` isn't set and the table is full, the player may join its queue; the
   * function then returns true.
   */
  acceptInvite?(player: number, table: string, lost?: object): unknown;
  /**
   * Called when the player invites a friend to the player's own table, or to the table that the
   * player's page shows. The friend has `ms` milliseconds to reply. Throws an error message for the
   * player if no friend can be invited there.
   */
  inviteFriend?(player: number, friend: number, ms: number, table?: string): void;
  /** Returns whether both players sit at the same tournament table. */
  together?(player: number, other: number): boolean;
  /** Called when an invited friend doesn't come to the table. */
  cancelInvite?(friend: number, table: string): void;
  /** Opens a table for a tournament match. */
  tourney?: OpenTourneyTable;
  /**
   * Called when maintenance begins. Refunds all rounds that aren't decided yet, because the players
   * can't continue.
   */
  onMaintenance?(): void;
  /**
   * Closes all tables when the server stops. Decided rounds may be finished first, but nobody gets
   * a new seat.
   */
  close?(): unknown;
}

/** What the server provides for each namespace. */
export interface Hub {
  /** The namespace's name, without the leading slash. */
  name: string;
  services: Services;
  /**
   * Returns the credit operations of a table. Pass the game's id if the namespace has several
   * games.
   */
  bank(table: string, game?: string): Bank;
  /** Throws an error message for the player if the game is switched off. */
  checkOpen(game?: string): void;
  /**
   * Sends the table's new state to the pages that show it. Call this after each change of the
   * table.
   */
  changed(table: LiveTable): void;
  /** Sends an event to all pages that the player has open in this namespace. */
  send<E extends keyof TableServerEvents>(
    player: number,
    event: E,
    data: TableServerEvents[E],
  ): void;
  /**
   * Sends an event to all pages in this namespace. `data` may be a function that returns what each
   * player may see.
   */
  sendAll<E extends keyof TableServerEvents>(
    event: E,
    data: TableServerEvents[E] | ((player: number) => TableServerEvents[E]),
  ): void;
  /** Returns whether any page shows the table. */
  isWatched(table: LiveTable): boolean;
  /**
   * Stops sending the table's updates to the player; returns false if none of their pages showed
   * it.
   */
  unwatch(table: LiveTable, player: number): boolean;
  /**
   * Makes the pages that show one table show another one instead: all pages, or only those of one
   * player.
   */
  switchPages(from: LiveTable, to: LiveTable, player?: number): void;
  /** Returns whether the player has a page open in this namespace. */
  connected(player: number): boolean;
  /**
   * Returns whether the player can't follow the table at the moment: no page shows it, or the
   * connection is stalled, or was opened or restored only a moment ago.
   */
  missesUpdates(table: LiveTable, player: number): boolean;
  /**
   * Call this when a player without an open page gets a seat. If no page opens within a minute,
   * `onMissing` is called.
   */
  expect(player: number): void;
}

export type OpenNamespace = (hub: Hub) => GameNamespace;

/** Pass this player id to `view` to get a table's state as spectators see it. */
export const SPECTATOR = 0;

export function openNamespace(
  io: Server,
  services: Services,
  name: string,
  open: OpenNamespace,
): GameNamespace {
  const sockets = io.of(`/${name}`);
  const { whenSafe } = services.store;
  const connections = openConnections(sockets, services.players, services.limits);
  services.live.include(connections);
  const watched = new Map<Socket, LiveTable>();
  const changes = new Set<LiveTable>();
  const chats = openChats();
  const list = openTableList(sockets, () => namespace);
  const handleRequests = openRequests(services);
  let namespace: GameNamespace = { requests: {} };
  let closing = false;
  let lastPushMs = 0;

  const isOpen = (game = namespace.section ?? name): boolean =>
    !closing && services.settings.isOpen(game, namespace.section ?? name);

  /** Returns the player's pages that show the table. */
  const showingTo = (table: LiveTable, player: number): Socket[] =>
    connections.of(player).filter(socket => watched.get(socket) === table);

  const hub: Hub = {
    name,
    services,
    bank: (table, game = name) => services.ledger.bank(game, `${name}/${table}`),
    checkOpen(game) {
      if (!isOpen(game)) throw new Refusal('Jocul este temporar indisponibil.');
    },
    changed(table) {
      // The state is sent later, because the table may still be in the middle of an operation, and
      // the reply to the player's request has to arrive first.
      if (changes.size === 0) {
        // With many spectators, sending takes longer. Updates are then sent less often, so that the
        // server still has time for requests.
        const pause = namespace.gatherMs && Math.max(namespace.gatherMs, lastPushMs * 4);
        if (pause) setTimeout(pushStates, pause).unref();
        else setImmediate(pushStates);
      }
      changes.add(table);
      list.changed();
    },
    send: (player, event: string, data) =>
      whenSafe(() => {
        for (const socket of connections.of(player)) socket.emit(event, data);
      }),
    sendAll: (event: string, data) =>
      whenSafe(() => {
        if (typeof data !== 'function') return void sockets.emit(event, data);
        for (const player of connections.players()) {
          const view = data(player);
          for (const socket of connections.of(player)) socket.emit(event, view);
        }
      }),
    isWatched: table => [...watched.values()].includes(table),
    unwatch(table, player) {
      const showing = showingTo(table, player);
      for (const socket of showing) watched.delete(socket);
      return showing.length > 0;
    },
    switchPages(from, to, player) {
      for (const [socket, shown] of watched) {
        const others = player !== undefined && connectionData(socket).player.id !== player;
        if (shown === from && !others) show(socket, to);
      }
      hub.changed(to);
    },
    // Returns false for deleted accounts, although their connection may stay open for a while.
    connected: player =>
      connections.of(player).length > 0 && services.players.find(player) !== undefined,
    missesUpdates: (table, player) =>
      showingTo(table, player).every(({ request }) => isStalled(request)),
    expect: player => absences.begin(player),
  };
  const absences = trackAbsences({
    isHere: hub.connected,
    late: player => namespace.onLate?.(player),
    missing: player => namespace.onMissing?.(player),
  });
  /**
   * Sends the new state of the table at which the player sits, because the state shows which
   * players are disconnected.
   */
  const updateOwnTable = (player: number): void => {
    const seat = namespace.seatedAt?.(player);
    if (seat) hub.changed(seat);
  };

  function pushStates(): void {
    const began = performance.now();
    const tables = [...changes];
    changes.clear();
    for (const table of tables) {
      try {
        pushState(table);
      } catch (error) {
        // An error at one table must not stop the updates of the others.
        console.error(error);
      }
    }
    lastPushMs = performance.now() - began;
  }

  function pushState(table: LiveTable): void {
    const ev = table.drainEvents();
    const stateFor = namespace.states?.(table, ev) ?? (id => ({ ...table.view(id), ev }));
    const outside: string[] = [];
    for (const [socket, shown] of watched) {
      if (shown !== table) continue;
      const { id } = connectionData(socket).player;
      if (namespace.oneOutsideView && namespace.seatedAt?.(id) !== table) {
        outside.push(socket.id);
        continue;
      }
      const state = stateFor(id);
      whenSafe(() => socket.emit('state', state));
    }
    if (outside.length === 0) return;
    const state = { ...table.view(SPECTATOR), ev };
    whenSafe(() => sockets.to(outside).emit('state', state));
  }

  function show(socket: Socket, table: LiveTable): void {
    watched.set(socket, table);
    socket.emit('chatHistory', chats.read(table));
    namespace.onTableShown?.(connectionData(socket).player.id, table);
  }

  function clientOf(socket: Socket): Client {
    const { player } = connectionData(socket);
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

  const common: GameNamespace['requests'] = {
    lobby(client) {
      const { player } = client;
      client.list();
      return {
        tables: list.read(player.id),
        seatedAt: namespace.seatedAt?.(player.id)?.id ?? null,
        credit: services.players.profile(player.id).credit,
        enabled: isOpen(),
        ...namespace.lobby?.(player.id),
      };
    },
    watch(client, { id }) {
      const table = namespace.find?.(String(id), client.player.id);
      if (!table) throw new Refusal('Masa nu există.');
      return { state: client.watch(table) };
    },
    chat(client, { text }) {
      const table = client.watched();
      if (!table) throw new Refusal('Deschide întâi o masă.');
      const allowedText = checkChat(text, services.settings.all().chat);
      const { id: pid, name } = services.players.find(client.player.id) ?? client.player;
      const message: ChatMessage = { pid, name, text: allowedText, ts: services.now() };
      chats.add(table, message);
      for (const [socket, shown] of watched) if (shown === table) socket.emit('chat', message);
      return {};
    },
  };

  namespace = open(hub);
  let inMaintenance = false;
  services.settings.onChange(() => {
    const { on } = services.settings.all().maintenance;
    if (on && !inMaintenance) namespace.onMaintenance?.();
    inMaintenance = on;
  });
  sockets.on('connection', socket => {
    const client = clientOf(socket);
    handleRequests(socket, client, { ...common, ...namespace.requests });
    const { id } = client.player;
    absences.end(id);
    namespace.onConnect?.(id);
    if (connections.of(id).length === 1) {
      namespace.onReturn?.(id);
      updateOwnTable(id);
    }
    socket.on('disconnect', reason => {
      const shown = watched.get(socket);
      watched.delete(socket);
      list.hide(socket);
      const others = connections.of(id).map(page => watched.get(page));
      const seat = namespace.seatedAt?.(id);
      // Even with other pages open, a player is absent from their table unless one of these pages
      // shows it.
      const isAway = seat !== undefined && shown === seat && !others.includes(seat);
      if (others.length > 0 && !isAway) return;
      absences.begin(id);
      namespace.onAway?.(id, reason === 'ping timeout' ? SILENT_MS : 0);
      for (const table of others) if (table) namespace.onTableShown?.(id, table);
      updateOwnTable(id);
    });
  });

  return {
    ...namespace,
    close() {
      closing = true;
      return namespace.close?.();
    },
  };
}
