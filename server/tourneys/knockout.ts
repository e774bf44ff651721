import { shuffle } from '../../logic/base/chance.ts';
import type { Room } from '../tables/space.ts';
import type { Part, RunningMatch } from '../tables/tourney.ts';
import {
  type Bracket,
  type Entrant,
  eliminate,
  firstTables,
  goingOn,
  isFinal,
  newBracket,
  nextOf,
  openable,
  settle,
  stillIn,
  type Table,
} from './bracket.ts';
import { type Cup, rulesOf } from './cups.ts';
import { type Opening, openDesk } from './desk.ts';
import { openNews } from './news.ts';
import { poolOf, prizesOf } from './prizes.ts';
import { openRegistration } from './registration.ts';
import type { Results } from './results.ts';
import { DAY, MINUTE, nextAt, stopwatch } from './schedule.ts';
import { describe } from './view.ts';

/** Longer than a result is looked at, shorter than the table waits for its next match. */
const RESULT_MS = 5000;
/** Players go from their table to the lobby before they are called to the next one. */
const WAY_BACK_MS = 6000;
const NEXT_MS = MINUTE;
/** Whoever looks on goes from page to page. */
const ALONE_MS = MINUTE / 2;

export interface Current extends Opening {
  /** From the start on. */
  bracket?: Bracket;
  pool: number;
  entrants: number;
}

interface Live extends RunningMatch {
  id: string;
}

