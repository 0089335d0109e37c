import { readFile, writeFile } from 'node:fs/promises';

import type { Page } from '@playwright/test';

import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { describePhoto, takePhoto } from '@dev/testing/fixtures/photos';
import { addPosition, VIDEO_POSITION } from '@dev/testing/fixtures/videos';
import { FAKE_MEDIA_ARGS } from '@dev/web/findChromium';

import { describe, jpeg, openComposer, pickFile, publish } from './support/composer';
import { expectText, leaveAndReturn, press, switchAccount } from './support/entry';
import { createGate } from './support/gate';
import { expect, test } from './support/journey';
import { livingIn, uniqueName } from './support/members';

test.use({ launchOptions: { executablePath: process.env.CHROMIUM_PATH, args: FAKE_MEDIA_ARGS } });

const shutterOf = (page: Page) => page.getByTestId('camera-composer-shutter');

async function expectToPlay(page: Page) {
  const video = page.locator('video').last();
  await expect
    .poll(() => video.evaluate((player: HTMLVideoElement) => player.currentTime))
    .toBeGreaterThan(0.2);
}

/** Waits until the camera shows a picture. On a slow machine, this can take longer than the app itself waits. */
async function takePicture(page: Page) {
  await expectToPlay(page);
  await shutterOf(page).click();
}

/** Releases the shutter as soon as the recording has started. Even then, the clip must have pictures. */
async function holdShutter(page: Page) {
  await expectToPlay(page);
  await shutterOf(page).hover();
  await page.mouse.down();
  await expect(page.getByTestId('camera-recording-badge')).toBeVisible();
  await page.mouse.up();
}

test('a photo is published as a scene, a recorded clip as a highlight, and a picked file as both', async ({
  createMember,
  openBrowser,
}) => {
  test.setTimeout(180_000);
  const page = await openBrowser(await createMember(livingIn('Boise')));
  const [band, drums, market] = [
    uniqueName('Corner band'),
    uniqueName('Drum solo'),
    uniqueName('Night market'),
  ];
  await openComposer(page);
  await takePicture(page);
  await describe(page, band, 'scene');
  await publish(page);
  await press(page, 'View scene');
  await expect(page.getByTestId('story-viewer')).toContainText(band);
  await page.getByTestId('story-close').click();

  await press(page, 'Create another');
  await holdShutter(page);
  await expectToPlay(page);
  await describe(page, drums, 'highlight');
  await publish(page);

  await press(page, 'Create another');
  await page.getByTestId('camera-composer-mode-scene').click();
  await pickFile(page, jpeg('market.jpg', await takePhoto()));
  await describe(page, market, 'both');
  await publish(page);
  await press(page, 'Done');
  await page.getByTestId('tab-pulse').click();
  await expectText(page, band);

  const other = await openBrowser(await createMember(livingIn('Boise')));
  await other.goto('/pulse/highlights');
  await expect(other.getByText(market)).toHaveCount(1);
  await expect(other.getByText(band)).toHaveCount(0);
  await other.getByText(drums).click();
  await expectToPlay(other);

  await page.goto('/pulse/highlights');
  await page.getByText(drums).click();
  await page.getByTestId('story-delete').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByText(drums)).toHaveCount(0);
  await other.goto('/pulse/highlights');
  await expectText(other, market);
  await expect(other.getByText(drums)).toHaveCount(0);
});

test('a photo and a video are published without the position where they were taken', async ({
  createMember,
  openBrowser,
}) => {
  const ana = await createMember(livingIn('Boise'));
  const page = await openBrowser(ana);
  await openComposer(page);
  await pickFile(page, jpeg('market.jpg', await takePhoto()));
  await publish(page);
  await press(page, 'Create another');
  const buffer = addPosition(await readFile('dev/sample-data/videos/city.mp4'));
  await pickFile(page, { name: 'street.mp4', mimeType: 'video/mp4', buffer });
  await publish(page);

  const { data: clips } = await ana.client
    .from('pulse_clips')
    .select('media_url, thumbnail_url')
    .eq('creator_id', ana.id)
    .order('created_at')
    .throwOnError();
  const [photo, video] = clips;
  expect(await describePhoto(photo?.media_url ?? '')).toMatchObject({ hasCameraData: false, height: 1440 });
  const published = await (await fetch(video?.media_url ?? '')).text();
  expect(published).toContain('moov');
  expect(published).not.toContain(VIDEO_POSITION);
  expect(await describePhoto(video?.thumbnail_url ?? '')).toMatchObject({ hasCameraData: false });
});

async function deleteNewScene(page: Page) {
  await press(page, 'View scene');
  await page.getByTestId('story-delete').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByTestId('create-success-screen')).toHaveCount(0);
}

