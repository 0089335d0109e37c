import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { fetchCreatorStudioHostEvent, leaveEventHosts } from './hostStudioEvent';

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

test('a host who stepped down can’t be added again', async () => {
  const eventId = await insertEvent(app.backend, { created_by: owner.id, visibility: 'private' });
  const row = { event_id: eventId, user_id: host.id, can_manage_guests: true };
  await owner.client.from('event_hosts').insert(row).throwOnError();

  expect(await leaveEventHosts(eventId)).toMatchObject({ ok: true });
  expect(await fetchCreatorStudioHostEvent(eventId)).toMatchObject({ error: { code: 'NOT_FOUND' } });
  expect((await owner.client.from('event_hosts').insert(row)).error).not.toBeNull();
});
