import { randomUUID } from 'node:crypto';
import { readFile } from 'node:fs/promises';

import type { Member } from '@dev/backend/testing/backendKit';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { takePhoto } from '@dev/testing/fixtures/photos';

import { expect, test } from './support/journey';
import { answerGoing, uniqueName } from './support/members';
import { openChat, openToAll } from './support/messages';

const readVideo = () => readFile('dev/sample-data/videos/city.mp4');

/** Publishes a scene with the same calls as the app. */
async function publishScene({ id, client }: Member, file: Uint8Array, mimeType: string, visibility: string) {
  const [mediaKind = ''] = mimeType.split('/');
  const { data: intents } = await client
    .rpc('create_creator_media_upload_intent', {
      p_client_upload_id: randomUUID(),
      p_media_kind: mediaKind,
      p_mime_type: mimeType,
      p_visibility: 'private',
      p_published_bucket: 'scene-media',
      p_surface: 'scene',
    })
    .throwOnError();
  const [{ asset_id: assetId, quarantine_path: path } = { asset_id: '', quarantine_path: '' }] = intents;
  await client.storage.from('ugc-quarantine').upload(path, file, { contentType: mimeType });
  const { data: clip } = await client
    .from('pulse_clips')
    .insert({
      creator_id: id,
      creator_media_asset_id: assetId,
      media_url: `asset:${assetId}`,
      visibility,
      metadata: { media_type: mediaKind },
    })
    .select('id')
    .single()
    .throwOnError();
  await client
    .rpc('confirm_creator_media_upload', { p_asset_id: assetId, p_byte_size: file.length })
    .throwOnError();
  await client.functions.invoke('process-creator-media-assets', { body: { assetId } });
  return { assetId, clipId: clip.id };
}

test('a private video plays for its author', async ({ createMember, openBrowser }) => {
  const name = uniqueName('Ana');
  const ana = await createMember({ profile: { display_name: name } });
  await publishScene(ana, await readVideo(), 'video/mp4', 'private');

  const anasPage = await openBrowser(ana);
  await anasPage.goto('/');
  await anasPage.getByTestId('home-view-following').click();
  await anasPage.getByRole('button', { name: `Open scene from ${name}`, exact: true }).click();
  const video = anasPage.getByTestId('story-viewer').locator('video');
  await expect
    .poll(() => video.evaluate((player: HTMLVideoElement) => player.currentTime))
    .toBeGreaterThan(0);
});

test('a photo for followers is shown to a follower in a chat and in a notification', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const [ana, ben] = [await createMember(openToAll(uniqueName('Ana'))), await createMember()];
  await ben.client
    .from('user_follows')
    .insert({ user_id: ben.id, subject_type: 'user', subject_key: ana.id, display_name: 'Ana' })
    .throwOnError();
  const { assetId, clipId } = await publishScene(ana, await takePhoto(), 'image/jpeg', 'followers_only');
  const chat = await openChat(ben, ana);
  await ben.client
    .from('dm_messages')
    .insert({
      conversation_id: chat,
      sender_id: ben.id,
      body: 'Where is this?',
      metadata: { message_type: 'pulse_clip_share', attachment_type: 'pulse_clip', attachment_id: clipId },
    })
    .throwOnError();
  const title = uniqueName('Birthday');
  const cover = { image_url: `asset:${assetId}`, creator_media_asset_id: assetId };
  const eventId = await insertEvent(backend, { title, created_by: ana.id, visibility: 'private', ...cover });
  await ana.client
    .rpc('send_event_invite', {
      p_event_id: eventId,
      p_invitee_id: ben.id,
      p_event_title: title,
      p_inviter_name: 'Ana',
    })
    .throwOnError();
  await answerGoing(ben, eventId);
  const readStatus = () => backend.sql('select status from creator_media_assets where id = $1', [assetId]);
  await expect.poll(readStatus).toEqual([{ status: 'published' }]);

  const page = await openBrowser(ben);
  const photo = page.locator('img[src*="/ugc-published-private/"]');
  await page.goto(`/thread/${chat}`);
  await expect(page.getByTestId('shared-clip').locator(photo)).toBeVisible();
  await page.goto('/notifications');
  await expect(page.getByTestId('notification-list-section-list').locator(photo).first()).toBeVisible();
});
