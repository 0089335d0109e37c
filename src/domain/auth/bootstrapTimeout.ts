import { raceTimeout } from '@/core/async/timeout';

export const AUTH_PASSWORD_SIGN_IN_TIMEOUT_MS = 20_000;
export const AUTH_PROFILE_BOOTSTRAP_TIMEOUT_MS = 20_000;
export const AUTH_CALLBACK_EXCHANGE_TIMEOUT_MS = 20_000;
export const AUTH_COMPLETE_SESSION_TIMEOUT_MS = 45_000;
export const AUTH_PASSWORD_RESET_BOOT_TIMEOUT_MS = 45_000;
/** An exchange that has run this long is no longer joined: a new delivery of its link starts afresh. */
export const AUTH_EXCHANGE_STALE_AFTER_MS = 30_000;

export class AuthBootstrapTimeoutError extends Error {
  override name = 'AuthBootstrapTimeoutError';
  readonly phase: string;

  constructor(phase: string, ms: number) {
    super(`${phase} timed out after ${ms}ms`);
    this.phase = phase;
  }
}

/** The work is not cancelled: a caller that must not act on its late outcome guards itself. */
export function withAuthBootstrapTimeout<T>(work: PromiseLike<T>, ms: number, phase: string): Promise<T> {
  return raceTimeout(work, ms, () => {
    throw new AuthBootstrapTimeoutError(phase, ms);
  });
}
