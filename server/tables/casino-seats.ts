import { Refusal } from '../../logic/base/error.ts';
import type { CasinoPlayer } from '../../logic/casino/bet-table.ts';
import { stillOn } from './moving.ts';
import type { Room, Space, Visitor } from './space.ts';
import type { standingTables } from './standing.ts';

// Who sits where at tables of the house: at one of them, and going to another gives up the first.

interface Engine {
  view(player: number): object;
  drainEvents(): unknown[];
  close(): unknown;
  stay(player: number): void;
}

interface Manners<Table> {
  isAt(table: Table, player: number): boolean;
  join(table: Table, player: CasinoPlayer, seat?: unknown): unknown;
  leave(table: Table, player: number): Promise<unknown>;
  /** Whether the player's round is played to its end, whatever happens. */
  plays(table: Table, player: number): boolean;
}

export function casinoSeats<Row extends { id: string; name: string }, Table extends Engine>(
  room: Room,
  tables: ReturnType<typeof standingTables<Row, Table>>,
  { isAt, join, leave, plays }: Manners<Table>,
) {
  type Place = NonNullable<ReturnType<typeof tables.find>>;
  const seatedAt = (player: number) => tables.all().find(({ table }) => isAt(table, player));
  const enter = ({ table }: Place, uid: number, seat?: unknown) =>
    join(table, { uid, pid: uid, name: room.services.players.profile(uid).name }, seat);
  const standUp = async (player: number) => {
    const held = seatedAt(player);
    if (held) await leave(held.table, player);
  };

  return {
    /** The table at which the player sits. */
    at(player: number): Table {
      const held = seatedAt(player);
      if (!held) throw new Refusal('Nu stai la masă.');
      return held.table;
    },
    seatedAt,
    find: tables.find,
    back: (player: number) => seatedAt(player)?.table.stay(player),
    missing: standUp,
    async welcome(player: number, id: string) {
      const held = seatedAt(player);
      const place = tables.find(id);
      if (!place || held === place) return;
      room.checkOpen(place.games?.[0]);
      if (held && plays(held.table, player)) throw stillOn(held);
      enter(place, player);
      if (held) await leave(held.table, player);
      room.expect(player);
    },
    requests: {
      sit({ player: { id: uid }, watch }: Visitor, { id, seat }: Record<string, unknown>) {
        const place = tables.find(id);
        if (!place) throw new Refusal('Masa nu există.');
        const held = seatedAt(uid);
        if (held && held !== place) throw new Refusal(`Stai deja la ${held.name}.`);
        if (!held) {
          room.checkOpen(place.games?.[0]);
          enter(place, uid, seat);
        }
        return { state: watch(place) };
      },
      async leave({ player }: Visitor) {
        await standUp(player.id);
        return { left: !seatedAt(player.id) };
      },
    } satisfies Space['requests'],
  };
}
