import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expect, takeBackendDown, test } from './support/journey';

test('the create tab sorts a member’s events, keeps them offline and leads to the studio', async ({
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
