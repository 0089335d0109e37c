/*
 * Narrows events and watch places to the rows that suit one map category. Two lookup tables
 * translate a lens into the event categories and place kinds it accepts, and the lensKeeps
 * functions read them for the filters here and for the pin filters in lensFilters and mapFilters.
 * Signal categories are answered first, since neither table has an entry for them.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { isOneOf } from '@/core/values/read';
import { isEventHappeningNow } from '@/domain/discovery/filters/quickFilters';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isGeneralVenueMapFilter, matchesGeneralVenueMapFilter } from '@/domain/places/generalVenueFilters';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { getMapEventDiscoveryLenses, isExtendedMapCategory } from './eventLenses';

/** The filters in this file keep all rows for these categories. Pins are filtered later, by their own signals. */
const SIGNAL_CATEGORIES = ['all', 'friends', 'active', 'community', 'chill'];

const EVENT_CATEGORIES_BY_LENS = new Map([
  ['fan_zones', ['fan_zone', 'watch_party']],
  ['bars_pubs', ['bar_pub']],
  ['watch_parties', ['watch_party']],
  ['sports', ['sports']],
  ['music', ['music']],
  ['nightlife', ['nightlife']],
  ['food', ['food']],
]);

const PLACE_KINDS_BY_LENS = new Map([
  ['fan_zones', ['fan_zone', 'public_screen', 'outdoor_screen', 'plaza', 'cinema']],
  ['watch_parties', ['sports_bar', 'bar_pub', 'sports_venue', 'fan_zone', 'soccer_bar']],
]);

/**
 * A lens without an entry keeps nothing, because an empty list takes the place of its categories.
 */
export function lensKeepsEventCategory(lens: string, eventCategory: string): boolean {
  return isOneOf(eventCategory, EVENT_CATEGORIES_BY_LENS.get(lens) ?? []);
}

export function lensKeepsPlaceKind(lens: string, kind: string): boolean {
  return isOneOf(kind, PLACE_KINDS_BY_LENS.get(lens) ?? []);
}

export function filterEventsForMapCategory(
  events: readonly DiscoveryEvent[],
  category: string,
  now = currentDate(),
): DiscoveryEvent[] {
  if (SIGNAL_CATEGORIES.includes(category)) return [...events];
  return events.filter((event) => {
    // People present keep an event under 'live' even when isEventHappeningNow says no; a missing
    // count is read as zero.
    if (category === 'live') return isEventHappeningNow(event, now) || (event.hereNowCount ?? 0) > 0;
    if (isExtendedMapCategory(category)) return getMapEventDiscoveryLenses(event).includes(category);
    return lensKeepsEventCategory(category, event.category);
  });
}

export function filterWatchPlacesForMapCategory(
  places: readonly WatchPlace[],
  category: string,
): WatchPlace[] {
  if (SIGNAL_CATEGORIES.includes(category)) return [...places];
  // General venue filters receive both raw fields, while the other lenses get one normalised kind.
  // The || lets an empty placeCategory fall back to venueType, so '' with 'Plaza' is read as
  // 'plaza' and kept by fan_zones.
  return places.filter(({ placeCategory, venueType }) =>
    isGeneralVenueMapFilter(category)
      ? matchesGeneralVenueMapFilter(category, placeCategory, venueType)
      : lensKeepsPlaceKind(category, trimToLowerCase(placeCategory || venueType)),
  );
}
