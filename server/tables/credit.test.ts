import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SahEngine } from '../../logic/boards/sah.ts';
import { seeded } from '../../tests/kit/chance.ts';
import { deleteAccount } from '../accounts/delete.ts';
import { openStore } from '../base/store.ts';
import type { Bank } from '../ledger.ts';
import type { Services } from '../services.ts';
import { openTestRoom, type TestPlayer } from '../testing/room.ts';
import { rouletteTables } from './casino.ts';
import { matchTables } from './match.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

test.each([
  [
    'roulette',
    rouletteTables,
    'r1',
    async (players: TestPlayer[]) => {
      for (const { ask } of players) await ask('bets', { bets: { red: 100, black: 100 } });
      await pass(28_000);
    },
  ],
  [
    'sah',
    matchTables('sah', SahEngine.Game),
    'sh1',
    async ([ana]: TestPlayer[]) => {
      await pass(2501);
      await ana.ask('act', { action: { type: 'resign' } });
    },
  ],
])(
  '%s: after a power cut at any moment, either all players have been paid or none',
  async (name, open, table, play) => {
    const cuts: string[] = [];
    const cut = () => {
      const found = mkdtempSync(join(tmpdir(), 'cut-'));
      cpSync(room.folder, found, { recursive: true });
      cuts.push(found);
    };
    const watch = (bank: Bank): Bank => ({
      ...bank,
      pay(...payment) {
        cut();
        bank.pay(...payment);
        cut();
      },
    });
    const room = openTestRoom(name, open, seeded(1), watch);
    const players = [room.newPlayer(), room.newPlayer()];
    for (const { ask } of players) await ask('sit', { id: table, seat: null });
    await play(players);
    await pass(1);
    cut();

    const unpaid = cuts.map(folder => {
      const store = openStore(folder);
      const { n } = store.get<{ n: number }>('SELECT count(*) AS n FROM open_stakes')!;
      store.close();
      rmSync(folder, { recursive: true });
      return n;
    });
    expect(unpaid).toEqual([2, 2, 2, 2, 0]);
    await room.close();
  },
);

test('a server stop pays a round that is already drawn, and refunds open bets', async () => {
  const room = openTestRoom('roulette', rouletteTables, seeded(1));
  const [ana, dan] = [room.newPlayer(), room.newPlayer()];
  await ana.ask('sit', { id: 'r1' });
  await ana.ask('bets', { bets: { red: 100, black: 100 } });
  await pass(24_500);
  await dan.ask('sit', { id: 'r2' });
  await dan.ask('bets', { bets: { red: 100 } });
  const closed = room.space.close?.();
  await pass(5000);
  await closed;
  const entries = room.store.all<{ kind: string }>(
    "SELECT kind FROM ledger WHERE kind NOT IN ('start', 'stake') ORDER BY player",
  );
  expect(entries.map(({ kind }) => kind)).toEqual(['win', 'refund']);
  await room.close();
});

test('a match without stakes ends without errors after a player has deleted the account', async () => {
  const faults = vi.spyOn(console, 'error');
  const room = openTestRoom('sah', matchTables('sah', SahEngine.Game), seeded(1));
  room.set({ sah: { tables: [{ id: 'free', name: 'Fără miză', stake: 0 }] } });
  const [ana, dan] = [room.newPlayer(), room.newPlayer()];
  for (const { ask } of [ana, dan]) await ask('sit', { id: 'free' });
  await pass(2501);
  const elsewhere = { drop() {}, forget() {} };
  const services = { store: room.store, live: elsewhere, mail: elsewhere, push: elsewhere };
  await deleteAccount(services as unknown as Services, ana.id);
  await dan.ask('act', { action: { type: 'resign' } });
  await pass(1);
  expect(room.space.seatedAt?.(dan.id)?.view(dan.id)).toMatchObject({ phase: 'result' });
  expect(faults.mock.calls).toEqual([]);
  await room.close();
});
