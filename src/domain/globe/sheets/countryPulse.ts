/*
 * Combines a country's rollup with the live event counts of its cities and hands both to
 * `getPulseRollup`. The time of the last check goes along, because counts that are too old are
 * rated as stale.
 */
import { currentDate } from '@/core/time/clock';
import { toIso } from '@/core/time/instants';
import { sumBy } from '@/core/values/lists';
import type { CityCluster, CountryRollup } from '@/domain/map/clusters/mapClusters';

import type { GlobeCityActivityMap } from '../cityActivity';
import { readCityActivity } from '../globeLayers';
import { getCountryPulseRollup, getPulseRollup, type PulseRollup } from '../pulse/pulseRollups';

/**
 * `lastVerifiedAt` is in milliseconds since the epoch. Null is passed on as a null pulse time.
 */
export type VerifiedActivity = { cityActivity: GlobeCityActivityMap | null; lastVerifiedAt: number | null };

/** Adds the number of events that are live in the country's cities, because `getCountryPulseRollup` leaves it at 0. */
export function resolveCountryPulse(
  rollup: CountryRollup | null,
  cities: readonly CityCluster[],
  { cityActivity, lastVerifiedAt }: VerifiedActivity,
  now = currentDate(),
): PulseRollup {
  // The live count comes after the spread so that it replaces the rollup's 0. It also works
  // without a rollup.
  const input = {
    ...(rollup && getCountryPulseRollup(rollup)),
    liveEventCount: sumBy(cities, (city) => readCityActivity(city, cityActivity)?.happeningNowCount ?? 0),
    lastPulseAt: lastVerifiedAt === null ? null : toIso(lastVerifiedAt),
  };
  return getPulseRollup(input, { now });
}
