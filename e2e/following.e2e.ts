import { randomUUID } from 'node:crypto';
import { setTimeout as delay } from 'node:timers/promises';

import type { Page } from '@playwright/test';

import type { BackendKit } from '@dev/backend/testing/backendKit';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { fill, press, switchAccount } from './support/entry';
import { expect, test } from './support/journey';
import { answerGoing, uniqueName } from './support/members';
import { tickUntilVisible, withClockStopped } from './support/stoppedClock';

const openView = (page: Page, view: string) => page.getByTestId(`home-view-${view}`).click();
const feedOf = (page: Page) => page.getByTestId('home-following-feed');

/** So far in the future that the event isn't on the city's first page, where it could disturb other tests. */
const farAheadInNewYork = () => ({
  city_key: 'nyc-new-jersey',
  starts_at: hoursFromNow(2000),
  lat: 40.72,
  lng: -73.99,
});

async function openFollowing(page: Page) {
  await page.goto('/');
  await openView(page, 'following');
  await expect(page.getByTestId('following-summary')).toBeVisible();
}

function follow(backend: BackendKit, memberId: string, type: string, key: string, name: string) {
  return backend.sql(
    'insert into user_follows (user_id, subject_type, subject_key, display_name) values ($1, $2, $3, $4)',
    [memberId, type, key, name],
  );
}

async function followVenue(backend: BackendKit, memberId: string, ...titles: string[]) {
  const name = uniqueName('Lantern');
  const place = { id: randomUUID(), name, city_key: 'nyc-new-jersey', lat: 40.72, lng: -73.99 };
  await backend.service().from('watch_places').insert(place).throwOnError();
  for (const title of titles)
    await insertEvent(backend, { ...farAheadInNewYork(), title, watch_place_id: place.id });
  await follow(backend, memberId, 'venue', place.id, name);
  return name;
}

test('a followed member’s RSVP is shown, leads to its event, and disappears after an account switch or an unfollow', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const name = uniqueName('Ana');
  const title = uniqueName('Vinyl Evening');
  const ana = await createMember({ profile: { display_name: name } });
  const eventId = await insertEvent(backend, { ...farAheadInNewYork(), title });
  await follow(backend, member.id, 'user', ana.id, name);

  const anasPage = await openBrowser(ana);
  await anasPage.goto(`/event/${eventId}`);
  await anasPage.getByTestId('event-rsvp-going').click();
  await expect
    .poll(() =>
      backend.sql('select from pulse_activity where actor_user_id = $1 and activity_type = $2', [
        ana.id,
        'rsvp',
      ]),
    )
    .toHaveLength(1);

  await openFollowing(page);
  const line = feedOf(page).getByText(`${name} is going to ${title}`);
  await line.click();
  await expect(page).toHaveURL(new RegExp(`/event/${eventId}`));
  await page.goBack();
  await line.getByText(name, { exact: true }).click();
  await expect(page).toHaveURL(new RegExp(`/user/${ana.id}`));
  await page.goBack();

  await switchAccount(page, await createMember());
  await openView(page, 'following');
  await expect(page.getByTestId('home-following-empty')).toBeVisible();
  await expect(line).toHaveCount(0);
  await switchAccount(page, member);
  await openView(page, 'following');
  await expect(line).toBeVisible();

  await page.getByTestId('tab-profile').click();
  await page.getByTestId('profile-following').click();
  await press(page, `Unfollow ${name}`);
  await expect
    .poll(() => backend.sql('select from user_follows where user_id = $1', [member.id]))
    .toEqual([]);
  await page.goBack();
  await page.getByTestId('tab-home').click();
  await expect(page.getByTestId('home-following-empty')).toBeVisible();
  await expect(line).toHaveCount(0);
});

