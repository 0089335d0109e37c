import { randomUUID } from 'node:crypto';

import { setUpApp } from '@dev/testing/appBackend';

import { followEntitySubject, unfollowEntitySubject } from './entitySubjectFollows';
import { useDismissalsStore } from './useDismissalsStore';
import { useEntityFollowsStore } from './useEntityFollowsStore';
import { useFollowStore } from './useFollowStore';

const app = setUpApp();
const NIGHT_SHIFT = {
  subjectType: 'organizer',
  subjectKey: 'night-shift',
  displayName: 'Night Shift',
} as const;

test('an unfollow deletes both the entity follow and an older follow that was stored under the organizer’s key', async () => {
  const { id, client } = await app.signInNewMember();
  await client
    .from('user_follows')
    .insert({ user_id: id, subject_type: 'organizer', subject_key: 'night-shift' })
    .throwOnError();
  const { entityId } = await followEntitySubject(NIGHT_SHIFT);
  await useFollowStore.getState().refreshFollows({ force: true });

  expect(await unfollowEntitySubject({ ...NIGHT_SHIFT, publicEntityId: entityId })).toBe(true);
  expect((await client.from('user_follows').select()).data).toEqual([]);
  expect((await client.from('entity_follows').select().eq('follower_user_id', id)).data).toEqual([]);
  expect(useFollowStore.getState().follows).toEqual([]);
});

test('an unfollow that another device has already done does not count as a failure', async () => {
  const { id } = await app.signInNewMember();
  const { entityId } = await followEntitySubject(NIGHT_SHIFT);
  await app.backend.sql('delete from entity_follows where follower_user_id = $1', [id]);

  expect(await unfollowEntitySubject({ ...NIGHT_SHIFT, publicEntityId: entityId })).toBe(true);
  expect(useEntityFollowsStore.getState().follows).toEqual([]);
});

test('a team that is not in the catalogue is followed under its own key, and unfollowed on its page', async () => {
  await app.signInNewMember();
  const team = { subjectType: 'team', subjectKey: 'local:austin:verde', displayName: 'Verde' } as const;

  expect(await followEntitySubject(team)).toEqual({ ok: true, entityId: null });
  expect(useFollowStore.getState().isFollowing('team', team.subjectKey)).toBe(true);

  const entityId = randomUUID();
  expect(await unfollowEntitySubject({ ...team, subjectKey: entityId, publicEntityId: entityId })).toBe(true);
  expect(useFollowStore.getState().follows).toEqual([]);
});

test('a change that is made offline is undone, and the next account sees no data of the earlier one', async () => {
  await app.signInNewMember();
  const { entityId } = await followEntitySubject(NIGHT_SHIFT);
  await useDismissalsStore.getState().dismiss({ subjectType: 'team', subjectKey: 'BR' });

  app.goOffline();
  expect(await useEntityFollowsStore.getState().unfollow(entityId ?? '')).toBe(false);
  expect(await useDismissalsStore.getState().resetAll()).toBe(false);
  app.goOnline();
  expect(useEntityFollowsStore.getState().follows).toMatchObject([{ entityId }]);
  expect([...useDismissalsStore.getState().dismissedKeys]).toEqual(['team:BR']);

  await app.signInNewMember();
  expect(useEntityFollowsStore.getState().follows).toEqual([]);
  expect(useDismissalsStore.getState().dismissedKeys.size).toBe(0);
});
