import { randomUUID } from 'node:crypto';

import { withConnection } from '@dev/backend/postgres/connections';
import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesInsert, TablesUpdate } from '@/core/backend/database.generated';

const backend = setUpTestBackend();
let host: Member;
let guest: Member;
let coHost: Member;
let stranger: Member;

beforeAll(async () => {
  [host, guest, coHost, stranger] = await Promise.all([
    backend.createMember(),
    backend.createMember(),
    backend.createMember(),
    backend.createMember(),
  ]);
});

const HOME = { venueAddress: '12 Oak Lane', venueLat: 30.26715, venueLng: -97.74306 };
const PARK = { venueAddress: 'Zilker Park', venueLat: 30.2669, venueLng: -97.7729 };

async function hostEvent(overrides: Partial<TablesInsert<'watch_events'>> = {}) {
  const id = await insertEvent(backend, { created_by: host.id, ...overrides });
  await backend.sql(`insert into event_rsvps (event_id, user_id, status) values ($1, $2, 'going')`, [
    id,
    guest.id,
  ]);
  return id;
}

async function change(member: Member, id: string, update: TablesUpdate<'watch_events'>) {
  const { data, error } = await member.client.from('watch_events').update(update).eq('id', id).select();
  return error?.message ?? data?.[0];
}

async function read(member: Member, id: string) {
  const columns = '*, exact:event_exact_locations(*), notes:event_host_notes(notes)';
  return (await member.client.from('watch_events').select(columns).eq('id', id).maybeSingle()).data;
}

const approve = (id: string) =>
  backend.sql(`update watch_events set review_status = 'approved' where id = $1`, [id]);

test.each<[string, TablesUpdate<'watch_events'>, boolean]>([
  ['title', { title: 'Another party' }, true],
  ['cover', { creator_media_asset_id: randomUUID() }, true],
  ['link', { source_payload: { eventLink: 'https://example.com' } }, true],
  ['place', { venue_name: 'Zilker Park' }, true],
  ['start', { starts_at: hoursFromNow(30) }, false],
  ['capacity', { listed_capacity: 20, source_payload: { eventCapacity: '20' } }, false],
])(
  'a new title, cover, link or place needs a review, but a new start or capacity doesn’t (new %s)',
  async (_, update, isReviewed) => {
    const id = await hostEvent();

    await change(host, id, update);

    expect((await read(stranger, id)) === null).toBe(isReviewed);
  },
);

test('while a change is being reviewed, accepted guests can still see the address and enter the room', async () => {
  const id = await hostEvent({ visibility: 'event_only', source_payload: { location: HOME } });
  await backend.sql('insert into event_invites (event_id, inviter_id, invitee_id) values ($1, $2, $3)', [
    id,
    host.id,
    stranger.id,
  ]);
  const entersRoom = async (member: Member) =>
    (await member.client.rpc('can_access_event', { p_event_id: id })).data;
  expect(await entersRoom(stranger)).toBe(true);

  await change(host, id, { title: 'Another party' });
  expect(await read(guest, id)).toMatchObject({
    title: 'Another party',
    review_status: 'needs_review',
    exact: { venue_address: '12 Oak Lane' },
  });
  expect([await entersRoom(host), await entersRoom(guest), await entersRoom(stranger)]).toEqual([
    true,
    true,
    false,
  ]);
  await guest.client.from('event_rsvps').update({ status: 'maybe' }).eq('event_id', id).throwOnError();
  const invite = { p_event_id: id, p_invitee_id: coHost.id };
  expect((await host.client.rpc('send_event_invite', invite)).error?.message).toBe('event_closed');

  await backend.sql(`update watch_events set review_status = 'rejected' where id = $1`, [id]);
  expect([await entersRoom(guest), await read(guest, id)]).toEqual([false, null]);
  await approve(id);
  expect(await entersRoom(stranger)).toBe(true);
});

test('a cancelled event stays cancelled while a corrected typo is reviewed', async () => {
  const id = await hostEvent({ status: 'cancelled' });
  expect(await change(host, id, { title: 'Rooftop Sals' })).toMatchObject({
    status: 'cancelled',
    review_status: 'needs_review',
  });
  // After a refusal, the host can correct the event.
  await backend.sql(`update watch_events set review_status = 'rejected' where id = $1`, [id]);
  expect(await change(host, id, { title: 'Rooftop Salsa' })).toMatchObject({ review_status: 'needs_review' });
  await approve(id);
  expect(await read(guest, id)).toMatchObject({ status: 'cancelled', trust_badge: null });
});

