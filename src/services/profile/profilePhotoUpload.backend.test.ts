import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { describePhoto, takePhoto } from '@dev/testing/fixtures/photos';

import { PROFILE_AVATAR_MAX_BYTES } from '@/domain/media/mediaBuckets';
import * as imageShrinking from '@/platform/media/imageShrinking';

import { uploadAvatar, uploadCover } from './profilePhotoUpload';

const app = setUpApp({ functionsInDeno: true, functionEnv: { AUTO_APPROVE_UPLOADS: 'false' } });

/** Creates a file like one from a browser's file picker. */
const pick = (type: string, content: BlobPart = 'picture') =>
  URL.createObjectURL(new Blob([content], { type }));

async function signInMember() {
  const member = await app.signInNewMember();
  await member.client.from('profiles').upsert({ id: member.id }).throwOnError();
  return member;
}

async function listObjects(userId: string): Promise<string[]> {
  const rows = await app.backend.sql<{ name: string }>(
    `select name from storage.objects where bucket_id = 'ugc-quarantine' and name like $1`,
    [`${userId}/%`],
  );
  return rows.map(({ name }) => name);
}

async function approveAndPublish(userId: string) {
  await app.backend.sql(
    `update media_upload_moderation_events set review_status = 'approved'
     where uploader_user_id = $1 and review_status = 'pending'`,
    [userId],
  );
  await app.backend.runJob('publish-profile-photos');
}

async function readPictures(userId: string) {
  return (
    await app.backend
      .guest()
      .rpc('get_profile_cards', { p_ids: [userId] })
      .select('avatar_url, cover_url')
      .single()
      .throwOnError()
  ).data;
}

test('a photo waits in quarantine, where others cannot read it, and is shown after its approval', async () => {
  const other = await app.backend.createMember();
  const { id, client } = await signInMember();

  expect(await uploadAvatar(pick('image/png', await takePhoto('png')), id)).toMatchObject({
    data: { avatarUrl: undefined, queuedForReview: true },
  });
  const [path = ''] = await listObjects(id);
  expect(path).toMatch(/\/profile-review\/\d+-[0-9a-z]{10}\/avatar\.png$/);
  expect((await other.client.storage.from('ugc-quarantine').download(path)).error).not.toBeNull();
  expect(
    (await client.functions.invoke('publish-uploads', { body: { target: 'profile' } })).error,
  ).not.toBeNull();

  await app.backend.runJob('publish-profile-photos');
  expect(await readPictures(id)).toEqual({ avatar_url: null, cover_url: null });

  const photo = await takePhoto();
  expect(await describePhoto(photo)).toMatchObject({ hasCameraData: true, width: 1600, height: 100 });
  await uploadCover(pick('image/jpeg', photo));
  await approveAndPublish(id);
  const pictures = await readPictures(id);
  const published = { hasCameraData: false, width: 90, height: 1440 };
  expect(await describePhoto(pictures.avatar_url)).toEqual({ ...published, format: 'png' });
  expect(await describePhoto(pictures.cover_url)).toEqual({ ...published, format: 'jpeg' });
  expect(await listObjects(id)).toEqual([]);
});

test.each([
  ['storage refuses to resize it', 403],
  ['the image service cannot fetch it', 404],
])('a photo is retried after five minutes if %s', async (_reason, resizing) => {
  const { id } = await signInMember();
  const countDue = async () =>
    (await app.backend.sql('select from list_publishable_profile_photos(true)')).length;
  await uploadAvatar(pick('image/jpeg', await takePhoto()), id);
  await app.backend.refuse({ resizing });
  await approveAndPublish(id);
  expect(await countDue()).toBe(0);

  await app.backend.refuse({});
  await app.backend.sql(`update media_upload_moderation_events set tried_at = now() - interval '5 minutes'`);
  expect(await countDue()).toBe(1);
  await approveAndPublish(id);
  expect((await readPictures(id)).avatar_url).not.toBeNull();
});

test.each([false, true])('a file that replaced the submitted one is not published', async (upsert) => {
  const { id, client } = await signInMember();
  await uploadAvatar(pick('image/png', await takePhoto('png')), id);
  const [path = ''] = await listObjects(id);
  const quarantine = app.backend.service().storage.from('ugc-quarantine');
  if (!upsert) await client.storage.from('ugc-quarantine').remove([path]);
  // This simulates a signed link, or an upload that started before the photo was submitted.
  const other = new Blob([await takePhoto('png')], { type: 'image/png' });
  expect((await quarantine.upload(path, other, { upsert })).error).toBeNull();

  await approveAndPublish(id);
  expect(await readPictures(id)).toEqual({ avatar_url: null, cover_url: null });
});

test('a photo that two runs publish at the same time is kept', async () => {
  const { id } = await signInMember();
  await uploadAvatar(pick('image/png', await takePhoto('png')), id);
  await approveAndPublish(id);
  const { avatar_url } = await readPictures(id);
  await app.backend.sql(
    `select public.finish_profile_photo_publication(id, $2) from media_upload_moderation_events where uploader_user_id = $1`,
    [id, avatar_url],
  );
  await app.backend.runJob('publish-profile-photos');
  expect((await fetch(avatar_url ?? '')).ok).toBe(true);
});

