import { tableConfig } from '../../logic/match/config.ts';
import type { AnyGame } from '../../logic/match/game.ts';
import { isHuman, stakeholder } from '../../logic/match/seats.ts';
import { type Hooks, MatchTable, type Result } from '../../logic/match/table.ts';
import type { Part } from '../../logic/tourneys/bracket.ts';
import { openInterrupted } from './interrupted.ts';
import type { MatchTables } from './match-tables.ts';
import { ARRIVAL_MS } from './moving.ts';
import type { Room, SeatedTable } from './space.ts';

/** Somebody who plays a tournament: a person, there or not, or a computer without an id. */
interface Entrant {
  uid?: number;
  name: string;
}

export interface TourneyMatch {
  /** By it pages find the table; unlike any of the game's own. */
  id: string;
  name: string;
  /** By seat. */
  entrants: Entrant[];
  turnMs?: number;
  clockMin?: number;
  points?: number;
  /** Whether the person has come through the match; asked when the seat is free again. */
  goesOn?(uid: number): boolean;
  /** The person gave up the seat for good; when that ends the match, before it is told. */
  onLeave?(uid: number): void;
  /**
   * The match is over. Its table shows the result until it is closed, which frees the players.
   * Answers the seats that go on to a next round.
   */
  onEnd(result: Result<unknown>): number[] | undefined;
}

export interface RunningMatch {
  partOf(uid: number): Part;
  /** Whether there is anything to look at; until then players only wait for each other. */
  hasBegun(): boolean;
  /** Whether anybody looks on, or plays. */
  isWatched(): boolean;
  /** The tournament is decided: a stop of the server gives no fee back any more. */
  paid(): void;
  close(): Promise<void>;
}

/** Opens the table at once: without stakes, in no list, and with a seat for whoever is on the way. */
export type TourneyDoor = (match: TourneyMatch) => RunningMatch;

export type TourneyTable = SeatedTable &
  Pick<RunningMatch, 'partOf'> & {
    table: MatchTable;
    paid: boolean;
    /** The player has no page here. Whoever misses the start of the match is out, as if beaten. */
    gone(player: number, silentMs?: number): void;
  };

/** So long a player may be away in all before the match begins. */
const MOST_AWAY_MS = ARRIVAL_MS + 15_000;

function openTourneyTable(
  room: Room,
  match: TourneyMatch,
  rules: AnyGame,
  machine: Partial<Hooks>,
  missed: Map<number, number>,
): TourneyTable {
  const { entrants, goesOn, onEnd, onLeave, ...own } = match;
  const usual = tableConfig(room.name, room.services.settings.all()[room.name], {}, 1);
  const seats = entrants.length;
  const table = new MatchTable(
    // Whoever leaves before the first move is replaced like later ones.
    { ...usual, ...own, seats, stake: 0, rake: 0, bots: true, botWaitMs: 0, tourney: true },
    {
      ...machine,
      onChange: () => room.changed(place),
      onLeave({ uid }) {
        const player = Number(uid);
        if (table.round === 0 && !room.connected(player)) {
          missed.set(player, Date.now() + ARRIVAL_MS);
        }
        room.send(player, 'left', { tourney: true, through: goesOn?.(player) });
        onLeave?.(player);
      },
      onEnd({ result, seats }) {
        for (const seat of seats) if (isHuman(seat) && seat.left) onLeave?.(Number(seat.uid));
        if (result) result.through = onEnd(result);
      },
    },
    rules,
  );
  const place: TourneyTable = {
    id: match.id,
    name: match.name,
    table,
    view: player => table.view(player),
    drainEvents: () => table.drainEvents(),
    paid: false,
    gone(player, silentMs) {
      const seat = table.seats[table.seatOf(player)];
      if (table.phase !== 'waiting') table.away(player, silentMs);
      else if (isHuman(seat) && !seat.awaited) {
        table.expect(player, Math.min(ARRIVAL_MS, MOST_AWAY_MS - (seat.heldUp ?? 0)));
      }
    },
    partOf(uid) {
      // Whoever has moved has played, though a computer has the place by now.
      const seat = table.seats.map(stakeholder).find(player => player?.uid === uid);
      if (!seat) return 'absent';
      if (seat.idle === false) return 'played';
      return seat.idle || seat.awaited || seat.left ? 'absent' : 'ready';
    },
  };
  for (const [seat, { uid, name }] of entrants.entries()) {
    if (uid === undefined) table.seats[seat] = { bot: true, name, staked: 0 };
  }
  for (const [seat, { uid, name }] of entrants.entries()) {
    if (uid !== undefined) table.sit({ uid, pid: uid, name }, seat);
  }
  // Computers alone begin, too.
  table.lookRound();
  return place;
}

/** The tables that tournaments have open in a match game, whose own tables are `tables`. */
export function openTourneys(
  room: Room,
  rules: AnyGame,
  machine: Partial<Hooks>,
  tables: MatchTables,
) {
  const { facts, push, settings } = room.services;
  const places = new Set<TourneyTable>();
  /** Whose table closed before the match and before they were there, and until when they may come. */
  const missed = new Map<number, number>();
  const entered = openInterrupted(facts, `playing-turneu-${room.name}`);
  let closing = false;
  const note = (): void => {
    // Whose match a stop of the server ends hears of it afterwards.
    if (closing) return;
    const open = [...places].filter(({ paid }) => !paid);
    entered.note(open.flatMap(({ table }) => table.humans().map(({ uid }) => uid)));
  };

  const open: TourneyDoor = match => {
    const tourney = openTourneyTable(room, match, rules, machine, missed);
    places.add(tourney);
    note();
    for (const { uid } of match.entrants) {
      if (uid === undefined) continue;
      tables.unqueue(uid);
      const held = tables.seatedAt(uid)?.table;
      // Nobody is taken out of a match: the player decides which to lose.
      const plays = held?.phase === 'playing';
      if (!plays) void held?.stand(uid);
      if (plays || !room.connected(uid)) tourney.gone(uid);
      room.send(uid, 'seated', { id: tourney.id, waitMs: ARRIVAL_MS });
      const name = settings.gameName(room.name) ?? room.name;
      push.tell(uid, 'tourney', [name], { game: room.name, table: tourney.id });
    }
    return {
      partOf: tourney.partOf,
      hasBegun: () => tourney.table.phase !== 'waiting',
      isWatched: () => room.isWatched(tourney),
      paid() {
        tourney.paid = true;
        note();
      },
      async close() {
        await tourney.table.close();
        places.delete(tourney);
        note();
      },
    };
  };
  return {
    open,
    all: () => [...places],
    /** Whether the player comes to a table that has just closed; told once. */
    cameLate(player: number): boolean {
      const until = missed.get(player) ?? 0;
      missed.delete(player);
      return Date.now() < until;
    },
    /** Whether a stop of the server ended a match of the player, who has the fee back. */
    wasStopped: entered.take,
    async close(): Promise<void> {
      closing = true;
      await Promise.all([...places].map(({ table }) => table.close()));
    },
  };
}
