import fs from 'node:fs';
import path from 'node:path';

import { withConnection } from '@dev/backend/postgres/connections';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { bindIds, idOf } from './access/attempts';

const backend = setUpTestBackend();
const HOME = { venue_name: 'Casa Ana', venue_address: '12 Cherry Lane', lat: 30.26723, lng: -97.74312 };

async function runDeletions() {
  await backend.sql(`update account_deletion_requests set requested_at = now() - interval '10 minutes'`);
  await backend.runJob('delete-accounts');
}

async function findTraces(pattern: string): Promise<string[]> {
  const tables = await backend.sql<{ name: string }>(`
    select relnamespace::regnamespace || '.' || relname as name from pg_class
    where relkind = 'r' and relnamespace::regnamespace::text in ('public', 'private', 'auth', 'storage')
    order by name`);
  const rows = await Promise.all(
    tables.map(({ name }) =>
      backend.sql(`select from ${name} as row where row::text ~* $1 limit 1`, [pattern]),
    ),
  );
  return tables.flatMap(({ name }, index) => (rows[index]?.length ? name : []));
}

const OWN_FILE = `https://example.com/event-images/${idOf('owner')}/file`;
/** Traces of the owner that world.sql lacks: in rows of other members, and in rows that stay after the deletion. */
const FURTHER_TRACES = `
  insert into watch_events (id, created_by, title, starts_at, city_key, source_payload)
  values (:friends_event, :friend, 'Supper', now() + interval '2 days', 'austin', jsonb_build_object(
    'coHosts', array['Olive Owner'],
    'coHostPeople', jsonb_build_array(jsonb_build_object('userId', :owner, 'displayName', 'Olive Owner'))));
  insert into event_hosts (event_id, user_id, role) values (:friends_event, :owner, 'host');
  insert into event_rsvps (event_id, user_id, status) values (:friends_event, :owner, 'going');
  insert into event_rsvps (event_id, user_id, status, referred_by_user_id) values (:past_event, :friend, 'going', :owner);
  insert into event_invites (event_id, inviter_id, invitee_id) values (:friends_event, :owner, :stranger);
  insert into content_comments (user_id, content_type, content_id, body) values (:owner, 'event', :friends_event, 'Hi');
  insert into private.event_tokens (token_hash, event_id, recipient_email, issued_by)
  values (sha256('supper'), :friends_event, 'owner@example.com', :friend);
  insert into private.beta_testers values ('owner@example.com');
  insert into private.profile_likes (liker_id, liked_id) values (:owner, :friend);
  insert into private.entity_submissions values (:bar, :owner, '{}');
  insert into dm_messages (conversation_id, sender_id, body) values (:crew, :owner, 'Hello from Olive Owner');
  update pulse_clips set caption = 'Olive Owner on the roof' where id = :clip;
  insert into dm_messages (conversation_id, sender_id, body, metadata)
  select :other_crew, :friend, body, jsonb_build_object('message_type', type, 'attachment_id', id, 'attachment_url', '${OWN_FILE}',
    'attachment_metadata', jsonb_build_object('caption', body, 'author_name', 'Olive Owner', 'image_url', '${OWN_FILE}'))
  from (values
    ('pulse_clip_share', :clip, 'What a night'),
    ('event_share', :post, 'Olive Owner says hi'), ('event_share', :past_event, 'Shared an event: Last Week')
  ) as shared (type, id, body);
  insert into dm_messages (conversation_id, sender_id, body, metadata) values (:other_crew, :friend, 'Odd',
    jsonb_build_object('message_type', 'event_share', 'attachment_id', :post, 'attachment_metadata', 'Olive Owner'));
  insert into watch_events (created_by, title, starts_at, status, source_payload) values (:friend, 'Draft', now(), 'draft',
    jsonb_build_object('coHostPeople', jsonb_build_array(jsonb_build_object('userId', :owner, 'displayName', 'Olive Owner'))));
  insert into user_follows (user_id, subject_type, subject_key) values (:friend, 'user', :owner::text);
  insert into profiles (id) values (:friend);
  delete from user_follows where user_id = :owner;
  insert into user_follows (user_id, subject_type, subject_key) values (:stranger, 'user', :friend::text);
  insert into user_follows (user_id, subject_type, subject_key) values (:owner, 'user', :friend::text);
  insert into suggestion_dismissals values (:friend, 'user', :owner::text);
  insert into user_activity_log (user_id, activity_type, entity_type, entity_id) values (:friend, 'follow', 'user', :owner::text);
  update watch_places set created_by = :owner;
  update public_entities set avatar_url = '${OWN_FILE}' where id = :bar;
  update public_entities set source_name = 'self_serve_promoter_claim' where id = :person;
  insert into public_entities (id, entity_type, name, claimed_by_user_id, source_name)
  values (:nights, 'organization', 'Olive Owner Nights', :owner, 'self_serve_curator_organization');
  insert into event_entities (event_id, public_entity_id, role)
  select unnest(array[:past_event, :event, :friends_event]), :nights, 'organizer';
  insert into entity_follows (follower_user_id, public_entity_id, notification_level) values (:friend, :nights, 'all_updates');
  insert into user_follows (user_id, subject_type, subject_key, display_name)
  values (:friend, 'organizer', :nights::text, 'Olive Owner Nights'), (:friend, 'organizer', 'olive-owner-nights', 'Olive Owner Nights');
  select private.announce_event(:event, :nights);
  update watch_events set image_url = '${OWN_FILE}', source_payload =
    '{"mediaUrl": "${OWN_FILE}", "location": {"venueAddress": "12 Oak Lane"}}' where id = :past_event;
  -- Delete the stored objects of world.sql, because they have no real files.
  set storage.allow_delete_query = 'true';
  delete from storage.objects where true`;

