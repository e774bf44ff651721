import { whole } from '../../logic/base/input.ts';
import type { MatchTableConfig } from '../../logic/match/config.ts';
import type { AnyGame } from '../../logic/match/game.ts';
import { isHuman } from '../../logic/match/seats.ts';
import { type Hooks, MatchTable } from '../../logic/match/table.ts';
import type { Player } from '../players.ts';
import type { LiveTable, Room } from './space.ts';

/** A page that is being reloaded is back before the next match begins. */
const RELOAD_MS = 2000;

interface Waiting {
  uid: number;
  name: string;
}

/** A match table of the game server with the people who wait for a seat at it. */
export class MatchPlace implements LiveTable {
  readonly id: string;
  readonly tpl: string;
  readonly seq: number;
  table: MatchTable;
  private readonly room: Room;
  private readonly hooks: Partial<Hooks>;
  private readonly rules: AnyGame;
  private queue: Waiting[] = [];
  private phase: MatchTable['phase'] = 'waiting';
  /** What the table before this one has still to tell. */
  private leftOver: unknown[] = [];

  constructor(room: Room, cfg: MatchTableConfig, hooks: Partial<Hooks>, rules: AnyGame) {
    this.room = room;
    this.hooks = hooks;
    this.rules = rules;
    this.id = cfg.id;
    this.tpl = cfg.tpl;
    this.seq = cfg.seq;
    this.table = new MatchTable(cfg, hooks, rules);
  }

  get name(): string {
    return this.table.cfg.name;
  }

  /** Begins anew with these settings. */
  setUp(cfg: MatchTableConfig): void {
    this.leftOver.push(...this.table.drainEvents());
    this.table = new MatchTable({ ...cfg, id: this.id }, this.hooks, this.rules);
  }

  view(player: number): object {
    const queuePos = this.position(player);
    return { ...this.table.view(player), ...(queuePos && { queuePos }) };
  }

  drainEvents(): unknown[] {
    return [...this.leftOver.splice(0), ...this.table.drainEvents()];
  }

  /** The table's line in the list. */
  line(): object {
    const people = this.people().map(({ uid, name }) => ({ uid, name }));
    const { queue: waiting, tpl } = this;
    const { phase } = this.table;
    return { ...this.table.summary(), people, waiting, queue: waiting.length, phase, tpl };
  }

  free(): boolean {
    return this.table.phase !== 'playing' && this.table.seats.some(seat => !seat);
  }

  /** Whoever comes now has to wait. */
  busy(): boolean {
    return this.table.phase !== 'waiting' || !this.free() || this.queue.length > 0;
  }

  empty(): boolean {
    return this.people().length === 0 && this.queue.length === 0;
  }

  /** Throws the sentence for a player who cannot pay the stake. */
  admit(player: number): void {
    if (this.canPay(player)) return;
    const stake = this.table.cfg.stake.toLocaleString('ro-RO');
    throw new Error(`Ai nevoie de cel puțin ${stake} credite la această masă.`);
  }

  sit({ id: uid }: Pick<Player, 'id'>, seat?: unknown): void {
    const { name } = this.room.services.players.profile(uid);
    this.table.sit({ uid, pid: uid, name }, whole(seat));
  }

  /** The place on the waiting list, from 1; 0 for who is not on it. */
  position(player: number): number {
    return this.queue.findIndex(({ uid }) => uid === player) + 1;
  }

  enqueue({ id: uid }: Player): number {
    if (!this.position(uid)) {
      const { name } = this.room.services.players.profile(uid);
      this.queue.push({ uid, name });
      this.room.changed(this);
    }
    return this.position(uid);
  }

  unqueue(player: number): void {
    if (!this.position(player)) return;
    this.queue = this.queue.filter(({ uid }) => uid !== player);
    this.room.changed(this);
  }

  /**
   * After each change: sends away who is gone for good, and seats who waits. `seated` tells where a
   * player sits.
   */
  attend(seated: (player: number) => unknown): void {
    const { phase } = this.table;
    const paused = this.phase === 'result' && phase === 'waiting';
    this.phase = phase;
    if (paused) setTimeout(() => this.sendAway(seated), RELOAD_MS).unref?.();
    while (this.queue.length > 0 && this.free()) this.seat(this.next(), seated);
  }

  /** Matches start by themselves: nobody pays for one that they are not there to play. */
  private sendAway(seated: (player: number) => unknown): void {
    if (this.table.phase !== 'waiting') return;
    const here = (player: number) => this.room.connected(player) && seated(player) === this;
    const gone = this.people().filter(({ uid }) => !here(Number(uid)));
    for (const { uid } of gone) void this.table.stand(uid);
  }

  /** Friends of those at the table come first. */
  private next(): Waiting {
    const { players } = this.room.services;
    const at = this.people().map(({ uid }) => players.friendsOf(Number(uid)));
    return this.queue.find(({ uid }) => at.some(friends => friends.has(uid))) ?? this.queue[0];
  }

  private seat({ uid }: Waiting, seated: (player: number) => unknown): void {
    this.unqueue(uid);
    if (!this.room.connected(uid) || seated(uid)) return;
    if (this.canPay(uid)) {
      this.sit({ id: uid });
      this.room.send(uid, 'seated', { id: this.id, fromQueue: true });
    } else {
      const text = 'S-a eliberat un loc, dar nu ai destul credit pentru miză.';
      this.room.send(uid, 'queueMsg', { text });
    }
  }

  private people() {
    return this.table.seats.filter(isHuman).filter(({ left }) => !left);
  }

  private canPay(player: number): boolean {
    return this.room.services.players.profile(player).credit >= this.table.cfg.stake;
  }
}
