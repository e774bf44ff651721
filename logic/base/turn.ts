// On a slow line a press may arrive when the turn that the player saw is over. It must not count for
// the next one: each state tells its turn's number, and whatever is pressed names it.

let last = 0;

/** A number that no turn has had before, at this table or any other. */
export const newTurn = (): number => ++last;

/** Whether a press was meant for this turn; pages of before an update name none. */
export const isMeantFor = (turn: number, named: unknown): boolean => (named ?? turn) === turn;
