import { vi } from 'vitest';

/** Waits until the check holds: a busy machine may need far longer than the usual second. */
export const soon = <T>(check: () => T | Promise<T>): Promise<T> =>
  vi.waitFor(check, { timeout: 20_000 });
