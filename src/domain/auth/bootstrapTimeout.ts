import { raceTimeout } from '@/core/async/timeout';

export const AUTH_PASSWORD_SIGN_IN_TIMEOUT_MS = 20_000;
export const AUTH_PROFILE_BOOTSTRAP_TIMEOUT_MS = 20_000;
export const AUTH_CALLBACK_EXCHANGE_TIMEOUT_MS = 20_000;
export const AUTH_COMPLETE_SESSION_TIMEOUT_MS = 45_000;
export const AUTH_PASSWORD_RESET_BOOT_TIMEOUT_MS = 45_000;
/** After this time, a new delivery of the same link starts a new exchange instead of waiting for the running one. */
export const AUTH_EXCHANGE_STALE_AFTER_MS = 30_000;

export class AuthBootstrapTimeoutError extends Error {
  override name = 'AuthBootstrapTimeoutError';
  readonly phase: string;

  constructor(phase: string, ms: number) {
    super(`${phase} timed out after ${ms}ms`);
    this.phase = phase;
  }
}

/** The work isn't cancelled. The caller must ignore its result if it arrives after the timeout. */
export function withAuthBootstrapTimeout<T>(work: PromiseLike<T>, ms: number, phase: string): Promise<T> {
  return raceTimeout(work, ms, () => {
    throw new AuthBootstrapTimeoutError(phase, ms);
  });
}
