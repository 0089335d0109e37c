/*
 * Runs clip and post publishing against a test backend, with a new member signed in before every
 * test. Where a photo is needed, it is uploaded first, and the clip then points to it through a
 * placeholder address built from its asset id. The tests move the photo on by confirming and
 * processing it, and read the result back through the author's client, a guest or the app's own
 * hooks. What others may see therefore depends on how far the photo has come when a test looks.
 */
import { renderHook, waitFor } from '@testing-library/react-native';

import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { takePhoto } from '@dev/testing/fixtures/photos';

import type { CreatorMediaUploadRequest } from '@/domain/media/creatorMedia';
import { creatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import type { CreatePulseClipInput } from '@/domain/pulse/clips/clipPublish';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';
import { useCreatorMediaAssetStatus } from '@/hooks/media/useCreatorMediaAssetStatus';
import { createUuid } from '@/platform/identity/crypto';
import { attachClipToLiveSession } from '@/services/live/liveClips';
import {
  confirmCreatorMediaUpload,
  invokeProcessCreatorMediaAssets,
} from '@/services/media/creator/uploadIntents';
import { finishCreatorMediaUpload } from '@/services/media/creator/uploadWarmup';
import { createPulsePost } from '@/services/pulse/content/postWrites';
import { fetchFollowingStoryClipRows } from '@/services/pulse/content/storyClipRows';

import { createPulseClip } from './clipPublish';

const app = setUpApp();
const { backend } = app;
/**
 * Replaced before each test, so the clips and sessions of a test belong to a member whom no
 * earlier test has used.
 */
let ana: Member;

beforeEach(async () => {
  ana = await app.signInNewMember();
});

/**
 * Ends with the file uploaded but the clip not yet written. Tests that need the photo processed
 * confirm the upload themselves. A failure throws, so callers get the upload's data without
 * checking a result, and the fresh `clientUploadId` makes each call an upload of its own.
 */
async function uploadPhoto(surface: CreatorMediaUploadRequest['surface'] = 'scene') {
  const upload = await finishCreatorMediaUpload({
    localUri: URL.createObjectURL(new Blob([await takePhoto()], { type: 'image/jpeg' })),
    mediaType: 'photo',
    clientUploadId: createUuid(),
    visibility: 'public',
    publishedBucket: 'scene-media',
    surface,
  });
  if (!upload.ok) throw new Error(upload.error.message);
  return upload.data;
}

/**
 * `changes` comes last and so can override any default, the media address included. Each call
 * makes a new `clientPublishId`, so a retry has to reuse the object from the first call, as the
 * next test does with `input`.
 */
const clipOf = (assetId: string, changes: Partial<CreatePulseClipInput> = {}): CreatePulseClipInput => ({
  cityKey: 'austin',
  mediaUrl: creatorMediaPlaceholderUrl(assetId),
  creatorMediaAssetId: assetId,
  clientPublishId: createUuid(),
  ...changes,
});

test('a clip whose reply is lost takes the retry’s words, and others hear of it once the photo is out', async () => {
  const { assetId, byteSize, scanFramePaths } = await uploadPhoto();
  const input = clipOf(assetId, { caption: 'Salsa' });
  // One lost reply would be hidden by the transient retry around the insert. Losing two makes the
  // first call end in NETWORK_ERROR although its row has been stored.
  device.loseReplies('pulse_clips', 2);
  expect(await createPulseClip(input)).toMatchObject({ error: { code: 'NETWORK_ERROR' } });
  // The publish id is unchanged, so the insert hits the stored row and the caption is updated
  // instead. The spaces around the new caption are trimmed on the way.
  expect(await createPulseClip({ ...input, caption: ' Salsa on the roof ' })).toMatchObject({ ok: true });
  const clips = await ana.client.from('pulse_clips').select('caption').throwOnError();
  expect(clips.data).toEqual([{ caption: 'Salsa on the roof' }]);
  const readLines = async () =>
    (await backend.guest().from('pulse_activity').select('summary').throwOnError()).data;
  // A guest finds no line yet, because the photo that the clip shows has not been published.
  expect(await readLines()).toEqual([]);

  await confirmCreatorMediaUpload(assetId, byteSize, scanFramePaths);
  const { result } = renderHook(() => useCreatorMediaAssetStatus(assetId));
  // Seeing `queued` before processing starts proves that the mounted hook follows the status from
  // one value to the next.
  await waitFor(() => expect(result.current).toBe('queued'));
  // This call is not awaited, so the longer timeout on the next line has to cover the whole
  // processing.
  invokeProcessCreatorMediaAssets(assetId);
  await waitFor(() => expect(result.current).toBe('published'), { timeout: 20_000 });
  expect(await readLines()).toEqual([{ summary: 'Salsa on the roof' }]);
});

test('a private photo shows to its maker, and to nobody else', async () => {
  const { assetId, byteSize } = await uploadPhoto();
  await createPulseClip(clipOf(assetId, { visibility: 'private' }));
  await confirmCreatorMediaUpload(assetId, byteSize);
  await backend.runJob('process-creator-media');

  const [row] = await fetchFollowingStoryClipRows({ viewerUserId: ana.id, followedUserIds: [] });
  // Called once as the author and once as another member, with the same row, so only the signed-in
  // account differs between the two results.
  const draw = () => renderHook(() => useCreatorMedia(row?.mediaUrl, 'image'));
  const own = draw();
  await waitFor(() => expect(own.result.current.url).toContain('/sign/ugc-published-private/'));
  own.unmount();

  await app.signInNewMember();
  const other = draw();
  // `toEqual` ignores keys that are undefined, so this passes only if loading has ended without a
  // `url`.
  await waitFor(() => expect(other.result.current).toEqual({ isLoading: false }));
});

test.each([
  [{ mediaUrl: 'file://a.jpg' }, 'Upload the clip before publishing.'],
  [{ mediaUrl: ' ' }, 'Add a video or photo before publishing.'],
  [{ cityKey: ' ' }, 'Select a city before publishing your clip.'],
])('a clip with %j is refused in words', async (changes, userMessage) => {
  expect(await createPulseClip(clipOf(createUuid(), changes))).toMatchObject({ error: { userMessage } });
});

test('a post shows its words at once, and its photo once that is out', async () => {
  const preparedMediaUpload = await uploadPhoto('pulse_post');
  const post = await createPulsePost({ body: 'Tonight!', cityKey: 'austin', preparedMediaUpload });
  expect(post).toMatchObject({ data: { assetId: preparedMediaUpload.assetId } });
  const readPost = async () =>
    (await backend.guest().from('pulse_posts').select('content_text, media_urls').throwOnError()).data;

  // Only the text is compared, as the photo may still be in processing at this point.
  expect(await readPost()).toMatchObject([{ content_text: 'Tonight!' }]);
  await eventually(async () =>
    expect(await readPost()).toEqual([
      { content_text: 'Tonight!', media_urls: [expect.stringMatching('^http')] },
    ]),
  );
});

test('a clip joins its host’s live, but no other', async () => {
  const { assetId } = await uploadPhoto('live_clip');
  const clip = await createPulseClip(clipOf(assetId));
  const clipId = clip.ok ? clip.data.clipId : '';
  // Inserts through the host's own client, so `created_by` is the account that sends the request.
  const goLive = async ({ id, client }: Member) => {
    const session = { created_by: id, title: 'Live', city_key: 'austin' };
    return (await client.from('pulse_live_sessions').insert(session).select('id').single().throwOnError())
      .data.id;
  };

  // Ana is the one signed in, so a session created by another member is refused. The refusal comes
  // first and must leave the clip free to join her own session below.
  expect(await attachClipToLiveSession(await goLive(await backend.createMember()), clipId)).toMatchObject({
    error: { message: 'live_session_not_owned' },
  });
  expect(await attachClipToLiveSession(await goLive(ana), clipId)).toMatchObject({ ok: true });
});
