import { foldWords } from '@/core/text/fold';
import { nowIso } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';

import type { RecentTravelDestination, TravelModeState } from './travelModeState';

const MAX_RECENT_DESTINATIONS = 8;

export function pushRecentTravelDestination(
  recents: readonly RecentTravelDestination[],
  trip: TravelModeState,
): RecentTravelDestination[] {
  const { state, country, cityKey, destinationSource, lat, lng } = trip;
  const city = trip.city?.trim();
  if (!city) return [...recents];

  const entry = { city, state, country, cityKey, destinationSource, lat, lng, savedAt: nowIso() };
  return uniqueBy(
    [entry, ...recents],
    (place) => place.cityKey ?? foldWords(`${place.city} ${place.state ?? ''}`),
  ).slice(0, MAX_RECENT_DESTINATIONS);
}
