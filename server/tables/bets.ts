import { Refusal } from '../../logic/base/error.ts';
import type { AnyBetTable, Hooks, Limits } from '../../logic/casino/bet-table.ts';
import { statesOf } from './bet-states.ts';
import { creditHooks } from './credit.ts';
import { stillOn } from './moving.ts';
import { NOBODY, type Room, type Space } from './space.ts';
import { standingTables } from './standing.ts';

/** Enough for the chips of several players to go out as one piece of news. */
const GATHER_MS = 75;

interface BetGame<Row, Table> {
  /** The tables as the settings now have them. */
  rows(): Row[];
  open(row: Row, hooks: Partial<Hooks<Table>>): Table;
  /** The pages that show a table: the first is the game that its rounds count for. */
  games(row: Row): string[];
  /** All pages that play here. */
  pages?: string[];
}

/** Hosts tables at which all bet on the same round. */
export function betSpace<Row extends Limits, Table extends AnyBetTable>(
  room: Room,
  { rows, open, games, pages }: BetGame<Row, Table>,
): Space {
  const { services } = room;
  const tables = standingTables<Row, Table>(room, {
    rows,
    games,
    open: (row, changed) =>
      open(row, {
        rnd: services.rnd,
        ...creditHooks(room.bank(row.id, games(row)[0])),
        onChange: changed,
        onLeave: ({ uid }) => room.send(Number(uid), 'left', { id: row.id }),
      }),
    empty: ({ players }) => players.size === 0,
  });
  const seatedAt = (player: number) => tables.all().find(({ table }) => table.players.has(player));
  const seat = (player: number): Table => {
    const held = seatedAt(player);
    if (!held) throw new Refusal('Nu stai la masă.');
    return held.table;
  };

  const join = ({ table }: { table: Table }, player: number) =>
    table.join({ uid: player, pid: player, name: services.players.profile(player).name });
  const sit = (player: number, id: unknown) => {
    const place = tables.find(id);
    if (!place) throw new Refusal('Masa nu există.');
    const held = seatedAt(player);
    if (held && held !== place) throw new Refusal(`Stai deja la ${held.name}.`);
    if (!held) room.checkOpen(place.games?.[0]);
    join(place, player);
    return place;
  };
  const leave = (player: number) => seatedAt(player)?.table.leave(player);

  return {
    games: pages,
    gatherMs: GATHER_MS,
    oneOutsideView: true,
    states(table, ev) {
      const place = tables.all().find(each => each === table);
      return place && statesOf(place.table, { ...place.view(NOBODY), ev });
    },
    lines: () => tables.all().map(({ table }) => table.summary()),
    find: tables.find,
    seatedAt,
    requests: {
      sit: (visitor, { id }) => ({ state: visitor.watch(sit(visitor.player.id, id)) }),
      bets: async ({ player }, { bets }) => ({
        total: await seat(player.id).setBets(player.id, bets),
      }),
      spin: ({ player }) => seat(player.id).requestSpin(player.id),
      async leave({ player }) {
        await leave(player.id);
        return { left: !seatedAt(player.id) };
      },
    },
    back: player => seatedAt(player)?.table.stay(player),
    missing: leave,
    async welcome(player, id) {
      const held = seatedAt(player);
      const place = tables.find(id);
      if (!place || held === place) return;
      room.checkOpen(place.games?.[0]);
      if (held && !held.table.betsOpen && held.table.phase !== 'idle') throw stillOn(held);
      join(place, player);
      await held?.table.leave(player);
      room.expect(player);
    },
    // Once the bets are closed the result is drawn, and whoever won it is paid.
    close: () =>
      tables.close(({ betsOpen, phase }) => !betsOpen && phase !== 'idle' && phase !== 'result'),
  };
}
