/** The seats of a table; free ones are null. */
interface Seated<S> {
  players: (S | null)[];
}

export const occupied = <S>({ players }: Seated<S>): S[] =>
  players.filter(player => player !== null);

/** Returns the player's own seat at a table, if there is one. */
export const seatOf = <S extends { me: boolean }>({ players }: Seated<S>): S | undefined =>
  players.find(player => player?.me) ?? undefined;

/** Returns an amount with its noun: "1 loc liber", "3 locuri libere". */
export const count = (amount: number, one: string, many: string): string =>
  `${amount} ${amount === 1 ? one : many}`;
