import { tableConfig } from '../../logic/match/config.ts';
import type { AnyGame } from '../../logic/match/game.ts';
import { isHuman } from '../../logic/match/seats.ts';
import { type Hooks, MatchTable, type Result } from '../../logic/match/table.ts';
import type { Room, SeatedTable } from './space.ts';

/** Somebody who plays a tournament: a person, there or not, or a computer without an id. */
export interface Entrant {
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
  /** The person gave up the seat for good; when that ends the match, before it is told. */
  onLeave?(uid: number): void;
  /**
   * The match is over. Its table shows the result until it is closed, which frees the players.
   * Answers the seats that go on to a next round.
   */
  onEnd(result: Result<unknown>): number[] | undefined;
}

/** What somebody did at a table: moved, was there without a turn, or let all turns pass. */
export type Part = 'played' | 'ready' | 'absent';

export interface RunningMatch {
  partOf(uid: number): Part;
  /** Whether anybody looks on, or plays. */
  isWatched(): boolean;
  close(): Promise<void>;
}

/** Opens the table at once: without stakes, in no list, and with a seat for whoever is on the way. */
export type TourneyDoor = (match: TourneyMatch) => RunningMatch;

export type TourneyTable = SeatedTable & Pick<RunningMatch, 'partOf'> & { table: MatchTable };

export function openTourneyTable(
  room: Room,
  match: TourneyMatch,
  rules: AnyGame,
  machine: Partial<Hooks>,
): TourneyTable {
  const { entrants, onEnd, onLeave, ...own } = match;
  const usual = tableConfig(room.name, room.services.settings.all()[room.name], {}, 1);
  const seats = entrants.length;
  const table = new MatchTable(
    // Whoever leaves before the first move is replaced like later ones.
    { ...usual, ...own, seats, stake: 0, rake: 0, bots: true, botWaitMs: 0, tourney: true },
    {
      ...machine,
      onChange: () => room.changed(place),
      onLeave({ uid }) {
        room.send(Number(uid), 'left', { tourney: true });
        onLeave?.(Number(uid));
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
    partOf(uid) {
      const seat = table.seats[table.seatOf(uid)];
      if (!isHuman(seat)) return 'absent';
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
