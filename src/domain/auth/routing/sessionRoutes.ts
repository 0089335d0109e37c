import { resolveOnboardingRouteForStep } from '@/domain/onboarding/onboardingSteps';
import type { PlainHref } from '@/domain/shell/routeHref';

import type { AuthIntent } from '../authIntent';
import {
  isNeutralStartupIndex,
  isOnboardingSegment,
  isPublicPage,
  type RouteSegments,
} from './routeSegments';

export const AUTH_ROUTES = {
  signIn: '/(auth)/sign-in',
  signUp: '/(auth)/sign-in?intent=signup',
  welcome: '/(onboarding)/welcome',
  identity: '/(onboarding)/profile-basics',
  tabs: '/(tabs)',
  recovery: '/auth-recovery',
  profileRepair: '/profile-repair',
  resetPassword: '/(auth)/reset-password',
  recoveryChoice: '/(auth)/reset-password?welcome=1',
} as const satisfies Record<string, PlainHref>;

export type ProfileStatus = 'loading' | 'found' | 'missing' | 'unavailable';

export const DEFAULT_RESUME_STEP = 2;

/**
 * Null means that the person stays on the current screen. `isNewcomer` is true if a guest has finished onboarding on
 * this device, but hasn't signed in yet.
 */
export function resolveRouteForUnauthenticatedUser(
  segments: RouteSegments,
  { onboarded, isNewcomer }: { onboarded: boolean; isNewcomer: boolean },
): PlainHref | null {
  if (segments[0] === '(auth)' || isPublicPage(segments)) return null;
  if (onboarded) return isNewcomer ? AUTH_ROUTES.signUp : AUTH_ROUTES.signIn;
  return isOnboardingSegment(segments) && !isNeutralStartupIndex(segments) ? null : AUTH_ROUTES.welcome;
}

export function resolvePostAuthenticationRoute(onboarded: boolean, step = DEFAULT_RESUME_STEP): PlainHref {
  return onboarded ? AUTH_ROUTES.tabs : resolveOnboardingRouteForStep(step);
}

const ROUTE_BY_REASON = {
  sign_in: AUTH_ROUTES.signIn,
  profile_repair_unavailable: AUTH_ROUTES.recovery,
  recovery_choice: AUTH_ROUTES.recoveryChoice,
  enter_app: AUTH_ROUTES.tabs,
  onboarding_new_user: AUTH_ROUTES.identity,
  profile_repair_missing: AUTH_ROUTES.profileRepair,
} as const;

type PostAuthReason = keyof typeof ROUTE_BY_REASON;
type PostAuthState = {
  sessionExists: boolean;
  profileStatus?: ProfileStatus;
  authIntent?: AuthIntent | null;
};

function resolvePostAuthReason({ sessionExists, profileStatus, authIntent }: PostAuthState): PostAuthReason {
  if (!sessionExists) return 'sign_in';
  if (profileStatus === 'unavailable') return 'profile_repair_unavailable';
  if (profileStatus === 'found') return authIntent === 'password_recovery' ? 'recovery_choice' : 'enter_app';
  return authIntent === 'sign_up' ? 'onboarding_new_user' : 'profile_repair_missing';
}

export function resolvePostAuthProfileRoute(state: PostAuthState) {
  const reason = resolvePostAuthReason(state);
  return {
    route: ROUTE_BY_REASON[reason],
    profileBootstrapFailed: reason === 'profile_repair_unavailable',
    reason,
  };
}

/** The screen that "back" opens from a screen between sign-in and the app, such as profile repair. */
export function resolveAuthGateBackDestination(state: {
  isAuthenticated: boolean;
  onboarded: boolean;
  profileStatus?: ProfileStatus;
  authIntent?: AuthIntent | null;
}): typeof AUTH_ROUTES.tabs | typeof AUTH_ROUTES.signIn {
  const { isAuthenticated, onboarded, profileStatus = 'missing', authIntent } = state;
  const isReturning = authIntent === 'sign_in' || authIntent === 'password_recovery';
  const mayHaveAccount = onboarded || profileStatus !== 'missing' || isReturning;
  return isAuthenticated && mayHaveAccount ? AUTH_ROUTES.tabs : AUTH_ROUTES.signIn;
}
