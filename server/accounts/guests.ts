import type { House } from '../house.ts';

export const NAMELESS = 'Jucător';

/** Makes the account that a device plays on until its owner registers. */
export function newGuest(
  house: House,
  { device }: { device: string | null; ref?: unknown },
): number {
  const { store, ledger, settings, now } = house;
  return store.atomic(() => {
    const { id } = store.run(
      'INSERT INTO players (device, name, created_at, last_seen) VALUES (?, ?, ?, ?)',
      ...[device, NAMELESS, now(), now()],
    );
    ledger.give(id, 'start', settings.all().startCredit);
    return id;
  });
}
