import { randomUUID } from 'node:crypto';

import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { insertUpload } from '@dev/testing/fixtures/backendUploads';

import { inTransaction, openPool } from '../postgres/connections';
import { type Member } from '../testing/backendKit';
import { setUpTestBackend } from '../testing/testBackend';
import { REVIEW_QUEUES } from './reviewQueues';
import { openReviewServer } from './reviewServer';

const backend = setUpTestBackend({ functionEnv: { AUTO_APPROVE_UPLOADS: 'false' } });

let host: Member;
beforeAll(async () => {
  host = await backend.createMember();
});

const readPage = async () => (await fetch(backend.address.reviewUrl)).text();

function decide(queue: string, id: string, decision: string, origin = backend.address.url, seen = '') {
  return fetch(backend.address.reviewUrl, {
    method: 'POST',
    headers: { origin },
    body: new URLSearchParams({ queue, id, decision, seen }),
  });
}

async function submitEvent(title: string, columns: object = {}): Promise<string> {
  const event = {
    created_by: host.id,
    title,
    status: 'published',
    starts_at: new Date().toISOString(),
    source_payload: {
      dressCode: 'Nothing but shoes',
      coHostPeople: [{ userId: host.id, displayName: 'Mia Mendez' }],
    },
    ...columns,
  };
  const { data } = await host.client.from('watch_events').insert(event).select('id').single().throwOnError();
  return data.id;
}

const readEvent = async (id: string) =>
  (await backend.guest().from('watch_events').select('title, status, trust_badge').eq('id', id)).data;

async function submitPhoto(name: string): Promise<string> {
  const path = `${host.id}/profile-review/1-a/${name}.png`;
  await host.client.storage.from('ugc-quarantine').upload(path, new Blob(['x'], { type: 'image/png' }));
  const { data } = await host.client
    .from('media_upload_moderation_events')
    .insert({
      uploader_user_id: host.id,
      surface: 'avatar',
      bucket: 'ugc-quarantine',
      object_path: path,
      decision: 'allow_pending_review',
    })
    .select('id')
    .single()
    .throwOnError();
  return data.id;
}

test('an approved event becomes visible to everyone, and a refused photo is never published', async () => {
  const eventId = await submitEvent('Salsa <script>alert(1)</script>');
  const photoId = await submitPhoto('avatar');

  const page = await readPage();
  expect(page).toContain('Salsa &lt;script&gt;');
  expect(page).toContain('dressCode: Nothing but shoes');
  expect(page).toContain('Mia Mendez');
  const [, photo = ''] = /<img src="(\/storage[^"]+)"/.exec(page) ?? [];
  expect(await (await fetch(backend.address.url + photo)).text()).toBe('x');

  await decide('events', eventId, 'Approve');
  await decide('photos', photoId, 'Refuse');
  // This simulates a click on a page that was opened before the refusal.
  await decide('photos', photoId, 'Approve');
  await backend.runJob('publish-profile-photos');

  expect(await readEvent(eventId)).toMatchObject([{ status: 'published', trust_badge: null }]);
  const upload = host.client.from('media_upload_moderation_events').select('review_status').eq('id', photoId);
  expect((await upload).data).toEqual([{ review_status: 'rejected' }]);
  expect(await readPage()).toContain('Nothing waits');
});

test("an event can't be approved or refused if its host has changed it since the page was opened", async () => {
  const id = await submitEvent('Salsa');
  const [, seen] = /name="seen" value="(\w+)"/.exec(await readPage()) ?? [];
  const rename = (title: string) =>
    host.client.from('watch_events').update({ title }).eq('id', id).throwOnError();
  await rename('Free phones');
  for (const decision of ['Approve', 'Refuse']) {
    const answer = await decide('events', id, decision, undefined, seen);
    expect(await answer.text()).toContain('Your decision didn’t count');
  }
  expect(await readEvent(id)).toEqual([]);
  await rename('Salsa');
  await decide('events', id, 'Approve', undefined, seen);
  expect(await readEvent(id)).toMatchObject([{ title: 'Salsa' }]);
});

