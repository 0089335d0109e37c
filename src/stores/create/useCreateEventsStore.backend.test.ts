import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesInsert } from '@/core/backend/database.generated';
import { createBackendError, createBackendSuccess } from '@/core/backend/result';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import type { ManagedEvent } from '@/domain/create/managedEvent';

const app = setUpApp();
const HOME = { venueAddress: '12 Oak Lane', venueLat: 30.26715, venueLng: -97.74306 };
let member: Member;
let friend: Member;

/** Imports the store at each use, because a restart replaces it. */
async function managedEvents() {
  const { useCreateEventsStore } = await import('./useCreateEventsStore');
  return useCreateEventsStore.getState();
}

async function listEvents() {
  await (await managedEvents()).syncFromServer();
  return (await managedEvents()).events;
}

async function findEvent(title: string) {
  const event = (await managedEvents()).events.find((candidate) => candidate.title === title);
  if (!event) throw new Error(`No "${title}"`);
  return event;
}

const own = (overrides: Partial<TablesInsert<'watch_events'>>) =>
  insertEvent(app.backend, { created_by: member.id, ...overrides });

async function host(eventId: string, role: 'host' | 'promoter') {
  const row = { event_id: eventId, user_id: member.id, role };
  await app.backend.service().from('event_hosts').insert(row).throwOnError();
}

beforeEach(async () => {
  friend = await app.backend.createMember();
  member = await app.signInNewMember();
});

test('members can manage the events that they created or host, each with its own status', async () => {
  const ended = { starts_at: hoursFromNow(-9), ends_at: hoursFromNow(-5) };
  await Promise.all([
    own({ title: 'Draft', status: 'draft' }),
    own({ title: 'Waiting', status: 'pending_review', review_status: 'needs_review' }),
    own({ title: 'Refused', status: 'pending_review', review_status: 'rejected' }),
    own({ title: 'Long', starts_at: hoursFromNow(-6), ends_at: hoursFromNow(4) }),
    own({ title: 'Full', status: 'full', city_key: null, timezone: 'America/Denver' }),
    own({ title: 'Ended', ...ended }),
    own({ title: 'Deleted', status: 'deleted' }),
    insertEvent(app.backend, { created_by: friend.id, title: 'Strange' }),
    insertEvent(app.backend, { created_by: friend.id, title: 'Promoted' }).then((id) => host(id, 'promoter')),
    insertEvent(app.backend, { created_by: friend.id, title: 'Hosted' }).then((id) => host(id, 'host')),
  ]);

  const events = await listEvents();

  expect(Object.fromEntries(events.map(({ title, status }) => [title, status]))).toEqual({
    Draft: 'draft',
    Waiting: 'needs_review',
    Refused: 'refused',
    Long: 'live',
    Full: 'full',
    Ended: 'ended',
    Hosted: 'scheduled',
  });
  // An event in a city that the app doesn't know still has its own time zone.
  expect(events.find(({ title }) => title === 'Full')).toMatchObject({ timeZone: 'America/Denver' });
  expect(events.filter(({ isUserOwned }) => !isUserOwned)).toMatchObject([
    { title: 'Hosted', isHostedOnly: true },
  ]);
});

test('a host with a show every night sees the upcoming shows, the drafts and the latest past shows', async () => {
  await app.backend.sql(
    `insert into watch_events (created_by, title, starts_at)
     select $1, 'Night ' || n, now() + n * interval '1 day' from generate_series(-110, 120) n`,
    [member.id],
  );
  await own({ title: 'Old draft', status: 'draft', starts_at: hoursFromNow(-5000) });
  const titles = (await listEvents()).map(({ title }) => title);
  expect(titles).toEqual(expect.arrayContaining(['Night 1', 'Night 120', 'Night -1', 'Old draft']));
});

