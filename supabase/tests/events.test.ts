import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { ADDRESSES } from '@dev/testing/fixtures/addresses';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

const backend = setUpTestBackend();
let host: Member;
let guest: Member;
let stranger: Member;

beforeAll(async () => {
  [host, guest, stranger] = await Promise.all([
    backend.createMember(),
    backend.createMember(),
    backend.createMember(),
  ]);
});

const HOME = { venueAddress: '12 Oak Lane', venueLat: 30.26715, venueLng: -97.74306 };
const FORGED_TRUST = {
  review_status: 'approved',
  verification_status: 'official',
  trust_badge: 'official_fan_zone',
};

async function publish(member: Member) {
  const { data } = await member.client
    .from('watch_events')
    .insert({
      created_by: member.id,
      title: 'Block party',
      starts_at: hoursFromNow(24),
      status: 'published',
      source: 'ticketmaster',
      source_payload: {
        dressCode: 'White',
        local_pick: true,
        recentPulseCount: 900,
        sourceType: 'ticketmaster',
        spot_type: 'official_fan_zone',
        creatorTrustLevel: 'admin',
      },
      ...FORGED_TRUST,
    })
    .select()
    .single()
    .throwOnError();
  return data;
}

async function readPlace(member: Member, eventId: string) {
  const { data } = await member.client
    .from('watch_events')
    .select('*, exact:event_exact_locations(*)')
    .eq('id', eventId)
    .single()
    .throwOnError();
  return data;
}

test('everyone can read only published, public and approved events, but creators can read all of their own', async () => {
  const variants = [
    {},
    { status: 'draft' },
    { status: 'deleted' },
    { review_status: 'needs_review' },
    { visibility: 'event_only' },
    { audience_tags: ['private'] },
  ];
  const ids = await Promise.all(
    variants.map((variant) => insertEvent(backend, { created_by: host.id, ...variant })),
  );
  const open = [{ id: ids[0] }];

  for (const client of [backend.guest(), stranger.client]) {
    expect((await client.from('watch_events').select('id').in('id', ids)).data).toEqual(open);
  }
  expect((await host.client.from('public_event_cards').select('id').in('id', ids)).data).toEqual(open);
  expect((await host.client.from('watch_events').select('id').in('id', ids)).data).toHaveLength(ids.length);
});

test("members can't give their own events an approval, a badge or a promotion, either when publishing or later", async () => {
  const held = {
    status: 'pending_review',
    review_status: 'needs_review',
    verification_status: 'unverified',
    trust_badge: 'pending_review',
    source: 'user_created',
    is_public: false,
  };
  const event = await publish(host);
  expect(event).toMatchObject(held);
  expect(event.source_payload).toEqual({ dressCode: 'White', creatorTrustLevel: 'community' });
  expect((await host.client.rpc('can_access_event', { p_event_id: event.id })).data).toBe(false);

  const events = () => host.client.from('watch_events');
  const retried = await events()
    .update({ status: 'published', ...FORGED_TRUST })
    .eq('id', event.id)
    .select()
    .single();
  expect(retried.data).toMatchObject(held);
  for (const forged of [{ going_count: 500 }, { local_pick: true }, { created_by: stranger.id }]) {
    expect((await events().update(forged).eq('id', event.id)).error?.code).toBe('42501');
  }
  expect((await events().insert({ created_by: stranger.id, title: 'Theirs' })).error?.code).toBe('42501');
});

test("a promoter publishes without a review, but can't restore an event that staff refused", async () => {
  const partner = await backend.createMember();
  await backend.sql(
    `insert into profiles (id, role) values ($1, 'promoter') on conflict (id) do update set role = 'promoter'`,
    [partner.id],
  );
  const event = await publish(partner);
  expect(event).toMatchObject({ is_public: true, trust_badge: 'partner_spot' });

  await backend.sql(`update watch_events set review_status = 'rejected' where id = $1`, [event.id]);
  for (const status of ['published', 'pending_review']) {
    const { data } = await partner.client
      .from('watch_events')
      .update({ status })
      .eq('id', event.id)
      .select()
      .single();
    expect(data?.is_public).toBe(false);
  }
});

test('only the creator can add hosts, and a co-host can edit the event only if the creator allows it', async () => {
  const id = await insertEvent(backend, { created_by: host.id });
  const rename = (member: Member) =>
    member.client.from('watch_events').update({ title: 'Mine' }).eq('id', id).select('id');
  const grantEditing = (member: Member) =>
    member.client
      .from('event_hosts')
      .update({ can_edit_details: true })
      .match({ event_id: id, user_id: guest.id });

  const selfNamed = await guest.client.from('event_hosts').insert({ event_id: id, user_id: guest.id });
  expect(selfNamed.error?.code).toBe('42501');
  await host.client.from('event_hosts').insert({ event_id: id, user_id: guest.id }).throwOnError();
  await grantEditing(guest);
  expect((await rename(guest)).data).toEqual([]);

  await grantEditing(host);
  expect((await rename(guest)).data).toEqual([{ id }]);
  // Co-hosts that are listed here would become hosts when the creator saves the event.
  const planted = { dressCode: 'White', coHostPeople: [{ userId: stranger.id, displayName: 'Eve' }] };
  await guest.client.from('watch_events').update({ source_payload: planted }).eq('id', id).throwOnError();
  expect((await readPlace(host, id)).source_payload).toEqual({
    dressCode: 'White',
    creatorTrustLevel: 'community',
  });
  // No host could undo this change, so it is refused.
  expect(
    (await guest.client.from('watch_events').update({ status: 'removed' }).eq('id', id)).error?.code,
  ).toBe('42501');
});

