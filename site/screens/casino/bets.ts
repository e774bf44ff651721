import { type BetMap, total } from '../../../logic/casino/bet-table.ts';

/** A chip laid on a spot of the board. */
export type Placed = [key: string, amount: number];

/** The player's bets of a round as the screen shows them; what was laid last can be taken back. */
export class Bets {
  /** Credits by the spot's name. */
  map: BetMap = {};
  private steps: Placed[] = [];
  private readonly changed: () => void;

  /** `changed` hears of what the player does, not of what a table or a throw puts in place. */
  constructor(changed: () => void = () => {}) {
    this.changed = changed;
  }

  get total(): number {
    return total(this.map);
  }

  get canUndo(): boolean {
    return this.steps.length > 0;
  }

  add(chips: Placed[]): void {
    for (const [key, amount] of chips) this.map[key] = (this.map[key] ?? 0) + amount;
    this.steps.push(...chips);
    this.changed();
  }

  undo(): void {
    const step = this.steps.pop();
    if (!step) return;
    const [key, amount] = step;
    // The player may have changed the bets on another page meanwhile.
    const left = (this.map[key] ?? 0) - amount;
    if (left > 0) this.map[key] = left;
    else delete this.map[key];
    this.changed();
  }

  /** Takes back all that lies on a spot. */
  remove(key: string): void {
    delete this.map[key];
    this.steps = this.steps.filter(([each]) => each !== key);
    this.changed();
  }

  clear(): void {
    this.put({});
    this.changed();
  }

  double(): void {
    this.add(Object.entries(this.map));
  }

  /** Lays the bets of an earlier round again, in place of what lies there. */
  repeat(bets: BetMap): void {
    this.put({});
    this.add(Object.entries(bets));
  }

  /** Shows these bets; there is nothing to take back. */
  put(bets: BetMap): void {
    this.map = { ...bets };
    this.steps = [];
  }
}
