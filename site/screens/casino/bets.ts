import { type BetMap, total } from '../../../logic/casino/bet-table.ts';

/** A chip on the board: the name of its spot and its value. */
export type Placed = [key: string, amount: number];

/** Holds the player's bets of a round as the screen shows them, with undo. */
export class Bets {
  /** Credits staked on each spot, by the spot's name. */
  map: BetMap = {};
  private steps: Placed[] = [];
  private readonly changed: () => void;

  /**
   * `changed` is called when the player changes the bets, but not when the table or a throw of the
   * dice sets them.
   */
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
    // If the player has changed the bets in another tab meanwhile, this spot may hold less than the
    // chip to remove.
    const left = (this.map[key] ?? 0) - amount;
    if (left > 0) this.map[key] = left;
    else delete this.map[key];
    this.changed();
  }

  /** Removes all chips from a spot. */
  remove(key: string): void {
    delete this.map[key];
    this.steps = this.steps.filter(([each]) => each !== key);
    this.changed();
  }

  clear(): void {
    this.replace({});
    this.changed();
  }

  double(): void {
    this.add(Object.entries(this.map));
  }

  /** Replaces the current bets with those of an earlier round. */
  repeat(bets: BetMap): void {
    this.replace({});
    this.add(Object.entries(bets));
  }

  /** Replaces the shown bets and clears the undo history. */
  replace(bets: BetMap): void {
    this.map = { ...bets };
    this.steps = [];
  }
}
