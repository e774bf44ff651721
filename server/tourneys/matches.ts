import { shuffle } from '../../logic/base/chance.ts';
import {
  type Activity,
  advancingCount,
  type Entrant,
  eliminate,
  finishTable,
  isFinal,
  newBracket,
  nextTable,
  readyTables,
  remainingPlayers,
  type Table,
} from '../../logic/tourneys/bracket.ts';
import { type Cup, rulesOf } from '../../logic/tourneys/cups.ts';
import { MINUTE } from '../../logic/tourneys/schedule.ts';
import type { Hub } from '../tables/namespace.ts';
import type { RunningMatch } from '../tables/tourney-tables.ts';
import type { Notifications } from './notifications.ts';
import { stopwatch } from './stopwatch.ts';

// The matches of a knockout tournament, from the first round to the final.

/**
 * How long a table stays open after its match: long enough to read the result, but shorter than the
 * pause before the table would start another match.
 */
const RESULT_MS = 5000;
/** Time for players to return from their last table to the lobby before the next table opens. */
const RETURN_MS = 6000;
/**
 * After this time without any human player in the tournament or watching, the remaining matches are
 * decided at random. Spectators who change pages are back sooner.
 */
const ALONE_MS = MINUTE / 2;

interface Live extends RunningMatch {
  id: string;
}

interface Options {
  cup: Cup;
  hub: Hub;
  notifications: Notifications;
  seated: Entrant[][];
  /** Called when the champion is known. Returns a function that announces the result. */
  onWon(): () => void;
  changed(): void;
}

