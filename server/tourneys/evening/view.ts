import type { TourneyStatus } from '../../../logic/poker/view.ts';
import type * as protocol from '../../../logic/portal/tourneys/evening.ts';
import { blindsOf, type Rules } from '../../../logic/tourneys/evening.ts';
import { poolOf, prizesOf } from '../../../logic/tourneys/prizes.ts';
import type { Tourney } from '../season.ts';
import type { Play, RunningTable } from './tourney-play.ts';

type Evening = Tourney<Play>;

/**
 * Returns the remaining players by number of chips, including their bets in a running hand. Players
 * with the same number share a rank.
 */
const stacksIn = (play: Play) =>
  play
    .tables()
    .flatMap(({ name, table }) =>
      table.players().map(({ uid, chips, total }) => ({
        uid,
        table: name,
        chips: table.hand && !table.hand.result ? chips + total : chips,
      })),
    )
    .sort((a, b) => b.chips - a.chips)
    .map((stack, _, all) => ({
      ...stack,
      rank: 1 + all.findIndex(({ chips }) => chips === stack.chips),
    }));

export function stripOf(play: Play, running: RunningTable, player: number): TourneyStatus {
  const { stack } = play.rules;
  const stacks = stacksIn(play);
  const mine = stacks.find(({ uid }) => uid === player);
  const ended = play.contenders.get(player)?.place;
  const { level } = running;
  const { sb, bb } = running.table.cfg;
  // When the level's time is over, the next hand uses the blinds of the new level.
  const due = play.level() > level;
  return {
    table: running.name,
    final: play.isFinal(),
    level,
    sb,
    bb,
    next: blindsOf(due ? play.level() : level + 1, stack),
    nextIn: due ? 0 : play.nextIn(),
    left: stacks.length,
    entrants: play.contenders.size,
    // There is no ranking before the first hand.
    rank: play.startIn() > 0 ? 0 : (mine?.rank ?? ended ?? 0),
    out: !mine && ended !== undefined,
    avg: Math.round((stack * play.contenders.size) / Math.max(1, stacks.length)),
    startIn: play.startIn(),
    stack,
  };
}

const winnerOf = ({ state, play }: Evening) => {
  const champion = [...(play?.contenders.values() ?? [])].find(({ place }) => place === 1);
  return state === 'done' && champion ? { name: champion.name, bot: champion.bot } : undefined;
};

/** The fields whose values depend on whether the tournament has started. */
type Stage = Omit<
  protocol.Evening,
  'name' | 'state' | 'fee' | 'stack' | 'levelMin' | 'dailyAt' | 'guarantee' | 'startAt'
>;

/** Returns the tournament's state as one player sees it. */
export function tourneyView(
  evening: Evening,
  rules: Rules,
  player: number,
  now: number,
): protocol.Evening {
  const { state, startAt, play } = evening;
  const { name, fee, stack, levelMin, dailyAt, guarantee } = play?.rules ?? rules;
  const common = { name, state, fee, stack, levelMin, dailyAt, guarantee, startAt };
  return {
    ...common,
    ...(play ? playing(evening, play, player) : open(evening, rules, player, now)),
  };
}

function open(
  { registration, startAt }: Evening,
  rules: Rules,
  player: number,
  now: number,
): Stage {
  const { seats } = registration;
  const each = seats[0].length;
  const humans = registration.people().length;
  const players = rules.fillBots ? registration.size() : registration.taken();
  const pool = poolOf(rules, players);
  return {
    me: registration.find(player) ? 'reg' : '',
    seats: each,
    startsIn: Math.max(0, startAt - now),
    registered: registration.taken(),
    humans,
    planned: { tables: seats.length, players, bots: players - humans },
    tables: seats.map((row, i) => ({
      no: i + 1,
      name: `Masa ${i + 1}`,
      seats: each,
      hand: false,
      players: row.map(
        entrant =>
          entrant && {
            name: entrant.name,
            bot: entrant.uid === undefined,
            me: entrant.uid === player,
          },
      ),
    })),
    blinds: blindsOf(1, rules.stack),
    pool,
    prizes: prizesOf(pool, players),
  };
}

function playing(evening: Evening, play: Play, player: number): Stage {
  const { state, pool } = evening;
  const { seats, stack } = play.rules;
  const me = play.contenders.get(player);
  const own = play.tableOf(player);
  return {
    me: own ? 'play' : me ? 'out' : '',
    myPlace: me?.place,
    myTable: own?.id,
    seats,
    registered: play.contenders.size,
    firstTables: play.firstTables,
    closedTables: play.closedTables,
    tables: state === 'done' ? [] : play.tables().map(table => rowOf(table, player)),
    left: play.left(),
    level: play.level(),
    blinds: blindsOf(play.level(), stack),
    final: play.isFinal(),
    pool,
    prizes: prizesOf(pool, play.contenders.size),
    winner: winnerOf(evening),
  };
}

const rowOf = ({ id, no, name, table }: RunningTable, player: number): protocol.EveningTable => ({
  id,
  no,
  name,
  seats: table.seats.length,
  hand: table.hand !== null,
  players: table.seats.map(
    seat => seat && { name: seat.name, bot: seat.bot, me: seat.uid === player, chips: seat.chips },
  ),
});

/** Returns the standings of all players, best first. */
export function standingsOf(evening: Evening): protocol.Standings | undefined {
  const { state, play, pool } = evening;
  if (!play) return undefined;
  const stacks = stacksIn(play);
  const rows = [...play.contenders.values()].map(({ uid, name, bot, place, prize }) => {
    const { chips = 0, table = '', rank = 0 } = stacks.find(stack => stack.uid === uid) ?? {};
    return {
      place: place ?? rank,
      name,
      bot,
      chips,
      table,
      prize,
      uid: bot ? undefined : uid,
      out: rank === 0,
    };
  });
  return {
    name: play.rules.name,
    state,
    pool,
    prizes: prizesOf(pool, play.contenders.size),
    left: play.left(),
    entrants: play.contenders.size,
    level: play.level(),
    final: play.isFinal(),
    rows: rows.sort((a, b) => a.place - b.place),
  };
}
