import { wait } from './motion.ts';

/** Between one try and the next. */
export const AGAIN_MS = 3000;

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
    await wait(AGAIN_MS);
  }
}
