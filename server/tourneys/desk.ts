import { Refusal } from '../../logic/base/error.ts';
import { whole } from '../../logic/base/input.ts';
import { clockTime } from '../../logic/base/time-zone.ts';
import { type Cup, cups } from '../../logic/tourneys/cups.ts';
import type { Chair, Registration } from '../../logic/tourneys/registration.ts';
import { isLate, MINUTE } from '../../logic/tourneys/schedule.ts';
import type { Room } from '../tables/space.ts';

const REMINDERS = [5, 30];

/** Under which names registrations outlive a restart. */
export const EVENING = 'evening';
export const keptOf = ({ game }: Cup): string => `knockout-${game}`;
const ALL = [EVENING, ...cups.map(keptOf)];

/** A tournament that can be entered, or could be before it began. */
export interface Opening {
  state: 'reg' | 'run' | 'done';
  startAt: number;
  registration: Registration;
}

export interface DeskOptions {
  /** The tournament's own page, by which the catalogue and the books know it. */
  page: string;
  /** Under which name registrations outlive a restart. */
  kept: string;
  current(): Opening;
  terms(): { name: string; fee: number; fillBots: boolean; namedPct: number };
  enabled(): boolean;
  /** The first start after that time. */
  nextStart(time: number): number;
  /** Where somebody without a wish sits. */
  choose(registration: Registration): Chair | undefined;
  /** For so long before the start, computers come one by one. */
  leadMs: number;
  remind(player: number, min: number, at: string): void;
  changed(): void;
}

interface Kept {
  name: string;
  state: Opening['state'];
  startAt: number;
  people: (Partial<Chair> & { uid: number; fee?: number })[];
}

/** Where players enter a tournament and pay for it. */
export function openDesk(room: Room, options: DeskOptions) {
  const { services } = room;
  const { page, kept, current, terms, enabled, changed } = options;
  const bank = room.bank('', page);
  const fees = new Map<number, number>();
  /** When the last reminder was due. */
  let reminded = 0;

  const read = (name: string) => (services.facts.read(name) ?? {}) as Partial<Kept>;

  /** Registrations outlive a restart, which gives all fees back first. */
  function keep(): void {
    const { state, startAt, registration } = current();
    const people = registration
      .people()
      .map(uid => ({ uid, fee: fees.get(uid), ...registration.find(uid) }));
    const { name } = terms();
    services.facts.write(kept, { name, state, startAt, people } satisfies Kept);
  }

  /** Whoever entered for less keeps that price. */
  function pay(player: number, agreed = Number.POSITIVE_INFINITY): boolean {
    const fee = Math.min(agreed, terms().fee);
    if (!bank.take(player, fee)) return false;
    fees.set(player, fee);
    return true;
  }

  const sit = (uid: number, chair: Chair): void =>
    current().registration.put(chair, { uid, name: services.players.profile(uid).name });

  function payBack(player: number): void {
    // Whoever paid nothing may have deleted the account since.
    if (services.players.find(player)) bank.refund(player, fees.get(player) ?? 0);
    fees.delete(player);
  }

  /** Whether that start is still to come, or came just now, while the server was down. */
  function isAhead(startAt: number): boolean {
    const now = services.now();
    return !isLate(startAt, now) && startAt === options.nextStart(Math.min(now, startAt - 1));
  }

  function checkReg(): void {
    if (current().state !== 'reg') throw new Refusal('Înscrierile sunt închise.');
  }

  /** Whoever enters two tournaments of one hour loses a fee. */
  function checkHour(player: number): void {
    const { startAt } = current();
    const others = ALL.filter(name => name !== kept).map(read);
    const other = others.find(
      ({ state, people = [], ...tourney }) =>
        state === 'reg' && tourney.startAt === startAt && people.some(({ uid }) => uid === player),
    );
    if (other) throw new Refusal(`Ești înscris la ${other.name}, care începe la aceeași oră.`);
  }

  function wish(data: Record<string, unknown>): Chair | undefined {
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

    /** After a restart whoever was registered is so again; returns who is not, and has the fee back. */
    restore(): number[] {
      const { state, startAt = 0, people = [] } = read(kept);
      const { registration } = current();
      if (state === 'reg' && isAhead(startAt) && enabled()) {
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
      room.checkOpen(page);
      const { registration } = current();
      const wanted = wish(data);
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

    /** Nobody shall enter an empty hall, nor be late. */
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
      if (!due || due === reminded) return;
      reminded = due;
      const [min, at] = [Math.ceil(left / MINUTE), clockTime(startAt)];
      for (const player of registration.people()) options.remind(player, min, at);
    },

    /** Other terms, or another tournament. */
    begin(): void {
      // Nobody pays more than those who enter from now on.
      const { fee } = terms();
      for (const [player, paid] of fees) {
        if (paid <= fee) continue;
        bank.refund(player, paid - fee);
        fees.set(player, fee);
      }
      keep();
    },

    /** Why the tournament can't begin at its hour: nobody pays for one that they can't play. */
    obstacle(): string | undefined {
      const { maintenance } = services.settings.all();
      if (!enabled() || maintenance.on) return 'Turneele sunt oprite acum.';
      const late = isLate(current().startAt, services.now());
      return late ? 'Serverul a fost oprit la ora startului.' : undefined;
    },

    payAllBack(): void {
      for (const player of [...fees.keys()]) payBack(player);
    },

    /** Ends a tournament: what everybody won, 0 included, settles their fee. */
    payOut(people: { uid: number; prize: number }[]): void {
      for (const { uid, prize } of people) bank.pay(uid, prize);
      fees.clear();
      services.facts.write(kept, null);
    },
  };
}
