import { whole } from '../../logic/base/input.ts';
import type { MatchTableConfig } from '../../logic/match/config.ts';
import type { AnyGame } from '../../logic/match/game.ts';
import { type Hooks, MatchTable } from '../../logic/match/table.ts';
import type { Place } from './keeper.ts';
import { ARRIVAL_MS, tooPoor } from './moving.ts';
import type { Room } from './space.ts';

/** Whoever looks for a friend to call has that long before computers sit down. */
const SEARCH_MS = 60_000;
const SEARCH_STEP_MS = 6000;

/** A friend whom somebody at the table has called, and who has not answered yet. */
interface Called {
  name: string;
  by: number;
  until: number;
}

interface Waiting {
  uid: number;
  name: string;
}

/** A match table of the game server with the people who wait for a seat at it. */
export class MatchPlace implements Place<MatchTableConfig> {
  cfg: MatchTableConfig;
  table: MatchTable;
  private readonly room: Room;
  private readonly hooks: Partial<Hooks>;
  private readonly rules: AnyGame;
  private queue: Waiting[] = [];
  private readonly called = new Map<number, Called>();
  /** Somebody looks for a friend to call; since when, counts until the next match. */
  private search = { since: 0, until: 0 };
  /** What the table before this one has still to tell. */
  private leftOver: unknown[] = [];