test('if the network fails while a photo is being published, the retry stores it once, and no cancelled or deleted photo stays published', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  test.setTimeout(180_000);
  const ana = await createMember(livingIn('Boise'));
  const page = await openBrowser(ana);
  const uploads = '**/storage/v1/object/ugc-quarantine/**';
  const countClips = async () => {
    const own = ana.client.from('pulse_clips').select('id').eq('creator_id', ana.id);
    return (await own.neq('status', 'removed').throwOnError()).data.length;
  };

  await page.route(uploads, (route) => route.abort('connectionreset'));
  await openComposer(page);
  await takePicture(page);
  await page.getByTestId('story-publish').dblclick();
  await expect(page.getByTestId('story-publish-error')).toContainText('Failed · not published');
  expect(await countClips()).toBe(0);

  await page.unroute(uploads);
  await press(page, 'Retry upload');
  await expect(page.getByTestId('create-success-screen')).toContainText('is now visible in');
  expect(await countClips()).toBe(1);
  await deleteNewScene(page);

  const held = createGate();
  await page.route(uploads, (route) => held.promise.then(() => route.continue()));
  await openComposer(page);
  await takePicture(page);
  const upload = page.waitForRequest(uploads);
  await page.getByTestId('story-publish').click();
  await upload;
  await press(page, 'Cancel');
  await expect(page.getByTestId('story-publish')).toHaveText('Post Scene');
  held.resolve();
  await expect
    .poll(() =>
      backend.sql('select status from creator_media_assets where owner_id = $1 order by created_at', [
        ana.id,
      ]),
    )
    .toEqual([{ status: 'cancelled' }, { status: 'delete_requested' }, { status: 'cancelled' }]);
  expect(await countClips()).toBe(0);

  await page.getByTestId('story-composer-retake').click();
  await press(page, 'Keep editing');
  // Delete the photo before the server has checked it.
  await page.route('**/functions/v1/process-creator-media-assets', (route) => route.abort());
  await page.getByTestId('story-publish').click();
  await deleteNewScene(page);
});

test('a member’s capture is gone after another member has signed in', async ({
  createMember,
  openBrowser,
}) => {
  const page = await openBrowser(await createMember(livingIn('Boise')));
  await openComposer(page);
  await takePicture(page);
  await expect(page.getByTestId('story-media-composer')).toBeVisible();

  const otherTab = await page.context().newPage();
  await otherTab.goto('/profile');
  await switchAccount(otherTab, await createMember(livingIn('Boise')));
  await expect(page.getByTestId('story-media-composer')).toHaveCount(0);
});

test('a guest is told that an event has become public before their photo is posted there', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const [host, guest] = await Promise.all([createMember(), createMember(livingIn('Boise'))]);
  const event = await insertEvent(backend, { created_by: host.id, visibility: 'private' });
  await backend.sql(
    `insert into event_invites (event_id, inviter_id, invitee_id, is_from_host) values ($1, $2, $3, true)`,
    [event, host.id, guest.id],
  );
  const page = await openBrowser(guest);
  await page.goto(`/create/camera-composer?initialMode=scene&eventId=${event}`);
  await pickFile(page, jpeg('room.jpg', await takePhoto()));
  await expectText(page, 'Guests only');

  await host.client.from('watch_events').update({ visibility: 'public' }).eq('id', event).throwOnError();
  await page.getByTestId('story-publish').click();
  await expectText(page, 'The host has made this event public');
  await expect(page.getByText('Guests only')).toHaveCount(0);
  expect(await backend.sql('select from pulse_clips where event_id = $1', [event])).toEqual([]);
  await page.getByTestId('story-publish').click();
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
});

/** Browsers can play this file, even if its name has another extension. */
async function recordWebm(page: Page) {
  const bytes = await page.evaluate(async () => {
    const stream = await navigator.mediaDevices.getUserMedia({ video: true });
    const recorder = new MediaRecorder(stream, { mimeType: 'video/webm' });
    const recorded = new Promise<Blob>((resolve) => {
      recorder.addEventListener('dataavailable', ({ data }) => resolve(data));
    });
    recorder.start();
    setTimeout(() => recorder.stop(), 1000);
    return [...new Uint8Array(await (await recorded).arrayBuffer())];
  });
  return Buffer.from(bytes);
}

test('a file that the server refuses is shown as refused', async ({ createMember, openBrowser }) => {
  const page = await openBrowser(await createMember(livingIn('Boise')));
  await openComposer(page);
  await pickFile(page, { name: 'disguised.mp4', mimeType: 'video/mp4', buffer: await recordWebm(page) });
  await page.getByTestId('story-publish').click();
  await expectText(page, 'Not approved');
});

test('without a camera, the composer says so and still takes files, except those that can’t be posted', async ({
  createMember,
  openBrowser,
}, testInfo) => {
  const page = await openBrowser(await createMember(livingIn('Boise')));
  await page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('None', 'NotFoundError'));
  });
  await openComposer(page);
  await expectText(page, 'No camera found');
  await leaveAndReturn(page);
  await expectText(page, 'No camera found');

  await pickFile(page, jpeg('empty.jpg', Buffer.alloc(0)));
  await expectText(page, 'That file is empty. Capture again.');
  const video = testInfo.outputPath('long.mp4');
  await writeFile(video, Buffer.alloc(30 * 1024 * 1024));
  await pickFile(page, video);
  await expectText(page, 'Clips must be 25MB or smaller. Record a shorter clip.');
  await pickFile(page, jpeg('page.jpg', Buffer.from('<html></html>')));
  await expectText(page, 'This file can’t be opened. Choose another photo or video.');
  await expect(page.getByTestId('story-publish')).toBeDisabled();
  await page.getByTestId('story-composer-retake').click();
  await press(page, 'Discard');

  await pickFile(page, jpeg('market.jpg', await takePhoto()));
  await publish(page);
});