test("a verified member who corrects their new name isn't refused because of the first one", async () => {
  const rename = (display_name: string) =>
    host.client.from('profiles').upsert({ id: host.id, display_name }).throwOnError();
  await rename('Ana Ruiz');
  await backend.sql('update profiles set is_verified = true where id = $1', [host.id]);
  await rename('Ana Riuz');
  const [, seen] = /name="seen" value="(\w+)"/.exec(await readPage()) ?? [];
  await rename('Ana Ruiz Soto');
  const refusal = await decide('verifiedMembers', host.id, 'Refuse', undefined, seen);
  expect(await refusal.text()).toContain('Your decision didn’t count');
  await decide('verifiedMembers', host.id, 'Verify');
});

test('staff can approve an artist whom a member named, however many names others add, and while fans follow', async () => {
  const fan = await backend.createMember();
  const nameArtist = async ({ client }: Member, p_name: string) =>
    (await client.rpc('resolve_or_create_public_entity', { p_entity_type: 'artist', p_name }).throwOnError())
      .data;
  for (let turn = 0; turn < 51; turn += 1) await nameArtist(host, `Noise ${turn}`);
  const id = await nameArtist(fan, 'Los Faroles');

  const item = (await readPage()).split('<article>').find((article) => article.includes('Los Faroles'));
  const [, seen] = /name="seen" value="(\w+)"/.exec(item ?? '') ?? [];
  expect(seen).toBeDefined();
  await fan.client
    .from('entity_follows')
    .insert({ follower_user_id: fan.id, public_entity_id: id })
    .throwOnError();
  const approval = await decide('namedProfiles', id, 'Approve', undefined, seen);
  expect(await approval.text()).not.toContain('Your decision didn’t count');
  await backend.sql("delete from public_entities where source_name = 'member_request'");
});

test('staff list the venue of a public event, whose address everyone then sees', async () => {
  const guest = await backend.createMember();
  const hall = {
    venue_name: 'Town Hall',
    city_key: 'nyc-new-jersey',
    starts_at: new Date(Date.now() + 86_400_000).toISOString(),
    source_payload: {
      location: { venueAddress: '123 W 43rd St, New York', venueLat: 40.75597, venueLng: -73.98474 },
    },
  };
  const [first, second] = [await submitEvent('Cello', hall), await submitEvent('Harp', hall)];
  const home = await submitEvent('Birthday', { ...hall, visibility: 'private' });
  const readPlaces = async () =>
    (
      await backend
        .guest()
        .from('watch_events')
        .select('venue_address, lat, watch_place_id')
        .in('id', [first, second])
    ).data;

  await decide('events', first, 'Approve');
  expect(await readPlaces()).toEqual([{ venue_address: null, lat: 40.76, watch_place_id: null }]);
  await guest.client
    .from('event_rsvps')
    .insert({ event_id: first, user_id: guest.id, status: 'going' })
    .throwOnError();
  // Staff send a published event back to the review page with this statement.
  await backend.sql(
    `update watch_events set review_status = 'needs_review', awaits_change_review = true where id = $1`,
    [first],
  );
  expect(await readPage()).toContain('123 W 43rd St');

  for (const id of [first, second, home]) await decide('events', id, 'Approve and list the venue');
  const listed = {
    venue_address: '123 W 43rd St, New York',
    lat: 40.75597,
    watch_place_id: expect.any(String),
  };
  const places = await readPlaces();
  expect(places).toEqual([listed, listed]);
  expect(new Set(places?.map((place) => place.watch_place_id)).size).toBe(1);
  // The venue is still the same, so guests get no news of a change.
  const news = guest.client.from('user_notifications').select('metadata').eq('entity_id', first);
  expect(JSON.stringify((await news.throwOnError()).data)).not.toContain('event_venue_update');

  expect(await readPage()).toContain('Birthday');
  await backend.sql('delete from watch_events');
});

test('the page of a hosted project shows private photos, and approves with the rights of its keys', async () => {
  const photoId = await submitPhoto('hosted');
  const review = await openReviewServer(backend.address);
  const page = await (await fetch(review.url)).text();
  const [, photo = ''] = /<img src="([^"]+)"/.exec(page) ?? [];
  expect(await (await fetch(photo.replaceAll('&amp;', '&'))).text()).toBe('x');

  const body = new URLSearchParams({ queue: 'photos', id: photoId, decision: 'Refuse' });
  const send = (origin: string) => fetch(review.url, { method: 'POST', headers: { origin }, body });
  expect((await send('https://evil.example')).status).toBe(403);
  const decided = await (await send(new URL(review.url).origin)).text();
  await review.stop();
  expect(decided).toContain('Nothing waits');
});

