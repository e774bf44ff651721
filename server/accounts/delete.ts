import { Refusal } from '../../logic/base/error.ts';
import type { Store } from '../base/store.ts';
import type { Services } from '../services.ts';
import { foldPlayer } from '../tidy.ts';

/** Deletes the account and everything that belongs to it, for good. */
export async function deleteAccount(services: Services, player: number): Promise<void> {
  const { store, live, mail, push, notices } = services;
  const checkIdle = (): void => {
    const stakes = store.all<{ game: string }>(
      'SELECT game FROM open_stakes WHERE player = ?',
      player,
    );
    if (stakes.length === 0) return;
    // A tournament's fee is staked from the registration on.
    const entered = stakes.every(({ game }) => game.startsWith('turneu'));
    throw new Refusal(
      entered
        ? 'Ești înscris la un turneu. Retrage-te sau așteaptă să se termine.'
        : 'Ai o partidă în desfășurare. Încheie-o sau ridică-te de la masă.',
    );
  };
  checkIdle();
  // The many rounds of a long life here would hold up everybody else.
  await foldPlayer(store, player);
  const addressed = store.all<{ id: number }>(
    `SELECT receiver AS id FROM messages WHERE sender = ? AND read = 0
     UNION SELECT player FROM notices WHERE sender = ? AND read = 0`,
    player,
    player,
  );
  store.atomic(() => {
    checkIdle();
    forgetName(services, player);
    for (const { table, column } of traces(store)) {
      store.run(`DELETE FROM ${table} WHERE ${column} = ?`, player);
    }
    store.run('DELETE FROM players WHERE id = ?', player);
  });
  live.drop(player);
  // What they have not read yet is gone.
  for (const { id } of addressed) live.send(id, 'unread', { unread: notices.unread(id) });
  mail.forget(player);
  push.forget(player);
}

/** The columns that name a player: the schema knows every one. */
const traces = (store: Store) =>
  store.all<{ table: string; column: string }>(
    `SELECT kept.name AS "table", key."from" AS "column"
     FROM sqlite_schema AS kept, pragma_foreign_key_list(kept.name) AS key
     WHERE key."table" = 'players'`,
  );

/** Where others would still read of the player. */
function forgetName({ store }: Services, player: number): void {
  store.run(
    `UPDATE ledger SET note = NULL WHERE kind = 'ref_bonus' AND game IS NULL AND round = ?
     AND player = (SELECT invited_by FROM players WHERE id = ?)`,
    `${player}`,
    player,
  );
  store.run("DELETE FROM codes WHERE json_extract(detail, '$.player') = ?", player);
  store.run("DELETE FROM facts WHERE name GLOB 'jackpot * ' || ?", `${player}`);
  store.run(
    "DELETE FROM facts WHERE name GLOB 'jackpot * last' AND json_extract(value, '$.player') = ?",
    player,
  );
}
