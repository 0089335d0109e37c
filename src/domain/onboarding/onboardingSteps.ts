import { isKeyOf } from '@/core/values/read';

import type { OnboardingState } from './onboardingState';

const LAUNCH_STEP_SLUGS = [
  'location-permission',
  'interests',
  'profile-basics',
  'fan-passport-preview',
] as const;

export const LAUNCH_ONBOARDING_TOTAL_STEPS = LAUNCH_STEP_SLUGS.length;

/** The steps of the longer flow have the number of the matching launch step. */
const STEP_NUMBER_BY_SLUG = {
  'location-permission': 1,
  city: 1,
  privacy: 1,
  interests: 2,
  tribes: 2,
  vibe: 2,
  'language-culture': 2,
  'profile-basics': 3,
  'fan-passport-preview': 4,
  'world-cup-mode': 4,
  'world-cup-teams': 4,
  'lets-go': 4,
} as const;

type OnboardingSlug = Exclude<keyof typeof STEP_NUMBER_BY_SLUG, 'lets-go'>;

export type OnboardingRoute = `/(onboarding)/${OnboardingSlug}`;

function routeOf(slug: OnboardingSlug): OnboardingRoute {
  return `/(onboarding)/${slug}`;
}

export function resolveOnboardingStepSlug(step: number): (typeof LAUNCH_STEP_SLUGS)[number] {
  return LAUNCH_STEP_SLUGS[Math.min(step, LAUNCH_ONBOARDING_TOTAL_STEPS) - 1] ?? 'location-permission';
}

export function resolveOnboardingRouteForStep(step: number): OnboardingRoute {
  return routeOf(resolveOnboardingStepSlug(step));
}

export function resolveOnboardingRouteFromSlug(slug: string | null | undefined): OnboardingRoute {
  if (!isKeyOf(STEP_NUMBER_BY_SLUG, slug)) return routeOf('profile-basics');
  return routeOf(slug === 'lets-go' ? 'fan-passport-preview' : slug);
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
