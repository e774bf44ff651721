import { wait } from './motion.ts';

/** A retry comes so long after the try that failed. */
export const RETRY_MS = 3000;

/**
 * Asks until an answer comes, for whoever can't go on without. `failed` hears of each try that
 * brought none, and gives up by throwing.
 */
export async function untilAnswered<T>(
  ask: () => Promise<T>,
  failed: (error: unknown, tries: number) => void = () => {},
): Promise<T> {
  for (let tries = 1; ; tries++) {
    try {
      return await ask();
    } catch (error) {
      failed(error, tries);
    }
    await wait(RETRY_MS);
  }
}