test('a lost connection to the database fails only one request', async () => {
  const pool = openPool(backend.address.databaseUrl);
  const lost = inTransaction(pool, (sql) => sql('select pg_terminate_backend(pg_backend_pid())'));
  await expect(lost).rejects.toThrow('terminating connection');
  await expect(pool.query('select')).resolves.toBeTruthy();
  await pool.end();
});

test("other sites can't make decisions", async () => {
  const id = await submitEvent('Not yet');
  expect((await decide('events', id, 'Approve', 'https://evil.example')).status).toBe(403);
  expect((await fetch(backend.address.reviewUrl)).headers.get('x-frame-options')).toBe('DENY');
  expect(await readEvent(id)).toEqual([]);
  await decide('events', id, 'Refuse');
});

test('a suggested place is approved together with a public description, or listed as a venue', async () => {
  const [place, bar] = await backend.sql<{ id: string }>(
    `insert into candidate_places (name, notes, has_watch_party_signal, address_display, lat, lng) values
       ('Big Screen', 'Mine', true, null, null, null), ('Blue Bar', null, true, 'Blue Bar, 3 Main St', 30, -97)
     returning id`,
  );
  const { url, reviewUrl } = backend.address;
  const form = { queue: 'places', id: place?.id ?? '', decision: 'Approve', note: ' Six screens ' };
  await fetch(reviewUrl, { method: 'POST', headers: { origin: url }, body: new URLSearchParams(form) });
  await decide('places', bar?.id ?? '', 'Approve and list the venue');
  const { data } = await backend.guest().from('watch_party_candidates').select('name, public_caption');
  expect(data).toEqual([{ name: 'Big Screen', public_caption: 'Six screens' }]);
  const listed = backend.guest().from('public_place_cards').select('name, address_display, lat');
  expect((await listed.eq('name', 'Blue Bar')).data).toEqual([
    { name: 'Blue Bar', address_display: '3 Main St', lat: 30 },
  ]);
});

test('a featured list can be found by the moods that staff ticked', async () => {
  const [list] = await backend.sql<{ id: string }>(
    `with curator as (insert into public_entities (entity_type, name) values ('organization', 'Guides') returning id)
     insert into curated_lists (title, city_key, published_at, curator_entity_id)
     select 'Slow evenings', 'miami', now(), id from curator returning id`,
  );
  const { url, reviewUrl } = backend.address;
  const body = new URLSearchParams({ queue: 'curatedCollections', id: list?.id ?? '', decision: 'Feature' });
  for (const mood of ['low-key', 'date-night']) body.append('note', mood);
  await fetch(reviewUrl, { method: 'POST', headers: { origin: url }, body });
  const { data } = await backend.guest().from('curated_list_discovery_metadata').select('vibe_tags');
  expect(data).toEqual([{ vibe_tags: ['low-key', 'date-night'] }]);
});

test('a reported comment is shown with its text, even if its author has deleted it', async () => {
  const witness = await backend.createMember();
  const content_id = await insertEvent(backend);
  const comment = { user_id: host.id, content_type: 'event', content_id, body: 'I will find you' };
  const { data } = await host.client
    .from('content_comments')
    .insert(comment)
    .select('id')
    .single()
    .throwOnError();
  const report = { comment_id: data.id, reporter_id: witness.id, reason: 'threat' };
  const { data: filed } = await witness.client
    .from('content_comment_reports')
    .insert(report)
    .select('id')
    .single()
    .throwOnError();
  await host.client.from('content_comments').delete().eq('id', data.id).throwOnError();
  expect(await readPage()).toContain('I will find you');
  await decide('commentReports', filed.id, 'Remove');
  expect(await readPage()).toContain('Nothing waits');
});

