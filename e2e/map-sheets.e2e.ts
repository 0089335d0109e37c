import type { Locator, Page } from '@playwright/test';

import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expectBriefly, press } from './support/entry';
import { expect, overrideSettings, test } from './support/journey';
import { cityMap, markers, openCityMap, openMapTab, searchMap } from './support/map';
import { answerGoing, livingIn, storeSession } from './support/members';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

// A city without sample data, so that the map shows only the places from this test.
const HOUSTON = { city_key: 'houston', city_name: 'Houston' };

async function dragUp(page: Page, testId: string) {
  const box = await page.getByTestId(testId).getByRole('heading').first().boundingBox();
  const [x, y] = [(box?.x ?? 0) + 20, (box?.y ?? 0) + 5];
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x, y - 200, { steps: 8 });
  await page.mouse.up();
}

test('an event’s sheet can be dragged up and opens the event, and a venue’s sheet shows its events and friends', async ({
  page,
  backend,
  createMember,
}) => {
  const [member, friend] = await Promise.all([
    createMember(livingIn('Houston')),
    createMember({ profile: { display_name: 'Bea Soler' } }),
  ]);
  const { data: place } = await backend
    .service()
    .from('watch_places')
    .insert({
      ...HOUSTON,
      name: 'Bayou Ballroom',
      venue_type: 'music_venue',
      lat: 29.758,
      lng: -95.366,
      verification_level: 2,
      website_url: 'https://bayou.example.com',
    })
    .select('id')
    .single()
    .throwOnError();
  const eventId = await insertEvent(backend, {
    ...HOUSTON,
    title: 'Zydeco Night',
    watch_place_id: place.id,
    venue_name: 'Bayou Ballroom',
    event_category: 'music',
  });
  await answerGoing(friend, eventId);
  await member.client
    .from('user_follows')
    .insert({ user_id: member.id, subject_type: 'user', subject_key: friend.id, display_name: 'Bea Soler' })
    .throwOnError();
  await storeSession(page, backend, member);

  await openCityMap(page);
  await markers(page).first().click();
  const eventSheet = page.getByTestId('map-event-pin-detail-sheet');
  await expect(eventSheet).toContainText('Zydeco Night');
  await expect(eventSheet.getByText('Starts')).not.toBeInViewport();
  await dragUp(page, 'map-event-pin-detail-sheet');
  await expect(eventSheet.getByText('Starts')).toBeInViewport();

  await cityMap(page)
    .locator('body')
    .evaluate((body) => body.classList.add('first-load'));
  const before = await markers(page).first().boundingBox();
  await press(page, 'View event');
  await expect(page.getByTestId('event-detail')).toContainText('Zydeco Night');
  await page.goBack();
  await expect(cityMap(page).locator('body')).toHaveClass('first-load');
  await expect.poll(() => markers(page).first().boundingBox()).toEqual(before);

  // The map hides pins that the app's controls cover. So the app must report each change of these controls to the map.
  const mapBody = cityMap(page).locator('body');
  await mapBody.evaluate((body) =>
    addEventListener('message', ({ data }) => {
      if (data?.name === '__setCovers') body.dataset.covers = data.json;
    }),
  );
  await press(page, 'Browse events');
  await expect(mapBody).toHaveAttribute('data-covers', /./);
  const coversWithSlider = (await mapBody.getAttribute('data-covers')) ?? '';
  await press(page, 'Close');
  await expect(mapBody).not.toHaveAttribute('data-covers', coversWithSlider);

  await searchMap(page, 'Bayou Ballroom');
  const placeSheet = page.getByTestId('map-place-sheet');
  await expect(placeSheet.getByTestId('map-place-friends-going-peek')).toHaveText(/^Bea Soler\s*is going$/);
  const venuePin = cityMap(page).locator('.pin[data-selected="true"]');
  const topOf = async (element: Locator) => (await element.boundingBox())?.y ?? NaN;
  await expect.poll(async () => (await topOf(placeSheet)) - (await topOf(venuePin))).toBeGreaterThan(50);

  // Some browsers have no share sheet.
  await page.context().grantPermissions(['clipboard-write']);
  await page.evaluate(() => Object.defineProperty(navigator, 'share', { value: undefined }));
  await expectBriefly(page, 'Link copied', () => press(page, 'Share place'));

  // On a small map, the list of friends is hidden so that the pin stays visible.
  await page.setViewportSize({ width: 320, height: 640 });
  await searchMap(page, 'Bayou Ballroom');
  await expect(placeSheet.getByTestId('map-place-friends-going-peek')).toHaveCount(0);
  await expect.poll(async () => (await topOf(placeSheet)) - (await topOf(venuePin))).toBeGreaterThan(30);
  await press(page, 'More details');
  await expect(placeSheet.getByTestId(`map-place-upcoming-event-${eventId}`)).toBeInViewport();
  await expect(placeSheet.getByRole('link', { name: /bayou\.example\.com/ })).toBeAttached();

  await press(page, 'More options');
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('app-alert')).toBeHidden();
  await press(page, 'More options');
  await press(page, 'Report an issue');
  await expect
    .poll(() => backend.sql(`select from candidate_places where name = 'Bayou Ballroom'`))
    .toHaveLength(1);
});

test('venues at one address share a pin, and its sheet leads to each of them', async ({
  page,
  member: _,
  backend,
}) => {
  await overrideSettings(page, {
    EXPO_PUBLIC_MAPBOX_LIBRARY_URL: `${backend.address.url}/map-provider/none`,
  });
  await openMapTab(page);
  await searchMap(page, 'Casa Azul');
  await press(page, 'More details');
  const sheet = page.getByTestId('map-place-sheet');
  await expect(sheet).toContainText(/cocktail bar/i);
  await sheet.getByRole('button', { name: /Casa Azul Rooftop/ }).click();
  await expect(sheet.getByRole('heading', { name: 'Casa Azul Rooftop', exact: true })).toBeVisible();
  await press(page, 'More details');
  await expect(sheet.getByRole('button', { name: /^Casa Azul/ })).toContainText('Parent Venue');

  // On a phone in landscape, the sheet is taller than the map.
  await page.setViewportSize({ width: 740, height: 360 });
  await expect(sheet.getByRole('button', { name: 'Close' })).toBeInViewport({ ratio: 1 });
  const directions = sheet.getByRole('button', { name: 'Directions' });
  await directions.scrollIntoViewIfNeeded();
  await expect(directions).toBeInViewport({ ratio: 1 });

  await press(page, 'Close');
  await searchMap(page, 'Azul Rooftop');
  await expect(sheet.getByRole('heading', { name: 'Casa Azul Rooftop', exact: true })).toBeVisible();
});
