import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { blockMember, unblockMember } from './blockMember';

const app = setUpApp();

test('a block and its end count as stored, though the answer is lost, and as not done where nothing was sent', async () => {
  await app.signInNewMember();
  const { id } = await app.backend.createMember();
  const lost = () => Promise.reject(new TypeError('Network request failed'));
  const blocks = () => app.backend.sql('select blocked_id from user_blocks where blocked_id = $1', [id]);

  device.interceptNextRequest('user_blocks', lost);
  expect(await blockMember(id)).toMatchObject({ ok: false, error: { isUnanswered: true } });
  device.interceptNextRequest('user_blocks', (send) => send().then(lost));
  expect(await blockMember(id)).toMatchObject({ ok: true });
  expect(await blocks()).toHaveLength(1);

  device.interceptNextRequest('user_blocks', (send) => send().then(lost));
  expect(await unblockMember(id)).toMatchObject({ ok: true });
  expect(await blocks()).toEqual([]);
});
