/*
 * Works out the city for something that is being created, together with the label that explains
 * where the city came from. `resolveCity` tries the sources in order, calling the shared location
 * helper with different input each time. `resolveCreateCityContext` then discards a mere default
 * city and derives the keys, the name and the label from what is left.
 */
import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { firstNonBlank, trimToEmpty } from '@/core/text/trim';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import type { DeviceCoordinates } from '@/domain/geography/location/coordinates';
import {
  type DeviceLocationContext,
  resolveLocationFirstCityContext,
} from '@/domain/geography/location/locationFirstCity';
import type { DiscoveryContextInput } from '@/domain/geography/scope/activeDiscoveryContext';
import type { LocationPermissionStatus } from '@/platform/location/locationTypes';

export type CreateLocationInput = {
  permission: LocationPermissionStatus;
  coordinates: DeviceCoordinates | null;
  discoveryInput: DiscoveryContextInput;
  manualCityKey?: MaybeText;
  manualCityName?: MaybeText;
};

export type CreateCityContext = {
  cityKey: string;
  cityName: string;
  backendCityKey: string;
  citySource: DeviceLocationContext['source'];
  locationPermission: LocationPermissionStatus;
  usedDeviceLocation: boolean;
  /** False if no city is known. A broadcast can't start then. */
  hasResolvableCity: boolean;
  locationLabel: string;
};

/**
 * 'Toronto, ON' becomes 'Toronto'. If nothing stands before the comma, the whole name is used.
 */
export function shortenCityName(name: string): string {
  return firstNonBlank(name.split(',')[0], name) ?? '';
}

export function formatCreateCityLocationLabel(
  permission: LocationPermissionStatus,
  cityName: string,
): string {
  const city = localizeStoredCityName(cityName.trim(), null);
  if (!city) return t('create.cityContext.chooseCity');
  return permission === 'granted'
    ? t('create.cityContext.usingCity', { city })
    : t('create.cityContext.locationOffUsing', { city });
}

/**
 * Uses the first of these that is known: the city picked by hand, the device's city, the trip's city, the city on
 * screen.
 */
function resolveCity(
  input: CreateLocationInput,
  discovery: { cityKey: string; cityName: string },
): DeviceLocationContext {
  // This first result already covers a city picked by hand. It is also the answer further down if
  // the trip decides or if no city is on screen.
  const resolved = resolveLocationFirstCityContext(input);
  if (firstNonBlank(input.manualCityKey, input.manualCityName)) return resolved;

  const { permission, coordinates, discoveryInput } = input;
  if (permission === 'granted' && coordinates) {
    // The trip is taken out, or it could win over the device: a host who is in Miami during a trip
    // to Toronto should get Miami.
    const atHome = { ...discoveryInput, travelMode: null };
    return resolveLocationFirstCityContext({ permission, coordinates, discoveryInput: atHome });
  }
  // The city on screen comes after the trip. It is passed on as if it had been picked by hand, so
  // the helper needs no extra source for it.
  if (resolved.source === 'travel_mode' || !(discovery.cityKey || discovery.cityName)) return resolved;
  return resolveLocationFirstCityContext({
    permission,
    discoveryInput,
    manualCityKey: discovery.cityKey,
    manualCityName: discovery.cityName,
  });
}

export function resolveCreateCityContext({
  discoveryCityKey,
  discoveryCityName,
  ...input
}: CreateLocationInput & {
  discoveryCityKey?: MaybeText;
  discoveryCityName?: MaybeText;
}): CreateCityContext {
  // Trimming turns blank text into an empty string, which `resolveCity` then treats as no city.
  const city = resolveCity(input, {
    cityKey: trimToEmpty(discoveryCityKey),
    cityName: trimToEmpty(discoveryCityName),
  });
  const { source, locationPermission, usedDefaultCity } = city;

  // A default city says nothing about where the host is, so its key and name are emptied.
  // `hasResolvableCity` is then false unless the host has picked a city by hand.
  const backendCityKey = usedDefaultCity ? '' : city.backendCityKey || city.cityKey;
  const cityName = usedDefaultCity ? '' : (firstNonBlank(input.manualCityName, city.cityName) ?? '');
  // A key picked by hand is kept as given, because it can differ from the backend's key for the
  // same city. If the device decided, the picked key is ignored.
  const cityKey = (source !== 'device' && trimToEmpty(input.manualCityKey)) || backendCityKey;
  return {
    cityKey,
    cityName,
    backendCityKey,
    citySource: source,
    locationPermission,
    usedDeviceLocation: source === 'device',
    hasResolvableCity: Boolean(cityKey.trim() && cityName.trim()),
    locationLabel:
      source === 'travel_mode'
        ? t('create.cityContext.planningFor', {
            city: localizeStoredCityName(shortenCityName(cityName), cityKey || null),
          })
        : formatCreateCityLocationLabel(locationPermission, cityName),
  };
}
