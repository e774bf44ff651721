import { Refusal } from '../../logic/base/error.ts';
import { BJEngine, type BlackjackTable, type Seat } from '../../logic/casino/blackjack.ts';
import { blackjackRows } from '../../logic/casino/config.ts';
import { creditHooks } from './credit.ts';
import { stillOn } from './moving.ts';
import { followSleepers } from './sleepers.ts';
import type { Room, Space } from './space.ts';
import { standingTables } from './standing.ts';

/** The same tables, seen from three pages; rounds count for the first. */
const PAGES = ['blackjack', 'bj21', 'bjlive'];

export function blackjackTables(room: Room): Space {
  const { services } = room;
  const tables = standingTables(room, {
    rows: () => blackjackRows(services.settings.all()),
    games: () => PAGES,
    open(row, changed) {
      const sleepers = followSleepers<Seat>({
        sleeps: ({ bet, hands }) => bet === 0 && hands.length === 0,
        full: () => table.freeSeats === 0,
        standUp: ({ uid }) => table.stand(uid),
      });
      const table: BlackjackTable = new BJEngine.Table(row, {
        rnd: services.rnd,
        ...creditHooks(room.bank(row.id, PAGES[0])),
        onChange() {
          changed();
          sleepers(table.players);
        },
        onLeave: ({ uid }) => room.send(Number(uid), 'left', { id: row.id }),
      });
      return table;
    },
    empty: ({ players }) => players.length === 0,
    awaited: ({ players }) => players,
  });
  const seatedAt = (player: number) => tables.all().find(({ table }) => table.seatOf(player) >= 0);
  const seat = (player: number): BlackjackTable => {
    const held = seatedAt(player);
    if (!held) throw new Refusal('Nu stai la masă.');
    return held.table;
  };

  const join = ({ table }: { table: BlackjackTable }, uid: number, seat?: unknown) =>
    table.sit({ uid, pid: uid, name: services.players.profile(uid).name }, seat);
  const sit = (uid: number, id: unknown, seat?: unknown) => {
    const place = tables.find(id);
    if (!place) throw new Refusal('Masa nu există.');
    const held = seatedAt(uid);
    if (held && held !== place) throw new Refusal(`Stai deja la ${held.name}.`);
    if (!held) {
      room.checkOpen();
      join(place, uid, seat);
    }
    return place;
  };
  const leave = (player: number) => seatedAt(player)?.table.stand(player);

  return {
    games: PAGES,
    section: 'blackjack',
    oneOutsideView: true,
    lines: () => tables.all().map(({ table }) => table.summary()),
    find: tables.find,
    seatedAt,
    requests: {
      sit: (visitor, { id, seat }) => ({ state: visitor.watch(sit(visitor.player.id, id, seat)) }),
      bet: async ({ player }, { amount }) => ({
        bet: await seat(player.id).setBet(player.id, amount),
      }),
      ready({ player }) {
        seatedAt(player.id)?.table.setReady(player.id);
      },
      act: async ({ player }, { action }) => ({
        ok: await seat(player.id).act(player.id, action),
      }),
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
      room.checkOpen();
      if (held?.table.seats[held.table.seatOf(player)]?.hands.length) throw stillOn(held);
      join(place, player);
      await held?.table.stand(player);
      room.expect(player);
    },
    // Once nobody has a decision left the cards are known, and whoever won is paid.
    close: () =>
      tables.close(({ phase, turn }) => phase === 'dealer' || (phase === 'playing' && !turn)),
  };
}
