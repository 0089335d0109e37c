import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { getSupabase } from '@/core/backend/client';
import { captureAccount } from '@/core/session/account';
import type { RsvpIntent } from '@/domain/events/social/rsvp';

import { fetchPromoterReferralCount } from '../counts/eventAttendees';
import { fetchEventSocialCounts } from '../counts/eventSocialCounts';
import { fetchUserRsvpForEvent } from './rsvpReads';
import { deleteRsvpWithFallback, writeRsvpWithFallback } from './rsvpWrites';

const app = setUpApp();
let member: Member;
let eventId: string;

beforeEach(async () => {
  member = await app.signInNewMember();
  eventId = await insertEvent(app.backend);
});

const request = () => ({ eventId, userId: member.id, isCurrent: captureAccount().isCurrent });
const answer = (intent: RsvpIntent, referredByUserId?: string) =>
  writeRsvpWithFallback(getSupabase(), { ...request(), intent, referredByUserId });
const cancel = () => deleteRsvpWithFallback(getSupabase(), request());
const storedRsvps = () => app.backend.sql('select * from event_rsvps where event_id = $1', [eventId]);

async function expectAnswer(intent: RsvpIntent | null) {
  const mirror = await app.backend.sql(
    'select status from watch_event_participations where watch_event_id = $1',
    [eventId],
  );
  expect(mirror).toEqual(intent ? [{ status: intent }] : []);
  expect(await fetchUserRsvpForEvent(eventId, member.id)).toMatchObject({ ok: true, data: intent });
  expect(await fetchEventSocialCounts(eventId)).toMatchObject({
    data: { goingCount: Number(intent === 'going'), interestedCount: Number(intent === 'maybe') },
  });
}

test('an RSVP, its change and its cancellation update the member’s participation and the event’s counts', async () => {
  const confirmed = { ok: true, data: { accepted: true, writePath: 'contract' }, sourceStatus: 'backend' };
  const promoter = await app.backend.createMember();

  expect(await answer('going', promoter.id)).toEqual(confirmed);
  await expectAnswer('going');

  expect(await answer('maybe', 'some-site')).toEqual(confirmed);
  await expectAnswer('maybe');
  expect(await storedRsvps()).toMatchObject([{ visibility: 'event_only', referred_by_user_id: promoter.id }]);

  expect(await cancel()).toEqual(confirmed);
  await expectAnswer(null);
  expect(await cancel()).toEqual(confirmed);
});

test('an RSVP and its cancellation are stored even if their responses get lost', async () => {
  device.loseReplies('POST /rest/v1/event_rsvps', 1);
  expect(await answer('going')).toMatchObject({ ok: true });
  device.loseReplies('DELETE /rest/v1/event_rsvps', 1);
  expect(await cancel()).toMatchObject({ ok: true });
  expect(await storedRsvps()).toEqual([]);
});

test('an RSVP survives one lost read before it, and after two, the member is told that nothing was saved', async () => {
  device.loseReplies('GET /rest/v1/event_rsvps', 1);
  expect(await answer('going')).toMatchObject({ ok: true });

  device.loseReplies('GET /rest/v1/event_rsvps', 2);
  const lost = await answer('maybe');
  expect(lost).toMatchObject({ ok: false, error: { code: 'NETWORK_ERROR' } });
  expect(lost).not.toHaveProperty('error.isUnanswered');
  expect(await storedRsvps()).toMatchObject([{ status: 'going' }]);
});

test('an RSVP through a promoter’s link is counted for the promoter', async () => {
  const promoter = await app.backend.createMember();
  await app.backend.sql(`insert into event_hosts (event_id, user_id, role) values ($1, $2, 'promoter')`, [
    eventId,
    promoter.id,
  ]);
  await answer('going', promoter.id);
  expect(await fetchPromoterReferralCount(eventId, promoter.id)).toBe(0);

  await app.signIn(promoter);
  expect(await fetchPromoterReferralCount(eventId, promoter.id)).toBe(1);
});

test('after the deadline, an RSVP can’t be changed, but it can still be cancelled', async () => {
  await answer('maybe');
  await app.backend.sql('update watch_events set rsvp_closes_at = $2 where id = $1', [
    eventId,
    hoursFromNow(-1),
  ]);

  expect(await answer('going')).toMatchObject({
    error: { code: 'VALIDATION_ERROR', userMessage: 'RSVP for this event has closed.', recoverable: false },
  });
  await expectAnswer('maybe');
  expect(await cancel()).toMatchObject({ ok: true });
});

test('an RSVP that never reached the backend can be sent again', async () => {
  const lose = () => Promise.reject(new TypeError('Network request failed'));

  device.interceptNextRequest('POST /rest/v1/event_rsvps', lose);
  expect(await answer('going')).toMatchObject({ error: { code: 'NETWORK_ERROR', recoverable: true } });
  expect(await answer('going')).toMatchObject({ ok: true });
  await expectAnswer('going');
});

test('an RSVP replaces another one that was stored at the same moment', async () => {
  device.interceptNextRequest('POST /rest/v1/event_rsvps', async (send) => {
    await app.backend.sql(`insert into event_rsvps (event_id, user_id, status) values ($1, $2, 'maybe')`, [
      eventId,
      member.id,
    ]);
    return send();
  });
  expect(await answer('going')).toMatchObject({ ok: true });
  await expectAnswer('going');
});

test.each([
  ['before the write', 'GET', 0],
  ['during the write', 'POST', 1],
])('an account switch %s applies nothing to the new account', async (_, method, firstMembersRows) => {
  const next = await app.backend.createMember();
  device.interceptNextRequest(`${method} /rest/v1/event_rsvps`, async (send) => {
    const response = await send();
    await app.signIn(next);
    return response;
  });

  expect(await answer('going')).toMatchObject({ error: { message: 'rsvp_session_changed' } });
  expect(await storedRsvps()).toMatchObject(Array(firstMembersRows).fill({ user_id: member.id }));
  expect(await fetchUserRsvpForEvent(eventId, next.id)).toMatchObject({ ok: true, data: null });
});
