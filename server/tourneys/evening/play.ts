import { shuffle } from '../../../logic/base/chance.ts';
import { tableRules } from '../../../logic/poker/config.ts';
import type { Busted, HandSummary, PokerSeat, Uid } from '../../../logic/poker/records.ts';
import { Table } from '../../../logic/poker/table.ts';
import type { Entrant } from '../../../logic/tourneys/bracket.ts';
import { blindsOf, type Rules } from '../../../logic/tourneys/evening.ts';
import { MINUTE } from '../../../logic/tourneys/schedule.ts';
import type { LiveTable, Room } from '../../tables/space.ts';
import { stopwatch } from '../stopwatch.ts';
import { stripOf } from './view.ts';

// A tournament from the first hand to the last player: blinds rise, tables are kept even and close
// one by one, until all who are left sit at the final table.

/** Everybody has that long to come to the first hand. */
const GATHERING_MS = 45_000;
const FINAL = 'MASA FINALĂ';

interface Contender {
  uid: Uid;
  name: string;
  bot: boolean;
  /** The final place, once it is known. */
  place?: number;
  prize?: number;
  dealt: number;
  /** Of these hands, the ones that they played. */
  played: number;
}

export interface RunningTable extends LiveTable {
  id: string;
  no: number;
  name: string;
  table: Table;
  /** The level whose blinds it plays for: a hand that has begun goes on for them. */
  level: number;
}

interface Options {
  room: Room;
  rules: Rules;
  /** By table and seat. */
  seated: (Entrant | null)[][];
  onOut(player: Contender): void;
  onMoved(player: Contender, from: RunningTable, to: RunningTable): void;
  onFinal(players: number): void;
  /** The champion is known. Answers what tells of it, for when the last hand has been looked at. */
  onWon(): () => void;
  changed(): void;
}

