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
  /** By seat. At least one person: matches between computers are for the tournament to decide. */
  entrants: Entrant[];
  turnMs?: number;
  clockMin?: number;
  points?: number;
  /** The person gave up the seat for good; when that ends the match, before it is told. */
  onLeave?(uid: number): void;
  /** The match is over. Its table shows the result until it is closed, which frees the players. */
  onEnd(result: Result<unknown>): void;
}

/** Opens the table at once: without stakes, in no list, and with a seat for who is not there. */
export type TourneyDoor = (match: TourneyMatch) => { close(): Promise<void> };

export type TourneyTable = SeatedTable & { table: MatchTable };

const AWAY_MS = 8000;

/** Nobody waits long for an empty chair: only the first turn there gets its whole time. */
function withoutWaiting(rules: AnyGame, isAway: (seat: number) => boolean): AnyGame {
  const awaited = new Set<number>();
  return {
    ...rules,
    turnMs(g, cfg) {
      const ms = rules.turnMs?.(g, cfg) ?? cfg.turnMs ?? AWAY_MS;
      const seat = rules.current(g);
      if (!isAway(seat)) awaited.delete(seat);
      else if (awaited.has(seat)) return Math.min(ms, AWAY_MS);
      else awaited.add(seat);
      return ms;
    },
  };
}

export function openTourneyTable(
  room: Room,
  match: TourneyMatch,
  rules: AnyGame,
  machine: Partial<Hooks>,
): TourneyTable {
  const { entrants, onEnd, onLeave, ...own } = match;
  const usual = tableConfig(room.name, room.services.settings.all()[room.name], {}, 1);
  const seats = entrants.length;
  const isAway = (seat: number): boolean => {
    const uid = entrants[seat]?.uid;
    return uid !== undefined && !room.connected(uid);
  };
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
        if (result) onEnd(result);
      },
    },
    // Where players have a clock of their own, it runs out by itself.
    match.clockMin ? rules : withoutWaiting(rules, isAway),
  );
  const place: TourneyTable = {
    id: match.id,
    name: match.name,
    table,
    view: player => table.view(player),
    drainEvents: () => table.drainEvents(),
  };
  for (const { uid, name } of entrants) {
    table.sit(uid === undefined ? { uid: '', name, bot: true } : { uid, pid: uid, name });
  }
  return place;
}
