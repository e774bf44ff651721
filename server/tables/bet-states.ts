import type { AnyBetTable } from '../../logic/casino/bet-table.ts';
import { Serialized } from '../web/serialized.ts';

const serializeFields = (state: object): [field: string, json: string][] =>
  Object.entries(state).map(([field, value]) => [field, JSON.stringify(value)]);

/**
 * Returns a function that gives each seated player the table's state as this player sees it. `seen`
 * is the state for spectators. Hundreds of players may sit at one table, so the parts that are the
 * same for all are serialized only once.
 */
export function statesOf(table: AnyBetTable, seen: object): (player: number) => Serialized {
  const shared = serializeFields(seen);
  const { players = [] }: { players?: object[] } = seen;
  const serializedPlayers = players.map(plate => JSON.stringify(plate));
  const seats = [...table.players.keys()];

  return player => {
    const own = new Map(serializeFields(table.own(player)));
    const seat = seats.indexOf(player);
    const mine = JSON.stringify({ ...players[seat], me: true });
    own.set('players', `[${serializedPlayers.with(seat, mine)}]`);
    return new Serialized(
      `{${shared.map(([field, json]) => `"${field}":${own.get(field) ?? json}`)}}`,
    );
  };
}
