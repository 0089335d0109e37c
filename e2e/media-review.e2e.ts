import type { Page } from '@playwright/test';

import { createBackendKit } from '@dev/backend/testing/backendKit';
import { spawnBackend } from '@dev/backend/testing/spawnBackend';
import { localSettings } from '@dev/localSettings';
import { takePhoto } from '@dev/testing/fixtures/photos';

import { describe, jpeg, openComposer, pickFile } from './support/composer';
import { expectText, press } from './support/entry';
import { test as journey, expect, overrideSettings } from './support/journey';
import { livingIn } from './support/members';

/** Uses its own backend, because the shared one publishes uploads without a review. */
const test = journey.extend({
  backend: [
    // oxlint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from this pattern
    async ({}, provide) => {
      const { stop, ...address } = await spawnBackend({
        appOrigins: [process.env.ORAVINE_E2E_APP_URL ?? ''],
        functionEnv: { AUTO_APPROVE_UPLOADS: 'false' },
      });
      const backend = createBackendKit(() => address);
      await provide(backend);
      await backend.close();
      await stop();
    },
    { scope: 'worker', timeout: 120_000 },
  ],
});

async function submit(page: Page, caption: string) {
  await pickFile(page, jpeg('photo.jpg', await takePhoto()));
  await describe(page, caption);
  await page.getByTestId('story-publish').click();
  await expect(page.getByTestId('create-success-screen')).toContainText('Your highlight is in review');
}

test('a clip is visible only to its author until staff approve it, and a refused clip says so', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const [anasPage, bensPage, staffPage] = [
    await openBrowser(await createMember(livingIn('Boise'))),
    await openBrowser(await createMember(livingIn('Boise'))),
    await openBrowser(),
  ];
  for (const page of [anasPage, bensPage]) await overrideSettings(page, localSettings(backend.address));

  await openComposer(anasPage);
  await submit(anasPage, 'Night market');
  await press(anasPage, 'Create another');
  await submit(anasPage, 'Back alley');
  await bensPage.goto('/pulse/highlights');
  await expectText(bensPage, 'No highlights yet');

  const decide = (caption: string, decision: string) =>
    staffPage
      .getByRole('article')
      .filter({ hasText: caption })
      .getByRole('button', { name: decision })
      .click();
  await staffPage.goto(backend.address.reviewUrl);
  await decide('Night market', 'Approve');
  await decide('Back alley', 'Refuse');
  await expectText(staffPage, 'Nothing waits for a decision.');
  await backend.runJob('process-creator-media');

  await expectText(anasPage, 'Not approved');
  await bensPage.reload();
  await expectText(bensPage, 'Night market');
  await expect(bensPage.getByText('Back alley')).toHaveCount(0);
});
