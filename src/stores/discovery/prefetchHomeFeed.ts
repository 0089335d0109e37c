/*
 * Prepares the home screen's data for one member before the screen asks for it. It first restores
 * the explored city, then works out which city applies from the onboarding, profile and
 * exploration state, and commits that location to the discovery context. The committed location
 * goes into the scope whose feed is preloaded, and the member's other lists load alongside. It
 * stops early when the session has changed hands or when no real city is known.
 */
import { isCurrentSessionOwner } from '@/core/session/account';
import { buildCanonicalDiscoveryLocation } from '@/domain/geography/scope/discoveryLocation';
import { resolveDiscoveryContextSnapshot } from '@/domain/geography/scope/discoverySnapshot';
import { buildUserDiscoveryWeightsFromSources } from '@/domain/ranking/taste/userWeights';
import { buildFoundationScope } from '@/services/discovery/foundationScope';
import { getCityListings } from '@/services/hospitality/cityListings';
import { useMyRsvpsStore } from '@/stores/events/useMyRsvpsStore';
import { selectOnboardingCity, selectProfileCity } from '@/stores/geography/chosenCities';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { useDismissalsStore } from '@/stores/social/useDismissalsStore';
import { useFollowStore } from '@/stores/social/useFollowStore';

import { preloadFeed } from './preloadedFeed';

export async function prefetchHomeFeed(userId: string): Promise<void> {
  const { hydrateExploration, refreshPhysical, commit } = useDiscoveryContextStore.getState();
  void refreshPhysical();
  await hydrateExploration(userId);

  // Read the state again here, because the object from the first `getState` predates the hydration
  // and would still hold the old city and version.
  const { explorationReady, explorationCityKey, version } = useDiscoveryContextStore.getState();
  if (!explorationReady || !isCurrentSessionOwner(userId)) return;

  const { profile } = useProfileStore.getState();
  const snapshot = resolveDiscoveryContextSnapshot({
    ...selectOnboardingCity(useOnboardingStore.getState()),
    ...selectProfileCity(useProfileStore.getState()),
    explorationCityKey,
    version,
  });
  // Don't prefetch for the default city, because the device's position may still replace it.
  if (snapshot.usedDefaultCity) return;

  const { backendCityKey } = snapshot;
  // The new location takes the next version, so version 4 in the context becomes 5. The feed is
  // scoped to what `commit` returns, not to the location passed in.
  const location = commit(buildCanonicalDiscoveryLocation(snapshot, version + 1));
  const cityName = location.displayName;
  preloadFeed({
    ...buildFoundationScope({ ...snapshot, location, cityName }, userId),
    travelModeActive: snapshot.travelModeDiscoveryActive,
    usesMockData: false,
    weights: buildUserDiscoveryWeightsFromSources({ profile, onboarding: null, cityName, backendCityKey }),
  });

  await Promise.all([
    backendCityKey && getCityListings(userId, backendCityKey),
    useFollowStore.getState().loadFollows(),
    useDismissalsStore.getState().refresh(),
    useMyRsvpsStore.getState().hydrate(),
  ]);
}