test('reports keep the reported text, even if its author has changed it', async () => {
  const witness = await backend.createMember();
  const media_url = `asset:${await insertUpload(backend, host.id)}`;
  const clip = { creator_id: host.id, media_url, caption: 'I will find you' };
  const { data } = await host.client.from('pulse_clips').insert(clip).select('id').single().throwOnError();
  await host.client.from('profiles').upsert({ id: host.id, bio: 'I know where you live' }).throwOnError();
  await witness.client
    .from('pulse_reports')
    .insert({ reporter_user_id: witness.id, content_id: data.id, content_type: 'clip', reason: 'harassment' })
    .throwOnError();
  const report = { p_reported_user_id: host.id, p_reason: 'threat' };
  await witness.client.rpc('enqueue_profile_report', report).throwOnError();
  await host.client.from('pulse_clips').update({ caption: 'Hi' }).eq('id', data.id).throwOnError();
  await host.client.from('profiles').update({ bio: 'Hi' }).eq('id', host.id).throwOnError();

  const page = await readPage();
  expect(page).toContain('I will find you');
  expect(page).toContain('I know where you live');
  await backend.sql('delete from pulse_reports; delete from profile_reports; delete from pulse_clips');
});

test('a second report shows staff what was written since the first one, even if it was deleted', async () => {
  const [witness, stalker] = await Promise.all([backend.createMember(), backend.createMember()]);
  const { client } = stalker;
  for (const member of [witness, stalker])
    await member.client.from('profiles').insert({ id: member.id }).throwOnError();
  const follow = { user_id: stalker.id, subject_type: 'user', subject_key: witness.id };
  await client.from('user_follows').insert(follow).throwOnError();
  const { data: conversation_id } = await client
    .rpc('get_or_create_direct_dm_conversation', { p_other_user_id: witness.id })
    .throwOnError();
  const media_url = `asset:${await insertUpload(backend, stalker.id)}`;
  const { data: clip } = await client
    .from('pulse_clips')
    .insert({ creator_id: stalker.id, media_url })
    .select('id')
    .single()
    .throwOnError();
  const comment = { id: randomUUID(), content_type: 'event', content_id: await insertEvent(backend) };

  async function write(words: string) {
    await client.from('profiles').update({ bio: words }).eq('id', stalker.id).throwOnError();
    await client.from('pulse_clips').update({ caption: words }).eq('id', clip.id).throwOnError();
    await client.from('content_comments').delete().eq('id', comment.id).throwOnError();
    await client
      .from('content_comments')
      .insert({ ...comment, user_id: stalker.id, body: words })
      .throwOnError();
    const message = { conversation_id, sender_id: stalker.id, body: words };
    await client.from('dm_messages').insert(message).throwOnError();
    const deleted_at = new Date().toISOString();
    await client.from('dm_messages').update({ deleted_at }).eq('body', words).throwOnError();
  }
  const report = async () => {
    const by = { reporter_id: witness.id, reason: 'threat' };
    const results = await Promise.all([
      witness.client.rpc('enqueue_profile_report', { p_reported_user_id: stalker.id, p_reason: 'threat' }),
      witness.client.from('pulse_reports').insert({
        reporter_user_id: witness.id,
        content_id: clip.id,
        content_type: 'clip',
        reason: 'unsafe',
      }),
      witness.client.from('content_comment_reports').insert({ ...by, comment_id: comment.id }),
      witness.client.from('dm_reports').insert({ ...by, conversation_id }),
    ]);
    return results.map(({ error }) => error?.code);
  };

  for (const words of ['Hi', 'I will find you']) {
    await write(words);
    expect(await report()).toEqual([undefined, undefined, undefined, undefined]);
  }
  expect(await report()).toEqual([undefined, '23505', '23505', '23505']);
  await write('Never mind');
  expect((await readPage()).match(/I will find you/g)).toHaveLength(4);
  await backend.sql(`
    delete from dm_reports; delete from pulse_reports; delete from profile_reports; delete from pulse_clips;
    delete from private.reported_comments`);
});

