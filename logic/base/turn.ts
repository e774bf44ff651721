// On a slow connection, an action can arrive after the turn that it was meant for. So that it
// doesn't count for the next turn, each state contains a turn number, which the client sends back
// with every action.

let last = 0;

/** Returns a number that no other turn has, at any table. */
export const newTurn = (): number => ++last;

/**
 * Returns whether an action was meant for this turn. Clients loaded before an update send no turn
 * number; their actions are accepted.
 */
export const isForTurn = (turn: number, named: unknown): boolean => (named ?? turn) === turn;
