import type { Services } from '../services.ts';
import { foldPlayer } from '../tidy.ts';
import { Refusal } from '../web/api.ts';

/** What is kept of a player, by table and the columns that name the player. */
const TRACES = {
  sessions: ['player'],
  identities: ['player'],
  ledger: ['player'],
  tallies: ['player'],
  standings: ['player'],
  play_states: ['player'],
  last_calls: ['player'],
  friends: ['player', 'friend'],
  messages: ['sender', 'receiver'],
  notices: ['player', 'sender'],
  favorites: ['player'],
  push_devices: ['player'],
  pinball_games: ['player'],
  tourney_places: ['player'],
  players: ['id'],
};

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
    for (const [table, columns] of Object.entries(TRACES)) {
      for (const column of columns) store.run(`DELETE FROM ${table} WHERE ${column} = ?`, player);
    }
  });
  live.drop(player);
  // What they have not read yet is gone.
  for (const { id } of addressed) live.send(id, 'unread', { unread: notices.unread(id) });
  mail.forget(player);
  push.forget(player);
}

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
