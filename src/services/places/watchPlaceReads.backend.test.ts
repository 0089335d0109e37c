/*
 * Checks the reads of similar places and of a place's city key against a test backend.
 */
import { randomUUID } from 'node:crypto';

import { setUpApp } from '@dev/testing/appBackend';

import { fetchSimilarWatchPlaces, fetchWatchPlaceCityKey } from './watchPlaceReads';

const { backend } = setUpApp();

test('similar places are the others of that kind in the city, most trusted first', async () => {
  const [anchor] = await backend.sql<{ id: string }>(`
    insert into watch_places (name, city_key, venue_type, verification_level, lat, lng) values
      ('Blue Anchor', 'miami', 'bar', 3, 25.8, -80.2), ('Dive', 'miami', 'bar', 1, 25.8, -80.2),
      ('Rooftop', 'miami', 'bar', 2, 25.8, -80.2), ('Diner', 'miami', 'restaurant', 3, 25.8, -80.2),
      ('Red Lion', 'london', 'bar', 3, 51.5, -0.12)
    returning id`);
  // The first inserted row, Blue Anchor, is the place that the others are compared with.
  const placeId = anchor?.id ?? '';

  const cityKey = await fetchWatchPlaceCityKey(placeId);
  const similar = await fetchSimilarWatchPlaces({ placeId, cityKey: cityKey ?? '', venueType: 'bar' });
  // Blue Anchor itself, the restaurant and the London bar are left out. Rooftop has level 2 and
  // Dive level 1, so Rooftop comes first.
  expect(similar.map(({ name }) => name)).toEqual(['Rooftop', 'Dive']);
  // A well-formed id without a row gives null, not an error.
  expect(await fetchWatchPlaceCityKey(randomUUID())).toBeNull();
});
