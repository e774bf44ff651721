import { Refusal } from '../../logic/base/error.ts';
import { fieldOf } from '../../logic/base/input.ts';
import type { CasinoPlayer } from '../../logic/casino/casino-table.ts';
import { roundInProgress } from './moving.ts';
import type { GameNamespace, Hub, SeatedTable } from './namespace.ts';

// Seats at roulette, baccarat and blackjack tables. A player has only one seat in a namespace, and
// gives it up by accepting an invitation to another table.

interface HostedCasinoTable<Table> extends SeatedTable {
  name: string;
  table: Table;
}

interface Options<Table> {
  tables: {
    all(): readonly HostedCasinoTable<Table>[];
    find(id: unknown): HostedCasinoTable<Table> | undefined;
  };
  isAt(table: Table, player: number): boolean;
  /**
   * Seats the player. `seat` is the seat that the player chose, at tables where seats can be
   * chosen.
   */
  join(table: Table, player: CasinoPlayer, seat?: unknown): void;
  leave(table: Table, player: number): Promise<unknown>;
  /** Returns whether the player can't leave the table before the current round has ended. */
  isInRound(table: Table, player: number): boolean;
}

export function casinoSeats<Table extends { stay(player: number): void }>(
  hub: Hub,
  { tables, isAt, join, leave, isInRound }: Options<Table>,
) {
  const seatedAt = (player: number) => tables.all().find(({ table }) => isAt(table, player));
  const enter = ({ table }: HostedCasinoTable<Table>, player: number, seat?: unknown): void => {
    const { name } = hub.services.players.profile(player);
    join(table, { uid: player, pid: player, name }, seat);
  };
  const standUp = async (player: number): Promise<void> => {
    const held = seatedAt(player);
    if (held) await leave(held.table, player);
  };

  return {
    /**
     * Returns the table at which the player sits; throws an error message for the player if there
     * is none.
     */
    at(player: number): Table {
      const held = seatedAt(player);
      if (!held) throw new Refusal('Nu stai la masă.');
      return held.table;
    },
    seatedAt,
    find: tables.find,
    onReturn: (player: number) => seatedAt(player)?.table.stay(player),
    onMissing: standUp,
    async acceptInvite(player: number, id: string) {
      const held = seatedAt(player);
      const hosted = tables.find(id);
      if (!hosted || held === hosted) return;
      hub.checkOpen(hosted.games?.[0]);
      if (held && isInRound(held.table, player)) throw roundInProgress(held);
      enter(hosted, player);
      if (held) await leave(held.table, player);
      hub.expect(player);
    },
    requests: {
      sit({ player, watch }, { id, seat }) {
        const hosted = tables.find(id);
        if (!hosted) throw new Refusal('Masa nu există.');
        const held = seatedAt(player.id);
        if (held && held !== hosted) throw new Refusal(`Stai deja la ${held.name}.`);
        if (!held) {
          hub.checkOpen(hosted.games?.[0]);
          enter(hosted, player.id, seat);
        }
        return { state: watch(hosted) };
      },
      async leave({ player }, shown) {
        const held = seatedAt(player.id);
        // A player who has accepted an invitation already sits at the new table. If the page then
        // asks to leave the previous one, the new seat is kept.
        if (!held || (fieldOf(shown, 'id') ?? held.id) !== held.id) return { left: true };
        await leave(held.table, player.id);
        return { left: !isAt(held.table, player.id) };
      },
    } satisfies GameNamespace['requests'],
  };
}
