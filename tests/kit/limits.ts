/**
 * Time limit for waits. It only ends waits that never succeed, because busy machines need minutes.
 */
export const HANGS_MS = 300_000;
