/*
 * Tests the layer filters, the parsing of activity rows, the search for a focused city and the
 * zoom at which a city opens.
 */
import { buildCity, buildCountry } from '@dev/testing/fixtures/globe';

import { parseGlobeCityActivityRows } from './cityActivity';
import { matchGlobeClusterForCityFocus, resolveViewportCityDrillTarget } from './cityFocus';
import { filterGlobeClustersForLayer } from './globeLayers';

const clusters = [
  buildCity('miami', { eventCount: 200 }),
  buildCity('ny', { name: 'New York', dominantCategory: 'music' }),
  buildCountry('Mexico'),
];
const row = (city_key: string, tonight_count: number, happening_now_count = 0) => ({
  city_key,
  tonight_count,
  happening_now_count,
});

// Each entry is a city key with the event count shown. Tonight and active take their counts from
// the rows, so active drops ny, whose count is 0. In for_you, the points for music put ny with 5
// events ahead of miami with 200.
test.each([
  ['tonight', ['ny 4', 'miami 1']],
  ['active', ['miami 1']],
  ['growing', ['miami 200']],
  ['for_you', ['ny 5', 'miami 200']],
] as const)('the layer %s shows %j', (filter, cityKeys) => {
  // The space and the capital in ' Miami' check that row keys are normalised before they are
  // matched.
  const cityActivity = parseGlobeCityActivityRows([row(' Miami', 1, 1), row('ny', 4)]);
  const shown = filterGlobeClustersForLayer(clusters, filter, {
    cityActivity,
    preferredCategories: new Set(['music']),
  });
  expect(shown.map(({ cityKey, eventCount }) => `${cityKey} ${eventCount}`)).toEqual(cityKeys);
});

// 'ny' and 'NY ' are the same city once normalised, so the second row is a duplicate.
test.each([
  [[row('ny', 1), row('NY ', 1)], 'invalid_response_city'],
  [[row('ny', 2.5)], 'invalid_response_count'],
  [[row('ny', 1), null], 'invalid_response_row'],
])('if one row is invalid, the whole activity is rejected: %j', (rows, reason) => {
  expect(() => parseGlobeCityActivityRows(rows)).toThrow(reason);
});

test('a focused city with an unknown key is found by its name, unless the key is required', () => {
  // Part of the name is enough here, and its case doesn't matter.
  expect(matchGlobeClusterForCityFocus(clusters, { cityKey: 'x', name: 'york' })?.cityKey).toBe('ny');
  expect(
    matchGlobeClusterForCityFocus(clusters, { cityKey: 'x', name: 'New York', strictCityKey: true }),
  ).toBeUndefined();
});

test('zooming in on a city opens it only when the map is close enough to show venues', () => {
  const at = (zoom: number) =>
    resolveViewportCityDrillTarget(
      { zoom, center: [20, 10], bounds: { north: 11, south: 9, east: 21, west: 19 } },
      clusters,
    );
  expect([at(11.4), at(11.5)?.backendCityKey]).toEqual([null, 'miami']);
});
