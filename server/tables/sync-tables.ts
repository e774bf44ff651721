import type { Hub, SeatedTable } from './namespace.ts';

/**
 * A table that the server hosts. It stays the same object when the engine's table inside is
 * replaced.
 */
export interface HostedTable<Row> extends SeatedTable {
  /** Returns whether the table is empty, so that it may be changed or removed. */
  empty(): boolean;
  /** Replaces the engine's table with a new one that has these settings. */
  setUp(row: Row): void;
}

/**
 * Keeps the tables in line with the settings, which may change at any time. A table in use is
 * changed only when everybody has left it. `rows` receives the present tables and returns the
 * configuration of all tables that should exist.
 */
export function syncTables<Row extends { id: string }, Kept extends HostedTable<Row>>(
  hub: Hub,
  rows: (tables: readonly Kept[]) => Row[],
  open: (row: Row) => Kept,
) {
  let tables: Kept[] = [];
  /** The configuration with which each table was created, as JSON. */
  const createdWith = new WeakMap<Kept, string>();

  function follow(replaceAll = false): void {
    const wanted = new Map(rows(tables).map(row => [row.id, row]));
    const busy = tables.filter(table => !table.empty());
    const next = [...wanted].map(([id, row]) => {
      const old = tables.find(table => table.id === id);
      const text = JSON.stringify(row);
      if (old && ((!replaceAll && createdWith.get(old) === text) || busy.includes(old))) return old;
      old?.setUp(row);
      const table = old ?? open(row);
      createdWith.set(table, text);
      hub.changed(table);
      return table;
    });
    tables = [...next, ...busy.filter(({ id }) => !wanted.has(id))];
  }
  follow();
  hub.services.settings.onChange(() => follow());

  return {
    /**
     * Call this when more, fewer or other tables are needed. `replaceAll` replaces all unused
     * tables, even if their configuration hasn't changed.
     */
    follow,
    /**
     * Call this after each change of a table, even while the table is in the middle of an
     * operation.
     */
    changed(table: Kept): void {
      hub.changed(table);
      queueMicrotask(() => table.empty() && follow());
    },
    all: (): readonly Kept[] => tables,
    find: (id: unknown): Kept | undefined => tables.find(table => table.id === id),
  };
}
