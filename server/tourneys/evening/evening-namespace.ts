import { Refusal } from '../../../logic/base/error.ts';
import type { Client, OpenNamespace } from '../../tables/namespace.ts';
import { openResults } from '../results.ts';
import { openEvening } from './evening.ts';

const TICK_MS = 1000;
const PAUSE_MS = 1000;

/** Opens the realtime namespace of the daily poker tournament, for its lobby and its tables. */
export const eveningNamespace: OpenNamespace = hub => {
  const { store, now } = hub.services;
  const following = new Set<Client>();
  const greeted = new WeakSet<Client>();
  let due = false;

  /** Tables change all the time, so updates are sent at most once per second. */
  const changed = (): void => {
    if (!due) setTimeout(sendUpdates, PAUSE_MS).unref?.();
    due = true;
  };
  const sendUpdates = (): void => {
    due = false;
    hub.sendAll('tInfo', player => ({ ok: true, ...evening.info(player) }));
    const standings = evening.standings();
    if (standings) for (const client of following) client.send('tLive', standings);
  };

  const evening = openEvening(hub, openResults(store, now), changed);
  const ticking = setInterval(() => {
    try {
      evening.tick();
    } catch (error) {
      // An error in the tournament's schedule must not stop the tables.
      console.error(error);
    }
  }, TICK_MS);
  ticking.unref?.();

  /**
   * Sends missed notifications to a player who opens a page. Players who are still in the
   * tournament are also sent to their table.
   */
  function greet(client: Client): void {
    const { id } = client.player;
    evening.catchUp(id);
    const play = evening.play();
    const table = play?.tableOf(id)?.id;
    // With one player left, the tournament is over, even though the champion still has a seat.
    if (play && play.left() > 1 && table && !greeted.has(client)) {
      // True if the first hand has been dealt, so that the player returns to a running tournament.
      const back = play.startIn() === 0;
      client.send('tStart', { name: play.rules.name, table, back });
    }
    greeted.add(client);
  }

  const ownTable = (player: number) => {
    const table = evening.play()?.tableOf(player)?.table;
    if (!table) throw new Refusal('Nu joci la nicio masă.');
    return table;
  };

  return {
    section: 'pokerTourney',
    requests: {
      info(client) {
        setImmediate(greet, client);
        return evening.info(client.player.id);
      },
      register: ({ player }, data) => evening.register(player.id, data),
      unregister: ({ player }) => evening.unregister(player.id),
      watch(client, { id }) {
        const { player } = client;
        const play = evening.play();
        const own = play?.tableOf(player.id);
        const tables = play?.tables() ?? [];
        // Players without a seat of their own watch the first table.
        const shown = id ? tables.find(table => table.id === id) : (own ?? tables[0]);
        if (!shown) throw new Refusal(play ? 'Masa s-a închis.' : 'Nu e niciun turneu acum.');
        if (shown === own) play?.attend(player.id);
        return { state: client.watch(shown), mine: shown === own };
      },
      live(client, { on }) {
        if (on === true) following.add(client);
        if (on === false) following.delete(client);
        const standings = evening.standings();
        if (!standings) throw new Refusal('Nu e niciun turneu acum.');
        return { standings };
      },
      leaderboard: ({ player }, { period }) => evening.leaderboard(player.id, period),
      act: ({ player }, { action, amount, turn }) =>
        evening.play()?.act(player.id, action, amount, turn),
      sitout: ({ player }) => ownTable(player.id).sitOut(player.id),
      sitback: ({ player }) => ownTable(player.id).sitBack(player.id),
    },
    together(player, other) {
      const table = evening.play()?.tableOf(player);
      return table !== undefined && table === evening.play()?.tableOf(other);
    },
    onAway(player) {
      evening.play()?.gone(player);
      for (const client of following) if (client.player.id === player) following.delete(client);
    },
    close() {
      clearInterval(ticking);
      evening.close();
    },
  };
};
