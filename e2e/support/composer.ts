import { expect, type Page } from '@playwright/test';

export const openComposer = (page: Page, mode = 'scene') =>
  page.goto(`/create/camera-composer?initialMode=${mode}&sourceSurface=following_scenes`);

export const jpeg = (name: string, content: Uint8Array) => ({
  name,
  mimeType: 'image/jpeg',
  buffer: Buffer.from(content),
});

export async function pickFile(
  page: Page,
  file: string | { name: string; mimeType: string; buffer: Buffer },
) {
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('camera-composer-gallery').click();
  await (await chooser).setFiles(file);
}

export async function describe(
  page: Page,
  caption: string,
  destination: 'scene' | 'highlight' | 'both' = 'highlight',
) {
  await page.getByTestId('story-share-summary').click();
  await page.getByTestId('story-caption-input').fill(caption);
  await page.getByTestId(`story-destination-${destination}`).click();
  await page.getByTestId('story-share-sheet-close').click();
}

export async function publish(page: Page) {
  await page.getByTestId('story-publish').click();
  await expect(page.getByTestId('create-success-screen')).toContainText('is now visible in');
}