test('deleting an account removes every trace of the member from all tables and buckets', async () => {
  for (const name of ['owner', 'stranger', 'blocked', 'friend'])
    await backend.createMember({ id: idOf(name), email: `${name}@example.com` });
  const world = fs.readFileSync(path.join(__dirname, 'access/world.sql'), 'utf8');
  await withConnection(backend.address.databaseUrl, (db) => db.query(bindIds(`${world}; ${FURTHER_TRACES}`)));
  await backend.runJob('continue-work');
  const { storage } = backend.service();
  const buckets = await storage.listBuckets();
  for (const { id, allowed_mime_types: types } of buckets.data ?? []) {
    const file = new Blob(['file'], { type: types?.[0] ?? 'image/jpeg' });
    expect((await storage.from(id).upload(`${idOf('owner')}/file`, file)).error).toBeNull();
  }

  const traces = `${idOf('owner')}|owner@example|olive owner|12 oak`;
  const filled = await findTraces(traces);
  // Some tables keep their rows when the member is deleted, and these rows may contain data of the member. So each of
  // these tables must have a row in this test.
  const outliving = await backend.sql<{ name: string }>(`
    select distinct relnamespace::regnamespace || '.' || relname as name
    from pg_constraint c join pg_class on pg_class.oid = conrelid
    where c.contype = 'f' and confrelid = 'auth.users'::regclass and confdeltype <> 'c'`);
  expect(outliving.map(({ name }) => name).filter((name) => !filled.includes(name))).toEqual([]);

  await runDeletions();
  for (const job of ['continue-work', 'refresh-preference-profiles', 'process-creator-media'])
    await backend.runJob(job);
  expect(await findTraces(traces)).toEqual([]);
  // Messages that others wrote about the member's clip must stay.
  expect(await backend.sql(`select from dm_messages where body = 'What a night'`)).toHaveLength(1);
  // The notification about new followers now names the other follower.
  expect(
    await backend.sql(`select entity_id from user_notifications where metadata ->> 'told' = 'follow'`),
  ).toEqual([{ entity_id: idOf('stranger') }]);
});