  constructor(room: Room, cfg: MatchTableConfig, hooks: Partial<Hooks>, rules: AnyGame) {
    this.cfg = cfg;
    this.room = room;
    this.hooks = {
      ...hooks,
      isWanted: () => this.queue.some(({ uid }) => room.connected(uid)),
      heldUntil: () =>
        Math.max(this.search.until, ...[...this.called.values()].map(({ until }) => until)),
      sees: ({ uid }) => !room.stuck(this, Number(uid)),
      // A match that somebody broke off tells nothing of the other.
      mayStay: ({ idle }) => !idle || this.table.result?.reason === 'forfeit',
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
    this.leftOver.push(...this.table.drainEvents());
    this.cfg = cfg;
    this.table = new MatchTable(cfg, this.hooks, this.rules);
  }

  view(player: number): object {
    const queuePos = this.position(player);
    const called = [...this.called.values()].map(({ name }) => name);
    // Nobody knows how long somebody will look for a friend.
    const open = this.table.deadline === this.search.until;
    return {
      ...this.table.view(player),
      ...(open && { timeLeft: 0 }),
      ...(queuePos && { queuePos }),
      called,
    };
  }

  drainEvents(): unknown[] {
    return [...this.leftOver.splice(0), ...this.table.drainEvents()];
  }

  /** The table's line in the list. */
  line(): object {
    const people = this.table.humans().map(({ uid, name }) => ({ uid, name }));
    const { queue: waiting } = this;
    const { tpl } = this.cfg;
    const { phase } = this.table;
    const summary = this.table.summary();
    const taken = Math.min(summary.seats, summary.taken + this.called.size);
    return { ...summary, taken, people, waiting, queue: waiting.length, phase, tpl };
  }

  /** Whether the player may sit down now: called friends find a free seat before others. */
  free(player = 0): boolean {
    if (this.table.phase === 'playing') return false;
    const empty = this.table.seats.filter(seat => !seat).length;
    return empty > (this.called.has(player) ? 0 : this.called.size);
  }

  /** Whoever comes now has to wait. */
  busy(): boolean {
    return this.table.phase !== 'waiting' || !this.free() || this.queue.length > 0;
  }

  /** Somebody has a seat, or waits for one. */
  needed(): boolean {
    return this.table.humans().length > 0 || this.queue.length > 0;
  }

  /** A finished match stays on the screens until its pause ends. */
  empty(): boolean {
    return this.table.phase === 'waiting' && !this.needed();
  }

  /** Throws the sentence for a player who cannot pay the stake. */
  admit(player: number): void {
    if (!this.canPay(player)) throw tooPoor(this.table.cfg.stake);
  }

  sit(uid: number, seat?: unknown): void {
    this.table.sit({ uid, pid: uid, name: this.nameOf(uid) }, whole(seat));
    this.decline(uid);
  }

  /** A friend is called by somebody at the table: so long a seat is kept. */
  call(by: number, friend: number, ms: number): void {
    if (this.table.phase === 'playing' || this.table.seatOf(friend) >= 0) return;
    const call = { name: this.nameOf(friend), by, until: Date.now() + ms };
    this.called.set(friend, call);
    setTimeout(() => this.called.get(friend) === call && this.decline(friend), ms).unref();
    this.table.lookRound();
  }

  /** Call it again and again while somebody at the table looks for a friend to call. */
  look(): void {
    const now = Date.now();
    const since = this.search.since || now;
    if (this.table.phase !== 'waiting' || now > since + SEARCH_MS) return;
    this.search = { since, until: now + SEARCH_STEP_MS };
    this.table.lookRound();
  }

  /** The friend does not come, does not say, or is here. */
  decline(friend: number): void {
    if (this.called.delete(friend)) this.table.lookRound();
  }

  /** The player comes, called by a friend at the table. */
  welcome(player: number): void {
    if (!this.free(player)) this.enqueue(player);
    else {
      this.sit(player);
      // Also with a page open here: on a slow line it shows the table only after a while.
      this.table.expect(player, ARRIVAL_MS);
    }
  }

  /** The player has no page here, or looks at another table. */
  gone(player: number, silentMs?: number): void {
    this.table.away(player, silentMs);
  }

  /** The player has a seat, and perhaps no page yet. */
  awaitArrival(player: number): void {
    if (!this.room.connected(player)) this.table.expect(player, ARRIVAL_MS);
  }

  /** The place on the waiting list, from 1; 0 for whoever is not on it. */
  position(player: number): number {
    return this.queue.findIndex(({ uid }) => uid === player) + 1;
  }

  enqueue(uid: number): number {
    if (!this.position(uid)) {
      this.queue.push({ uid, name: this.nameOf(uid) });
      this.table.lookRound();
    }
    return this.position(uid);
  }

  unqueue(player: number): void {
    if (!this.position(player)) return;
    this.queue = this.queue.filter(({ uid }) => uid !== player);
    this.table.lookRound();
  }

  /** Nobody waits any more, nor is waited for. */
  forget(): void {
    this.queue = [];
    this.called.clear();
  }

  /** After each change: seats who waits. `seated` tells where a player sits. */
  attend(seated: (player: number) => unknown): void {
    if (this.table.phase !== 'waiting' || this.table.humans().length === 0) {
      this.search = { since: 0, until: 0 };
    }
    for (const [friend, { by }] of this.called) {
      if (this.table.seatOf(by) < 0) this.decline(friend);
    }
    for (const { uid } of this.table.phase === 'waiting' ? this.table.humans() : []) {
      // A tournament's table waits: its player pays for no further match here.
      if (seated(Number(uid)) !== this) void this.table.stand(uid);
    }
    for (let next = this.next(); next; next = this.next()) this.seat(next, seated);
    // Nothing of what was played is left for whoever comes.
    if (this.table.round > 0 && this.empty()) this.setUp(this.cfg);
  }

  /** Who gets a free seat: friends of those at the table come first. */
  private next(): Waiting | undefined {
    const here = this.queue.filter(({ uid }) => this.room.connected(uid) && this.free(uid));
    if (here.length < 2) return here[0];
    const { players } = this.room.services;
    const at = this.table.humans().map(({ uid }) => players.mutualFriends(Number(uid)));
    return here.find(({ uid }) => at.some(friends => friends.has(uid))) ?? here[0];
  }

  private seat({ uid }: Waiting, seated: (player: number) => unknown): void {
    this.unqueue(uid);
    if (seated(uid)) return;
    if (this.canPay(uid)) {
      this.sit(uid);
      this.room.send(uid, 'seated', { id: this.id, fromQueue: true });
    } else {
      const text = 'S-a eliberat un loc, dar nu ai destul credit pentru miză.';
      this.room.send(uid, 'queueMsg', { text });
    }
  }

  private nameOf(player: number): string {
    return this.room.services.players.profile(player).name;
  }

  private canPay(player: number): boolean {
    return this.room.services.players.profile(player).credit >= this.table.cfg.stake;
  }
}
