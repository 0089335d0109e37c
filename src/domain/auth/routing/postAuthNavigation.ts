import type { AuthSession } from '@/core/session/authSession';
import { isUuid } from '@/core/text/uuid';
import { resolveNeedsIdentityBasicsAfterAuth } from '@/domain/onboarding/identityBasics';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import type { Profile } from '@/domain/profile/profile';
import type { RouteHref } from '@/domain/shell/routeHref';

import { AUTH_ROUTES, type ProfileStatus, resolvePostAuthenticationRoute } from './sessionRoutes';

export type PostAuthRoutingSnapshot = {
  session: AuthSession;
  profile: Profile | null;
  profileLoading: boolean;
  onboarded: boolean;
  localState: Pick<OnboardingState, 'displayName' | 'handle' | 'currentStep'>;
};

type Decision = {
  snapshot: PostAuthRoutingSnapshot;
  overrideRoute?: RouteHref | null;
  allowDeferredWhileProfileLoading?: boolean;
  remoteOnboardingStatus?: { profileStatus: ProfileStatus };
  preferEnterAppWhenProfileFound?: boolean;
  replayed?: boolean;
  guestDraftSynced?: boolean;
};

/** Null only if the profile is still loading and the caller allows the decision to wait. */
export function resolveNavigationAfterAuthSuccess(decision: Decision): RouteHref | null {
  const { overrideRoute, preferEnterAppWhenProfileFound: prefersApp, replayed, guestDraftSynced } = decision;
  const { session, profile, profileLoading, onboarded, localState } = decision.snapshot;
  if (overrideRoute) return overrideRoute;

  const isReal = session.isHydrated && session.isAuthenticated && isUuid(session.userId);
  if (decision.allowDeferredWhileProfileLoading && isReal && profileLoading && !profile) return null;

  const status = decision.remoteOnboardingStatus?.profileStatus;
  const isFound = status === 'found' || (prefersApp && profile);
  if (isFound && (onboarded || prefersApp || replayed)) return AUTH_ROUTES.tabs;
  if (status === 'unavailable' && isReal) return AUTH_ROUTES.recovery;
  if (onboarded && profile) return AUTH_ROUTES.tabs;

  if (resolveNeedsIdentityBasicsAfterAuth({ profile, localState, userId: session.userId })) {
    return onboarded ? AUTH_ROUTES.profileRepair : AUTH_ROUTES.identity;
  }
  if (replayed || guestDraftSynced) return AUTH_ROUTES.tabs;
  return resolvePostAuthenticationRoute(onboarded, localState.currentStep);
}
