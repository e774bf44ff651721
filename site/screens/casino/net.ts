import type { AnyBetTable, BetMap, Hooks } from '../../../logic/casino/bet-table.ts';
import type { Shown as ShownRound } from '../../../logic/portal/account.ts';
import { toast } from '../../base/toast.ts';
import type { ChatLine } from '../../shell/social/chat.ts';
import { type Answer, openLine, type Line as TableLine } from '../tables/connection.ts';
import { attempt, demoCredit, demoFloor, demoName, demoPurse, ME, noChat } from '../tables/demo.ts';
import { type Emitter, emitter } from '../tables/emitter.ts';
import type { TableList } from '../tables/list-window.ts';
import type { LeaveAnswer } from '../tables/stand-up.ts';

// The way to the tables of one game: on the game server, or alone in the page. The screen does not
// know which.

/** The table as this player sees it, with what happened since the last time. */
export type Shown<View> = View & { ev: { t: string }[] };

export interface CasinoList<Line> extends TableList<Line> {
  seatedAt: string | null;
}

export interface CasinoNews<View, Line> {
  online: boolean;
  state: Shown<View>;
  gone?: string;
  lobby: { tables: Line[] };
  left: { id?: string };
  seated: { id: string };
  chat: ChatLine;
  chatHistory: ChatLine[];
}

/** What all tables of the house answer, whatever is played at them. */
export interface CasinoNet<View, Line> {
  on: Emitter<CasinoNews<View, Line>>['on'];
  lobby(): Promise<Answer<CasinoList<Line>>>;
  watch(id: string): Promise<Answer<{ state: Shown<View> }>>;
  /** Without a seat any free one is meant. */
  sit(id: string, seat?: number | null): Promise<Answer<{ state?: Shown<View> }>>;
  /** `shown` is the round that the page shows: a hand dealt since is not given up unseen. */
  leave(shown?: ShownRound): Promise<LeaveAnswer>;
  chat(text: string): Promise<Answer>;
}

/** Tables at which all bet on the same round. */
export interface BetNet<View, Line> extends CasinoNet<View, Line> {
  /** Replaces all bets of the round; `turn` is the one that the player saw. */
  bets(bets: BetMap, turn?: number): Promise<Answer<{ total: number }>>;
  /** Starts the round without waiting for the clock. */
  spin(turn?: number): Promise<Answer<{ waiting: number }>>;
}

/** The common calls on the game server, and the line for those of the game's own. */
export function remoteTables<View, Line>(
  namespace: string,
): CasinoNet<View, Line> & { line: TableLine<CasinoNews<View, Line>> } {
  const line = openLine<CasinoNews<View, Line>>(namespace, {
    pushes: ['state', 'lobby', 'left', 'seated', 'chat', 'chatHistory'],
  });
  return {
    line,
    on: line.on,
    lobby: () => line.ask('lobby'),
    watch: id => line.ask('watch', { id }),
    sit: (id, seat) => line.ask('sit', { id, seat }),
    leave: shown => line.ask('leave', shown),
    chat: text => line.ask('chat', { text }),
  };
}

export function remoteBets<View, Line>(namespace: string): BetNet<View, Line> {
  const { line, ...common } = remoteTables<View, Line>(namespace);
  return {
    ...common,
    bets: (bets, turn) => line.ask('bets', { bets, turn }),
    spin: turn => line.ask('spin', { turn }),
  };
}

/** A table that runs in the page. */
interface DemoTable<View, Line> {
  readonly id: string;
  view(uid: string): View;
  summary(): Line;
  drainEvents(): { t: string }[];
}

interface DemoOptions<Table> {
  /** Names the record of what lies on the tables. */
  game: string;
  section: { enabled?: boolean };
  /** Makes the tables with hooks for the player's credit. */
  open(hooks: ReturnType<typeof demoPurse> & DemoHooks): Table[];
  seated(table: Table): boolean;
  sit(table: Table, player: { uid: string; name: string }, seat: number | null): unknown;
  leave(table: Table): unknown;
}

interface DemoHooks {
  onChange(table: { readonly id: string }): void;
  onLeave(): void;
}

/** The common calls of demo tables, and the table that the player follows. */
export function demoTables<
  View extends object,
  Line extends object,
  Table extends DemoTable<View, Line>,
>(options: DemoOptions<Table>): CasinoNet<View, Line> & { followed(): Table | undefined } {
  const { seated } = options;
  const news = emitter<CasinoNews<View, Line>>();
  const floor = demoFloor<View, { t: string }, Table>(
    () => tables,
    state => news.emit('state', state),
  );
  const tables = options.open({
    ...demoPurse(options.game),
    onChange: floor.changed,
    onLeave: () => void setTimeout(() => news.emit('left', {})),
  });
  setTimeout(() => news.emit('online', true));

  return {
    followed: floor.followed,
    on: news.on,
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

export function demoBets<View extends object, Line extends object>(
  game: string,
  section: { enabled?: boolean },
  open: (hooks: Partial<Hooks<AnyBetTable>>) => AnyBetTable<View, Line>[],
): BetNet<View, Line> {
  const { followed, ...common } = demoTables<View, Line, AnyBetTable<View, Line>>({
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
      const table = followed();
      if (!table) return { ok: false };
      return attempt(async () => ({ total: await table.setBets(ME, bets, turn) }));
    },
    async spin(turn) {
      const table = followed();
      return table ? attempt(() => table.requestSpin(ME, turn)) : { ok: false };
    },
  };
}

/** One short line over the table. */
export const say = (text: string, ms = 2200): void => toast(text, ms);

/** Says why the table refused. */
export const sayRefusal = ({ error }: { error?: string }): void => say(error || 'Eroare');
