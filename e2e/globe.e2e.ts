import type { Page } from '@playwright/test';

import { expectBriefly, press } from './support/entry';
import { expect, test } from './support/journey';
import { markers } from './support/map';

/** Long, because the test browser draws the globe without a graphics card. */
const FIRST_DRAW = { timeout: 40_000 };

const marker = (page: Page, map: string, name: RegExp) =>
  page.frameLocator(`[data-testid="${map}"]`).getByRole('button', { name });
const globeMarkers = (page: Page) => page.frameLocator('[data-testid="globe-page"]').locator('button.marker');

test('the globe leads through a country to the pins of a city, and doesn’t reload when its layer changes', async ({
  page,
  member: _,
}) => {
  test.slow();
  await page.goto('/scenes');
  await expect(marker(page, 'globe-page', /^Miami, \d+ events$/)).toBeVisible(FIRST_DRAW);
  const globe = page.frameLocator('[data-testid="globe-page"]').locator('html');
  await globe.evaluate((html) => html.setAttribute('data-first-load', 'yes'));

  await page.getByTestId('globe-layer-active').click();
  await expect(marker(page, 'globe-page', /^United States/)).toHaveCount(0);
  await expect(marker(page, 'globe-page', /^Miami/)).toBeVisible();
  await page.getByTestId('globe-layer-all').click();

  // Touch the countries, because the map must not take the second touch for a drag.
  await marker(page, 'globe-page', /^Canada/).tap();
  await expect(page.getByTestId('map-country-sheet')).toContainText('Toronto');
  await press(page, 'Close');
  await marker(page, 'globe-page', /^United States/).tap();
  await expect(page.getByTestId('map-country-sheet')).toContainText('Miami');
  await expect(globe).toHaveAttribute('data-first-load', 'yes');
  await page.getByTestId('map-country-explore').click();

  for (const coast of [/^Seattle/, /^New York/])
    await expect(marker(page, 'country-map', coast)).toBeInViewport({ ...FIRST_DRAW, ratio: 1 });
  await marker(page, 'country-map', /^Miami/).click();
  await expect(page.getByTestId('map-city-sheet')).toContainText("There's a lot happening around Miami");
  await page.getByTestId('map-city-explore').click();

  await expect(page.getByTestId('map-city-sheet')).toBeHidden();
  await expect(markers(page).first()).toBeAttached(FIRST_DRAW);
});

test('a shared link to the globe shows its cities, and an invalid link shows an explanation', async ({
  page,
  member: _,
}) => {
  test.slow();
  await page.goto('/scenes?cityKey=miami');
  await expect(page.getByTestId('map-city-sheet').getByRole('heading')).toHaveText('Miami', FIRST_DRAW);

  await page.goto('/u/maya/scenes?cities=Miami%7CToronto&cityKeys=miami%7Ctoronto');
  await expect(globeMarkers(page)).toHaveCount(2, FIRST_DRAW);
  await expect(marker(page, 'globe-page', /^Toronto/)).toBeVisible();
  await page.getByTestId('globe-status').getByRole('button', { name: 'Show all' }).click();
  await expect(marker(page, 'globe-page', /^Mexico,/)).toBeVisible();
  await expectBriefly(page, 'Location isn’t allowed', () => press(page, 'Center the map on me'));

  await page.goto('/scenes?cities=%3Cscript%3Ealert(1)%3C%2Fscript%3E&cityKeys=..%2F%7C%7C&mode=x');
  await expect(page.getByTestId('globe-status')).toContainText(
    'None of these cities is on the globe yet.',
    FIRST_DRAW,
  );
});

test('pressing a busy area opens the map with the venues of that area', async ({
  page,
  member: _,
  backend,
}) => {
  test.slow();
  await page.goto('/scenes?cityKey=miami');
  const sheet = page.getByTestId('map-city-sheet');
  await expect(sheet).toContainText('Popular now', FIRST_DRAW);
  await sheet.getByRole('button', { name: 'Show more' }).click();
  const area = sheet.getByRole('button', { name: / — / }).first();
  const [name] = (await area.innerText()).split(' — ');
  await area.click();

  async function venuesOfTheArea() {
    const ids = await markers(page).evaluateAll((all) => all.map((one) => one.dataset.id?.split(':')[1]));
    return backend.sql(
      'select from watch_places where id::text = any($1) and strpos(address_display, $2) > 0',
      [ids, name],
    );
  }
  await expect.poll(venuesOfTheArea, FIRST_DRAW).not.toHaveLength(0);
});
