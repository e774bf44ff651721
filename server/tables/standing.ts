import { keepTables, type Place } from './keeper.ts';
import type { Room } from './space.ts';

// Tables that stand as long as the settings name them, one for each row.

/** What the room needs of an engine's table, whatever is played at it. */
interface EngineTable {
  view(player: number): object;
  drainEvents(): unknown[];
  close(): unknown;
}

interface Options<Row, Table extends EngineTable> {
  rows(places: readonly { id: string; table: Table }[]): Row[];
  open(row: Row, changed: () => void): Table;
  /** Nobody is at it: it may change or go. */
  empty(table: Table): boolean;
  /** Whom the others may have to wait for. */
  awaited?(table: Table): { uid: unknown; name: string }[];
  /** The pages that show it, where the namespace's pages have tables of their own. */
  games?(row: Row): string[];
}

interface StandingTable<Row, Table> extends Place<Row> {
  name: string;
  table: Table;
}

/** Time for what is decided to be paid; whoever stops the portal gives it little more. */
const LAST_ROUNDS_MS = 10_000;
const LOOK_MS = 100;

export function standingTables<Row extends { id: string; name: string }, Table extends EngineTable>(
  room: Room,
  { rows, open, empty, awaited, games }: Options<Row, Table>,
) {
  /** The names of those who have no page open. */
  const away = (table: Table): string[] =>
    (awaited?.(table) ?? []).flatMap(({ uid, name }) => (room.connected(Number(uid)) ? [] : name));
  const tables = keepTables<Row, StandingTable<Row, Table>>(room, rows, first => {
    const made = (row: Row) => ({
      name: row.name,
      games: games?.(row),
      table: open(row, () => tables.changed(place)),
    });
    const place: StandingTable<Row, Table> = {
      id: first.id,
      ...made(first),
      setUp: row => void Object.assign(place, made(row)),
      empty: () => empty(place.table),
      view: player => ({ ...place.table.view(player), away: away(place.table) }),
      drainEvents: () => place.table.drainEvents(),
    };
    return place;
  });

  return {
    ...tables,
    /** Everybody leaves with what lies on the table, and it begins anew: all tables, or only some. */
    clear(which: (table: Table) => boolean = () => true): void {
      for (const { table } of tables.all()) if (which(table)) table.close();
      tables.follow(true);
    },
    /** Ends these tables and all others of the room; a round that is decided is paid first. */
    async close(
      decided: (table: Table) => boolean,
      others: readonly { table: Table }[] = [],
    ): Promise<void> {
      const until = Date.now() + LAST_ROUNDS_MS;
      const end = async ({ table }: { table: Table }): Promise<void> => {
        while (decided(table) && Date.now() < until) {
          await new Promise(resolve => setTimeout(resolve, LOOK_MS));
        }
        await table.close();
      };
      await Promise.all([...tables.all(), ...others].map(end));
    },
  };
}
