import { useEffect, useMemo } from 'react';
import { useShallow } from 'zustand/react/shallow';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { resolvePhysicalLocationSnapshot } from '@/domain/geography/location/nearestCity';
import {
  buildCanonicalDiscoveryLocation,
  isSameDiscoveryLocation,
} from '@/domain/geography/scope/discoveryLocation';
import {
  mergeDiscoveryWithOptionalDeviceUpgrade,
  resolveDiscoveryContextSnapshot,
} from '@/domain/geography/scope/discoverySnapshot';
import { useLocationFallbackState } from '@/hooks/geography/useLocationFallbackState';
import { useJsonStableValue } from '@/hooks/ranking/useJsonStableValue';
import { useHasWaitedTooLong } from '@/hooks/reads/useHasWaitedTooLong';
import { useTravelCalendarDay } from '@/hooks/travel/useTravelCalendarDay';
import { selectOnboardingCity, selectProfileCity } from '@/stores/geography/chosenCities';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

export type DiscoveryAnchor = ReturnType<typeof useDiscoveryCityAnchor>;

function useChosenCities() {
  const onboarding = useOnboardingStore(useShallow(selectOnboardingCity));
  // Each reload of the profile creates a new object for the same trip, so compare by value.
  const home = useJsonStableValue(useProfileStore(useShallow(selectProfileCity)));
  const referenceDate = useTravelCalendarDay(home.travelMode);
  return useMemo(() => ({ ...onboarding, ...home, referenceDate }), [onboarding, home, referenceDate]);
}

export function useDiscoveryCityAnchor() {
  const { t } = useAppTranslation();
  const chosen = useChosenCities();
  const {
    context: device,
    isLoading: isLocating,
    explorationCityKey,
    explorationReady,
  } = useLocationFallbackState();
  const stored = useDiscoveryContextStore(
    useShallow(({ location, backendCityKey, version }) => ({ location, backendCityKey, version })),
  );

  const { snapshot, candidate } = useMemo(() => {
    const discovery = resolveDiscoveryContextSnapshot({
      ...chosen,
      explorationCityKey,
      version: stored.version,
    });
    const merged = mergeDiscoveryWithOptionalDeviceUpgrade({ discovery, locationContext: device });
    return { snapshot: merged, candidate: buildCanonicalDiscoveryLocation(merged, stored.version + 1) };
  }, [chosen, device, explorationCityKey, stored.version]);

  useEffect(() => {
    if (explorationReady) useDiscoveryContextStore.getState().commit(candidate);
  }, [candidate, explorationReady]);

  // The effect above stores a new location only after this render. Until then, return the candidate, which already has
  // the revision number that it will be stored with.
  const isCommitted =
    stored.backendCityKey === candidate.backendCityKey &&
    isSameDiscoveryLocation(stored.location, candidate.location);
  const location = (isCommitted && stored.location) || candidate.location;

  const canSettle = Boolean(snapshot.backendCityKey?.trim() || snapshot.cityKey.trim()) || !isLocating;
  const hasTimedOut = useHasWaitedTooLong(!chosen.hydrated || !canSettle);
  const hydrated = chosen.hydrated && explorationReady && (canSettle || hasTimedOut);

  return useMemo(() => {
    const { coordinates, locationPermission: permission } = device;
    const physical = resolvePhysicalLocationSnapshot({ permission, coordinates });
    return {
      location,
      cityKey: location.cityKey,
      /** The official name, which rules compare. Show members `cityLabel` instead. */
      cityName: location.displayName,
      cityLabel: localizeStoredCityName(location.displayName, location.cityKey, t),
      backendCityKey: snapshot.backendCityKey,
      hydrated,
      onboarded: chosen.onboarded,
      usedDefaultCity: snapshot.usedDefaultCity,
      unresolvedCityKey: snapshot.unresolvedCityKey,
      travelModeDiscoveryActive: snapshot.travelModeDiscoveryActive,
      travelModeConfigured: snapshot.travelModeConfigured,
      dateRangeLabel: snapshot.dateRangeLabel,
      dateWindow: snapshot.dateWindow,
      discoverySource: snapshot.source,
      discoveryQueryMode: snapshot.discoveryQueryMode ?? 'city',
      lat: snapshot.lat,
      lng: snapshot.lng,
      bbox: snapshot.bbox,
      physicalBackendCityKey: physical.nearestCityKey,
      physicalCityName: physical.nearestCityName,
      deviceCoordinates: coordinates,
      discoveryVersion: location.revision,
    };
  }, [chosen.onboarded, device, hydrated, location, snapshot, t]);
}
