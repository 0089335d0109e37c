import { randomUUID } from 'node:crypto';

import { act, renderHook, waitFor } from '@testing-library/react-native';

import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { buildDefaultOnboardingState } from '@/domain/onboarding/onboardingState';
import { useUserEventMembership } from '@/hooks/events/useUserEventMembership';
import { fetchEventRoomPeople } from '@/services/event-room/roomPeople';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useFollowStore } from '@/stores/social/useFollowStore';

import { invalidateBackendWatchEventIdCache, resolveBackendWatchEventId } from './backendEventIds';
import { fetchActiveEventCheckins, fetchEventAttendees } from './counts/eventAttendees';
import { fetchCachedEventSocialCounts } from './counts/eventSocialCounts';
import { attachWatchEventSocialCountsToRows } from './counts/rowSocialCounts';
import { fetchUserEventMembership, membershipReadOperationFromError } from './eventMembership';

const app = setUpApp();
let member: Member;
let eventId: string;

beforeAll(async () => {
  member = await app.signInNewMember();
  eventId = await insertEvent(app.backend, { starts_at: hoursFromNow(-1), source_event_id: 'zone-7' });
  await member.client
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: member.id, status: 'going' })
    .throwOnError();
  await app.backend
    .service()
    .from('event_checkins')
    .insert({ event_id: eventId, user_id: member.id, expires_at: hoursFromNow(1) });
});

function failNext(request: string): void {
  device.interceptNextRequest(request, async () =>
    Response.json({ code: '57014', message: 'timeout' }, { status: 500 }),
  );
}

test('a client id with a prefix is resolved and cached, but a failed lookup isn’t cached', async () => {
  failNext('/watch_events');
  expect(await resolveBackendWatchEventId('wc_zone_zone-7')).toMatchObject({
    error: { message: 'watch_event_resolve_failed' },
  });
  expect(await resolveBackendWatchEventId('wc_zone_zone-7')).toMatchObject({ data: eventId });
  expect(await resolveBackendWatchEventId('disc_unknown')).toMatchObject({ ok: true, data: null });

  device.requests = [];
  await resolveBackendWatchEventId('wc_zone_zone-7');
  expect(device.requests).toEqual([]);
  invalidateBackendWatchEventIdCache(eventId);
  await resolveBackendWatchEventId('wc_zone_zone-7');
  expect(device.requests).not.toEqual([]);
});

test('a long page of rows gets its counts and pulse in order, with only three requests for the pulse', async () => {
  const emptied = { id: await insertEvent(app.backend), here_now_count: 5, pulse_score: 70 };
  const others = Array.from({ length: 648 }, () => ({ id: randomUUID() }));
  const rows = await attachWatchEventSocialCountsToRows([
    { id: 'local' },
    emptied,
    ...others,
    { id: eventId },
  ]);

  expect(rows[0]).toEqual({ id: 'local' });
  expect(rows[1]).toMatchObject({ going_count: 0, here_now_count: 0, pulse_score: 70 });
  expect(rows.at(-1)).toMatchObject({
    going_count: 1,
    here_now_count: 1,
    pulse_score: 40,
    pulse_tier: 'active',
  });
  expect(device.countRequests('get_event_pulse_v1')).toBe(3);
});

test('a failed read of the pulse or the counts omits only its own columns', async () => {
  const counts = { going_count: 1, maybe_count: 0, here_now_count: 1 };
  failNext('get_event_pulse_v1');
  expect(await attachWatchEventSocialCountsToRows([{ id: eventId }])).toEqual([
    { id: eventId, ...counts, watch_event_counts: counts },
  ]);
  failNext('/watch_event_counts');
  expect(await attachWatchEventSocialCountsToRows([{ id: eventId }])).toEqual([
    { id: eventId, pulse_score: 40, pulse_tier: 'active', pulse_score_version: 'v1' },
  ]);
});

test('if a forced refresh of the counts fails, the cached counts aren’t used instead', async () => {
  expect(await fetchCachedEventSocialCounts(eventId)).toMatchObject({ data: { goingCount: 1 } });
  failNext('/watch_events');
  await expect(fetchCachedEventSocialCounts(eventId, { forceRefresh: true })).rejects.toThrow('timeout');
});

test('people who are going or checked in are listed, with a default name if they have none', async () => {
  const person = { userId: member.id, displayName: 'Oravine member' };
  expect(await fetchEventAttendees(eventId)).toMatchObject({ data: [{ ...person, status: 'going' }] });
  expect(await fetchEventAttendees(eventId, 'maybe')).toMatchObject({ data: [] });
  expect(await fetchActiveEventCheckins(eventId)).toMatchObject({ data: [{ ...person, status: 'here' }] });
});

test('a member’s events are those with an RSVP, hosted ones and those of followed teams, and an error names the failed read', async () => {
  const [hosted, followed] = await Promise.all([
    insertEvent(app.backend, { created_by: member.id }),
    insertEvent(app.backend, { title: 'Brazil watch party' }),
    insertEvent(app.backend, { title: 'Brazil watch party', city_key: 'seattle' }),
  ]);
  const follows = [{ subjectType: 'team', subjectKey: 'BR', displayName: 'Brasil' }] as const;
  const read = () => fetchUserEventMembership({ userId: member.id, follows, cityName: 'Austin' });

  expect((await read()).allInteractedEventIds).toEqual(new Set([eventId, hosted, followed]));
  failNext('/event_rsvps');
  expect(await read().catch(membershipReadOperationFromError)).toBe('rsvp');

  useOnboardingStore.setState(({ state }) => ({ hydrated: true, state: { ...state, cityKey: 'austin' } }));
  await useFollowStore.getState().loadFollows();
  await useFollowStore.getState().follow(follows[0]);
  const { result } = renderHook(() => useUserEventMembership());
  await waitFor(() => expect(result.current.interactedEventCount).toBe(3));
  await act(() => app.signOut());
  expect(result.current.interactedEventCount).toBe(0);
});

test('a list longer than one backend response is loaded completely', async () => {
  const collector = await app.signInNewMember();
  await app.backend.sql(
    `with events as (
       insert into watch_events (title) select 'Event ' || n from generate_series(1, 1001) as n returning id
     )
     insert into event_saves (user_id, event_id) select $1, id from events`,
    [collector.id],
  );
  expect((await fetchUserEventMembership({ userId: collector.id, follows: [] })).savedEventIds.size).toBe(
    1001,
  );
  await app.signIn(member);
});

test('a member with the privacy settings from onboarding is listed for other members, while guests see only the counts', async () => {
  const { privacyMode } = buildDefaultOnboardingState();
  await member.client
    .rpc('update_my_privacy_patches', { p_profiles: { privacy_visibility: privacyMode } })
    .throwOnError();
  const read = async () => {
    const [people, [row]] = await Promise.all([
      fetchEventRoomPeople(eventId),
      attachWatchEventSocialCountsToRows([{ id: eventId }]),
    ]);
    return { people, row };
  };
  const row = { going_count: 1, here_now_count: 1 };

  await app.signInNewMember();
  const listed = [{ userId: member.id }];
  const unnamed = { going: 0, interested: 0, hereNow: 0 };
  expect(await read()).toMatchObject({ row, people: { data: { going: listed, hereNow: listed, unnamed } } });

  await app.signOut();
  expect(await read()).toMatchObject({
    row,
    people: { data: { going: [], hereNow: [], unnamed: { going: 1, interested: 0, hereNow: 1 } } },
  });
});