export function openPlay({ room, rules, seated, changed, ...tell }: Options) {
  const { rnd, settings } = room.services;
  const now = stopwatch(room.services.now);
  const { seats, stack } = rules;
  const levelMs = rules.levelMin * MINUTE;
  const startBy = now() + GATHERING_MS;
  const contenders = new Map<Uid, Contender>();
  const present = new Set<number>();
  const closedTables: number[] = [];
  let tables: RunningTable[] = [];
  let isFinal = seated.length === 1;
  /** The first hand; until then all tables are held. */
  let began: number | undefined;
  let tellEnd: (() => void) | undefined;

  const level = (): number =>
    began === undefined ? 1 : 1 + Math.max(0, Math.floor((now() - began) / levelMs));
  const players = (): PokerSeat[] => tables.flatMap(({ table }) => table.players());
  const tableOf = (uid: Uid): RunningTable | undefined =>
    tables.find(({ table }) => table.seatOf(uid) >= 0);

  const play = {
    rules,
    contenders,
    closedTables,
    tableOf,
    firstTables: seated.length,
    tables: (): readonly RunningTable[] => tables,
    isFinal: (): boolean => isFinal,
    left: (): number => players().length,
    level,
    nextIn: (): number => levelMs - (began === undefined ? 0 : (now() - began) % levelMs),
    startIn: (): number => (began === undefined ? Math.max(0, startBy - now()) : 0),

    /** The player has come to the table. */
    attend: (player: number): void => void present.add(player),
    gone: (player: number): void => void present.delete(player),
    act: (player: number, action: unknown, amount: unknown, turn: unknown) =>
      void tableOf(player)?.table.act(player, action, amount, turn),
    /** The first hand is dealt when all people are there, or when they were waited for. */
    tick(): void {
      const people = [...contenders.values()].filter(({ bot }) => !bot);
      const complete = people.every(({ uid }) => present.has(Number(uid)));
      if (began === undefined && (complete || now() >= startBy)) begin();
      raiseBlinds();
    },
    close(): void {
      for (const { table } of tables) table.close();
    },
  };

  function begin(): void {
    began = now();
    for (const { table } of tables) {
      // Nobody waits for whoever has not come.
      for (const { uid } of table.humans()) if (!present.has(Number(uid))) table.sitOut(uid);
      table.paused = false;
      table.maybeStart();
    }
    changed();
  }

  // Tables

  function raiseBlinds(): void {
    const [sb, bb] = blindsOf(level(), stack);
    for (const running of tables) {
      if (running.table.hand) continue;
      running.level = level();
      Object.assign(running.table.cfg, { sb, bb });
    }
  }

  function open(no: number, name: string): RunningTable {
    const [sb, bb] = blindsOf(level(), stack);
    const id = `turneu-${no}`;
    const table = new Table(
      {
        id,
        name,
        sb,
        bb,
        seats,
        tourney: true,
        minBuy: stack,
        maxBuy: stack,
        ...tableRules('pokerro', settings.all().pokerro.turnSec),
      },
      {
        rnd,
        onChange: () => room.changed(running),
        onHandEnd(table, summary) {
          count(table, summary);
          if (tables.length === 1) decide(summary);
        },
        onBust: eliminate,
        onCleared: arrange,
      },
    );
    table.paused = began === undefined;
    const running: RunningTable = {
      id,
      no,
      name,
      table,
      level: level(),
      view: player => ({ ...table.view(player), tour: stripOf(play, running, player) }),
      drainEvents: () => table.drainEvents(),
    };
    tables.push(running);
    return running;
  }

  /** Played is a hand for more than its blind: that one is paid unasked, be it with the last chips. */
  function count(table: Table, { players }: HandSummary): void {
    const { sb, bb } = table.cfg;
    const { sbI, bbI } = table.hand!;
    for (const { uid, bet } of players) {
      const contender = contenders.get(uid)!;
      const seat = table.seatOf(uid);
      const blind = seat === sbI ? sb : seat === bbI ? bb : 0;
      contender.dealt += 1;
      if (bet > blind) contender.played += 1;
    }
  }

  /** The last hand ends the tournament at once, though its cards are still looked at. */
  function decide({ players }: HandSummary): void {
    const [first, ...others] = players.toSorted((a, b) => b.chips - a.chips);
    if (play.left() > players.length || others.some(({ chips }) => chips > 0)) return;
    rank(others);
    contenders.get(first.uid)!.place = 1;
    tellEnd = tell.onWon();
  }

  /** Whoever had less when the hand began is out first. */
  function rank(out: { uid: Uid; start: number }[]): void {
    let place = [...contenders.values()].filter(player => player.place === undefined).length;
    for (const { uid } of out.toSorted((a, b) => a.start - b.start)) {
      contenders.get(uid)!.place ??= place--;
    }
  }

  function eliminate(busted: Busted[]): void {
    rank(busted.map(({ uid, startChips }) => ({ uid, start: startChips })));
    for (const { uid } of busted) tell.onOut(contenders.get(uid)!);
  }

  // Seats

  const crowd = ({ table }: RunningTable): number => table.players().length;
  const byCrowd = (some: RunningTable[]): RunningTable[] =>
    some.toSorted((a, b) => crowd(a) - crowd(b));

  function reseat(
    { uid, pid, name, chips, bot, style, sitOut, daring }: PokerSeat,
    to: RunningTable,
  ): RunningTable {
    const from = tableOf(uid)!;
    from.table.stand(uid);
    to.table.sit({ uid, pid, name, chips, bot, style, sitOut, daring });
    if (!bot) room.follow(from, to, Number(uid));
    return from;
  }

  function move(player: PokerSeat, to: RunningTable): void {
    const from = reseat(player, to);
    if (began !== undefined) tell.onMoved(contenders.get(player.uid)!, from, to);
  }

  function close(closing: RunningTable, onlookersTo: RunningTable): void {
    tables = tables.filter(other => other !== closing);
    closedTables.push(closing.no);
    closing.table.close();
    room.follow(closing, onlookersTo);
  }

  /** Runs when a hand is over: whoever is in one can't be moved. */
  function arrange(): void {
    const left = play.left();
    if (left === 1) return tellEnd?.();
    if (tables.length > 1 && left <= seats) gather();
    else {
      while (left <= (tables.length - 1) * seats && closeSmallest());
      while (even());
    }
    raiseBlinds();
    changed();
  }

  /** While the smallest table plays it is waited for. */
  function closeSmallest(): boolean {
    const [smallest, ...others] = byCrowd(tables);
    if (smallest.table.hand) return false;
    for (const player of smallest.table.players()) move(player, byCrowd(others)[0]);
    close(smallest, others[0]);
    return true;
  }

  /** One player goes from a crowded table to the emptiest. */
  function even(): boolean {
    const [to] = byCrowd(tables);
    const from = byCrowd(tables.filter(({ table }) => !table.hand)).at(-1);
    if (!from || crowd(from) - crowd(to) < 2) return false;
    move(nextBigBlind(from.table), to);
    return true;
  }

  /** Whoever has to pay next neither gains nor loses by moving. */
  function nextBigBlind({ seats, dealer }: Table): PokerSeat {
    const order = [...seats.slice(dealer + 1), ...seats.slice(0, dealer + 1)];
    return order.filter(player => player !== null)[2];
  }

  /** All tables stop; after the last hand everybody goes to the final table. */
  function gather(): void {
    for (const { table } of tables) table.paused = true;
    if (tables.some(({ table }) => table.hand)) return;
    const before = [...tables];
    const final = open(play.firstTables + 1, FINAL);
    isFinal = true;
    for (const player of shuffle(
      before.flatMap(({ table }) => table.players()),
      rnd,
    )) {
      reseat(player, final);
    }
    for (const each of before) close(each, final);
    if (began !== undefined) tell.onFinal(play.left());
  }

  let computers = 0;
  for (const [i, row] of seated.entries()) {
    const { table } = open(i + 1, isFinal ? FINAL : `Masa ${i + 1}`);
    for (const [seat, entrant] of row.entries()) {
      if (!entrant) continue;
      const { uid, name } = entrant;
      const bot = uid === undefined;
      const id = uid ?? `bot:${++computers}`;
      contenders.set(id, { uid: id, name, bot, dealt: 0, played: 0 });
      table.sit({ uid: id, pid: uid, name, bot, style: rnd(), chips: stack }, seat);
    }
  }
  arrange();
  return play;
}

export type Play = ReturnType<typeof openPlay>;
