import { useEffect, useState } from 'react';

import { hasRealBackendSession } from '@/core/session/authSession';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { buildAuthBootstrapInput, resolveAuthBootstrapRoute } from '@/domain/auth/bootstrapRoute';
import { isAccountRecoveryScreen, isAuthRouteSegment, type RouteSegments } from '@/domain/auth/routeSegments';
import type { AppBootstrapResult } from '@/domain/shell/sessionBootstrap';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { bootstrapAppSession } from '@/stores/shell/startup/bootstrapAppSession';

const LOADING: AppBootstrapResult = { profileStatus: 'loading', onboardingCompleted: null };

type Answer = { userId: string | null; isAtEntrance: boolean; result: AppBootstrapResult };

/** Runs the bootstrap at the start and for every new member. Null until it has answered once. */
function useBootstrapResult(userId: string | null, segments: RouteSegments): AppBootstrapResult | null {
  const [answer, setAnswer] = useState<Answer | null>(null);
  // These screens create or repair a profile, so an answer that found none does not outlive them.
  const isAtEntrance = isAuthRouteSegment(segments) || isAccountRecoveryScreen(segments);
  const isSameMember = answer?.userId === userId;
  const isCurrent =
    isSameMember &&
    (!userId || answer.result.profileStatus === 'found' || answer.isAtEntrance === isAtEntrance);

  useEffect(() => {
    if (isCurrent) return;
    let isWanted = true;
    void bootstrapAppSession(isSameMember).then((result) => {
      if (isWanted) setAnswer({ userId, isAtEntrance, result });
    });
    return () => {
      isWanted = false;
    };
  }, [isCurrent, isSameMember, userId, isAtEntrance]);

  return isCurrent ? answer.result : answer && LOADING;
}

/** Where the account belongs. Null until the stored state has been restored. */
export function useAccountDestination(segments: RouteSegments) {
  const session = useAuthSessionStore((state) => state.session);
  const profile = useProfileStore((state) => state.profile);
  const profileLoading = useProfileStore((state) => state.isLoading);
  const onboarded = useOnboardingStore((store) => store.onboarded);
  const { displayName, handle, currentStep } = useOnboardingStore((store) => store.state);
  const result = useBootstrapResult(session.userId ?? null, segments);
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
      // The store took over the backend's answer, and has followed every change since.
      authoritativeOnboardingCompleted: onboardingCompleted === null ? null : onboarded,
      onboarded,
      onboardingStep,
      displayName,
      username: handle,
    }),
  );
}
