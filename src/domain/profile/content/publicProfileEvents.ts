/*
 * Turns the backend's raw event list into typed events for a public profile. Entries that aren't
 * records are dropped first, and the row mapper then returns null for a row without an id, which
 * removes it from the list as well.
 */
import { trimToNull } from '@/core/text/trim';
import { isRecord, readArray, readNumber, readNumeric } from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';

export type PublicProfileEvent = {
  eventId: string;
  title: string;
  startsAt: string | null;
  city: string | null;
  venue: string | null;
  imageUrl: string | null;
  status: string | null;
  trustBadge: string | null;
  rsvpCount: number | null;
};

export function mapRpcPublicProfileEventRow(row: UnknownRecord): PublicProfileEvent | null {
  const eventId = trimToNull(row.eventId ?? row.event_id);
  if (!eventId) return null;
  // Only the id is required. A blank title becomes 'Event', other missing fields become null, and
  // startsAt stays text that isn't checked as a date.
  return {
    eventId,
    title: trimToNull(row.title) ?? 'Event',
    startsAt: trimToNull(row.startsAt ?? row.starts_at),
    city: trimToNull(row.city),
    venue: trimToNull(row.venue),
    imageUrl: trimToNull(row.imageUrl ?? row.image_url),
    status: trimToNull(row.status),
    trustBadge: trimToNull(row.trustBadge ?? row.trust_badge),
    rsvpCount: readNumber(row.rsvpCount) ?? readNumeric(row.rsvp_count),
  };
}

export function sanitizePublicProfileEvents(value: unknown): PublicProfileEvent[] {
  return readArray(value)
    .filter(isRecord)
    .flatMap((row) => mapRpcPublicProfileEventRow(row) ?? []);
}