test('a followed venue’s events can be filtered, the filters can be reset, and a saved event is also marked as saved on its page', async ({
  page,
  member,
  backend,
}) => {
  const venue = await followVenue(backend, member.id, 'Poetry Slam', 'Tango Social');

  await openFollowing(page);
  const cards = feedOf(page).getByRole('article').filter({ hasText: venue });
  await expect(cards).toHaveCount(2);

  await page.getByTestId('following-tab-teams').click();
  await expect(page.getByTestId('home-following-filters-hidden')).toContainText('2 events are hidden');
  await page.getByTestId('following-tab-venues').click();
  await expect(page.getByTestId('following-summary')).toHaveText('1 venue · 2 events');

  // Each view must keep its state while the other one is visible.
  await openView(page, 'events');
  await expect(page.getByTestId('home-events-feed')).toBeInViewport();
  await openView(page, 'following');
  await expect(page.getByTestId('following-tab-venues')).toHaveAttribute('aria-pressed', 'true');

  await page.getByTestId('home-search-toggle').click();
  await page.getByTestId('home-search-field').fill('tango');
  await page.getByTestId('search-close').click();
  await expect(cards).toHaveText([/Tango Social/]);
  await page.getByTestId('home-active-search-open').click();
  await page.getByTestId('home-search-field').fill('zzyzx');
  await page.getByTestId('search-close').click();
  await page.getByTestId('following-summary-action').click();
  await expect(cards).toHaveCount(2);
  await expect(page.getByTestId('following-tab-all')).toHaveAttribute('aria-pressed', 'true');

  const tango = cards.filter({ hasText: 'Tango Social' });
  await tango.getByRole('button', { name: 'Save event' }).click();
  await tango.getByText('Tango Social').click();
  await expect(page.getByTestId('event-save')).toHaveAttribute('aria-pressed', 'true');
  await page.getByTestId('event-save').click();
  await expect(page.getByTestId('event-save')).toHaveAttribute('aria-pressed', 'false');
  await page.goBack();
  await expect(tango.getByRole('button', { name: 'Save event' })).toBeVisible();

  await page.getByTestId('following-tab-venues').click();
  await page.getByTestId('following-events-action').click();
  await expect(page.getByTestId('following-venues-list').getByRole('article')).toHaveCount(2);
});

test('events wait a short time for the activity above them, so that they stay in place when it appears', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  const name = uniqueName('Ana');
  const ana = await createMember({ profile: { display_name: name } });
  await follow(backend, member.id, 'user', ana.id, name);
  await answerGoing(ana, await insertEvent(backend, farAheadInNewYork()));
  const venue = await followVenue(backend, member.id, 'Poetry Slam');
  await page.route('**/rest/v1/pulse_activity*', async (route) => {
    await delay(2000);
    await route.continue();
  });

  await openFollowing(page);
  const card = feedOf(page).getByRole('article').filter({ hasText: venue });
  const before = await card.boundingBox();
  await expect(feedOf(page).getByText(`${name} is going to`)).toBeVisible();
  expect(await card.boundingBox()).toEqual(before);

  // The app waits half a minute for an answer. The events must not wait that long.
  await page.route('**/rest/v1/pulse_activity*', () => undefined);
  await openFollowing(page);
  await expect(card).toBeVisible({ timeout: 25_000 });
});

test('a story plays, advances, accepts a comment and closes, and an expired one says so', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  const name = uniqueName('Ana');
  const ana = await createMember({ profile: { display_name: name } });
  await follow(backend, member.id, 'user', ana.id, name);
  const clips = await backend.sql<{ id: string }>(
    `insert into pulse_clips (creator_id, content_kind, media_url, caption, created_at, expires_at, metadata)
     select $1, 'story', (select media_url from pulse_clips order by created_at limit 1), 'Scene number ' || n,
       now() - interval '23 hours 50 minutes' - n * interval '1 minute', now(), '{"media_type": "image"}'
     from generate_series(1, 3) n returning id`,
    [ana.id],
  );

  await page.clock.install();
  await openFollowing(page);
  const bubble = page.getByRole('button', { name: `Open scene from ${name}`, exact: true });
  const viewer = page.getByTestId('story-viewer');
  await expect(bubble).toBeVisible();

  // Slides advance by themselves. So the clock may run only while the story is paused or closed.
  await withClockStopped(page, async () => {
    await bubble.click();
    await tickUntilVisible(page, viewer.getByText('Scene number 1'));
    await tickUntilVisible(page, viewer.getByText('Scene number 2'));
    await press(page, 'Pause');
    await expect(viewer.getByRole('button', { name: 'Play', exact: true })).toBeVisible();
  });

  await page.getByTestId('story-comments').click();
  await fill(page, 'Add a comment…', 'What a view');
  await press(page, 'Send');
  await expect
    .poll(() => backend.sql('select body from content_comments where user_id = $1', [member.id]))
    .toEqual([{ body: 'What a view' }]);
  await page.getByTestId('story-comments-sheet-close').click();
  await expect(page.getByTestId('story-comments-sheet-close')).toHaveCount(0);

  await withClockStopped(page, async () => {
    await press(page, 'Next scene');
    await expect(viewer).toContainText('Scene number 3');
    await page.getByTestId('story-close').click();
  });
  await expect(viewer).toHaveCount(0);

  await page.clock.setFixedTime(hoursFromNow(0.25));
  await bubble.click();
  await expect(page.getByText('This scene has expired')).toBeVisible();

  await page.goto(`/scene/${clips[0]?.id}`);
  await expect(page.getByText('This scene is no longer available')).toBeVisible();
});
