import type { AnyBetTable, Hooks, Limits } from '../../logic/casino/bet-table.ts';
import { statesOf } from './bet-states.ts';
import { casinoSeats } from './casino-seats.ts';
import { creditHooks } from './credit.ts';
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
  const { at, requests, ...seats } = casinoSeats(room, {
    tables,
    isAt: ({ players }, player) => players.has(player),
    join: (table, player) => table.join(player),
    leave: (table, player) => table.leave(player),
    plays: ({ betsOpen, phase }) => !betsOpen && phase !== 'idle',
  });

  return {
    games: pages,
    gatherMs: GATHER_MS,
    oneOutsideView: true,
    states(table, ev) {
      const place = tables.all().find(each => each === table);
      return place && statesOf(place.table, { ...place.view(NOBODY), ev });
    },
    lines: () => tables.all().map(({ table }) => table.summary()),
    ...seats,
    requests: {
      ...requests,
      bets: async ({ player }, { bets, turn }) => ({
        total: await at(player.id).setBets(player.id, bets, turn),
      }),
      spin: ({ player }, { turn }) => at(player.id).requestSpin(player.id, turn),
    },
    // Open bets go back: nobody sees the round that they would be played in. Closed ones are paid.
    rest() {
      for (const { table } of tables.all())
        if (table.betsOpen) for (const player of table.players.keys()) void table.leave(player);
    },
    // Once the bets are closed the result is drawn, and whoever won it is paid.
    close: () =>
      tables.close(({ betsOpen, phase }) => !betsOpen && phase !== 'idle' && phase !== 'result'),
  };
}
