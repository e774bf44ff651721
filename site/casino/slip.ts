import { type BetMap, total } from '../../logic/casino/table.ts';

const SEND_MS = 300;

interface Options {
  /** Sends the whole map; a refusal puts the table's own bets back. */
  send(bets: BetMap): Promise<{ ok: boolean; error?: string }>;
  refused(error: string | undefined): void;
  changed(): void;
}

/**
 * The player's bets of a round as the screen shows them. Changes are gathered for a moment and
 * sent as a whole; until the table has answered, its views do not overwrite them.
 */
export class BetSlip {
  bets: BetMap = {};
  /** What was placed, in order, to be taken back one by one. */
  private steps: [key: string, amount: number][] = [];
  private timer: ReturnType<typeof setTimeout> | undefined;
  private sending: Promise<void> = Promise.resolve();
  private underWay = 0;

  private readonly options: Options;

  constructor(options: Options) {
    this.options = options;
  }

  get total(): number {
    return total(this.bets);
  }

  get canUndo(): boolean {
    return this.steps.length > 0;
  }

  /** Whether a change waits for the table's word. */
  get open(): boolean {
    return this.timer !== undefined || this.underWay > 0;
  }

  add(entries: [key: string, amount: number][]): void {
    for (const [key, amount] of entries) this.bets[key] = (this.bets[key] ?? 0) + amount;
    this.steps.push(...entries);
    this.change();
  }

  undo(): void {
    const step = this.steps.pop();
    if (!step) return;
    const [key, amount] = step;
    // The player may have changed the bets on another page meanwhile.
    const left = (this.bets[key] ?? 0) - amount;
    if (left > 0) this.bets[key] = left;
    else delete this.bets[key];
    this.change();
  }

  remove(key: string): void {
    delete this.bets[key];
    this.steps = this.steps.filter(([each]) => each !== key);
    this.change();
  }

  clear(): void {
    this.take({});
    this.change();
  }

  double(): void {
    this.add(Object.entries(this.bets));
  }

  repeat(bets: BetMap): void {
    this.take(bets);
    this.steps = Object.entries(bets);
    this.change();
  }

  /** Takes over what the table says. */
  take(bets: BetMap): void {
    this.bets = { ...bets };
    this.steps = [];
  }

  /** A view of the table: it counts unless a change of ours is still open. */
  sync(bets: BetMap): void {
    if (!this.open) this.bets = { ...bets };
  }

  private change(): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.send(), SEND_MS);
    this.options.changed();
  }

  private send(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.underWay += 1;
    this.sending = this.options.send({ ...this.bets }).then(reply => {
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
