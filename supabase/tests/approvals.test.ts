// Staff approve exactly the version that they have seen. If the author changes it later, staff must review it again.
import { randomUUID } from 'node:crypto';

import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { insertUpload } from '@dev/testing/fixtures/backendUploads';
import { takePhoto } from '@dev/testing/fixtures/photos';
import { recordVideo } from '@dev/testing/fixtures/videos';

import type { TablesUpdate } from '@/core/backend/database.generated';

const backend = setUpTestBackend({ functionEnv: { AUTO_APPROVE_UPLOADS: 'false' } });
let author: Member;

beforeAll(async () => {
  author = await backend.createMember();
});

test.each<[TablesUpdate<'watch_events'>]>([
  [{ city_key: 'miami' }],
  [{ event_category: 'nightlife' }],
  [{ is_world_cup_event: true }],
])('a change of %j removes an event from the lists', async (change) => {
  const id = await insertEvent(backend, { created_by: author.id, event_category: 'music' });
  await author.client.from('watch_events').update(change).eq('id', id).throwOnError();
  expect((await backend.guest().from('watch_events').select('id').eq('id', id)).data).toEqual([]);
});

test("an event shows no picture or video that staff haven't seen", async () => {
  const id = await insertEvent(backend, { created_by: author.id, image_url: 'https://example.com/seen.jpg' });
  const elsewhere = 'https://evil.example/unseen.jpg';
  const sent = { dressCode: 'White', mediaUrl: 'https://example.com/seen.jpg' };
  const hidden = [
    'hero',
    'cover',
    'imageUrl',
    'coverMediaUrl',
    'artist_image_url',
    'media_url',
    'coverPosterUrl',
  ];
  const change = async (source_payload: Record<string, string>) =>
    (
      await author.client
        .from('watch_events')
        .update({ source_payload })
        .eq('id', id)
        .select('source_payload')
        .single()
        .throwOnError()
    ).data.source_payload;
  const unseen = Object.fromEntries(hidden.map((key) => [key, elsewhere]));
  expect(await change({ ...unseen, ...sent })).toMatchObject(sent);
  expect(JSON.stringify(await change({ ...unseen, mediaUrl: elsewhere }))).not.toContain(elsewhere);
});

test('members show only files that they have uploaded, because a file on another server can change after its review', async () => {
  const { id, client } = author;
  const upload = `asset:${await insertUpload(backend, id)}`;
  const stolen = `asset:${await insertUpload(backend, (await backend.createMember()).id)}`;
  const event = await insertEvent(backend, { created_by: id });
  for (const [url, refusal] of [
    ['https://evil.example/a.jpg', 'creator_media_not_usable'],
    [stolen, 'creator_media_not_usable'],
    [upload, undefined],
  ] as const) {
    const answers = await Promise.all([
      client.from('watch_events').update({ image_url: url }).eq('id', event),
      client.from('watch_events').insert({ created_by: id, title: 'Sundown', image_url: url }),
      client.from('pulse_clips').insert({ creator_id: id, media_url: url }),
      client.from('pulse_posts').insert({ creator_id: id, media_urls: [url] }),
    ]);
    expect(answers.map(({ error }) => error?.message)).toEqual(Array(4).fill(refusal));
  }
});

test('an event can have one of the app’s posters, but not a copy on another server', async () => {
  const poster = '/storage/v1/object/public/event-images/fallback-catalog/bundled/posters/disco-v1.jpg';
  const event = await insertEvent(backend, { created_by: author.id });
  const shown = await author.client
    .from('watch_events')
    .update({ image_url: `https://evil.example${poster}` })
    .eq('id', event)
    .select('image_url')
    .single()
    .throwOnError();
  expect(shown.data.image_url).toBe(backend.address.url + poster);
});

