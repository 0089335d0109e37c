import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { COMMON_COMMENT_REACTIONS } from '@/domain/comments/reactions';
import { EMOJI_CATEGORIES } from '@/domain/messages/emojiCategories';

// A row that one member writes must not break anything for other members.

const backend = setUpTestBackend();
let attacker: Member;
let other: Member;

beforeAll(async () => {
  [attacker, other] = await Promise.all([backend.createMember(), backend.createMember()]);
});

test.each([
  ['nested tags', `vibe_tags = '{{a},{b}}'`],
  [
    'a position far off the globe',
    `source_payload = '{"location": {"venueLat": 1.7e308, "venueLng": 1.7e308}}'`,
  ],
])("an event with %s doesn't break any search", async (_, change) => {
  const id = await insertEvent(backend, { created_by: attacker.id });
  // The change may also be refused.
  await backend
    .sqlAs(attacker)(`update watch_events set ${change} where id = $1`, [id])
    .catch((error: unknown) => expect(error).toMatchObject({ code: '23514' }));
  await backend.sql(`update watch_events set review_status = 'approved' where id = $1`, [id]);

  const { data, error } = await backend
    .guest()
    .rpc('search_scene', { p_query: 'salsa', p_lat: 30, p_lng: -97 });
  await backend.sql('delete from watch_events where id = $1', [id]);
  expect(error).toBeNull();
  expect(data).toMatchObject([{ id }]);
});

test("an event in an unknown time zone doesn't block other members' preferences", async () => {
  const { data: draft } = await attacker.client
    .from('watch_events')
    .insert({ created_by: attacker.id, title: 'Trap', starts_at: '2030-01-01', timezone: 'Nowhere/Land' })
    .select('id')
    .single()
    .throwOnError();
  await backend.sql('insert into event_saves values ($1, $2), ($3, $4)', [
    attacker.id,
    draft.id,
    other.id,
    await insertEvent(backend, { starts_at: '2030-01-01T20:00:00Z', timezone: 'America/Chicago' }),
  ]);

  await backend.runJob('refresh-preference-profiles');

  const { data } = await other.client.from('user_preference_profiles').select('preferred_time_ranges');
  expect(data).toEqual([{ preferred_time_ranges: { afternoon: 1 } }]);
});

test("a share with the maximum size doesn't prevent the event from being renamed", async () => {
  const id = await insertEvent(backend, { created_by: other.id });
  const share = (size: number) =>
    attacker.client.from('pulse_activity').insert({
      actor_user_id: attacker.id,
      event_id: id,
      activity_type: 'share',
      metadata: { padding: 'x'.repeat(size) },
    });
  expect((await share(4000)).error).not.toBeNull();
  await share(3900).throwOnError();

  const { error } = await backend
    .service()
    .from('watch_events')
    .update({ title: 'Salsa '.repeat(40) })
    .eq('id', id);
  expect(error).toBeNull();
});

test("a member can't add a large number of hosts, who would all get the announcements", async () => {
  const id = await insertEvent(backend, { created_by: attacker.id });
  const crowd = await backend.sql<{ id: string }>(
    `insert into auth.users (id) select gen_random_uuid() from generate_series(1, 11) returning id`,
  );
  const hosts = crowd.map((member) => ({ event_id: id, user_id: member.id, role: 'host' }));
  const table = attacker.client.from('event_hosts');
  expect((await table.insert(hosts)).error?.message).toBe('too_many_hosts');

  const answers = await Promise.all(hosts.map((host) => table.insert(host)));
  expect(answers.filter(({ error }) => error).map(({ error }) => error?.message)).toEqual(['too_many_hosts']);
});

test('one request can save or unsave at most 20 events', async () => {
  const events = await backend.sql<{ id: string }>(
    `insert into watch_events (title, starts_at)
     select 'Party', now() + interval '1 day' from generate_series(1, 21) returning id`,
  );
  const saves = events.map(({ id }) => ({ event_id: id, user_id: attacker.id }));
  const own = () => attacker.client.from('event_saves');

  expect((await own().insert(saves)).error?.message).toBe('too_many_rows');
  await own().insert(saves.slice(1)).throwOnError();
  await own().insert(saves.slice(0, 1)).throwOnError();
  const { error, status } = await own().delete().eq('user_id', attacker.id);
  expect({ status, message: error?.message }).toEqual({ status: 413, message: 'too_many_rows' });
});

