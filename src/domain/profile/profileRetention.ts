import { nowIso } from '@/core/time/instants';
import {
  backendFanPassportLooksEmpty,
  mergeProfileWithOnboardingFallback,
} from '@/domain/onboarding/onboardingProfileMerge';
import { retainLocalWorldCupTeamsAuthority } from '@/domain/sports/preferences/profileWorldCupTeams';
import { autoDisableExpiredTravelMode, sanitizeIncoherentTravelDates } from '@/domain/travel/travelLifecycle';
import { retainLocalTravelModeAuthority } from '@/domain/travel/travelModeAuthority';

import type { Profile } from './profile';

function pickEventsMedia(profile: Profile) {
  const { media, posts, savedEvents, ownedEvents, goingEvents, maybeEvents, repostedEvents, historyEvents } =
    profile;
  return { media, posts, savedEvents, ownedEvents, goingEvents, maybeEvents, repostedEvents, historyEvents };
}

export function hasEventsMediaContent(profile: Profile | null): boolean {
  return profile !== null && Object.values(pickEventsMedia(profile)).some((list) => list.length > 0);
}

function withRetainedProfileEventsMedia(next: Profile, current: Profile): Profile {
  if (hasEventsMediaContent(next) || !hasEventsMediaContent(current)) return next;
  return {
    ...next,
    ...pickEventsMedia(current),
    sceneHistoryByCategory: current.sceneHistoryByCategory,
    eventHistoryCount: next.eventHistoryCount || current.eventHistoryCount,
  };
}

function withValidTrip(profile: Profile): Profile {
  const travelMode = autoDisableExpiredTravelMode(sanitizeIncoherentTravelDates(profile.travelMode));
  return travelMode === profile.travelMode ? profile : { ...profile, travelMode, updatedAt: nowIso() };
}

/**
 * Merges a newly loaded profile (`next`) into the current one. A trip that has ended is switched off. Keeps the data that
 * only the device has:
 * - a trip or teams that the backend hasn't stored yet
 * - the destinations of recent trips
 * - privacy settings that changed after `next` was requested
 * - the lists that are loaded separately
 */
export function withRetainedLocalState(
  next: Profile,
  current: Profile | null,
  hasNewPrivacy = false,
): Profile {
  if (current?.id !== next.id) return withValidTrip(next);
  return withValidTrip({
    ...withRetainedProfileEventsMedia(next, current),
    travelMode: retainLocalTravelModeAuthority(next.travelMode, current.travelMode),
    recentTravelDestinations: current.recentTravelDestinations ?? next.recentTravelDestinations,
    worldCupTeams: retainLocalWorldCupTeamsAuthority(next.worldCupTeams, current.worldCupTeams),
    privacy: hasNewPrivacy ? current.privacy : next.privacy,
  });
}

export function mergeBackendProfileWithOnboardingFallback(
  backend: Profile,
  onboarding: Profile | null,
): Profile {
  const filled = backendFanPassportLooksEmpty(backend)
    ? mergeProfileWithOnboardingFallback(backend, onboarding)
    : null;
  return filled ?? backend;
}
