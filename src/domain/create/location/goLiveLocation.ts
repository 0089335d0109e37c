import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { resolveDiscoveryQueryCityKeys } from '@/domain/geography/backendCityKeys';
import type { DeviceCoordinates } from '@/domain/geography/location/coordinates';
import { resolveNearestBackendCityKey } from '@/domain/geography/location/nearestCity';
import { getActiveDiscoveryContext } from '@/domain/geography/scope/activeDiscoveryContext';

import {
  type CreateCityContext,
  type CreateLocationInput,
  formatCreateCityLocationLabel,
  shortenCityName,
} from './createCityContext';

/** The location of a broadcast. It never comes from the host's travel plans. */
export type GoLiveLocationContext = {
  cityKey: string;
  cityName: string;
  backendCityKey: string;
  coordinates?: DeviceCoordinates;
  usedDeviceLocation: boolean;
  locationUnavailable: boolean;
  locationSource: 'event' | 'manual' | 'profile' | 'discovery' | 'device';
  locationLabel: string;
};

type GoLiveLocationInput = CreateLocationInput & {
  eventVenueName?: MaybeText;
  eventCityKey?: MaybeText;
  eventCityName?: MaybeText;
};

const CITY_SOURCES: Record<GoLiveLocationContext['locationSource'], CreateCityContext['citySource']> = {
  device: 'device',
  manual: 'manual',
  event: 'manual',
  profile: 'home_city',
  discovery: 'default',
};

function labelCity(name: string): string {
  const city = shortenCityName(name);
  return city ? t('create.cityContext.liveFrom', { city }) : t('create.cityContext.live');
}

export function resolveGoLiveLocationContext(input: GoLiveLocationInput): GoLiveLocationContext {
  const { permission, coordinates, discoveryInput } = input;
  const fixed = { usedDeviceLocation: false, locationUnavailable: permission !== 'granted' };

  const venue = trimToNull(input.eventVenueName);
  const eventCityKey = trimToNull(input.eventCityKey);
  const eventCityName = trimToNull(input.eventCityName);
  const eventPlace = eventCityName ?? venue ?? eventCityKey;
  if (eventPlace) {
    const cityKey = eventCityKey ?? eventPlace;
    return {
      ...fixed,
      cityKey,
      backendCityKey: cityKey,
      cityName: eventPlace,
      locationSource: 'event',
      locationLabel: venue ? t('create.cityContext.liveAt', { venue }) : labelCity(eventPlace),
    };
  }

  const manualKey = firstNonBlank(input.manualCityKey, input.manualCityName);
  if (manualKey) {
    const cityName = firstNonBlank(input.manualCityName, manualKey) ?? '';
    const picked = { cityKey: manualKey, cityName };
    return {
      ...fixed,
      cityKey: manualKey,
      backendCityKey: resolveDiscoveryQueryCityKeys(picked).backendCityKey ?? manualKey,
      cityName,
      locationSource: 'manual',
      locationLabel: labelCity(cityName),
    };
  }

  if (permission === 'granted' && coordinates) {
    const { backendCityKey, cityName } = resolveNearestBackendCityKey(coordinates);
    return {
      cityKey: backendCityKey,
      backendCityKey,
      cityName,
      coordinates,
      usedDeviceLocation: true,
      locationUnavailable: false,
      locationSource: 'device',
      locationLabel: labelCity(cityName),
    };
  }

  const { source, cityName, ...city } = getActiveDiscoveryContext({ ...discoveryInput, travelMode: null });
  const cityKey = city.backendCityKey ?? city.cityKey;
  return {
    cityKey,
    backendCityKey: cityKey,
    cityName,
    usedDeviceLocation: false,
    locationUnavailable: true,
    locationSource: source === 'onboarding' || source === 'home_city' ? 'profile' : 'discovery',
    locationLabel: labelCity(cityName),
  };
}

export function resolvePhysicalCreateLocationContext({
  labelKind = 'capture',
  ...input
}: GoLiveLocationInput & { labelKind?: 'capture' | 'live' }): CreateCityContext {
  const { cityName, backendCityKey, usedDeviceLocation, locationSource, locationLabel } =
    resolveGoLiveLocationContext(input);
  return {
    cityKey: backendCityKey,
    cityName,
    backendCityKey,
    citySource: CITY_SOURCES[locationSource],
    locationPermission: input.permission,
    usedDeviceLocation,
    hasResolvableCity: Boolean(backendCityKey.trim() && cityName.trim()),
    locationLabel:
      labelKind === 'live' ? locationLabel : formatCreateCityLocationLabel(input.permission, cityName),
  };
}
