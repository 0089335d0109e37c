import { isCurrentSessionOwner } from '@/core/session/account';
import { buildCanonicalDiscoveryLocation } from '@/domain/geography/scope/discoveryLocation';
import { resolveDiscoveryContextSnapshot } from '@/domain/geography/scope/discoverySnapshot';
import { prefetchDiscoveryFoundation } from '@/services/discovery/discoveryFoundation';
import { buildFoundationScope, resolveFoundationCityKey } from '@/services/discovery/foundationScope';
import { getCityListings } from '@/services/hospitality/cityListings';
import { loadFeedSignals } from '@/services/ranking/feedSignals';
import { useMyAnswersStore } from '@/stores/events/useMyAnswersStore';
import { selectOnboardingCity, selectProfileCity } from '@/stores/geography/chosenCities';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { useDismissalsStore } from '@/stores/social/useDismissalsStore';
import { useFollowStore } from '@/stores/social/useFollowStore';

/**
 * Starts the reads of the feed that home is about to ask for, so that the backend works while the shell is being drawn.
 * Home joins them through the cache.
 */
export async function prefetchHomeFeed(userId: string): Promise<void> {
  const { hydrateExploration, refreshPhysical, commit } = useDiscoveryContextStore.getState();
  void refreshPhysical();
  await hydrateExploration(userId);

  const { explorationReady, explorationCityKey, version } = useDiscoveryContextStore.getState();
  if (!explorationReady || !isCurrentSessionOwner(userId)) return;

  const snapshot = resolveDiscoveryContextSnapshot({
    ...selectOnboardingCity(useOnboardingStore.getState()),
    ...selectProfileCity(useProfileStore.getState()),
    explorationCityKey,
    version,
  });
  // The device's position may yet replace the default city.
  if (snapshot.usedDefaultCity) return;

  const { backendCityKey } = snapshot;
  const location = commit(buildCanonicalDiscoveryLocation(snapshot, version + 1));
  const cityName = location.displayName;
  const scope = buildFoundationScope({ ...snapshot, location, cityName }, userId);

  await Promise.all([
    prefetchDiscoveryFoundation(scope),
    loadFeedSignals({ userId, cityKey: resolveFoundationCityKey(scope), cityName }),
    backendCityKey && getCityListings(userId, backendCityKey),
    useFollowStore.getState().loadFollows(),
    useDismissalsStore.getState().refresh(),
    useMyAnswersStore.getState().hydrate(),
  ]);
}
