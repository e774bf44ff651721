/** Ends a wait for something that never happens. A busy machine may need minutes. */
export const HANGS_MS = 300_000;