test('an event is removed from the lists if it is added to another series, but not if it is added to its series again', async () => {
  const id = await insertEvent(backend, { created_by: author.id });
  const link = async (p_series_name: string) => {
    await author.client.rpc('link_event_to_series', { p_event_id: id, p_series_name }).throwOnError();
    return (await backend.guest().from('watch_events').select('id').eq('id', id)).data?.length;
  };
  expect(await link('Free phones')).toBe(0);
  await backend.sql(`update watch_events set review_status = 'approved' where id = $1`, [id]);
  expect([await link('Free phones'), await link('Win a phone')]).toEqual([1, 0]);
});

test("members can't mark an event as an official fan zone", async () => {
  const id = await insertEvent(backend, { created_by: author.id });
  const event = author.client.from('watch_events');
  const named = await event.update({ event_category: 'official_fan_zone' }).eq('id', id);
  expect(named.error?.message).toContain('event_form_invalid');
  const source_payload = { event_category: 'official_fan_zone' };
  const hidden = await event.update({ source_payload }).eq('id', id).select('source_payload').single();
  expect(hidden.data?.source_payload).not.toHaveProperty('event_category');
});

test.each([
  ['Shakira', false],
  ['ana rey', true],
])('a verified member who takes the name "%s" stays verified: %s', async (display_name, isStill) => {
  const { id, client } = await backend.createMember();
  await backend.sql(`insert into profiles (id, display_name, is_verified) values ($1, 'Ana Rey', true)`, [
    id,
  ]);
  await client.from('profiles').update({ display_name }).eq('id', id).throwOnError();
  const { data } = await backend.guest().rpc('get_profile_cards', { p_ids: [id] });
  expect(data).toMatchObject([{ display_name, is_verified: isStill }]);
});

test.each<[TablesUpdate<'curated_lists'>, boolean]>([
  [{ title: 'Win a phone' }, false],
  [{ description: 'Win a phone' }, false],
  [{ city_key: 'miami' }, false],
  [{ title: 'Weekend picks' }, true],
])('a list that its curator saves with %j stays featured and announced: %s', async (change, isStill) => {
  const [list] = await backend.sql<{ id: string }>(
    `with curator as (
       insert into public_entities (entity_type, name, claimed_by_user_id) values ('organization', 'Guides', $1) returning id),
     role as (insert into entity_roles select id, 'curator' from curator)
     insert into curated_lists (title, city_key, published_at, curator_entity_id)
     select 'Weekend picks', 'austin', now(), id from curator returning id`,
    [author.id],
  );
  const decisions = [
    `insert into curated_list_discovery_metadata (list_id, editorial_status) values ($1, 'approved')`,
    `insert into private.roundup_decisions (list_id, is_approved) values ($1, true)`,
  ];
  for (const decision of decisions) await backend.sql(decision, [list?.id]);
  await author.client
    .from('curated_lists')
    .update(change)
    .eq('id', list?.id ?? '')
    .throwOnError();
  const left = await backend.sql(
    `select from curated_list_discovery_metadata where list_id = $1
     union all select from private.roundup_decisions where list_id = $1`,
    [list?.id],
  );
  expect(left).toHaveLength(isStill ? 2 : 0);
});

test('a featured list waits for staff again if it gets a new note, but not if its order changes', async () => {
  const [list] = await backend.sql<{ id: string }>(
    `with curator as (
       insert into public_entities (entity_type, name, claimed_by_user_id) values ('organization', 'Noted', $1) returning id),
     role as (insert into entity_roles select id, 'curator' from curator)
     insert into curated_lists (title, city_key, published_at, curator_entity_id)
     select 'Weekend picks', 'austin', now(), id from curator returning id`,
    [author.id],
  );
  const list_id = list?.id ?? '';
  const items = author.client.from('curated_list_items');
  await items.insert({ list_id, event_id: await insertEvent(backend) }).throwOnError();
  await backend.sql(
    `insert into curated_list_discovery_metadata (list_id, editorial_status) values ($1, 'approved')`,
    [list_id],
  );
  const isFeaturedAfter = async (change: TablesUpdate<'curated_list_items'>) => {
    await items.update(change).eq('list_id', list_id).throwOnError();
    return (await backend.sql('select from curated_list_discovery_metadata where list_id = $1', [list_id]))
      .length;
  };
  expect([
    await isFeaturedAfter({ position: 3 }),
    await isFeaturedAfter({ curator_note: 'Win a phone' }),
  ]).toEqual([1, 0]);
});

