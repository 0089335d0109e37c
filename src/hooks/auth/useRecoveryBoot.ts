import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import type { TranslationKey } from '@i18n/translationKey';

import { raceTimeout } from '@/core/async/timeout';
import { isSupabaseConfigured } from '@/core/backend/client';
import { getAuthSession } from '@/core/session/sessionStore';
import type { AuthCallbackParams } from '@/domain/auth/authLinks';
import { AUTH_PASSWORD_RESET_BOOT_TIMEOUT_MS } from '@/domain/auth/bootstrapTimeout';
import { authLinkFailureI18nKey, classifyAuthLinkFailure } from '@/domain/auth/errors/linkFailures';
import { setAuthIntent } from '@/services/auth/authIntent';
import { confirmLinkAccount, refuseLinkAccount } from '@/services/auth/links/linkExchange';
import { invalidatePendingAuthCredentialActivations } from '@/services/auth/methods/credentialActivation';
import { resolvePasswordRecoveryBoot } from '@/services/auth/recovery/passwordRecovery';
import { goHome } from '@/services/shell/navigation/leaveScreen';
import { hydrateAuthSession } from '@/stores/auth/session';

import { useAuthLinkParams } from './useAuthLinkParams';

type RecoveryBoot =
  | { status: 'booting' | 'ready' | 'needless' }
  | { status: 'unconfirmed'; account: string }
  | { status: 'failed'; title: TranslationKey; body: TranslationKey };

const BOOTING: RecoveryBoot = { status: 'booting' };
const DEAD_LINK_KINDS = ['expired', 'already_used', 'invalid'];

function fail(body: TranslationKey, title: TranslationKey = 'auth.couldNotFinishSignIn'): RecoveryBoot {
  return { status: 'failed', title, body };
}

function resolveBootErrorPresentation(message: string): RecoveryBoot {
  const kind = message ? classifyAuthLinkFailure(message) : 'expired';
  return fail(
    authLinkFailureI18nKey(kind, true),
    DEAD_LINK_KINDS.includes(kind) ? 'auth.linkExpired' : undefined,
  );
}

async function bootRecovery(link: AuthCallbackParams): Promise<RecoveryBoot> {
  if (!isSupabaseConfigured()) return fail('auth.supabaseNotConfigured');

  const result = await raceTimeout(
    resolvePasswordRecoveryBoot(link),
    AUTH_PASSWORD_RESET_BOOT_TIMEOUT_MS,
    () => null,
  );
  if (!result) {
    invalidatePendingAuthCredentialActivations();
    return fail('auth.resetLinkTimedOut');
  }
  if (!result.ok && result.mode === 'unconfirmed') return { status: 'unconfirmed', account: result.account };

  await hydrateAuthSession({ force: result.ok });
  if (result.ok) return { status: 'ready' };
  // After a restart, Android may deliver the link from an earlier start again. Ignore it if the member is signed in.
  if (getAuthSession().isAuthenticated && classifyAuthLinkFailure(result.message) === 'already_used')
    return { status: 'needless' };
  return resolveBootErrorPresentation(result.message);
}

export function useRecoveryBoot() {
  const router = useRouter();
  const link = useAuthLinkParams();
  const [ended, setEnded] = useState<{ link: AuthCallbackParams; boot: RecoveryBoot }>();
  const [confirmedLink, setConfirmedLink] = useState<AuthCallbackParams>();

  useEffect(() => {
    let isNewest = true;
    void bootRecovery(link)
      .catch(() => fail('auth.temporaryServiceFailureGeneric'))
      .then((boot) => isNewest && setEnded({ link, boot }));

    return () => {
      isNewest = false;
    };
  }, [link, confirmedLink]);

  const boot = ended?.link === link ? ended.boot : BOOTING;
  useEffect(() => {
    if (boot.status !== 'needless') return;
    setAuthIntent(null);
    goHome(router);
  }, [boot, router]);

  // After leaving the screen, an exchange that is still running must not sign the member in.
  useEffect(() => invalidatePendingAuthCredentialActivations, []);

  function confirmAccount() {
    confirmLinkAccount(link);
    setEnded(undefined);
    setConfirmedLink(link);
  }

  return { boot, confirmAccount, refuseAccount: () => refuseLinkAccount(link) };
}
