import { randomUUID } from 'node:crypto';

import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expectText, fill, press, pressQuickly, switchAccount } from './support/entry';
import { createGate } from './support/gate';
import { cutLiveFeeds, expect, takeBackendDown, test } from './support/journey';
import { answerGoing, livingIn, storeSession } from './support/members';

// Most tests use a city of their own without sample events, so that they know everything that Pulse can show.

function addEvent(backend: BackendKit, city: string, title: string, startsInHours: number) {
  return insertEvent(backend, {
    title,
    city_key: city.toLowerCase(),
    venue_name: `${title} Hall`,
    starts_at: hoursFromNow(startsInHours),
    ends_at: hoursFromNow(startsInHours + 3),
  });
}

async function addPost(backend: BackendKit, author: Member, city: string, status = 'active') {
  const post = {
    id: randomUUID(),
    creator_id: author.id,
    content_text: 'Who is out tonight?',
    city_key: city.toLowerCase(),
    status,
  };
  await backend.service().from('pulse_posts').insert(post).throwOnError();
  return post.id;
}

async function chooseFilter(page: Page, tab: string) {
  await press(page, 'All filters');
  await page.getByTestId(`pulse-filter-option-${tab}`).click();
  await expect(page.getByTestId(`pulse-filter-${tab}`)).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByTestId('pulse-filter-sheet')).toBeHidden();
  await expect(page.getByTestId(`pulse-filter-${tab}`)).toBeInViewport({ ratio: 0.9 });
}

async function chooseCity(page: Page, city: string) {
  await page.getByTestId('tab-home').click();
  await page.getByTestId('home-city').click();
  await page.getByPlaceholder('Search cities').fill(city);
  await page.getByTestId(`home-city-${city.toLowerCase()}`).click();
}

async function refresh(page: Page) {
  const screen = page.getByTestId('pulse-screen');
  const button = screen.getByTestId('refresh-control');
  await expect(async () => {
    await screen.hover();
    await page.mouse.wheel(0, -2000);
    await expect(button).toBeInViewport({ timeout: 500 });
  }).toPass();
  await button.click();
}

test('Pulse shows events and posts in their sections, has a working filter for each topic, and opens an event', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const city = 'Orlando';
  await addEvent(backend, city, 'Brass Parade', -1);
  await addEvent(backend, city, 'Vinyl Hour', 1);
  const later = await addEvent(backend, city, 'Porch Songs', 72);
  const member = await createMember(livingIn(city));
  await addPost(backend, member, city);
  const page = await openBrowser(member);

  const { promise: held, resolve: release } = createGate();
  await page.route(/get_events_for_city|pulse_posts/, (route) => held.then(() => route.continue()));
  await page.goto('/pulse');
  await expect(page.getByTestId('pulse-loading')).toBeVisible();
  release();

  await expect(page.getByTestId('pulse-live-around-strip')).toContainText(/Brass Parade.*Happening now/s);
  await expect(page.getByTestId('pulse-starting-soon')).toContainText(/Vinyl Hour.*starts \d/s);
  await expect(page.getByTestId('pulse-upcoming')).toContainText('Porch Songs');
  await expect(page.getByRole('article')).toContainText('Who is out tonight?');

  for (const tab of ['world_cup', 'sports', 'music', 'nightlife', 'following', 'nearby', 'live_now'])
    await chooseFilter(page, tab);
  await expect(page.getByTestId('pulse-empty-panel')).toContainText('No public broadcasts right now');
  await chooseFilter(page, 'trending');
  await expect(page.getByTestId('pulse-empty-panel')).toContainText('Nothing is trending yet');

  for (const fan of await Promise.all([createMember(), createMember(), createMember()]))
    await answerGoing(fan, later);
  await refresh(page);
  await page
    .getByTestId('pulse-rising')
    .getByRole('button', { name: /Porch Songs.*3 going/ })
    .click();
  await expect(page).toHaveURL(new RegExp(`/event/${later}`));
});

test('offline, Pulse keeps showing the city’s content with a notice, but not after a switch to another city', async ({
  backend,
  page,
  member: _,
}) => {
  const cards = page.getByTestId(/^pulse-ahora-card-/);
  const notice = page.getByTestId('pulse-stale-notice');
  await cutLiveFeeds(page);
  await page.goto('/pulse');
  await expect(cards.first()).toBeVisible();

  const bringBack = await takeBackendDown(page, backend);
  await refresh(page);
  await expect(notice).toBeVisible();
  await expect(cards.first()).toBeVisible();
  // Wait until the refresh has ended. Otherwise, it could succeed and remove the notice before "Retry" is pressed.
  await expect(page.getByTestId('pulse-screen').getByTestId('refresh-control')).not.toBeInViewport();
  await bringBack();
  await notice.getByRole('button', { name: 'Retry' }).click();
  await expect(notice).toBeHidden();

  await takeBackendDown(page, backend);
  await chooseCity(page, 'Toronto');
  await page.getByTestId('tab-pulse').click();
  await expect(page.getByTestId('pulse-error')).toBeVisible();
  await expect(cards).toHaveCount(0);
  await expect(page.getByTestId('pulse-feed').getByRole('article')).toHaveCount(0);
});

