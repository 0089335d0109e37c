import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { takePhoto } from '@dev/testing/fixtures/photos';

import { createUuid } from '@/platform/identity/crypto';

import { publishCapturedMediaToDestination } from './publishCapturedMedia';

const app = setUpApp();

const pickPhoto = async () => URL.createObjectURL(new Blob([await takePhoto()], { type: 'image/jpeg' }));
const readClips = (ownerId: string) =>
  app.backend.sql(
    `select content_kind, is_highlight, visibility, creator_media_asset_id as file from pulse_clips
     where creator_id = $1 order by created_at`,
    [ownerId],
  );

test('a capture for both feeds is two clips of one file, however often it is published', async () => {
  const member = await app.signInNewMember();
  const input = {
    localUri: await pickPhoto(),
    mediaType: 'photo',
    mode: 'scene',
    cityKey: 'miami',
    visibility: 'unlisted',
    clientPublishId: createUuid(),
  } as const;
  const publish = () => publishCapturedMediaToDestination(input, 'both');

  // The clips are stored, and the answer to their confirmation is lost.
  device.interceptNextRequest('confirm_creator_media_upload', async (send) => {
    await send();
    throw new Error('offline');
  });
  expect(await publish()).toMatchObject({ ok: false });
  const result = await publish();
  if (!result.ok) throw new Error(result.error.message);

  const clip = { visibility: 'followers_only', file: result.data.assetId };
  expect(await readClips(member.id)).toEqual([
    { ...clip, content_kind: 'story', is_highlight: false },
    { ...clip, content_kind: 'clip', is_highlight: true },
  ]);
});
