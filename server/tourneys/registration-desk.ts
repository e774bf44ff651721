import { Refusal } from '../../logic/base/error.ts';
import { whole } from '../../logic/base/input.ts';
import { clockTime } from '../../logic/base/time-zone.ts';
import { type Cup, cups } from '../../logic/tourneys/cups.ts';
import type { Registration, SeatPosition } from '../../logic/tourneys/registration.ts';
import { isLate, MINUTE } from '../../logic/tourneys/schedule.ts';
import type { Hub } from '../tables/namespace.ts';

const REMINDERS = [5, 30];

/** Names under which the registrations of each tournament are saved. */
export const EVENING = 'evening';
export const storageKeyOf = ({ game }: Cup): string => `knockout-${game}`;
const ALL = [EVENING, ...cups.map(storageKeyOf)];

/** A tournament and its registrations. */
export interface ScheduledTourney {
  state: 'reg' | 'run' | 'done';
  startAt: number;
  registration: Registration;
}

export interface DeskOptions {
  /** The id of the tournament's own page, also used in the catalogue and the ledger. */
  page: string;
  /** The name under which the registrations are saved, so that they survive a restart. */
  storageKey: string;
  current(): ScheduledTourney;
  terms(): { name: string; fee: number; fillBots: boolean; namedPct: number };
  enabled(): boolean;
  /** Returns the tournament's first start time after `time`. */
  nextStart(time: number): number;
  /** Returns a seat for a player who hasn't chosen one. */
  choose(registration: Registration): SeatPosition | undefined;
  /** Computer players join one by one during this time before the start. */
  leadMs: number;
  remind(player: number, min: number, at: string): void;
  changed(): void;
}

interface SavedRegistrations {
  name: string;
  state: ScheduledTourney['state'];
  startAt: number;
  people: (Partial<SeatPosition> & { uid: number; fee?: number })[];
  reminded: number;
}

