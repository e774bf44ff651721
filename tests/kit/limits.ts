/** Time limit for waits. It only ends those that never succeed: busy machines need minutes. */
export const HANGS_MS = 300_000;
