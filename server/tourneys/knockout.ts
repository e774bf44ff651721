import { below, shuffle } from '../../logic/base/chance.ts';
import { whole } from '../../logic/base/input.ts';
import type { Room } from '../tables/space.ts';
import { dayStart } from '../week.ts';
import {
  type Bracket,
  type Entrant,
  eliminate,
  firstTables,
  goingOn,
  isFinal,
  newBracket,
  openable,
  settle,
  stillIn,
  type Table,
} from './bracket.ts';
import { type Cup, rulesOf } from './cups.ts';
import { poolOf, prizesOf } from './prizes.ts';
import { type Chair, openRegistration } from './registration.ts';
import type { Results } from './results.ts';
import { describe } from './view.ts';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
/** Longer than a result is looked at, shorter than the table waits for its next match. */
const RESULT_MS = 5000;
/** Players go from their table to the lobby before they are called to the next one. */
const WAY_BACK_MS = 6000;
const NEXT_MS = MINUTE;
const REMINDERS = [5, 30];

const clock = new Intl.DateTimeFormat('ro-RO', {
  timeZone: 'Europe/Bucharest',
  hour: '2-digit',
  minute: '2-digit',
});

/** The next time that clocks in Romania show this hour. */
export function nextAt(dailyAt: string, now: number): number {
  const [hours, minutes] = dailyAt.split(':').map(Number);
  const time = Math.min(DAY - MINUTE, ((hours || 0) * 60 + (minutes || 0)) * MINUTE);
  // Counted back from midnight: clocks are changed at night, before any tournament.
  return [1, 2].map(days => dayStart(now, days) - (DAY - time)).find(at => at > now)!;
}

export interface Current {
  state: 'reg' | 'run' | 'done';
  startAt: number;
  registration: ReturnType<typeof openRegistration>;
  /** From the start on. */
  bracket?: Bracket;
  pool: number;
  entrants: number;
}

interface Live {
  id: string;
  close(): Promise<void>;
}

