// Bracket of a knockout tournament. The best players of two tables meet at one table of the next
// round, up to the final. Ranks are assigned from the last one upwards, in the order of
// elimination.

/**
 * A player's activity at a table: made a move, was present but had no turn, or missed every turn.
 */
export type Activity = 'played' | 'ready' | 'absent';

export interface Entrant {
  /** The player's id; not set for computer players. */
  uid?: number;
  name: string;
  /** The final rank, once it is known. */
  place?: number;
  /** Activity in the last match. Stays `played` once the player has made a move in any match. */
  part?: Activity;
}

/** Players who missed all their turns get no prize. */
export const isEntitled = ({ part }: Entrant): boolean => part !== 'absent';

export interface Format {
  rounds: string[];
  /** Number of players at a table. */
  seats: number;
  /** How many players of a table advance to the next round. */
  adv: number;
}

export interface Table {
  round: number;
  /** The table's number in its round, starting at 1. */
  no: number;
  status: 'wait' | 'play' | 'done';
  /** Complete once the two tables of the previous round have finished. */
  players: Entrant[];
  /** The players who advanced from this table, best first. */
  through: Entrant[];
}

export interface Bracket {
  format: Format;
  rounds: Table[][];
  /** For each round, the lowest rank that hasn't been assigned yet. */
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

/** Returns the tables that can start now because all their players are known. */
export const readyTables = (bracket: Bracket): Table[] =>
  bracket.rounds
    .flat()
    .filter(
      table =>
        table.status === 'wait' &&
        feedersOf(bracket, table).every(({ status }) => status === 'done'),
    );

/**
 * Returns the table of the next round to which this table's best players advance; undefined for the
 * final.
 */
export const nextTable = ({ rounds }: Bracket, { round, no }: Table): Table | undefined =>
  rounds[round + 1]?.[Math.floor((no - 1) / FEEDERS)];

export const isFinal = ({ rounds }: Bracket, { round }: Table): boolean =>
  round === rounds.length - 1;

/**
 * Returns how many players of a table are not eliminated: the winner of the final, or those who
 * advance.
 */
export const advancingCount = (bracket: Bracket, table: Table): number =>
  isFinal(bracket, table) ? 1 : bracket.format.adv;

export const remainingPlayers = ({ players }: Table): Entrant[] =>
  players.filter(({ place }) => place === undefined);

/** Eliminates a player, who gets the lowest rank still free in this round. */
export function eliminate({ lowest }: Bracket, { round }: Table, entrant: Entrant): void {
  entrant.place = lowest[round]--;
}

/**
 * Ends a table. `ranking` lists the players who are still in the match, best first. Returns the
 * players who are eliminated now.
 */
export function finishTable(bracket: Bracket, table: Table, ranking: Entrant[]): Entrant[] {
  const out = ranking.slice(advancingCount(bracket, table)).reverse();
  for (const entrant of out) eliminate(bracket, table, entrant);
  table.through = ranking.slice(0, advancingCount(bracket, table));
  table.status = 'done';
  const next = nextTable(bracket, table);
  if (next) next.players = feedersOf(bracket, next).flatMap(({ through }) => through);
  else for (const champion of table.through) champion.place = 1;
  return out;
}