test("reports are kept after the reporter's account is deleted, and show staff the messages", async () => {
  const [witness, stalker] = await Promise.all([backend.createMember(), backend.createMember()]);
  const people = [witness.id, stalker.id].sort();
  const [chat] = await backend.sql<{ id: string }>(
    `with names as (
       insert into profiles (id, display_name) values ($1, 'Wren'), ($2, 'Silas')
       on conflict (id) do update set display_name = excluded.display_name),
     chat as (insert into dm_conversations (first_member_id, second_member_id) values ($3, $4) returning id),
     members as (
       insert into dm_conversation_participants (conversation_id, user_id) select id, unnest(array[$3, $4]::uuid[]) from chat)
     select id from chat`,
    [witness.id, stalker.id, ...people],
  );
  const conversation_id = chat?.id ?? '';
  const threat = { conversation_id, sender_id: stalker.id, body: 'I am outside your door' };
  await stalker.client.from('dm_messages').insert(threat).throwOnError();
  await witness.client
    .from('dm_reports')
    .insert({ conversation_id, reporter_id: witness.id, reason: 'threat' })
    .throwOnError();
  await witness.client
    .from('pulse_reports')
    .insert({ reporter_user_id: witness.id, content_id: stalker.id, content_type: 'post', reason: 'unsafe' })
    .throwOnError();
  const leave = async ({ id }: Member) => {
    await backend.sql('insert into account_deletion_requests (user_id, requested_at) values ($1, $2)', [
      id,
      new Date(0),
    ]);
    await backend.runJob('delete-accounts');
  };

  await leave(witness);
  const page = await readPage();
  expect(page).toContain('Silas: I am outside your door');
  expect(page).toContain('unsafe: post');
  expect(page).not.toContain('Wren');

  await leave(stalker);
  expect(await readPage()).not.toContain('outside your door');
  expect(await backend.sql('select from dm_reports')).toEqual([]);
  await backend.sql('delete from pulse_reports');
});

test('staff no longer see a request to promote a deleted post, and its author is not told of an approval', async () => {
  const post = { creator_id: host.id, content_text: 'Doors are open' };
  const { data } = await host.client.from('pulse_posts').insert(post).select('id').single().throwOnError();
  await backend.sql(
    `insert into private.promotion_requests (user_id, content_type, content_id, city_key, audience)
     values ($1, 'post_update', $2, 'miami', 'nearby')`,
    [host.id, data.id],
  );
  expect(await readPage()).toContain('Doors are open');

  await backend.sql('delete from pulse_posts');
  expect(await readPage()).toContain('Nothing waits');
  await backend.sql("update private.promotion_requests set status = 'approved'");
  const told = host.client.from('user_notifications').select().eq('metadata->>told', 'promotionApproved');
  expect((await told.throwOnError()).data).toEqual([]);
});

test.each([
  ['waits for a decision', 'human_review'],
  ['was reported', 'published'],
  ['asks to be promoted', 'published'],
])('staff see the video and the poster of a clip that %s', async (reason, status) => {
  await backend.sql(
    `with asset as (
       insert into creator_media_assets (
         owner_id, client_upload_id, surface, media_kind, visibility, status, quarantine_path, published_bucket,
         published_path, poster_path)
       values ($1::uuid, gen_random_uuid(), 'scene', 'video', 'private', $2, $1::text || '/source.mp4', 'ugc-published-private',
         'a/media.mp4', 'a/poster.jpg')
       returning id),
     upload as (
       insert into media_upload_moderation_events (uploader_user_id, surface, bucket, object_path, decision)
       select $1, 'scene', 'ugc-quarantine', $1::text || '/source.mp4', 'allow_pending_review' where $2 = 'human_review'),
     clip as (
       insert into pulse_clips (creator_id, media_url, creator_media_asset_id)
       select $1, 'asset:' || id, id from asset returning id),
     promotion as (
       insert into private.promotion_requests (user_id, content_type, content_id, city_key, audience)
       select $1, 'clip', id, 'miami', 'nearby' from clip where $3 = 'asks to be promoted')
     insert into pulse_reports (reporter_user_id, content_id, content_type, reason)
     select $1, id, 'clip', 'spam' from clip where $3 = 'was reported'`,
    [host.id, status, reason],
  );
  const page = await readPage();
  expect(page).toMatch(/<video src="[^"]+media\.mp4/);
  expect(page).toMatch(/<img src="[^"]+poster\.jpg/);
  expect(page).not.toContain('src="asset:');
  await backend.sql(
    'delete from pulse_reports; delete from pulse_clips; delete from media_upload_moderation_events; delete from creator_media_assets',
  );
});

