import type { Locator } from '@playwright/test';

import { expect, test } from './support/journey';
import { marker, openCityMap } from './support/map';
import { livingIn, storeSession } from './support/members';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

type Venue = { name: string; lat: number; lng: number };

// A city without sample data, so that these pins aren't grouped with others.
const CITY = { key: 'kansas-city', name: 'Kansas City', lat: 39.0997, lng: -94.5786 };
const VENUES: Venue[] = [
  { name: 'Midtown Taproom', lat: CITY.lat, lng: CITY.lng },
  { name: 'Riverside Cellar', lat: CITY.lat + 0.015, lng: CITY.lng - 0.018 },
  { name: 'Orchard Lounge', lat: CITY.lat - 0.008, lng: CITY.lng + 0.014 },
];
const BEYOND_THE_EDGE: Venue = { name: 'Prairie Saloon', lat: CITY.lat - 0.004, lng: CITY.lng - 0.045 };

/** When a city opens, 0.085 degrees of longitude are as wide as one tile of 512 pixels. */
const PIXELS_PER_DEGREE = 512 / 0.085;

const mercatorDegrees = (lat: number) => (Math.asinh(Math.tan((lat * Math.PI) / 180)) * 180) / Math.PI;

/**
 * The position of a point on the tilted map. The camera's distance is 1.5 times the map's height, and its angle is 60
 * degrees.
 */
function tilt(east: number, north: number, mapHeight: number) {
  const distance = 1.5 * mapHeight;
  const scale = distance / (distance + north * Math.sin(Math.PI / 3));
  return { x: east * scale, y: -north * Math.cos(Math.PI / 3) * scale };
}

async function middleOf(element: Locator) {
  const { x = NaN, y = NaN, width = 0, height = 0 } = (await element.boundingBox()) ?? {};
  return { x: x + width / 2, y: y + height / 2 };
}

test('pins are at their true places, panning loads more of them, and a pin is hidden while a button covers it', async ({
  page,
  backend,
  createMember,
}) => {
  const addVenue = ({ name, lat, lng }: Venue) =>
    backend.sql(
      `insert into watch_places (name, city_key, city_name, lat, lng, venue_type, verification, verification_level)
       values ($1, $2, $3, $4, $5, 'bar', 'venue_verified', 2)`,
      [name, CITY.key, CITY.name, lat, lng],
    );
  await backend.sql('delete from watch_places where city_key = $1', [CITY.key]);
  await Promise.all(VENUES.map(addVenue));
  await storeSession(page, backend, await createMember(livingIn(CITY.name, CITY.key)));
  await openCityMap(page);

  const map = page.getByTestId('city-map');
  const middle = await middleOf(map);
  const { height = NaN } = (await map.boundingBox()) ?? {};

  async function expectAtItsPlace({ name, lat, lng }: Venue) {
    const north = (mercatorDegrees(lat) - mercatorDegrees(CITY.lat)) * PIXELS_PER_DEGREE;
    const { x, y } = tilt((lng - CITY.lng) * PIXELS_PER_DEGREE, north, height);
    const pixelsOff = async () => {
      const drawn = await middleOf(marker(page, name));
      return Math.hypot(drawn.x - middle.x - x, drawn.y - middle.y - y);
    };
    await expect.poll(pixelsOff, { message: name }).toBeLessThan(2);
  }

  for (const venue of VENUES) await expectAtItsPlace(venue);

  // Add the venue only now, so that it can appear only if the map loads its area.
  await addVenue(BEYOND_THE_EDGE);
  async function pan(x: number, y: number, from = middle) {
    await page.mouse.move(from.x, from.y);
    await page.mouse.down();
    await page.mouse.move(from.x + x, from.y + y, { steps: 6 });
    await page.mouse.up();
  }
  await pan(150, 0);
  const pin = marker(page, BEYOND_THE_EDGE.name);
  await expect(pin).toBeInViewport();

  const button = await middleOf(page.getByRole('button', { name: 'Zoom out' }));
  const { x, y } = await middleOf(pin);
  const drawn = pin.locator('.pin');
  await expect(drawn).toHaveCSS('opacity', '1');
  // Drag the ground beside the pin, because more distant ground moves by another distance on a tilted map.
  await pan(button.x - x, button.y - y, { x: x - 30, y });
  await expect(drawn, 'cut into by a button').toHaveCSS('opacity', '0');
  await pan(-80, 0);
  await expect(drawn).toHaveCSS('opacity', '1');
});
