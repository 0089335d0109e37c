import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { fetchCreatorStudioHostEvent, leaveEventHosts } from './hostStudioEvent';
import { fetchMyManagedEventsLite } from './managedEventReads';

const app = setUpApp();
let owner: Member;
let host: Member;

beforeAll(async () => {
  owner = await app.backend.createMember();
  host = await app.signInNewMember();
});

const ALL = { edit: true, guests: true, announcements: true, manage: true };
const NONE = { owner: false, edit: false, guests: false, announcements: false };

test.each([
  [{ can_send_blasts: true }, { ...NONE, announcements: true, manage: true }],
  [{ can_manage_guests: true, invite_status: 'pending' }, 'host_studio_denied'],
  [{}, 'host_studio_denied'],
  [null, 'host_studio_denied'],
])('for a member with the host grant %j, the studio returns %j', async (grant, expected) => {
  const eventId = await insertEvent(app.backend, { created_by: owner.id });
  const row = { event_id: eventId, user_id: host.id, ...grant };
  if (grant) await app.backend.service().from('event_hosts').insert(row).throwOnError();

  const studio = await fetchCreatorStudioHostEvent(eventId);
  expect(studio.ok ? studio.data.permissions : studio.error.message).toEqual(expected);
});

test('the creator can manage an event without a grant, and its public venue name omits a home address', async () => {
  const eventId = await insertEvent(app.backend, { created_by: host.id, venue_name: '12 Oak Lane' });

  expect(await fetchCreatorStudioHostEvent(eventId)).toMatchObject({
    ok: true,
    data: { permissions: { owner: true, ...ALL }, venueName: '12 Oak Lane', publicVenueName: null },
  });
});

test('a host sees the venue’s picture for an event without its own, as guests do', async () => {
  const picture = 'https://cdn.example.com/roof.jpg';
  const [venue] = await app.backend.sql<{ id: string }>(
    `insert into watch_places (name, city_key, image_url) values ('Tin Roof', 'austin', $1) returning id`,
    [picture],
  );
  const eventId = await insertEvent(app.backend, { created_by: host.id, watch_place_id: venue?.id });

  expect(await fetchCreatorStudioHostEvent(eventId)).toMatchObject({ data: { imageUrl: picture } });
  const managed = await fetchMyManagedEventsLite();
  expect(managed.ok && managed.data.find(({ backendEventId }) => backendEventId === eventId)).toMatchObject({
    imageUrl: '',
    venueImageUrl: picture,
  });
});

test('a host who stepped down can’t be added again', async () => {
  const eventId = await insertEvent(app.backend, { created_by: owner.id, visibility: 'private' });
  const row = { event_id: eventId, user_id: host.id, can_manage_guests: true };
  await owner.client.from('event_hosts').insert(row).throwOnError();

  expect(await leaveEventHosts(eventId)).toMatchObject({ ok: true });
  expect(await fetchCreatorStudioHostEvent(eventId)).toMatchObject({ error: { code: 'NOT_FOUND' } });
  expect((await owner.client.from('event_hosts').insert(row)).error).not.toBeNull();
});
