import type { Namespace, Server, Socket } from 'socket.io';
import { GameError } from '../../logic/base/error.ts';
import { own, record } from '../../logic/base/input.ts';
import type { House } from '../house.ts';
import type { Bank } from '../ledger.ts';
import { admit } from '../live.ts';
import type { Player } from '../players.ts';
import { type ChatLine, checkChat } from './chat.ts';

/** A table as its watchers follow it. */
export interface LiveTable {
  /** What this player may see. */
  view(player: number): object;
  /** What happened since the last call. */
  drainEvents(): unknown[];
}

/** One open page that talks to the namespace. */
export interface Visitor {
  player: Player;
  /** Shows the page this table from now on; returns its state. */
  watch(table: LiveTable): object;
  /** The table that the page shows. */
  watched(): LiveTable | undefined;
}

/** What a game brings to its namespace. */
export interface Space {
  /** The game pages that play here; the one of the namespace's own name when absent. */
  games?: string[];
  /** Answers the page's requests, by name. */
  requests: Record<string, (visitor: Visitor, data: Record<string, unknown>) => unknown>;
  /** The table list, in order. */
  lines?(): object[];
  /** Any table that may be watched, listed or not. */
  find?(id: string): LiveTable | undefined;
  seatedAt?(player: number): (LiveTable & { id: string; name?: string }) | undefined;
  /** Further fields of the answer to `lobby`. */
  lobby?(player: number): object;
  /** The player's last page here has closed or lost its connection. */
  gone?(player: number): void;
  close?(): unknown;
}

/** What the game server gives to a namespace. */
export interface Room {
  /** The namespace's name, without its slash. */
  name: string;
  house: House;
  /** All credit of this table's players. Give the game's id where the namespace serves several. */
  bank(table: string, game?: string): Bank;
  /** Call it after each change of a table. */
  changed(table: LiveTable): void;
  /** Sends to all pages that the player has open here. */
  send(player: number, event: string, data: object): void;
  sendAll(event: string, data: object): void;
  /** Whether the player has a page open here. */
  connected(player: number): boolean;
}

export type OpenSpace = (room: Room) => Space;

const REMEMBERED_LINES = 30;
const LIST_PAUSE_MS = 300;

export function openSpace(io: Server, house: House, name: string, open: OpenSpace): Space {
  const space: Namespace = io.of(`/${name}`);
  const watched = new Map<Socket, LiveTable>();
  const chats = new WeakMap<LiveTable, ChatLine[]>();
  const changes = new Set<LiveTable>();
  let listTimer: NodeJS.Timeout | undefined;
  let lastList = '';

  const playerOf = (socket: Socket): Player => (socket.data as { player: Player }).player;
  const pagesOf = (player: number): Socket[] =>
    [...space.sockets.values()].filter(socket => playerOf(socket).id === player);

  const room: Room = {
    name,
    house,
    bank: (table, game = name) => house.ledger.bank(game, `${name}/${table}`),
    changed(table) {
      // An engine reports changes from within its work; the views wait until that is done.
      if (changes.size === 0) queueMicrotask(pushStates);
      changes.add(table);
      listTimer ??= setTimeout(pushList, LIST_PAUSE_MS).unref();
    },
    send(player, event, data) {
      for (const socket of pagesOf(player)) socket.emit(event, data);
    },
    sendAll: (event, data) => space.emit(event, data),
    // The connection of a deleted account may last a while, with nobody left to play.
    connected: player => pagesOf(player).length > 0 && house.players.find(player) !== undefined,
  };

  function pushStates(): void {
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
  }

  function pushState(table: LiveTable): void {
    const ev = table.drainEvents();
    for (const [socket, shown] of watched) {
      if (shown === table) socket.emit('state', { ...table.view(playerOf(socket).id), ev });
    }
  }

  function pushList(): void {
    listTimer = undefined;
    const tables = host.lines?.() ?? [];
    const list = JSON.stringify(tables);
    if (list !== lastList) space.emit('lobby', { tables });
    lastList = list;
  }

  function visitorOf(socket: Socket): Visitor {
    const player = playerOf(socket);
    return {
      player,
      watch(table) {
        watched.set(socket, table);
        socket.emit('chatHistory', chats.get(table) ?? []);
        return { ...table.view(player.id), ev: [] };
      },
      watched: () => watched.get(socket),
    };
  }

  const common: Space['requests'] = {
    lobby({ player }) {
      const section = record(record(house.settings.all())[name]);
      return {
        tables: host.lines?.() ?? [],
        seatedAt: host.seatedAt?.(player.id)?.id ?? null,
        credit: house.players.profile(player.id).credit,
        enabled: section.enabled !== false,
        ...host.lobby?.(player.id),
      };
    },
    watch(visitor, { id }) {
      const table = host.find?.(String(id));
      if (!table) throw new Error('Masa nu există.');
      return { state: visitor.watch(table) };
    },
    chat(visitor, { text }) {
      const table = visitor.watched();
      if (!table) throw new Error('Deschide întâi o masă.');
      const said = checkChat(text, house.settings.all().chat);
      const { id: pid, name } = house.players.find(visitor.player.id) ?? visitor.player;
      const line: ChatLine = { pid, name, text: said, ts: house.now() };
      chats.set(table, [...(chats.get(table) ?? []), line].slice(-REMEMBERED_LINES));
      for (const [socket, shown] of watched) if (shown === table) socket.emit('chat', line);
      return {};
    },
  };

  space.use(admit(house.players));
  space.on('connection', socket => {
    const visitor = visitorOf(socket);
    for (const [request, handle] of Object.entries({ ...common, ...host.requests })) {
      socket.on(request, async (...sent: unknown[]) => {
        const reply = sent.at(-1);
        const answer = await attempt(() => {
          // Since the page connected, the account may have been blocked or its sign-in ended.
          const player = house.players.byToken(own(socket.handshake.auth, 'token'));
          if (!player) throw new Error('Sesiune necunoscută.');
          if (player.banned !== null) throw new Error('Contul a fost blocat.');
          return handle(visitor, record(sent[0]));
        });
        if (typeof reply === 'function') reply(answer);
      });
    }
    socket.on('disconnect', () => {
      watched.delete(socket);
      if (!room.connected(visitor.player.id)) host.gone?.(visitor.player.id);
    });
  });

  const host = open(room);
  return {
    ...host,
    close() {
      clearTimeout(listTimer);
      return host.close?.();
    },
  };
}

/** Sentences for the player are thrown as plain errors; anything else is a fault of ours. */
async function attempt(work: () => unknown): Promise<object> {
  try {
    return { ok: true, ...record(await work()) };
  } catch (error) {
    if (error instanceof GameError) return { ok: false, error: error.message };
    if (error instanceof Error && error.constructor === Error) {
      return { ok: false, error: error.message };
    }
    console.error(error);
    return { ok: false, error: 'Ceva nu a mers. Încearcă din nou.' };
  }
}
