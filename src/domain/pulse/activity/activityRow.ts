/*
 * Reads raw activity rows into one shape, whether a value has a snake case or camel case key and
 * sits in the row or its metadata. Missing ids are not refused here; `findFlaw` and `buildLine` do
 * that.
 */
import { firstNonBlank } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { readRecord, type UnknownRecord } from '@/core/values/read';
import { pickString } from '@/domain/events/rowValues';

export function readActivityCity(row: UnknownRecord): string {
  const metadata = readRecord(row.metadata);
  const city = firstNonBlank(metadata.city, row.city, metadata.location_city, row.location_city) ?? '';
  // `nearby` names no place, so it counts as unknown.
  return city.toLowerCase() === 'nearby' ? '' : city;
}

export function listActorNames(metadata: UnknownRecord): unknown[] {
  return [
    metadata.actor_display_name,
    metadata.actorDisplayName,
    metadata.creator_name,
    metadata.creatorName,
  ];
}

export function readActivityRow(row: UnknownRecord) {
  const metadata = readRecord(row.metadata);
  // The first usable value wins, so order is preference. A row without a creation time gets the
  // current time and sorts as new.
  return {
    metadata,
    id: pickString(row.id, row.activity_id),
    eventId: pickString(row.event_id, row.eventId),
    actorUserId: pickString(row.actor_user_id, row.actorUserId, row.user_id, row.userId),
    activityType: pickString(row.activity_type, row.activityType),
    eventTitle: pickString(metadata.event_title, metadata.eventTitle, row.event_title, row.eventTitle),
    city: readActivityCity(row),
    neighborhood: pickString(row.neighborhood, row.district, metadata.neighborhood),
    createdAt: pickString(row.created_at, row.createdAt) ?? nowIso(),
  };
}