test('if an event is postponed, its RSVP deadline moves by the same time as its start', async () => {
  const id = await hostEvent({
    starts_at: '2030-07-04T23:00:00Z',
    timezone: 'America/New_York',
    rsvp_closes_at: '2030-07-03T22:00:00Z',
    source_payload: { rsvpDeadline: '2030-07-03 18:00' },
  });
  expect(await change(host, id, { status: 'postponed', starts_at: '2030-08-04T23:00:00Z' })).toMatchObject({
    rsvp_closes_at: '2030-08-03T22:00:00+00:00',
    source_payload: { rsvpDeadline: '2030-08-03 18:00' },
    review_status: 'approved',
  });
});

test("an event that was never published isn't marked as postponed when it gets a new start", async () => {
  const id = await hostEvent({ review_status: 'needs_review', status: 'pending_review' });
  const starts_at = '2030-08-04T23:00:00+00:00';
  expect(await change(host, id, { status: 'postponed', starts_at })).toMatchObject({
    status: 'pending_review',
    starts_at,
  });
});

test('an event that moves from a home to a park shows its guests only the park', async () => {
  const id = await hostEvent({ venue_name: '12 Oak Lane', source_payload: { location: HOME } });

  // If the app sends back the same values, that doesn't count as a change.
  const resent = { venue_name: '12 Oak Lane', source_payload: { location: HOME } };
  expect(await change(host, id, resent)).toMatchObject({ review_status: 'approved' });
  expect((await read(guest, id))?.exact).toMatchObject({ venue_address: '12 Oak Lane' });

  await change(host, id, { venue_name: 'Zilker Park', source_payload: { location: PARK } });
  expect(await read(guest, id)).toMatchObject({
    lat: PARK.venueLat,
    venue_address: 'Zilker Park',
    exact: null,
  });

  await change(host, id, { venue_name: 'Somewhere else', source_payload: { location: null } });
  const moved = await read(guest, id);
  expect(moved).toMatchObject({ lat: null, venue_address: null, exact: null });
  expect(JSON.stringify(moved)).not.toMatch(/Oak|Zilker/);
});

test('a place that was typed by hand stays after later edits, and never gets the address of an earlier place', async () => {
  const byHand = { venue_name: '9 Elm Street', source_payload: { location: null } };
  const id = await hostEvent({ visibility: 'private', ...byHand });
  const exactPlace = async () => (await read(guest, id))?.exact;

  await change(host, id, { ...byHand, title: 'Winter supper' });
  expect(await exactPlace()).toMatchObject({ venue_name: '9 Elm Street' });

  // First pick the place from the search, and then type the same name by hand. The name stays, but the address is
  // removed.
  await change(host, id, { venue_name: '12 Oak Lane', source_payload: { location: HOME } });
  await change(host, id, { venue_name: '12 Oak Lane', source_payload: { location: null } });
  expect(await exactPlace()).toMatchObject({ venue_name: '12 Oak Lane', venue_address: null, lat: null });
});

test("a host’s notes are visible only to hosts, and are kept by a save that doesn't include them", async () => {
  const id = await hostEvent({ source_payload: { hostNotes: 'The key is under the mat' } });
  await backend.sql('insert into event_hosts (event_id, user_id) values ($1, $2)', [id, coHost.id]);
  await change(host, id, { source_payload: { eventCapacity: '9' } });

  expect(await read(coHost, id)).toMatchObject({ notes: { notes: 'The key is under the mat' } });
  const seen = await read(guest, id);
  expect(seen).toMatchObject({ notes: null });
  expect(JSON.stringify(seen)).not.toContain('under the mat');

  await change(host, id, { source_payload: { hostNotes: null } });
  expect((await read(host, id))?.notes).toBeNull();
});

test('a co-host who may edit can change neither status nor visibility', async () => {
  const id = await hostEvent({ visibility: 'private' });
  await backend.sql('insert into event_hosts (event_id, user_id, can_edit_details) values ($1, $2, true)', [
    id,
    coHost.id,
  ]);

  for (const update of [{ status: 'cancelled' }, { visibility: 'public' }, { audience_tags: ['unlisted'] }]) {
    expect(await change(coHost, id, update)).toBe('only_creator_decides');
  }
  expect(await change(coHost, id, { title: 'Their party' })).toMatchObject({ review_status: 'needs_review' });
});

test("a co-host who stepped down can't be named again", async () => {
  const people = [coHost, stranger].map(({ id: userId }) => ({ userId, displayName: userId }));
  const payload = { coHostPeople: people, coHosts: people.map(({ displayName }) => displayName) };
  const id = await hostEvent({ source_payload: payload });
  const name = () => host.client.from('event_hosts').insert({ event_id: id, user_id: coHost.id });
  await name().throwOnError();

  await coHost.client.from('event_hosts').delete().eq('event_id', id).throwOnError();
  expect((await name()).error?.code).toBe('42501');
  await change(host, id, { source_payload: payload });
  expect(await read(host, id)).toMatchObject({
    review_status: 'approved',
    source_payload: { coHostPeople: [people[1]], coHosts: [stranger.id] },
  });
});

