/*
 * Tests what members may see and do around an event, against a backend with its access rules in
 * force. Attendance, views, co-host names, line-ups, invitations and plans are each set up with
 * fixtures or SQL and then read through the app's own functions. Some tests also use a member's
 * client directly, to show that the database itself refuses what the app would never send.
 */
import { renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { usePendingEventInvites } from '@/hooks/events/usePendingEventInvites';
import { fetchArtistsForEvent } from '@/services/entities/eventCredits';
import { fetchEventRoomHeaderDetails } from '@/services/event-room/roomHeader';

import { fetchMyEventAttendance, recordMyEventAttendance } from './attendance';
import { fetchEventDetail } from './eventDetailRead';
import { fetchMyPlansSnapshot } from './myPlansSnapshot';

const app = setUpApp();

test('a member can confirm that they attended a past event that they may see, and can withdraw this', async () => {
  const member = await app.signInNewMember();
  const starts_at = hoursFromNow(-30);
  const past = await insertEvent(app.backend, { starts_at });
  const unseen = await insertEvent(app.backend, { starts_at, visibility: 'private' });
  // With no `starts_at` given, the fixture's event isn't in the past, which the first refusal
  // below relies on.
  const ahead = await insertEvent(app.backend);

  expect(await recordMyEventAttendance(ahead, true)).toMatchObject({ error: { code: 'VALIDATION_ERROR' } });
  // A private event gets the answer `NOT_FOUND`, so the member doesn't learn that it exists.
  expect(await recordMyEventAttendance(unseen, true)).toMatchObject({ error: { code: 'NOT_FOUND' } });
  // Nothing was recorded yet, so the procedure returns no id. The follow-up read finds no status
  // either, which makes this a success with null.
  expect(await recordMyEventAttendance(past, false)).toMatchObject({ data: { status: null } });
  // The first reply is lost, so the next call succeeds only because the request is repeated.
  device.loseReplies('record_my_event_attendance', 1);
  expect(await recordMyEventAttendance(past, true)).toMatchObject({ data: { status: 'confirmed' } });
  expect(await fetchMyEventAttendance(past)).toMatchObject({ data: { confirmed: true } });
  // Withdrawing a confirmation keeps the record as `dismissed`. It doesn't go back to null as in
  // the earlier call, where there was nothing to withdraw.
  expect(await recordMyEventAttendance(past, false)).toMatchObject({ data: { status: 'dismissed' } });

  // Goes round the procedure and writes to the table. Code 42501 is PostgreSQL's refusal for
  // missing privileges; without it, a member could confirm an event that is still ahead.
  const forged = await member.client
    .from('user_event_attendance')
    .insert({ event_id: ahead, user_id: member.id, status: 'confirmed' });
  expect(forged.error?.code).toBe('42501');
  const other = await app.backend.createMember();
  // Another member gets an empty list and not an error, because rows that they may not read are
  // filtered out.
  expect((await other.client.from('user_event_attendance').select()).data).toEqual([]);
});

test('repeated views by a member count once, and strangers can neither see a private event nor record views of it', async () => {
  const [{ client }, other] = await Promise.all([app.backend.createMember(), app.backend.createMember()]);
  const open = await insertEvent(app.backend);
  const closed = await insertEvent(app.backend, { visibility: 'private' });
  // The open event is viewed twice and the closed one once. Only one row may result, and since
  // `throwOnError` would end the test, the view of the closed event has to be ignored without an
  // error.
  for (const p_event_id of [open, open, closed])
    await client.rpc('record_event_view', { p_event_id }).throwOnError();

  expect(await app.backend.sql('select event_id from private.event_audience_signals')).toEqual([
    { event_id: open },
  ]);
  // An event that the member may not see has no standing row. `fetchEventDetail` turns that into a
  // null event.
  expect((await client.rpc('get_event_standing', { p_event_id: closed })).data).toEqual([]);
  const click = (event_id: string, user_id?: string) =>
    client.from('event_clicks').insert({ event_id, user_id, click_type: 'ticket' });
  // A click without a user is accepted on an open event. Clicks on the private event or in another
  // member's name are refused.
  const answers = await Promise.all([click(open), click(closed), click(open, other.id)]);
  expect(answers.map(({ error }) => error?.code)).toEqual([undefined, '42501', '42501']);
});

test("a co-host's new name replaces the one stored with the event, and a typed name stays", async () => {
  const { id: userId } = await app.backend.createMember();
  await app.backend.sql(`insert into profiles (id, display_name) values ($1, 'Chloé')`, [userId]);
  // The first person has a profile whose name now has an accent. `custom:ana` belongs to no
  // profile, so the typed name has to survive.
  const coHostPeople = [
    { userId, displayName: 'Chloe' },
    { userId: 'custom:ana', displayName: 'Ana' },
  ];
  const eventId = await insertEvent(app.backend, { source_payload: { coHostPeople } });
  const event = await fetchEventDetail(eventId);
  expect(event.ok && event.data?.sourcePayload?.coHostPeople).toMatchObject([
    { displayName: 'Chloé' },
    { displayName: 'Ana' },
  ]);
});

test('a line-up is in billing order, without inactive artists', async () => {
  const eventId = await insertEvent(app.backend);
  // Both inserts read `billed`. Its random ids must be generated once, which `materialized`
  // ensures, or the links would point to artists that don't exist.
  await app.backend.sql(
    `with billed (id, name, status, billing) as materialized (
       select gen_random_uuid(), * from (values ('Ada', 'active', null), ('Bo', 'active', 2), ('Cy', 'active', 1), ('Di', 'inactive', 0)) as acts
     ), artists as (
       insert into public_entities (id, entity_type, name, status) select id, 'artist', name, status from billed
     )
     insert into event_entities (event_id, public_entity_id, role, billing_order) select $1, id, 'artist', billing from billed`,
    [eventId],
  );
  // Cy has position 1 and Bo 2, while Ada has none and comes last. Di would be first with 0 but is
  // inactive.
  expect((await fetchArtistsForEvent(eventId)).map(({ name }) => name)).toEqual(['Cy', 'Bo', 'Ada']);
});

test("a pending invitation is listed with its event's title", async () => {
  const host = await app.backend.createMember();
  const guest = await app.signInNewMember();
  const eventId = await insertEvent(app.backend, { created_by: host.id, visibility: 'private' });
  // The host sends the invitation through their own client. The event is private, so the guest's
  // list also shows that an invitation is enough to read the title.
  await host.client.rpc('send_event_invite', { p_event_id: eventId, p_invitee_id: guest.id }).throwOnError();

  const { result } = renderHook(() => usePendingEventInvites());
  // The hook loads its list after the first render, so the check is repeated until the invitation
  // appears.
  await waitFor(() =>
    expect(result.current.invites).toMatchObject([{ eventId, eventTitle: 'Rooftop Salsa' }]),
  );
});

test('a plan shows a hidden place only after the guest is approved, and handles all-day events and time zones', async () => {
  const host = await app.backend.createMember();
  const eventId = await insertEvent(app.backend, {
    created_by: host.id,
    venue_name: '12 Elm Street',
    city_name: 'Austin',
    lat: 30.27,
    lng: -97.74,
    timezone: 'America/Chicago',
    guest_approval_required: true,
    source_payload: { isAllDay: true },
  });
  const guest = await app.signInNewMember();
  // The save puts the event into `savedEvents`, which `readVenue` looks at. The RSVP is what the
  // approval further down applies to.
  await guest.client.from('event_saves').insert({ event_id: eventId, user_id: guest.id }).throwOnError();
  await guest.client
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: guest.id, status: 'going' })
    .throwOnError();
  // Gives undefined if there is no header, so expecting exactly false also proves that the guest
  // can open the room's header.
  const canCheckIn = async () => (await fetchEventRoomHeaderDetails(eventId))?.isPlaceKnown;
  const readVenue = async () => {
    const plans = await fetchMyPlansSnapshot(guest.id, new AbortController().signal);
    return (
      plans.ok && plans.data.savedEvents.map(({ venue, isAllDay, timeZone }) => [venue, isAllDay, timeZone])
    );
  };

  // Before approval the city takes the place of the address. The all-day flag and the time zone
  // are shown already.
  expect(await readVenue()).toEqual([['Austin', true, 'America/Chicago']]);
  expect(await canCheckIn()).toBe(false);
  // Only the approval changes between the two pairs of checks, so it alone accounts for the
  // address and the check-in becoming available.
  await app.backend.sql(`update event_rsvps set approval_status = 'approved' where event_id = $1`, [eventId]);
  expect(await readVenue()).toEqual([['12 Elm Street', true, 'America/Chicago']]);
  expect(await canCheckIn()).toBe(true);
});

test('an event without a cover shows its venue’s picture, in plans and in its room', async () => {
  const picture = 'https://pictures.example/tin-roof.jpg';
  const [venue] = await app.backend.sql<{ id: string }>(
    `insert into watch_places (name, city_key, image_url) values ('Tin Roof', 'austin', $1) returning id`,
    [picture],
  );
  // The event gets no image of its own, so the picture can only come from the linked venue.
  const eventId = await insertEvent(app.backend, { watch_place_id: venue?.id });
  const guest = await app.signInNewMember();
  await guest.client.from('event_saves').insert({ event_id: eventId, user_id: guest.id }).throwOnError();

  expect(await fetchMyPlansSnapshot(guest.id, new AbortController().signal)).toMatchObject({
    data: { savedEvents: [{ imageUrl: picture }] },
  });
  expect(await fetchEventRoomHeaderDetails(eventId)).toMatchObject({ imageUrl: picture });
});
