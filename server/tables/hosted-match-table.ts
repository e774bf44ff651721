import { whole } from '../../logic/base/input.ts';
import { now } from '../../logic/base/platform.ts';
import type { MatchTableConfig } from '../../logic/match/config.ts';
import type { AnyGame } from '../../logic/match/game.ts';
import { type Hooks, MatchTable } from '../../logic/match/table.ts';
import { ARRIVAL_MS, creditTooLow } from './moving.ts';
import type { Hub } from './namespace.ts';
import type { HostedTable } from './sync-tables.ts';

/**
 * Computer players stay away while a player chooses a friend to invite, but for at most this long.
 */
const SEARCH_MS = 60_000;
const SEARCH_STEP_MS = 6000;

/** A friend who was invited by a player at the table and hasn't replied yet. */
interface InvitedFriend {
  name: string;
  by: number;
  until: number;
}

interface Waiting {
  uid: number;
  name: string;
}

/** A match table that the server hosts, together with the queue of players who wait for a seat. */
export class HostedMatchTable implements HostedTable<MatchTableConfig> {
  cfg: MatchTableConfig;
  table: MatchTable;
  private readonly hub: Hub;
  private readonly hooks: Partial<Hooks>;
  private readonly rules: AnyGame;
  private queue: Waiting[] = [];
  private readonly invited = new Map<number, InvitedFriend>();
  /**
   * Set while a player at the table chooses a friend to invite: when this began, and until when
   * computer players may not join. Reset when a match begins or the last player leaves.
   */
  private friendChoice = { since: 0, until: 0 };
  /** Events of the previous engine table that haven't been sent yet. */
  private unsentEvents: unknown[] = [];

  constructor(hub: Hub, cfg: MatchTableConfig, hooks: Partial<Hooks>, rules: AnyGame) {
    this.cfg = cfg;
    this.hub = hub;
    this.hooks = {
      ...hooks,
      hasQueue: () => this.queue.some(({ uid }) => hub.connected(uid)),
      reservedUntil: () =>
        Math.max(this.friendChoice.until, ...[...this.invited.values()].map(({ until }) => until)),
      receivesUpdates: ({ uid }) => !hub.missesUpdates(this, Number(uid)),
    };
    this.rules = rules;
    this.table = new MatchTable(cfg, this.hooks, rules);
  }

  get id(): string {
    return this.cfg.id;
  }

  get name(): string {
    return this.cfg.name;
  }

  setUp(cfg: MatchTableConfig): void {
    const { round } = this.table;
    this.unsentEvents.push(...this.table.drainEvents());
    this.cfg = cfg;
    this.table = new MatchTable(cfg, this.hooks, this.rules);
    // The player may have a page open that has missed the reset. When it gives up the seat of an
    // earlier match, its round must not be that of a new match, which would be lost unseen.
    this.table.round = round;
  }

  view(player: number): object {
    const queuePos = this.position(player);
    const called = [...this.invited.values()].map(({ name }) => name);
    // While a player chooses a friend to invite, the start of the match is unknown, so clients show
    // no countdown.
    const open = this.table.deadline === this.friendChoice.until;
    return {
      ...this.table.view(player),
      ...(open && { timeLeft: 0 }),
      ...(queuePos && { queuePos }),
      called,
    };
  }

  drainEvents(): unknown[] {
    return [...this.unsentEvents.splice(0), ...this.table.drainEvents()];
  }

  /** Returns the table's row in the table list. */
  listRow(): object {
    const people = this.table.humans().map(({ uid, name }) => ({ uid, name }));
    const { queue: waiting } = this;
    const { tpl } = this.cfg;
    const { phase } = this.table;
    const summary = this.table.summary();
    const taken = Math.min(summary.seats, summary.taken + this.invited.size);
    return { ...summary, taken, people, waiting, queue: waiting.length, phase, tpl };
  }

  /**
   * Returns whether the player can sit down now. Some free seats may be reserved for invited
   * friends.
   */
  hasSeatFor(player = 0): boolean {
    if (this.table.phase === 'playing') return false;
    const empty = this.table.seats.filter(seat => !seat).length;
    return empty > (this.invited.has(player) ? 0 : this.invited.size);
  }

  /** Returns whether another player would have to wait for a seat. */
  isBusy(): boolean {
    return this.table.phase !== 'waiting' || !this.hasSeatFor() || this.queue.length > 0;
  }

  /** Returns whether any human player has a seat or waits for one. */
  isNeeded(): boolean {
    return this.table.humans().length > 0 || this.queue.length > 0;
  }

  /**
   * Returns whether the table is unused. A table that still shows the result of a match counts as
   * used.
   */
  empty(): boolean {
    return this.table.phase === 'waiting' && !this.isNeeded();
  }

  /** Throws an error message for the player if they can't pay the stake. */
  checkCredit(player: number): void {
    if (!this.canPay(player)) throw creditTooLow(this.table.cfg.stake);
  }

