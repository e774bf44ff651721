import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Rnd } from '../../logic/base/chance.ts';
import { VeskRules } from '../../logic/index.ts';
import { openKeyValues } from '../base/key-values.ts';
import { openStore } from '../base/store.ts';
import { type Bank, openLedger } from '../ledger.ts';
import { openPlayers } from '../players.ts';
import type { LiveTable, OpenSpace, Room, Visitor } from '../tables/space.ts';

export type TestPlayer = ReturnType<ReturnType<typeof openTestRoom>['newPlayer']>;

/**
 * Opens a realtime namespace with a real ledger. The test's players send their requests directly to
 * it, without a network connection.
 */
export function openTestRoom(
  name: string,
  open: OpenSpace,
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
  const room = {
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
      tables: { space() {} },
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
  } as unknown as Room;
  const space = open(room);

  return {
    folder,
    settings,
    store,
    space,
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
      const visitor = {
        player: { id },
        watch: look,
        watched() {},
        send() {},
      } as unknown as Visitor;
      const ask = async (request: string, data = {}) => space.requests[request](visitor, data);
      return { id, ask };
    },
    async close() {
      await space.close?.();
      store.close();
      rmSync(folder, { recursive: true });
    },
  };
}