const FILL_QUEUES = `
  with entity as (insert into public_entities (entity_type, name) values ('artist', 'Lanterns') returning id),
  waiting as (
    insert into watch_events (created_by, title, status, review_status, venue_name, venue_address, lat, lng)
    values ($1, 'New', 'pending_review', 'needs_review', 'Hall', '1 Main St', 30, -97)),
  event as (
    insert into watch_events (created_by, title, starts_at, verification_status, source_url)
    values ($1, 'Open', now() + interval '1 day', 'pending', 'https://example.com/a') returning id),
  photo as (
    insert into media_upload_moderation_events (uploader_user_id, surface, bucket, object_path, decision)
    values ($1, 'comment', 'ugc-quarantine', $1::text || '/' || gen_random_uuid(), 'allow_pending_review')),
  asset as (
    insert into creator_media_assets (
      owner_id, client_upload_id, surface, media_kind, visibility, status, quarantine_path, published_path)
    values ($1, gen_random_uuid(), 'scene', 'image', 'public', 'human_review', $1::text || '/' || gen_random_uuid(), 'a.jpg')
    returning quarantine_path),
  upload as (
    insert into media_upload_moderation_events (uploader_user_id, surface, bucket, object_path, decision)
    select $1, 'scene', 'ugc-quarantine', quarantine_path, 'allow_pending_review' from asset),
  post as (insert into pulse_posts (creator_id, content_text) values ($1, 'Spam') returning id),
  report as (
    insert into pulse_reports (reporter_user_id, content_id, content_type, reason)
    select $1, id, 'post', 'spam' from post),
  comment as (
    insert into content_comments (user_id, content_type, content_id, body) select $1, 'event', id, 'Spam' from event
    returning id),
  comment_report as (
    insert into content_comment_reports (comment_id, reporter_id, reason) select id, $1, 'spam' from comment),
  member_report as (insert into profile_reports (reporter_id, reported_user_id, reason) values ($1, $1, 'spam')),
  crew as (insert into dm_conversations (kind, group_name) values ('crew', 'Spam') returning id),
  crew_report as (insert into dm_reports (conversation_id, reporter_id, reason) select id, $1, 'spam' from crew),
  place as (
    insert into candidate_places (name, address_display, lat, lng) values ('New Bar', '2 Main St', 30, -97)),
  claim as (insert into entity_claims (public_entity_id, claimant_user_id) select id, $1 from entity),
  verified as (
    insert into profiles (id, awaits_verification) values ($1, true)
    on conflict (id) do update set awaits_verification = true),
  named as (
    insert into public_entities (entity_type, name, source_name) values ('artist', 'Free phones', 'member_request')),
  organizer as (insert into organizers (name) values ('Lanterns') returning id),
  access as (insert into organizer_claims (organizer_id, claimant_user_id) select id, $1 from organizer),
  promotion as (insert into private.venue_promo_requests (user_id) values ($1) on conflict (user_id) where status <> 'rejected' do update set status = 'pending'),
  boost as (
    insert into private.promotion_requests (user_id, content_type, content_id, city_key, audience)
    select $1, 'event', id, 'miami', 'nearby' from event),
  roundup as (
    insert into curated_lists (title, city_key, published_at, curator_entity_id)
    select 'Weekend picks', 'miami', now(), id from entity
    returning id),
  curator_link as (
    insert into curator_event_link_submissions (list_id, source_url, normalized_url)
    select id, 'https://example.com/a', 'https://example.com/a' from roundup),
  feedback as (insert into user_feedback (user_id, feedback_text) values ($1, 'Nice')),
  venue as (insert into watch_places (name, general_venue_review_status) values ('Hall', 'pending')),
  partner as (insert into partner_entity_approvals (public_entity_id) select id from entity),
  partner_event as (
    insert into partner_event_attribution_approvals (event_id, public_entity_id)
    select event.id, entity.id from event, entity),
  category as (insert into entity_categories (entity_id, category_group, category_key) select id, 'genre', 'salsa' from entity)
  insert into video_moments (source_type, provider) values ('official_youtube', 'youtube')`;

test.each([0, 1])('decision %i of each queue removes its item from the page', async (choice) => {
  await backend.sql(FILL_QUEUES, [host.id]);

  for (const [queue, { title, waiting, decisions }] of Object.entries(REVIEW_QUEUES)) {
    const items = await backend.sql<{ id: string }>(waiting);
    expect({ queue, items }).toEqual({ queue, items: [expect.anything()] });
    expect(await readPage()).toContain(title);
    for (const { id } of items) await decide(queue, id, Object.keys(decisions)[choice] ?? '');
  }
  expect(await readPage()).toContain('Nothing waits');
  // The first decision removes the reported post, and the second one keeps it.
  expect((await backend.guest().from('pulse_posts').select('id')).data).toHaveLength(choice);
});