test('events at homes hide their exact position, their address and a name that repeats it, in the address format of each country', async () => {
  const title = 'At an address';
  const place = { lat: 30.26715, lng: -97.74306 };
  const events = ADDRESSES.map(([venue_address, isHome]) => ({
    ...place,
    title,
    created_by: host.id,
    venue_address,
    // "Casa 221 Baker Street" also reveals "221B Baker Street".
    venue_name: isHome ? `Casa ${venue_address.replace(/(\d)(?:B|bis)\b/, '$1')}` : 'The park',
  }));
  await backend.service().from('watch_events').insert(events).throwOnError();

  const { data } = await backend
    .guest()
    .from('watch_events')
    .select('venue_address, venue_name, lat')
    .eq('title', title)
    .throwOnError();
  expect(data).toEqual(
    events.map(({ venue_address, venue_name, lat }) =>
      venue_name === 'The park'
        ? { venue_address, venue_name, lat }
        : { venue_address: null, venue_name: null, lat: 30.27 },
    ),
  );
});

test('a home address is hidden until the member may come, and stays the same after an edit', async () => {
  const id = await insertEvent(backend, {
    created_by: host.id,
    venue_name: '12 Oak Lane',
    guest_approval_required: true,
    source_payload: { location: HOME },
  });
  const { data: rsvp } = await guest.client
    .from('event_rsvps')
    .insert({ event_id: id, user_id: guest.id, status: 'going' })
    .select('id')
    .single()
    .throwOnError();
  await host.client
    .from('watch_events')
    .update({ source_payload: { eventCapacity: '20' } })
    .eq('id', id)
    .throwOnError();

  for (const member of [stranger, guest]) {
    const event = await readPlace(member, id);
    expect(event).toMatchObject({ lat: 30.27, lng: -97.74, exact: null });
    expect(JSON.stringify(event)).not.toMatch(/Oak|30\.267/);
  }
  expect((await backend.guest().from('event_exact_locations').select()).data).toEqual([]);

  await host.client
    .rpc('respond_to_guest_request', { p_rsvp_id: rsvp.id, p_decision: 'approved' })
    .throwOnError();
  expect((await readPlace(guest, id)).exact).toMatchObject({
    venue_name: '12 Oak Lane',
    lat: 30.26715,
    picked_location: HOME,
  });
});

test('a private event at an ordinary venue shows its exact position when it becomes public', async () => {
  const location = { ...HOME, venueAddress: 'Zilker Park' };
  const id = await insertEvent(backend, {
    created_by: host.id,
    visibility: 'private',
    source_payload: { location },
  });
  expect(await readPlace(host, id)).toMatchObject({ lat: 30.27, venue_address: null });

  await host.client.from('watch_events').update({ visibility: 'public' }).eq('id', id).throwOnError();
  expect(await readPlace(stranger, id)).toMatchObject({
    lat: 30.26715,
    source_payload: { location },
    exact: null,
  });
});

test('members see only their own saves, and can save only events that they can see', async () => {
  const [open, hidden] = await Promise.all([
    insertEvent(backend),
    insertEvent(backend, { visibility: 'private' }),
  ]);
  const save = (userId: string, eventId: string) =>
    guest.client.from('event_saves').insert({ user_id: userId, event_id: eventId });

  await save(guest.id, open).throwOnError();
  expect((await save(stranger.id, open)).error?.code).toBe('42501');
  expect((await save(guest.id, hidden)).error?.code).toBe('42501');
  expect((await stranger.client.from('event_saves').select()).data).toEqual([]);
});

test("nobody gets the database's estimated row counts, which could reveal hidden homes and notes", async () => {
  for (const { client } of [stranger, { client: backend.service() }])
    for (const count of ['planned', 'estimated'] as const)
      expect(await client.from('event_rsvps').select('*', { count, head: true })).toMatchObject({
        status: 400,
        count: null,
      });

  await backend.sql(`
    with homes as (
      insert into watch_events (title, visibility, lat, lng) select 'Home', 'private', n, n from generate_series(1, 60) n
      returning id, lat)
    insert into event_host_notes select id, lat from homes;
    analyze event_exact_locations;
    analyze event_host_notes`);
  const estimateBelow = (table: string, column: string, bound: number) =>
    backend
      .sqlAs(stranger)(`explain select from ${table} where ${column} < '${bound}'`)
      .then(([line]) => /rows=\d+/.exec(String(line?.['QUERY PLAN']))?.[0]);

  for (const [table, column] of [
    ['event_exact_locations', 'lat'],
    ['event_host_notes', 'notes'],
  ] as const) {
    const estimate = await estimateBelow(table, column, 10);
    expect(estimate).toBeDefined();
    expect(await estimateBelow(table, column, 50)).toBe(estimate);
  }
});