test('photos that always fail do not delay other members’ photos', async () => {
  const unlucky = await signInMember();
  await app.backend.sql(
    `alter table profiles add constraint unlucky check (id <> '${unlucky.id}' or avatar_url is null)`,
  );
  for (let count = 0; count < 25; count += 1) await uploadAvatar(pick('image/jpeg', await takePhoto()));
  const { id } = await signInMember();
  await uploadAvatar(pick('image/jpeg', await takePhoto()));

  await approveAndPublish(unlucky.id);
  await approveAndPublish(id);
  expect((await readPictures(id)).avatar_url).not.toBeNull();
  expect((await readPictures(unlucky.id)).avatar_url).toBeNull();
  await app.backend.service().auth.admin.deleteUser(unlucky.id);
});

test('a replaced or removed photo is deleted from its address, and removing a photo also cancels a pending one', async () => {
  const { id, client } = await signInMember();
  await uploadAvatar(pick('image/png', await takePhoto('png')), id);
  await uploadCover(pick('image/png', await takePhoto('png')));
  await approveAndPublish(id);
  const former = await readPictures(id);

  await uploadAvatar(pick('image/png', await takePhoto('png')), id);
  await uploadCover(pick('image/png', await takePhoto('png')));
  await client.rpc('clear_my_profile_cover').throwOnError();
  await approveAndPublish(id);
  const { avatar_url, cover_url } = await readPictures(id);
  expect(cover_url).toBeNull();
  const addresses = [former.avatar_url, former.cover_url, avatar_url];
  const answers = await Promise.all(addresses.map((address) => fetch(address ?? '')));
  expect(answers.map(({ ok }) => ok)).toEqual([false, false, true]);
});

test.each([
  ['a web page', () => '<script>alert(1)</script>'],
  ['half a photo', async () => (await takePhoto()).subarray(0, 400)],
])('%s that claims to be a photo is not published', async (_, write) => {
  const { id } = await signInMember();
  await uploadAvatar(pick('image/jpeg', await write()));
  await approveAndPublish(id);
  expect(await readPictures(id)).toEqual({ avatar_url: null, cover_url: null });
  expect(await listObjects(id)).toEqual([]);
});

test.each([
  ['avatar_file_too_large', () => pick('image/png', new Uint8Array(PROFILE_AVATAR_MAX_BYTES + 1))],
  ['avatar_mime_not_allowed', () => pick('image/gif')],
  ['avatar_not_local_uri', () => 'https://example.com/me.png'],
])('an unsuitable photo is refused with %s, and nothing is stored', async (message, pickFile) => {
  const { id } = await signInMember();

  expect(await uploadAvatar(pickFile())).toMatchObject({ error: { code: 'VALIDATION_ERROR', message } });
  expect(await listObjects(id)).toEqual([]);
});

test('a cover that is too large for an upload is made smaller first', async () => {
  const { id } = await signInMember();
  const smaller = pick('image/jpeg', await takePhoto());
  jest.spyOn(imageShrinking, 'shrinkImage').mockResolvedValueOnce(smaller);

  expect(await uploadCover(pick('image/jpeg', new Uint8Array(PROFILE_AVATAR_MAX_BYTES + 1)))).toMatchObject({
    ok: true,
  });
  expect(await listObjects(id)).toHaveLength(1);
});

test('an upload that cannot be queued for review is removed again', async () => {
  const { id } = await signInMember();
  device.interceptNextRequest('media_upload_moderation_events', () =>
    Promise.reject(new TypeError('Network request failed')),
  );

  expect(await uploadAvatar(pick('image/png'))).toMatchObject({
    error: { message: 'profile_media_review_enqueue_failed' },
  });
  expect(await listObjects(id)).toEqual([]);
});

test('a forged record cannot approve itself, target another member, replace its file or publish a GIF', async () => {
  const victim = await signInMember();
  const { id, client } = await signInMember();
  const quarantine = client.storage.from('ugc-quarantine');
  const submit = (objectPath: string, reviewStatus = 'pending') =>
    client.from('media_upload_moderation_events').insert({
      uploader_user_id: id,
      surface: 'avatar',
      bucket: 'ugc-quarantine',
      object_path: objectPath,
      decision: 'allow_active',
      review_status: reviewStatus,
      target_id: victim.id,
      metadata: { publish_path: `${victim.id}/avatar.png` },
    });
  const [avatar, cover] = [`${id}/profile-review/1/avatar.png`, `${id}/profile-review/1/cover.png`];

  expect(
    (await quarantine.upload(`${victim.id}/x.png`, 'x', { contentType: 'image/png' })).error,
  ).not.toBeNull();
  expect((await submit(`${victim.id}/profile-review/1/avatar.png`)).error?.code).toBe('23514');
  expect((await submit(avatar, 'approved')).error?.code).toBe('42501');

  await quarantine.upload(avatar, await takePhoto('png'), { contentType: 'image/png' });
  await quarantine.upload(cover, await takePhoto('gif'), { contentType: 'image/png' });
  await submit(avatar).throwOnError();
  await submit(cover).throwOnError();
  await approveAndPublish(id);

  expect(await readPictures(victim.id)).toEqual({ avatar_url: null, cover_url: null });
  expect(await readPictures(id)).toEqual({ avatar_url: expect.stringContaining(avatar), cover_url: null });
  expect(await listObjects(id)).toEqual([]);
  expect((await quarantine.upload(avatar, 'swapped', { contentType: 'image/png' })).error).not.toBeNull();
});