test('deleting an account deletes its files, and removes the host and the address from its events, which stay for the guests', async () => {
  const [ana, ben] = await Promise.all([backend.createMember(), backend.createMember()]);
  const past = await insertEvent(backend, { ...HOME, created_by: ana.id, starts_at: hoursFromNow(-30) });
  const next = await insertEvent(backend, { ...HOME, created_by: ana.id, starts_at: hoursFromNow(30) });
  await insertEvent(backend, { created_by: ana.id, status: 'draft' });
  await backend.sql(
    `insert into event_rsvps (event_id, user_id, status) values ($1, $3, 'going'), ($2, $3, 'going')`,
    [past, next, ben.id],
  );
  const photo = `${ana.id}/photo.jpg`;
  const { storage } = backend.service();
  await storage.from('avatars').upload(photo, new Blob(['photo'], { type: 'image/jpeg' }));

  const ask = (userId: string) =>
    ana.client
      .from('account_deletion_requests')
      .insert({ user_id: userId, email: 'other@example.com', reason: ' Too loud ', status: 'processing' })
      .select('email, reason, status');
  expect((await ask(ben.id)).error?.code).toBe('42501');
  // To delete the account, the member must have signed in recently, and not with a password.
  expect((await ask(ana.id)).error?.message).toBe('reauthentication_required');
  await backend.sql(`update auth.sessions set authentication_method = 'otp' where user_id = $1`, [ana.id]);
  await ana.client.auth.refreshSession();
  const age = `update auth.sessions set created_at = now() - $2::interval where user_id = $1`;
  await backend.sql(age, [ana.id, '1 hour']);
  expect((await ask(ana.id)).error?.message).toBe('reauthentication_required');
  await backend.sql(age, [ana.id, '4 minutes']);
  expect((await ask(ana.id)).data).toEqual([{ email: ana.email, reason: 'Too loud', status: 'requested' }]);
  expect((await ask(ana.id)).error?.code).toBe('23505');
  expect((await ben.client.from('account_deletion_requests').select()).data).toEqual([]);

  await runDeletions();
  expect(await backend.sql('select id from auth.users where id = $1', [ana.id])).toEqual([]);
  expect((await storage.from('avatars').exists(photo)).data).toBe(false);
  expect(await backend.sql('select reason from private.leaving_reasons')).toContainEqual({
    reason: 'Too loud',
  });

  const events = await backend.sql(
    `select id, status, created_by, venue_address, lat from watch_events where id in ($1, $2) order by starts_at`,
    [past, next],
  );
  expect(events).toMatchObject([
    { id: past, status: 'published', created_by: null, venue_address: null, lat: 30.27 },
    { id: next, status: 'cancelled', created_by: null, venue_address: null },
  ]);
  // Later changes to this event, which has no creator any more, must not restore the address.
  await backend.sql(`update watch_events set venue_name = venue_name, lat = lat where id = $1`, [past]);
  expect(JSON.stringify(await backend.sql('select * from watch_events where id = $1', [past]))).not.toContain(
    'Cherry',
  );
  expect(
    await backend.sql('select count(*)::int as guests from event_rsvps where user_id = $1', [ben.id]),
  ).toEqual([{ guests: 2 }]);
});

test("deleting an account doesn't delete follows of other organizers with the same or a similar name", async () => {
  const [member, fan] = await Promise.all([backend.createMember(), backend.createMember()]);
  await insertEvent(backend, { organizer_name: 'Taco Tuesdays' });
  await backend.sql(
    `with own as (
       insert into public_entities (entity_type, name, claimed_by_user_id, source_name)
       values ('organization', 'Night 音 Owls', $1, 'self_serve_curator_organization')
     ), series as (
       insert into public_entities (entity_type, name, source_name) values ('event_series', 'Taco Tuesdays', 'member_series')
       returning id
     ), owned as (insert into private.member_series select id, $1 from series)
     insert into user_follows (user_id, subject_type, subject_key, display_name)
     values ($2, 'organizer', 'night-owls', 'Night Owls'), ($2, 'organizer', 'taco-tuesdays', 'Taco Tuesdays')`,
    [member.id, fan.id],
  );
  await backend.sql('insert into account_deletion_requests (user_id) values ($1)', [member.id]);
  await runDeletions();
  const follows = await backend.sql('select display_name from user_follows where user_id = $1', [fan.id]);
  expect(follows).toEqual([{ display_name: 'Night Owls' }, { display_name: 'Taco Tuesdays' }]);
});

test("a large account doesn't delay the deletion of others, and the guests of its events are notified", async () => {
  const [host, guest, follower, other] = await Promise.all([1, 2, 3, 4].map(() => backend.createMember()));
  if (!host || !guest || !follower || !other) throw new Error('A member is missing.');
  await backend.sql('insert into profiles (id) select unnest($1::uuid[])', [
    [host.id, guest.id, follower.id],
  ]);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await backend.sql(
    `with entity as (
       insert into public_entities (entity_type, name, slug) values ('artist', 'Los Ecos', 'los-ecos') returning id
     ), credit as (
       insert into event_entities (event_id, public_entity_id, role) select $1, id, 'artist' from entity
     ), follow as (
       insert into entity_follows (follower_user_id, public_entity_id, notification_level)
       select $3, id, 'all_updates' from entity
     )
     insert into event_rsvps (event_id, user_id, status) values ($1, $2, 'going')`,
    [eventId, guest.id, follower.id],
  );
  const isThere = async ({ id }: { id: string }) =>
    (await backend.sql('select from auth.users where id = $1', [id])).length === 1;
  await backend.sql('insert into account_deletion_requests (user_id) values ($1), ($2)', [host.id, other.id]);
  await backend.sql("insert into private.queued_work (task, subject_id) values ('delete_member_data', $1)", [
    host.id,
  ]);

  await runDeletions();
  expect([await isThere(host), await isThere(other)]).toEqual([true, false]);

  await backend.runJob('continue-work');
  await runDeletions();
  await backend.runJob('continue-work');
  expect(await isThere(host)).toBe(false);
  expect(
    await backend.sql(
      "select user_id from user_notifications where metadata ->> 'told' = 'event_cancelled' and entity_id = $1",
      [eventId],
    ),
  ).toEqual([{ user_id: guest.id }]);
});
