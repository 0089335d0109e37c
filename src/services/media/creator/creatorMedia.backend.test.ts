import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { describePhoto, takePhoto } from '@dev/testing/fixtures/photos';
import { recordVideo, VIDEO_POSITION } from '@dev/testing/fixtures/videos';

import type { CreatorMediaUploadRequest } from '@/domain/media/creatorMedia';
import { createUuid } from '@/platform/identity/crypto';

import { resolveCreatorMediaPlayback, resolveOwnedCreatorMediaPreview } from './playback';
import { prepareCreatorMediaUpload } from './prepareUpload';
import { cancelCreatorMediaUploadIntent, confirmCreatorMediaUpload } from './uploadIntents';

const app = setUpApp({ functionEnv: { AUTO_APPROVE_UPLOADS: 'false' } });

const pick = (type: string, content: BlobPart) => URL.createObjectURL(new Blob([content], { type }));

const capture = (localUri: string, request: Partial<CreatorMediaUploadRequest> = {}) => ({
  localUri,
  mediaType: 'photo' as const,
  clientUploadId: createUuid(),
  visibility: 'public' as const,
  publishedBucket: 'scene-media',
  surface: 'scene' as const,
  ...request,
});

async function upload(localUri: string, request: Partial<CreatorMediaUploadRequest> = {}) {
  const prepared = await prepareCreatorMediaUpload(capture(localUri, request));
  if (!prepared.ok) throw new Error(prepared.error.message);
  const { assetId, byteSize, scanFramePaths } = prepared.data;
  const clip = {
    creator_id:
      (
        await app.backend.sql<{ owner_id: string }>(
          'select owner_id from creator_media_assets where id = $1',
          [assetId],
        )
      )[0]?.owner_id ?? '',
    media_url: 'x',
    creator_media_asset_id: assetId,
    expires_at: new Date().toISOString(),
  };
  return { assetId, clip, confirm: () => confirmCreatorMediaUpload(assetId, byteSize, scanFramePaths) };
}

const process = () => app.backend.runJob('process-creator-media');
const readClips = async () =>
  (await app.backend.guest().from('pulse_clips').select('media_url, thumbnail_url, status').throwOnError())
    .data;
const listFiles = (assetId: string) =>
  app.backend.sql('select bucket_id, name from storage.objects where name like $1 order by name', [
    `%/${assetId}/%`,
  ]);
const approve = (assetId: string, status = 'approved') =>
  app.backend.sql('update media_upload_moderation_events set review_status = $2 where target_id = $1', [
    assetId,
    status,
  ]);

test('a video waits for a moderator, and then shows with a poster and without its place', async () => {
  const { client } = await app.signInNewMember();
  device.videoFrames = [pick('image/jpeg', await takePhoto())];
  const { assetId, clip, confirm } = await upload(pick('video/mp4', recordVideo()), { mediaType: 'video' });
  await client.from('pulse_clips').insert(clip).throwOnError();
  expect(await confirm()).toMatchObject({ data: { status: 'queued' } });
  await process();

  expect(await readClips()).toEqual([]);
  expect(await resolveOwnedCreatorMediaPreview(assetId)).toMatchObject({
    status: 'human_review',
    displayUrl: expect.any(String),
  });

  await approve(assetId);
  await process();
  const [shown] = await readClips();
  expect(shown?.status).toBe('active');
  const video = await (await fetch(shown?.media_url ?? '')).text();
  expect(video).toContain('pictures and sound');
  expect(video).not.toContain(VIDEO_POSITION);
  expect(await describePhoto(shown?.thumbnail_url ?? '')).toMatchObject({
    hasCameraData: false,
    height: 1440,
  });
  expect(await listFiles(assetId)).toMatchObject([
    { bucket_id: 'scene-media' },
    { bucket_id: 'scene-media' },
  ]);
  void resolveCreatorMediaPlayback;
  void cancelCreatorMediaUploadIntent;
});
