import { BJEngine, type BlackjackTable, type Seat } from '../../logic/casino/blackjack.ts';
import { blackjackRows } from '../../logic/casino/config.ts';
import { LOST_SEAT } from '../../logic/portal/table-events.ts';
import { casinoSeats } from './casino-seats.ts';
import { creditHooks } from './credit-hooks.ts';
import { freeIdleSeats } from './idle-seats.ts';
import { agreedToLose, HAS_BEGUN } from './moving.ts';
import type { GameNamespace, Hub } from './namespace.ts';
import { permanentTables } from './permanent-tables.ts';

/**
 * Three game pages that show the same tables. In history and rankings, all their rounds count for
 * the first page.
 */
const PAGES = ['blackjack', 'bj21', 'bjlive'];

/**
 * Returns whether a hand still waits for a decision of this player, or of any player if none is
 * given.
 */
const isUndecided = ({ phase, players }: BlackjackTable, player?: number): boolean =>
  phase === 'playing' &&
  players.some(({ uid, hands }) => uid === (player ?? uid) && hands.some(({ done }) => !done));

export function blackjackNamespace(hub: Hub): GameNamespace {
  const { services } = hub;
  const tables = permanentTables(hub, {
    rows: () => blackjackRows(services.settings.all()),
    games: () => PAGES,
    open(row, changed) {
      const tellWhy = (uid: Seat['uid']) => hub.send(Number(uid), 'queueMsg', { text: LOST_SEAT });
      const freeIdle = freeIdleSeats<Seat>({
        isIdle: ({ bet, hands }) => bet === 0 && hands.length === 0,
        isFull: () => table.freeSeats === 0,
        async standUp({ uid }) {
          if (await table.stand(uid)) tellWhy(uid);
        },
      });
      const table: BlackjackTable = new BJEngine.Table(row, {
        rnd: services.rnd,
        ...creditHooks(hub.bank(row.id, PAGES[0])),
        onChange() {
          changed();
          freeIdle(table.players);
        },
        onLeave({ uid }, _, wasIdle) {
          hub.send(Number(uid), 'left', { id: row.id });
          if (wasIdle) tellWhy(uid);
        },
      });
      return table;
    },
    empty: ({ players }) => players.length === 0,
    awaited: ({ players }) => players,
  });
  const { at, requests, ...seats } = casinoSeats(hub, {
    tables,
    isAt: (table, player) => table.seatOf(player) >= 0,
    join: (table, player, seat) => table.sit(player, seat),
    leave: (table, player) => table.stand(player),
    isInRound: (table, player) => Boolean(table.seats[table.seatOf(player)]?.hands.length),
  });

  return {
    games: PAGES,
    section: 'blackjack',
    oneOutsideView: true,
    listRows: () => tables.all().map(({ table }) => table.summary()),
    ...seats,
    requests: {
      ...requests,
      leave(client, shown) {
        const { id } = client.player;
        const held = seats.seatedAt(id);
        // A player who leaves during a hand takes no more cards (stands). If the player's page
        // hasn't shown this hand yet, the player is therefore asked again before leaving.
        const waits = held && isUndecided(held.table, id);
        if (waits && !agreedToLose(shown, held.id, held.table.round)) return HAS_BEGUN;
        return requests.leave(client, shown);
      },
      bet: async ({ player }, { amount, turn }) => ({
        bet: await at(player.id).setBet(player.id, amount, turn),
      }),
      ready({ player }, { turn }) {
        seats.seatedAt(player.id)?.table.setReady(player.id, turn);
      },
      act: async ({ player }, { action, turn }) => ({
        ok: await at(player.id).act(player.id, action, turn),
      }),
    },
    // Refunds the bets at tables where betting is still open or a player still has to make a
    // decision.
    onMaintenance: () => tables.clear(table => table.phase === 'betting' || isUndecided(table)),
    // Once no player has a decision left, the result is certain, so the winners are paid before the
    // table closes.
    close: () =>
      tables.close(({ phase, turn }) => phase === 'dealer' || (phase === 'playing' && !turn)),
  };
}