export function openMatches({ cup, hub, notifications, seated, onWon, changed }: Options) {
  const { services } = hub;
  const rules = () => rulesOf(services.settings.all(), cup);
  const passed = stopwatch(services.now);
  const entrants = seated.flat();
  const bracket = newBracket(cup, seated);
  /** The open tables, including those that still show a result. */
  const live = new Map<Table, Live>();
  /** The earliest time at which each table may open. */
  const due = new Map<Table, number>();
  let followedAt = 0;
  let closed = false;

  const hasPeople = (players: Entrant[]): boolean => players.some(({ uid }) => uid !== undefined);

  function openTables(): void {
    const busy = [...live.keys()].flatMap(({ players }) => players);
    for (const table of readyTables(bracket)) {
      const { players } = table;
      if (players.length <= advancingCount(bracket, table)) {
        finishTable(bracket, table, players);
        return continueBracket(table);
      }
      // A table opens only when none of its players is still looking at the result of the last
      // match.
      if (players.some(player => busy.includes(player))) continue;
      if (table.round > 0 && !due.has(table)) due.set(table, passed() + RETURN_MS);
      if (hasPeople(players) && passed() < (due.get(table) ?? 0)) continue;
      open(table);
      changed();
    }
  }

  function open(table: Table): void {
    const { players, round, no } = table;
    table.status = 'play';
    const name = cup.rounds[round];
    const id = `turneu-${round + 1}-${no}`;
    const match = services.tables.tourney(cup.game)!({
      id,
      name: `${cup.title} · ${name} ${no}`,
      entrants: players,
      turnMs: rules().turnSec * 1000,
      ...(cup.clockMin && { clockMin: cup.clockMin }),
      advances: uid => table.through.some(player => player.uid === uid),
      onLeave: uid => leave(table, uid),
      onEnd: ({ winner, final }) => end(table, winner, final),
    });
    live.set(table, { id, ...match });
    for (const player of players) {
      const { uid } = player;
      if (uid === undefined) continue;
      // The notification is relevant only while the match is running and the player is still in it.
      const waits = () => !closed && table.status === 'play' && player.place === undefined;
      notifications.notify(uid, 'kSeat', { round: name }, waits);
      notifications.invite(uid, rules().name, cup.game, name, id);
    }
  }

  function leave(table: Table, uid: number): void {
    const leaver = remainingPlayers(table).find(player => player.uid === uid);
    if (closed || !leaver || table.status === 'done') return;
    eliminate(bracket, table, leaver);
    const others = remainingPlayers(table);
    notifyEliminated([leaver]);
    if (others.length <= advancingCount(bracket, table)) decide(table, others);
    else if (!hasPeople(others)) decide(table, shuffle(others, services.rnd));
    else changed();
  }

  /**
   * Ends a match. Returns the seats of the players who reach the next round, or undefined if there
   * is no next round.
   */
  function end(table: Table, winner: number, final: unknown): number[] | undefined {
    if (closed || table.status === 'done') return undefined;
    const order = [winner, ...(cup.order?.(final) ?? table.players.keys())];
    const ranking = [...new Set(order.map(seat => table.players[seat]))];
    const left = ranking.filter(({ place }) => place === undefined);
    // Absent players are ranked behind those who played, even if the computer did well in their
    // place.
    const absent = left.filter(player => partOf(table, player) === 'absent');
    decide(table, [...left.filter(player => !absent.includes(player)), ...absent]);
    if (isFinal(bracket, table)) return undefined;
    return table.through.map(player => table.players.indexOf(player));
  }

  const partOf = (table: Table, { uid }: Entrant): Activity =>
    uid === undefined ? 'played' : (live.get(table)?.partOf(uid) ?? 'absent');

  function decide(table: Table, ranking: Entrant[]): void {
    const match = live.get(table);
    const begun = match?.hasBegun();
    for (const player of table.players) {
      // If the opponents gave up before the match began, the remaining player may still be on the
      // way to the table. A player who was present at the last match isn't marked as absent then.
      const comes = !begun && player.part === 'ready' && ranking.includes(player);
      if (player.part !== 'played' && !comes) player.part = partOf(table, player);
    }
    const out = finishTable(bracket, table, ranking);
    changed();
    const close = (): void => {
      live.delete(table);
      // Closing the table sends its players to the lobby, where they receive their notifications.
      void match?.close();
      notifyEliminated(out);
      notifyQualified(table);
      openTables();
    };
    if (begun) afterResult(close);
    continueBracket(table);
    // Without a match there is no result to show. Closing at once keeps the remaining players from
    // being given a new opponent at this table.
    if (!begun) close();
  }

  function continueBracket(table: Table): void {
    if (!isFinal(bracket, table)) return openTables();
    afterResult(onWon());
    for (const match of live.values()) match.paid();
  }

  const afterResult = (then: () => void): void =>
    void setTimeout(() => closed || then(), RESULT_MS).unref?.();

  function notifyEliminated(out: Entrant[]): void {
    for (const { uid, place = 0 } of out) {
      if (uid !== undefined)
        notifications.notify(uid, 'kOut', { place, entrants: entrants.length });
    }
  }

  function notifyQualified(table: Table): void {
    const next = nextTable(bracket, table);
    if (!next) return;
    const waits = () => !closed && next.status === 'wait' && !readyTables(bracket).includes(next);
    for (const { uid } of table.through) {
      if (uid !== undefined && waits()) {
        notifications.notify(uid, 'kAdv', { round: cup.rounds[next.round] }, waits);
      }
    }
  }

  const isWatching = (player: number): boolean =>
    [cup.page, cup.game].includes(services.live.gameOf(player) ?? '');

  /**
   * Lets matches between computer players continue while a human player is still in the tournament
   * or watching. Otherwise, decides them at random.
   */
  function decideComputers(): void {
    const followed =
      [...live.values()].some(match => match.isWatched()) ||
      entrants.some(
        ({ uid, place }) => uid !== undefined && (place === undefined || isWatching(uid)),
      );
    if (followed) followedAt = passed();
    if (passed() - followedAt < ALONE_MS) return;
    for (const table of live.keys()) {
      if (table.status === 'play') decide(table, shuffle(table.players, services.rnd));
    }
  }

  return {
    bracket,
    /** Returns the id with which the table can be watched, or undefined if it isn't open. */
    idOf: (table: Table): string | undefined => live.get(table)?.id,
    tick(): void {
      openTables();
      decideComputers();
    },
    close(): void {
      closed = true;
      for (const match of live.values()) void match.close();
    },
  };
}

export type Matches = ReturnType<typeof openMatches>;
