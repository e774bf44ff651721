import { fieldOf, list } from '../../logic/base/input.ts';
import { type MatchTableConfig, tableConfig } from '../../logic/match/config.ts';
import type { AnyGame } from '../../logic/match/game.ts';
import type { Human } from '../../logic/match/seats.ts';
import type { Hooks } from '../../logic/match/table.ts';
import { creditHooks } from './credit-hooks.ts';
import { HostedMatchTable } from './hosted-match-table.ts';
import { openInterrupted } from './interrupted.ts';
import type { Hub } from './namespace.ts';
import { syncTables } from './sync-tables.ts';

interface Options {
  machine: Partial<Hooks>;
  /** Returns the player's table, which may also be a tournament table. */
  seatedAt(player: number): unknown;
  /** Called when a player no longer has a seat at the table with this id. */
  onLeave(seat: Human, id: string): void;
}

export type MatchTables = ReturnType<typeof openMatchTables>;

/** Manages the tables of one match game, and opens as many of each kind as are needed. */
export function openMatchTables(hub: Hub, rules: AnyGame, { machine, seatedAt, onLeave }: Options) {
  const { keyValues, players, settings } = hub.services;
  const interrupted = openInterrupted(keyValues, `playing-${hub.name}`);
  let closing = false;
  const section = () => fieldOf(settings.all(), hub.name);
  const rows = () => list(fieldOf(section(), 'tables'));
  const kinds = () => rows().map(row => String(fieldOf(row, 'id')));
  const config = (row: unknown, seq: number) => tableConfig(hub.name, section(), row, seq);

  const hooksOf = (id: string): Partial<Hooks> => {
    const bank = hub.bank(id);
    return {
      ...machine,
      ...creditHooks(bank),
      async extra(seat, amount) {
        const player = Number(seat.uid);
        const taken = Math.min(amount, players.profile(player).credit);
        if (!bank.take(player, taken)) return 0;
        seat.staked += taken;
        return taken;
      },
      onChange() {
        const hosted = tables.find(id);
        if (hosted) changed(hosted);
      },
      onLeave: seat => onLeave(seat, id),
    };
  };

  const configs = (hostedTables: readonly HostedMatchTable[]): MatchTableConfig[] => {
    // If a kind of table has been removed from the settings, its tables keep their configuration,
    // and disappear from the list once they are unused.
    const all = hostedTables.map(({ cfg }) => {
      const row = rows()[kinds().indexOf(cfg.tpl)];
      return row ? { ...config(row, cfg.seq), id: cfg.id } : cfg;
    });
    const busy = new Set(hostedTables.filter(hosted => hosted.isBusy()).map(({ id }) => id));
    for (const row of rows()) {
      const cfg = config(row, all.length + 1);
      const alike = all.filter(({ tpl }) => tpl === cfg.tpl);
      if (alike.some(({ id }) => !busy.has(id))) continue;
      // The first table of a kind has the id from the settings; the others get a number added to
      // it.
      all.push(alike.length > 0 ? { ...cfg, id: `${cfg.id}-${cfg.seq}` } : cfg);
    }
    return all;
  };
  const tables = syncTables<MatchTableConfig, HostedMatchTable>(
    hub,
    configs,
    cfg => new HostedMatchTable(hub, cfg, hooksOf(cfg.id), rules),
  );

  const playing = new WeakMap<HostedMatchTable, string>();
  const playersAt = ({ table }: HostedMatchTable) =>
    table.phase === 'playing' ? table.humans().map(({ uid }) => uid) : [];
  /**
   * Saves who is playing, but only if the players at this table have changed. Most changes are just
   * moves, and saving has to go through all tables.
   */
  const savePlayers = (hosted: HostedMatchTable): void => {
    const people = playersAt(hosted).join();
    if (people === (playing.get(hosted) ?? '')) return;
    playing.set(hosted, people);
    interrupted.savePlayers(tables.all().flatMap(playersAt));
  };

  function changed(hosted: HostedMatchTable): void {
    // While the server shuts down, nobody gets a seat. The saved list of players stays as it is,
    // because it says who has to be informed after the restart.
    if (closing) return hub.changed(hosted);
    tables.changed(hosted);
    savePlayers(hosted);
    // The table may call this function in the middle of an operation, so waiting players get their
    // seats only after the operation.
    queueMicrotask(() => hosted.fillSeats(seatedAt));
    const alike = tables.all().filter(({ cfg }) => cfg.tpl === hosted.cfg.tpl);
    if (alike.every(each => each.isBusy())) tables.follow();
  }

  const queuedAt = (player: number) => tables.all().find(hosted => hosted.position(player) > 0);
  return {
    all: tables.all,
    find: tables.find,
    /** Returns the table at which the player sits, except for tournament tables. */
    seatedAt: (player: number) => tables.all().find(({ table }) => table.seatOf(player) >= 0),
    queuedAt,
    unqueue: (player: number): void => queuedAt(player)?.unqueue(player),
    /**
     * Returns whether a server stop ended the player's match, whose stake was refunded; true only
     * the first time.
     */
    wasStopped: interrupted.wasInterrupted,
    /**
     * Returns the table list: all tables in use, and at most one unused table of each kind. Tables
     * with free seats come first, in a fixed order, so that rows don't move while a player is
     * choosing one.
     */
    listRows(): object[] {
      const free = new Set<string>();
      const named = kinds();
      const rank = (hosted: HostedMatchTable): number =>
        hosted.isBusy() ? named.length : named.indexOf(hosted.cfg.tpl);
      return tables
        .all()
        .filter(hosted => {
          const { tpl } = hosted.cfg;
          const spare = !hosted.isNeeded() && (free.has(tpl) || !named.includes(tpl));
          if (!hosted.isBusy()) free.add(tpl);
          return !spare;
        })
        .map(hosted => ({ hosted, rank: rank(hosted) }))
        .sort((a, b) => a.rank - b.rank)
        .map(({ hosted }) => hosted.listRow());
    },
    /** Closes all tables and clears the queues. The players get their stakes back. */
    refundAll(): void {
      for (const hosted of tables.all()) {
        hosted.clearQueue();
        void hosted.table.close().then(() => changed(hosted));
      }
    },
    async close(): Promise<void> {
      closing = true;
      await Promise.all(tables.all().map(({ table }) => table.close()));
    },
  };
}
