import { type Rnd, randomInt } from '../base/chance.ts';
import { botName } from '../match/names.ts';
import type { Entrant } from './bracket.ts';

export interface SeatPosition {
  table: number;
  seat: number;
}

type Seats = (Entrant | null)[][];

/**
 * Returns an object that manages the seats of a tournament during registration. Human players can
 * take the seats of computer players.
 */
export function openRegistration(tables: number, each: number, rnd: Rnd) {
  const seats: Seats = Array.from({ length: tables }, () => Array(each).fill(null));
  const chairs: SeatPosition[] = seats.flatMap((row, table) =>
    row.map((_, seat) => ({ table, seat })),
  );
  const at = ({ table, seat }: SeatPosition) => seats[table]?.[seat];
  const put = ({ table, seat }: SeatPosition, entrant: Entrant | null): void => {
    seats[table][seat] = entrant;
  };
  const isPerson = (entrant?: Entrant | null): boolean => entrant?.uid !== undefined;
  const humansAtTable = ({ table }: SeatPosition): number => seats[table].filter(isPerson).length;

  const find = (uid: number): SeatPosition | undefined =>
    chairs.find(chair => at(chair)?.uid === uid);

  return {
    seats,
    find,
    size: (): number => chairs.length,
    taken: (): number => seats.flat().filter(entrant => entrant).length,
    people: (): number[] => seats.flat().flatMap(entrant => entrant?.uid ?? []),
    isFree: (chair: SeatPosition): boolean => at(chair) === null,
    put,
    /**
     * Returns a seat for a player who didn't choose one. It is at the table with the fewest human
     * players, so that they meet as late as possible.
     */
    choose(): SeatPosition | undefined {
      const open = chairs.filter(chair => !isPerson(at(chair)));
      const order = (chair: SeatPosition): number => humansAtTable(chair) * 2 + (at(chair) ? 1 : 0);
      return open.sort((a, b) => order(a) - order(b))[0];
    },
    /** Gives a random free seat to a computer player. */
    addComputer(): void {
      const free = chairs.filter(chair => !at(chair));
      if (free.length === 0) return;
      const names = seats.flat().flatMap(entrant => entrant?.name ?? []);
      put(free[randomInt(free.length, rnd)], { name: botName(names, rnd) });
    },
    addTable(): void {
      const table = seats.push(Array(each).fill(null)) - 1;
      chairs.push(...seats[table].map((_, seat) => ({ table, seat })));
    },
  };
}

export type Registration = ReturnType<typeof openRegistration>;
