import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';

const backend = setUpTestBackend();
const HOUR_MS = 3_600_000;

const post = ({ client }: Member, change: object = {}) =>
  client.rpc('set_my_scene_status', {
    p_intent: 'looking_for_plans',
    p_city_key: 'lisbon',
    p_city_name: 'Lisbon',
    p_genre_tags: [' Fado ', 'fado', '', 'rooftop', 'late', 'more'],
    p_audience: 'mutuals',
    p_duration_minutes: 60,
    ...change,
  });

const readFriends = async ({ client }: Member, city = 'lisbon') =>
  (await client.rpc('get_visible_scene_statuses', { p_city_key: city }).throwOnError()).data;

async function createPeople(count: number) {
  const people = await Promise.all(Array.from({ length: count }, () => backend.createMember()));
  await backend.sql(
    `insert into profiles (id, display_name) select unnest($1::uuid[]), 'Someone'
     on conflict (id) do update set display_name = excluded.display_name`,
    [people.map(({ id }) => id)],
  );
  return people as [Member, Member, Member];
}

const follow = (follower: Member, followed: Member) =>
  backend.sql(`insert into user_follows (user_id, subject_type, subject_key) values ($1, 'user', $2)`, [
    follower.id,
    followed.id,
  ]);

test('a status reaches its chosen audience in its city, until a block, a mute or its end', async () => {
  const [host, friend, fan] = await createPeople(3);
  await Promise.all([follow(host, friend), follow(friend, host), follow(fan, host)]);

  await post(host, { p_city_name: 'Book at evil.example' });
  expect(await readFriends(friend)).toMatchObject([
    { userId: host.id, relationship: 'mutual', cityName: 'Lisbon' },
  ]);
  expect(await readFriends(friend, 'porto')).toEqual([]);
  expect(await readFriends(fan)).toEqual([]);

  await post(host, { p_audience: 'followers', p_intent: 'already_out' });
  expect(await readFriends(fan)).toMatchObject([{ intent: 'already_out', relationship: 'follower' }]);
  await backend.sql('insert into user_mutes (muter_id, muted_id) values ($1, $2)', [fan.id, host.id]);
  await backend.sql('insert into user_blocks (blocker_id, blocked_id) values ($1, $2)', [host.id, friend.id]);
  expect([await readFriends(fan), await readFriends(friend)]).toEqual([[], []]);

  await backend.sql('delete from user_mutes where muter_id = $1', [fan.id]);
  expect(await readFriends(fan)).toHaveLength(1);
  await backend.sql('update private.scene_statuses set expires_at = now() where user_id = $1', [host.id]);
  expect(await readFriends(fan)).toEqual([]);
  expect((await host.client.rpc('get_my_scene_status')).data).toEqual({ active: false });
});

test('the server sets the times, enforces the limits, and refuses statuses that would break the list', async () => {
  const [host] = await createPeople(1);
  const lifetimeOf = async (minutes: number) => {
    const { data } = await post(host, { p_duration_minutes: minutes });
    const { startsAt, expiresAt, genreTags } = data as Record<string, string>;
    expect(genreTags).toEqual(['Fado', 'rooftop', 'late']);
    return (Date.parse(expiresAt ?? '') - Date.parse(startsAt ?? '')) / HOUR_MS;
  };
  expect([await lifetimeOf(-5), await lifetimeOf(90), await lifetimeOf(1e9)]).toEqual([0.25, 1.5, 24]);

  const nowhere = { p_city_key: 'marfa', p_city_name: '\u00a0' };
  for (const odd of [{ p_intent: 'asleep' }, { p_audience: 'everyone' }, nowhere])
    expect((await post(host, odd)).error?.code).toBe('23514');
  expect((await host.client.rpc('clear_my_scene_status')).data).toBe(true);
  expect((await host.client.rpc('clear_my_scene_status')).data).toBe(false);
});
