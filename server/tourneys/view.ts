import type { Info, Tournament } from '../../logic/portal/tourneys/knockout.ts';
import type { Champion } from '../../logic/portal/tourneys/records.ts';
import { type Entrant, newBracket, type Table } from '../../logic/tourneys/bracket.ts';
import type { Cup, rulesOf } from '../../logic/tourneys/cups.ts';
import { poolOf, prizesOf } from '../../logic/tourneys/prizes.ts';
import type { Matches } from './matches.ts';
import type { ScheduledTourney } from './registration-desk.ts';
import type { Tourney } from './season.ts';

interface Shown extends Tourney<Matches> {
  player: number;
  enabled: boolean;
  now: number;
}

export function winnerOf({ registration }: ScheduledTourney): Champion | null {
  const champion = registration.seats.flat().find(entrant => entrant?.place === 1);
  return champion ? { name: champion.name, bot: champion.uid === undefined } : null;
}

/** Returns a tournament's state as one player sees it. */
export function describe(cup: Cup, rules: ReturnType<typeof rulesOf>, shown: Shown): Info {
  const { game, title, label, rounds, seats, adv } = cup;
  const { enabled } = shown;
  return {
    game,
    page: game,
    enabled,
    title,
    label,
    rounds,
    seats,
    adv,
    current: enabled || shown.state === 'run' ? tournament(cup, rules, shown) : null,
  };
}

function tournament(cup: Cup, rules: ReturnType<typeof rulesOf>, shown: Shown): Tournament {
  const { state, startAt, registration, player, now, play } = shown;
  const entrants = state === 'reg' ? registration.size() : registration.taken();
  const pool = state === 'reg' ? poolOf(rules, registration.taken()) : shown.pool;
  // The bracket is created when the tournament starts. Until then, an empty one shows the planned
  // tables.
  const { rounds } =
    play?.bracket ??
    newBracket(
      cup,
      registration.seats.map(() => []),
    );
  const all = rounds.flat();
  const playing = all.filter(({ status }) => status === 'play').length;
  const statusOf = ({ round, status }: Table) => (state === 'reg' && round === 0 ? 'reg' : status);
  const open = state === 'reg' ? rounds[0] : all;
  return {
    name: rules.name,
    state,
    fee: rules.fee,
    startAt,
    startsIn: Math.max(0, startAt - now),
    dailyAt: rules.dailyAt,
    registered: registration.taken(),
    entrants,
    activeTables: state === 'reg' ? rounds[0].length : playing,
    pool,
    prizes: prizesOf(pool, entrants),
    winner: state === 'done' ? winnerOf(shown) : null,
    me: mine(cup, shown),
    tables: open.map(table => {
      const { round, no, players, through } = table;
      const sitting = state === 'reg' ? registration.seats[no - 1] : players;
      return {
        id: play?.idOf(table),
        no,
        round,
        roundName: cup.rounds[round],
        status: statusOf(table),
        players: Array.from({ length: cup.seats }, (_, seat) => {
          const entrant: Entrant | null = sitting[seat] ?? null;
          if (!entrant) return null;
          const { uid, name } = entrant;
          const me = uid === player;
          return { name, bot: uid === undefined, me, adv: through.includes(entrant) };
        }),
      };
    }),
    bracket: rounds.map(row =>
      row.map(table => ({ status: statusOf(table), id: play?.idOf(table), no: table.no })),
    ),
  };
}

function mine(cup: Cup, { registration, play, player }: Shown): Tournament['me'] {
  const chair = registration.find(player);
  if (!chair) return null;
  if (!play) return { st: 'reg', round: cup.rounds[0], place: null };
  const { place = null } = registration.seats[chair.table][chair.seat]!;
  const at = play.bracket.rounds
    .flat()
    .findLast(({ players }) => players.some(p => p.uid === player))!;
  const round = cup.rounds[at.round];
  if (place !== null) return { st: 'out', round, place };
  return { st: at.status === 'play' ? 'play' : 'wait', round, place };
}
