import { getCityPulseRollup, getPulseRollup } from './pulseRollups';
import { getPulseMapVisualState, type PulseSignalInput } from './pulseSignals';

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

test('listings alone give an area no pulse and a low confidence, but live events raise the confidence', () => {
  expect(getCityPulseRollup({ eventCount: 12, dominantCategory: 'nightlife' })).toMatchObject({
    strongestIntensity: 'none',
    labelKey: 'pulseMap.status.quiet',
    colorRole: 'nightlife',
    trustLevel: 'low',
  });
  expect(getPulseRollup({ liveEventCount: 3 }).trustLevel).toBe('medium');
});
