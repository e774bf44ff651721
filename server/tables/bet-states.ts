import type { AnyBetTable } from '../../logic/casino/bet-table.ts';
import { Serialized } from '../web/serialized.ts';

const inWords = (state: object): [field: string, json: string][] =>
  Object.entries(state).map(([field, value]) => [field, JSON.stringify(value)]);

/**
 * The state of a table for each player there, made of the one that onlookers see. Hundreds may sit
 * together: what is the same for all is serialized once.
 */
export function statesOf(table: AnyBetTable, seen: object): (player: number) => Serialized {
  const shared = inWords(seen);
  const { players = [] }: { players?: object[] } = seen;
  const plates = players.map(plate => JSON.stringify(plate));
  const seats = [...table.players.keys()];

  return player => {
    const own = new Map(inWords(table.own(player)));
    const seat = seats.indexOf(player);
    const mine = JSON.stringify({ ...players[seat], me: true });
    own.set('players', `[${plates.with(seat, mine)}]`);
    return new Serialized(
      `{${shared.map(([field, json]) => `"${field}":${own.get(field) ?? json}`)}}`,
    );
  };
}
