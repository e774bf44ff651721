// Who plays whom: two tables send their best on to one of the next round, up to the final. Places
// are given from the last one up, round by round, in the order in which people go out.

/** What somebody did at a table: moved, was there without a turn, or let all turns pass. */
export type Part = 'played' | 'ready' | 'absent';

export interface Entrant {
  /** Computers have none. */
  uid?: number;
  name: string;
  /** The final place, once it is known. */
  place?: number;
  /** In the last match, or that of an earlier one in which the person moved. */
  part?: Part;
}

/** A player who let all turns pass gets no prize. */
export const isEntitled = ({ part }: Entrant): boolean => part !== 'absent';

export interface Format {
  rounds: string[];
  /** Players at a table. */
  seats: number;
  /** How many of them go on. */
  adv: number;
}

export interface Table {
  round: number;
  /** Its number in the round, from 1. */
  no: number;
  status: 'wait' | 'play' | 'done';
  /** Complete when both tables before it are done. */
  players: Entrant[];
  /** Who went on from here, best first. */
  through: Entrant[];
}

export interface Bracket {
  format: Format;
  rounds: Table[][];
  /** The lowest place of each round that nobody has yet. */
  lowest: number[];
}

const FEEDERS = 2;

export const firstTables = ({ rounds }: Format): number => FEEDERS ** (rounds.length - 1);

export function newBracket(format: Format, seated: Entrant[][]): Bracket {
  let sizes = seated.map(players => players.length);
  const lowest: number[] = [];
  const rounds = format.rounds.map((_, round) => {
    lowest.push(sizes.reduce((sum, size) => sum + size, 0));
    const tables = sizes.map((_, i): Table => {
      const players = round === 0 ? [...seated[i]] : [];
      return { round, no: i + 1, status: 'wait', players, through: [] };
    });
    const going = sizes.map(size => Math.min(size, format.adv));
    sizes = Array.from({ length: sizes.length / FEEDERS }, (_, i) =>
      going.slice(i * FEEDERS, (i + 1) * FEEDERS).reduce((sum, size) => sum + size, 0),
    );
    return tables;
  });
  return { format, rounds, lowest };
}

const feedersOf = ({ rounds }: Bracket, { round, no }: Table): Table[] =>
  round === 0 ? [] : rounds[round - 1].slice((no - 1) * FEEDERS, no * FEEDERS);

/** Tables whose players are all known and that nobody has opened yet. */
export const openable = (bracket: Bracket): Table[] =>
  bracket.rounds
    .flat()
    .filter(
      table =>
        table.status === 'wait' &&
        feedersOf(bracket, table).every(({ status }) => status === 'done'),
    );

/** Where the best of a table meet those of its neighbour; none after the final. */
export const nextOf = ({ rounds }: Bracket, { round, no }: Table): Table | undefined =>
  rounds[round + 1]?.[Math.floor((no - 1) / FEEDERS)];

export const isFinal = ({ rounds }: Bracket, { round }: Table): boolean =>
  round === rounds.length - 1;

/** How many are left when a table has done its work. */
export const goingOn = (bracket: Bracket, table: Table): number =>
  isFinal(bracket, table) ? 1 : bracket.format.adv;

export const stillIn = ({ players }: Table): Entrant[] =>
  players.filter(({ place }) => place === undefined);

/** Out of the tournament, on the lowest place that the round still has. */
export function eliminate({ lowest }: Bracket, { round }: Table, entrant: Entrant): void {
  entrant.place = lowest[round]--;
}

/** Ends a table. `ranking` names whoever is still in, best first; returns who went out with it. */
export function settle(bracket: Bracket, table: Table, ranking: Entrant[]): Entrant[] {
  const out = ranking.slice(goingOn(bracket, table)).reverse();
  for (const entrant of out) eliminate(bracket, table, entrant);
  table.through = ranking.slice(0, goingOn(bracket, table));
  table.status = 'done';
  const next = nextOf(bracket, table);
  if (next) next.players = feedersOf(bracket, next).flatMap(({ through }) => through);
  else for (const champion of table.through) champion.place = 1;
  return out;
}
