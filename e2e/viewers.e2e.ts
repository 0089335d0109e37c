import type { Page } from '@playwright/test';

import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expectText, press } from './support/entry';
import { expect, test } from './support/journey';
import { standInForYoutube } from './support/youtubePlayer';

const playerOf = (page: Page, index: number) =>
  page.getByTestId(`reel-page-${index}`).frameLocator('iframe').locator('#player');

test('a rail opens the reel, which plays one video at a time and offers YouTube for a blocked one', async ({
  page,
  member: _,
  backend,
}) => {
  const youtube = await standInForYoutube(page);
  const eventId = await insertEvent(backend);
  const videoIds = ['opening-goa', 'second-goal', 'blocked-one', 'last-minute'];
  await backend
    .service()
    .from('video_moments')
    .insert(
      videoIds.map((videoId, index) => ({
        event_id: eventId,
        source_type: 'official_youtube',
        provider: 'youtube',
        external_id: videoId,
        thumbnail_url: youtube.thumbnailOf(videoId),
        title: `Matchday moment ${index + 1}`,
        rights_status: 'official_embed',
        moderation_status: 'approved',
        score: 10 - index,
        metadata: { is_embeddable: true, channel_title: 'Fan channel' },
      })),
    )
    .throwOnError();

  await page.goto(`/event/${eventId}`);
  await page.getByTestId('event-video-moments-section').getByText('Matchday moment 2').click();
  await expect(playerOf(page, 1)).toHaveText('playing silently');
  await expect(playerOf(page, 0)).not.toContainText('playing');
  await expect(page.getByTestId('reel-page-3')).toHaveCount(0);

  await press(page, 'Turn the sound on');
  await expect(playerOf(page, 1)).toHaveText('playing');
  await page.getByTestId('reel-page-1').getByRole('button', { name: 'Pause the video' }).click();
  await expect(playerOf(page, 1)).toHaveText('paused');

  await page.getByTestId('reel-page-0').scrollIntoViewIfNeeded();
  await expect(playerOf(page, 0)).toHaveText('playing');
  await expect(playerOf(page, 1)).toHaveText('paused');

  await page.getByTestId('reel-page-1').scrollIntoViewIfNeeded();
  await expect(playerOf(page, 1)).toHaveText('playing');
  await page.getByTestId('reel-page-2').scrollIntoViewIfNeeded();
  await expect(playerOf(page, 1)).toHaveText('paused');
  await expectText(page, 'This video can only be watched on YouTube.');
  const [opened] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByTestId('reel-page-2').getByRole('link', { name: 'Open on YouTube' }).click(),
  ]);
  await expect.poll(() => opened.url()).toBe(youtube.watchUrlOf('blocked-one'));
  await opened.close();

  await press(page, 'Close the highlights');
  await expect(page.getByTestId('event-video-moments-section')).toBeVisible();
});

test("an event's gallery plays the day's scenes under their author's name, and still opens older highlights", async ({
  page,
  member: _,
  backend,
  createMember,
}) => {
  const ana = await createMember({ profile: { display_name: 'Ana Reyes' } });
  const eventId = await insertEvent(backend);
  await backend.sql(
    `insert into pulse_clips
       (creator_id, event_id, media_url, caption, content_kind, status, moderation_status, metadata, created_at)
     select $1, $2, (select max(media_url) from pulse_clips where media_url ~ '^http.*jpg$'), caption, kind, 'active',
       'active', '{"media_type": "image"}'::jsonb, now() - age::interval
     from (values ('Encore', 'story', '1 hour'), ('Opening act', 'clip', '3 days')) shown (caption, kind, age)`,
    [ana.id, eventId],
  );

  await page.goto(`/event/${eventId}/comments`);
  await page.getByRole('tab', { name: 'Media' }).click();
  await press(page, 'Scene: Encore');
  await expect(page.getByTestId('story-viewer')).toContainText('Ana Reyes');
  await page.getByTestId('story-close').click();
  await press(page, 'Highlight: Opening act');
  await expectText(page, '2 / 2');
});

test('a member can scroll through photos and videos in the media viewer, even past a broken photo', async ({
  page,
  member: _,
  backend,
}) => {
  const [media] = await backend.sql<{ photo: string; video: string }>(
    `select max(media_url) filter (where media_url ~ '^http.*(jpg|jpeg|png|webp)$') as photo,
            max(media_url) filter (where media_url ~ '^http.*mp4$') as video from pulse_clips`,
  );
  const items = [
    { id: 'first', url: media?.video, type: 'pulse_clip' },
    { id: 'second', url: media?.video, type: 'video' },
    { id: 'broken', url: 'http://127.0.0.1:8999/gone.jpg', type: 'photo' },
    { id: 'photo', url: media?.photo, type: 'photo' },
  ];
  const isPaused = (id: string) =>
    page
      .getByTestId(`media-page-${id}`)
      .locator('video')
      .evaluate((video: HTMLVideoElement) => video.paused);
  const show = (id: string) => page.getByTestId(`media-page-${id}`).scrollIntoViewIfNeeded();

  await page.goto(`/modal/media-viewer?index=1&items=${encodeURIComponent(JSON.stringify(items))}`);
  await expectText(page, '2 / 4');
  await expect.poll(() => isPaused('second')).toBe(false);
  expect(await isPaused('first')).toBe(true);

  await show('first');
  await expectText(page, 'Pulse Clip');
  await expect.poll(() => isPaused('first')).toBe(false);
  await expect.poll(() => isPaused('second')).toBe(true);

  await show('second');
  await expectText(page, '2 / 4');
  await show('broken');
  await expectText(page, 'This photo could not be loaded.');
  await show('photo');
  await expectText(page, '4 / 4');
  await expect(page.getByTestId('media-page-photo').locator('img')).toBeInViewport();

  await page.keyboard.press('Escape');
  await expect(page.getByTestId('bottom-nav')).toBeVisible();
});
