import { now } from '../../logic/base/platform.ts';
import { tableConfig } from '../../logic/match/config.ts';
import type { AnyGame } from '../../logic/match/game.ts';
import { isHuman, stakeholder } from '../../logic/match/seats.ts';
import { type Hooks, MatchTable, type Result } from '../../logic/match/table.ts';
import type { Activity } from '../../logic/tourneys/bracket.ts';
import { openInterrupted } from './interrupted.ts';
import type { MatchTables } from './match-tables.ts';
import { ARRIVAL_MS } from './moving.ts';
import type { Hub, SeatedTable } from './namespace.ts';

/** A participant in a tournament match. Computer players have no `uid`. */
interface Entrant {
  uid?: number;
  name: string;
}

export interface TourneyMatch {
  /**
   * Clients find the table by this id. It must differ from the ids of the game's regular tables.
   */
  id: string;
  name: string;
  /** The participants, in the order of their seats. */
  entrants: Entrant[];
  turnMs?: number;
  clockMin?: number;
  points?: number;
  /**
   * Returns whether the player advances to the next round. Called when the player's seat is freed.
   */
  advances?(uid: number): boolean;
  /**
   * Called when a player has given up or lost the seat. If this ends the match, it is called before
   * `onEnd`.
   */
  onLeave?(uid: number): void;
  /**
   * Called when the match is over; returns the seats that advance to the next round. The table
   * shows the result until it is closed; only then do the players lose their seats.
   */
  onEnd(result: Result<unknown>): number[] | undefined;
}

export interface RunningMatch {
  partOf(uid: number): Activity;
  /** Returns whether the match has started; before that, the players only wait for each other. */
  hasBegun(): boolean;
  /** Returns whether any player or spectator has the table open. */
  isWatched(): boolean;
  /**
   * Call this when the prizes have been paid. If the server stops after that, it doesn't refund the
   * entry fees, so the players must not get a message about a refund.
   */
  paid(): void;
  close(): Promise<void>;
}

/**
 * Opens a table for a tournament match. It has no stake, isn't listed, and keeps a seat for every
 * participant, connected or not.
 */
export type OpenTourneyTable = (match: TourneyMatch) => RunningMatch;

export type TourneyTable = SeatedTable &
  Pick<RunningMatch, 'partOf'> & {
    table: MatchTable;
    paid: boolean;
    /** Marks the player as absent. A player who misses the start of the match is eliminated. */
    markAway(player: number, silentMs?: number): void;
  };

/** A player who is away for more than this time in total before the match starts loses the seat. */
const MAX_AWAY_MS = ARRIVAL_MS + 15_000;

function openTourneyTable(
  hub: Hub,
  match: TourneyMatch,
  rules: AnyGame,
  machine: Partial<Hooks>,
  missed: Map<number, number>,
): TourneyTable {
  const { entrants, advances, onEnd, onLeave, ...own } = match;
  const usual = tableConfig(hub.name, hub.services.settings.all()[hub.name], {}, 1);
  const seats = entrants.length;
  const table = new MatchTable(
    // With `bots` and `botWaitMs`, a computer player replaces a participant who leaves, even before
    // the match starts.
    { ...usual, ...own, seats, stake: 0, rake: 0, bots: true, botWaitMs: 0, tourney: true },
    {
      ...machine,
      onChange: () => hub.changed(hosted),
      onLeave({ uid }) {
        const player = Number(uid);
        if (table.round === 0 && !hub.connected(player)) {
          missed.set(player, now() + ARRIVAL_MS);
        }
        hub.send(player, 'left', { tourney: true, through: advances?.(player) });
        onLeave?.(player);
      },
      onEnd({ result, seats }) {
        for (const seat of seats) if (isHuman(seat) && seat.left) onLeave?.(Number(seat.uid));
        if (result) result.through = onEnd(result);
      },
    },
    rules,
  );
  const hosted: TourneyTable = {
    id: match.id,
    name: match.name,
    table,
    view: player => table.view(player),
    drainEvents: () => table.drainEvents(),
    paid: false,
    markAway(player, silentMs) {
      const seat = table.seats[table.seatOf(player)];
      if (table.phase !== 'waiting') table.away(player, silentMs);
      else if (isHuman(seat) && !seat.absence) {
        table.expect(player, Math.min(ARRIVAL_MS, MAX_AWAY_MS - (seat.delayedOthersMs ?? 0)));
      }
    },
    partOf(uid) {
      // A player who made a move counts as `played`, even if a computer player has taken over the
      // seat.
      const seat = table.seats.map(stakeholder).find(player => player?.uid === uid);
      if (!seat) return 'absent';
      if (seat.hasActed) return 'played';
      return seat.missedTurns > 0 || seat.absence || seat.left ? 'absent' : 'ready';
    },
  };
  for (const [seat, { uid, name }] of entrants.entries()) {
    if (uid === undefined) table.seats[seat] = { bot: true, name, staked: 0 };
  }
  for (const [seat, { uid, name }] of entrants.entries()) {
    if (uid !== undefined) table.sit({ uid, pid: uid, name }, seat);
  }
  // Starts the match even if all participants are computer players.
  table.reschedule();
  return hosted;
}

