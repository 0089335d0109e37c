/*
 * Produces the final pins of a city, topped up from local data when there are fewer than a
 * requested minimum. Events and places are judged separately, and candidates must pass the filter
 * of the active category before they become pins. With or without additions, the result goes
 * through finalizeCityMapPins.
 */
import { trimToUndefined } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import { readNumeric } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { filterEventsForMapCategory, filterWatchPlacesForMapCategory } from '../lenses/categoryFilters';
import type { MapFilterCategory } from '../lenses/lensFilters';
import { finalizeCityMapPins } from '../pins/composeCityPins';
import { buildEventCityMapPins } from '../pins/eventPins';
import type { MapPin } from '../pins/mapPin';
import { isRealProductionMapEvent } from '../pins/productionPins';
import { scoreWatchPlaceMapRow } from '../pins/renderScores';
import { buildWatchSpotCityMapPins } from '../pins/spotPins';

type FootprintRequest = {
  minimum?: { minEventPins: number; minSpotPins: number } | null;
  eventPins: MapPin[];
  spotPins: MapPin[];
  events: readonly DiscoveryEvent[];
  spots: readonly WatchPlace[];
  activeCategory: MapFilterCategory;
  cityKey?: string | null;
};

/**
 * Pins are matched by id, so choosing an event or place that is already on the map doesn't draw it
 * twice; the number of pins then stays as it was.
 */
const appendNew = (pins: MapPin[], added: MapPin[]) => uniqueBy([...pins, ...added], ({ id }) => id);

/** Adds at most one event and one place, so that a city with few pins doesn't look empty. */
export function applyLocalMapFootprintMinimums(request: FootprintRequest) {
  const { minimum, eventPins, spotPins, activeCategory } = request;
  // Without a minimum the limit is 0, which no length is below, so nothing is added.
  const lacksEvents = eventPins.length < (minimum?.minEventPins ?? 0);
  const lacksSpots = spotPins.length < (minimum?.minSpotPins ?? 0);
  if (!lacksEvents && !lacksSpots) return finalizeCityMapPins(eventPins, spotPins);

  const spots = filterWatchPlacesForMapCategory(request.spots, activeCategory);
  const cityKey =
    trimToUndefined(request.cityKey) ?? spots.find((spot) => spot.cityKey)?.cityKey ?? undefined;
  // The filters run before the cut; otherwise an unsuitable first event would leave none, even if
  // the second would do.
  const firstEvent = filterEventsForMapCategory(request.events, activeCategory)
    .filter(isRealProductionMapEvent)
    .slice(0, 1);
  // filter has made a new array, so sorting it leaves the caller's list in order. Scores of 3, 8
  // and 5 pick the place with 8.
  const bestSpot = spots
    .filter(({ lat, lng }) => readNumeric(lat) !== null && readNumeric(lng) !== null)
    .sort((a, b) => scoreWatchPlaceMapRow(b, cityKey) - scoreWatchPlaceMapRow(a, cityKey))
    .slice(0, 1);

  return finalizeCityMapPins(
    lacksEvents ? appendNew(eventPins, buildEventCityMapPins(firstEvent, cityKey)) : eventPins,
    lacksSpots
      ? appendNew(spotPins, buildWatchSpotCityMapPins(bestSpot, cityKey, { ignoreNameSuppression: true }))
      : spotPins,
  );
}