test.each<[string, TablesUpdate<'watch_events'>]>([
  ['title', { title: 'x'.repeat(81) }],
  ['description', { description: 'x'.repeat(501) }],
  ['ends_at', { starts_at: hoursFromNow(24), ends_at: hoursFromNow(24.2) }],
  ['vibe_tags', { vibe_tags: Array.from({ length: 13 }, String) }],
  ['eventLink', { source_payload: { eventLink: 'javascript:alert(1)' } }],
  ['eventCapacity', { source_payload: { eventCapacity: '100001' } }],
  ['rsvpDeadline', { source_payload: { rsvpDeadline: 'July 4' } }],
])('a direct write to the table must follow the rules of the event form for %s', async (field, update) => {
  const id = await insertEvent(backend, { created_by: host.id });

  expect(await change(host, id, update)).toBe(`event_form_invalid: {${field}}`);
});

test("an event that is sent twice is published once, with the chosen category, and can't become a draft again", async () => {
  const event = {
    title: 'Jazz night',
    starts_at: hoursFromNow(24),
    event_category: 'local_event',
    created_by: stranger.id,
    source_payload: { category: 'music', client_publish_id: 'attempt' },
  };
  const publish = (more = {}) =>
    host.client.rpc('publish_my_event', { p_event: { ...event, ...more }, p_enqueue_review: true });
  const [first, second] = await Promise.all([publish(), publish()]);

  expect(second.data).toBe(first.data);
  const id = String(first.data);
  expect(await read(host, id)).toMatchObject({
    created_by: host.id,
    event_category: 'music',
    status: 'pending_review',
  });
  expect(await change(host, id, { status: 'draft' })).toBe('event_left_draft');
  expect((await publish({ starts_at: hoursFromNow(-24) })).error?.message).toBe('event_already_over');
});

test('publishing a draft again waits for a running edit of its event, and both succeed', async () => {
  const client_publish_id = crypto.randomUUID();
  const publish = (p_attempt: number) =>
    host.client.rpc('publish_my_event', {
      p_event: { title: 'Quiz', starts_at: hoursFromNow(24), source_payload: { client_publish_id } },
      p_attempt,
    });
  const { data: id } = await publish(1);
  await withConnection(backend.address.databaseUrl, async (slow) => {
    await slow.query('begin');
    await slow.query('select from watch_events where id = $1 for update', [id]);
    const pause = () => new Promise((resolve) => setTimeout(resolve, 300));
    const edit = change(host, id ?? '', { title: 'Quiz night' });
    await pause();
    const again = publish(2).then(({ error }) => error);
    await pause();
    await slow.query('commit');
    expect([await edit, await again]).toMatchObject([{ title: 'Quiz night' }, null]);
  });
});

test("members can't add a banned name to the public catalogue", async () => {
  const id = await insertEvent(backend, { created_by: host.id });
  const { client } = host;
  const refusals = await Promise.all([
    client.rpc('resolve_or_create_public_entity', { p_entity_type: 'artist', p_name: 'KYS Ana' }),
    client.rpc('link_event_to_series', { p_event_id: id, p_series_name: 'KYS Ana' }),
  ]);
  expect(refusals.map(({ error }) => error?.message)).toEqual(['blocked_by_policy', 'blocked_by_policy']);
});

test('series with the same name by two members stay separate', async () => {
  const enter = async (member: Member) => {
    const id = await insertEvent(backend, { created_by: member.id });
    return (
      await member.client
        .rpc('link_event_to_series', { p_event_id: id, p_series_name: ' Book  club ' })
        .throwOnError()
    ).data;
  };
  const [own, again, other] = [await enter(host), await enter(host), await enter(guest)];

  expect(again).toBe(own);
  expect(other).not.toBe(own);
});

test("a processed cover is shown on its owner's events that use it, and a replaced cover on none", async () => {
  const [older, newer] = ['0a0a0a0a-0000-4000-8000-000000000001', '0a0a0a0a-0000-4000-8000-000000000002'];
  const id = await hostEvent({ creator_media_asset_id: older });
  const show = (asset: string, owner: Member) =>
    backend.sql('select private.show_event_cover($1, $2, $3)', [
      asset,
      owner.id,
      `https://example.com/${asset}`,
    ]);
  await change(host, id, { creator_media_asset_id: newer });
  await approve(id);

  await show(newer, stranger);
  expect((await read(guest, id))?.image_url).toBeNull();
  await show(newer, host);
  await show(older, host);
  expect(await read(guest, id)).toMatchObject({ image_url: `https://example.com/${newer}`, is_public: true });
});
