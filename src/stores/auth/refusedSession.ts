import { t } from '@i18n/i18n';

import { isSessionGoneError } from '@/core/backend/authCheck';
import { getSupabaseSafe, onCredentialsRefused } from '@/core/backend/client';
import { captureAccount, type CapturedAccount } from '@/core/session/account';
import { getAuthSession } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { showAppAlert } from '@/platform/feedback/alerts';

import { isSigningOut, signOut } from './session';

/** Limits renewals in case the backend refuses the renewed tokens too. */
const RENEWAL_PAUSE_MS = 30 * SECOND_MS;

async function renewOrSignOut(account: CapturedAccount): Promise<void> {
  const renewal = await getSupabaseSafe()?.auth.refreshSession();
  if (!isSessionGoneError(renewal?.error) || !account.isCurrent()) return;
  await signOut();
  // The member may just have pressed a button, which the backend has refused.
  if (!getAuthSession().userId) showAppAlert(t('auth.sessionEnded'));
}

/**
 * Renews the session when the backend refuses its token. If the session no longer exists, for example because the member
 * has signed out everywhere, signs out here too and says so. The client itself would trust the token until it expires.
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
