import { isOneOf } from '@/core/values/read';
import type { AuthBootstrapDecision } from '@/domain/auth/routing/bootstrapRoute';
import {
  isAccountRecoveryScreen,
  isAuthRouteSegment,
  isNeutralStartupIndex,
  isOnboardingSegment,
  isProtectedAuthScreen,
  isSettledAppShellRoute,
  isPublicPage,
  type RouteSegments,
} from '@/domain/auth/routing/routeSegments';
import { AUTH_ROUTES, resolveRouteForUnauthenticatedUser } from '@/domain/auth/routing/sessionRoutes';

import type { PlainHref } from './routeHref';

export const CHOOSE_LANGUAGE_ROUTE = '/(onboarding)/choose-language';

const SIGN_IN_SCREENS = ['sign-in', 'sign-up', 'magic-link'];

/**
 * Onboarding and the settings both have screens with these names. A browser's URL doesn't show which one is meant, so
 * after a reload only the account's state can tell.
 */
const SHARED_SCREEN_NAMES = ['contact-discovery', 'privacy'] as const;

export type RedirectInput = {
  segments: RouteSegments;
  isSignedIn: boolean;
  isLanguageChosen: boolean;
  onboarded: boolean;
  isNewcomer: boolean;
  /** True while an auth link or a password recovery is being handled. Its screen then decides the route. */
  isFollowingAuthLink: boolean;
  hasEmailResumeLink: boolean;
  /** The screen where the account should be, whatever screen is open now. */
  account: AuthBootstrapDecision;
};

function isOnSignInScreen(segments: RouteSegments): boolean {
  return isAuthRouteSegment(segments) && isOneOf(segments[1], SIGN_IN_SCREENS);
}

function needsLanguageChoice(input: RedirectInput): boolean {
  const { segments } = input;
  const isExemptRoute =
    isAuthRouteSegment(segments) || isPublicPage(segments) || segments[1] === 'choose-language';
  return !input.isLanguageChosen && !input.isSignedIn && !input.hasEmailResumeLink && !isExemptRoute;
}

function leadToTabs(segments: RouteSegments): PlainHref | null {
  const [root, child] = segments;
  if (isOnboardingSegment(segments) && isOneOf(child, SHARED_SCREEN_NAMES)) return `/(profile)/${child}`;

  const isPassage =
    isOnboardingSegment(segments) ||
    isOnSignInScreen(segments) ||
    (root === 'scenes' && !child) ||
    (isAuthRouteSegment(segments) && child === 'complete-profile');
  return isPassage || !root ? AUTH_ROUTES.tabs : null;
}

function redirectMember(
  segments: RouteSegments,
  { destination, href }: AuthBootstrapDecision,
): PlainHref | null {
  switch (destination) {
    case 'tabs':
      return leadToTabs(segments);
    case 'recovery':
      return isAccountRecoveryScreen(segments) || isSettledAppShellRoute(segments) ? null : href;
    case 'profile_repair':
      return isAccountRecoveryScreen(segments) ? null : href;
    case 'onboarding_identity':
    case 'onboarding_resume':
      return isOnboardingSegment(segments) && !isNeutralStartupIndex(segments) ? null : href;
    default:
      return href;
  }
}

export function resolveOnboardingRedirect(input: RedirectInput): PlainHref | null {
  const { segments, isSignedIn, account } = input;
  const [root, child] = segments;
  // Modals stay open over the app. But a person who was signed out in the meantime has no profile to edit.
  const isOverApp = root === 'modal' && (isSignedIn || child !== 'edit-fan-passport');
  if (isOverApp || input.isFollowingAuthLink) return null;

  const isInOnboardingOrNowhere = isOnboardingSegment(segments) || !root;
  const isPastOnboarding = isSignedIn ? !account.destination.startsWith('onboarding') : input.onboarded;
  if (needsLanguageChoice(input)) return CHOOSE_LANGUAGE_ROUTE;
  if (!isSignedIn && input.hasEmailResumeLink && isInOnboardingOrNowhere) return AUTH_ROUTES.signIn;
  if (root === '(profile)' && isOneOf(child, SHARED_SCREEN_NAMES) && !isPastOnboarding) {
    return `/(onboarding)/${child}`;
  }

  if (isSignedIn && root === '(auth)' && child === 'complete-profile') {
    return account.destination === 'onboarding_identity' ? null : account.href;
  }
  if (isProtectedAuthScreen(segments) && !(isSignedIn && isOnSignInScreen(segments))) return null;
  return isSignedIn ? redirectMember(segments, account) : resolveRouteForUnauthenticatedUser(segments, input);
}