  sit(uid: number, seat?: unknown): void {
    this.table.sit({ uid, pid: uid, name: this.nameOf(uid) }, whole(seat));
    this.cancelReservation(uid);
  }

  /**
   * Reserves a seat for an invited friend for `ms` milliseconds. `by` is the player who sent the
   * invitation.
   */
  reserveSeat(by: number, friend: number, ms: number): void {
    if (this.table.phase === 'playing' || this.table.seatOf(friend) >= 0) return;
    const reservation = { name: this.nameOf(friend), by, until: now() + ms };
    this.invited.set(friend, reservation);
    setTimeout(
      () => this.invited.get(friend) === reservation && this.cancelReservation(friend),
      ms,
    ).unref();
    this.table.reschedule();
  }

  /**
   * Keeps computer players away while a player chooses a friend to invite. Call this repeatedly
   * during that time.
   */
  keepBotsAway(): void {
    const at = now();
    const since = this.friendChoice.since || at;
    if (this.table.phase !== 'waiting' || at > since + SEARCH_MS) return;
    this.friendChoice = { since, until: at + SEARCH_STEP_MS };
    this.table.reschedule();
  }

  /** Cancels the seat reserved for a friend who declined, didn't reply, or has sat down. */
  cancelReservation(friend: number): void {
    if (this.invited.delete(friend)) this.table.reschedule();
  }

  /**
   * Seats a player who accepted a friend's invitation, or adds them to the queue if no seat is
   * free.
   */
  seatOrEnqueue(player: number): void {
    if (!this.hasSeatFor(player)) this.enqueue(player);
    else {
      this.sit(player);
      // Makes the match wait until a page of the player shows this table, which takes a while on a
      // slow connection. Another open page of the game doesn't count.
      this.table.expect(player, ARRIVAL_MS);
    }
  }

  /** Marks the player as absent: disconnected, or looking at another table. */
  markAway(player: number, silentMs?: number): void {
    this.table.away(player, silentMs);
  }

  /** Makes the match wait for a seated player whose page hasn't loaded yet. */
  awaitArrival(player: number): void {
    if (!this.hub.connected(player)) this.table.expect(player, ARRIVAL_MS);
  }

  /** Returns the player's position in the queue, starting at 1; 0 if the player isn't in it. */
  position(player: number): number {
    return this.queue.findIndex(({ uid }) => uid === player) + 1;
  }

  enqueue(uid: number): number {
    if (!this.position(uid)) {
      this.queue.push({ uid, name: this.nameOf(uid) });
      this.table.reschedule();
    }
    return this.position(uid);
  }

  unqueue(player: number): void {
    if (!this.position(player)) return;
    this.queue = this.queue.filter(({ uid }) => uid !== player);
    this.table.reschedule();
  }

  /** Clears the queue and cancels the seats reserved for invited friends. */
  clearQueue(): void {
    this.queue = [];
    this.invited.clear();
  }

  /**
   * Updates the reservations and gives free seats to players in the queue. Call this after each
   * change. `seated` returns the table at which a player sits.
   */
  fillSeats(seated: (player: number) => unknown): void {
    if (this.table.phase !== 'waiting' || this.table.humans().length === 0) {
      this.friendChoice = { since: 0, until: 0 };
    }
    for (const [friend, { by }] of this.invited) {
      if (this.table.seatOf(by) < 0) this.cancelReservation(friend);
    }
    for (const { uid } of this.table.phase === 'waiting' ? this.table.humans() : []) {
      // A player who also has a seat at a tournament table leaves this table before the next match
      // takes a stake.
      if (seated(Number(uid)) !== this) void this.table.stand(uid);
    }
    for (let next = this.next(); next; next = this.next()) this.seat(next, seated);
    // After everybody has left, the table is reset, so that newcomers don't see the previous match.
    if (this.table.match && this.empty()) this.setUp(this.cfg);
  }

  /**
   * Returns the waiting player who gets the next free seat. Friends of the seated players come
   * first.
   */
  private next(): Waiting | undefined {
    const here = this.queue.filter(({ uid }) => this.hub.connected(uid) && this.hasSeatFor(uid));
    if (here.length < 2) return here[0];
    const { players } = this.hub.services;
    const at = this.table.humans().map(({ uid }) => players.mutualFriends(Number(uid)));
    return here.find(({ uid }) => at.some(friends => friends.has(uid))) ?? here[0];
  }

  private seat({ uid }: Waiting, seated: (player: number) => unknown): void {
    this.unqueue(uid);
    if (seated(uid)) return;
    if (this.canPay(uid)) {
      this.sit(uid);
      this.hub.send(uid, 'seated', { id: this.id, fromQueue: true });
    } else {
      const text = 'S-a eliberat un loc, dar nu ai destul credit pentru miză.';
      this.hub.send(uid, 'queueMsg', { text });
    }
  }

  private nameOf(player: number): string {
    return this.hub.services.players.profile(player).name;
  }

  private canPay(player: number): boolean {
    return this.hub.services.players.profile(player).credit >= this.table.cfg.stake;
  }
}
