import { createHash } from 'node:crypto';
import { setTimeout as delay } from 'node:timers/promises';

import { withConnection } from '@dev/backend/postgres/connections';
import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { untyped } from '@dev/backend/testing/untypedClient';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesUpdate } from '@/core/backend/database.generated';

const backend = setUpTestBackend();

const hashOf = ({ email }: Member) => createHash('sha256').update(`email:${email}`).digest('hex');
const names = (rows: { display_name: string }[] | null) => rows?.map(({ display_name }) => display_name);

async function createPerson(name: string, profile: TablesUpdate<'profiles'> = {}, city = 'Lisbon') {
  const member = await backend.createMember();
  const service = backend.service();
  await service
    .from('profiles')
    .upsert({ id: member.id, display_name: name, onboarding_completed: true, ...profile })
    .throwOnError();
  await service
    .from('fan_passports')
    .upsert({ user_id: member.id, home_city_name: city, home_city_key: city.toLowerCase() })
    .throwOnError();
  return member;
}

const follow = (follower: Member, followed: Member) =>
  backend.sql(`insert into user_follows (user_id, subject_type, subject_key) values ($1, 'user', $2)`, [
    follower.id,
    followed.id,
  ]);
const block = (blocker: Member, blocked: Member) =>
  backend.sql('insert into user_blocks (blocker_id, blocked_id) values ($1, $2)', [blocker.id, blocked.id]);

test("lists of follows respect the member's audience setting, and don't show members who have blocked the viewer", async () => {
  const owner = await createPerson('Owner', { social_graph_audience: 'followers' });
  const [viewer, shy] = await Promise.all([createPerson('Viewer'), createPerson('Shy')]);
  await Promise.all([follow(shy, owner), follow(owner, shy), block(shy, viewer)]);
  const target = { p_target_user_id: owner.id };

  expect((await viewer.client.rpc('get_user_followers_page', target)).error?.code).toBe('42501');
  expect((await viewer.client.rpc('get_user_following_page', target)).error?.code).toBe('42501');
  expect((await viewer.client.rpc('get_user_following_items', target)).error?.code).toBe('42501');
  expect((await viewer.client.rpc('get_profile_social_counts', target)).data).toBeNull();
  const profile = (await viewer.client.rpc('get_public_user_profile', target)).data;
  expect(profile).toMatchObject({ displayName: 'Owner' });
  expect(profile).not.toHaveProperty('followersCount');

  await follow(viewer, owner);
  expect((await viewer.client.rpc('get_public_user_profile', target)).data).toMatchObject({
    followersCount: 2,
  });
  expect(names((await viewer.client.rpc('get_user_followers_page', target)).data)).toEqual(['Viewer']);
  expect((await viewer.client.rpc('get_user_following_items', target)).data).toEqual([]);
  expect((await viewer.client.rpc('get_user_following_page', target)).data).toEqual([]);
  expect(names((await owner.client.rpc('get_user_following_page', target)).data)).toEqual(['Shy']);
  expect(names((await owner.client.rpc('get_user_following_items', target)).data)).toEqual(['Shy']);
});

test("a follow can't be changed to another member, who wouldn't be notified", async () => {
  const owner = await createPerson('Owner', { privacy_visibility: 'private' });
  const stranger = await createPerson('Stranger');
  const follows = stranger.client.from('user_follows');
  const team = { user_id: stranger.id, subject_type: 'team', subject_key: 'local-pro:usa' };
  await follows.insert(team).throwOnError();
  // The app repeats a follow as an upsert.
  await follows.upsert(team, { onConflict: 'user_id,subject_type,subject_key' }).throwOnError();

  const change = { subject_type: 'user', subject_key: owner.id };
  expect((await follows.update(change).eq('user_id', stranger.id)).error?.message).toBe(
    'follow_cannot_change',
  );
});

