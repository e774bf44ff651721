/** A table's places, the free ones empty. */
interface Places<S> {
  players: (S | null)[];
}

export const occupied = <S>({ players }: Places<S>): S[] =>
  players.filter(player => player !== null);

/** Where the player sits. */
export const seatOf = <S extends { me: boolean }>({ players }: Places<S>): S | undefined =>
  players.find(player => player?.me) ?? undefined;

/** "1 loc liber", "3 locuri libere". */
export const count = (amount: number, one: string, many: string): string =>
  `${amount} ${amount === 1 ? one : many}`;
