import { VeskRules } from '../../logic/index.ts';
import { openStore } from '../base/store.ts';
import { openLedger } from '../ledger.ts';
import { openPlayers } from '../players.ts';

// Stakes one credit at a time until the process is killed, and prints the number of stakes saved so
// far.
const store = openStore(process.argv[2]);
const players = openPlayers(store, Date.now);
const settings = VeskRules.merge();
const ledger = openLedger({
  store,
  players,
  now: Date.now,
  settings: () => settings,
  changed() {},
});
store.run("INSERT INTO players (name, name_key, created_at, last_seen) VALUES ('A', 'a', 0, 0)");
ledger.give(1, 'start', 1_000_000);
const bank = ledger.bank('sah', 'sah/s1');
for (let staked = 1; ; staked++) {
  bank.take(1, 1);
  const acknowledged = staked;
  store.whenSafe(() => process.stdout.write(`${acknowledged}\n`));
  if (staked % 50 === 0) await new Promise(resolve => setImmediate(resolve));
}
