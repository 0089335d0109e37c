import { isSessionGoneError } from '@/core/backend/authCheck';
import { getSupabaseSafe, onCredentialsRefused } from '@/core/backend/client';
import { captureAccount, type CapturedAccount } from '@/core/session/account';
import { SECOND_MS } from '@/core/time/durations';

import { isSigningOut, signOut } from './session';

/** Limits renewals in case the backend refuses the renewed tokens too. */
const RENEWAL_PAUSE_MS = 30 * SECOND_MS;

async function renewOrSignOut(account: CapturedAccount): Promise<void> {
  const renewal = await getSupabaseSafe()?.auth.refreshSession();
  if (isSessionGoneError(renewal?.error) && account.isCurrent()) await signOut();
}

/**
 * Renews the session when the backend refuses its token, and signs the member out if the session no longer exists. The
 * client itself would trust the token until it expires.
 */
export function watchRefusedSession(): () => void {
  let latest: { account: CapturedAccount; at: number } | undefined;

  return onCredentialsRefused(() => {
    const account = captureAccount();
    if (!account.userId || isSigningOut()) return;
    if (latest?.account.isCurrent() && Date.now() - latest.at < RENEWAL_PAUSE_MS) return;

    latest = { account, at: Date.now() };
    renewOrSignOut(account).catch(() => undefined);
  });
}
