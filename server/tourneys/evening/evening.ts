import type { EveningInfo } from '../../../logic/portal/tourneys/evening.ts';
import type { Room } from '../../tables/space.ts';
import { openDesk } from '../desk.ts';
import { openNews } from '../news.ts';
import { poolOf, prizesOf } from '../prizes.ts';
import { type Chair, openRegistration, type Registration } from '../registration.ts';
import type { Results } from '../results.ts';
import { DAY, MINUTE, stopwatch } from '../schedule.ts';
import { type Contender, openPlay } from './play.ts';
import { nextStart, rulesOf, tablesOf } from './rules.ts';
import { type Evening, standingsOf, tournamentOf } from './view.ts';

const PAGE = 'turneu';
const GAME = 'pokerro';
const NEXT_MS = MINUTE;
/** A prize wants that many hands in which its player put in chips. */
const PLAYED_HANDS = 5;

/** The evening's poker tournament, from one registration to the next. */
export function openEvening(room: Room, results: Results, changed: () => void) {
  const { services } = room;
  const { now, rnd } = services;
  const rules = () => rulesOf(services.settings.all());
  const enabled = (): boolean =>
    rules().enabled && [PAGE, GAME].every(id => services.settings.isOpen(id));
  const passed = stopwatch(now);
  const news = openNews(room, {});
  let nextReg = 0;
  let current = newEvening();
  let recent = results.winners(PAGE);

  function newEvening(): Evening {
    const { seats } = rules();
    return {
      state: 'reg',
      startAt: nextStart(rules(), now()),
      registration: openRegistration(tablesOf(rules()).least, seats, rnd),
      pool: 0,
      prizes: [],
    };
  }

  const desk = openDesk(room, {
    page: PAGE,
    kept: 'evening',
    current: () => current,
    terms: rules,
    enabled,
    choose,
    // They are there from the outset: entrants take their seats.
    leadMs: Number.POSITIVE_INFINITY,
    remind(player, min, at) {
      const { name } = rules();
      news.send(player, 'tSoon', { name, min, at });
      news.call(player, name, PAGE, `start, la ${at}`);
    },
    changed,
  });

  /** Computers make room, at the first table first. When people are everywhere, a table is added. */
  function choose(registration: Registration): Chair | undefined {
    const { seats } = registration;
    const chairs = seats.flatMap((row, table) =>
      row.map((entrant, seat) => ({ table, seat, entrant })),
    );
    const open = chairs.filter(({ entrant }) => entrant?.uid === undefined);
    const chair = open.find(({ entrant }) => entrant) ?? open[0];
    if (chair || seats.length >= tablesOf(rules()).most) return chair;
    registration.addTable();
    return { table: seats.length - 1, seat: 0 };
  }

  // The tournament

  function start(): void {
    const { registration } = current;
    const { fillBots, minEntrants } = rules();
    if (registration.people().length === 0) return openNext();
    const obstacle = desk.obstacle();
    if (obstacle) return callOff(obstacle);
    while (fillBots && registration.taken() < registration.places()) registration.addComputer();
    const entrants = registration.taken();
    if (entrants < Math.max(2, fillBots ? 0 : minEntrants)) {
      return callOff('Nu s-au înscris destui jucători.');
    }
    const pool = poolOf(rules(), entrants);
    const play = openPlay({
      room,
      changed,
      // The settings may have changed since the tables were laid out.
      rules: { ...rules(), seats: registration.seats[0].length },
      seated: registration.seats,
      onOut({ uid, bot, place }) {
        if (!bot) news.tell(Number(uid), 'tOut', { place, entrants });
      },
      onMoved({ uid, bot }, from, to) {
        if (!bot) news.send(Number(uid), 'tMoved', { from: from.name, to: to.name });
      },
      onFinal: players => room.sendAll('tFinal', { players }),
      onWon: finish,
    });
    current = { ...current, state: 'run', play, pool, prizes: prizesOf(pool, entrants) };
    desk.keep();
    for (const player of registration.people()) callToTable(player);
  }

  function callToTable(player: number): void {
    const { name } = rules();
    const table = current.play?.placeOf(player)?.id;
    news.send(player, 'tStart', { name, table, back: false });
    news.call(player, name, PAGE, 'masa ta', 'go');
    const game = services.settings.gameName(GAME) ?? '';
    services.push.tell(player, 'tourney', [game], { game: PAGE, table: 'go' });
  }

  function callOff(why: string): void {
    desk.payAllBack();
    for (const player of current.registration.people()) news.tell(player, 'tCancel', { why });
    openNext();
  }

  /** Hands that a prize asks for; of a short tournament, every fourth one. */
  const wanted = ({ dealt }: Contender): number => Math.min(PLAYED_HANDS, Math.ceil(dealt / 4));

  function finish(): void {
    const { play, pool } = current;
    if (!play) return;
    const ranking = [...play.contenders.values()].sort((a, b) => a.place! - b.place!);
    const here = ranking.filter(({ bot, uid }) => bot || services.players.find(Number(uid)));
    const worthy = here.filter(player => player.bot || player.played >= wanted(player));
    const prizes = prizesOf(pool, worthy.length);
    for (const [i, player] of worthy.entries()) player.prize = prizes[i] ?? 0;

    const people = here.flatMap(({ bot, uid, place = 0, prize = 0 }) =>
      bot ? [] : { uid: Number(uid), place, prize },
    );
    desk.payOut(people);
    const [champion] = ranking;
    results.keep(PAGE, ranking.length, champion.bot ? champion.name : undefined, people);
    current.state = 'done';
    nextReg = passed() + NEXT_MS;
    recent = results.winners(PAGE);
    changed();

    const { name } = play.rules;
    for (const player of here) {
      const { uid, place = 0, prize = 0, played } = player;
      if (player.bot) continue;
      if (prize > 0) news.tell(Number(uid), 'tPrize', { name, place, prize });
      else if (!worthy.includes(player) && place <= current.prizes.length) {
        const data = { name, place, min: wanted(player), hands: played };
        news.tell(Number(uid), 'tNoPrize', data);
      }
    }
    room.sendAll('tDone', { winner: { name: champion.name, bot: champion.bot } });
  }

  function openNext(): void {
    current.play?.close();
    current = newEvening();
    desk.begin();
    changed();
  }

  /** Another hour or other terms. */
  function renew(): void {
    if (current.state === 'reg' && now() < current.startAt) {
      if (current.registration.people().length === 0) current = newEvening();
      else if (!enabled()) return callOff('Turneele sunt oprite acum.');
      // Whoever has entered may have no time at another hour.
      else if (current.startAt !== nextStart(rules(), now())) {
        return callOff('Ora turneului s-a schimbat.');
      }
      desk.begin();
    }
    changed();
  }

  function tick(): void {
    if (current.state === 'run') current.play?.tick();
    else if (current.state === 'done') {
      if (passed() >= nextReg) openNext();
    } else if (now() >= current.startAt) start();
    else {
      // The clock was ahead, and today's tournament taken for a past one.
      const far = current.startAt - now() > DAY;
      if (far && current.startAt !== nextStart(rules(), now())) renew();
      desk.tick();
    }
  }

  const info = (player: number): EveningInfo => ({
    enabled: enabled(),
    current:
      enabled() || current.state === 'run'
        ? tournamentOf(current, rules(), player, now())
        : undefined,
    recent,
  });

  for (const player of desk.restore()) {
    news.tell(player, 'tCancel', { why: 'Serverul a fost repornit.' });
  }
  services.settings.onChange(renew);

  return {
    tick,
    info,
    play: () => current.play,
    standings: () => standingsOf(current),
    register(player: number, data: Record<string, unknown>) {
      const done = desk.register(player, data);
      return { ...info(player), ...done };
    },
    unregister(player: number) {
      const done = desk.unregister(player);
      return { ...info(player), ...done };
    },
    catchUp: news.catchUp,
    leaderboard: (player: number, period: unknown) => results.leaderboard(PAGE, period, player),
    close: () => current.play?.close(),
  };
}
