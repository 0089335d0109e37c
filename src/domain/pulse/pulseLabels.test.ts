/*
 * Pins down the label floors and the limits of both scores. The event cases pass their own clock,
 * so they don't depend on when the test runs.
 */
import { calculateAreaPulseScore, calculateEventPulseScore, pulseScoreToLabel } from './pulseLabels';

test('a higher score gets a stronger label', () => {
  // NaN fails the comparison with every floor and ends up "quiet". The scores 20, 40, 60 and 80
  // sit exactly on a floor and already get its label.
  expect([NaN, 19, 20, 40, 60, 80].map(pulseScoreToLabel)).toEqual([
    'quiet',
    'quiet',
    'warming',
    'busy',
    'hot',
    'popping',
  ]);
});

test('listed events and spots alone don’t give an area the strongest label, and its score stays between 0 and 100', () => {
  const listings = { supplyEventCount: 1e6, supplySpotCount: 1e6 };
  // The two supplies come close to 60 and 15 points, which rounds to 75, short of the 80 for
  // "popping".
  expect(pulseScoreToLabel(calculateAreaPulseScore(listings))).toBe('hot');
  expect(calculateAreaPulseScore({ ...listings, checkinVelocity: 1e6, topVenueScores: [100, 100] })).toBe(
    100,
  );
  expect(calculateAreaPulseScore({ checkinVelocity: -4, supplyEventCount: NaN, topVenueScores: [NaN] })).toBe(
    0,
  );
});

test('an event gets points for starting soon, and more points while it is live', () => {
  const score = (startsAtMs: number, isLive = false) =>
    calculateEventPulseScore({ startsAtMs, isLive, nowMs: 0 });
  expect([score(-1), score(10_800_001), score(10_800_000), score(-1, true)]).toEqual([0, 0, 10, 20]);
});
