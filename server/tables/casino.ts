import { own } from '../../logic/base/input.ts';
import { RouletteEngine } from '../../logic/casino/roulette.ts';
import type { AnyBetTable, Hooks } from '../../logic/casino/table.ts';
import type { PortalSettings } from '../../logic/portal/settings.ts';
import type { Room, Space } from './space.ts';

// Tables at which all bet on the same round: one for each row of the settings, open for good.

/** Opens the tables of one namespace; `open` makes them with the hooks of their row. */
function betSpace<Table extends AnyBetTable>(
  room: Room,
  open: (hooks: (row: { id: string }, game: string) => Partial<Hooks<Table>>) => Table[],
): Space {
  const { house } = room;
  const tables = open(({ id }, game) => {
    const bank = room.bank(id, game);
    return {
      rnd: house.rnd,
      debit: async ({ uid }, amount) => bank.take(Number(uid), amount),
      credit: async ({ uid }, amount, payment) =>
        'payout' in payment ? bank.pay(Number(uid), amount) : bank.refund(Number(uid), amount),
      onChange: table => room.changed(table),
      onLeave: ({ uid }) => room.send(Number(uid), 'left', {}),
    };
  });
  const seatedAt = (player: number) => tables.find(table => table.players.has(player));
  const seat = (player: number): Table => {
    const table = seatedAt(player);
    if (!table) throw new Error('Nu stai la masă.');
    return table;
  };

  return {
    lines: () => tables.map(table => table.summary()),
    find: id => tables.find(table => table.id === id),
    seatedAt,
    requests: {
      sit(visitor, { id }) {
        const table = tables.find(each => each.id === id);
        if (!table) throw new Error('Masa nu există.');
        const held = seatedAt(visitor.player.id);
        if (held && held !== table) throw new Error(`Stai deja la ${held.name}.`);
        const off = own(own(house.settings.all(), room.name), 'enabled') === false;
        if (off && !held) throw new Error('Jocul este temporar indisponibil.');
        const uid = visitor.player.id;
        const { name } = house.players.profile(uid);
        table.join({ uid, pid: uid, name });
        return { state: visitor.watch(table) };
      },
      bets: async ({ player }, { bets }) => ({
        total: await seat(player.id).setBets(player.id, bets),
      }),
      spin: ({ player }) => seat(player.id).requestSpin(player.id),
      async leave({ player }) {
        const table = seatedAt(player.id);
        await table?.leave(player.id);
        return { left: !table?.players.has(player.id) };
      },
    },
    close: () => Promise.all(tables.map(table => table.close())),
  };
}

/** Both wheels share one namespace; each page shows the tables of its own. */
export const rouletteTables = (room: Room): Space =>
  betSpace(room, hooks => {
    const { roulette } = room.house.settings.all() as PortalSettings;
    const { betSec, lateSec, tables, usTables } = roulette;
    const open = (variant: string, game: string) => (row: (typeof tables)[number]) =>
      new RouletteEngine.Table(
        {
          ...row,
          variant,
          betMs: (betSec || 20) * 1000,
          lateMs: Math.min(Math.max(lateSec, 0), 5) * 1000,
        },
        hooks(row, game),
      );
    return [...tables.map(open('eu', 'roulette')), ...usTables.map(open('us', 'roulette_us'))];
  });
