import type { BackendResult } from '@/core/backend/result';
import { invalidateOnProfileUpdate, invalidateOnRsvpChange } from '@/core/cache/invalidation';
import { logRsvpDev } from '@/core/telemetry/rsvpLog';
import { logActivityAsync } from '@/core/usage/activityLog';
import type { RsvpIntent } from '@/domain/events/social/rsvp';
import { invalidateDiscoveryFoundation } from '@/services/discovery/discoveryFoundation';
import { type AttendedEvent, beginAttendanceWrite, describePersona } from '@/services/events/attendanceWrite';
import {
  deleteRsvpWithFallback,
  type RsvpWriteResult,
  writeRsvpWithFallback,
} from '@/services/events/rsvp/rsvpWrites';
import { notifyLocalPulseContentPublished } from '@/services/pulse/feedUpdates';
import { emitContentRsvpChanged } from '@/services/social/contentEvents';

// Callers must send only one RSVP at a time for each event. Otherwise, an older one could be stored last.

export type PulseRsvpInput = AttendedEvent & {
  intent: RsvpIntent;
  eventTitle?: string;
  referredByUserId?: string;
};

export function announceRsvpChange(eventId: string, intent: RsvpIntent | null): void {
  invalidateOnRsvpChange(null, eventId);
  // The cached profile contains the events with an RSVP, so clear it.
  invalidateOnProfileUpdate();
  // The city's shared cache contains the event's counts too, and Pulse builds its cards from it.
  invalidateDiscoveryFoundation();
  notifyLocalPulseContentPublished();
  emitContentRsvpChanged({ eventId, intent });
}

export async function submitPulseRsvp(input: PulseRsvpInput): Promise<BackendResult<RsvpWriteResult>> {
  const write = await beginAttendanceWrite('rsvp', input);
  if (!write.ok) return write;

  const { client, userId, eventId, isCurrent } = write.data;
  const { intent, eventTitle, referredByUserId } = input;
  const result = await writeRsvpWithFallback(client, {
    eventId,
    userId,
    intent,
    referredByUserId,
    isCurrent,
  });
  if (!result.ok) return result;

  logRsvpDev({
    persona: describePersona(),
    eventId: input.eventId,
    backendEventId: eventId,
    status: intent,
    writeSuccess: true,
  });
  logActivityAsync({
    userId,
    activityType: `rsvp_${intent}`,
    entityType: 'event',
    entityId: eventId,
    metadata: { eventTitle, intent },
  });
  announceRsvpChange(eventId, intent);
  return result;
}

export async function cancelPulseRsvp(event: AttendedEvent): Promise<BackendResult<RsvpWriteResult>> {
  const write = await beginAttendanceWrite('rsvp', event);
  if (!write.ok) return write;

  const { client, userId, eventId, isCurrent } = write.data;
  const result = await deleteRsvpWithFallback(client, { eventId, userId, isCurrent });
  if (!result.ok) return result;

  logActivityAsync({ userId, activityType: 'rsvp_cancel', entityType: 'event', entityId: eventId });
  announceRsvpChange(eventId, null);
  return result;
}
