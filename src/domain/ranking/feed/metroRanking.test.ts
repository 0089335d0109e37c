/*
 * Checks that a differently written key for the same area still counts as immediate, and that a
 * worthwhile trip overrides this.
 */
import { getLocalityTier } from './metroRanking';

test.each([
  [{ eventAreaKey: ' Jersey_City', tier: 'extended' }, 'immediate'],
  [{ eventAreaKey: 'jersey-city', tier: 'extended', worthTheTrip: true }, 'exceptional_regional'],
] as const)('from Jersey City, %j is %s', (event, locality) => {
  expect(getLocalityTier({ ...event, anchor: { localAreaKey: 'jersey-city' } })).toBe(locality);
});
