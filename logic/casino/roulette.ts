import { randomInt } from '../base/chance.ts';
import type { Settlement } from '../base/task-queue.ts';
import { BetTable, type Hooks, type Limits } from './bet-table.ts';
import type { CasinoPlayer } from './casino-table.ts';
import {
  ANNOUNCED_BETS,
  betInfo,
  type Colour,
  color,
  label,
  REDS,
  type Variant,
  WHEEL,
  WHEEL_US,
} from './roulette-bets.ts';

export interface RouletteConfig extends Limits {
  variant?: string;
  /** Time from the start of the ball to the payout. */
  spinMs?: number;
  /** How long bets are still accepted after the ball has started. */
  lateMs?: number;
}

export type RouletteEvent =
  | { t: 'spin'; round: number }
  | { t: 'nomore'; n: number; round: number }
  | { t: 'result'; n: number; color: Colour };

export type RouletteView = ReturnType<Table['view']>;
export type RouletteRow = ReturnType<Table['summary']>;

const SPIN_MS = 8000;

/**
 * A roulette table. All players bet on the same spin; the winning number is drawn only after
 * betting has closed.
 */
class Table extends BetTable<'spinning', RouletteConfig, RouletteEvent> {
  result: { n: number; color: Colour } | null = null;
  history: number[] = [];
  /** When the period for late bets ends; 0 if there is none at the moment. */
  closeAt = 0;
  private readonly spinMs: number;
  private readonly lateMs: number;
  private readonly us: boolean;

  constructor(cfg: RouletteConfig, hooks: Partial<Hooks<Table>> = {}) {
    super(cfg, hooks);
    const { spinMs = SPIN_MS, lateMs } = cfg;
    this.spinMs = spinMs;
    this.lateMs = lateMs !== undefined && lateMs >= 0 ? lateMs : Math.round(spinMs / 2);
    this.us = cfg.variant === 'us';
  }

  protected validKey(key: string): boolean {
    return betInfo(key, this.us) !== null;
  }

  protected returned(key: string, amount: number): number {
    const info = betInfo(key, this.us);
    return info && this.result && info.nums.includes(this.result.n) ? amount * (info.pay + 1) : 0;
  }

  protected isWinner({ won }: Settlement): boolean {
    return won > 0;
  }

  protected override openBets(): void {
    this.result = null;
    super.openBets();
  }

  protected startRound(fast: boolean): void {
    if (this.phase !== 'betting' || this.closed) return;
    this.round += 1;
    this.phase = 'spinning';
    this.deadline = this.hooks.now() + this.spinMs;
    this.closeAt = fast || this.lateMs === 0 ? 0 : this.hooks.now() + this.lateMs;
    this.emit({ t: 'spin', round: this.round });
    this.changed();
    if (this.closeAt) this.work.after(this.lateMs, () => this.draw());
    else this.draw();
  }

  private draw(): void {
    if (this.phase !== 'spinning' || !this.betsOpen || this.closed) return;
    this.closeAt = 0;
    this.closeBets();
    const wheel = this.us ? WHEEL_US : WHEEL;
    const n = wheel[randomInt(wheel.length, this.hooks.rnd)];
    this.result = { n, color: color(n) };
    this.emit({ t: 'nomore', n, round: this.round });
    this.changed();
    // Wait no longer than `spinMs`, even if the system clock was set back in the meantime.
    this.work.after(Math.min(this.spinMs, this.timeLeft()), () => this.land());
  }

  private async land(): Promise<void> {
    if (this.phase !== 'spinning' || !this.result) return;
    const { n, color } = this.result;
    this.history = [n, ...this.history].slice(0, 50);
    await this.settle(() => this.emit({ t: 'result', n, color }));
  }

  view(uid: CasinoPlayer['uid']) {
    const shown = !this.betsOpen && (this.phase === 'spinning' || this.phase === 'result');
    return {
      ...this.shared(),
      ...this.own(uid),
      players: this.playerList(uid),
      spinMs: this.spinMs,
      lateMs: this.lateMs,
      closeLeft: this.timeLeft(this.closeAt),
      result: shown ? this.result : null,
      history: this.history.slice(0, 16),
    };
  }

  summary() {
    const variant: Variant = this.us ? 'us' : 'eu';
    return { ...this.row(), variant, last: this.history.slice(0, 8) };
  }
}

const members = { Table, color, label, REDS };

/** Returns the roulette rules for one wheel: American for "us", otherwise European. */
const forVariant = (v?: unknown) => {
  const us = v === 'us';
  const variant: Variant = us ? 'us' : 'eu';
  return {
    ...members,
    betInfo: (key: string) => betInfo(key, us),
    WHEEL: us ? WHEEL_US : WHEEL,
    CALLS: us ? {} : ANNOUNCED_BETS,
    variant,
    forVariant,
  };
};

export const RouletteEngine = {
  ...members,
  betInfo,
  WHEEL,
  WHEEL_US,
  CALLS: ANNOUNCED_BETS,
  forVariant,
};