test('the creator can load all details of a private event and see it offline, and the next member doesn’t see it', async () => {
  await own({
    title: 'House party',
    visibility: 'private',
    venue_name: '12 Oak Lane',
    vibe_tags: ['social'],
    source_payload: { location: HOME, hostNotes: 'Key under the mat', dressCode: 'White' },
  });
  await listEvents();
  const content = {
    ...HOME,
    venueName: '12 Oak Lane',
    hostNotes: 'Key under the mat',
    dressCode: 'White',
    vibeTags: ['social'],
  };
  const { id } = await findEvent('House party');
  expect(await (await managedEvents()).loadDetails(id)).toMatchObject({ ok: true, data: content });

  await app.restart();
  app.goOffline();
  await (await managedEvents()).hydrate();
  expect((await managedEvents()).events).toMatchObject([content]);
  expect((await managedEvents()).error).not.toBeNull();

  app.goOnline();
  expect(await listEvents()).toMatchObject([content]);
  await app.signIn(friend);
  expect(await listEvents()).toEqual([]);
});

test('a removed co-host keeps no data of the event', async () => {
  const eventId = await insertEvent(app.backend, {
    created_by: friend.id,
    visibility: 'private',
    venue_name: '12 Oak Lane',
  });
  await host(eventId, 'host');
  expect(await listEvents()).toMatchObject([{ venueName: '12 Oak Lane' }]);

  await friend.client.from('event_hosts').delete().eq('event_id', eventId).throwOnError();

  expect(await listEvents()).toEqual([]);
});

test('a published draft becomes one event with the backend’s status, and a failed change is undone', async () => {
  const draft = { ...buildInitialDraft(), title: 'Picnic', cityKey: 'los-angeles' };
  const saved = (await managedEvents()).applyDraftFromFlow(draft);
  const eventId = await own({ title: 'Picnic', status: 'pending_review', review_status: 'needs_review' });
  const published = { localEventId: saved.id, backendEventId: eventId };
  expect((await managedEvents()).publishFromFlow(draft, published)).toMatchObject({
    id: saved.id,
    approved: true,
  });

  const [event, ...others] = await listEvents();
  expect(others).toEqual([]);
  expect(event).toMatchObject({ id: saved.id, status: 'needs_review', approved: false });

  const { changeEvent } = await managedEvents();
  await changeEvent(saved.id, { status: 'cancelled' }, async () => {
    await changeEvent(saved.id, { title: 'Brunch' }, async () => {
      await app.backend.sql(`update public.watch_events set title = 'Brunch' where id = $1`, [eventId]);
      return createBackendSuccess(null);
    });
    expect((await managedEvents()).events).toMatchObject([{ status: 'cancelled', title: 'Brunch' }]);
    return createBackendError('NETWORK_ERROR', 'offline');
  });
  expect((await managedEvents()).events).toMatchObject([{ status: 'needs_review', title: 'Brunch' }]);
});

test('a change whose response got lost counts as saved, and a change that never arrived does not', async () => {
  const { deleteEvent, markEventFull, postponeEvent } = await import('./eventMutations');
  const postpone = (event: ManagedEvent) => postponeEvent(event, Date.parse(hoursFromNow(48)));
  await own({ title: 'Picnic', ends_at: hoursFromNow(26) });
  await listEvents();

  device.interceptNextRequest('PATCH /rest/v1/watch_events', () => Promise.reject(new TypeError('Lost')));
  expect(await markEventFull(await findEvent('Picnic'))).toMatchObject({ ok: false });
  expect(await findEvent('Picnic')).toMatchObject({ status: 'scheduled' });

  for (const change of [markEventFull, postpone, deleteEvent]) {
    device.loseReplies('PATCH /rest/v1/watch_events', 1);
    expect(await change(await findEvent('Picnic'))).toMatchObject({ ok: true });
  }
  expect((await managedEvents()).events).toEqual([]);
});

test('publishing reloads the list of events, unless the member has signed out', async () => {
  const { refreshPublishedEventsInBackground } = await import('./refreshAfterPublish');
  const { setSignedInUser } = await import('@dev/testing/session');
  await own({ title: 'Picnic' });
  refreshPublishedEventsInBackground();
  await eventually(async () => expect((await managedEvents()).events).toMatchObject([{ title: 'Picnic' }]));

  device.requests = [];
  refreshPublishedEventsInBackground();
  setSignedInUser(null);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(device.requests.join()).not.toContain('watch_events');
});
