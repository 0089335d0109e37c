import { buildPlace } from '@dev/testing/fixtures/places';

import { findBestWatchPlaceForEvent, scoreEventPlaceMatch } from './eventPlaceMatch';
import { formatPlaceDistanceLabel } from './placeDistance';
import { isNamedPlaceRequestQuery } from './requests/namedPlaceQuery';
import { resolveWatchSpotCardSubtitle } from './text/placeText';

it.each([
  [{ venueName: 'blue-anchor', cityKey: 'nyc-new-jersey' }, 82],
  [{ venueName: 'Other', address: '12 MAIN ST.' }, 76],
  [{ venueName: 'Other', lat: 40.7275, lng: -73.9815 }, 68],
  [{ venueName: 'Blue Anchor', cityKey: 'miami' }, 45],
])('scores an event with %j at %d', (fields, score) => {
  expect(scoreEventPlaceMatch({ id: 'e', ...fields }, buildPlace({ addressDisplay: '12 Main St' }))).toBe(
    score,
  );
});

it('links no place when two fit about as well', () => {
  const event = { id: 'e', venueName: 'Blue Anchor', cityKey: 'nyc-new-jersey', cityName: 'New York' };
  expect(findBestWatchPlaceForEvent(event, [buildPlace()])?.score).toBe(82);
  expect(
    findBestWatchPlaceForEvent(event, [buildPlace(), buildPlace({ id: 'b', cityKey: null })]),
  ).toBeNull();
});

it.each([
  [0.03, '50 m from your device'],
  [5, '3.1 mi from your device'],
  [20, '12 mi from your device'],
  [403, null],
])('labels %d km as %s', (km, label) => {
  expect(
    formatPlaceDistanceLabel({ latitude: 25, longitude: -80 }, { lat: 25 + km / 111.195, lng: '-80' }),
  ).toBe(label);
});

it.each([
  [{ description: 'Lorem ipsum', venueType: 'sports_bar', cityName: 'Hoboken' }, 'Sports bar · Hoboken'],
  [{ name: 'Café Luna', cityName: 'Smallville' }, 'Cafe · Smallville'],
  [{ name: 'Luna Bar', addressDisplay: '12 N Harlem Ave, Chicago', cityName: 'Chicago' }, 'Bar · Chicago'],
  [{ name: 'Luna', addressDisplay: '5 Hudson St', cityName: 'Hoboken' }, '5 Hudson St'],
])('subtitles %j', (spot, subtitle) => {
  expect(resolveWatchSpotCardSubtitle(spot)).toBe(subtitle);
});

it('takes only the name of one place as a request', () => {
  const queries = ['Blue Anchor', 'Restaurantes', 'bars near me', 'jazz tonight', '!!!', 'x'.repeat(121)];
  expect(queries.filter(isNamedPlaceRequestQuery)).toEqual(['Blue Anchor']);
});
