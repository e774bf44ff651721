import { BJEngine, type BlackjackTable, type Seat } from '../../logic/casino/blackjack.ts';
import { blackjackRows } from '../../logic/casino/config.ts';
import { casinoSeats } from './casino-seats.ts';
import { creditHooks } from './credit.ts';
import { freeIdleSeats } from './idle-seats.ts';
import { agreedTo, BEGUN } from './moving.ts';
import type { Room, Space } from './space.ts';
import { standingTables } from './standing.ts';

/** The same tables, seen from three pages; rounds count for the first. */
const PAGES = ['blackjack', 'bj21', 'bjlive'];

/** Whether a hand waits for its player's decision: this player's, or anybody's. */
const isUndecided = ({ phase, players }: BlackjackTable, player?: number): boolean =>
  phase === 'playing' &&
  players.some(({ uid, hands }) => uid === (player ?? uid) && hands.some(({ done }) => !done));

export function blackjackTables(room: Room): Space {
  const { services } = room;
  const tables = standingTables(room, {
    rows: () => blackjackRows(services.settings.all()),
    games: () => PAGES,
    open(row, changed) {
      const freeIdle = freeIdleSeats<Seat>({
        sleeps: ({ bet, hands }) => bet === 0 && hands.length === 0,
        full: () => table.freeSeats === 0,
        standUp: ({ uid }) => table.stand(uid),
      });
      const table: BlackjackTable = new BJEngine.Table(row, {
        rnd: services.rnd,
        ...creditHooks(room.bank(row.id, PAGES[0])),
        onChange() {
          changed();
          freeIdle(table.players);
        },
        onLeave: ({ uid }) => room.send(Number(uid), 'left', { id: row.id }),
      });
      return table;
    },
    empty: ({ players }) => players.length === 0,
    awaited: ({ players }) => players,
  });
  const { at, requests, ...seats } = casinoSeats(room, {
    tables,
    isAt: (table, player) => table.seatOf(player) >= 0,
    join: (table, player, seat) => table.sit(player, seat),
    leave: (table, player) => table.stand(player),
    plays: (table, player) => Boolean(table.seats[table.seatOf(player)]?.hands.length),
  });

  return {
    games: PAGES,
    section: 'blackjack',
    oneOutsideView: true,
    lines: () => tables.all().map(({ table }) => table.summary()),
    ...seats,
    requests: {
      ...requests,
      leave(visitor, shown) {
        const { id } = visitor.player;
        const held = seats.seatedAt(id);
        // A hand that the player has not seen yet would stand by itself.
        const waits = held && isUndecided(held.table, id);
        if (waits && !agreedTo(shown, held.id, held.table.round)) return BEGUN;
        return requests.leave(visitor, shown);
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
    // A bet that may still change goes back, and all stakes where somebody has a decision left.
    rest: () => tables.clear(table => table.phase === 'betting' || isUndecided(table)),
    // Once nobody has a decision left the cards are known, and whoever won is paid.
    close: () =>
      tables.close(({ phase, turn }) => phase === 'dealer' || (phase === 'playing' && !turn)),
  };
}
