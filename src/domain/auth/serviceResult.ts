type FailureMode =
  | 'supabase'
  | 'unavailable'
  | 'cancelled'
  | 'already_registered'
  | 'account_not_found'
  | 'otp_send_failed'
  /** No response arrived, so the request may have succeeded. */
  | 'unanswered'
  /**
   * The person opened one of the two links that confirm a new e-mail address. They still have to open the link that was
   * sent to the other address.
   */
  | 'half_confirmed'
  | 'invite_only_blocked'
  | 'check_failed';

export type AuthServiceSuccess = { ok: true; mode: 'supabase'; userId?: string };

/** Screens translate the message with `localizeAuthServiceMessage`. */
export type AuthServiceFailure =
  | { ok: false; mode: FailureMode; message: string }
  | { ok: false; mode: 'rate_limited'; message: string; retryAfterSeconds: number }
  /**
   * The link belongs to this account. To continue, the person must confirm that the account is theirs, and the screen
   * then calls `confirmLinkAccount`.
   */
  | { ok: false; mode: 'unconfirmed'; message: string; account: string };

export type AuthServiceResult = AuthServiceSuccess | AuthServiceFailure;

export const AUTH_SUCCESS: AuthServiceSuccess = { ok: true, mode: 'supabase' };

export function authFailure(message: string, mode: FailureMode = 'supabase'): AuthServiceFailure {
  return { ok: false, mode, message };
}

export const BACKEND_NOT_CONFIGURED = authFailure('Supabase is not configured.', 'unavailable');