/** Manages the registrations for a tournament and their entry fees. */
export function openRegistrationDesk(hub: Hub, options: DeskOptions) {
  const { services } = hub;
  const { page, storageKey, current, terms, enabled, changed } = options;
  const bank = hub.bank('', page);
  const fees = new Map<number, number>();

  const read = (name: string) =>
    (services.keyValues.read(name) ?? {}) as Partial<SavedRegistrations>;

  /** The time at which the last reminder was due. It is saved, so that a restart repeats none. */
  let { reminded = 0 } = read(storageKey);

  /**
   * Saves the registrations. After a restart, the portal refunds all entry fees, and `restore`
   * registers and charges the players again.
   */
  function keep(): void {
    const { state, startAt, registration } = current();
    const people = registration
      .people()
      .map(uid => ({ uid, fee: fees.get(uid), ...registration.find(uid) }));
    const { name } = terms();
    services.keyValues.write(storageKey, {
      name,
      state,
      startAt,
      people,
      reminded,
    } satisfies SavedRegistrations);
  }

  /**
   * Takes the entry fee; returns false if the player can't pay it. `agreed` is the fee that the
   * player paid before a restart; a higher new fee doesn't apply to this player.
   */
  function pay(player: number, agreed = Number.POSITIVE_INFINITY): boolean {
    const fee = Math.min(agreed, terms().fee);
    if (!bank.take(player, fee)) return false;
    fees.set(player, fee);
    return true;
  }

  const sit = (uid: number, chair: SeatPosition): void =>
    current().registration.put(chair, { uid, name: services.players.profile(uid).name });

  function payBack(player: number): void {
    // A player who paid no fee may have deleted the account since.
    if (services.players.find(player)) bank.refund(player, fees.get(player) ?? 0);
    fees.delete(player);
  }

  /**
   * Returns whether a saved start time is still valid: it matches the present schedule, and lies in
   * the future or only a few minutes back.
   */
  function isStillDue(startAt: number): boolean {
    const now = services.now();
    return !isLate(startAt, now) && startAt === options.nextStart(Math.min(now, startAt - 1));
  }

  function checkReg(): void {
    if (current().state !== 'reg') throw new Refusal('Înscrierile sunt închise.');
  }

  /**
   * Refuses a player who is registered for another tournament at the same hour: they could play
   * only one, and would lose a fee.
   */
  function checkHour(player: number): void {
    const { startAt } = current();
    const others = ALL.filter(name => name !== storageKey).map(read);
    const other = others.find(
      ({ state, people = [], ...tourney }) =>
        state === 'reg' && tourney.startAt === startAt && people.some(({ uid }) => uid === player),
    );
    if (other) throw new Refusal(`Ești înscris la ${other.name}, care începe la aceeași oră.`);
  }

  function chosenSeat(data: Record<string, unknown>): SeatPosition | undefined {
    if (data.table === undefined && data.seat === undefined) return undefined;
    const { seats } = current().registration;
    const table = whole(data.table, 0, seats.length - 1);
    const seat = whole(data.seat, 0, seats[0].length - 1);
    if (table === undefined || seat === undefined) throw new Refusal('Locul nu există.');
    return { table, seat };
  }

  const answer = (player: number, moved = false) => ({
    credit: services.players.profile(player).credit,
    moved,
  });

  return {
    keep,

    /**
     * Registers the saved players again after a restart. Returns the players who could not be
     * registered again; their fees have been refunded.
     */
    restore(): number[] {
      const { state, startAt = 0, people = [] } = read(storageKey);
      const { registration } = current();
      if (state === 'reg' && isStillDue(startAt) && enabled()) {
        current().startAt = startAt;
        for (const { uid, fee, table = 0, seat = 0 } of people) {
          const held = { table, seat };
          const chair = registration.isFree(held) ? held : options.choose(registration);
          if (chair && pay(uid, fee)) sit(uid, chair);
        }
      }
      keep();
      return people.map(({ uid }) => uid).filter(uid => !registration.find(uid));
    },

    register(player: number, data: Record<string, unknown>) {
      checkReg();
      if (!enabled()) throw new Refusal('Turneele sunt oprite acum.');
      hub.checkOpen(page);
      const { registration } = current();
      const wanted = chosenSeat(data);
      const held = registration.find(player);
      if (held && !wanted) return answer(player);
      if (!held) checkHour(player);
      if (wanted && !registration.isFree(wanted)) throw new Refusal('Locul s-a ocupat între timp.');
      const chair = wanted ?? options.choose(registration);
      if (!chair) throw new Refusal('Toate locurile sunt ocupate.');
      if (held) registration.put(held, null);
      else if (!pay(player)) throw new Refusal('Nu ai destule puncte pentru taxa de înscriere.');
      sit(player, chair);
      keep();
      changed();
      return answer(player, held !== undefined);
    },

    unregister(player: number) {
      checkReg();
      const held = current().registration.find(player);
      if (!held) throw new Refusal('Nu ești înscris la turneu.');
      current().registration.put(held, null);
      payBack(player);
      keep();
      changed();
      return answer(player);
    },

    /**
     * Adds computer players over time, so that the tournament doesn't look empty, and reminds
     * entrants of the start.
     */
    tick(): void {
      const { registration, startAt } = current();
      const left = startAt - services.now();
      const { fillBots, namedPct } = terms();
      const day = 1 - Math.min(1, left / options.leadMs);
      const named = Math.floor((registration.size() * Math.min(100, namedPct) * day) / 100);
      if (fillBots && registration.taken() < named) {
        while (registration.taken() < named) registration.addComputer();
        changed();
      }

      const due = REMINDERS.map(minutes => startAt - minutes * MINUTE).find(
        at => at <= startAt - left,
      );
      // During maintenance, players can't open the tournament, so they are reminded afterwards.
      if (!due || due === reminded || services.settings.all().maintenance.on) return;
      reminded = due;
      keep();
      const [min, at] = [Math.ceil(left / MINUTE), clockTime(startAt)];
      for (const player of registration.people()) options.remind(player, min, at);
    },

    /** Called for each new tournament, and when the settings have changed. */
    begin(): void {
      // If the fee has gone down, players who paid more get the difference back.
      const { fee } = terms();
      for (const [player, paid] of fees) {
        if (paid <= fee) continue;
        bank.refund(player, paid - fee);
        fees.set(player, fee);
      }
      keep();
    },

    /** Returns the reason why the tournament must be cancelled, or undefined if it can start. */
    obstacle(): string | undefined {
      const { maintenance } = services.settings.all();
      if (!enabled() || maintenance.on) return 'Turneele sunt oprite acum.';
      const late = isLate(current().startAt, services.now());
      return late ? 'Serverul a fost oprit la ora startului.' : undefined;
    },

    payAllBack(): void {
      for (const player of [...fees.keys()]) payBack(player);
    },

    /**
     * Pays the prizes at the end. Players without a prize are included with 0, which settles their
     * entry fee.
     */
    payOut(people: { uid: number; prize: number }[]): void {
      for (const { uid, prize } of people) bank.pay(uid, prize);
      fees.clear();
      services.keyValues.write(storageKey, null);
    },
  };
}
