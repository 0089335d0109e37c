/*
 * Adds up city map points into totals per country and reconciles them with the roll-ups that came
 * over the network. Points are filtered, grouped by canonical country and rolled up; the last
 * function then picks one list or merges both. Events plus spots is the measure by which the two
 * sources are compared.
 */
import { firstNonBlank, trimToEmpty } from '@/core/text/trim';
import { groupBy, sortByDescending, sumBy } from '@/core/values/lists';
import { atLeastZero } from '@/core/values/numbers';
import type { GlobalCityMapPoint } from '@/domain/discovery/inventory/globalInventory';
import { isMappablePosition } from '@/domain/geography/mappablePosition';
import { resolveHostCityCenter } from '@/domain/geography/markets/localAreas';
import type { CountryRollup, CountryRollupCity } from '@/domain/map/clusters/mapClusters';

import { canonicalCountryKey, formatCountryDisplayName, resolveCountryCode } from '../countries/countryNames';

const MAX_TOP_CITIES = 25;

export function rollupActivityScore(rollup: Pick<CountryRollup, 'eventCount' | 'watchSpotCount'>): number {
  return atLeastZero(rollup.eventCount) + atLeastZero(rollup.watchSpotCount);
}

function toRollupCity(point: GlobalCityMapPoint): CountryRollupCity {
  return {
    cityKey: point.cityKey,
    cityName: firstNonBlank(point.city) ?? point.cityKey,
    eventCount: atLeastZero(point.eventsCount),
    watchSpotCount: atLeastZero(point.watchSpotsCount),
    pulseScore: point.pulseScore,
  };
}

const pointActivity = (point: GlobalCityMapPoint) => rollupActivityScore(toRollupCity(point));

function rollUpCountry(country: string, points: readonly GlobalCityMapPoint[]): CountryRollup[] {
  // Goes from the busiest city down to the first with a mappable position, so bad coordinates in
  // one city don't cost the country its place. The centroid is therefore a city's position, not a
  // geometric centre.
  const anchor = sortByDescending(points, pointActivity)
    .map((point) => resolveHostCityCenter(point.cityKey) ?? { lat: point.latitude, lng: point.longitude })
    .find(isMappablePosition);
  if (!anchor) return [];

  const cities = points.map(toRollupCity);
  // Unlike the choice of the anchor, this ranking includes the pulse: a city with pulse 8 and 2
  // events scores 10 and goes before one with 9 events and no pulse.
  const ranked = sortByDescending(cities, (city) => (city.pulseScore ?? 0) + rollupActivityScore(city));
  // The totals cover all cities, including those beyond the limit for topCities. The anchor proves
  // that there is at least one city, so Math.max has an argument. A highest pulse of 0 becomes
  // null.
  return [
    {
      countryCode: resolveCountryCode(country),
      countryName: formatCountryDisplayName(country),
      eventCount: sumBy(cities, ({ eventCount }) => eventCount),
      watchSpotCount: sumBy(cities, ({ watchSpotCount }) => watchSpotCount),
      liveCount: 0,
      pulseScore: Math.max(...cities.map(({ pulseScore }) => atLeastZero(pulseScore))) || null,
      centroidLat: anchor.lat,
      centroidLng: anchor.lng,
      topCities: ranked.slice(0, MAX_TOP_CITIES),
    },
  ];
}

export function buildGlobalCountryRollupsFromCityMapPoints(
  points: readonly GlobalCityMapPoint[],
): CountryRollup[] {
  // Points without activity are removed here, so they neither appear among the top cities nor
  // create a country of their own.
  const active = points.filter((point) => trimToEmpty(point.country) && pointActivity(point) > 0);
  const byCountry = groupBy(active, ({ country }) => canonicalCountryKey(country ?? ''));
  const rollups = [...byCountry].flatMap(([country, cities]) => rollUpCountry(country, cities));
  return sortByDescending(rollups, rollupActivityScore);
}

export function mergeCountryRollupsPreferRicher(
  client: readonly CountryRollup[],
  network: readonly CountryRollup[],
): CountryRollup[] {
  const kept = new Map<string, CountryRollup>();
  // The network goes first because a later roll-up replaces an earlier one with an equal score. At
  // 10 against 10 the client's is kept, and at 10 against 11 the network's stays.
  for (const rollup of [...network, ...client]) {
    const key = canonicalCountryKey(rollup.countryName);
    const held = kept.get(key);
    if (key && (!held || rollupActivityScore(rollup) >= rollupActivityScore(held))) kept.set(key, rollup);
  }
  return sortByDescending(kept.values(), rollupActivityScore);
}

export function resolveEffectiveCountryRollups({
  cityMapPoints,
  networkRollups: network,
  preferClientRollups = true,
}: {
  cityMapPoints: readonly GlobalCityMapPoint[];
  networkRollups: CountryRollup[];
  preferClientRollups?: boolean;
}): CountryRollup[] {
  const client = buildGlobalCountryRollupsFromCityMapPoints(cityMapPoints);
  if (client.length === 0) return network;
  if (network.length === 0) return client;
  if (preferClientRollups) return mergeCountryRollupsPreferRicher(client, network);
  // One list is returned whole, chosen by its total over all countries. Here a tie goes to the
  // network, the opposite of the merge above.
  return sumBy(network, rollupActivityScore) >= sumBy(client, rollupActivityScore) ? network : client;
}
