import { formatWalkingRouteSummary, parseWalkingRoute } from './walkingRoute';

const coordinates = [
  [-74, 40],
  [-74, 40.1],
];
const answer = (changes: object) => ({
  routes: [{ geometry: { coordinates }, distance: 900, duration: 600, ...changes }],
});

it('reads positions with longitude first, and rejects a route with any invalid value', () => {
  expect(parseWalkingRoute(answer({}))?.coordinates[1]).toEqual({ latitude: 40.1, longitude: -74 });
  const faults = [
    { duration: -1 },
    { distance: null },
    { geometry: { coordinates: [[-74, 40]] } },
    { geometry: { coordinates: [[-74, 40], [-74]] } },
  ];
  expect([...faults.map(answer), { routes: [] }].map(parseWalkingRoute).filter(Boolean)).toEqual([]);
});

it.each([
  [160, 10, '1 min · 160 m'],
  [161, 90, '2 min · 0.1 mi'],
  [16_085, 900, '15 min · 10.0 mi'],
  [16_100, 900, '15 min · 10 mi'],
])('sums up %d metres in %d seconds as "%s"', (meters, seconds, summary) => {
  expect(formatWalkingRouteSummary(meters, seconds)).toBe(summary);
});
