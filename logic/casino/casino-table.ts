import { Refusal } from '../base/error.ts';
import { logError } from '../base/platform.ts';
import {
  createTaskQueue,
  defaultHost,
  type Payment,
  type Settlement,
  type TableHost,
} from '../base/task-queue.ts';

// Base of all casino tables with several players: credit, the task queue and events.

export interface CasinoPlayer {
  uid: string | number;
  name: string;
  /** The player id that is shown to other players. */
  pid?: string | number | null;
}

/** A player's record at a table. */
export interface SeatedPlayer extends CasinoPlayer {
  ready: boolean;
  leaving: boolean;
  /**
   * Number of consecutive rounds in which the player placed no bet. A late bet sets it back to 1.
   */
  idle: number;
}

export interface CasinoHooks<Table, Player> extends TableHost {
  /** Charges the player. Resolves to false if the player's credit is too low. */
  debit(player: Player, amount: number): Promise<boolean>;
  credit(player: Player, amount: number, payment: Payment): Promise<unknown>;
  onChange(table: Table): void;
  /** `wasIdle`: the player lost the seat, because they hadn't placed a bet for several rounds. */
  onLeave(player: Player, table: Table, wasIdle: boolean): void;
  onRoundEnd(table: Table, settled: Settlement[]): void;
}

const defaults: CasinoHooks<unknown, unknown> = {
  ...defaultHost,
  debit: async () => true,
  credit: async () => {},
  onChange() {},
  onLeave() {},
  onRoundEnd() {},
};

export const BETS_CLOSED = 'Pariurile s-au închis pentru această rundă.';

export abstract class CasinoTable<Player extends SeatedPlayer, Event> {
  /** When the current phase or decision ends; 0 if no end is scheduled. */
  deadline = 0;
  closed = false;
  protected readonly hooks: CasinoHooks<this, Player>;
  /** Runs the timed steps and all operations that change credit, one after another. */
  protected readonly work: ReturnType<typeof createTaskQueue>;
  private events: Event[] = [];

  constructor(hooks: Partial<CasinoHooks<never, Player>>) {
    this.hooks = { ...defaults, ...withoutUndefined(hooks) } as CasinoHooks<this, Player>;
    this.work = createTaskQueue(this.hooks);
  }

  drainEvents(): Event[] {
    return this.events.splice(0);
  }

  protected emit(event: Event): void {
    this.events.push(event);
  }

  protected changed(): void {
    this.hooks.onChange(this);
  }

  protected timeLeft(until = this.deadline): number {
    return until ? Math.max(0, until - this.hooks.now()) : 0;
  }

  /** Rejects a bet that arrived after betting had closed. */
  protected refuseLateBet(player: Player): never {
    // The player is active but was too late, so only this round counts as missed.
    player.idle = Math.min(player.idle, 1);
    throw new Refusal(BETS_CLOSED);
  }

  /**
   * Changes a player's stake by `more` credits: charges the player, or refunds the difference if
   * `more` is negative. `store` has to save the new stake. If the table is closed during the
   * charge, the charge is refunded, nothing is saved, and the function returns false.
   */
  protected async changeStake(
    player: Player,
    more: number,
    store: () => void,
    creditTooLow = 'Credit insuficient.',
  ): Promise<boolean> {
    if (more > 0) {
      if (!(await this.hooks.debit(player, more))) throw new Refusal(creditTooLow);
      if (this.closed) {
        await this.pay(player, more, { refund: true });
        return false;
      }
    }
    // Save the stake before the refund: if the table closes in between, it refunds only the
    // remaining stake.
    store();
    if (more < 0) await this.pay(player, -more, { refund: true });
    return true;
  }

  /**
   * Pays one player. A failure is only logged, so that the other players still get their payments.
   */
  protected async pay(player: Player, amount: number, payment: Payment): Promise<void> {
    try {
      await this.hooks.credit(player, amount, payment);
    } catch (error) {
      logError(error);
    }
  }
}

/** Removes undefined fields, which would otherwise override the defaults. */
export const withoutUndefined = <T extends object>(fields: T): T =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as T;