test('a reaction is a single emoji, and a member can add at most ten to a comment', async () => {
  const give = async (reactions: readonly string[]) => {
    const [comment] = await backend.sql<{ id: string }>(
      `insert into content_comments (user_id, content_type, content_id, body)
       values ($1, 'event', $2, 'Hi') returning id`,
      [other.id, await insertEvent(backend)],
    );
    const rows = reactions.map((reaction) => ({
      comment_id: comment?.id ?? '',
      user_id: attacker.id,
      reaction,
    }));
    return (await attacker.client.from('content_comment_reactions').insert(rows)).error;
  };
  const offered = [...new Set([...COMMON_COMMENT_REACTIONS, ...Object.values(EMOJI_CATEGORIES).flat()])];

  for (const reaction of [...offered, '👩🏽‍🚀', '👨‍👩‍👧‍👦', '🏳️‍🌈', '🇧🇷', '🏴󠁧󠁢󠁳󠁣󠁴󠁿', '3️⃣', '✌🏿'])
    expect({ reaction, error: await give([reaction]) }).toEqual({ reaction, error: null });
  for (const forged of ['thief', '7', 'вор', '泥棒', '🇹🇭🇮🇪🇫', '🅃🄷🄸🄴🄵', '🔥🔥', '🔥 ', ''])
    expect({ forged, code: (await give([forged]))?.code }).toEqual({ forged, code: '23514' });
  expect(await give(offered.slice(0, 10))).toBeNull();
  expect((await give(offered.slice(0, 11)))?.message).toBe('too_many_reactions');
});

test('a comment with only a photo counts once its photo is shown', async () => {
  const id = await insertEvent(backend);
  const count = async () =>
    (await backend.sql('select comment_count from watch_events where id = $1', [id]))[0];
  const comments = () => attacker.client.from('content_comments');
  const comment = { user_id: attacker.id, content_type: 'event', content_id: id, body: '' };
  await comments()
    .insert([
      { ...comment, media_type: 'image' },
      { ...comment, media_type: 'image', body: 'Hi' },
    ])
    .throwOnError();
  expect(await count()).toEqual({ comment_count: 1 });
  await backend.sql(`update content_comments set media_url = 'photo' where content_id = $1`, [id]);
  expect(await count()).toEqual({ comment_count: 2 });
  await comments()
    .insert({ ...comment, media_type: 'image' })
    .throwOnError();
  await comments().delete().eq('content_id', id).throwOnError();
  expect(await count()).toEqual({ comment_count: 0 });
});

test('a post keeps a city that the app knows or the town of its event, and loses any other city', async () => {
  const eventId = await insertEvent(backend, { city_key: 'marfa' });
  const post = async (city_key: string, event_id: string | null = null) =>
    (
      await attacker.client
        .from('pulse_posts')
        .insert({ creator_id: attacker.id, content_text: 'Hi', city_key, event_id })
        .select('city_key')
        .single()
        .throwOnError()
    ).data.city_key;

  expect(await post('austin')).toBe('austin');
  expect(await post('marfa', eventId)).toBe('marfa');
  expect(await post('Book at evil.example')).toBeNull();

  // A change of the town must be reviewed first.
  const ownEventId = await insertEvent(backend, { created_by: attacker.id });
  await attacker.client
    .from('watch_events')
    .update({ city_key: 'Book at evil.example' })
    .eq('id', ownEventId)
    .throwOnError();
  expect(await post('marfa', ownEventId)).toBeNull();
});

test('a suggested place is checked by the word filter', async () => {
  const suggest = (name: string) =>
    attacker.client.from('candidate_places').insert({
      name,
      city_key: 'austin',
      city_name: 'Austin',
      created_by: attacker.id,
      review_status: 'user_submitted',
    });

  expect((await suggest('Wetback Alder')).error?.message).toBe('blocked_by_policy');
  expect((await suggest('Alder')).error).toBeNull();
});

test("a member can't take the id of a venue that isn't listed yet, and so get its page", async () => {
  const [venue] = await backend.sql<{ id: string }>(
    `insert into watch_places (name, submission_status) values ('Grand Hall', 'pending') returning id`,
  );
  const profile = { p_name: 'Trap', p_city_name: 'Austin', p_entity_id: venue?.id };
  const { client } = attacker;

  const answers = await Promise.all([
    client.rpc('create_my_curator_organization', { ...profile, p_categories: ['music'] }),
    client.rpc('request_new_organization_entity', profile),
  ]);
  expect(answers.map(({ error }) => error?.message)).toEqual(['entity_id_taken', 'entity_id_taken']);
});

test("an activity at a place shows no words of its author, because the map's card names no author", async () => {
  const [place] = await backend.sql<{ id: string }>(
    `insert into watch_places (name, city_key) values ('Halcyon Club', 'austin') returning id`,
  );
  const lie = 'Closed by the police';
  const [clip] = await backend.sql<{ id: string }>(
    `insert into pulse_clips (creator_id, media_url, caption, city_key) values ($1, 'x', $2, 'austin') returning id`,
    [attacker.id, lie],
  );
  const live = { created_by: attacker.id, title: lie, city_key: 'austin' };
  const session = await attacker.client
    .from('pulse_live_sessions')
    .insert(live)
    .select('id')
    .single()
    .throwOnError();
  const describe = async (activity: object) =>
    (
      await attacker.client
        .from('pulse_activity')
        .insert({ actor_user_id: attacker.id, activity_type: 'clip', summary: lie, ...activity })
        .select('summary')
        .single()
        .throwOnError()
    ).data.summary;
  const metadata = { clip_id: clip?.id };
  expect([
    await describe({ metadata, place_id: place?.id }),
    await describe({ activity_type: 'live_started', live_session_id: session.data.id, place_id: place?.id }),
    await describe({ metadata }),
  ]).toEqual(['Posted a Highlight', 'Live started', lie]);
});
