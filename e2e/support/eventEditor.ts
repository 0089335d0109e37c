import { expect, type Page } from '@playwright/test';

import { fill, press } from './entry';

/** Loading a page starts the whole app, which takes long on a slow machine. */
export const COLD_LOAD = { timeout: 45_000 };

export async function startEvent(page: Page) {
  await page.goto('/create');
  await page.getByTestId('create-action-create_event').click(COLD_LOAD);
  await expect(page.getByTestId('event-canvas')).toBeVisible();
}

export async function chooseVenue(page: Page, search: string, name: string) {
  await page.getByTestId('event-canvas-where').click();
  await page.getByTestId('event-where-search').fill(search);
  await page.getByRole('button', { name }).first().click();
  await expect(page.getByTestId('event-where-name')).toHaveValue(name);
  await page.getByTestId('event-where-done').click();
}

export async function chooseEvening(page: Page) {
  await page.getByTestId('event-canvas-when').click();
  await press(page, 'Next month');
  await page.getByTestId(/^day-.*-15$/).click();
  await page.getByTestId('event-when-type').click();
  await fill(page, 'Starts', '19:00');
  await fill(page, 'Ends', '23:30');
  await page.getByTestId('event-when-done').click();
}

export async function confirm(page: Page) {
  await page.getByTestId('event-canvas-publish').click();
  await page.getByTestId('event-canvas-confirm-publish').click();
}
