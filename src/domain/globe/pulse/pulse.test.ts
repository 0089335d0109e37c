import { buildEvent } from '@dev/testing/fixtures/events';

import { getCityPulseRollup, getGlobalPulseRollup, getPulseRollup } from './pulseRollups';
import { eventToPulseSignalInput, getPulseMapVisualState, type PulseSignalInput } from './pulseSignals';

const now = new Date('2026-06-01T20:00:00Z');
const minutesAgo = (minutes: number) => new Date(now.getTime() - minutes * 60_000).toISOString();

test.each<[PulseSignalInput, object]>([
  [
    { rsvpRecent: 7, recentPulseCount: 2.5 },
    { intensity: 'none', opacity: 1 },
  ],
  [
    { rsvpRecent: 7, isLiveNow: true, crowdLevel: 'packed' },
    { intensity: 'high', labelKey: 'pulseMap.status.packed' },
  ],
  [
    { recentPulseCount: 10, lastPulseAt: minutesAgo(120) },
    { intensity: 'hot', freshness: 'warm' },
  ],
  [
    { recentPulseCount: 12, lastPulseAt: minutesAgo(121), crowdLevel: 'packed' },
    { colorRole: 'stale', labelKey: 'pulseMap.status.stale' },
  ],
  [{ recentPulseCount: 1, lastPulseAt: minutesAgo(-1) }, { intensity: 'stale' }],
  [{ isCuratorPick: true, sceneTags: ['nightlife'] }, { colorRole: 'nightlife' }],
  [{ isWarning: true, sceneTags: ['watch_party'] }, { colorRole: 'warning' }],
])('signals %j are drawn as %j', (signals, visuals) => {
  expect(getPulseMapVisualState({ lastPulseAt: minutesAgo(15), ...signals }, { now })).toMatchObject(visuals);
});

test('listings alone give an area no pulse and little trust', () => {
  expect(getCityPulseRollup({ eventCount: 12, dominantCategory: 'nightlife' })).toMatchObject({
    strongestIntensity: 'none',
    labelKey: 'pulseMap.status.quiet',
    colorRole: 'nightlife',
    trustLevel: 'low',
  });
  expect(getPulseRollup({ liveEventCount: 3 }).trustLevel).toBe('medium');
});

test('the world adds up every country and names the five busiest', () => {
  const countries = [1, 6, 2, 5, 3, 4].map((eventCount) => ({
    countryCode: `C${eventCount}`,
    countryName: `Country ${eventCount}`,
    eventCount,
    watchSpotCount: 1,
    liveCount: 0,
    pulseScore: null,
    centroidLat: 0,
    centroidLng: 0,
    topCities: [],
  }));
  const world = getGlobalPulseRollup(countries, { now });
  expect(world).toMatchObject({ eventCount: 21, watchSpotCount: 6 });
  expect(world.topCities.map(({ eventCount }) => eventCount)).toEqual([6, 5, 4, 3, 2]);
});

test.each([
  ['backend', 4],
  ['world_cup_local', 0],
] as const)('a %s event with four recent pulses signals %i', (source, recentPulseCount) => {
  expect(eventToPulseSignalInput(buildEvent({ source, recentPulseCount: 4 }), { now })).toMatchObject({
    recentPulseCount,
  });
});
