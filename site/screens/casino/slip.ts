import { type BetMap, total } from '../../../logic/casino/bet-table.ts';
import { Bets } from './bets.ts';
import { sendTimer } from './send-timer.ts';

const PAUSE_MS = 300;

interface Options {
  /** Sends all bets of the player; they are valid only for this turn. */
  send(bets: BetMap, turn: number): Promise<{ ok: boolean; error?: string }>;
  /** Returns the bets that the table has accepted; they are shown again after a refusal. */
  acceptedBets(): BetMap;
  onRefused(error: string | undefined): void;
  changed(): void;
}

/**
 * Bets at a table with several players. Changes are debounced and sent as a whole; until the table
 * has replied, its states don't overwrite them. Bets below the table's minimum are kept here until
 * the player adds more chips.
 */
export class BetSlip extends Bets {
  /** The table's minimum for the total of all bets. */
  minBet = 0;
  /** The turn that the player sees; bets are valid only for this turn. */
  private turn = 0;
  private readonly timer = sendTimer(PAUSE_MS, () => this.send());
  private sending: Promise<boolean> = Promise.resolve(true);
  /** For each change that the table hasn't answered yet, the turn in which it was made. */
  private pendingTurns: number[] = [];
  private readonly options: Options;

  constructor(options: Options) {
    super(() => {
      this.timer.restart();
      options.changed();
    });
    this.options = options;
  }

  /** Whether the bets are still below the table's minimum. */
  get isBelowMinimum(): boolean {
    return this.total > 0 && this.total < this.minBet;
  }

  /**
   * Applies the bets in the table's new state, unless the table still has to answer a change made
   * in this turn. `leftMs`: how long the table still accepts bets.
   */
  sync(bets: BetMap, turn: number, leftMs = Number.POSITIVE_INFINITY): void {
    this.timer.closesIn(leftMs);
    if (turn !== this.turn) {
      // Sends the pending bets although it is too late: the table's refusal then informs the
      // player.
      if (this.timer.isRunning) this.send();
      this.turn = turn;
      this.replace(bets);
    }
    if (this.timer.isRunning || this.pendingTurns.includes(turn)) return;
    if (!this.isBelowMinimum || total(bets) > 0) this.map = { ...bets };
  }

  private send(): void {
    this.timer.stop();
    const { turn } = this;
    this.pendingTurns.push(turn);
    const bets = this.isBelowMinimum ? {} : { ...this.map };
    const sending = this.options.send(bets, turn).then(({ ok, error }) => {
      this.pendingTurns.splice(this.pendingTurns.indexOf(turn), 1);
      const isCurrent = turn === this.turn;
      // Each request contains all bets, so only the reply to the latest request counts.
      const isReplaced = isCurrent && (this.timer.isRunning || this.sending !== sending);
      if (ok || isReplaced) return ok;
      if (isCurrent) this.replace(this.options.acceptedBets());
      this.options.onRefused(error);
      return false;
    });
    this.sending = sending;
  }

  /**
   * Sends pending changes at once, also those that the player makes before the table has replied.
   * Resolves to whether the table has accepted the bets.
   */
  async flush(): Promise<boolean> {
    if (this.timer.isRunning) this.send();
    const { sending } = this;
    const accepted = !this.pendingTurns.includes(this.turn) || (await sending);
    return this.timer.isRunning || this.sending !== sending ? this.flush() : accepted;
  }
}
