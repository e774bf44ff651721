import type { Champion } from '../../logic/portal/tourneys/records.ts';
import { type Fund, poolOf } from '../../logic/tourneys/prizes.ts';
import type { Registration } from '../../logic/tourneys/registration.ts';
import { DAY, MINUTE } from '../../logic/tourneys/schedule.ts';
import type { Room } from '../tables/space.ts';
import { type DeskOptions, type Opening, openDesk } from './desk.ts';
import type { News } from './news.ts';
import type { Placed, Results } from './results.ts';
import { stopwatch } from './stopwatch.ts';

const NEXT_MS = MINUTE;

/** A tournament while it is played. */
interface Play {
  /** Runs every second. */
  tick(): void;
  close(): void;
}

export interface Tourney<P extends Play> extends Opening {
  /** From the start on. */
  play?: P;
  /** What the prizes are paid from; 0 until the start. */
  pool: number;
}

interface Options<P extends Play>
  extends Pick<DeskOptions, 'page' | 'kept' | 'choose' | 'leadMs' | 'nextStart' | 'changed'> {
  /** The game that is played, whose pages show the tables. */
  game: string;
  terms(): ReturnType<DeskOptions['terms']> & Fund & { enabled: boolean };
  layOut(): Registration;
  /** With fewer entrants it is called off. */
  least(): number;
  begin(registration: Registration): P;
  news: News;
  /** The event that reminds entrants of the start. */
  soon: 'kSoon' | 'tSoon';
  calledOff(player: number, why: string): void;
  results: Results;
  /** Under which name its results are kept. */
  board: string;
  info(player: number): object;
}

const shape = ({ registration }: Opening): string =>
  registration.seats.map(({ length }) => length).join();

/** One tournament after the other: each is entered, played, and over for a minute. */
export function openSeason<P extends Play>(room: Room, options: Options<P>) {
  const { now, settings } = room.services;
  const { page, game, terms, nextStart, news, results, board, info, changed } = options;
  const enabled = (): boolean => terms().enabled && [page, game].every(id => settings.isOpen(id));
  const passed = stopwatch(now);
  let nextReg = 0;
  /** The prizes are paid, though the last result may still be looked at. */
  let decided = false;
  let current = opening();

  function opening(): Tourney<P> {
    return { state: 'reg', startAt: nextStart(now()), registration: options.layOut(), pool: 0 };
  }

  const desk = openDesk(room, {
    ...options,
    current: () => current,
    enabled,
    remind(player, min, at) {
      const { name } = terms();
      news.send(player, options.soon, { min, name, at });
      news.call(player, name, page, `start, la ${at}`);
    },
  });

  function start(): void {
    const { registration } = current;
    if (registration.people().length === 0) return openNext();
    const obstacle = desk.obstacle();
    if (obstacle) return callOff(obstacle);
    if (terms().fillBots) {
      while (registration.taken() < registration.size()) registration.addComputer();
    }
    if (registration.taken() < options.least()) return callOff('Nu s-au înscris destui jucători.');
    const pool = poolOf(terms(), registration.taken());
    current = { ...current, state: 'run', pool, play: options.begin(registration) };
    desk.keep();
    tick();
  }

  function callOff(why: string): void {
    desk.payAllBack();
    for (const player of current.registration.people()) options.calledOff(player, why);
    openNext();
  }

  function openNext(): void {
    current.play?.close();
    current = opening();
    decided = false;
    desk.begin();
    changed();
  }

  /** Another hour or other terms. */
  function renew(): void {
    // Maintenance covers all pages: nobody shall pay for a tournament that goes on without them.
    if (current.state === 'run' && !decided && settings.all().maintenance.on) {
      return callOff('Turneele sunt oprite acum.');
    }
    if (current.state === 'reg' && now() < current.startAt) {
      const next = opening();
      const moved = next.startAt !== current.startAt;
      if (current.registration.people().length > 0) {
        if (!enabled()) return callOff('Turneele sunt oprite acum.');
        // Whoever has entered may have no time at another hour.
        if (moved) return callOff('Ora turneului s-a schimbat.');
      } else if (moved || !terms().fillBots || shape(next) !== shape(current)) {
        // Computers that have entered stay in it otherwise.
        current = next;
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
      if (current.startAt - now() > DAY && current.startAt !== nextStart(now())) renew();
      desk.tick();
    }
  }

  // What a restart has broken off is over; the fees are back.
  for (const player of desk.restore()) options.calledOff(player, 'Serverul a fost repornit.');
  settings.onChange(renew);

  return {
    current: (): Readonly<Tourney<P>> => current,
    enabled,
    tick,
    /**
     * Pays at once, so that no stop of the server takes a prize. Answers what ends the tournament and
     * tells of it, for when its last result has been looked at.
     */
    finish(people: Placed[], champion: Champion, tell: () => void): () => void {
      desk.payOut(people);
      decided = true;
      const computer = champion.bot ? champion.name : undefined;
      results.keep(board, current.registration.taken(), computer, people);
      return () => {
        current.state = 'done';
        nextReg = passed() + NEXT_MS;
        changed();
        tell();
      };
    },
    register(player: number, data: Record<string, unknown>) {
      const done = desk.register(player, data);
      return { ...info(player), ...done };
    },
    unregister(player: number) {
      const done = desk.unregister(player);
      return { ...info(player), ...done };
    },
    leaderboard: (player: number, period: unknown) => results.leaderboard(board, period, player),
    close: (): void => current.play?.close(),
  };
}
