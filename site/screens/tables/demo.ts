import type { Payment } from '../../../logic/base/task-queue.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer, TableId } from './connection.ts';
import { demoStake } from './demo-stake.ts';

// Shared by all tables of the demo mode. They run in the page, by the same rules as on the game
// server, and the credit is stored on the device.

/** The player's id at demo tables. */
export const ME = 'me';

export const demoName = (): string => VeskProfile.get().name || 'Jucător';

export const demoCredit = (): number => VeskProfile.get().credit;

/**
 * Returns the functions with which demo tables take and pay credit. First refunds the stake of a
 * game that was interrupted when the page closed.
 */
export function demoPayments(game: string) {
  const stake = demoStake(game, 'amount');
  let open = 0;
  const move = (credit: number, left: number) => {
    VeskProfile.localCredit(credit);
    open = Math.max(0, left);
    stake.keep(open);
  };
  stake.giveBack();
  return {
    async debit(_: unknown, amount: number): Promise<boolean> {
      if (demoCredit() < amount) return false;
      move(-amount, open + amount);
      return true;
    },
    /**
     * Increases the seat's stake by `amount`, or by the remaining credit if that is less. Returns
     * the increase.
     */
    async extra(seat: { staked: number }, amount: number): Promise<number> {
      const taken = Math.max(0, Math.min(amount, demoCredit()));
      move(-taken, open + taken);
      seat.staked += taken;
      return taken;
    },
    /** Pays the player. A payout settles the whole stake; a refund only reduces it. */
    async credit(_: unknown, amount: number, payment: Payment): Promise<void> {
      move(amount, 'payout' in payment ? 0 : open - amount);
    },
  };
}

interface DemoTable<View, Event> {
  readonly id: TableId;
  view(uid: string): View;
  drainEvents(): Event[];
}

/**
 * Manages which demo table the player watches, and sends its states with the events since the
 * previous one.
 */
export function demoWatcher<View extends object, Event, Table extends DemoTable<View, Event>>(
  tables: () => readonly Table[],
  push: (state: View & { ev: Event[] }) => void,
) {
  let followed: TableId | undefined;
  const find = (id?: TableId) => tables().find(table => table.id === id);
  const stateOf = (table: Table) => ({ ...table.view(ME), ev: table.drainEvents() });
  return {
    find,
    stateOf,
    followed: () => find(followed),
    follow(id: TableId) {
      followed = id;
    },
    async watch(id: TableId): Promise<Answer<{ state: View & { ev: Event[] } }>> {
      followed = id;
      const table = find(id);
      if (!table) return { ok: false, error: 'Masa nu există.' };
      return { ok: true, state: { ...table.view(ME), ev: [] } };
    },
    /**
     * Pass this to the tables as `onChange`. Tables call it in the middle of a change, so the state
     * is sent only after the change is complete.
     */
    changed({ id }: { readonly id: TableId }) {
      if (id !== followed) return;
      queueMicrotask(() => {
        const table = find(id);
        if (table) push(stateOf(table));
      });
    },
  };
}

/**
 * Runs `work`. If the rules refuse it by throwing an error, returns the error's message for the
 * player.
 */
export async function attempt<T extends object>(work: () => T | Promise<T>): Promise<Answer<T>> {
  try {
    return { ok: true, ...(await work()) };
  } catch (error) {
    return { ok: false, error: (error as Error).message };
  }
}

export const noChat = async (): Promise<Answer> => ({
  ok: false,
  error: 'Chatul merge doar cu serverul (acum ești în modul demo).',
});
