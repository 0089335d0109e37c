import type { Page } from '@playwright/test';

import type { BackendKit } from '@dev/backend/testing/backendKit';

import { expectBriefly, expectText, press } from './support/entry';
import { createGate } from './support/gate';
import { cutLiveFeeds, expect, overrideSettings, takeBackendDown, test } from './support/journey';
import { chooseMapFilter, cityMap, marker, markers, openCityMap, openMapTab, searchMap } from './support/map';
import { openStalledServer } from './support/stalledServer';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const drawnIds = (page: Page) => markers(page).evaluateAll((all) => all.map((one) => one.dataset.id ?? ''));

/** Adds a venue far from the sample pins, so that it appears only if the map loads its area. */
async function addVenue(backend: BackendKit, name: string, lat: number, lng: number) {
  await backend.sql(
    `insert into watch_places (name, city_key, city_name, lat, lng, venue_type, verification, verification_level)
     values ($1, 'nyc-new-jersey', 'New York', $2, $3, 'bar', 'venue_verified', 2)`,
    [name, lat, lng],
  );
}

test('the filters for lens, content, area and radius change which pins are drawn, and the page never reloads', async ({
  page,
  member: _,
}) => {
  await openCityMap(page);
  const count = page.getByTestId('map-pin-count');
  await cityMap(page)
    .locator('body')
    .evaluate((body) => body.classList.add('first-load'));

  await page.getByTestId('map-filter-pill-friends').click();
  await expect(markers(page)).toHaveCount(0);
  await page.getByTestId('map-show-all').click();
  await expect(count).toBeVisible();

  await chooseMapFilter(page, 'map-content', 'venues');
  await expect.poll(async () => (await drawnIds(page)).every((id) => !id.startsWith('event:'))).toBe(true);
  await press(page, 'Remove Venues');
  await expect.poll(async () => (await drawnIds(page)).some((id) => id.startsWith('event:'))).toBe(true);

  const before = await drawnIds(page);
  await chooseMapFilter(page, 'radius', 'walking');
  await expect.poll(async () => (await drawnIds(page)).length).toBeLessThan(before.length);
  await press(page, 'Remove Walking distance');

  await chooseMapFilter(page, 'areas', 'jersey-city');
  // `before` may already contain pins of Jersey City, because the first view also shows the other side of the river.
  const keptIds = async () => (await drawnIds(page)).filter((id) => before.includes(id));
  await expect.poll(async () => (await keptIds()).length).toBeLessThan(before.length / 4);
  await press(page, 'Remove Jersey City');

  await page.setViewportSize({ width: 740, height: 360 });
  await expect(page.getByRole('button', { name: 'Zoom in' })).toBeInViewport({ ratio: 1 });
  await press(page, 'Zoom out');
  await expect.poll(async () => (await drawnIds(page))[0]).toMatch(/^area_/);
  await expect(cityMap(page).locator('body')).toHaveClass('first-load');
});

test('after a switch to another city, late pins of the previous city don’t appear', async ({
  page,
  member: _,
  backend,
}) => {
  await openCityMap(page);
  const late = createGate();
  await page.route('**/rpc/*map_entities*', (route) => late.promise.then(() => route.continue()));
  await Promise.all([page.waitForRequest('**/rpc/*map_entities*'), press(page, 'Zoom in')]);

  await page.getByTestId('home-city').click();
  await page.getByTestId('home-city-miami').click();
  await expect(page.getByTestId('map-scope-local')).toHaveText('Miami');
  late.resolve();

  const listCities = async () => {
    const placeIds = (await drawnIds(page)).map((id) => id.split(':')[1]);
    const cities = await backend.sql<{ city_key: string }>(
      'select distinct city_key from watch_places where id::text = any($1)',
      [placeIds],
    );
    return cities.map(({ city_key: key }) => key);
  };
  await expect.poll(listCities).toEqual(['miami']);
});

test('the map explains a missing location, shows the venues near a known location and draws a route; names are never run as HTML', async ({
  page,
  context,
  member: _,
  backend,
}) => {
  await openCityMap(page);
  await expectBriefly(page, 'We don’t have your location, so we’re showing New York', () =>
    press(page, 'Center the map on me'),
  );

  const name = 'Harbor <script>parent.postMessage(1)</script> Tavern';
  await addVenue(backend, name, 40.6105, -74.1205);
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 40.608, longitude: -74.122 });
  await press(page, 'Center the map on me');
  await expect(marker(page, name)).toHaveText(name);

  // The app would obey this message if it came from the map's own frame.
  const forged = JSON.stringify({
    type: 'PIN_TAPPED',
    pinId: await marker(page, name).getAttribute('data-id'),
  });
  await page.evaluate(
    (text) =>
      new Promise((delivered) => {
        addEventListener('message', ({ data }) => data === text && setTimeout(delivered, 200));
        const srcdoc = `<script>parent.postMessage(${JSON.stringify(text)}, '*')</script>`;
        document.body.append(Object.assign(document.createElement('iframe'), { srcdoc, hidden: true }));
      }),
    forged,
  );
  const sheet = page.getByTestId('map-place-sheet');
  await expect(sheet).toBeHidden();

  await marker(page, name).click();
  await expect(sheet).toContainText(name);
  const directions = sheet.getByRole('button', { name: 'Directions' });

  // If there is no route, another map app opens. But it must not cover anything that the member has opened in the
  // meantime.
  const failed = createGate();
  await page.route('**/directions/**', (route) => failed.promise.then(() => route.abort()), { times: 1 });
  await Promise.all([page.waitForRequest('**/directions/**'), directions.click()]);
  await marker(page, name).click();
  await expect(sheet).toContainText(name);
  const failure = page.waitForEvent('requestfailed', (request) => request.url().includes('/directions/'));
  failed.resolve();
  await failure;

  await directions.click();
  await expect(page.getByTestId('map-directions-bar')).toContainText(/\d+ min · 0\.\d mi/);
  await page.getByTestId('map-directions-done').click();
  await expect(page.getByTestId('map-directions-bar')).toBeHidden();
});

