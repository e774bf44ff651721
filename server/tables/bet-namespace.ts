import type { AnyBetTable, Hooks, Limits } from '../../logic/casino/bet-table.ts';
import { LOST_SEAT } from '../../logic/portal/table-events.ts';
import { statesOf } from './bet-states.ts';
import { casinoSeats } from './casino-seats.ts';
import { creditHooks } from './credit-hooks.ts';
import { type GameNamespace, type Hub, SPECTATOR } from './namespace.ts';
import { permanentTables } from './permanent-tables.ts';

/**
 * Collects a table's changes for this long, so that chips placed by several players at about the
 * same time are sent in one update.
 */
const GATHER_MS = 75;

interface BetGame<Row, Table> {
  /** Returns the tables that the current settings define. */
  rows(): Row[];
  open(row: Row, hooks: Partial<Hooks<Table>>): Table;
  /**
   * Returns the game pages that show this table. In history and rankings, its rounds count for the
   * first of them.
   */
  games(row: Row): string[];
  /** All game pages that use this namespace. */
  pages?: string[];
}

/** Runs tables at which all players bet on the same round, such as roulette. */
export function betNamespace<Row extends Limits, Table extends AnyBetTable>(
  hub: Hub,
  { rows, open, games, pages }: BetGame<Row, Table>,
): GameNamespace {
  const { services } = hub;
  const tables = permanentTables<Row, Table>(hub, {
    rows,
    games,
    open: (row, changed) =>
      open(row, {
        rnd: services.rnd,
        ...creditHooks(hub.bank(row.id, games(row)[0])),
        onChange: changed,
        onLeave({ uid }, _, wasIdle) {
          hub.send(Number(uid), 'left', { id: row.id });
          if (wasIdle) hub.send(Number(uid), 'queueMsg', { text: LOST_SEAT });
        },
      }),
    empty: ({ players }) => players.size === 0,
  });
  const { at, requests, ...seats } = casinoSeats(hub, {
    tables,
    isAt: ({ players }, player) => players.has(player),
    join: (table, player) => table.join(player),
    leave: (table, player) => table.leave(player),
    isInRound: ({ betsOpen, phase }) => !betsOpen && phase !== 'idle',
  });

  return {
    games: pages,
    gatherMs: GATHER_MS,
    oneOutsideView: true,
    states(table, ev) {
      const hosted = tables.all().find(each => each === table);
      return hosted && statesOf(hosted.table, { ...hosted.view(SPECTATOR), ev });
    },
    listRows: () => tables.all().map(({ table }) => table.summary()),
    ...seats,
    requests: {
      ...requests,
      bets: async ({ player }, { bets, turn }) => ({
        total: await at(player.id).setBets(player.id, bets, turn),
      }),
      spin: ({ player }, { turn }) => at(player.id).requestSpin(player.id, turn),
    },
    // Refunds bets that can still be changed, because players can't see the round during
    // maintenance. Rounds in which betting has closed are still played and paid.
    onMaintenance() {
      for (const { table } of tables.all())
        if (table.betsOpen) for (const player of table.players.keys()) void table.leave(player);
    },
    // Once betting has closed, the result is already drawn, so the winners are paid before the
    // table closes.
    close: () =>
      tables.close(({ betsOpen, phase }) => !betsOpen && phase !== 'idle' && phase !== 'result'),
  };
}