/** One game's daily tournament, from one registration to the next. */
export function openKnockout(cup: Cup, room: Room, results: Results, changed: () => void) {
  const { house } = room;
  const { rnd, now } = house;
  const bank = room.bank('', cup.page);
  const kept = `knockout-${cup.game}`;
  const rules = () => rulesOf(house.settings.all(), cup);
  const enabled = (): boolean => rules().enabled && house.settings.isOpen(cup.page);
  const live = new Map<Table, Live>();
  /** When a table between computers is decided, and when others open. */
  const due = new Map<Table, number>();
  /** Their result is known, and looked at. */
  const decided = new Set<Table>();
  const fees = new Map<number, number>();
  const news = new Map<number, { event: string; data: object; table?: Table }[]>();
  let reminded = new Set<number>();
  let nextReg = 0;
  let closed = false;
  let current = newCurrent();

  function newCurrent(): Current {
    return {
      state: 'reg',
      startAt: nextAt(rules().dailyAt, now()),
      registration: openRegistration(firstTables(cup), cup.seats, rnd),
      pool: 0,
      entrants: firstTables(cup) * cup.seats,
    };
  }

  // ---- news

  const send = (player: number, event: string, data: object): void =>
    room.send(player, event, { game: cup.game, ...data });

  /** Who is at a table or on the way hears it in the lobby. */
  function tell(entrant: Entrant, event: string, data: object, table?: Table): void {
    const { uid } = entrant;
    if (uid === undefined) return;
    if (room.connected(uid)) send(uid, event, data);
    else news.set(uid, [...(news.get(uid) ?? []), { event, data, table }]);
  }

  /** Whoever is elsewhere in the portal is called as friends call each other. */
  function call(player: number, game: string, gameName: string, tableId?: string): void {
    if (room.connected(player) || house.live.gameOf(player) === game) return;
    house.live.send(player, 'invite', { name: rules().name, game, gameName, tableId });
  }

  function catchUp(player: number): void {
    const missed = news.get(player) ?? [];
    news.delete(player);
    for (const { event, data, table } of missed) {
      if (!table || table.status === 'play') send(player, event, data);
    }
  }

  // ---- registration

  /** Registrations outlive a restart, which gives all fees back first. */
  function keep(): void {
    const { startAt, registration } = current;
    const people = registration.people().map(uid => ({ uid, ...registration.find(uid) }));
    house.facts.write(kept, current.state === 'reg' ? { startAt, people } : null);
  }

  function restore(): void {
    const saved = house.facts.read(kept) as {
      startAt: number;
      people: (Chair & { uid: number })[];
    } | null;
    if (saved?.startAt === current.startAt && enabled()) {
      for (const { uid, ...chair } of saved.people) if (pay(uid)) sit(uid, chair);
    }
    keep();
  }

  function pay(player: number): boolean {
    const { fee } = rules();
    if (!bank.take(player, fee)) return false;
    fees.set(player, fee);
    return true;
  }

  const sit = (uid: number, chair: Chair): void =>
    current.registration.put(chair, { uid, name: house.players.profile(uid).name });

  function payBack(player: number): void {
    bank.refund(player, fees.get(player) ?? 0);
    fees.delete(player);
  }

  function checkReg(): void {
    if (current.state !== 'reg') throw new Error('Înscrierile sunt închise.');
  }

  function wish(data: Record<string, unknown>): Chair | undefined {
    if (data.table === undefined && data.seat === undefined) return undefined;
    const table = whole(data.table, 0, firstTables(cup) - 1);
    const seat = whole(data.seat, 0, cup.seats - 1);
    if (table === undefined || seat === undefined) throw new Error('Locul nu există.');
    return { table, seat };
  }

  function register(player: number, data: Record<string, unknown>): object {
    checkReg();
    if (!enabled()) throw new Error('Turneele sunt oprite acum.');
    room.checkOpen(cup.page);
    const { registration } = current;
    const wanted = wish(data);
    const held = registration.find(player);
    if (held && !wanted) return answer(player);
    if (wanted && !registration.isFree(wanted)) throw new Error('Locul s-a ocupat între timp.');
    const chair = wanted ?? registration.choose();
    if (!chair) throw new Error('Toate locurile sunt ocupate.');
    if (held) registration.put(held, null);
    else if (!pay(player)) throw new Error('Nu ai destule puncte pentru taxa de înscriere.');
    sit(player, chair);
    keep();
    changed();
    return answer(player, held !== undefined);
  }

  function unregister(player: number): object {
    checkReg();
    const held = current.registration.find(player);
    if (!held) throw new Error('Nu ești înscris la turneu.');
    current.registration.put(held, null);
    payBack(player);
    keep();
    changed();
    return answer(player);
  }

  const answer = (player: number, moved = false): object => ({
    ...info(player),
    credit: house.players.profile(player).credit,
    moved,
  });

  /** Computers come one by one during the last day, so that nobody enters an empty hall. */
  function seatComputers(): void {
    const { registration, startAt, entrants } = current;
    const { fillBots, namedPct } = rules();
    if (!fillBots) return;
    const day = 1 - Math.min(1, (startAt - now()) / DAY);
    const wanted = Math.floor((entrants * Math.min(100, namedPct) * day) / 100);
    if (registration.taken() >= wanted) return;
    while (registration.taken() < wanted) registration.addComputer();
    changed();
  }

  function remind(): void {
    const { registration, startAt } = current;
    const left = (startAt - now()) / MINUTE;
    const min = REMINDERS.find(minutes => left <= minutes);
    if (!min || reminded.has(min)) return;
    for (const passed of REMINDERS) if (passed >= min) reminded.add(passed);
    const at = clock.format(startAt);
    for (const player of registration.people()) {
      send(player, 'kSoon', { min, name: rules().name, at });
      call(player, cup.page, `start, la ${at}`);
    }
  }

  // ---- the tournament

  function start(): void {
    const { registration } = current;
    if (!enabled() || registration.people().length === 0) return callOff();
    if (rules().fillBots) {
      while (registration.taken() < current.entrants) registration.addComputer();
    }
    // Alone one would win without a match.
    if (registration.taken() < 2) return callOff();
    const seated = registration.seats.map(row => row.filter(entrant => entrant !== null));
    const entrants = registration.taken();
    const pool = poolOf(rules(), entrants);
    current = { ...current, state: 'run', entrants, pool, bracket: newBracket(cup, seated) };
    keep();
    openTables();
  }

  function callOff(): void {
    for (const player of current.registration.people()) payBack(player);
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
      if (table.round > 0 && !due.has(table)) due.set(table, now() + WAY_BACK_MS);
      if (hasPeople(players) && now() < (due.get(table) ?? 0)) continue;
      open(bracket, table);
      changed();
    }
  }

  function open({ format }: Bracket, table: Table): void {
    const { players, round, no } = table;
    table.status = 'play';
    if (!hasPeople(players)) {
      due.set(table, now() + 2 * MINUTE + below(3 * MINUTE, rnd));
      return;
    }
    due.delete(table);
    const name = format.rounds[round];
    const id = `turneu-${round + 1}-${no}`;
    const match = house.tables.tourney(cup.game)!({
      id,
      name: `${cup.title} · ${name} ${no}`,
      entrants: players,
      turnMs: rules().turnSec * 1000,
      ...(cup.clockMin && { clockMin: cup.clockMin }),
      onLeave: uid => leave(table, uid),
      onEnd: ({ winner, final }) => end(table, winner, final),
    });
    live.set(table, { id, close: match.close });
    for (const player of players) {
      tell(player, 'kSeat', { round: name }, table);
      if (player.uid !== undefined) call(player.uid, cup.game, name, id);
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

  function end(table: Table, winner: number, final: unknown): void {
    if (closed || decided.has(table)) return;
    const order = [winner, ...(cup.order?.(final) ?? table.players.keys())];
    const ranking = [...new Set(order.map(seat => table.players[seat]))];
    decide(
      table,
      ranking.filter(({ place }) => place === undefined),
    );
  }

  function decide(table: Table, ranking: Entrant[]): void {
    const bracket = current.bracket!;
    const match = live.get(table);
    decided.add(table);
    const goOn = (): void => {
      if (closed) return;
      const out = settle(bracket, table, ranking);
      live.delete(table);
      changed();
      // The table sends its players to the lobby, where the news reach them.
      void match?.close();
      tellOut(out);
      if (isFinal(bracket, table)) return finish();
      const round = bracket.format.rounds[table.round + 1];
      for (const player of table.through) tell(player, 'kAdv', { round });
      openTables();
    };
    if (match) setTimeout(goOn, RESULT_MS).unref?.();
    else goOn();
  }

  function tellOut(out: Entrant[]): void {
    for (const entrant of out) {
      tell(entrant, 'kOut', { place: entrant.place, entrants: current.entrants });
    }
  }

  function finish(): void {
    const { pool, entrants } = current;
    const prizes = prizesOf(pool, entrants);
    const players = everybody();
    const champion = players.find(({ place }) => place === 1);
    const people = players.flatMap(({ uid, place = 0 }) =>
      uid === undefined ? [] : { uid, place, prize: prizes[place - 1] ?? 0 },
    );
    for (const { uid, prize } of people) bank.pay(uid, prize);
    fees.clear();
    const computer = champion?.uid === undefined ? champion?.name : undefined;
    results.keep(cup.game, entrants, computer, people);
    current.state = 'done';
    nextReg = now() + NEXT_MS;
    changed();

    const { name } = rules();
    for (const { uid, place, prize } of people) {
      if (prize > 0) tell({ uid, name: '' }, 'kPrize', { place, name, prize });
    }
    room.sendAll('kDone', { game: cup.game, winner: winner() });
  }

  const winner = () => {
    const champion = everybody().find(({ place }) => place === 1);
    return champion ? { name: champion.name, bot: champion.uid === undefined } : null;
  };

  function openNext(): void {
    reminded = new Set();
    due.clear();
    decided.clear();
    fees.clear();
    current = newCurrent();
    keep();
    changed();
  }

  /** Tables between computers end on their own; at once when no person is left to wait for. */
  function decideComputers(): void {
    const waited = everybody().some(({ uid, place }) => uid !== undefined && place === undefined);
    for (const table of current.bracket?.rounds.flat() ?? []) {
      if (table.status !== 'play' || live.has(table)) continue;
      if (!waited || now() >= (due.get(table) ?? 0)) decide(table, shuffle(table.players, rnd));
    }
  }

  function tick(): void {
    if (current.state === 'reg') {
      if (now() >= current.startAt) return start();
      seatComputers();
      remind();
    } else if (current.state === 'run') {
      openTables();
      decideComputers();
    } else if (now() >= nextReg) openNext();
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

  restore();
  house.settings.onChange(() => {
    if (current.state === 'reg' && now() < current.startAt) {
      current.startAt = nextAt(rules().dailyAt, now());
      reminded = new Set();
      keep();
    }
    changed();
  });

  return {
    game: cup.game,
    tick,
    info(player: number) {
      setImmediate(catchUp, player);
      return info(player);
    },
    view: info,
    register,
    unregister,
    leaderboard: (player: number, period: unknown) => results.leaderboard(cup.game, period, player),
    close(): void {
      closed = true;
    },
  };
}

export type Knockout = ReturnType<typeof openKnockout>;
