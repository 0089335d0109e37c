import { t } from '@i18n/i18n';

import { currentDate } from '@/core/time/clock';
import { groupBy, isPresent, sumBy, unique } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { formatDisplayTags } from '@/domain/events/labels/displayTags';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';
import { resolveSafePlaceDisplayName } from '@/domain/places/text/safePlaceNames';

import { getMapEventDiscoveryLenses } from '../lenses/eventLenses';
import { readLatLngTuple } from '../mapCoordinates';
import type { MapPin } from './mapPin';
import { buildStableEventPinId } from './pinIds';
import { locateVenuePin } from './pinValidation';
import { resolveEventSourceQuality } from './sourceQuality';

const DEFAULT_PIN_COLOR = '#C8FF00';
const CATEGORY_PIN_COLORS = new Map([
  ['sports', '#3B82F6'],
  ['music', '#A855F7'],
  ['food', '#F97316'],
  ['art', '#EC4899'],
  ['watch_party', '#22C55E'],
  ['fan_zone', '#EF4444'],
  ['community', '#06B6D4'],
]);

const MAX_EVENT_CHIPS = 3;

function resolveEventPinColor(category: string): string {
  return CATEGORY_PIN_COLORS.get(category) ?? DEFAULT_PIN_COLOR;
}

function describeTrust(event: DiscoveryEvent): Pick<MapPin, 'verification' | 'verificationLevel'> {
  if (event.trustBadge === 'official_fan_zone')
    return { verification: 'official_source', verificationLevel: 3 };
  return event.venue.verified
    ? { verification: 'verified', verificationLevel: 2 }
    : { verification: 'none', verificationLevel: 0 };
}

function buildVenuePin(events: readonly DiscoveryEvent[], fallbackCityKey?: string | null): MapPin | null {
  const [primary] = events;
  if (!primary) return null;

  const { venue, category } = primary;
  const id = buildStableEventPinId(venue.id);
  const stated = readLatLngTuple(venue.location.coordinates);
  const position = locateVenuePin({
    id,
    type: 'event',
    title: primary.title,
    lat: stated?.lat,
    lng: stated?.lng,
    cityKey: primary.cityKey || fallbackCityKey,
    city: venue.location.city,
  });
  if (!position) return null;

  const vibeTags = unique(events.flatMap(({ tags }) => tags));
  const name = { name: venue.name, itemId: venue.id, venueType: venue.type, eventCategory: category };
  return {
    id,
    placeId: venue.id,
    venueName: resolveSafePlaceDisplayName(name).title,
    venueType: venue.type,
    cityName: venue.location.city,
    cityKey: primary.cityKey,
    ...position,
    isApproximate: venue.isApproximate,
    matchLabel: events.length > 1 ? t('places.pin.events', { total: events.length }) : primary.title,
    ...describeTrust(primary),
    sourceQuality: resolveEventSourceQuality(primary),
    pinAccentHex: resolveEventPinColor(category),
    goingCount: sumBy(events, (event) => event.goingCount),
    maybeCount: 0,
    hereNowCount: sumBy(events, (event) => event.hereNowCount ?? 0),
    venueEventCount: events.length,
    startsAt: primary.startTime,
    vibeTags,
    chipTags: formatDisplayTags(vibeTags).slice(0, MAX_EVENT_CHIPS),
    primaryEventId: primary.id,
    primaryEventCategory: category,
    eventCategories: unique(events.map((event) => event.category)),
    discoveryFilterCategories: unique(events.flatMap(getMapEventDiscoveryLenses)),
  };
}

export function buildEventCityMapPins(
  events: readonly DiscoveryEvent[],
  fallbackCityKey?: string | null,
  now = currentDate(),
): MapPin[] {
  const byVenue = groupBy(filterMainFeedEvents(events, now), ({ venue }) => venue.id);
  return Array.from(byVenue.values(), (venueEvents) => buildVenuePin(venueEvents, fallbackCityKey)).filter(
    isPresent,
  );
}
