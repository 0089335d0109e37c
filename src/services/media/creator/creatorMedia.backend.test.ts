import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { describePhoto, takePhoto } from '@dev/testing/fixtures/photos';
import { recordVideo, VIDEO_POSITION } from '@dev/testing/fixtures/videos';

import type { TablesInsert } from '@/core/backend/database.generated';
import type { CreatorMediaUploadRequest, PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';
import { createUuid } from '@/platform/identity/crypto';

import { resolveCreatorMediaPlayback, resolveOwnedCreatorMediaPreview } from './playback';
import { prepareCreatorMediaUpload } from './prepareUpload';
import { subscribeToCreatorMediaStatus } from './statusUpdates';
import {
  confirmCreatorMediaUpload,
  invokeProcessCreatorMediaAssets,
  releasePulseClipMedia,
} from './uploadIntents';
import {
  cancelCreatorMediaUploadWarmup,
  finishCreatorMediaUpload,
  startCreatorMediaUploadWarmup,
} from './uploadWarmup';

const app = setUpApp({ functionsInDeno: true, functionEnv: { AUTO_APPROVE_UPLOADS: 'false' } });
const { backend } = app;
let ana: Member;

const pick = (type: string, content: BlobPart) => URL.createObjectURL(new Blob([content], { type }));
const pickPhoto = async () => pick('image/jpeg', await takePhoto());
const pickVideo = () => pick('video/mp4', recordVideo());

const capture = (
  localUri: string,
  changes: Partial<CreatorMediaUploadRequest> = {},
): CreatorMediaUploadRequest => ({
  localUri,
  mediaType: 'photo',
  clientUploadId: createUuid(),
  visibility: 'public',
  publishedBucket: 'scene-media',
  surface: 'scene',
  ...changes,
});

async function upload(request: CreatorMediaUploadRequest): Promise<PreparedCreatorMediaUpload> {
  const prepared = await prepareCreatorMediaUpload(request);
  if (!prepared.ok) throw new Error(prepared.error.message);
  return prepared.data;
}

const confirm = ({ assetId, byteSize, scanFramePaths }: PreparedCreatorMediaUpload) =>
  confirmCreatorMediaUpload(assetId, byteSize, scanFramePaths);

async function postClip(
  assetId: string,
  changes: Partial<TablesInsert<'pulse_clips'>> = {},
): Promise<string> {
  const clip = {
    creator_id: ana.id,
    media_url: 'x',
    highlight_score: 99,
    creator_media_asset_id: assetId,
    ...changes,
  };
  return (await ana.client.from('pulse_clips').insert(clip).select('id').single().throwOnError()).data.id;
}

const runJob = () => backend.runJob('process-creator-media');
const review = (assetId: string, decision: 'approved' | 'rejected') =>
  backend.sql('update media_upload_moderation_events set review_status = $2 where target_id = $1', [
    assetId,
    decision,
  ]);

async function publish(localUri: string, changes?: Partial<TablesInsert<'pulse_clips'>>) {
  const prepared = await upload(capture(localUri));
  const clipId = await postClip(prepared.assetId, changes);
  await confirm(prepared);
  await runJob();
  await review(prepared.assetId, 'approved');
  await runJob();
  return { ...prepared, clipId };
}

async function readClip(clipId: string, reader = backend.guest()) {
  const columns = 'media_url, thumbnail_url, status, highlight_score';
  return (await reader.from('pulse_clips').select(columns).eq('id', clipId).maybeSingle().throwOnError())
    .data;
}

async function listFiles(assetId: string): Promise<string[]> {
  const files = await backend.sql<{ file: string }>(
    `select bucket_id || '/' || storage.filename(name) as file from storage.objects
     where (storage.foldername(name))[2] = $1 order by 1`,
    [assetId],
  );
  return files.map(({ file }) => file);
}

beforeEach(async () => {
  device.videoFrames = [];
  ana = await app.signInNewMember();
});

test('a video is visible only to its author until approved, and is then shown with a poster and without its location', async () => {
  device.videoFrames = [await pickPhoto()];
  const statuses: string[] = [];
  const prepared = await upload(capture(pickVideo(), { mediaType: 'video' }));
  const hasJoined = jest.fn();
  const leave = subscribeToCreatorMediaStatus(prepared.assetId, (status) => statuses.push(status), hasJoined);
  // Statuses from before joining are never sent.
  await eventually(() => expect(hasJoined).toHaveBeenCalled());
  const clipId = await postClip(prepared.assetId);
  expect(await confirm(prepared)).toMatchObject({ data: { status: 'queued' } });

  invokeProcessCreatorMediaAssets(prepared.assetId);
  await eventually(() => expect(statuses).toContain('human_review'));
  // The run ends a moment after this status. Until then, no other run can process the file.
  await Promise.allSettled(device.responses);
  expect(await readClip(clipId)).toBeNull();
  // The review record refers to both files that staff decide about.
  const waiting = await backend.sql(
    `select storage.filename(metadata ->> 'media_path') as media, storage.filename(metadata ->> 'poster_path') as poster
     from media_upload_moderation_events where target_id = $1`,
    [prepared.assetId],
  );
  expect(waiting).toEqual([{ media: 'media.mp4', poster: 'poster.jpg' }]);
  const stored = ['media.mp4', 'poster.jpg', 'source.mp4'].map((name) => `ugc-quarantine/${name}`);
  expect(await listFiles(prepared.assetId)).toEqual(stored);
  const preview = await resolveOwnedCreatorMediaPreview(prepared.assetId);
  expect((await fetch(preview.displayUrl ?? '')).ok).toBe(true);

  await review(prepared.assetId, 'approved');
  await runJob();
  await eventually(() => expect(statuses.at(-1)).toBe('published'));
  leave();

  const clip = await readClip(clipId);
  expect(clip).toMatchObject({ status: 'active', highlight_score: 0 });
  const video = await (await fetch(clip?.media_url ?? '')).text();
  expect(video).toContain('pictures and sound');
  expect(video).not.toContain(VIDEO_POSITION);
  expect(await describePhoto(clip?.thumbnail_url ?? '')).toMatchObject({
    hasCameraData: false,
    height: 1440,
  });
  expect(await listFiles(prepared.assetId)).toEqual(['scene-media/media.mp4', 'scene-media/poster.jpg']);
});

test.each([
  ['a web page', () => '<script>alert(1)</script>'],
  ['half a photo', async () => (await takePhoto()).subarray(0, 400)],
  ['a song', () => recordVideo({ handler: 'soun' })],
  ['a GIF', () => takePhoto('gif')],
])('%s that claims to be a photo is refused, and its author is told', async (_, write) => {
  const prepared = await upload(capture(pick('image/jpeg', await write())));
  const clipId = await postClip(prepared.assetId);
  await confirm(prepared);
  await runJob();

  expect(await resolveOwnedCreatorMediaPreview(prepared.assetId)).toMatchObject({
    status: 'rejected',
    displayUrl: null,
  });
  expect(await readClip(clipId, ana.client)).toMatchObject({ status: 'hidden' });
  expect(await listFiles(prepared.assetId)).toEqual([]);
});

test('a file has the same audience as its clip, and its public address stops working when it becomes private', async () => {
  const ben = await backend.createMember();
  const { assetId, clipId } = await publish(await pickPhoto());
  const publicUrl = (await readClip(clipId))?.media_url ?? '';
  expect((await fetch(publicUrl)).ok).toBe(true);

  await ana.client.from('pulse_clips').update({ visibility: 'private' }).eq('id', clipId).throwOnError();
  await runJob();
  expect((await fetch(publicUrl)).ok).toBe(false);
  expect(await readClip(clipId, ana.client)).toMatchObject({ media_url: `asset:${assetId}` });
  const { displayUrl } = await resolveCreatorMediaPlayback(assetId);
  expect((await fetch(displayUrl ?? '')).ok).toBe(true);

  const path = `${ana.id}/${assetId}/media.jpg`;
  const download = async ({ client }: Member) =>
    (await client.storage.from('ugc-published-private').download(path)).error === null;
  expect([await download(ana), await download(ben)]).toEqual([true, false]);
  expect((await ben.client.rpc('resolve_creator_media_asset', { p_asset_id: assetId })).data).toEqual([]);

  await backend.sql(`insert into user_follows (user_id, subject_type, subject_key) values ($1, 'user', $2)`, [
    ben.id,
    ana.id,
  ]);
  await ana.client
    .from('pulse_clips')
    .update({ visibility: 'followers_only' })
    .eq('id', clipId)
    .throwOnError();
  expect(await download(ben)).toBe(true);
});

test('nobody can use another member’s file, replace a confirmed one, or store an unregistered one', async () => {
  const prepared = await upload(capture(await pickPhoto()));
  const ben = await backend.createMember();
  const theft = { creator_id: ben.id, media_url: 'x', creator_media_asset_id: prepared.assetId };
  expect((await ben.client.from('pulse_clips').insert(theft)).error?.message).toBe(
    'creator_media_not_usable',
  );

  await confirm(prepared);
  const quarantine = ana.client.storage.from('ugc-quarantine');
  const store = async (path: string) =>
    (await quarantine.upload(path, await takePhoto(), { contentType: 'image/jpeg' })).error !== null;
  await quarantine.remove([prepared.quarantinePath]);
  expect(await store(prepared.quarantinePath)).toBe(true);
  expect(await store(`${ana.id}/${createUuid()}/source.jpg`)).toBe(true);

  // This simulates an upload through a link that was signed earlier.
  await backend
    .service()
    .storage.from('ugc-quarantine')
    .upload(prepared.quarantinePath, await takePhoto(), { contentType: 'image/jpeg' });
  await runJob();
  expect(await resolveCreatorMediaPlayback(prepared.assetId)).toMatchObject({ status: 'rejected' });
});

test('a file that two clips use is deleted after both are deleted, and hiding one clip hides both', async () => {
  const prepared = await upload(capture(await pickPhoto()));
  const story = await postClip(prepared.assetId);
  const highlight = await postClip(prepared.assetId, { content_kind: 'clip', is_highlight: true });
  await confirm(prepared);
  await runJob();
  await review(prepared.assetId, 'approved');
  await runJob();
  expect(await readClip(highlight)).toMatchObject({ status: 'active', highlight_score: 1 });

  const setStatus = (status: string) =>
    backend.service().from('pulse_clips').update({ status }).eq('id', story).throwOnError();
  await setStatus('hidden');
  expect([await readClip(story), await readClip(highlight)]).toEqual([null, null]);
  await setStatus('active');
  await runJob();

  expect(await releasePulseClipMedia(story)).toMatchObject({ data: { assetRetained: true } });
  expect((await fetch((await readClip(highlight))?.media_url ?? '')).ok).toBe(true);
  expect(await releasePulseClipMedia(highlight)).toMatchObject({ data: { assetRetained: false } });
  await runJob();
  expect(await listFiles(prepared.assetId)).toEqual([]);
});

test('media that staff removed can’t be seen or posted, but is available again after staff restore it, even days later', async () => {
  const { assetId, clipId } = await publish(await pickPhoto());
  const post = { creator_id: ana.id, content_text: 'Look', creator_media_asset_id: assetId };
  const { data } = await ana.client.from('pulse_posts').insert(post).select('id').single().throwOnError();
  const readPost = async () =>
    (await backend.guest().from('pulse_posts').select('media_urls').eq('id', data.id).single()).data;
  const address = (await readPost())?.media_urls[0] ?? '';
  expect((await fetch(address)).ok).toBe(true);

  const setStatus = async (status: string) => {
    await backend.service().from('pulse_clips').update({ status }).eq('id', clipId).throwOnError();
    await backend.sql(`update creator_media_assets set created_at = now() - interval '3 days'`);
    for (const job of ['tidy-creator-media', 'process-creator-media']) await backend.runJob(job);
  };
  await setStatus('removed');
  expect((await fetch(address)).ok).toBe(false);
  // No link to the file works any more, because it has moved to a bucket that its author can't read.
  expect(await listFiles(assetId)).toEqual(['ugc-withheld/media.jpg']);
  const withheld = ana.client.storage.from('ugc-withheld');
  expect((await withheld.createSignedUrl(`${ana.id}/${assetId}/media.jpg`, 60)).data).toBeNull();
  expect(await readPost()).toEqual({ media_urls: [`asset:${assetId}`] });
  const ben = await backend.createMember();
  const resolve = () => ben.client.rpc('resolve_creator_media_asset', { p_asset_id: assetId });
  expect((await resolve()).data).toEqual([]);
  await expect(postClip(assetId)).rejects.toMatchObject({ message: 'creator_media_not_usable' });
  expect((await ana.client.from('pulse_posts').insert(post)).error?.message).toBe('creator_media_not_usable');

  await setStatus('active');
  expect((await fetch((await readPost())?.media_urls[0] ?? '')).ok).toBe(true);
  expect((await fetch((await readClip(clipId))?.media_url ?? '')).ok).toBe(true);
});

test('the file of a deleted clip is kept for staff until they have decided about its report', async () => {
  const { assetId, clipId } = await publish(await pickPhoto());
  const address = (await readClip(clipId))?.media_url ?? '';
  const ben = await backend.createMember();
  const report = { reporter_user_id: ben.id, content_id: clipId, content_type: 'clip', reason: 'privacy' };
  await ben.client.from('pulse_reports').insert(report).throwOnError();
  await ana.client.storage.from('scene-media').remove([`${ana.id}/${assetId}/media.jpg`]);
  await releasePulseClipMedia(clipId);
  await runJob();
  expect((await fetch(address)).ok).toBe(false);
  expect(await listFiles(assetId)).toEqual(['ugc-published-private/media.jpg']);

  await backend.sql(`update pulse_reports set status = 'actioned'`);
  await backend.sql(`update creator_media_assets set created_at = now() - interval '3 days'`);
  for (const job of ['tidy-creator-media', 'process-creator-media']) await backend.runJob(job);
  expect(await listFiles(assetId)).toEqual([]);
});

test('a clip is published before its review only if it is from a public broadcast and not used in a post', async () => {
  const goLive = async (visibility: string) => {
    const session = { created_by: ana.id, title: 'Live', city_key: 'austin', visibility };
    return (await ana.client.from('pulse_live_sessions').insert(session).select('id').single().throwOnError())
      .data.id;
  };
  async function takeLiveClip(live_session_id: string | null, isPosted = false) {
    const prepared = await upload(capture(await pickPhoto(), { surface: 'live_clip' }));
    const clipId = await postClip(prepared.assetId, { live_session_id });
    const post = { creator_id: ana.id, content_text: 'Look', creator_media_asset_id: prepared.assetId };
    if (isPosted) await ana.client.from('pulse_posts').insert(post).throwOnError();
    await confirm(prepared);
    await runJob();
    return { ...prepared, clip: await readClip(clipId) };
  }
  const [hidden, open] = [await goLive('private'), await goLive('public')];
  expect((await takeLiveClip(null)).clip).toBeNull();
  expect((await takeLiveClip(hidden)).clip).toBeNull();
  expect((await takeLiveClip(open, true)).clip).toBeNull();

  const { assetId, clip } = await takeLiveClip(open);
  expect((await fetch(clip?.media_url ?? '')).ok).toBe(true);
  await expect(postClip(assetId)).rejects.toMatchObject({ message: 'creator_media_not_usable' });

  await review(assetId, 'rejected');
  await runJob();
  expect((await fetch(clip?.media_url ?? '')).ok).toBe(false);
});

test('a retry reuses the finished upload, and a different photo gets its own upload', async () => {
  const request = capture(await pickPhoto());
  device.setOnline(false);
  startCreatorMediaUploadWarmup(request);
  const offline = await prepareCreatorMediaUpload(request);
  expect(offline.ok).toBe(false);
  device.setOnline(true);

  const first = await finishCreatorMediaUpload(request);
  const again = await finishCreatorMediaUpload(request);
  expect(first).toMatchObject({ ok: true });
  expect(again).toEqual(first);

  const replaced = await finishCreatorMediaUpload({ ...request, localUri: await pickPhoto() });
  expect(replaced).toMatchObject({ ok: true });
  expect(replaced.ok && first.ok && replaced.data.assetId !== first.data.assetId).toBe(true);
});

test('a cancelled upload leaves no file, and can be started again', async () => {
  const request = capture(pickVideo(), { mediaType: 'video' });
  const readUpload = () =>
    backend.sql(
      'select status from creator_media_assets where owner_id = $1 order by created_at desc limit 1',
      [ana.id],
    );
  startCreatorMediaUploadWarmup(request);
  await eventually(async () => expect(await readUpload()).toEqual([{ status: 'upload_registered' }]));
  cancelCreatorMediaUploadWarmup(request.clientUploadId);
  await eventually(async () => expect(await readUpload()).toEqual([{ status: 'cancelled' }]));
  await runJob();
  expect(
    await backend.sql('select from storage.objects where (storage.foldername(name))[1] = $1', [ana.id]),
  ).toEqual([]);
  expect((await finishCreatorMediaUpload(request)).ok).toBe(true);
});

test('a file is deleted if its processing keeps failing, or if its upload is not confirmed within a day', async () => {
  const prepared = await upload(capture(await pickPhoto()));
  await confirm(prepared);
  await runJob();
  await ana.client.storage.from('ugc-quarantine').remove([`${ana.id}/${prepared.assetId}/media.jpg`]);
  await review(prepared.assetId, 'approved');
  const readStatus = async () => (await resolveCreatorMediaPlayback(prepared.assetId)).status;
  await runJob();
  expect(await readStatus()).toBe('approved_pending_publish');
  for (let attempt = 0; attempt < 5; attempt += 1) {
    await backend.sql('update private.creator_media_work set run_after = now()');
    await runJob();
  }
  expect(await readStatus()).toBe('failed');
  expect(await listFiles(prepared.assetId)).toEqual([]);

  const forgotten = await upload(capture(await pickPhoto()));
  await backend.sql(
    `update creator_media_assets set created_at = now() - interval '25 hours' where id = $1`,
    [forgotten.assetId],
  );
  await backend.runJob('tidy-creator-media');
  await runJob();
  expect(await listFiles(forgotten.assetId)).toEqual([]);
});

test('a photo waits while storage cannot resize images, and is published afterwards', async () => {
  const prepared = await upload(capture(await pickPhoto()));
  await backend.refuse({ resizing: 402 });
  await confirm(prepared);
  const readStatus = async () => (await resolveCreatorMediaPlayback(prepared.assetId)).status;
  for (let minute = 0; minute <= 60; minute += 10) {
    await backend.sql('update private.creator_media_work set run_after = now()');
    await runJob();
    expect(await readStatus()).toBe('queued');
  }

  await backend.refuse({});
  await backend.sql('update private.creator_media_work set run_after = now()');
  await runJob();
  await review(prepared.assetId, 'approved');
  await runJob();
  expect(await readStatus()).toBe('published');
});

test.each([
  { reading: 0, started: 3 },
  { reading: 1, started: 2 },
  { reading: 4, started: 1 },
])('the job starts $started runs while $reading others read their files', async ({ reading, started }) => {
  await backend.sql('delete from private.creator_media_work');
  await backend.sql(
    `with asset as (
       insert into creator_media_assets (
         owner_id, client_upload_id, surface, media_kind, visibility, quarantine_path, status)
       select $1::uuid, gen_random_uuid(), 'scene', 'video', 'public', $1::text || '/' || gen_random_uuid() || '/source.mp4',
         case when n <= $2 then 'scanning' else 'queued' end
       from generate_series(1, $2 + 4) n
       returning id, status)
     insert into private.creator_media_work (asset_id, run_after)
     select id, now() + case status when 'scanning' then interval '7 minutes' else interval '0' end from asset`,
    [ana.id, reading],
  );
  await runJob();
  const waiting = await backend.sql(
    "select from creator_media_assets where owner_id = $1 and status = 'queued'",
    [ana.id],
  );
  expect(waiting).toHaveLength(4 - started);
  await backend.sql('delete from creator_media_assets where owner_id = $1', [ana.id]);
});

test('deleting an account deletes its files', async () => {
  const { assetId } = await publish(await pickPhoto());
  expect(await listFiles(assetId)).toHaveLength(1);
  await backend.service().auth.admin.deleteUser(ana.id);
  await runJob();
  expect(await listFiles(assetId)).toEqual([]);
  expect(await backend.sql('select from creator_media_assets where id = $1', [assetId])).toEqual([]);
});

test('a member has at most a hundred uploads that nobody has approved', async () => {
  await backend.sql(
    `insert into creator_media_assets (owner_id, client_upload_id, surface, media_kind, visibility, quarantine_path)
     select $1, gen_random_uuid(), 'scene', 'image', 'public', gen_random_uuid()::text from generate_series(1, 99)`,
    [ana.id],
  );
  await upload(capture(await pickPhoto()));
  const refused = await prepareCreatorMediaUpload(capture(await pickPhoto()));
  expect(refused).toMatchObject({
    ok: false,
    error: { userMessage: expect.stringContaining('waiting for review') },
  });
});
