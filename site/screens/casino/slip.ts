import { type BetMap, total } from '../../../logic/casino/bet-table.ts';
import { Bets } from './bets.ts';

const SEND_MS = 300;

interface Options {
  /** Sends the whole map, laid in that turn. */
  send(bets: BetMap, turn: number): Promise<{ ok: boolean; error?: string }>;
  /** The bets that the table has taken: after a refusal they lie there again. */
  taken(): BetMap;
  refused(error: string | undefined): void;
  changed(): void;
}

/**
 * Bets at a table that others share. Changes are debounced and sent as a whole; until the table has
 * answered, its views do not overwrite them. What is less than the table takes waits with the player
 * for more chips.
 */
export class BetSlip extends Bets {
  /** The least that the table takes. */
  least = 0;
  /** The turn that the player sees: what is laid counts for no other. */
  private turn = 0;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private sending: Promise<boolean> = Promise.resolve(true);
  /** The turns of the changes that the table has not answered yet. */
  private underWay: number[] = [];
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

  /** A view of the table: it counts unless a change of ours in this turn waits for the table's word. */
  sync(bets: BetMap, turn: number): void {
    if (turn !== this.turn) {
      // What waits comes too late, and the table tells the player so.
      if (this.timer !== undefined) this.send();
      this.turn = turn;
      this.put(bets);
    }
    if (this.timer !== undefined || this.underWay.includes(turn)) return;
    if (!this.short || total(bets) > 0) this.map = { ...bets };
  }

  private send(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    const { turn } = this;
    this.underWay.push(turn);
    const bets = this.short ? {} : { ...this.map };
    this.sending = this.options.send(bets, turn).then(({ ok, error }) => {
      this.underWay.splice(this.underWay.indexOf(turn), 1);
      if (!ok && turn === this.turn) this.put(this.options.taken());
      if (!ok) this.options.refused(error);
      return ok;
    });
  }

  /** Sends what waits; once the table has answered, tells whether it has taken all. */
  async flush(): Promise<boolean> {
    if (this.timer !== undefined) this.send();
    return !this.underWay.includes(this.turn) || this.sending;
  }
}
