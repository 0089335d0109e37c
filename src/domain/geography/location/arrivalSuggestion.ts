import { haversineDistanceKm } from '@/core/geo/distance';
import { DAY_MS } from '@/core/time/durations';
import { isFiniteNumber, readRecord } from '@/core/values/read';

import { resolveBackendCityKey } from '../backendCityKeys';
import { isDiscoveryMarketAuthoritativelyComingSoon } from '../discoveryCities';
import { discoveryInventoryCityKey, isSameDiscoveryMetro } from '../scope/inventoryCity';
import { getSupportedCity } from '../supportedCities';
import { type DeviceCoordinates, isOnEarth } from './coordinates';
import { resolveNearestDiscoveryCityKey } from './nearestCity';

export type ArrivalSuggestion = { cityKey: string; name: string; returnHome?: true };
export type ArrivalDismissal = { cityKey: string; at: number };

export const ARRIVAL_COOLDOWN_MS = DAY_MS;
const MAX_ACCURACY_METERS = 10_000;
const MAX_CITY_DISTANCE_KM = 45;
const MIN_DISTANCE_FROM_HOME_KM = 80;
const MAX_DISMISSALS = 32;

type ArrivalInput = {
  homeKey?: string | null;
  browsingKey?: string | null;
  coordinates?: DeviceCoordinates | null;
  permissionGranted: boolean;
  fresh: boolean;
  travelConfigured: boolean;
  exploringElsewhere: boolean;
  explicitExploration: boolean;
  dismissals?: readonly ArrivalDismissal[];
  now: number;
};

function isDismissal(value: unknown): value is ArrivalDismissal {
  const { cityKey, at } = readRecord(value);
  return typeof cityKey === 'string' && isFiniteNumber(at);
}

export function isDismissalPayload(value: unknown): value is ArrivalDismissal | ArrivalDismissal[] {
  return [value].flat().every(isDismissal);
}

function isCoolingDown({ at }: ArrivalDismissal, now: number): boolean {
  return now >= at && now - at < ARRIVAL_COOLDOWN_MS;
}

export function addArrivalDismissal(
  dismissals: readonly ArrivalDismissal[],
  latest: ArrivalDismissal,
): ArrivalDismissal[] {
  const others = dismissals.filter(
    (other) => other.cityKey !== latest.cityKey && isCoolingDown(other, latest.at),
  );
  return [latest, ...others].slice(0, MAX_DISMISSALS);
}

function findArrivedCity(coordinates: DeviceCoordinates) {
  const { accuracyMeters = Infinity } = coordinates;
  if (!isOnEarth(coordinates) || !(accuracyMeters >= 0 && accuracyMeters <= MAX_ACCURACY_METERS))
    return undefined;

  const { backendCityKey, distanceKm } = resolveNearestDiscoveryCityKey(coordinates);
  if (distanceKm > MAX_CITY_DISTANCE_KM || isDiscoveryMarketAuthoritativelyComingSoon(backendCityKey))
    return undefined;
  return getSupportedCity(backendCityKey);
}

export function resolveArrivalSuggestion(input: ArrivalInput): ArrivalSuggestion | null {
  const { coordinates, dismissals = [], now } = input;
  if (
    !coordinates ||
    !input.permissionGranted ||
    !input.fresh ||
    input.travelConfigured ||
    input.exploringElsewhere
  )
    return null;

  const home = getSupportedCity(discoveryInventoryCityKey(resolveBackendCityKey(input.homeKey)));
  const arrived = findArrivedCity(coordinates);
  if (!home || !arrived) return null;
  if (dismissals.some((dismissal) => dismissal.cityKey === arrived.cityKey && isCoolingDown(dismissal, now)))
    return null;

  const suggestion = { cityKey: arrived.cityKey, name: arrived.city };
  const isBrowsingHome = isSameDiscoveryMetro(home.cityKey, input.browsingKey);
  if (isSameDiscoveryMetro(home.cityKey, arrived.cityKey)) {
    return input.explicitExploration && !isBrowsingHome ? { ...suggestion, returnHome: true } : null;
  }
  return isBrowsingHome && haversineDistanceKm(coordinates, home) >= MIN_DISTANCE_FROM_HOME_KM
    ? suggestion
    : null;
}
