import { Refusal } from '../../logic/base/error.ts';
import { cups } from '../../logic/tourneys/cups.ts';
import type { OpenNamespace } from '../tables/namespace.ts';
import { openKnockout } from './knockout.ts';
import { openResults } from './results.ts';

const TICK_MS = 1000;
const PAUSE_MS = 250;

/** Opens the realtime namespace shared by all daily knockout tournaments. */
export const knockoutNamespace: OpenNamespace = hub => {
  const { store, now } = hub.services;
  const results = openResults(store, now);
  const changes = new Set<string>();

  /**
   * Many tables may change at the same moment, so their updates are collected and sent together.
   */
  const changed = (game: string) => (): void => {
    if (changes.size === 0) setTimeout(sendUpdates, PAUSE_MS).unref?.();
    changes.add(game);
  };
  const sendUpdates = (): void => {
    const games = [...changes];
    changes.clear();
    for (const game of games) hub.sendAll('kInfo', player => find(game).info(player));
  };

  const knockouts = cups.map(cup => openKnockout(cup, hub, results, changed(cup.game)));
  const find = (game: unknown) => {
    const found = knockouts.find(knockout => knockout.game === game);
    if (!found) throw new Refusal('Turneul nu există.');
    return found;
  };

  const ticking = setInterval(() => {
    for (const knockout of knockouts) {
      try {
        knockout.tick();
      } catch (error) {
        // An error in one tournament must not stop the others.
        console.error(error);
      }
    }
  }, TICK_MS);
  ticking.unref?.();

  return {
    requests: {
      info({ player }, { game }) {
        const { info, catchUp } = find(game);
        setImmediate(catchUp, player.id);
        return info(player.id);
      },
      register: ({ player }, data) => find(data.game).register(player.id, data),
      unregister: ({ player }, { game }) => find(game).unregister(player.id),
      leaderboard: ({ player }, { game, period }) => find(game).leaderboard(player.id, period),
    },
    close() {
      clearInterval(ticking);
      for (const knockout of knockouts) knockout.close();
    },
  };
};
