export const STARTUP_REDIRECT_WINDOW_MS = 3000;
export const STARTUP_REDIRECT_LIMIT = 8;

export type StartupRedirectGuard = { windowStartedAt: number; redirectsInWindow: number; stopped: boolean };

export function createStartupRedirectGuard(): StartupRedirectGuard {
  return { windowStartedAt: 0, redirectsInWindow: 0, stopped: false };
}

/** `stopping` is true only for the first redirect that isn't allowed. */
export function evaluateStartupRedirect(
  state: StartupRedirectGuard,
  nowMs: number,
): { allow: boolean; stopping: boolean; next: StartupRedirectGuard } {
  if (state.stopped) return { allow: false, stopping: false, next: state };

  const isNewWindow = nowMs - state.windowStartedAt >= STARTUP_REDIRECT_WINDOW_MS;
  const windowStartedAt = isNewWindow ? nowMs : state.windowStartedAt;
  const redirectsInWindow = isNewWindow ? 1 : state.redirectsInWindow + 1;
  const stopped = redirectsInWindow > STARTUP_REDIRECT_LIMIT;
  return { allow: !stopped, stopping: stopped, next: { windowStartedAt, redirectsInWindow, stopped } };
}
