import { type BetMap, total } from '../../../logic/casino/bet-table.ts';
import { Bets } from './bets.ts';

const SEND_MS = 300;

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
  private timer: ReturnType<typeof setTimeout> | undefined;
  private sending: Promise<boolean> = Promise.resolve(true);
  /** For each change that the table hasn't answered yet, the turn in which it was made. */
  private pendingTurns: number[] = [];
  private readonly options: Options;

  constructor(options: Options) {
    super(() => {
      clearTimeout(this.timer);
      this.timer = setTimeout(() => this.send(), SEND_MS);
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
   * in this turn.
   */
  sync(bets: BetMap, turn: number): void {
    if (turn !== this.turn) {
      // Sends the pending bets although it is too late: the table's refusal then informs the
      // player.
      if (this.timer !== undefined) this.send();
      this.turn = turn;
      this.replace(bets);
    }
    if (this.timer !== undefined || this.pendingTurns.includes(turn)) return;
    if (!this.isBelowMinimum || total(bets) > 0) this.map = { ...bets };
  }

  private send(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    const { turn } = this;
    this.pendingTurns.push(turn);
    const bets = this.isBelowMinimum ? {} : { ...this.map };
    this.sending = this.options.send(bets, turn).then(({ ok, error }) => {
      this.pendingTurns.splice(this.pendingTurns.indexOf(turn), 1);
      if (!ok && turn === this.turn) this.replace(this.options.acceptedBets());
      if (!ok) this.options.onRefused(error);
      return ok;
    });
  }

  /** Sends pending changes at once. Resolves to whether the table has accepted the bets. */
  async flush(): Promise<boolean> {
    if (this.timer !== undefined) this.send();
    return !this.pendingTurns.includes(this.turn) || this.sending;
  }
}
