import type { EveningInfo } from '../../../logic/portal/tourneys/evening.ts';
import {
  handsForPrize,
  isEntitled,
  nextStart,
  rulesOf,
  tablesOf,
} from '../../../logic/tourneys/evening.ts';
import { awardPrizes, prizesOf } from '../../../logic/tourneys/prizes.ts';
import {
  openRegistration,
  type Registration,
  type SeatPosition,
} from '../../../logic/tourneys/registration.ts';
import type { Hub } from '../../tables/namespace.ts';
import { openNotifications } from '../notifications.ts';
import { EVENING } from '../registration-desk.ts';
import type { Results } from '../results.ts';
import { openSeason } from '../season.ts';
import { openPlay, type Play } from './tourney-play.ts';
import { standingsOf, tourneyView } from './view.ts';

const PAGE = 'turneu';
const GAME = 'pokerro';

/** Runs the daily poker tournament, from one registration to the next. */
export function openEvening(hub: Hub, results: Results, changed: () => void) {
  const { services } = hub;
  const rules = () => rulesOf(services.settings.all());
  const notifications = openNotifications(hub, {}, [PAGE, GAME]);

  const season = openSeason<Play>(hub, {
    page: PAGE,
    game: GAME,
    storageKey: EVENING,
    board: PAGE,
    results,
    notifications,
    soon: 'tSoon',
    terms: rules,
    nextStart: time => nextStart(rules(), time),
    newRegistration: () => openRegistration(tablesOf(rules()).least, rules().seats, services.rnd),
    choose,
    // Computer players take part from the beginning of the registration; entrants take over their
    // seats.
    leadMs: Number.POSITIVE_INFINITY,
    minEntrants: () => Math.max(2, rules().fillBots ? 0 : rules().minEntrants),
    begin,
    notifyCancelled: (player, why) => notifications.notify(player, 'tCancel', { why }),
    info,
    changed,
  });

  /**
   * Returns the seat for a new entrant: the first one held by a computer player, otherwise the
   * first free one. If human players hold all seats, adds a table. Returns undefined if no more
   * tables are allowed.
   */
  function choose(registration: Registration): SeatPosition | undefined {
    const { seats } = registration;
    const chairs = seats.flatMap((row, table) =>
      row.map((entrant, seat) => ({ table, seat, entrant })),
    );
    const open = chairs.filter(({ entrant }) => entrant?.uid === undefined);
    const chair = open.find(({ entrant }) => entrant) ?? open[0];
    if (chair || seats.length >= tablesOf(rules()).most) return chair;
    registration.addTable();
    return { table: seats.length - 1, seat: 0 };
  }

  function begin(registration: Registration): Play {
    const entrants = registration.taken();
    const play = openPlay({
      hub,
      changed,
      // The number of seats comes from the existing tables, because the setting may have changed
      // since.
      rules: { ...rules(), seats: registration.seats[0].length },
      seated: registration.seats,
      onOut({ uid, bot, place = 0 }) {
        if (!bot) notifications.notify(Number(uid), 'tOut', { place, entrants });
      },
      onMoved({ uid, bot }, from, to) {
        if (!bot) notifications.send(Number(uid), 'tMoved', { from: from.name, to: to.name });
      },
      onFinal: players => hub.sendAll('tFinal', { players }),
      onWon: () => finish(play),
    });
    for (const player of registration.people()) sendToTable(player, play.tableOf(player)!.id);
    return play;
  }

  function sendToTable(player: number, table: string): void {
    const { name } = rules();
    notifications.send(player, 'tStart', { name, table, back: false });
    notifications.invite(player, name, PAGE, 'masa ta', 'go');
    const game = services.settings.gameName(GAME) ?? '';
    services.push.notify(player, 'tourney', [game], { game: PAGE, table: 'go' });
  }

  /** Pays the prizes. Returns a function that announces the result. */
  function finish({ contenders, rules: { name } }: Play): () => void {
    const { pool } = season.current();
    const ranking = [...contenders.values()].sort((a, b) => a.place! - b.place!);
    const here = ranking.filter(({ bot, uid }) => bot || services.players.find(Number(uid)));
    const prizes = prizesOf(pool, here.filter(isEntitled).length);
    for (const [player, prize] of awardPrizes(here, isEntitled, prizes)) player.prize = prize;

    const people = here.flatMap(({ bot, uid, place = 0, prize = 0 }) =>
      bot ? [] : { uid: Number(uid), place, prize },
    );
    const [champion] = ranking;
    return season.finish(people, champion, () => {
      const paid = prizesOf(pool, ranking.length).length;
      for (const player of here) {
        const { uid, place = 0, prize = 0, played } = player;
        if (player.bot) continue;
        if (prize > 0) notifications.notify(Number(uid), 'tPrize', { name, place, prize });
        else if (!isEntitled(player) && place <= paid) {
          const data = { name, place, min: handsForPrize(player.dealt), hands: played };
          notifications.notify(Number(uid), 'tNoPrize', data);
        }
      }
      hub.sendAll('tDone', { winner: { name: champion.name, bot: champion.bot } });
    });
  }

  function info(player: number): EveningInfo {
    const enabled = season.enabled();
    const current = season.current();
    const shown = enabled || current.state === 'run';
    return {
      enabled,
      current: shown ? tourneyView(current, rules(), player, services.now()) : undefined,
      // Pages show the last champion only during registration.
      recent: current.state === 'reg' ? results.winners(PAGE, player) : undefined,
    };
  }

  return {
    ...season,
    info,
    play: () => season.current().play,
    standings: () => standingsOf(season.current()),
    catchUp: notifications.sendMissed,
  };
}
