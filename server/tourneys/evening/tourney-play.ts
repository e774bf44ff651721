import { shuffle } from '../../../logic/base/chance.ts';
import { tableRules } from '../../../logic/poker/config.ts';
import type { Busted, HandSummary, PokerSeat, Uid } from '../../../logic/poker/records.ts';
import { Table } from '../../../logic/poker/table.ts';
import type { Entrant } from '../../../logic/tourneys/bracket.ts';
import { blindsOf, type Rules } from '../../../logic/tourneys/evening.ts';
import { MINUTE } from '../../../logic/tourneys/schedule.ts';
import type { Hub, LiveTable } from '../../tables/namespace.ts';
import { stopwatch } from '../stopwatch.ts';
import { stripOf } from './view.ts';

// A poker tournament from the first hand to the last remaining player. The blinds rise, players are
// moved to balance the tables, and tables close one by one until only the final table is left.

/** The first hand waits this long for players who haven't arrived yet. */
const GATHERING_MS = 45_000;
const FINAL = 'MASA FINALĂ';

interface Contender {
  uid: Uid;
  name: string;
  bot: boolean;
  /** The final rank; undefined while the player is still in the tournament. */
  place?: number;
  prize?: number;
  dealt: number;
  /** Number of dealt hands in which the player bet more than the blind. */
  played: number;
}

export interface RunningTable extends LiveTable {
  id: string;
  no: number;
  name: string;
  table: Table;
  /** The blind level of the current hand. It changes only between hands. */
  level: number;
}

interface Options {
  hub: Hub;
  rules: Rules;
  /** The entrants by table and seat; null is a free seat. */
  seated: (Entrant | null)[][];
  onOut(player: Contender): void;
  onMoved(player: Contender, from: RunningTable, to: RunningTable): void;
  onFinal(players: number): void;
  /**
   * Called when the champion is known. Returns a function that announces the result, to be called
   * after the last hand has been shown.
   */
  onWon(): () => void;
  changed(): void;
}

export function openPlay({ hub, rules, seated, changed, ...callbacks }: Options) {
  const { rnd, settings } = hub.services;
  const now = stopwatch(hub.services.now);
  const { seats, stack } = rules;
  const levelMs = rules.levelMin * MINUTE;
  const startBy = now() + GATHERING_MS;
  const contenders = new Map<Uid, Contender>();
  const present = new Set<number>();
  const closedTables: number[] = [];
  let tables: RunningTable[] = [];
  let isFinal = seated.length === 1;
  /** The time of the first hand. Until then, all tables are paused. */
  let began: number | undefined;
  let announceResult: (() => void) | undefined;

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

    /** Records that the player has arrived at the table. */
    attend: (player: number): void => void present.add(player),
    gone: (player: number): void => void present.delete(player),
    act: (player: number, action: unknown, amount: unknown, turn: unknown) =>
      void tableOf(player)?.table.act(player, action, amount, turn),
    /**
     * Called every second. Starts the first hand when all human players have arrived or the waiting
     * time is over, and raises the blinds.
     */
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
      // Players who haven't arrived sit out, so that the others needn't wait for them.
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
        onChange: () => hub.changed(running),
        onHandEnd(table, summary) {
          count(table, summary);
          if (tables.length === 1) decide(summary);
        },
        onBust: eliminate,
        onCleared: balanceTables,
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

  /**
   * Counts the hands that each player was dealt and played. Only bets above the blind count as
   * playing, because the blind is paid automatically.
   */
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

  /**
   * Ranks the last players and pays the prizes as soon as one player has all chips. The result is
   * announced only after the last hand has been shown.
   */
  function decide({ players }: HandSummary): void {
    const [first, ...others] = players.toSorted((a, b) => b.chips - a.chips);
    if (play.left() > players.length || others.some(({ chips }) => chips > 0)) return;
    rank(others);
    contenders.get(first.uid)!.place = 1;
    announceResult = callbacks.onWon();
  }

  /**
   * Assigns the final ranks. If several players lose their last chips in the same hand, those who
   * began the hand with more chips are ranked higher.
   */
  function rank(out: { uid: Uid; start: number }[]): void {
    let place = [...contenders.values()].filter(player => player.place === undefined).length;
    for (const { uid } of out.toSorted((a, b) => a.start - b.start)) {
      contenders.get(uid)!.place ??= place--;
    }
  }

  function eliminate(busted: Busted[]): void {
    rank(busted.map(({ uid, startChips }) => ({ uid, start: startChips })));
    for (const { uid } of busted) callbacks.onOut(contenders.get(uid)!);
  }

  // Seats

  const playerCount = ({ table }: RunningTable): number => table.players().length;
  const byPlayerCount = (some: RunningTable[]): RunningTable[] =>
    some.toSorted((a, b) => playerCount(a) - playerCount(b));

  function reseat(
    { uid, pid, name, chips, bot, style, sitOut, daring }: PokerSeat,
    to: RunningTable,
  ): RunningTable {
    const from = tableOf(uid)!;
    from.table.stand(uid);
    to.table.sit({ uid, pid, name, chips, bot, style, sitOut, daring });
    if (!bot) hub.switchPages(from, to, Number(uid));
    return from;
  }

  function move(player: PokerSeat, to: RunningTable): void {
    const from = reseat(player, to);
    if (began !== undefined) callbacks.onMoved(contenders.get(player.uid)!, from, to);
  }

  function close(closing: RunningTable, onlookersTo: RunningTable): void {
    tables = tables.filter(other => other !== closing);
    closedTables.push(closing.no);
    closing.table.close();
    hub.switchPages(closing, onlookersTo);
  }

  /**
   * Balances, closes and merges tables. Runs after each hand, because players can't be moved during
   * one.
   */
  function balanceTables(): void {
    const left = play.left();
    if (left === 1) return announceResult?.();
    if (tables.length > 1 && left <= seats) gather();
    else {
      while (left <= (tables.length - 1) * seats && closeSmallest());
      while (movePlayer());
    }
    raiseBlinds();
    changed();
  }

  /**
   * Closes the smallest table and moves its players to the others. Returns false if it must first
   * finish a hand.
   */
  function closeSmallest(): boolean {
    const [smallest, ...others] = byPlayerCount(tables);
    if (smallest.table.hand) return false;
    for (const player of smallest.table.players()) move(player, byPlayerCount(others)[0]);
    close(smallest, others[0]);
    return true;
  }

  /**
   * Moves one player to the table with the fewest players, from the fullest table that isn't
   * playing a hand. Returns false if no move is needed or possible.
   */
  function movePlayer(): boolean {
    const [to] = byPlayerCount(tables);
    const from = byPlayerCount(tables.filter(({ table }) => !table.hand)).at(-1);
    if (!from || playerCount(from) - playerCount(to) < 2) return false;
    move(nextBigBlind(from.table), to);
    return true;
  }

  /**
   * Returns the player who pays the next big blind. This is the fairest choice of the player to
   * move to another table, because the move brings neither an advantage nor a disadvantage.
   */
  function nextBigBlind({ seats, dealer }: Table): PokerSeat {
    const order = [...seats.slice(dealer + 1), ...seats.slice(0, dealer + 1)];
    return order.filter(player => player !== null)[2];
  }

  /**
   * Pauses all tables and, once no hand is running any more, moves everybody to the final table.
   */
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
    if (began !== undefined) callbacks.onFinal(play.left());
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
  balanceTables();
  return play;
}

export type Play = ReturnType<typeof openPlay>;
