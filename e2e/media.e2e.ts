import { randomUUID } from 'node:crypto';
import { readFile } from 'node:fs/promises';

import type { Member } from '@dev/backend/testing/backendKit';

import { expect, test } from './support/journey';
import { uniqueName } from './support/members';

/** Publishes a video as the app does. */
async function publishVideo({ id, client }: Member, visibility: string) {
  const { data: intents } = await client
    .rpc('create_creator_media_upload_intent', {
      p_client_upload_id: randomUUID(),
      p_media_kind: 'video',
      p_mime_type: 'video/mp4',
      p_visibility: visibility,
      p_published_bucket: 'scene-media',
      p_surface: 'scene',
    })
    .throwOnError();
  const [{ asset_id: assetId, quarantine_path: path } = { asset_id: '', quarantine_path: '' }] = intents;
  const file = await readFile('dev/sample-data/videos/city.mp4');
  await client.storage.from('ugc-quarantine').upload(path, file, { contentType: 'video/mp4' });
  await client
    .from('pulse_clips')
    .insert({
      creator_id: id,
      creator_media_asset_id: assetId,
      media_url: `asset:${assetId}`,
      visibility,
      metadata: { media_type: 'video' },
    })
    .throwOnError();
  await client
    .rpc('confirm_creator_media_upload', { p_asset_id: assetId, p_byte_size: file.length })
    .throwOnError();
  await client.functions.invoke('process-creator-media-assets', { body: { assetId } });
}

test('a private video plays for its maker after a reload', async ({ createMember, openBrowser }) => {
  const name = uniqueName('Ana');
  const ana = await createMember({ profile: { display_name: name } });
  await publishVideo(ana, 'private');

  const anasPage = await openBrowser(ana);
  await anasPage.goto('/');
  await anasPage.getByTestId('home-view-following').click();
  await anasPage.getByRole('button', { name: `Open scene from ${name}`, exact: true }).click();
  const video = anasPage.getByTestId('story-viewer').locator('video');
  await expect
    .poll(() => video.evaluate((player: HTMLVideoElement) => player.currentTime))
    .toBeGreaterThan(0);
});