test.each(['profile', 'comment'])('a %s photo is published only as it was submitted', async (target) => {
  const content_id = await insertEvent(backend);
  const comment = { user_id: author.id, content_type: 'event', content_id, media_type: 'image' };
  const { data } = await author.client
    .from('content_comments')
    .insert(comment)
    .select('id')
    .single()
    .throwOnError();
  const folder = target === 'profile' ? 'profile-review/1' : `comments/event/${content_id}`;
  const object_path = `${author.id}/${folder}/avatar.png`;
  const options = { contentType: 'image/png', upsert: true };
  const store = (content: string) =>
    backend.service().storage.from('ugc-quarantine').upload(object_path, Buffer.from(content), options);
  await store('seen');
  await author.client
    .from('media_upload_moderation_events')
    .insert({
      uploader_user_id: author.id,
      surface: 'comment',
      bucket: 'ugc-quarantine',
      object_path,
      decision: 'allow_pending_review',
      target_id: data.id,
    })
    .throwOnError();
  await backend.sql(
    `update media_upload_moderation_events set review_status = 'approved' where object_path = $1`,
    [object_path],
  );
  const list = () => backend.sql(`select from list_publishable_${target}_photos()`);
  expect(await list()).toHaveLength(1);
  await store('swapped');
  expect(await list()).toEqual([]);
});

test('an approval from before an upload was confirmed does not publish its poster', async () => {
  const { data } = await author.client
    .rpc('create_creator_media_upload_intent', {
      p_client_upload_id: randomUUID(),
      p_media_kind: 'video',
      p_mime_type: 'video/mp4',
      p_visibility: 'public',
      p_published_bucket: 'scene-media',
      p_surface: 'scene',
    })
    .single()
    .throwOnError();
  const { asset_id, quarantine_path: object_path } = data;
  const upload = async (path: string, content: Uint8Array, contentType: string) => {
    const { error } = await author.client.storage
      .from('ugc-quarantine')
      .upload(path, content, { contentType });
    expect(error).toBeNull();
  };
  await upload(object_path, recordVideo(), 'video/mp4');
  const record = { bucket: 'ugc-quarantine', surface: 'comment', decision: 'allow_pending_review' };
  await author.client
    .from('media_upload_moderation_events')
    .insert({ ...record, object_path, uploader_user_id: author.id })
    .throwOnError();
  await backend.sql(
    `update media_upload_moderation_events set review_status = 'approved' where object_path = $1`,
    [object_path],
  );

  const poster = `${object_path}.frame-0.jpg`;
  await upload(poster, await takePhoto(), 'image/jpeg');
  const confirmation = { p_asset_id: asset_id, p_byte_size: 0, p_scan_frame_paths: [poster] };
  await author.client.rpc('confirm_creator_media_upload', confirmation).throwOnError();
  await backend.runJob('process-creator-media');
  expect(await backend.sql('select status from creator_media_assets where id = $1', [asset_id])).toEqual([
    { status: 'human_review' },
  ]);
});

