import { expect, type Page } from '@playwright/test';

export const cityMap = (page: Page) => page.frameLocator('[data-testid="city-map"]');
export const markers = (page: Page) => cityMap(page).locator('.marker');
export const marker = (page: Page, name: string) => cityMap(page).getByRole('button', { name, exact: true });

export async function openMapTab(page: Page) {
  await page.goto('/');
  await page.getByTestId('home-view-map').click();
}

export async function openCityMap(page: Page) {
  await openMapTab(page);
  await expect(markers(page).first()).toBeAttached();
}

/** For a venue, this presses the button beside its row, because the row itself opens the venue's page. */
export async function searchMap(page: Page, text: string, result = text) {
  await page.getByTestId('home-search-toggle').click();
  await page.getByTestId('home-search-field').fill(text);
  const found = page.getByTestId('search-results');
  await found
    .getByRole('button', { name: new RegExp(`^Show .*${result} on the map$`) })
    .or(found.getByTestId('search-result-mapbox_place').filter({ hasText: result }))
    .first()
    .click();
}

export async function chooseMapFilter(page: Page, section: string, option: string) {
  await page.getByTestId('home-filter-button').click();
  await page.getByTestId(`filter-sheet-chip-${section}-${option}`).click();
  await page.getByTestId('filter-sheet-apply').click();
}
