import { type BetMap, total } from '../../../logic/casino/bet-table.ts';
import { Bets } from './bets.ts';

const SEND_MS = 300;

interface Options {
  /** Sends the whole map; a refusal puts the table's own bets back. */
  send(bets: BetMap): Promise<{ ok: boolean; error?: string }>;
  refused(error: string | undefined): void;
  changed(): void;
}

/**
 * Bets at a table that others share. Changes are gathered for a moment and sent as a whole; until
 * the table has answered, its views do not overwrite them. What is less than the table takes waits
 * with the player for more chips.
 */
export class BetSlip extends Bets {
  /** The least that the table takes. */
  least = 0;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private sending: Promise<void> = Promise.resolve();
  private underWay = 0;
  private readonly options: Options;

  constructor(options: Options) {
    super(() => {
      clearTimeout(this.timer);
      this.timer = setTimeout(() => this.send(), SEND_MS);
      options.changed();
    });
    this.options = options;
  }

  /** What has been laid doesn't count yet. */
  get short(): boolean {
    return this.total > 0 && this.total < this.least;
  }

  /** A view of the table: it counts unless a change of ours waits for the table's word. */
  sync(bets: BetMap): void {
    if (this.timer !== undefined || this.underWay > 0) return;
    if (!this.short || total(bets) > 0) this.map = { ...bets };
  }

  private send(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.underWay += 1;
    this.sending = this.options.send(this.short ? {} : { ...this.map }).then(reply => {
      this.underWay -= 1;
      if (!reply.ok) this.options.refused(reply.error);
    });
  }

  /** Sends what waits and ends when the table has answered. */
  async flush(): Promise<void> {
    if (this.timer !== undefined) this.send();
    await this.sending;
  }
}
