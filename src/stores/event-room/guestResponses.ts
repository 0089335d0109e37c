/*
 * Each function passes on the result of its write unchanged, and caches and screens are told only
 * if it succeeded. A member's own answer is announced with its status, while a host's review just
 * invalidates the event's counts.
 */
import { invalidateOnRsvpChange } from '@/core/cache/invalidation';
import { readOneOf } from '@/core/values/read';
import type { Guest, GuestResponseDraft } from '@/domain/event-room/guestHub';
import { joinWaitlist, reviewGuestRequest, saveGuestResponse } from '@/services/event-room/guestHubWrites';
import { announceRsvpChange } from '@/stores/events/pulseRsvp';

// The guest hub's writes that change an event's counts. They notify the other screens that show these counts.

async function announceAnswer(eventId: string, write: ReturnType<typeof joinWaitlist>) {
  // The write has already started when it arrives here as a promise. Waiting for it first keeps
  // other screens from reading the counts before the backend has changed.
  const result = await write;
  if (result.ok) announceRsvpChange(eventId, readOneOf(result.data.status, ['going', 'maybe']));
  return result;
}

export const submitGuestResponse = (eventId: string, edits: Partial<GuestResponseDraft>) =>
  announceAnswer(eventId, saveGuestResponse(eventId, edits));

export const submitWaitlistRequest = (eventId: string) => announceAnswer(eventId, joinWaitlist(eventId));

export async function submitGuestReview(
  eventId: string,
  guest: Pick<Guest, 'id' | 'plusOnes'>,
  approve: boolean,
) {
  const result = await reviewGuestRequest(eventId, guest.id, approve, guest.plusOnes);
  if (result.ok) invalidateOnRsvpChange(null, eventId);
  return result;
}
