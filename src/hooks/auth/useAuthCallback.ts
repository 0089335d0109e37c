import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import type { AuthCallbackParams } from '@/domain/auth/authLinks';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { scheduleBiometricEnrollmentOffer } from '@/services/auth/biometrics/biometricEnrollment';
import { grantBiometricSessionUnlock } from '@/services/auth/biometrics/biometricUnlock';
import { confirmLinkAccount, refuseLinkAccount } from '@/services/auth/links/linkExchange';
import { invalidatePendingAuthCredentialActivations } from '@/services/auth/methods/credentialActivation';
import { goHome, leaveSignIn } from '@/services/shell/navigation/leaveScreen';
import {
  type AuthCallbackOutcome,
  type AuthCallbackPhase,
  runAuthCallback,
} from '@/stores/auth/authCallback';
import { abortIncompleteAuthSession } from '@/stores/auth/session';

import { useAuthLinkParams } from './useAuthLinkParams';

type Progress = {
  link?: AuthCallbackParams;
  phase: AuthCallbackPhase;
  failure?: Extract<AuthCallbackOutcome, { kind: 'failed' }>;
  halfConfirmed?: Extract<AuthCallbackOutcome, { kind: 'half_confirmed' }>;
  unconfirmedAccount?: string;
};

const STARTING: Progress = { phase: 'verifying_link' };

export function useAuthCallback() {
  const router = useRouter();
  const link = useAuthLinkParams();
  const [progress, setProgress] = useState(STARTING);
  const [confirmedLink, setConfirmedLink] = useState<AuthCallbackParams>();
  const { phase, failure, halfConfirmed, unconfirmedAccount } = progress.link === link ? progress : STARTING;

  useEffect(() => {
    let isAwaited = true;
    const onPhase = (reached: AuthCallbackPhase) => isAwaited && setProgress({ link, phase: reached });

    void runAuthCallback(link, onPhase).then((outcome) => {
      if (!isAwaited || outcome.kind === 'superseded') return;
      // A run that timed out still continues. Ignore its later phases, so that they don't show the progress view again.
      isAwaited = false;
      if (outcome.kind === 'failed') return setProgress({ ...STARTING, link, failure: outcome });
      if (outcome.kind === 'half_confirmed')
        return setProgress({ ...STARTING, link, halfConfirmed: outcome });
      if (outcome.kind === 'unconfirmed')
        return setProgress({ ...STARTING, link, unconfirmedAccount: outcome.account });
      if (outcome.kind === 'needless') return goHome(router);

      if (!outcome.isRepeat) grantBiometricSessionUnlock(outcome.userId);
      leaveSignIn(router, outcome.route);
      if (outcome.kind === 'signed_in') scheduleBiometricEnrollmentOffer(outcome.userId);
    });
    return () => {
      isAwaited = false;
    };
  }, [link, confirmedLink, router]);

  async function returnToSignIn() {
    invalidatePendingAuthCredentialActivations();
    if (unconfirmedAccount) refuseLinkAccount(link);
    if (failure?.signOutOnReturn) await abortIncompleteAuthSession();
    router.replace(AUTH_ROUTES.signIn);
  }

  function confirmAccount() {
    confirmLinkAccount(link);
    setProgress(STARTING);
    setConfirmedLink(link);
  }

  const enterApp = halfConfirmed && (() => router.replace(halfConfirmed.route));

  return { phase, failure, unconfirmedAccount, confirmAccount, returnToSignIn, enterApp };
}
