import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expect, takeBackendDown, test } from './support/journey';
import { uniqueName } from './support/members';

test('guides are found by place, and their shared links open for everybody', async ({
  page,
  member,
  openBrowser,
}) => {
  expect(member.id).toBeTruthy();
  await page.goto('/curated-directory');
  await expect(page.getByTestId('curated-directory-area')).toBeVisible();
  await page.getByText('Brooklyn', { exact: true }).first().click();
  await page.getByTestId('curated-list-card').filter({ hasText: 'Brooklyn after work' }).click();
  await expect(page.getByRole('heading', { name: 'Brooklyn after work' })).toBeVisible();

  const guest = await openBrowser();
  await guest.goto(page.url());
  await expect(guest.getByRole('heading', { name: 'Brooklyn after work' })).toBeVisible();
  await expect(guest.getByTestId('event-preview-card').first()).toBeVisible();
  await guest.goto('/curated-list/00000000-0000-4000-8000-000000000000');
  await expect(guest.getByText('This list is not available.')).toBeVisible();
});

test('a member becomes a curator, fills a list by search and link, and publishes it', async ({
  page,
  backend,
  member,
}) => {
  const name = uniqueName(`Notes ${member.id.slice(0, 4)}`);
  const title = uniqueName('Porch Songs');
  const link = `https://venue.example/${encodeURIComponent(title)}`;
  await insertEvent(backend, { title, starts_at: hoursFromNow(30), source_url: link });

  await page.goto('/curator/create');
  await page.getByTestId('curator-create').click();
  await expect(page.getByText('Enter a name for your curator profile.').first()).toBeVisible();
  await page.getByTestId('curator-name').fill(name);
  await page.getByText('Music', { exact: true }).click();
  await page.getByTestId('curator-create').click();
  await expect(page).toHaveURL(/entity|curator-collections/);

  const { data } = await backend
    .service()
    .from('public_entities')
    .select('id')
    .eq('name', name)
    .single()
    .throwOnError();
  await page.goto(`/curated-list/create?curatorEntityId=${data.id}`);
  await page.getByTestId('curated-list-title').fill('Weekend picks');
  await page.getByTestId('curated-list-create').click();
  await expect(page.getByTestId('curated-list-editor')).toBeVisible();
  await page.getByTestId('curated-list-publish').click();
  await expect(
    page.getByText('Add an event or a place that people can still go to, then publish.'),
  ).toBeVisible();

  await page
    .getByRole('tab', { name: 'Links' })
    .or(page.getByRole('radio', { name: 'Links' }))
    .first()
    .click();
  await page.getByTestId('curated-links').fill(`${link}/?utm_source=mail`);
  await page.getByTestId('curated-links-check').click();
  await page.getByTestId('curated-add-bulkAdd').click();
  await expect(page.getByTestId('curated-listed-item')).toHaveCount(1);

  // What was typed outlasts an outage.
  const bringBack = await takeBackendDown(page, backend);
  await page.getByTestId('curated-list-title').fill('Weekend picks by ear');
  await page.getByTestId('curated-list-save').click();
  await expect(page.getByRole('alert').first()).toBeVisible({ timeout: 30_000 });
  await bringBack();
  await page.getByTestId('curated-list-save').click();
  await page.getByTestId('curated-list-publish').click();
  await expect(page.getByText('Everyone can find this list.', { exact: false })).toBeVisible();
});
