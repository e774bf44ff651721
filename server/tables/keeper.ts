import type { Room, SeatedTable } from './space.ts';

/** A table as its watchers know it: it stays when the engine's own is made anew. */
export interface Place<Row> extends SeatedTable {
  /** Nobody is at it: it may change or go. */
  empty(): boolean;
  /** Begins anew with these settings. */
  setUp(row: Row): void;
}

/**
 * Settings may change any moment; a table takes them up when nobody is at it. `rows` are the tables
 * as the settings now have them, each with all that its engine is given, told those that stand.
 */
export function keepTables<Row extends { id: string }, Kept extends Place<Row>>(
  room: Room,
  rows: (places: readonly Kept[]) => Row[],
  open: (row: Row) => Kept,
) {
  let places: Kept[] = [];
  /** The settings that each was made from. */
  const made = new WeakMap<Kept, string>();

  function follow(anew = false): void {
    const named = new Map(rows(places).map(row => [row.id, row]));
    const busy = places.filter(place => !place.empty());
    const stands = [...named].map(([id, row]) => {
      const old = places.find(place => place.id === id);
      const text = JSON.stringify(row);
      if (old && ((!anew && made.get(old) === text) || busy.includes(old))) return old;
      old?.setUp(row);
      const place = old ?? open(row);
      made.set(place, text);
      room.changed(place);
      return place;
    });
    places = [...stands, ...busy.filter(({ id }) => !named.has(id))];
  }
  follow();
  room.services.settings.onChange(() => follow());

  return {
    /** Call it when other tables are wanted than before; `anew` sets up all that nobody is at. */
    follow,
    /** Call it after each change of a table, which may report it from within its work. */
    changed(place: Kept): void {
      room.changed(place);
      queueMicrotask(() => place.empty() && follow());
    },
    all: (): readonly Kept[] => places,
    find: (id: unknown): Kept | undefined => places.find(place => place.id === id),
  };
}