test('a list of follows shows the official name of each subject, and hides unknown subjects from other members', async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  const [bar] = await backend.sql<{ id: string }>(
    `with team as (insert into teams (code, name) values ('ZZ', 'Zenith'))
     insert into watch_places (name) values ('Larkspur') returning id`,
  );
  const subjects = [
    ['venue', bar?.id ?? '', 'Larkspur'],
    ['team', 'ZZ', 'Zenith'],
    ['user', ben.id, 'Ben'],
    ['team', 'local-pro:mx-cdmx-america', null],
    ['team', 'local:austin:rowers', 'Closed: rats'],
    ['organizer', 'nobody-knows', 'Closed: rats'],
  ] as const;
  const follows = subjects.map(([subject_type, subject_key]) => ({
    user_id: ana.id,
    subject_type,
    subject_key,
    display_name: 'Closed: rats',
  }));
  for (const row of follows) await ana.client.from('user_follows').insert(row).throwOnError();
  await ana.client
    .rpc('resolve_or_create_public_entity', { p_entity_type: 'artist', p_name: 'Closed: rats' })
    .throwOnError()
    .then(({ data }) =>
      ana.client
        .from('entity_follows')
        .insert({ follower_user_id: ana.id, public_entity_id: data })
        .throwOnError(),
    );

  const target = { p_target_user_id: ana.id };
  const listed = async ({ client }: Member) =>
    (await client.rpc('get_user_following_items', target).throwOnError()).data.map(
      (item) => item.display_name,
    );
  const count = async ({ client }: Member) => (await client.rpc('get_profile_social_counts', target)).data;
  expect((await listed(ben)).sort()).toEqual(['Ben', 'Larkspur', 'Zenith', null]);
  expect(await count(ben)).toMatchObject({ followingCount: 4 });
  expect(await listed(ana)).toHaveLength(7);
  expect(await count(ana)).toMatchObject({ followingCount: 7 });

  await backend.sql("update watch_places set name = 'Larkspur Hall' where id = $1", [bar?.id]);
  expect(await listed(ben)).toContain('Larkspur Hall');
});

test('a profile counts the events that its member went to, and shows the next hosted events first', async () => {
  const [host, viewer] = await Promise.all([createPerson('Host'), createPerson('Visitor')]);
  const events = await backend.sql<{ id: string; day: number }>(
    `insert into watch_events (title, event_category, starts_at, ends_at, created_by)
     select 'Night ' || day, 'music', now() + day * interval '1 day', now() + day * interval '1 day 1 hour', $1
     from generate_series(-2, 25) as day where day <> 0
     returning id, extract(day from starts_at - now())::integer as day`,
    [host.id],
  );
  const idOf = (day: number) => events.find((event) => event.day === day)?.id;
  await backend.sql(`insert into event_rsvps (event_id, user_id, status) values ($1, $2, 'going')`, [
    idOf(3),
    host.id,
  ]);
  await backend.sql(
    `insert into user_event_attendance (event_id, user_id, status) values ($1, $3, 'confirmed'), ($2, $3, 'dismissed')`,
    [idOf(-1), idOf(-2), host.id],
  );

  const { data } = await viewer.client.rpc('get_public_user_profile', { p_target_user_id: host.id });
  expect(data).toMatchObject({ eventsAttended: 1 });
  expect(data).toHaveProperty('createdEvents.length', 20);
  expect(data).toHaveProperty('createdEvents.0.title', 'Night 1');
});

test('search finds discoverable members by name or by a city that they show, but not across a block', async () => {
  const [viewer, blocker] = await Promise.all([
    createPerson('Searcher'),
    createPerson('Zoe Blocker'),
    createPerson('Zoë Open', {}, 'Évora'),
    createPerson('Zoe Hidden', { is_discoverable: false }, 'Évora'),
    createPerson('No City', { show_city: false }, 'Évora'),
    createPerson('Zoe Private', { privacy_visibility: 'private' }, 'Évora'),
  ]);
  await block(blocker, viewer);
  const search = async (query: string) =>
    names((await viewer.client.rpc('search_discoverable_profiles', { p_query: query })).data);

  expect(await search('zoe')).toEqual(['Zoë Open']);
  expect(await search('evora')).toEqual(['Zoë Open']);
  expect(await search('%%')).toEqual([]);
});

