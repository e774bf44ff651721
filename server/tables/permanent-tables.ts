import { now } from '../../logic/base/platform.ts';
import type { Hub } from './namespace.ts';
import { type HostedTable, syncTables } from './sync-tables.ts';

// Permanent tables, as in roulette and poker: there is one for each row that `rows` returns.

/** The methods that the engine's table must have in every game. */
interface EngineTable {
  view(player: number): object;
  drainEvents(): unknown[];
  close(): unknown;
}

interface Options<Row, Table extends EngineTable> {
  rows(hostedTables: readonly { id: string; table: Table }[]): Row[];
  open(row: Row, changed: () => void): Table;
  /** Returns whether the table is empty, so that it may be changed or removed. */
  empty(table: Table): boolean;
  /** Returns the players for whom the others may have to wait. */
  awaited?(table: Table): { uid: unknown; name: string }[];
  /**
   * Returns the game pages that show the table. By default, all pages that use the namespace show
   * it.
   */
  games?(row: Row): string[];
}

interface PermanentTable<Row, Table> extends HostedTable<Row> {
  name: string;
  table: Table;
}

/**
 * When the server stops, decided rounds have this long to be paid. Process managers don't wait much
 * longer before they kill a server.
 */
const LAST_ROUNDS_MS = 10_000;
const CHECK_INTERVAL_MS = 100;

export function permanentTables<
  Row extends { id: string; name: string },
  Table extends EngineTable,
>(hub: Hub, { rows, open, empty, awaited, games }: Options<Row, Table>) {
  /** Returns the names of the players who have no page open. */
  const away = (table: Table): string[] =>
    (awaited?.(table) ?? []).flatMap(({ uid, name }) => (hub.connected(Number(uid)) ? [] : name));
  const tables = syncTables<Row, PermanentTable<Row, Table>>(hub, rows, first => {
    const createTable = (row: Row) => ({
      name: row.name,
      games: games?.(row),
      table: open(row, () => tables.changed(hosted)),
    });
    const hosted: PermanentTable<Row, Table> = {
      id: first.id,
      ...createTable(first),
      setUp: row => void Object.assign(hosted, createTable(row)),
      empty: () => empty(hosted.table),
      view: player => ({ ...hosted.table.view(player), away: away(hosted.table) }),
      drainEvents: () => hosted.table.drainEvents(),
    };
    return hosted;
  });

  return {
    ...tables,
    /**
     * Closes the selected tables and opens them anew. The players leave, and get back their bets or
     * chips.
     */
    clear(which: (table: Table) => boolean = () => true): void {
      for (const { table } of tables.all()) if (which(table)) table.close();
      tables.follow(true);
    },
    /** Closes these tables and `others`. Rounds that are already decided are paid first. */
    async close(
      decided: (table: Table) => boolean,
      others: readonly { table: Table }[] = [],
    ): Promise<void> {
      const until = now() + LAST_ROUNDS_MS;
      const end = async ({ table }: { table: Table }): Promise<void> => {
        while (decided(table) && now() < until) {
          await new Promise(resolve => setTimeout(resolve, CHECK_INTERVAL_MS));
        }
        await table.close();
      };
      await Promise.all([...tables.all(), ...others].map(end));
    },
  };
}
