import { vi } from 'vitest';
import { HANGS_MS } from './limits.ts';

/** Waits until the check succeeds. A busy machine may need far longer than the default second. */
export const eventually = <T>(check: () => T | Promise<T>): Promise<T> =>
  vi.waitFor(check, { timeout: HANGS_MS });
