import { firstNonBlank } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { readRecord, type UnknownRecord } from '@/core/values/read';
import { pickString } from '@/domain/events/rowValues';

import { readCount } from '../cards/pulseCounts';
import {
  isPassiveViewPulseActivity,
  type PulseRsvpActivityItem,
  resolvePulseActivityActionType,
  saysViewed,
} from './activityTypes';

/** Empty when the row names no real place. */
export function readActivityCity(row: UnknownRecord): string {
  const metadata = readRecord(row.metadata);
  const city = firstNonBlank(metadata.city, row.city, metadata.location_city, row.location_city) ?? '';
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

/** What a row of `pulse_activity` says of itself, under either spelling of its keys. */
export function readActivityRow(row: UnknownRecord) {
  const metadata = readRecord(row.metadata);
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

/** Takes the row at its word, where grounding checks it against the facts. */
export function mapBackendActivityToPulseRsvpActivity(row: UnknownRecord): PulseRsvpActivityItem | null {
  const { metadata, id, eventId, ...fields } = readActivityRow(row);
  const activityText = firstNonBlank(
    row.activity_text,
    row.activityText,
    row.message,
    row.summary,
    metadata.summary,
    metadata.activity_text,
    metadata.activityText,
  );
  if (!id || !eventId || !fields.actorUserId || !activityText) return null;
  if (isPassiveViewPulseActivity(row) || saysViewed(activityText)) return null;

  return {
    ...fields,
    id,
    eventId,
    activityText,
    eventSource: 'pulse_activity',
    actionType: resolvePulseActivityActionType({ activityType: fields.activityType, metadata }),
    creatorName: pickString(row.creator_name, row.creatorName, ...listActorNames(metadata)),
    hereNowCount: readCount(row.here_now_count ?? row.hereNowCount),
  };
}
