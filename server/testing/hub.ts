import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Rnd } from '../../logic/base/chance.ts';
import { VeskRules } from '../../logic/index.ts';
import { openKeyValues } from '../base/key-values.ts';
import { openStore } from '../base/store.ts';
import { type Bank, openLedger } from '../ledger.ts';
import { openPlayers } from '../players.ts';
import type { Client, Hub, LiveTable, OpenNamespace } from '../tables/namespace.ts';

export type TestPlayer = ReturnType<ReturnType<typeof openTestHub>['newPlayer']>;

/**
 * Opens a realtime namespace with a test hub and a real ledger. The test's players send their
 * requests directly to it, without a network connection.
 */
export function openTestHub(
  name: string,
  open: OpenNamespace,
  rnd: Rnd,
  watch = (bank: Bank) => bank,
) {
  const folder = mkdtempSync(join(tmpdir(), `${name}-`));
  const store = openStore(folder);
  const players = openPlayers(store, Date.now);
  let settings = VeskRules.merge();
  const settingsListeners: (() => void)[] = [];
  const ledger = openLedger({
    store,
    players,
    now: Date.now,
    settings: () => settings,
    changed() {},
  });
  const hub = {
    name,
    services: {
      store,
      players,
      keyValues: openKeyValues(store),
      now: Date.now,
      settings: {
        all: () => settings,
        gameName: (id: string) => id,
        isOpen: () => true,
        onChange: (run: () => void) => settingsListeners.push(run),
      },
      rnd,
      push: { notify() {} },
      notices: { add() {} },
      live: { send() {}, online: () => true, gameOf() {}, isAt: () => true },
      tables: { namespaceOf() {} },
    },
    bank: (table: string, game = name) => watch(ledger.bank(game, `${name}/${table}`)),
    checkOpen() {},
    changed() {},
    connected: () => true,
    missesUpdates: () => false,
    expect() {},
    send() {},
    sendAll() {},
    switchPages() {},
    isWatched: () => false,
    unwatch: () => false,
  } as unknown as Hub;
  const namespace = open(hub);

  return {
    folder,
    settings,
    store,
    namespace,
    set(part: object) {
      settings = VeskRules.merge(part);
      for (const follow of settingsListeners) follow();
    },
    newPlayer(credit = 2000) {
      const { id } = store.run(
        "INSERT INTO players (name, name_key, created_at, last_seen) VALUES ('A', 'a', 0, 0)",
      );
      ledger.give(id, 'start', credit);
      const look = (table: LiveTable) => table.view(id);
      const client = {
        player: { id },
        watch: look,
        watched() {},
        send() {},
      } as unknown as Client;
      const ask = async (request: string, data = {}) => namespace.requests[request](client, data);
      return { id, ask };
    },
    async close() {
      await namespace.close?.();
      store.close();
      rmSync(folder, { recursive: true });
    },
  };
}
