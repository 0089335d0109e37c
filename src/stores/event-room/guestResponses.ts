import { invalidateOnRsvpChange } from '@/core/cache/invalidation';
import { readOneOf } from '@/core/values/read';
import type { Guest, GuestResponseDraft } from '@/domain/event-room/guestHub';
import { joinWaitlist, reviewGuestRequest, saveGuestResponse } from '@/services/event-room/guestHubWrites';
import { announceRsvpChange } from '@/stores/events/pulseRsvp';

// The guest hub's writes that move an event's counts, which other screens show.

export async function submitGuestResponse(eventId: string, edits: Partial<GuestResponseDraft>) {
  const result = await saveGuestResponse(eventId, edits);
  if (result.ok) announceRsvpChange(eventId, readOneOf(result.data.status, ['going', 'maybe']));
  return result;
}

export async function submitWaitlistRequest(eventId: string) {
  const result = await joinWaitlist(eventId);
  if (result.ok) announceRsvpChange(eventId, null);
  return result;
}

export async function submitGuestReview(
  eventId: string,
  guest: Pick<Guest, 'id' | 'plusOnes'>,
  approve: boolean,
) {
  const result = await reviewGuestRequest(eventId, guest.id, approve, guest.plusOnes);
  if (result.ok) invalidateOnRsvpChange(null, eventId);
  return result;
}