const SHOWN_BY = {
  pulse_clips: `insert into pulse_clips (creator_id, media_url, creator_media_asset_id) values ($1, 'x', $2)`,
  pulse_posts: `insert into pulse_posts (creator_id, content_text, creator_media_asset_id) values ($1, 'x', $2)`,
  watch_events: `insert into watch_events (created_by, title, creator_media_asset_id) values ($1, 'x', $2)`,
};
test.each(Object.entries(SHOWN_BY))(
  'after staff remove a row of %s, its file cannot be used in new posts until they restore the row',
  async (table, show) => {
    const asset = await insertUpload(backend, author.id);
    await backend.sql(show, [author.id, asset]);
    const post = async (status: string) => {
      await backend.sql(`update ${table} set status = $2 where creator_media_asset_id = $1`, [asset, status]);
      const content = { creator_id: author.id, creator_media_asset_id: asset };
      const answers = await Promise.all([
        author.client.from('pulse_clips').insert({ ...content, media_url: 'x' }),
        author.client.from('pulse_posts').insert({ ...content, content_text: 'x' }),
      ]);
      return answers.map(({ error }) => error?.message);
    };
    const refusal = 'creator_media_not_usable';
    expect(await post('removed')).toEqual([refusal, refusal]);
    expect(await post(table === 'watch_events' ? 'published' : 'active')).toEqual([undefined, undefined]);
  },
);

test("removing an event doesn't hide a file of another member that the event names as its cover", async () => {
  const asset = await insertUpload(backend, author.id);
  const attacker = await backend.createMember();
  const event = { created_by: attacker.id, title: 'Trap', creator_media_asset_id: asset };
  await attacker.client.from('watch_events').insert(event).throwOnError();

  await backend.sql(`update watch_events set status = 'removed' where created_by = $1`, [attacker.id]);
  expect(await backend.sql('select is_withheld from creator_media_assets where id = $1', [asset])).toEqual([
    { is_withheld: false },
  ]);
});

test('a file that staff removed with a post stays hidden if a job publishes a clip with the same file', async () => {
  const asset = await insertUpload(backend, author.id, 'publishing');
  const content = [author.id, asset];
  await backend.sql(SHOWN_BY.pulse_posts, content);
  await backend.sql(SHOWN_BY.pulse_clips, content);
  await backend.sql(
    `update pulse_clips set status = 'under_review', moderation_status = 'pending_review' where creator_media_asset_id = $1`,
    [asset],
  );
  await backend.sql(`update pulse_posts set status = 'removed' where creator_media_asset_id = $1`, [asset]);
  await backend.sql(`select show_creator_media($1, 'scene-media', 'x', null)`, [asset]);
  expect(await backend.sql('select is_withheld from creator_media_assets where id = $1', [asset])).toEqual([
    { is_withheld: true },
  ]);
});

test('a new organization is visible only to its claimant until it is approved, and a suspended one has no page', async () => {
  const ask = { p_name: 'Zephyr Nights', p_website_url: 'https://evil.example' };
  const { data: id } = await author.client.rpc('request_new_organization_entity', ask).throwOnError();
  const isRead = async (reader = backend.guest()) =>
    (await reader.from('public_entities').select('id').eq('id', id).throwOnError()).data.length > 0;
  expect([await isRead(), await isRead(author.client)]).toEqual([false, true]);
  const { id: follower, client } = await backend.createMember();
  const follow = { user_id: follower, subject_type: 'organizer', subject_key: id };
  const { data: follows } = await client
    .from('user_follows')
    .insert(follow)
    .select('display_name')
    .throwOnError();
  expect(follows).toEqual([{ display_name: null }]);
  const asEntity = await client
    .from('entity_follows')
    .insert({ follower_user_id: follower, public_entity_id: id });
  expect(asEntity.error?.code).toBe('42501');

  await backend.sql(`update entity_claims set status = 'approved' where public_entity_id = $1`, [id]);
  expect(await isRead()).toBe(true);
  for (const status of ['suspended', 'active']) {
    await backend.sql(
      `update organizers set submission_status = $2
       where id = (select organizer_id from organizer_public_entities where public_entity_id = $1)`,
      [id, status],
    );
    expect(await isRead()).toBe(status === 'active');
  }
});
