import { Refusal } from '../../logic/base/error.ts';
import type { Store } from '../base/store.ts';
import { condensePlayer } from '../cleanup.ts';
import type { Services } from '../services.ts';

/**
 * Permanently deletes the account and its data. If another player got a bonus for inviting this
 * one, hashes of this player's identity remain, so that a new account of the same person doesn't
 * bring a second bonus. `checkSession` throws if the player has been signed out meanwhile.
 */
export async function deleteAccount(
  services: Services,
  player: number,
  checkSession: () => void,
): Promise<void> {
  const { store, live, mail, push, notices } = services;
  const checkIdle = (): void => {
    const stakes = store.all<{ game: string }>(
      'SELECT game FROM open_stakes WHERE player = ?',
      player,
    );
    if (stakes.length === 0) return;
    // The entry fee of a tournament counts as an open stake from registration on.
    const entered = stakes.every(({ game }) => game.startsWith('turneu'));
    throw new Refusal(
      entered
        ? 'Ești înscris la un turneu. Retrage-te sau așteaptă să se termine.'
        : 'Ai o partidă în desfășurare. Încheie-o sau ridică-te de la masă.',
    );
  };
  checkIdle();
  // A long-time player has many ledger entries. Removing them in steps keeps other requests from
  // waiting.
  await condensePlayer(store, player);
  const addressed = store.all<{ id: number }>(
    `SELECT receiver AS id FROM messages WHERE sender = ? AND read = 0
     UNION SELECT player FROM notices WHERE sender = ? AND read = 0`,
    player,
    player,
  );
  store.atomic(() => {
    checkSession();
    checkIdle();
    removeOtherTraces(services, player);
    for (const { table, column } of playerColumns(store)) {
      store.run(`DELETE FROM ${table} WHERE ${column} = ?`, player);
    }
    store.run('DELETE FROM players WHERE id = ?', player);
  });
  live.drop(player);
  // The deleted player's unread messages are gone, so their receivers get a new unread count.
  for (const { id } of addressed) live.send(id, 'unread', { unread: notices.unread(id) });
  mail.forget(player);
  push.forget(player);
}

/** Finds all columns that refer to a player, using the foreign keys in the database schema. */
const playerColumns = (store: Store) =>
  store.all<{ table: string; column: string }>(
    `SELECT kept.name AS "table", key."from" AS "column"
     FROM sqlite_schema AS kept, pragma_foreign_key_list(kept.name) AS key
     WHERE key."table" = 'players'`,
  );

/** Removes the player from records that have no foreign key, such as jackpot winners. */
function removeOtherTraces({ store }: Services, player: number): void {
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
