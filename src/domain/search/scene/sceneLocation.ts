import { t as translate } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import type { Coordinates } from '@/core/geo/distance';
import type { MaybeText } from '@/core/text/maybeText';
import { currentDate } from '@/core/time/clock';
import { shortCityLabel } from '@/domain/geography/geographyLabels';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { resolveNearMeOrigin } from '@/domain/geography/location/coordinates';
import { getSupportedCity } from '@/domain/geography/supportedCities';

import type { SceneSearchParsedQuery } from './parsedQuery';
import { matchesSceneSearchInventoryCity, type SceneSearchLocation } from './sceneScopeMatching';
import { resolveSceneSearchDays } from './sceneTimeWindow';

/** The city that the member is browsing, and the member's own location. */
export type SceneSearchScope = {
  backendCityKey: MaybeText;
  cityName: MaybeText;
  travelModeDiscoveryActive?: boolean;
  dateWindow?: { startDate: string; endDate: string } | null;
  deviceCoordinates?: Coordinates | null;
  physicalBackendCityKey?: MaybeText;
  physicalCityName?: MaybeText;
};

export function resolveSceneSearchLocation(
  parsed: SceneSearchParsedQuery,
  scope: SceneSearchScope,
  now = currentDate(),
): SceneSearchLocation {
  const { locationMode } = parsed;
  const device = resolveNearMeOrigin(scope.deviceCoordinates);
  if (locationMode === 'global') return { locationMode, coordinates: device, source: 'query' };

  const isDeviceIn = (backendCityKey: MaybeText) =>
    device !== null &&
    matchesSceneSearchInventoryCity(scope.physicalBackendCityKey, scope.physicalCityName, {
      locationMode: 'explicit_city',
      backendCityKey,
    });
  const inCity = (backendCityKey: MaybeText, cityName: MaybeText): SceneSearchLocation => ({
    locationMode,
    backendCityKey,
    cityName,
    coordinates: isDeviceIn(backendCityKey) ? device : null,
    // A query such as "this week" has a first and last day, like a trip.
    travelDateWindow:
      parsed.timeFilter === 'none' ? resolveSceneSearchDays(parsed, backendCityKey, now) : null,
  });

  if (locationMode === 'explicit_city')
    return { ...inCity(parsed.explicitCityKey, parsed.explicitCityName), source: 'query' };

  const isTravelling = scope.travelModeDiscoveryActive === true;
  const here = inCity(scope.backendCityKey, scope.cityName);
  if (locationMode === 'near_me' && device && (!isTravelling || here.coordinates)) {
    return {
      ...inCity(
        scope.physicalBackendCityKey ?? scope.backendCityKey,
        scope.physicalCityName ?? scope.cityName,
      ),
      coordinates: device,
      source: 'device',
    };
  }
  return {
    ...here,
    source: isTravelling ? 'travel_mode' : 'discovery',
    needsLocationSetup: locationMode === 'near_me' && !scope.backendCityKey,
    travelDateWindow: here.travelDateWindow ?? (isTravelling ? scope.dateWindow : null),
  };
}

export function resolveSceneSearchOrigin(location: SceneSearchLocation): Coordinates | null {
  const city = getSupportedCity(location.backendCityKey);
  return location.coordinates ?? (city ? { latitude: city.lat, longitude: city.lng } : null);
}

export function resolveNearMeLocationNotice(
  { locationMode, coordinates, cityName }: SceneSearchLocation,
  t: Translate = translate,
): string | null {
  if (locationMode !== 'near_me' || coordinates) return null;
  const city = localizeStoredCityName(shortCityLabel(cityName), null, t);
  return city
    ? t('sceneSearch.nearMeNotice.usingDefaultCity', { city })
    : t('sceneSearch.nearMeNotice.needsLocation');
}
