import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { readRecord, type UnknownRecord } from '@/core/values/read';

import { readActivityCity } from '../activity/activityRow';
import { EMPTY_PULSE_SCORE, NO_HEAT } from '../pulseScore';
import type { PulseCard } from './pulseCard';

/** The little that a line of activity knows of an event whose own row cannot be read. */
export function mapPulseActivityRowToEventCard(row: UnknownRecord): PulseCard | null {
  const eventId = firstNonBlank(row.event_id, row.eventId);
  if (!eventId) return null;

  const metadata = readRecord(row.metadata);
  const title = firstNonBlank(metadata.event_title, metadata.eventTitle, row.summary) ?? 'Event';
  return {
    ...NO_HEAT,
    id: `activity_${eventId}`,
    eventId,
    backendEventId: isUuid(eventId) ? eventId : undefined,
    title,
    category: 'general_event',
    activityText: trimToNull(row.summary) ?? title,
    imageUrl: '',
    venueName: firstNonBlank(metadata.venue_name, metadata.venueName) ?? '',
    venueId: firstNonBlank(row.place_id, metadata.place_id) ?? undefined,
    city: readActivityCity(row),
    hereNowCount: 0,
    goingCount: 0,
    viewCount: 0,
    pulseScore: { ...EMPTY_PULSE_SCORE },
    verificationStatus: 'unverified',
    sourceType: 'backend_event',
  };
}