test('after a jump to the end of Pulse, the cards that appear there stay in view, and another city opens at its top', async ({
  page,
  member: _,
}) => {
  const feed = page.getByTestId('pulse-feed');
  await page.goto('/pulse');
  await expect(feed.getByRole('heading', { name: 'Curated lists' })).toBeAttached();
  const end = await feed.evaluate((list) => {
    list.scrollTop = list.scrollHeight;
    return list.scrollTop;
  });
  await expect(feed.getByRole('article').nth(8)).toBeAttached();
  expect(await feed.evaluate((list) => list.scrollTop)).toBe(end);

  await chooseCity(page, 'Toronto');
  await page.getByTestId('tab-pulse').click();
  await expect(page.getByTestId('pulse-filter-nearby')).toBeInViewport();
});

test("friends' RSVPs to an event appear as one line, until the account is switched or the friends are unfollowed", async ({
  backend,
  createMember,
  page,
}) => {
  const city = 'Portland';
  const eventId = await addEvent(backend, city, 'Lantern Walk', 30);
  const friend = (name: string) => createMember({ profile: { display_name: name } });
  const [viewer, ines, omar, stayer] = await Promise.all([
    createMember(livingIn(city)),
    friend('Ines Park'),
    friend('Omar Reed'),
    friend('Tess Home'),
  ]);
  const follows = [ines, omar, stayer].map(({ id }) => ({
    user_id: viewer.id,
    subject_type: 'user',
    subject_key: id,
  }));
  await backend.service().from('user_follows').insert(follows).throwOnError();
  await answerGoing(ines, eventId);
  await storeSession(page, backend, viewer);

  const people = page.getByTestId('pulse-following-activity');
  await page.goto('/pulse');
  await expect(people).toContainText(/Ines Park.*Going to Lantern Walk/s);
  await answerGoing(omar, eventId);
  await refresh(page);
  await expect(people).toContainText('Omar Reed + 1 other');
  await page.getByTestId('pulse-filter-following').click();
  await press(page, 'Omar Reed + 1 other are going. Lantern Walk');
  await expect(page).toHaveURL(new RegExp(`/event/${eventId}`));

  await page.goBack();
  await switchAccount(page, await createMember(livingIn(city)));
  await page.getByTestId('tab-pulse').click();
  await expect(page.getByTestId('pulse-rsvp-activity')).toBeVisible();
  await expect(people).toBeHidden();
  await switchAccount(page, viewer);
  await page.getByTestId('tab-pulse').click();
  await expect(people).toContainText('Omar Reed + 1 other');

  // Keep one follow. The app doesn't trust an empty list from the backend, and would keep its stored list instead.
  await viewer.client.from('user_follows').delete().in('subject_key', [ines.id, omar.id]).throwOnError();
  await page.goto('/pulse');
  await expect(page.getByTestId('pulse-rsvp-activity')).toBeVisible();
  await expect(people).toBeHidden();
});

test('a post’s card and its page show the same likes and reposts after rapid presses, and a new comment is counted', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const city = 'Rome';
  const [author, reader] = await Promise.all([createMember(), createMember(livingIn(city))]);
  const postId = await addPost(backend, author, city);
  const hiddenId = await addPost(backend, author, city, 'hidden');
  await author.client
    .from('content_likes')
    .insert({ user_id: author.id, content_type: 'pulse_post', content_id: postId })
    .throwOnError();
  const readCounts = () =>
    backend.sql('select like_count, repost_count, comment_count from pulse_posts where id = $1', [postId]);
  const page = await openBrowser(reader);
  const card = page.getByTestId(`pulse-post-${postId}`);
  const detail = page.getByTestId('pulse-post-detail');

  await page.goto('/pulse');
  await pressQuickly(card.getByTestId('pulse-like-button'), 5);
  await pressQuickly(card.getByTestId('pulse-repost-button'), 4);
  await expect.poll(readCounts).toEqual([{ like_count: 2, repost_count: 0, comment_count: 0 }]);
  await expect(card.getByRole('button', { name: 'Unlike' })).toContainText('2');
  await card.getByRole('button', { name: 'Open post' }).click();
  await expect(detail.getByRole('button', { name: 'Unlike' })).toContainText('2');
  await pressQuickly(detail.getByTestId('pulse-repost-button'), 3);
  await page.goBack();
  await expect(card.getByRole('button', { name: 'Remove repost' })).toContainText('1');

  // Stay on the same page, because a page load would cancel requests that haven't been sent yet.
  await card.getByRole('button', { name: 'Open post' }).click();
  await fill(page, 'Add a comment', 'Count me in');
  await press(page, /^Send/);
  await expectText(page, 'Count me in');
  await expect.poll(readCounts).toEqual([{ like_count: 2, repost_count: 1, comment_count: 1 }]);
  await page.goto(`/pulse/post/${postId}`);
  await expect(detail.getByRole('button', { name: 'Unlike' })).toContainText('2');
  await expect(detail.getByRole('button', { name: 'Remove repost' })).toContainText('1');

  await page.goto(`/pulse/post/${hiddenId}`);
  await expectText(page, 'This post isn’t available');
});

