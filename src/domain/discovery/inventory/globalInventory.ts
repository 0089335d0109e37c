import { trimToNull } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import {
  isCount,
  isFiniteNumber,
  isRecord,
  readNumeric,
  readString,
  type UnknownRecord,
} from '@/core/values/read';
import { resolveKnownCountryCode } from '@/domain/geography/countryCodes';
import { isMappablePosition } from '@/domain/geography/mappablePosition';

export type GlobalCityMapPoint = NonNullable<ReturnType<typeof mapGlobalCityMapPoint>>;
export type GlobalCountryRollup = ReturnType<typeof mapCountryRollup>;

const readCityKey = (row: UnknownRecord) => trimToNull(row.city_key)?.toLowerCase();

/** Null for an invalid row. The other cities can still be shown. */
export function mapGlobalCityMapPoint(row: UnknownRecord) {
  const cityKey = readCityKey(row);
  const position = { lat: readNumeric(row.latitude), lng: readNumeric(row.longitude) };
  if (!cityKey || !isMappablePosition(position)) return null;

  const eventsCount = readNumeric(row.events_count);
  return {
    cityKey,
    city: trimToNull(row.city),
    region: trimToNull(row.region),
    country: trimToNull(row.country),
    latitude: position.lat,
    longitude: position.lng,
    watchSpotsCount: Math.max(0, readNumeric(row.watch_spots_count) ?? 0),
    eventsCount: Math.max(0, eventsCount ?? 0),
    eventsCountKnown: eventsCount !== null,
    pulseScore: readNumeric(row.pulse_score),
    pulseLabel: readString(row.pulse_label),
    isWorldCupHost: row.is_world_cup_host === true,
    isMajorCity: row.is_major_city === true,
  };
}

function reject(part: string): never {
  throw new Error(`Invalid global country inventory ${part}`);
}

const requireCount = (value: unknown) => (isCount(value) ? value : reject('count'));

function readActivity({ event_count, watch_spot_count, pulse_score: score }: UnknownRecord) {
  return {
    eventCount: requireCount(event_count),
    watchSpotCount: requireCount(watch_spot_count),
    pulseScore: score === null || (isFiniteNumber(score) && score >= 0) ? score : reject('score'),
  };
}

function mapGlobalCountryRollupTopCities(value: unknown) {
  if (!Array.isArray(value)) reject('cities');
  const cities = value.map((row: unknown) => {
    if (!isRecord(row)) reject('city');
    return {
      cityKey: readCityKey(row) ?? reject('city identity'),
      cityName: trimToNull(row.city_name) ?? reject('city identity'),
      ...readActivity(row),
    };
  });
  return uniqueBy(cities, ({ cityKey }) => cityKey).length === cities.length
    ? cities
    : reject('city identity');
}

function mapCountryRollup(row: unknown) {
  if (!isRecord(row)) reject('row');
  const countryName = trimToNull(row.country_name) ?? reject('identity');
  const countryCode = resolveKnownCountryCode(countryName) ?? reject('identity');
  const centroid = { lat: row.centroid_lat, lng: row.centroid_lng };
  if (!isMappablePosition(centroid)) reject('coordinates');

  return {
    countryCode,
    countryName,
    centroidLat: centroid.lat,
    centroidLng: centroid.lng,
    ...readActivity(row),
    liveCount: requireCount(row.live_count),
    topCities: mapGlobalCountryRollupTopCities(row.top_cities),
  };
}

/** Throws at the first invalid row, because a globe with a missing country would look complete. */
export function parseGlobalCountryRollups(data: unknown): GlobalCountryRollup[] {
  if (!Array.isArray(data)) reject('response');
  const rollups = data.map(mapCountryRollup);
  if (uniqueBy(rollups, ({ countryCode }) => countryCode).length < rollups.length) {
    throw new Error('Duplicate global country inventory identity');
  }
  return rollups;
}
