import { Refusal } from '../../logic/base/error.ts';
import { fieldOf, whole } from '../../logic/base/input.ts';

// Moving from one table to another: a player who is refused at the new table keeps the present
// seat. A match or hand is lost only after the player has agreed to that.

/**
 * How long a seat is kept for a player on the way to it, who may have to load the page on a slow
 * phone.
 */
export const ARRIVAL_MS = 45_000;

/**
 * Returns whether the player agreed to lose the table's running match or hand. `lost` contains the
 * table's id and the number of the round that the client showed; a later round isn't given up. If
 * `lost` contains neither, the player agrees to lose any round.
 */
export const agreedToLose = (lost: unknown, id: string, round: number): boolean =>
  (fieldOf(lost, 'id') ?? id) === id && (whole(fieldOf(lost, 'round')) ?? round) >= round;

/**
 * Reply to a player who wants to leave, but can't have seen yet that a round has begun. The seat is
 * kept, and the client asks the player again.
 */
export const HAS_BEGUN = { begun: true };

/** Error for a player who can't accept an invitation until the round at this table has ended. */
export const roundInProgress = ({ name }: { name?: string }): Refusal =>
  new Refusal(`Runda de la ${name} e în curs. Vino când se termină.`);

/** Error for a player who can't pay for a seat. */
export const creditTooLow = (price: number): Refusal =>
  new Refusal(`Ai nevoie de cel puțin ${price.toLocaleString('ro-RO')} credite la această masă.`);
