import type { AnyBetTable, BetMap, Hooks, Payment } from '../../logic/casino/table.ts';
import { VeskProfile } from '../account/profile.ts';
import { Hub } from '../tables/hub.ts';
import { type Reply, remoteTables, type TableNews } from '../tables/remote.ts';
import { demoStake } from '../tables/stake.ts';

// Tables at which all bet on the same round: on the game server, or alone in the page. The screen
// does not know which.

/** The table as this player sees it, with what happened since the last time. */
export type Shown<View> = View & { ev: { t: string }[] };

export interface TableList<Line> {
  tables: Line[];
  /** Where the player sits. */
  seatedAt: string | null;
  credit: number;
  enabled: boolean;
}

export interface CasinoNews<View, Line> extends Omit<TableNews<Shown<View>>, 'lobby'> {
  lobby: { tables: Line[] };
}

export interface CasinoNet<View, Line> {
  on: Hub<CasinoNews<View, Line>>['on'];
  lobby(): Promise<Reply<TableList<Line>>>;
  watch(id: string): Promise<Reply<{ state: Shown<View> }>>;
  sit(id: string): Promise<Reply<{ state?: Shown<View> }>>;
  /** Replaces all bets of the round. */
  bets(bets: BetMap): Promise<Reply<{ total: number }>>;
  /** Starts the round without waiting for the clock. */
  spin(): Promise<Reply<{ waiting: number }>>;
  leave(): Promise<Reply<{ left?: boolean }>>;
  chat(text: string): Promise<Reply>;
}

export function remoteNet<View, Line>(namespace: string): CasinoNet<View, Line> {
  const hub = new Hub<CasinoNews<View, Line>>();
  const { request, follow } = remoteTables(namespace, hub as never);
  return {
    on: (event, listener) => hub.on(event, listener),
    lobby: () => request('lobby'),
    watch(id) {
      follow(id);
      return request('watch', { id });
    },
    async sit(id) {
      const reply = await request<{ state?: Shown<View> }>('sit', { id });
      if (reply.ok) follow(id);
      return reply;
    },
    bets: bets => request('bets', { bets }),
    spin: () => request('spin'),
    leave: () => request('leave'),
    chat: text => request('chat', { text }),
  };
}

const ME = 'me';

/** Demo tables: the same rules in the page, the player alone at them. */
export function localNet<Table extends AnyBetTable>(
  stakeKey: string,
  section: { enabled?: boolean },
  open: (hooks: Partial<Hooks<Table>>) => Table[],
): CasinoNet<ReturnType<Table['view']>, ReturnType<Table['summary']>> {
  type View = ReturnType<Table['view']>;
  type Line = ReturnType<Table['summary']>;
  const hub = new Hub<CasinoNews<View, Line>>();
  const stake = demoStake(stakeKey);
  let shown: string | null = null;

  const state = (table: Table, ev: { t: string }[]): Shown<View> => ({
    ...(table.view(ME) as View),
    ev,
  });
  const tables = new Map(
    open({
      debit: (_, amount) => stake.take(amount),
      credit: (_, amount, payment: Payment) =>
        'payout' in payment ? stake.settle(amount) : stake.giveBack(amount),
      onChange(table) {
        if (table.id !== shown) return;
        // The engine reports from within its work; the view waits until that is done.
        queueMicrotask(() => hub.emit('state', state(table, table.drainEvents())));
      },
      onLeave: () => void setTimeout(() => hub.emit('left', {})),
    }).map(table => [table.id, table]),
  );
  setTimeout(() => hub.emit('online', true));

  const table = () => (shown === null ? undefined : tables.get(shown));
  const attempt = async <T extends object>(work: () => T | Promise<T>): Promise<Reply<T>> => {
    try {
      return { ok: true, ...(await work()) };
    } catch (error) {
      return { ok: false, error: (error as Error).message };
    }
  };

  return {
    on: (event, listener) => hub.on(event, listener),
    async lobby() {
      const seatedAt = [...tables.values()].find(each => each.players.has(ME))?.id ?? null;
      return {
        ok: true,
        tables: [...tables.values()].map(each => each.summary() as Line),
        seatedAt,
        credit: VeskProfile.get().credit,
        enabled: section.enabled !== false,
      };
    },
    async watch(id) {
      shown = id;
      const found = tables.get(id);
      return found ? { ok: true, state: state(found, []) } : { ok: false };
    },
    async sit(id) {
      const found = tables.get(id);
      if (!found) return { ok: false };
      shown = id;
      return attempt(() => {
        found.join({ uid: ME, name: VeskProfile.get().name || 'Jucător' });
        return { state: state(found, found.drainEvents()) };
      });
    },
    async bets(bets) {
      const at = table();
      return at ? attempt(async () => ({ total: await at.setBets(ME, bets) })) : { ok: false };
    },
    async spin() {
      const at = table();
      return at ? attempt(() => at.requestSpin(ME)) : { ok: false };
    },
    async leave() {
      const at = table();
      await at?.leave(ME);
      return at ? { ok: true, left: !at.players.has(ME) } : { ok: true };
    },
    chat: async () => ({
      ok: false,
      error: 'Chatul merge doar cu serverul (acum ești în modul demo).',
    }),
  };
}
