import { Refusal } from '../../logic/base/error.ts';
import { fieldOf, whole } from '../../logic/base/input.ts';

// Going from one table to another: a seat there is certain before anything here is given up, and
// only what the player has agreed to lose.

/** Whoever is called to a table has to load the page, perhaps on a slow phone. */
export const ARRIVAL_MS = 45_000;

/**
 * Whether the player agrees to lose the table's running match or hand: the one that the page showed,
 * told by the table's id and the number of its round, and none that has begun since. Whoever tells
 * neither means whatever runs.
 */
export const agreedTo = (lost: unknown, id: string, round: number): boolean =>
  (fieldOf(lost, 'id') ?? id) === id && (whole(fieldOf(lost, 'round')) ?? round) >= round;

/** The answer to whoever leaves and could not know of it yet: the seat is kept, and the page asks. */
export const BEGUN = { begun: true };

/** For whoever is called away: a round that may be decided is played to its end. */
export const stillOn = ({ name }: { name?: string }): Refusal =>
  new Refusal(`Runda de la ${name} e în curs. Vino când se termină.`);

/** For whoever cannot pay what a seat costs. */
export const tooPoor = (price: number): Refusal =>
  new Refusal(`Ai nevoie de cel puțin ${price.toLocaleString('ro-RO')} credite la această masă.`);
