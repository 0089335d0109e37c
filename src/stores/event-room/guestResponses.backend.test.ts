/*
 * Checks against a test backend that answering an invitation and reviewing a guest both refresh
 * the cached count of people going. Each test reads the count before the write, so that a stale
 * cached value would show up afterwards.
 */
import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { fetchCachedEventSocialCounts } from '@/services/events/counts/eventSocialCounts';

import { submitGuestResponse, submitGuestReview } from './guestResponses';

const app = setUpApp();
const { backend } = app;

const countGoing = async (eventId: string) => (await fetchCachedEventSocialCounts(eventId)).data.goingCount;

test("a guest's response updates counts that were read just before", async () => {
  const eventId = await insertEvent(backend);
  await app.signInNewMember();
  expect(await countGoing(eventId)).toBe(0);

  await submitGuestResponse(eventId, {
    status: 'going',
    plusOnes: 0,
    visibility: 'event_only',
    guestNames: [],
  });
  expect(await countGoing(eventId)).toBe(1);
});

test("a host's approval of a guest updates counts that were read just before, and another host can't undo it by mistake", async () => {
  const [host, guest] = await Promise.all([app.signInNewMember(), backend.createMember()]);
  const eventId = await insertEvent(backend, { created_by: host.id, guest_approval_required: true });
  // The guest writes through their own client, not through the app, where the host is signed in.
  // The request doesn't count yet, so the count stays 0 until the approval.
  const { data: request } = await guest.client
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: guest.id, status: 'going' })
    .select('id')
    .single()
    .throwOnError();
  expect(await countGoing(eventId)).toBe(0);

  const decide = (approve: boolean) => submitGuestReview(eventId, { id: request.id, plusOnes: 0 }, approve);
  await decide(true);
  expect(await countGoing(eventId)).toBe(1);

  // The request was already approved, so the opposite decision is refused and the count stays at
  // 1.
  expect(await decide(false)).toMatchObject({ ok: false, error: { message: 'guest_request_answered' } });
  expect(await countGoing(eventId)).toBe(1);
});
