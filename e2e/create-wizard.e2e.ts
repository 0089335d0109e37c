import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expect, test } from './support/journey';

const PHOTO = 'assets/images/welcome-crowd-background.jpg';

test('a member asks to promote an event of theirs, and learns what is missing first', async ({
  page,
  backend,
  member,
}) => {
  const id = await insertEvent(backend, { created_by: member.id, title: 'Vinyl Swap', status: 'published' });

  await page.goto('/create/manage');
  await page.getByTestId(/^manage-event-more-/).click();
  await page.getByText('Request promotion').click();
  await expect(page.getByTestId(`create-promote-item-${id}`)).toBeChecked();
  await page.getByTestId('create-promote-submit').click();
  await expect(page.getByText('Choose an audience.')).toBeVisible();
  await page.getByTestId('create-promote-audience-nearby').click();
  await page.getByTestId('create-promote-submit').dblclick();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL(/\/create\/manage/);
  expect(await backend.sql('select content_id from private.promotion_requests')).toEqual([
    { content_id: id },
  ]);
});

test('an update with a photo and a place is posted once, however often its button is pressed', async ({
  page,
  backend,
  member,
}) => {
  await page.goto('/');
  await page.getByTestId('tab-create').click();
  await page.getByTestId('create-action-post_update').click();
  await page.getByTestId('post-update-publish').click();
  await expect(page.getByText('Add text for your update.')).toBeVisible();
  await page.getByTestId('post-update-text').fill('Free tacos until nine');

  const choosing = page.waitForEvent('filechooser');
  await page.getByTestId('create-draft-media-library').click();
  await (await choosing).setFiles(PHOTO);
  await expect(page.getByTestId('create-draft-media')).toBeVisible();
  await page.getByTestId('post-update-context-place').click();
  await page
    .getByTestId(/^create-place-[0-9a-f]{8}-/)
    .first()
    .click();
  await expect(page.getByTestId('create-place-selected')).toBeVisible();

  await page.getByTestId('post-update-publish').dblclick();
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  const posts = await backend.sql(
    `select content_text, place_id is not null as placed, creator_media_asset_id is not null as pictured
     from pulse_posts where creator_id = $1`,
    [member.id],
  );
  expect(posts).toEqual([{ content_text: 'Free tacos until nine', placed: true, pictured: true }]);
});
