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
import { openTestHub, type TestPlayer } from '../testing/hub.ts';
import { rouletteNamespace } from './casino-namespaces.ts';
import { matchNamespace } from './match-namespace.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

test.each([
  [
    'roulette',
    rouletteNamespace,
    'r1',
    async (players: TestPlayer[]) => {
      for (const { ask } of players) await ask('bets', { bets: { red: 100, black: 100 } });
      await pass(28_000);
    },
  ],
  [
    'sah',
    matchNamespace('sah', SahEngine.Game),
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
      cpSync(hub.folder, found, { recursive: true });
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
    const hub = openTestHub(name, open, seeded(1), watch);
    const players = [hub.newPlayer(), hub.newPlayer()];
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
    await hub.close();
  },
);

test('a server stop pays a round that is already drawn, and refunds open bets', async () => {
  const hub = openTestHub('roulette', rouletteNamespace, seeded(1));
  const [ana, dan] = [hub.newPlayer(), hub.newPlayer()];
  await ana.ask('sit', { id: 'r1' });
  await ana.ask('bets', { bets: { red: 100, black: 100 } });
  await pass(24_500);
  await dan.ask('sit', { id: 'r2' });
  await dan.ask('bets', { bets: { red: 100 } });
  const closed = hub.namespace.close?.();
  await pass(5000);
  await closed;
  const entries = hub.store.all<{ kind: string }>(
    "SELECT kind FROM ledger WHERE kind NOT IN ('start', 'stake') ORDER BY player",
  );
  expect(entries.map(({ kind }) => kind)).toEqual(['win', 'refund']);
  await hub.close();
});

test('a match without stakes ends without errors after a player has deleted the account', async () => {
  const faults = vi.spyOn(console, 'error');
  const hub = openTestHub('sah', matchNamespace('sah', SahEngine.Game), seeded(1));
  hub.set({ sah: { tables: [{ id: 'free', name: 'Fără miză', stake: 0 }] } });
  const [ana, dan] = [hub.newPlayer(), hub.newPlayer()];
  for (const { ask } of [ana, dan]) await ask('sit', { id: 'free' });
  await pass(2501);
  const elsewhere = { drop() {}, forget() {} };
  const services = { store: hub.store, live: elsewhere, mail: elsewhere, push: elsewhere };
  await deleteAccount(services as unknown as Services, ana.id, () => {});
  await dan.ask('act', { action: { type: 'resign' } });
  await pass(1);
  expect(hub.namespace.seatedAt?.(dan.id)?.view(dan.id)).toMatchObject({ phase: 'result' });
  expect(faults.mock.calls).toEqual([]);
  await hub.close();
});
