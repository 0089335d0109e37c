import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { isPlaceholderVenueName } from '@/domain/events/labels/venueNames';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import { buildSearchEventEvidence, buildSearchEventRsvpGate } from './eventEvidence';
import type { PlaceSearchRow } from './eventSearch';
import type { EventSearchResult, GlobalSearchResult, SearchMatchField } from './searchResult';

export function buildEventSearchResult(
  event: DiscoveryEvent,
  matchedField?: SearchMatchField,
): EventSearchResult {
  const { id, title, venue, cityKey, startTime } = event;
  return {
    type: 'event',
    eventId: id,
    title,
    subtitle: joinLine(
      isPlaceholderVenueName(venue.name) ? '' : venue.name,
      localizeStoredCityName(venue.location.city, cityKey),
    ),
    imageUrl: event.imageIsFallback ? '' : event.image,
    startTime: startTime || null,
    isAllDay: event.isAllDay,
    cityKey,
    evidence: buildSearchEventEvidence(event),
    rsvpGate: buildSearchEventRsvpGate(event),
    ...(matchedField && { matchedField }),
  };
}

export function buildPlaceSearchResult(
  place: PlaceSearchRow,
  matchedField?: SearchMatchField,
): Extract<GlobalSearchResult, { type: 'venue' }> {
  return {
    type: 'venue',
    venueId: place.id,
    name: place.name,
    city: place.cityName ?? '',
    imageUrl: null,
    address: place.address ?? null,
    lat: place.lat ?? null,
    lng: place.lng ?? null,
    ...(matchedField && { matchedField }),
  };
}

export function searchResultKey(result: GlobalSearchResult): string {
  switch (result.type) {
    case 'event':
      return `event:${result.eventId}`;
    case 'venue':
      return `venue:${result.venueId}`;
    case 'city':
      return `city:${result.cityKey}`;
    case 'vibe':
      return `vibe:${result.tag}`;
    case 'artist':
      return `artist:${result.id}`;
    case 'organizer':
      return `organizer:${result.organizerId}`;
    case 'scene':
      return `scene:${result.sceneId}`;
    case 'curated_list':
      return `curated_list:${result.listId}`;
    case 'candidate_place':
      return `candidate:${result.candidateId}`;
    case 'mapbox_place':
      return `mapbox:${result.mapboxId}`;
    case 'request_place':
      return `request:${result.query}`;
  }
}

export function dedupeGlobalSearchResults(results: readonly GlobalSearchResult[]): GlobalSearchResult[] {
  return uniqueBy(results, searchResultKey);
}
