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

type AuthCallbackState =
  | { kind: 'running'; phase: AuthCallbackPhase }
  | Extract<AuthCallbackOutcome, { kind: 'failed' | 'half_confirmed' | 'unconfirmed' }>;

const STARTING: AuthCallbackState = { kind: 'running', phase: 'verifying_link' };

export function useAuthCallback() {
  const router = useRouter();
  const link = useAuthLinkParams();
  const [reached, setReached] = useState<{ link?: AuthCallbackParams; state: AuthCallbackState }>({
    state: STARTING,
  });
  const [confirmedLink, setConfirmedLink] = useState<AuthCallbackParams>();
  // A new link starts anew.
  const state = reached.link === link ? reached.state : STARTING;

  useEffect(() => {
    let isAwaited = true;
    const onPhase = (phase: AuthCallbackPhase) =>
      isAwaited && setReached({ link, state: { kind: 'running', phase } });

    void runAuthCallback(link, onPhase).then((outcome) => {
      if (!isAwaited || outcome.kind === 'superseded') return;
      // A run that timed out still continues. Ignore its later phases, so that they don't show the progress view again.
      isAwaited = false;
      if (outcome.kind === 'failed' || outcome.kind === 'half_confirmed' || outcome.kind === 'unconfirmed')
        return setReached({ link, state: outcome });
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
    if (state.kind === 'unconfirmed') refuseLinkAccount(link);
    if (state.kind === 'failed' && state.signOutOnReturn) await abortIncompleteAuthSession();
    router.replace(AUTH_ROUTES.signIn);
  }

  function confirmAccount() {
    confirmLinkAccount(link);
    setReached({ state: STARTING });
    setConfirmedLink(link);
  }

  return { state, confirmAccount, returnToSignIn };
}
