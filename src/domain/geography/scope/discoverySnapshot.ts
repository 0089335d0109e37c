/*
 * Turns the discovery input into a snapshot that says which city is shown and whether the member
 * is travelling, and can then move that snapshot to the device's city. The first step settles the
 * travel mode and the version. The second takes a finished snapshot and returns either the same
 * object or a changed copy; it doesn't modify its input.
 */
import { trimToUndefined } from '@/core/text/trim';
import { isOneOf } from '@/core/values/read';
import { autoDisableExpiredTravelMode } from '@/domain/travel/travelLifecycle';

import { resolveCityDisplayName } from '../cityDisplayNames';
import { isDiscoveryMarketAuthoritativelyComingSoon } from '../discoveryCities';
import type { DeviceLocationContext } from '../location/locationFirstCity';
import { getSupportedCity } from '../supportedCities';
import {
  type ActiveDiscoveryContext,
  type DiscoveryContextInput,
  getActiveDiscoveryContext,
} from './activeDiscoveryContext';
import { discoveryInventoryCityKey, isSameDiscoveryMetro } from './inventoryCity';

export type DiscoveryContextSnapshot = Omit<ActiveDiscoveryContext, 'source'> & {
  source: ActiveDiscoveryContext['source'] | 'device';
  mode: 'travel' | 'local';
  travelTimeZone?: string;
  version: number;
};

const CHOSEN_SOURCES = ['exploration', 'onboarding', 'home_city'] as const;

export function resolveDiscoveryContextSnapshot(
  input: DiscoveryContextInput & { version?: number },
): DiscoveryContextSnapshot {
  // Expiry is checked first, because the context and the time zone below must both be based on the
  // same travel mode.
  const travelMode = input.travelMode && autoDisableExpiredTravelMode(input.travelMode, input.referenceDate);
  const context = getActiveDiscoveryContext({ ...input, travelMode });
  const isTravelling = context.travelModeDiscoveryActive;

  return {
    ...context,
    mode: isTravelling ? 'travel' : 'local',
    travelTimeZone: isTravelling ? trimToUndefined(travelMode?.timeZone) : undefined,
    version: input.version ?? 0,
  };
}

function isChosenByMember({
  mode,
  source,
  backendCityKey,
  usedDefaultCity,
}: DiscoveryContextSnapshot): boolean {
  // Travel counts as a choice even if there is no city key.
  if (mode === 'travel' || source === 'travel_mode') return true;
  // A chosen source counts only with a key that isn't the default. So an onboarding source that
  // fell back to the default city can still be replaced.
  return isOneOf(source, CHOSEN_SOURCES) && Boolean(backendCityKey) && !usedDefaultCity;
}

/** Replaces the default city with the device's city, but never a city that the member chose. */
export function mergeDiscoveryWithOptionalDeviceUpgrade({
  discovery,
  locationContext: device,
}: {
  discovery: DiscoveryContextSnapshot;
  locationContext: DeviceLocationContext | null | undefined;
}): DiscoveryContextSnapshot {
  if (isChosenByMember(discovery) || device?.source !== 'device') return discovery;

  const cityKey = discoveryInventoryCityKey(device.backendCityKey);
  // Without a usable launched city the snapshot stays as it is, including its coordinates.
  if (!cityKey || isDiscoveryMarketAuthoritativelyComingSoon(cityKey)) return discovery;

  const located = {
    ...discovery,
    lat: device.coordinates?.latitude ?? discovery.lat,
    lng: device.coordinates?.longitude ?? discovery.lng,
  };
  // Within the same metro only the position changes; the city's key, name and source stay.
  if (isSameDiscoveryMetro(cityKey, discovery.backendCityKey)) return located;

  return {
    ...located,
    source: 'device',
    cityKey,
    backendCityKey: cityKey,
    cityName: resolveCityDisplayName({ cityKey, fallbackName: device.cityName }),
    countryCode: getSupportedCity(cityKey)?.country,
    usedDefaultCity: device.usedDefaultCity,
  };
}
