type FailureMode =
  | 'supabase'
  | 'unavailable'
  | 'cancelled'
  | 'already_registered'
  | 'account_not_found'
  | 'otp_send_failed'
  /** It may have worked. */
  | 'unanswered'
  /** A new e-mail address still waits for the link that went to the other one. */
  | 'half_confirmed'
  | 'invite_only_blocked'
  | 'check_failed';

export type AuthServiceSuccess = { ok: true; mode: 'supabase'; userId?: string };

/** Screens show the message through `localizeAuthServiceMessage`. */
export type AuthServiceFailure =
  | { ok: false; mode: FailureMode; message: string }
  | { ok: false; mode: 'rate_limited'; message: string; retryAfterSeconds: number }
  /** The link goes on if the person says that this account is theirs, and `confirmLinkAccount` is told so. */
  | { ok: false; mode: 'unconfirmed'; message: string; account: string };

export type AuthServiceResult = AuthServiceSuccess | AuthServiceFailure;

export const AUTH_SUCCESS: AuthServiceSuccess = { ok: true, mode: 'supabase' };

export function authFailure(message: string, mode: FailureMode = 'supabase'): AuthServiceFailure {
  return { ok: false, mode, message };
}

export const BACKEND_NOT_CONFIGURED = authFailure('Supabase is not configured.', 'unavailable');