test('the map reloads once after the phone has taken its graphics away, and a list replaces it the second time', async ({
  page,
  member: _,
}) => {
  const loseGraphics = () =>
    cityMap(page)
      .locator('canvas')
      .evaluate((canvas: HTMLCanvasElement) => {
        canvas.className = 'lost';
        canvas.getContext('webgl2')?.getExtension('WEBGL_lose_context')?.loseContext();
      });
  await openCityMap(page);
  await loseGraphics();
  await expect(cityMap(page).locator('canvas:not(.lost)')).toBeVisible();
  await expect(markers(page).first()).toBeAttached();

  await loseGraphics();
  await press(page, 'Retry map');
  await expect(markers(page).first()).toBeAttached();
});

test('without a valid map token, a list replaces the map, and its rows open the same sheets as pins', async ({
  page,
  member: _,
}) => {
  await overrideSettings(page, { EXPO_PUBLIC_MAPBOX_ACCESS_TOKEN: 'sk.never-in-a-page' });
  await openMapTab(page);
  await page
    .getByTestId(/^map-row-event:/)
    .first()
    .click();
  await expect(page.getByTestId('map-event-pin-detail-sheet')).toBeVisible();
  await expect(page.getByTestId('city-map')).toHaveCount(0);
});

test('a list replaces a map page that never answers, the pins stay during an outage, and a retry loads what is missing', async ({
  page,
  member: _,
  backend,
  faults,
}) => {
  const provider = await openStalledServer(backend.address.url);
  await overrideSettings(page, { EXPO_PUBLIC_MAPBOX_LIBRARY_URL: `${provider.url}/map-provider/library` });
  await cutLiveFeeds(page);
  await openMapTab(page);
  await expect(page.getByTestId('map-boot-loading-chip')).toBeVisible();
  await expect(page.getByTestId(/^map-row-/).first()).toBeVisible();
  await expect(page.getByTestId('map-pin-count'), 'counts what is not drawn').toBeHidden();

  provider.release();
  await press(page, 'Retry map');
  await expect(markers(page).first()).toBeAttached();

  faults.allow(/fetch|network/i);
  const restore = await takeBackendDown(page, backend);
  let lastFailedAt = Infinity;
  page.on('requestfailed', (request) => {
    if (request.url().includes('map_entities')) lastFailedAt = Date.now();
  });
  await press(page, 'Zoom in');
  // Wait until all requests caused by the zoom have failed. Otherwise, one of them could load the data instead of the
  // retry.
  await expect.poll(() => Date.now() - lastFailedAt).toBeGreaterThan(3000);
  await expect(page.getByTestId('map-retry-data')).toBeVisible();
  await expect(markers(page).first()).toBeAttached();
  await restore();
  await Promise.all([
    page.waitForResponse('**/rpc/*map_entities*'),
    page.getByTestId('map-retry-data').click(),
  ]);
  await expect(page.getByTestId('map-retry-data')).toBeHidden();
});

test('two members who request the same place create one suggestion, and an offline request creates none', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  const candidates = () => backend.sql(`select id from candidate_places where name = 'Asheville'`);
  const request = (page: Page) => press(page, 'Request this place');
  async function openPreview() {
    const page = await openBrowser(await createMember());
    await overrideSettings(page, {
      EXPO_PUBLIC_MAPBOX_LIBRARY_URL: `${backend.address.url}/map-provider/none`,
    });
    await openMapTab(page);
    await searchMap(page, 'Asheville');
    return page;
  }
  const [ana, ben] = await Promise.all([openPreview(), openPreview()]);

  const restore = await takeBackendDown(ana, backend);
  await request(ana);
  await expect(ana.getByText('Not confirmed')).toBeVisible();
  await press(ana, 'OK');
  await restore();
  expect(await candidates()).toEqual([]);

  await Promise.all([request(ana), request(ben)]);
  for (const page of [ana, ben]) await expect(page.getByTestId('map-search-preview')).toBeHidden();
  expect(await candidates()).toHaveLength(1);

  await backend.sql(
    `insert into watch_places (name, city_key, lat, lng) values ('Savannah', 'savannah', 32.0809, -81.0912)`,
  );
  await press(ben, 'OK');
  await searchMap(ben, 'Savannah');
  await request(ben);
  await expectText(ben, 'Already on Oravine');
});

test('a place that no search finds can be requested by its name', async ({ page, member: _, backend }) => {
  await overrideSettings(page, {
    EXPO_PUBLIC_MAPBOX_LIBRARY_URL: `${backend.address.url}/map-provider/none`,
  });
  await openMapTab(page);
  await page.getByTestId('home-search-toggle').click();
  await page.getByTestId('home-search-field').fill('Zorbax Lounge');
  await page.getByTestId('search-request-place').click();
  await expectText(page, 'Request sent');
  expect(await backend.sql(`select city_key from candidate_places where name = 'Zorbax Lounge'`)).toEqual([
    { city_key: 'nyc-new-jersey' },
  ]);
});
