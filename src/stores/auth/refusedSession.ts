import { t } from '@i18n/i18n';

import { isSessionGoneError } from '@/core/backend/authCheck';
import { subscribeToRenewals } from '@/core/backend/authRequests';
import { getSupabaseSafe, onCredentialsRefused } from '@/core/backend/client';
import { captureAccount, type CapturedAccount } from '@/core/session/account';
import { getAuthSession } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { showAppAlert } from '@/platform/feedback/alerts';

import { isSigningOut, signOut, waitForAuthEvents } from './session';

/** Limits renewals in case the backend refuses the renewed tokens too. */
const RENEWAL_PAUSE_MS = 30 * SECOND_MS;

/** Without this, a member who has just pressed a button would see that nothing happens. */
function explainSignOut(): void {
  if (!getAuthSession().userId) showAppAlert(t('auth.sessionEnded'));
}

async function renewOrSignOut(account: CapturedAccount): Promise<void> {
  const renewal = await getSupabaseSafe()?.auth.refreshSession();
  await waitForAuthEvents();
  if (!isSessionGoneError(renewal?.error) || !account.isCurrent()) return;
  await signOut();
  explainSignOut();
}

/** When Auth refuses to renew an expired token, the client itself ends the session. */
async function explainEndByClient(): Promise<void> {
  const read = await getSupabaseSafe()?.auth.getSession();
  if (read?.data.session) return;
  await waitForAuthEvents();
  explainSignOut();
}

/**
 * Renews the session when the backend refuses its token. If the session no longer exists, for example because the member
 * has signed out everywhere, signs out here too and says so. The client itself would trust the token until it expires.
 */
export function watchRefusedSession(): () => void {
  let latest: { account: CapturedAccount; at: number } | undefined;

  const stops = [
    onCredentialsRefused(() => {
      const account = captureAccount();
      if (!account.userId || isSigningOut()) return;
      if (latest?.account.isCurrent() && Date.now() - latest.at < RENEWAL_PAUSE_MS) return;

      latest = { account, at: Date.now() };
      renewOrSignOut(account).catch(() => undefined);
    }),
    subscribeToRenewals((outcome) => {
      if (outcome !== 'refused' || !getAuthSession().userId || isSigningOut()) return;
      explainEndByClient().catch(() => undefined);
    }),
  ];
  return () => stops.forEach((stop) => stop());
}