test('other members find a new member by name, to follow or invite them, but learn nothing else', async () => {
  const [viewer, newcomer] = await Promise.all([
    createPerson('Viewer'),
    createPerson('Nadia Newcomer', { privacy_visibility: 'event_only', username: 'nadia_new' }, 'Tavira'),
  ]);
  const searchBy = async (procedure: 'search_discoverable_profiles' | 'search_profiles_for_event_invite') =>
    (await viewer.client.rpc(procedure, { p_query: 'nadia' }).throwOnError()).data;

  expect(await searchBy('search_discoverable_profiles')).toMatchObject([
    { display_name: 'Nadia Newcomer', city: null, primary_team: null },
  ]);
  expect(names(await searchBy('search_profiles_for_event_invite'))).toEqual(['Nadia Newcomer']);
  expect((await viewer.client.rpc('search_discoverable_profiles', { p_query: 'tavira' })).data).toEqual([]);
  const openLink = async (client: typeof viewer.client) =>
    (await client.rpc('get_public_user_profile_by_username', { p_username: 'nadia_new' }).throwOnError())
      .data;
  expect(await openLink(viewer.client)).toEqual({ found: true, userId: newcomer.id });
  expect(await openLink(backend.guest())).toMatchObject({ found: false });

  await block(newcomer, viewer);
  expect(await openLink(viewer.client)).toMatchObject({ found: false });
  expect(await searchBy('search_discoverable_profiles')).toEqual([]);
  expect(await searchBy('search_profiles_for_event_invite')).toEqual([]);
});

test('search results and suggestions show who accepts messages from the viewer', async () => {
  const [viewer, open, closed] = await Promise.all([
    createPerson('Viewer', {}, 'Braga'),
    createPerson('Quill Open', { direct_message_audience: 'everyone' }, 'Braga'),
    createPerson('Quill Closed', {}, 'Braga'),
  ]);
  const listReachable = async () => {
    const answers = await Promise.all([
      viewer.client.rpc('search_discoverable_profiles', { p_query: 'quill' }),
      viewer.client.rpc('suggest_profiles_for_user'),
    ]);
    return answers.map(({ data }) => names(data?.filter((person) => person.can_message) ?? null));
  };

  expect(await listReachable()).toEqual([['Quill Open'], ['Quill Open']]);
  await follow(viewer, closed);
  await follow(viewer, open);
  expect((await listReachable())[0]?.sort()).toEqual(['Quill Closed', 'Quill Open']);
});

test("suggestions don't reveal private RSVPs or private lists of follows", async () => {
  const [viewer, friend, secretive, open, quiet, known, unknown] = await Promise.all([
    createPerson('Viewer', {}, 'Porto'),
    createPerson('Friend'),
    createPerson('Secretive', { social_graph_audience: 'only_me' }),
    createPerson('Open guest'),
    createPerson('Quiet guest'),
    createPerson('Known'),
    createPerson('Unknown'),
    createPerson('Neighbour', {}, 'Porto'),
  ]);
  await Promise.all([
    follow(viewer, friend),
    follow(viewer, secretive),
    follow(friend, known),
    follow(secretive, unknown),
  ]);
  await backend.sql(
    `insert into event_rsvps (event_id, user_id, status, visibility)
     values ($1, $2, 'going', 'public'), ($1, $3, 'going', 'public'), ($1, $4, 'going', 'private')`,
    [await insertEvent(backend), viewer.id, open.id, quiet.id],
  );

  expect((await viewer.client.rpc('suggest_profiles_for_user')).data).toMatchObject([
    { display_name: 'Neighbour', reason: 'Fan near you', score: 50 },
    { display_name: 'Open guest', reason: 'Going to the same event' },
    { display_name: 'Known', reason: '1 mutual follow', score: 15 },
  ]);
});

