import type { Info } from '../../logic/portal/tourneys/knockout.ts';
import { firstTables, isEntitled } from '../../logic/tourneys/bracket.ts';
import { type Cup, rulesOf } from '../../logic/tourneys/cups.ts';
import { awardPrizes, prizesOf } from '../../logic/tourneys/prizes.ts';
import { openRegistration } from '../../logic/tourneys/registration.ts';
import { DAY, nextDailyStart } from '../../logic/tourneys/schedule.ts';
import type { Hub } from '../tables/namespace.ts';
import { type Matches, openMatches } from './matches.ts';
import { openNotifications } from './notifications.ts';
import { storageKeyOf } from './registration-desk.ts';
import type { Results } from './results.ts';
import { openSeason } from './season.ts';
import { describe, winnerOf } from './view.ts';

/** Runs one game's daily knockout tournament, from one registration to the next. */
export function openKnockout(cup: Cup, hub: Hub, results: Results, changed: () => void) {
  const { services } = hub;
  const { game, page } = cup;
  const rules = () => rulesOf(services.settings.all(), cup);
  const notifications = openNotifications(
    hub,
    { game },
    [page],
    // The lobby of another tournament doesn't show notifications about this one.
    player => hub.connected(player) && services.live.isAt(player, page),
  );
  const season = openSeason<Matches>(hub, {
    page,
    game,
    storageKey: storageKeyOf(cup),
    board: game,
    results,
    notifications,
    soon: 'kSoon',
    terms: rules,
    nextStart: time => nextDailyStart(rules().dailyAt, time),
    newRegistration: () => openRegistration(firstTables(cup), cup.seats, services.rnd),
    choose: registration => registration.choose(),
    leadMs: DAY,
    // A single entrant would win without playing a match.
    minEntrants: () => 2,
    begin({ seats }) {
      const seated = seats.map(row => row.filter(entrant => entrant !== null));
      return openMatches({ cup, hub, notifications, seated, changed, onWon: finish });
    },
    notifyCancelled: player => notifications.notify(player, 'kDone', { winner: null }),
    info,
    changed,
  });

  /** Pays the prizes. Returns a function that announces the result. */
  function finish(): () => void {
    const { pool, registration } = season.current();
    const entrants = registration.seats.flat().filter(each => each !== null);
    // Players who paid no entry fee may have deleted their account during the tournament.
    const players = entrants
      .filter(({ uid }) => uid === undefined || services.players.find(uid))
      .sort((a, b) => a.place! - b.place!);
    const prizes = awardPrizes(players, isEntitled, prizesOf(pool, entrants.length));
    const people = players.flatMap(player => {
      const { uid, place = 0 } = player;
      return uid === undefined ? [] : { uid, place, prize: prizes.get(player) ?? 0 };
    });
    const winner = winnerOf(season.current())!;
    return season.finish(people, winner, () => {
      const { name } = rules();
      for (const { uid, place, prize } of people) {
        if (prize > 0) notifications.notify(uid, 'kPrize', { place, name, prize });
      }
      hub.sendAll('kDone', { game, winner });
    });
  }

  function info(player: number): Info {
    const enabled = season.enabled();
    return describe(cup, rules(), { ...season.current(), player, enabled, now: services.now() });
  }

  return {
    ...season,
    game,
    info,
    catchUp: notifications.sendMissed,
  };
}
