import { renderHook } from '@testing-library/react-native';

import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import type { FollowItem } from '@/domain/social/followItem';
import { followDedupeKey } from '@/domain/social/followList';
import { getFollowMutationEpoch } from '@/services/social/followEpoch';
import { fetchUserFollowingItems } from '@/services/social/followLists';
import { refreshUserBootstrap } from '@/stores/profile/userBootstrap';

import { useProfileShadow } from './profileShadow';
import { useFollowStore } from './useFollowStore';

const app = setUpApp();
const store = useFollowStore.getState;
const BRAZIL = { subjectType: 'team', subjectKey: 'BR', displayName: 'Brazil' } as const;

test('the start-up read returns the current names of followed people, and the same follows as the list on a profile', async () => {
  const ben = await app.backend.createMember();
  const { id, client } = await app.signInNewMember();
  await ben.client.from('profiles').upsert({ id: ben.id, display_name: 'Ben Now' }).throwOnError();
  await client.from('profiles').upsert({ id, display_name: 'Ada' }).throwOnError();
  await client
    .from('user_follows')
    .insert({ user_id: id, subject_type: 'profile', subject_key: ben.id, display_name: 'Ben Then' })
    .throwOnError();
  await app.backend.sql(
    `with entity as (
       insert into public_entities (entity_type, name)
       values ('organizer', 'Night Shift'), ('organizer', '夜市'), ('promoter', 'Low End'), ('team', 'Verde') returning id
     )
     insert into entity_follows (follower_user_id, public_entity_id) select $1, id from entity`,
    [id],
  );

  await refreshUserBootstrap(id);

  expect(store().follows).toHaveLength(5);
  expect(store().follows).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ subjectType: 'user', subjectKey: ben.id, displayName: 'Ben Now' }),
      expect.objectContaining({ subjectType: 'organizer', subjectKey: 'night-shift' }),
      expect.objectContaining({ subjectType: 'organizer', displayName: 'Low End' }),
      expect.objectContaining({ subjectType: 'team', displayName: 'Verde' }),
    ]),
  );

  // Another query reads the list of follows on a profile. The list's buttons find a follow by its key, so both queries
  // must return the same keys.
  const listed = await fetchUserFollowingItems();
  const keys = (follows: readonly FollowItem[]) => follows.map(followDedupeKey).sort();
  expect(keys(listed.ok ? listed.data : [])).toEqual(keys(store().follows));
});

test('quick toggles run one after another, and a newer one replaces the waiting one', async () => {
  const { id } = await app.signInNewMember();
  const toggles = [store().toggleFollow(BRAZIL), store().toggleFollow(BRAZIL), store().toggleFollow(BRAZIL)];
  expect(store().isFollowing('team', 'BR')).toBe(true);

  expect(await Promise.allSettled(toggles)).toMatchObject([
    { value: true },
    { reason: { name: 'AbortError' } },
    { value: true },
  ]);
  expect(store().follows).toEqual([]);
  expect(await app.backend.sql('select from user_follows where user_id = $1', [id])).toEqual([]);
});

test('a follow and an unfollow whose responses got lost count as done', async () => {
  await app.signInNewMember();
  for (const method of ['POST', 'DELETE']) {
    device.loseReplies(`${method} /rest/v1/user_follows`, 2);
    expect(await store().toggleFollow(BRAZIL)).toBe(true);
    expect(store().isFollowing('team', 'BR')).toBe(method === 'POST');
  }
});

test('a failed unfollow is reverted, and a list that was read before a change is ignored', async () => {
  await app.signInNewMember();
  const epochBefore = getFollowMutationEpoch();
  await store().follow(BRAZIL);
  const { follows } = store();

  store().applyRemoteFollows(
    follows.map((item) => ({ ...item, subjectKey: 'AR' })),
    epochBefore,
  );
  app.goOffline();

  expect(await store().toggleFollow(BRAZIL)).toBe(false);
  expect(store().follows).toEqual(follows);

  await store().refreshFollows({ force: true });
  expect(store().error).not.toBeNull();
  app.goOnline();
  await eventually(() => expect(store().error).toBeNull());
});

test('a person who was unfollowed on another device no longer shows as followed', async () => {
  const { id } = await app.signInNewMember();
  const ben = await app.backend.createMember();
  await store().follow(BRAZIL);
  await store().follow({ subjectType: 'user', subjectKey: ben.id, displayName: 'Ben' });
  function isFollowing() {
    const { result, unmount } = renderHook(() => useProfileShadow(ben.id));
    unmount();
    return result.current.isFollowing;
  }
  expect(isFollowing()).toBe(true);

  await app.backend.sql('delete from user_follows where user_id = $1 and subject_key = $2', [id, ben.id]);
  await store().refreshFollows({ force: true });
  expect(isFollowing()).toBe(false);
});

test('the follow list matches the backend after another device has added and removed follows', async () => {
  const { id } = await app.signInNewMember();
  await store().follow(BRAZIL);
  await app.backend.sql('delete from user_follows where user_id = $1', [id]);
  await app.backend.sql(
    `insert into user_follows (user_id, subject_type, subject_key, display_name)
     select $1, 'team', code, code from unnest(array['AR', 'MX']) as code`,
    [id],
  );

  await store().refreshFollows({ force: true });
  expect(
    store()
      .follows.map(({ subjectKey }) => subjectKey)
      .sort(),
  ).toEqual(['AR', 'MX']);
});
