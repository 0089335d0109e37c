import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { captureError } from '@/core/telemetry/captureError';
import { SECOND_MS } from '@/core/time/durations';
import {
  classifyProfileRepairFailure,
  isAccountRecoveryRoute,
  type ProfileRepairFailure,
  type ProfileRepairPhase,
  resolveProfileRepairErrorCopy,
} from '@/domain/auth/profileRecovery';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import {
  capturePostAuthRoutingSnapshot,
  hasUsableCachedEstablishedAccount,
} from '@/stores/auth/accountBootstrap';
import { completeAuthSessionAfterSignIn } from '@/stores/auth/completeSession';

const SCREEN_TIMEOUT_MS = 15 * SECOND_MS;

function captureRecoveryFailure(
  route: string,
  recoveryReason: string,
  profileFetchStatus: string,
  recoveryAttempt: number,
): void {
  const { session, profile, onboarded } = capturePostAuthRoutingSnapshot();
  captureError(new Error(recoveryReason), {
    feature: 'auth',
    route,
    component: 'ProfileRepairScreen',
    source: 'profileRecovery',
    userId: session.userId,
    profileFetchStatus,
    profileExists: profile !== null,
    onboardingStatus: onboarded ? 'completed' : 'incomplete',
    recoveryReason,
    recoveryAttempt,
  });
}

export function useProfileRepair(mode?: 'unavailable') {
  const router = useRouter();
  const { t } = useAppTranslation();
  const [{ attempt, failure }, setRun] = useState<{ attempt: number; failure?: ProfileRepairFailure }>({
    attempt: 1,
  });

  useEffect(() => {
    if (hasUsableCachedEstablishedAccount()) return router.replace(AUTH_ROUTES.tabs);

    let isNewest = true;
    const screenRoute = mode === 'unavailable' ? AUTH_ROUTES.recovery : AUTH_ROUTES.profileRepair;
    function fail(phase: ProfileRepairFailure, reason: string, status: string): void {
      // On the recovery screen, report only failed retries. The first attempt usually fails for the same reason that
      // opened this screen.
      if (mode !== 'unavailable' || attempt > 1) captureRecoveryFailure(screenRoute, reason, status, attempt);
      setRun({ attempt, failure: phase });
    }

    // The run continues after the timeout. If it still succeeds, the member leaves this screen.
    const timer = setTimeout(() => fail('timeout', 'profile_recovery_timeout', 'timeout'), SCREEN_TIMEOUT_MS);
    void completeAuthSessionAfterSignIn().then((result) => {
      // If the run was superseded, keep the timer running, so that the screen offers a retry if nothing else happens.
      if (!isNewest || result.superseded) return;
      clearTimeout(timer);

      const { route, profileBootstrapErrorCode: code, profileBootstrapMessage: message } = result;
      if (route && !result.profileBootstrapFailed && !isAccountRecoveryRoute(route)) router.replace(route);
      else
        fail(
          classifyProfileRepairFailure(code, message),
          message ?? code ?? 'profile_recovery_failed',
          code ?? 'unknown',
        );
    });

    return () => {
      isNewest = false;
      clearTimeout(timer);
    };
  }, [attempt, mode, router]);

  const phase: ProfileRepairPhase = failure ?? (attempt === 1 ? 'auto-retrying' : 'retrying');
  return {
    phase,
    isRunning: !failure,
    errorText: failure ? resolveProfileRepairErrorCopy(failure, mode, t) : null,
    retry: () => setRun({ attempt: attempt + 1 }),
  };
}
