import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { blockUser, checkIsMuted, muteUser, unblockUser, unmuteUser } from './conversationSafety';

const app = setUpApp();

test('a member mutes someone, changes which of their posts are hidden, and unmutes them', async () => {
  const me = await app.signInNewMember();
  const other = await app.backend.createMember();
  expect(await muteUser(me.id)).toMatchObject({ error: { message: 'invalid_mute_target' } });
  await muteUser(other.id);
  await muteUser(other.id, { scenes: true, highlights: false });
  expect(await checkIsMuted(other.id)).toBe(true);
  expect(await app.backend.sql('select mute_scenes, mute_highlights from user_mutes')).toEqual([
    { mute_scenes: true, mute_highlights: false },
  ]);
  await unmuteUser(other.id);
  expect(await checkIsMuted(other.id)).toBe(false);
  app.goOffline();
  expect(await checkIsMuted(other.id)).toBeNull();
});

test('blocking and unblocking work even if the first response gets lost', async () => {
  await app.signInNewMember();
  const other = await app.backend.createMember();
  const countBlocks = async () => (await app.backend.sql('select from user_blocks')).length;
  device.loseReplies('user_blocks', 1);
  expect(await blockUser(other.id)).toMatchObject({ ok: true });
  expect(await countBlocks()).toBe(1);
  device.loseReplies('user_blocks', 1);
  expect(await unblockUser(other.id)).toMatchObject({ ok: true });
  expect(await countBlocks()).toBe(0);
});
