import { useEffect, useState } from 'react';

import { hasRealBackendSession } from '@/core/session/authSession';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { buildAuthBootstrapInput, resolveAuthBootstrapRoute } from '@/domain/auth/routing/bootstrapRoute';
import {
  isAccountRecoveryScreen,
  isAuthRouteSegment,
  type RouteSegments,
} from '@/domain/auth/routing/routeSegments';
import type { AppBootstrapResult } from '@/domain/shell/sessionBootstrap';
import { useSignInProgress } from '@/stores/auth/signInProgress';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { bootstrapAppSession, findFinishedOnboarding } from '@/stores/shell/startup/bootstrapAppSession';

const LOADING: AppBootstrapResult = { profileStatus: 'loading', onboardingCompleted: null };

type Answer = { occasion: string; isAtEntrance: boolean; result: AppBootstrapResult };

/**
 * Checks the account at start-up, after each sign-in or change of account, and at each retry. During onboarding, also
 * notices that the member has finished it elsewhere. Null until the first result.
 */
function useBootstrapResult(
  userId: string | undefined,
  segments: RouteSegments,
  retries: number,
): AppBootstrapResult | null {
  const [answer, setAnswer] = useState<Answer | null>(null);
  const signIns = useSignInProgress();
  const occasion = `${userId}:${signIns.started}:${retries}`;
  // The sign-in and recovery screens create or repair a profile. So a result without a profile is outdated once the
  // member has left these screens.
  const isAtEntrance = isAuthRouteSegment(segments) || isAccountRecoveryScreen(segments);
  const isCurrent =
    answer?.occasion === occasion &&
    (!userId || answer.result.profileStatus === 'found' || answer.isAtEntrance === isAtEntrance);
  const isDue = !isCurrent && signIns.started === signIns.ended;
  const isRepeat = answer !== null || retries > 0;
  const isInOnboarding = useOnboardingStore((store) => !store.onboarded && !store.replayRequested);

  useEffect(() => {
    if (!isDue) return;
    let isWanted = true;
    void bootstrapAppSession(isRepeat, { abandonInFlight: isRepeat }).then((result) => {
      if (isWanted) setAnswer({ occasion, isAtEntrance, result });
    });
    return () => {
      isWanted = false;
    };
  }, [isDue, isRepeat, occasion, isAtEntrance]);

  // Keep the earlier result until onboarding is finished, because a new check would empty a form that is half filled in.
  useEffect(() => {
    if (!userId || !isCurrent || !isInOnboarding) return undefined;
    return subscribeToMinuteTicks(async () => {
      const result = await findFinishedOnboarding();
      if (result) setAnswer((last) => (last?.occasion === occasion ? { ...last, result } : last));
    });
  }, [userId, isCurrent, isInOnboarding, occasion]);

  return isCurrent ? answer.result : answer && LOADING;
}

export function useAccountDestination(segments: RouteSegments, retries: number) {
  const session = useAuthSessionStore((state) => state.session);
  const profile = useProfileStore((state) => state.profile);
  const profileLoading = useProfileStore((state) => state.isLoading);
  const onboarded = useOnboardingStore((store) => store.onboarded);
  const displayName = useOnboardingStore((store) => store.state.displayName);
  const handle = useOnboardingStore((store) => store.state.handle);
  const currentStep = useOnboardingStore((store) => store.state.currentStep);
  const result = useBootstrapResult(session.userId, segments, retries);
  if (!result) return null;

  const { profileStatus, onboardingCompleted, onboardingStep = currentStep } = result;
  const hasLostProfile = profileStatus === 'missing' && onboarded && !profile && !profileLoading;
  return resolveAuthBootstrapRoute(
    buildAuthBootstrapInput({
      authHydrated: true,
      session,
      profile,
      profileLoading,
      profileStatus,
      profileBootstrapFailed: hasLostProfile && hasRealBackendSession(session),
      // The store already has the backend's value, and any change since.
      authoritativeOnboardingCompleted: onboardingCompleted === null ? null : onboarded,
      onboarded,
      onboardingStep,
      displayName,
      username: handle,
    }),
  );
}
