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
 * The client trusts a token until it expires, although the session may have ended elsewhere or the account may be
 * deleted.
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
