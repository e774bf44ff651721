/**
 * Time limit for waits in tests. It is this long because busy machines may need minutes; only waits
 * that would never end should reach it.
 */
export const HANGS_MS = 300_000;
