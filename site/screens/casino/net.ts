import type { AnyBetTable, BetMap, Hooks } from '../../../logic/casino/bet-table.ts';
import type { ShownMatch as ShownRound } from '../../../logic/portal/account.ts';
import { LOST_SEAT, type TableServerEvents } from '../../../logic/portal/table-events.ts';
import { toast } from '../../base/toast.ts';
import type { ChatMessage } from '../../shell/social/chat.ts';
import { type Answer, type Connection, openConnection } from '../tables/connection.ts';
import {
  attempt,
  demoCredit,
  demoName,
  demoPayments,
  demoWatcher,
  ME,
  noChat,
} from '../tables/demo.ts';
import { type Emitter, emitter } from '../tables/emitter.ts';
import type { LeaveAnswer } from '../tables/leaving.ts';
import type { TableList } from '../tables/list-window.ts';

// Access to the tables of one game: on the game server, or in the page itself in demo mode. The
// screen needn't know which.

/** The table's state as this player sees it, with the events since the last state. */
export type WithEvents<View> = View & { ev: { t: string }[] };

export interface CasinoList<Row> extends TableList<Row> {
  seatedAt: string | null;
}

export interface CasinoEvents<View, Row> extends Pick<TableServerEvents, 'queueMsg'> {
  online: boolean;
  stalled?: boolean;
  state: WithEvents<View>;
  gone?: string;
  lobby: { tables: Row[] };
  left: { id?: string };
  seated: { id: string };
  chat: ChatMessage;
  chatHistory: ChatMessage[];
}

/** Requests that all casino tables support, whatever game is played there. */
export interface CasinoNet<View, Row> {
  on: Emitter<CasinoEvents<View, Row>>['on'];
  lobby(): Promise<Answer<CasinoList<Row>>>;
  watch(id: string): Promise<Answer<{ state: WithEvents<View> }>>;
  /** Takes a seat; without `seat`, any free one. */
  sit(id: string, seat?: number | null): Promise<Answer<{ state?: WithEvents<View> }>>;
  /**
   * Gives up the seat. `shown` is the round that the page shows, so that a hand dealt since then
   * isn't given up unseen.
   */
  leave(shown?: ShownRound): Promise<LeaveAnswer>;
  chat(text: string): Promise<Answer>;
}

/** Requests of tables at which all players bet on the same round. */
export interface BetNet<View, Row> extends CasinoNet<View, Row> {
  /**
   * Replaces all bets of the round. `turn` is the turn that the player saw, so that the table can
   * refuse late bets.
   */
  bets(bets: BetMap, turn?: number): Promise<Answer<{ total: number }>>;
  /** Asks the table to start the round before the betting time ends. */
  spin(turn?: number): Promise<Answer<{ waiting: number }>>;
}

/**
 * Connects to a game's tables on the game server. Returns the common requests, and the connection
 * for the game's own requests.
 */
export function remoteTables<View, Row>(
  namespace: string,
): CasinoNet<View, Row> & { connection: Connection<CasinoEvents<View, Row>> } {
  const connection = openConnection<CasinoEvents<View, Row>>(namespace, {
    pushes: ['state', 'lobby', 'left', 'seated', 'chat', 'chatHistory', 'queueMsg'],
  });
  return {
    connection,
    on: connection.on,
    lobby: () => connection.ask('lobby'),
    watch: id => connection.ask('watch', { id }),
    sit: (id, seat) => connection.ask('sit', { id, seat }),
    leave: shown => connection.ask('leave', shown),
    chat: text => connection.ask('chat', { text }),
  };
}

export function remoteBets<View, Row>(namespace: string): BetNet<View, Row> {
  const { connection, ...common } = remoteTables<View, Row>(namespace);
  return {
    ...common,
    bets: (bets, turn) => connection.ask('bets', { bets, turn }),
    spin: turn => connection.ask('spin', { turn }),
  };
}

/** A demo table, which runs in the page itself. */
interface DemoTable<View, Row> {
  readonly id: string;
  view(uid: string): View;
  summary(): Row;
  drainEvents(): { t: string }[];
}

interface DemoOptions<Table> {
  /**
   * Storage key for the credits that lie on the demo tables; they are refunded when the page opens
   * again.
   */
  game: string;
  section: { enabled?: boolean };
  /** Creates the tables; the hooks debit and credit the player. */
  open(hooks: ReturnType<typeof demoPayments> & DemoHooks): Table[];
  seated(table: Table): boolean;
  sit(table: Table, player: { uid: string; name: string }, seat: number | null): unknown;
  leave(table: Table): unknown;
}

interface DemoHooks {
  onChange(table: { readonly id: string }): void;
  onLeave(player: object, table: object, wasIdle: boolean): void;
}

/**
 * Runs a game's demo tables. Returns the common requests, and `watchedTable`, which returns the
 * table that the player sees.
 */
export function demoTables<
  View extends object,
  Row extends object,
  Table extends DemoTable<View, Row>,
>(options: DemoOptions<Table>): CasinoNet<View, Row> & { watchedTable(): Table | undefined } {
  const { seated } = options;
  const events = emitter<CasinoEvents<View, Row>>();
  const floor = demoWatcher<View, { t: string }, Table>(
    () => tables,
    state => events.emit('state', state),
  );
  const tables = options.open({
    ...demoPayments(options.game),
    onChange: floor.changed,
    onLeave: (_player, _table, wasIdle) =>
      void setTimeout(() => {
        events.emit('left', {});
        if (wasIdle) events.emit('queueMsg', { text: LOST_SEAT });
      }),
  });
  setTimeout(() => events.emit('online', true));

  return {
    watchedTable: floor.followed,
    on: events.on,
    async lobby() {
      return {
        ok: true,
        tables: tables.map(table => table.summary()),
        seatedAt: tables.find(seated)?.id ?? null,
        credit: demoCredit(),
        enabled: options.section.enabled !== false,
      };
    },
    watch: floor.watch,
    async sit(id, seat = null) {
      const table = floor.find(id);
      if (!table) return { ok: false };
      floor.follow(id);
      return attempt(async () => {
        await options.sit(table, { uid: ME, name: demoName() }, seat);
        return { state: floor.stateOf(table) };
      });
    },
    async leave() {
      const table = floor.followed();
      if (!table) return { ok: true };
      await options.leave(table);
      return { ok: true, left: !seated(table) };
    },
    chat: noChat,
  };
}

export function demoBets<View extends object, Row extends object>(
  game: string,
  section: { enabled?: boolean },
  open: (hooks: Partial<Hooks<AnyBetTable>>) => AnyBetTable<View, Row>[],
): BetNet<View, Row> {
  const { watchedTable, ...common } = demoTables<View, Row, AnyBetTable<View, Row>>({
    game,
    section,
    open,
    seated: table => table.players.has(ME),
    sit: (table, player) => table.join(player),
    leave: table => table.leave(ME),
  });
  return {
    ...common,
    async watch(id) {
      const answer = await common.watch(id);
      return answer.ok ? answer : { ok: false };
    },
    async bets(bets, turn) {
      const table = watchedTable();
      if (!table) return { ok: false };
      return attempt(async () => ({ total: await table.setBets(ME, bets, turn) }));
    },
    async spin(turn) {
      const table = watchedTable();
      return table ? attempt(() => table.requestSpin(ME, turn)) : { ok: false };
    },
  };
}

/** Shows a short message over the table. */
export const say = (text: string, ms = 2200): void => toast(text, ms);

/** Shows why the table refused a request. */
export const showRefusal = ({ error }: { error?: string }): void => say(error || 'Eroare');