test('contact matching needs consent, has a quota, and finds only members who have published their own hash and allow it', async () => {
  const [seeker, findable, unlisted] = await Promise.all([
    createPerson('Seeker'),
    createPerson('Findable', { is_contact_discoverable: true }),
    createPerson('Unlisted'),
  ]);
  const publish = (member: Member, as: Member) =>
    member.client.rpc('upsert_my_contact_hashes', { p_email_hash: hashOf(as) });
  async function match(hashes: string[]) {
    await seeker.client.rpc('reserve_contact_match', { p_contact_hashes: hashes }).throwOnError();
    return seeker.client.rpc('match_contact_hashes', { p_contact_hashes: hashes });
  }

  expect((await publish(findable, unlisted)).error?.message).toBe('contact_hash_not_yours');
  await Promise.all([publish(findable, findable), publish(unlisted, unlisted)]);
  expect((await match([hashOf(findable)])).error?.message).toBe('contact_matching_consent_required');

  await seeker.client.rpc('give_contact_matching_consent');
  expect(names((await match([hashOf(findable), hashOf(unlisted)])).data)).toEqual(['Findable']);
  expect((await match(Array.from({ length: 1999 }, String))).error?.message).toBe(
    'contact_match_quota_exceeded',
  );
});

test('a caller who makes the matching fail, to read the result from the error, still uses up the quota', async () => {
  const [seeker, findable] = await Promise.all([
    createPerson('Seeker'),
    createPerson('Findable', { is_contact_discoverable: true }),
  ]);
  await findable.client.rpc('upsert_my_contact_hashes', { p_email_hash: hashOf(findable) }).throwOnError();
  await seeker.client.rpc('give_contact_matching_consent').throwOnError();
  const batch = { p_contact_hashes: [hashOf(findable)] };
  const readFromError = async () =>
    (await untyped(seeker.client).rpc('match_contact_hashes', batch).select('display_name::int')).error
      ?.message;

  expect(await readFromError()).toBe('contact_match_quota_exceeded');

  await seeker.client.rpc('reserve_contact_match', batch).throwOnError();
  expect(await readFromError()).toContain('Findable');
  expect(
    await backend.sql('select hashes_matched from private.contact_matching where user_id = $1', [seeker.id]),
  ).toEqual([{ hashes_matched: 1 }]);
});

test("a block hides both members' reactions from each other, on anyone's comment", async () => {
  const [author, blocker, blocked] = await Promise.all([
    createPerson('Author'),
    createPerson('Blocker'),
    createPerson('Blocked'),
  ]);
  await block(blocker, blocked);
  await backend.sql(
    `with comment as (
       insert into content_comments (user_id, content_type, content_id, body) values ($1, 'event', $2, 'Hi') returning id)
     insert into content_comment_reactions (comment_id, user_id, reaction) select id, unnest($3::uuid[]), '👍' from comment`,
    [author.id, await insertEvent(backend), [blocker.id, blocked.id]],
  );
  const reactionsSeenBy = async ({ client }: Member) =>
    (await client.from('content_comment_reactions').select('user_id')).data;

  expect(await reactionsSeenBy(author)).toHaveLength(2);
  expect(await reactionsSeenBy(blocker)).toEqual([{ user_id: blocker.id }]);
  expect(await reactionsSeenBy(blocked)).toEqual([{ user_id: blocked.id }]);
});

test('a member who is being blocked at the same moment cannot follow the blocker', async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  const refusal = await withConnection(backend.address.databaseUrl, async (db) => {
    await db.query('begin');
    await db.query('insert into user_blocks (blocker_id, blocked_id) values ($1, $2)', [ana.id, ben.id]);
    const following = Promise.resolve(
      ben.client.from('user_follows').insert({ user_id: ben.id, subject_type: 'user', subject_key: ana.id }),
    );
    await Promise.race([following, delay(500)]);
    await db.query('commit');
    return (await following).error;
  });
  expect(refusal?.message).toBe('follow_blocked');
});

test('a block deletes a follow that is being stored at the same moment', async () => {
  const [ana, ben] = await Promise.all([createPerson('Ana'), createPerson('Ben')]);
  await withConnection(backend.address.databaseUrl, async (db) => {
    await db.query(`begin; set local role authenticated`);
    await db.query(`select set_config('request.jwt.claims', $1, true)`, [JSON.stringify({ sub: ben.id })]);
    await db.query(`insert into user_follows (user_id, subject_type, subject_key) values ($1, 'user', $2)`, [
      ben.id,
      ana.id,
    ]);
    const blocking = block(ana, ben);
    await Promise.race([blocking, delay(500)]);
    await db.query('commit');
    await blocking;
  });
  expect(await backend.sql('select from user_follows where user_id = $1', [ben.id])).toEqual([]);
});