/** Manages the tournament tables of a match game. `tables` are its regular tables. */
export function openTourneys(
  hub: Hub,
  rules: AnyGame,
  machine: Partial<Hooks>,
  tables: MatchTables,
) {
  const { keyValues, push, settings } = hub.services;
  const hostedTables = new Set<TourneyTable>();
  /**
   * Players who lost their seat because they weren't connected when their match should start. A
   * player who returns before the saved time is sent to the tournament's lobby.
   */
  const missed = new Map<number, number>();
  const interrupted = openInterrupted(keyValues, `playing-turneu-${hub.name}`);
  let closing = false;
  const savePlayers = (): void => {
    // While the server shuts down, the saved list of players stays as it is, because it says who
    // has to be informed after the restart.
    if (closing) return;
    const open = [...hostedTables].filter(({ paid }) => !paid);
    interrupted.savePlayers(open.flatMap(({ table }) => table.humans().map(({ uid }) => uid)));
  };

  const open: OpenTourneyTable = match => {
    const tourney = openTourneyTable(hub, match, rules, machine, missed);
    hostedTables.add(tourney);
    savePlayers();
    for (const { uid } of match.entrants) {
      if (uid === undefined) continue;
      tables.unqueue(uid);
      const held = tables.seatedAt(uid)?.table;
      // A player in a running match stays there, and decides whether to give it up for the
      // tournament.
      const plays = held?.phase === 'playing';
      if (!plays) void held?.stand(uid);
      if (plays || !hub.connected(uid)) tourney.markAway(uid);
      hub.send(uid, 'seated', { id: tourney.id, waitMs: ARRIVAL_MS });
      const name = settings.gameName(hub.name) ?? hub.name;
      push.notify(uid, 'tourney', [name], { game: hub.name, table: tourney.id });
    }
    return {
      partOf: tourney.partOf,
      hasBegun: () => tourney.table.phase !== 'waiting',
      isWatched: () => hub.isWatched(tourney),
      paid() {
        tourney.paid = true;
        savePlayers();
      },
      async close() {
        await tourney.table.close();
        hostedTables.delete(tourney);
        savePlayers();
      },
    };
  };
  return {
    open,
    all: () => [...hostedTables],
    /**
     * Returns whether the player has just missed the start of a tournament match; true only the
     * first time.
     */
    missedStart(player: number): boolean {
      const until = missed.get(player) ?? 0;
      missed.delete(player);
      return now() < until;
    },
    /**
     * Returns whether a server stop ended the player's tournament match, whose entry fee was
     * refunded; true only the first time.
     */
    wasStopped: interrupted.wasInterrupted,
    async close(): Promise<void> {
      closing = true;
      await Promise.all([...hostedTables].map(({ table }) => table.close()));
    },
  };
}
