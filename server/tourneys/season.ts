import type { Champion } from '../../logic/portal/tourneys/records.ts';
import { type Fund, poolOf } from '../../logic/tourneys/prizes.ts';
import type { Registration } from '../../logic/tourneys/registration.ts';
import { DAY, MINUTE } from '../../logic/tourneys/schedule.ts';
import type { Hub } from '../tables/namespace.ts';
import type { Notifications } from './notifications.ts';
import {
  type DeskOptions,
  openRegistrationDesk,
  type ScheduledTourney,
} from './registration-desk.ts';
import type { RankedPlayer, Results } from './results.ts';
import { stopwatch } from './stopwatch.ts';

const NEXT_MS = MINUTE;

/** A tournament in progress, after the registration has closed. */
interface Play {
  /** Called every second. */
  tick(): void;
  close(): void;
}

export interface Tourney<P extends Play> extends ScheduledTourney {
  /** Undefined until the tournament starts. */
  play?: P;
  /** The total prize money; 0 until the start. */
  pool: number;
}

interface Options<P extends Play>
  extends Pick<DeskOptions, 'page' | 'storageKey' | 'choose' | 'leadMs' | 'nextStart' | 'changed'> {
  /** The id of the game that is played; its pages show the tables. */
  game: string;
  terms(): ReturnType<DeskOptions['terms']> & Fund & { enabled: boolean };
  newRegistration(): Registration;
  /** Returns the minimum number of entrants. With fewer, the tournament is cancelled. */
  minEntrants(): number;
  begin(registration: Registration): P;
  notifications: Notifications;
  /** The event that reminds entrants of the start. */
  soon: 'kSoon' | 'tSoon';
  notifyCancelled(player: number, why: string): void;
  results: Results;
  /** The name under which the results are saved. */
  board: string;
  info(player: number): object;
}

const shape = ({ registration }: ScheduledTourney): string =>
  registration.seats.map(({ length }) => length).join();

/**
 * Runs one tournament after the other. Each has a registration phase and is played; its result is
 * then shown for a minute.
 */
export function openSeason<P extends Play>(hub: Hub, options: Options<P>) {
  const { now, settings } = hub.services;
  const { page, game, terms, nextStart, notifications, results, board, info, changed } = options;
  const enabled = (): boolean => terms().enabled && [page, game].every(id => settings.isOpen(id));
  const passed = stopwatch(now);
  let nextReg = 0;
  /** True once the prizes are paid, even if the last result is still being shown. */
  let decided = false;
  let current = opening();

  function opening(): Tourney<P> {
    return {
      state: 'reg',
      startAt: nextStart(now()),
      registration: options.newRegistration(),
      pool: 0,
    };
  }

  const desk = openRegistrationDesk(hub, {
    ...options,
    current: () => current,
    enabled,
    remind(player, min, at) {
      const { name } = terms();
      notifications.send(player, options.soon, { min, name, at });
      notifications.invite(player, name, page, `start, la ${at}`);
      hub.services.push.notify(player, 'soon', [at, name], { game: page, table: 'go' });
    },
  });

  function start(): void {
    const { registration } = current;
    if (registration.people().length === 0) return openNext();
    const obstacle = desk.obstacle();
    if (obstacle) return cancel(obstacle);
    if (terms().fillBots) {
      while (registration.taken() < registration.size()) registration.addComputer();
    }
    if (registration.taken() < options.minEntrants())
      return cancel('Nu s-au înscris destui jucători.');
    const pool = poolOf(terms(), registration.taken());
    current = { ...current, state: 'run', pool, play: options.begin(registration) };
    desk.keep();
    tick();
  }

  function cancel(why: string): void {
    desk.payAllBack();
    for (const player of current.registration.people()) options.notifyCancelled(player, why);
    openNext();
  }

  function openNext(): void {
    current.play?.close();
    current = opening();
    decided = false;
    desk.begin();
    changed();
  }

  /** Applies changed settings, such as another start time or fee. */
  function renew(): void {
    // During maintenance, all pages are blocked. Players must not pay for a tournament that they
    // can't play.
    if (current.state === 'run' && !decided && settings.all().maintenance.on) {
      return cancel('Turneele sunt oprite acum.');
    }
    if (current.state === 'reg' && now() < current.startAt) {
      const next = opening();
      const moved = next.startAt !== current.startAt;
      if (current.registration.people().length > 0) {
        if (!enabled()) return cancel('Turneele sunt oprite acum.');
        // Registered players may not have time at the new hour, so the tournament is cancelled.
        if (moved) return cancel('Ora turneului s-a schimbat.');
      } else if (moved || !terms().fillBots || shape(next) !== shape(current)) {
        // No human player has registered yet, so the tournament can be replaced by one with the new
        // settings.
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
      // If the server's clock was ahead when this start was calculated, today's tournament would be
      // skipped, so the start is calculated again.
      if (current.startAt - now() > DAY && current.startAt !== nextStart(now())) renew();
      desk.tick();
    }
  }

  // A restart cancels a running tournament. Its entry fees have already been refunded.
  for (const player of desk.restore()) options.notifyCancelled(player, 'Serverul a fost repornit.');
  settings.onChange(renew);

  return {
    current: (): Readonly<Tourney<P>> => current,
    enabled,
    tick,
    /**
     * Pays the prizes at once, so that they aren't lost if the server stops. Returns a function
     * that ends the tournament and announces the result; the caller runs it after the last result
     * has been shown.
     */
    finish(people: RankedPlayer[], champion: Champion, announce: () => void): () => void {
      desk.payOut(people);
      decided = true;
      const computer = champion.bot ? champion.name : undefined;
      results.keep(board, current.registration.taken(), computer, people);
      return () => {
        current.state = 'done';
        nextReg = passed() + NEXT_MS;
        changed();
        announce();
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
