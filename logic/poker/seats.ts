import { cancel, later, now, type Timer } from '../base/platform.ts';
import type { HandState, Hooks, PokerSeat, TableConfig, TableEvent, Uid } from './records.ts';

type Test = (player: PokerSeat) => boolean;

export const isLive: Test = ({ inHand, folded }) => inHand && !folded;
export const canAct: Test = player => isLive(player) && !player.allin;
export const canDraw: Test = player => isLive(player) && player.drawn === null;

/** Base class of the poker table: its state, the players' seats and the order of play. */
export abstract class Seats<Table> {
  readonly cfg: TableConfig & { seats: number; turnMs: number };
  readonly hooks: Hooks<Table>;
  readonly draw: boolean;
  seats: (PokerSeat | null)[];
  /** The dealer's seat; −1 before the first hand. */
  dealer = -1;
  hand: HandState | null = null;
  handNo = 0;
  /**
   * Number of the current turn. Clients send it with every action, so that late ones are rejected.
   */
  turnNo = 0;
  events: TableEvent[] = [];
  closed = false;
  /** While this is true, no new hand starts. Call `maybeStart` after setting it to false. */
  paused = false;
  private timer: Timer | undefined;

  constructor(cfg: TableConfig, hooks: Partial<Hooks<Table>> = {}) {
    this.cfg = { ...cfg, seats: cfg.seats ?? 6, turnMs: cfg.turnMs ?? 20_000 };
    this.hooks = {
      rnd: Math.random,
      setTimeout: later,
      clearTimeout: cancel,
      now,
      onChange() {},
      onLeave() {},
      onHandEnd() {},
      ...hooks,
    };
    this.draw = cfg.variant === 'draw';
    this.seats = Array.from({ length: this.cfg.seats }, () => null);
  }

  get id(): string {
    return this.cfg.id;
  }

  get name(): string {
    return this.cfg.name;
  }

  players(): PokerSeat[] {
    return this.seats.filter(seat => seat !== null);
  }

  humans(): PokerSeat[] {
    return this.players().filter(({ bot }) => !bot);
  }

  freeSeats(): number[] {
    return [...this.seats.keys()].filter(seat => !this.seats[seat]);
  }

  seatOf(uid: Uid): number {
    return this.seats.findIndex(seat => seat?.uid === uid);
  }

  protected playerOf(uid: Uid): PokerSeat | null {
    return this.seats[this.seatOf(uid)] ?? null;
  }

  /**
   * Returns the next seat, clockwise from `from`, whose player passes the test; −1 if there is
   * none.
   */
  protected nextIdx(from: number, test: Test): number {
    const { length } = this.seats;
    for (let step = 1; step <= length; step++) {
      const seat = (from + step) % length;
      const player = this.seats[seat];
      if (player && test(player)) return seat;
    }
    return -1;
  }

  /** Sorts players by the order of play: from the dealer's left, the dealer last. */
  protected inOrder(players: PokerSeat[]): PokerSeat[] {
    const { length } = this.seats;
    const order = (player: PokerSeat) =>
      (this.seats.indexOf(player) - this.dealer - 1 + length) % length;
    return [...players].sort((a, b) => order(a) - order(b));
  }

  /** Returns all chips bet in this hand, including the bets of the current betting round. */
  potTotal(): number {
    return this.players().reduce((sum, { total }) => sum + total, this.hand?.dead ?? 0);
  }

  drainEvents(): TableEvent[] {
    return this.events.splice(0);
  }

  /** Schedules the next step of the table and cancels the previous one. */
  protected wait(ms: number, run: () => void): void {
    this.stopTimer();
    this.timer = this.hooks.setTimeout(() => {
      this.timer = undefined;
      run();
    }, ms);
  }

  protected stopTimer(): void {
    if (this.timer !== undefined) this.hooks.clearTimeout(this.timer);
    this.timer = undefined;
  }
}