/** One game's daily tournament, from one registration to the next. */
export function openKnockout(cup: Cup, room: Room, results: Results, changed: () => void) {
  const { services } = room;
  const { rnd, now } = services;
  const rules = () => rulesOf(services.settings.all(), cup);
  const enabled = (): boolean =>
    rules().enabled && [cup.page, cup.game].every(id => services.settings.isOpen(id));
  const nextStart = (): number => nextAt(rules().dailyAt, now());
  const passed = stopwatch(now);
  const live = new Map<Table, Live>();
  /** When a table opens at the earliest. */
  const due = new Map<Table, number>();
  /** Their result is known, and looked at. */
  const decided = new Set<Table>();
  const news = openNews(
    room,
    { game: cup.game },
    // The lobby of another tournament says nothing of this one.
    player => room.connected(player) && services.live.isAt(player, cup.page),
  );
  let nextReg = 0;
  let followedAt = 0;
  let closed = false;
  let current = newCurrent();

  function newCurrent(): Current {
    return {
      state: 'reg',
      startAt: nextStart(),
      registration: openRegistration(firstTables(cup), cup.seats, rnd),
      pool: 0,
      entrants: firstTables(cup) * cup.seats,
    };
  }

  const desk = openDesk(room, {
    page: cup.page,
    kept: `knockout-${cup.game}`,
    current: () => current,
    terms: rules,
    enabled,
    choose: registration => registration.choose(),
    leadMs: DAY,
    remind(player, min, at) {
      const { name } = rules();
      news.send(player, 'kSoon', { min, name, at });
      news.call(player, name, cup.page, `start, la ${at}`);
    },
    changed,
  });

  // ---- the tournament

  function start(): void {
    const { registration } = current;
    if (desk.obstacle() || registration.people().length === 0) return callOff();
    if (rules().fillBots) {
      while (registration.taken() < current.entrants) registration.addComputer();
    }
    // Alone one would win without a match.
    if (registration.taken() < 2) return callOff();
    const seated = registration.seats.map(row => row.filter(entrant => entrant !== null));
    const entrants = registration.taken();
    const pool = poolOf(rules(), entrants);
    current = { ...current, state: 'run', entrants, pool, bracket: newBracket(cup, seated) };
    desk.keep();
    openTables();
  }

  function callOff(): void {
    desk.payAllBack();
    for (const player of current.registration.people())
      news.tell(player, 'kDone', { winner: null });
    openNext();
  }

  const everybody = (): Entrant[] =>
    current.registration.seats.flat().filter(each => each !== null);
  const hasPeople = (entrants: Entrant[]): boolean => entrants.some(({ uid }) => uid !== undefined);

  function openTables(): void {
    const { bracket } = current;
    if (!bracket || current.state !== 'run') return;
    for (const table of openable(bracket)) {
      const { players } = table;
      if (players.length <= goingOn(bracket, table)) {
        settle(bracket, table, players);
        if (isFinal(bracket, table)) return finish();
        return openTables();
      }
      if (table.round > 0 && !due.has(table)) due.set(table, passed() + WAY_BACK_MS);
      if (hasPeople(players) && passed() < (due.get(table) ?? 0)) continue;
      open(bracket, table);
      changed();
    }
  }

  function open({ format }: Bracket, table: Table): void {
    const { players, round, no } = table;
    table.status = 'play';
    const name = format.rounds[round];
    const id = `turneu-${round + 1}-${no}`;
    const match = services.tables.tourney(cup.game)!({
      id,
      name: `${cup.title} · ${name} ${no}`,
      entrants: players,
      turnMs: rules().turnSec * 1000,
      ...(cup.clockMin && { clockMin: cup.clockMin }),
      onLeave: uid => leave(table, uid),
      onEnd: ({ winner, final }) => end(table, winner, final),
    });
    live.set(table, { id, ...match });
    for (const player of players) {
      const { uid } = player;
      if (uid === undefined) continue;
      // Whoever gave up the seat meanwhile is not led back to it, nor anybody whose match is over.
      const waits = () =>
        table.status === 'play' && !decided.has(table) && player.place === undefined;
      news.tell(uid, 'kSeat', { round: name }, waits);
      news.call(uid, rules().name, cup.game, name, id);
    }
  }

  function leave(table: Table, uid: number): void {
    const { bracket } = current;
    const leaver = stillIn(table).find(player => player.uid === uid);
    if (closed || !bracket || !leaver || decided.has(table)) return;
    eliminate(bracket, table, leaver);
    const others = stillIn(table);
    tellOut([leaver]);
    if (others.length <= goingOn(bracket, table)) decide(table, others);
    else if (!hasPeople(others)) decide(table, shuffle(others, rnd));
    else changed();
  }

  /** Answers the seats that go on, where there is a next round. */
  function end(table: Table, winner: number, final: unknown): number[] | undefined {
    const { bracket } = current;
    if (closed || !bracket || decided.has(table)) return undefined;
    const order = [winner, ...(cup.order?.(final) ?? table.players.keys())];
    const ranking = [...new Set(order.map(seat => table.players[seat]))];
    const left = ranking.filter(({ place }) => place === undefined);
    // Whatever the computer has won for them: who did not play goes behind those who did.
    const absent = left.filter(player => partOf(table, player) === 'absent');
    const placed = [...left.filter(player => !absent.includes(player)), ...absent];
    decide(table, placed);
    if (isFinal(bracket, table)) return undefined;
    return placed.slice(0, goingOn(bracket, table)).map(player => table.players.indexOf(player));
  }

  const partOf = (table: Table, { uid }: Entrant): Part =>
    uid === undefined ? 'played' : (live.get(table)?.partOf(uid) ?? 'absent');

  function decide(table: Table, ranking: Entrant[]): void {
    const bracket = current.bracket!;
    const match = live.get(table);
    decided.add(table);
    for (const player of table.players) {
      if (player.part !== 'played') player.part = partOf(table, player);
    }
    const goOn = (): void => {
      if (closed) return;
      const out = settle(bracket, table, ranking);
      live.delete(table);
      changed();
      // The table sends its players to the lobby, where the news reach them.
      void match?.close();
      tellOut(out);
      const next = nextOf(bracket, table);
      if (!next) return finish();
      const round = bracket.format.rounds[next.round];
      const waits = () => next.status === 'wait' && !openable(bracket).includes(next);
      for (const { uid } of table.through) {
        if (uid !== undefined && waits()) news.tell(uid, 'kAdv', { round }, waits);
      }
      openTables();
    };
    setTimeout(goOn, RESULT_MS).unref?.();
  }

  function tellOut(out: Entrant[]): void {
    const { entrants } = current;
    for (const { uid, place } of out) {
      if (uid !== undefined) news.tell(uid, 'kOut', { place, entrants });
    }
  }

  function finish(): void {
    const { pool, entrants } = current;
    // Where there was no fee, accounts may be deleted meanwhile.
    const players = everybody()
      .filter(({ uid }) => uid === undefined || services.players.find(uid))
      .sort((a, b) => a.place! - b.place!);
    const worthy = players.filter(({ part }) => part !== 'absent');
    const prizes = prizesOf(pool, entrants);
    const champion = everybody().find(({ place }) => place === 1);
    const people = players.flatMap(player => {
      const { uid, place = 0 } = player;
      return uid === undefined ? [] : { uid, place, prize: prizes[worthy.indexOf(player)] ?? 0 };
    });
    desk.payOut(people);
    const computer = champion?.uid === undefined ? champion?.name : undefined;
    results.keep(cup.game, entrants, computer, people);
    current.state = 'done';
    nextReg = passed() + NEXT_MS;
    changed();

    const { name } = rules();
    for (const { uid, place, prize } of people) {
      if (prize > 0) news.tell(uid, 'kPrize', { place, name, prize });
    }
    room.sendAll('kDone', { game: cup.game, winner: winner() });
  }

  const winner = () => {
    const champion = everybody().find(({ place }) => place === 1);
    return champion ? { name: champion.name, bot: champion.uid === undefined } : null;
  };

  function openNext(): void {
    due.clear();
    decided.clear();
    current = newCurrent();
    desk.begin();
    changed();
  }

  const looksOn = (player: number): boolean =>
    [cup.page, cup.game].includes(services.live.gameOf(player) ?? '');

  /** Computers play on for whoever is still in or looks on; for nobody's eyes they make an end. */
  function decideComputers(): void {
    const followed =
      [...live.values()].some(match => match.isWatched()) ||
      everybody().some(
        ({ uid, place }) => uid !== undefined && (place === undefined || looksOn(uid)),
      );
    if (followed) followedAt = passed();
    if (passed() - followedAt < ALONE_MS) return;
    for (const table of live.keys()) {
      if (!decided.has(table)) decide(table, shuffle(table.players, rnd));
    }
  }

  /** Another hour or other terms. */
  function renew(): void {
    if (current.state === 'reg' && now() < current.startAt) {
      const startAt = nextStart();
      // Whoever has entered may have no time at another hour.
      const off = !enabled() || startAt !== current.startAt;
      if (off && current.registration.people().length > 0) return callOff();
      current.startAt = startAt;
      desk.begin();
    }
    changed();
  }

  function tick(): void {
    if (current.state === 'reg') {
      if (now() >= current.startAt) return start();
      // The clock was ahead, and today's tournament taken for a past one.
      if (current.startAt - now() > DAY && current.startAt !== nextStart()) renew();
      desk.tick();
    } else if (current.state === 'run') {
      openTables();
      decideComputers();
    } else if (passed() >= nextReg) openNext();
  }

  const info = (player: number) =>
    describe(cup, rules(), {
      ...current,
      player,
      enabled: enabled(),
      now: now(),
      winner: current.state === 'done' ? winner() : null,
      idOf: table => live.get(table)?.id,
    });

  // What a restart has broken off is over; the fees are back.
  for (const player of desk.restore()) news.tell(player, 'kDone', { winner: null });
  services.settings.onChange(renew);

  return {
    game: cup.game,
    tick,
    info(player: number) {
      setImmediate(news.catchUp, player);
      return info(player);
    },
    view: info,
    register(player: number, data: Record<string, unknown>) {
      const done = desk.register(player, data);
      return { ...info(player), ...done };
    },
    unregister(player: number) {
      const done = desk.unregister(player);
      return { ...info(player), ...done };
    },
    leaderboard: (player: number, period: unknown) => results.leaderboard(cup.game, period, player),
    close(): void {
      closed = true;
    },
  };
}
