/*
 * Turns a saved step number or a link's slug into an onboarding route, and names the route that
 * follows each screen. Only the launch steps are numbered; the other screens can be reached by
 * slug or through the fixed follow-up routes. Input that fits nothing still leads to an existing
 * screen.
 */
import { readOneOf } from '@/core/values/read';

import type { OnboardingState } from './onboardingState';

/**
 * The position is the step number, so a reordering makes saved step numbers point to other
 * screens. The fixed follow-up routes below must then be changed too, as they don't read this
 * list.
 */
const LAUNCH_STEP_SLUGS = [
  'location-permission',
  'interests',
  'profile-basics',
  'fan-passport-preview',
] as const;

export const LAUNCH_ONBOARDING_TOTAL_STEPS = LAUNCH_STEP_SLUGS.length;

const ONBOARDING_SLUGS = [
  ...LAUNCH_STEP_SLUGS,
  'city',
  'privacy',
  'tribes',
  'vibe',
  'language-culture',
  'world-cup-mode',
  'world-cup-teams',
] as const;

type OnboardingSlug = (typeof ONBOARDING_SLUGS)[number];

export type OnboardingRoute = `/(onboarding)/${OnboardingSlug}`;

function routeOf(slug: OnboardingSlug): OnboardingRoute {
  return `/(onboarding)/${slug}`;
}

export function resolveOnboardingStepSlug(step: number): (typeof LAUNCH_STEP_SLUGS)[number] {
  // The cap sends 12 to step 4, index 3. Numbers below 1, fractions and NaN find no entry and fall
  // back to the first screen.
  return LAUNCH_STEP_SLUGS[Math.min(step, LAUNCH_ONBOARDING_TOTAL_STEPS) - 1] ?? 'location-permission';
}

export function resolveOnboardingRouteForStep(step: number): OnboardingRoute {
  return routeOf(resolveOnboardingStepSlug(step));
}

export function resolveOnboardingRouteFromSlug(slug: string | null | undefined): OnboardingRoute {
  // This slug has no screen in the list, so without this line it would end at the basics.
  if (slug === 'lets-go') return routeOf('fan-passport-preview');
  return routeOf(readOneOf(slug, ONBOARDING_SLUGS) ?? 'profile-basics');
}

export const resolvePostPrivacyRoute = () => routeOf('location-permission');
export const resolvePostLocationPermissionRoute = () => routeOf('interests');
export const resolvePostInterestsRoute = () => routeOf('profile-basics');

export const resolveWorldCupModeEnableRoute = () => routeOf('world-cup-teams');
export const resolveWorldCupModeSkipRoute = () => routeOf('fan-passport-preview');
export const resolveWorldCupHostCityContinueRoute = () => routeOf('world-cup-teams');
export const resolveWorldCupTeamsContinueRoute = () => routeOf('fan-passport-preview');
export const resolveWorldCupPreferencesContinueRoute = () => routeOf('fan-passport-preview');

export function shouldShowWorldCupTeamsSetup(state: Pick<OnboardingState, 'worldCupModeEnabled'>): boolean {
  return state.worldCupModeEnabled;
}
