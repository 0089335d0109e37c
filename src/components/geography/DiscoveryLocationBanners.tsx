/*
 * Chooses which location banner, if any, a discovery screen shows. The location passed in is
 * combined with the permission, the coordinates and the onboarding choice to tell a guessed city
 * from a known one. If location is off, LocationOffBanner asks for permission or a city, otherwise
 * ArrivalSuggestionBanner may offer a change of city. Choices from both end in the discovery
 * context store, except travel, which opens the travel mode screen.
 */
import { router } from 'expo-router';

import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { DEFAULT_DISCOVERY_CITY } from '@/domain/geography/discoveryCityAnchor';
import {
  localizeStoredCityName,
  resolveLocalizedCityDisplayName,
} from '@/domain/geography/localizedCityNames';
import { resolveNearestBackendCityKey } from '@/domain/geography/location/nearestCity';
import type { DiscoveryLocation } from '@/domain/geography/scope/discoveryLocation';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import type { TravelDestinationOption } from '@/domain/travel/travelDestinations';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useLocationFallbackState } from '@/hooks/geography/useLocationFallbackState';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { showToast } from '@/stores/shell/useAppToastStore';

import { ArrivalSuggestionBanner } from './ArrivalSuggestionBanner';
import { LocationOffBanner } from './LocationOffBanner';

interface DiscoveryLocationBannersProps {
  location: DiscoveryLocation;
  /** A feed shows the questions above its first events, and the reminder below them. */
  only?: 'questions' | 'reminder';
}

/**
 * Turns a picked destination into a city key that can be explored. A supported city gives its own
 * key. Any other is replaced by the nearest backend city to its coordinates, and a toast tells the
 * user about the replacement, so call this only for an actual selection and not while rendering.
 */
function toExplorationKey({ key, city, lat, lng }: TravelDestinationOption, t: Translate): string {
  const supported = getSupportedCity(key);
  if (supported) return supported.cityKey;

  const { backendCityKey } = resolveNearestBackendCityKey({ latitude: lat, longitude: lng });
  const nearest = resolveLocalizedCityDisplayName(backendCityKey, t);
  showToast(t('location.banner.showingNearest', { city, nearest }));
  return backendCityKey;
}

export function DiscoveryLocationBanners({ location, only }: DiscoveryLocationBannersProps) {
  const { t } = useAppTranslation();
  const owner = useSessionOwnerId();
  const { context, isLoading, explorationCityKey } = useLocationFallbackState();
  const isResolving = useDiscoveryContextStore((state) => state.physicalLoading);
  const refreshPhysical = useDiscoveryContextStore((state) => state.refreshPhysical);
  const setExplorationCity = useDiscoveryContextStore((state) => state.setExplorationCity);
  // Does nothing without a session owner, because the exploration city is stored per owner. A null
  // key clears the exploration.
  const explore = (cityKey: string | null) => owner !== null && setExplorationCity(owner, cityKey);

  // Skipping the city in onboarding stores the default city, so treat the default as a guess.
  const hasSkippedCity = useOnboardingStore(({ state }) => state.locationSource === 'fallback');
  // Both sides are compared as supported city keys, so a location key in another form still
  // matches if getSupportedCity resolves it.
  const isDefaultCity = getSupportedCity(location.cityKey)?.cityKey === DEFAULT_DISCOVERY_CITY.backendCityKey;
  // A city that the user is exploring on purpose is no guess by the second test, even if it
  // happens to be the default one.
  const isGuess = location.source === 'fallback' || (hasSkippedCity && isDefaultCity && !explorationCityKey);

  const requiresCitySelection = owner !== null && isGuess;
  // Even with the permission, a device might not know its position.
  const isLocationOff =
    context.locationPermission !== 'granted' || (requiresCitySelection && !context.coordinates);
  // For example, with the permission denied and a known city, this is a reminder. With the
  // permission denied and a guessed city, a signed-in user gets a question instead, because a city
  // has to be chosen.
  const kind = isLocationOff && !requiresCitySelection ? 'reminder' : 'questions';

  // Travel mode has its own destination, so neither banner applies there. A caller that sets only
  // gets nothing when the other kind is due, so two instances with different values do not show
  // the same banner twice.
  if (isLoading || location.mode === 'travel' || (only && only !== kind)) return null;

  if (isLocationOff) {
    return (
      <LocationOffBanner
        cityName={localizeStoredCityName(location.displayName, location.cityKey, t)}
        permission={context.locationPermission}
        isResolving={isResolving}
        requiresCitySelection={requiresCitySelection}
        onPermissionGranted={() => void refreshPhysical()}
        onCitySelected={(option) => explore(toExplorationKey(option, t))}
      />
    );
  }

  // Accepting a return home passes null, which ends the exploration instead of exploring the home
  // city.
  return (
    <ArrivalSuggestionBanner
      browsingKey={location.cityKey}
      exploringElsewhere={false}
      explicitExploration={explorationCityKey !== null}
      onExplore={({ cityKey, returnHome }) => explore(returnHome ? null : cityKey)}
      onTravel={({ cityKey }) =>
        router.push({ pathname: PROFILE_ROUTES.travelMode, params: { destinationCityKey: cityKey } })
      }
    />
  );
}
