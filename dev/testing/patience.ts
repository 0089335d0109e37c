/**
 * How long a test waits for an expected result. Long, because the machine may be slow and only a failing test waits
 * this long.
 */
export const PATIENCE_MS = 30_000;