test('a moderator takes down a post that others can only report', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const [author, reader, moderator] = await Promise.all([createMember(), createMember(), createMember()]);
  await backend.sql(`update profiles set role = 'moderator' where id = $1`, [moderator.id]);
  const postId = await addPost(backend, author, 'Madrid');
  const reading = await openBrowser(reader);
  await reading.goto(`/pulse/post/${postId}`);
  await press(reading, 'Report post');
  await expectText(reading, 'Why are you reporting this post?');
  await expect(reading.getByText('Remove for everyone')).toHaveCount(0);

  const page = await openBrowser(moderator);
  // The menu is built when it opens. So it has the moderator's button only if the role is already loaded.
  const roleRead = page.waitForResponse('**/profiles?select=role&*');
  await page.goto(`/pulse/post/${postId}`);
  await (await roleRead).finished();
  await press(page, 'Report post');
  await press(page, 'Remove for everyone');
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect
    .poll(() => backend.sql('select status from pulse_posts where id = $1', [postId]))
    .toEqual([{ status: 'removed' }]);
  await expect(page.getByTestId('pulse-post-detail')).toHaveCount(0);

  await reading.reload();
  await expectText(reading, 'This post isn’t available');
});

test('a broadcast opens from its bubble, and a city’s video is not listed twice if the chosen filter finds nothing else', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const city = 'Berlin';
  const place = { city_key: city.toLowerCase() };
  const [viewer, host] = await Promise.all([
    createMember(livingIn(city)),
    createMember({ profile: { display_name: 'Ines Park' } }),
  ]);
  const [{ media_url: picture } = { media_url: '' }] = await backend.sql<{ media_url: string }>(
    'select media_url from pulse_clips order by created_at limit 1',
  );
  const session = {
    ...place,
    id: randomUUID(),
    created_by: host.id,
    title: 'Rooftop set',
    started_at: hoursFromNow(-0.1),
    last_heartbeat_at: hoursFromNow(-0.05),
  };
  const videoTitle = `Crowd reaction ${session.id.slice(0, 8)}`;
  const service = backend.service();
  await service.from('pulse_live_sessions').insert(session).throwOnError();
  await service
    .from('video_moments')
    .insert({
      ...place,
      created_by: host.id,
      source_type: 'user_clip',
      provider: 'oravine',
      title: videoTitle,
      thumbnail_url: picture,
      playback_url: picture,
      rights_status: 'user_generated',
      moderation_status: 'approved',
    })
    .throwOnError();
  const page = await openBrowser(viewer);
  const bubble = page.getByTestId(`pulse-stories-rail-item-${session.id}`);

  await page.goto('/pulse');
  await chooseFilter(page, 'sports');
  await expect(page.getByTestId('pulse-empty-panel')).toBeVisible();
  await expect(page.getByRole('button', { name: videoTitle })).toHaveCount(1);

  await chooseFilter(page, 'live_now');
  await bubble.click();
  await expect(page.getByTestId('live-state-waiting')).toBeVisible();
});

test('a video whose player could not be loaded plays at the next press', async ({
  page,
  member,
  backend,
}) => {
  const postId = await addPost(backend, member, 'Lisbon');
  await backend.sql(
    `update pulse_posts set media_urls = array(
       select media_url from pulse_clips where media_url ~ '^http.*mp4$' order by created_at limit 1
     ) where id = $1`,
    [postId],
  );
  await page.goto(`/pulse/post/${postId}`);
  const post = page.getByTestId('pulse-post-detail');
  const play = post.getByRole('button', { name: 'Play video' });
  await page.route('**/LoopingVideo-*.js', (route) => route.abort());
  const failed = page.waitForEvent('requestfailed');
  await play.click();
  await failed;
  await expect(play).toBeVisible();

  await page.unroute('**/LoopingVideo-*.js');
  await play.click();
  await expect(post.locator('video')).toBeVisible();
});
