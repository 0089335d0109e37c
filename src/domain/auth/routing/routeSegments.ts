import { isOneOf } from '@/core/values/read';

/** The router's current segments, root first, including group names: ["(auth)", "sign-in"]. */
export type RouteSegments = readonly string[];

const MEMBER_ROOTS = ['(tabs)', '(profile)', 'create', 'pulse', 'following', 'followers', 'world-cup'];
const SETTLED_ROOTS = [...MEMBER_ROOTS, 'us-open', 'tour-championship', 'event', 'major-sports'];

const PUBLIC_PAGE_ROOTS = [
  'event',
  'hospitality-event',
  'entity',
  'place',
  'promoter-update',
  'curated-list',
  'scene',
];

const LINK_SCREENS = ['callback', 'reset-password'];
const PROTECTED_STACK_SCREENS = [
  ...LINK_SCREENS,
  'magic-link',
  'sign-in',
  'sign-up',
  'complete-profile',
  'action-prompt',
  'private-event-gate',
];

/** Shared links open these pages even without an account. */
export function isPublicPage(segments: RouteSegments): boolean {
  return isOneOf(segments[0], PUBLIC_PAGE_ROOTS) && !isOneOf(segments.at(-1), ['edit', 'create']);
}

export function isAuthRouteSegment([root]: RouteSegments): boolean {
  return root === '(auth)' || root === 'auth';
}

export function isAuthLinkScreen(segments: RouteSegments): boolean {
  return isAuthRouteSegment(segments) && isOneOf(segments[1], LINK_SCREENS);
}

export function isAccountRecoveryScreen([root]: RouteSegments): boolean {
  return root === 'auth-recovery' || root === 'profile-repair';
}

export function isSettledAppShellRoute([root]: RouteSegments): boolean {
  return isOneOf(root, SETTLED_ROOTS);
}

/** The app normally doesn't redirect a signed-out person away from these screens. */
export function isProtectedAuthScreen(segments: RouteSegments): boolean {
  if (isAccountRecoveryScreen(segments)) return true;
  if (!isAuthRouteSegment(segments)) return false;

  const [root, screen] = segments;
  return !screen || (root === 'auth' ? LINK_SCREENS : PROTECTED_STACK_SCREENS).includes(screen);
}

export function isOnboardingSegment([root]: RouteSegments): boolean {
  return root === '(onboarding)';
}

/** These screens are always dark, whatever appearance was chosen. */
export function isEntryScreen(segments: RouteSegments): boolean {
  return isOnboardingSegment(segments) || isAuthRouteSegment(segments) || isAccountRecoveryScreen(segments);
}

/** Whether the app is still at its start route, before it has decided which screen to open. */
export function isNeutralStartupIndex(segments: RouteSegments): boolean {
  const [root, screen] = segments;
  return !root || (isOnboardingSegment(segments) && (!screen || screen === 'index'));
}

export function shouldHoldStartupReveal(routeHydrated: boolean, segments: RouteSegments): boolean {
  return !routeHydrated || isNeutralStartupIndex(segments);
}
