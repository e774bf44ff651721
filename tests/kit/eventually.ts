import { vi } from 'vitest';

/** Waits until the check succeeds. A busy machine may need far longer than the default second. */
export const eventually = <T>(check: () => T | Promise<T>): Promise<T> =>
  vi.waitFor(check, { timeout: 60_000 });
