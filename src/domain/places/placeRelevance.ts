import { trimToLowerCase } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isMainFeedEvent } from '@/domain/events/time/eventTimeStatus';
import { joinSignalText } from '@/domain/sports/relevanceInput';
import { isWorldCupRelevantEvent, WORLD_CUP_SIGNAL_WORDS } from '@/domain/worldCup/tournament/relevance';

export interface PlaceRelevanceInput {
  name: string;
  venueType?: string | null;
  spotDescription?: string | null;
  featureTags?: readonly string[] | null;
  sourceName?: string | null;
}

export interface RelevancePlace extends PlaceRelevanceInput {
  id: string;
  verification?: string | null;
}

const SPORTS_WORDS =
  /\b(soccer|pub|bar|grill|tavern|brewery|rooftop|lounge|fan zone|watch|viewing|supporter|matchday)\b/i;
const WORLD_CUP_SOURCES = ['fifa', 'fan zone'];
const WORLD_CUP_VENUE_TYPES = ['sports_bar', 'bar_pub', 'sports_venue', 'event_venue', 'fan_zone'];
const LAUNCH_VENUE_TYPES = [
  ...WORLD_CUP_VENUE_TYPES,
  'bar',
  'pub',
  'restaurant',
  'nightlife',
  'rooftop',
  'lounge',
];

export function watchPlaceToRelevanceInput(place: PlaceRelevanceInput): PlaceRelevanceInput {
  const { name, venueType, spotDescription, featureTags, sourceName } = place;
  return { name, venueType, spotDescription, featureTags, sourceName };
}

function placeText(place: PlaceRelevanceInput): string {
  return joinSignalText(place.name, place.spotDescription, place.featureTags).replaceAll('_', ' ');
}

export function hasWorldCupPlaceTextSignal(place: PlaceRelevanceInput): boolean {
  return (
    WORLD_CUP_SIGNAL_WORDS.test(placeText(place)) ||
    containsAny(place.sourceName?.toLowerCase() ?? '', WORLD_CUP_SOURCES)
  );
}

/** Whether a place is good enough for the World Cup's lists. The map has its own rule for pins. */
export function isLaunchQualityWatchPlace(place: RelevancePlace): boolean {
  return (
    place.verification === 'verified' ||
    place.verification === 'partner' ||
    LAUNCH_VENUE_TYPES.includes(trimToLowerCase(place.venueType)) ||
    hasWorldCupPlaceTextSignal(place) ||
    SPORTS_WORDS.test(placeText(place))
  );
}

/**
 * The places that pass `isLaunchQualityWatchPlace`. `productionPins.ts` has a function with the same name but other rules.
 */
export function filterLaunchQualityWatchPlaces<Place extends RelevancePlace>(
  places: readonly Place[],
): Place[] {
  return places.filter(isLaunchQualityWatchPlace);
}

export function isEventAtPlace(event: DiscoveryEvent, placeId: string): boolean {
  return event.watchPlaceId === placeId || event.venue.id === placeId;
}

export function isWorldCupActiveWatchPlace(
  place: RelevancePlace,
  events: readonly DiscoveryEvent[] = [],
): boolean {
  return (
    hasWorldCupPlaceTextSignal(place) ||
    trimToLowerCase(place.venueType) === 'fan_zone' ||
    events.some(
      (event) => isEventAtPlace(event, place.id) && isMainFeedEvent(event) && isWorldCupRelevantEvent(event),
    )
  );
}

export function filterWorldCupWatchPlaces<Place extends RelevancePlace>(
  places: readonly Place[],
  events?: readonly DiscoveryEvent[],
): Place[] {
  return places.filter((place) => isWorldCupActiveWatchPlace(place, events));
}
