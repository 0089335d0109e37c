/*
 * Tests the way from clusters to markers: names, pulses and dimming on the globe, then the layout
 * of the flat map.
 */
import { buildCity, buildCountry } from '@dev/testing/fixtures/globe';

import type { CountryCluster } from '@/domain/map/clusters/mapClusters';

import { layOutFlatMarkers } from './flatMapLayout';
import { toGlobeClusterMarkers } from './globeMarkers';
import { applyGlobeMarkerUiState } from './markerUiState';

/**
 * The evening boost is off so that the results don't depend on the time at which the tests run.
 */
const present = (clusters: CountryCluster[], selectedClusterId?: string) =>
  applyGlobeMarkerUiState(toGlobeClusterMarkers(clusters), { selectedClusterId, enableEveningBoost: false });

test('only the markers of the six most active cities pulse', () => {
  // The counts run from 0 to 8, so c0 has nothing to show and c1 and c2 miss the six places. The
  // names come in input order, not by rank.
  const cities = Array.from({ length: 9 }, (_, count) =>
    buildCity(`c${count}`, { verifiedHappeningNowCount: count }),
  );
  const pulsing = present(cities).filter(({ animateRing }) => animateRing);
  expect(pulsing.map(({ name }) => name)).toEqual(['c3', 'c4', 'c5', 'c6', 'c7', 'c8']);
});

test('the globe shows the names of busy cities, and of two countries with content but without a named city', () => {
  // The city in 'US' rules out the United States, and Mexico and Canada take both places before
  // Brazil, which has no events.
  const markers = present([
    buildCountry('Brazil', { eventCount: 0, isSupportedMatchdayCountry: true }),
    buildCountry('United States', { eventCount: 900 }),
    buildCountry('Mexico'),
    buildCountry('Canada'),
    buildCity('miami', { eventCount: 200, country: 'US' }),
    buildCity('small'),
  ]);
  expect(markers.filter(({ showLabel }) => showLabel).map(({ name }) => name)).toEqual([
    'Mexico',
    'Canada',
    'miami',
  ]);
});

test('a selected marker shows its name and dims the others', () => {
  // Three clusters go in but two markers come out, because a city without events gets none.
  expect(
    present([buildCity('a'), buildCity('b'), buildCity('nothing', { eventCount: 0 })], 'disc_a'),
  ).toMatchObject([
    { showLabel: true, showBadge: true, markerOpacity: 1 },
    { markerPresentation: 'dot', showBadge: false, markerOpacity: 0.42 },
  ]);
});

test('on the flat map, a city that would be covered is listed separately, and not lost', () => {
  const { placed, crowded } = layOutFlatMarkers([buildCity('a'), buildCity('b', { eventCount: 9 })], {
    width: 360,
    height: 180,
  });
  // With 9 events, b is laid out first and keeps its place. At a width of 360, x 200 stands for
  // longitude 20.
  expect(placed).toMatchObject([{ name: 'b', x: 200, countText: '9 events' }]);
  expect(crowded).toMatchObject([{ name: 'a' }]);
});
