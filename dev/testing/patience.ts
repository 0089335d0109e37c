/** How long a test waits for what should come. Only one that fails waits so long, and a busy machine is slow. */
export const PATIENCE_MS = 30_000;
