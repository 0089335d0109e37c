import type { Route } from '@playwright/test';

import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expect, takeBackendDown, test } from './support/journey';
import { livingIn, uniqueName } from './support/members';

test('the create tab groups a member’s events, still shows them offline, and leads to the studio', async ({
  page,
  backend,
  member,
}) => {
  const own = { created_by: member.id };
  await Promise.all([
    insertEvent(backend, { ...own, title: 'Vinyl Swap' }),
    insertEvent(backend, { ...own, title: 'Half an Idea', status: 'draft' }),
    insertEvent(backend, { ...own, title: 'Kite Day', status: 'cancelled' }),
    insertEvent(backend, {
      ...own,
      title: 'Waiting Room',
      status: 'pending_review',
      review_status: 'needs_review',
    }),
    insertEvent(backend, { title: 'Somebody else’s' }),
  ]);
  const cards = page.getByTestId(/^create-manage-event-/);

  await page.goto('/');
  await page.getByTestId('tab-create').click();
  await expect(page.getByTestId('create-tab-upcoming')).toHaveText(/2$/);
  await expect(cards).toHaveCount(2);
  await expect(cards.filter({ hasText: 'Waiting Room' })).toContainText('review');
  await page.getByTestId('create-tab-drafts').click();
  await expect(cards).toHaveText([/Half an Idea/]);
  await page.getByTestId('create-tab-past').click();
  await expect(cards).toHaveText([/Kite Day/]);

  const bringBack = await takeBackendDown(page, backend);
  await page.reload();
  await expect(page.getByText('They may have changed')).toBeVisible({ timeout: 30_000 });
  await expect(cards).toHaveCount(2);
  await bringBack();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('They may have changed')).toBeHidden();

  await cards.filter({ hasText: 'Vinyl Swap' }).click();
  await expect(page).toHaveURL(/\/create\/event-studio\//);
  await page.goBack();
  await page.getByTestId('create-tab-studio-action').click();
  await expect(page).toHaveURL(/\/create\/manage/);
  await page.goBack();
  await page.getByTestId('create-action-story_clip').click();
  await expect(page).toHaveURL(/\/create\/camera-composer\?initialMode=scene&sourceSurface=create_tab/);
});

test('a concert is listed under Music after it is approved, but not while a change to it awaits review', async ({
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  await insertEvent(backend, { title: 'Bake Sale', event_category: 'food', city_key: 'albuquerque' });
  const title = uniqueName('Cello by the River');
  const event = {
    title,
    starts_at: hoursFromNow(20),
    city_key: 'albuquerque',
    event_category: 'local_event',
    source_payload: { category: 'music' },
  };
  const { data: id } = await member.client.rpc('publish_my_event', { p_event: event }).throwOnError();
  const approve = () => backend.sql("update watch_events set review_status = 'approved' where id = $1", [id]);
  /** Uses a new member each time, so that the device has no cached feed. */
  async function expectUnderMusic(count: 0 | 1) {
    const page = await openBrowser(await createMember(livingIn('Albuquerque')));
    await page.goto('/');
    const feed = page.getByTestId('home-events-feed');
    await expect(feed).toContainText('Bake Sale');
    await page.getByTestId('home-event-category-music').click();
    await expect(feed).not.toContainText('Bake Sale');
    await expect(feed.getByRole('article', { name: title })).toHaveCount(count);
  }

  await expectUnderMusic(0);
  await approve();
  await expectUnderMusic(1);
  await member.client
    .from('watch_events')
    .update({ title: `${title}, and a raffle` })
    .eq('id', id)
    .throwOnError();
  await expectUnderMusic(0);
});

test('the settings still show an event that could not be deleted', async ({ page, backend, member }) => {
  const id = await insertEvent(backend, { created_by: member.id, title: 'Kite Day' });
  await page.goto(`/create/settings/${id}`);
  const remove = async () => {
    await page.getByTestId('create-settings-delete').click();
    await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  };

  const refuse = (route: Route) => (route.request().method() === 'PATCH' ? route.abort() : route.fallback());
  await page.route('**/rest/v1/watch_events*', refuse);
  await remove();
  await expect(page.getByText('Not confirmed')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByTestId('create-settings')).toContainText('Kite Day');

  await page.unroute('**/rest/v1/watch_events*', refuse);
  await remove();
  await expect(page).toHaveURL(/\/create\/manage/);
});

test('an event with RSVPs can’t be made public, and its host makes a copy instead', async ({
  page,
  backend,
  member,
  createMember,
}) => {
  const id = await insertEvent(backend, {
    created_by: member.id,
    title: 'Quiet Dinner',
    visibility: 'private',
  });
  const guest = await createMember();
  await backend.sql(`insert into event_rsvps (event_id, user_id, status) values ($1, $2, 'going')`, [
    id,
    guest.id,
  ]);
  await page.goto(`/create/settings/${id}`);
  await page.getByTestId('setting-radio-public').click();
  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText('for the guests only');
  await dialog.getByRole('button', { name: 'Duplicate' }).click();
  await expect(page.getByText('Copied as a draft')).toBeVisible();
  await expect(page.getByTestId('setting-radio-private')).toBeChecked();
  expect(
    await backend.sql(`select visibility, status from watch_events where created_by = $1 order by status`, [
      member.id,
    ]),
  ).toEqual([
    { visibility: 'private', status: 'draft' },
    { visibility: 'private', status: 'published' },
  ]);
});
