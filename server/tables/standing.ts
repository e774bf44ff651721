import type { Room, SeatedTable } from './space.ts';

// Tables that stand as long as the settings name them, one for each row.

/** What the room needs of an engine's table, whatever is played at it. */
interface EngineTable {
  view(player: number): object;
  drainEvents(): unknown[];
  close(): unknown;
}

interface Options<Row, Table extends EngineTable> {
  /**
   * The tables as the settings now have them, each with all that its engine is given; `places` are
   * those that stand so far.
   */
  rows(places: readonly StandingTable<Table>[]): Row[];
  open(row: Row, changed: () => void): Table;
  /** Nobody is at it: it may change or go. */
  empty(table: Table): boolean;
  /** Whom the others may have to wait for. */
  awaited?(table: Table): { uid: unknown; name: string }[];
  /** The pages that show it, where the namespace's pages have tables of their own. */
  games?(row: Row): string[];
}

/** A table as its watchers know it: it stays when the engine's own is made anew. */
class StandingTable<Table extends EngineTable> implements SeatedTable {
  readonly id: string;
  name = '';
  games?: string[];
  table!: Table;
  /** The row that the table was made from. */
  row = '';
  /** The names of those who have no page open. */
  private readonly away: (table: Table) => string[];

  constructor(id: string, away: (table: Table) => string[]) {
    this.id = id;
    this.away = away;
  }

  view(player: number): object {
    return { ...this.table.view(player), away: this.away(this.table) };
  }

  drainEvents(): unknown[] {
    return this.table.drainEvents();
  }
}

/** For whoever is called away: a round that may be decided is played to its end. */
export const stillOn = ({ name }: { name: string }): Error =>
  new Error(`Runda de la ${name} e în curs. Vino când se termină.`);

/** Time for what is decided to be paid; whoever stops the portal gives it little more. */
const LAST_ROUNDS_MS = 10_000;
const LOOK_MS = 100;

/** Settings may change any moment; a table takes them up when nobody is at it. */
export function standingTables<Row extends { id: string; name: string }, Table extends EngineTable>(
  room: Room,
  { rows, open, empty, awaited, games }: Options<Row, Table>,
) {
  const away = (table: Table): string[] =>
    (awaited?.(table) ?? []).flatMap(({ uid, name }) => (room.connected(Number(uid)) ? [] : name));
  let places: StandingTable<Table>[] = [];
  /** Some table still has settings of before. */
  let behind = false;

  function setUp(place: StandingTable<Table>, row: Row): void {
    place.name = row.name;
    place.games = games?.(row);
    place.row = JSON.stringify(row);
    place.table = open(row, () => {
      room.changed(place);
      // The table reports from within its work.
      if (behind) queueMicrotask(follow);
    });
  }

  function follow(): void {
    const named = new Map(rows(places).map(row => [row.id, row]));
    const busy = places.filter(place => !empty(place.table));
    behind = busy.some(({ id, row }) => row !== JSON.stringify(named.get(id)));
    const stands = [...named].map(([id, row]) => {
      const place = places.find(each => each.id === id) ?? new StandingTable<Table>(id, away);
      if (place.row === JSON.stringify(row) || busy.includes(place)) return place;
      setUp(place, row);
      room.changed(place);
      return place;
    });
    places = [...stands, ...busy.filter(({ id }) => !named.has(id))];
  }
  follow();
  room.services.settings.onChange(follow);

  return {
    /** Call it when other tables are wanted than before. */
    follow,
    all: (): readonly StandingTable<Table>[] => places,
    find: (id: unknown): StandingTable<Table> | undefined => places.find(place => place.id === id),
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
      await Promise.all([...places, ...others].map(end));
    },
  };
}
