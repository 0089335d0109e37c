/*
 * Recognizes festival hubs among events, by an explicit flag, known IDs, the event classification
 * or the title.
 */
import {
  BAJA_BEACH_FEST_2026_PARENT_ID,
  BAJA_BEACH_FEST_2026_SOURCE_EVENT_ID,
  FEATURED_FESTIVAL,
} from '@config/featuredFestival';

import { trimToLowerCase } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';
import {
  type ClassifiableEvent,
  classifyDiscoveryEvent,
} from '@/domain/events/categories/eventClassification';

type FestivalCandidate = ClassifiableEvent &
  Partial<Record<'eventId' | 'backendEventId' | 'eventCategory', string | null>>;

/**
 * One match is enough. The featured festival's full title counts by itself, but a title that
 * merely contains one of its names also needs the category "music_festival", so that side events
 * which mention the festival aren't taken for hubs.
 */
export function isFestivalHubEvent(event: FestivalCandidate): boolean {
  const title = trimToLowerCase(event.title);
  return (
    event.isFestivalHub === true ||
    [event.id, event.eventId, event.backendEventId].includes(BAJA_BEACH_FEST_2026_PARENT_ID) ||
    event.sourceEventId === BAJA_BEACH_FEST_2026_SOURCE_EVENT_ID ||
    classifyDiscoveryEvent(event) === 'festival' ||
    title === trimToLowerCase(FEATURED_FESTIVAL.title) ||
    (trimToLowerCase(event.eventCategory) === 'music_festival' &&
      containsAny(title, FEATURED_FESTIVAL.names.map(trimToLowerCase)))
  );
}
