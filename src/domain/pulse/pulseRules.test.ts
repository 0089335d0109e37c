/*
 * Checks rules from several pulse modules together: how a row becomes a score, when an event has
 * ended, what proves a broadcast, which rows reach the feed and how categories and labels are
 * chosen. Times are offsets from one fixed moment, so the results don't depend on the clock. The
 * last test changes the shared language and has to change it back.
 */
import { initI18n, t } from '@i18n/i18n';

import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import { mapWatchEventWithPlaceToPulseCard } from './cards/eventRowCard';
import { canDeleteEvent } from './cards/managedEventState';
import { normalizePulseCategory } from './cards/pulseCard';
import { normalizePulseCounts } from './cards/pulseCounts';
import { resolvePulseClipSourceLabel, resolvePulseHighlightStripTitle } from './clips/contentLabels';
import { isEnded, isProvenLiveNow } from './liveStatus';

const NOW = Date.UTC(2026, 5, 1, 20);
/**
 * A negative offset gives a time in the future, as in `ago(-HOUR_MS)`.
 */
const ago = (ms: number) => toIso(NOW - ms);
/**
 * An id in this form marks a row as a backend event, which must not get an estimated score.
 */
const UUID = '7b1d2c3e-4f50-4a61-8b72-9c83d4e5f607';

// The third row has people going, but its UUID rules out an estimate, so its score is unavailable
// and its own trend is dropped. The fourth has a local id and gets one: two going at 5 points
// each, plus 15 for being live, make 25.
it.each([
  [
    { pulse_score: 73.6, pulse_tier: 'hot' },
    { value: 74, trend: 'up', source: 'canonical', tier: 'hot' },
  ],
  [{ pulse_score: -5 }, { value: 0, trend: 'flat' }],
  [
    { id: UUID, going_count: 3, trend: 'up' },
    { value: 0, trend: 'flat', source: 'unavailable' },
  ],
  [
    { id: 'local', going_count: 2, trend: 'down', is_live: 'TRUE' },
    { value: 25, trend: 'down', source: 'estimate' },
  ],
])('reads the pulse score of the row %j', (row, score) => {
  expect(normalizePulseCounts(row).pulseScore).toEqual(score);
});

// Without an end time an event is over after four hours: at exactly four it still runs, one
// millisecond later it doesn't. A start 25 hours ago ends an event even when its end time lies
// ahead, except for a festival hub.
it.each([
  [{ status: 'Cancelled ' }, true],
  [{ startsAt: ago(4 * HOUR_MS) }, false],
  [{ startsAt: ago(4 * HOUR_MS + 1) }, true],
  [{ startsAt: ago(25 * HOUR_MS), endsAt: ago(-HOUR_MS) }, true],
  [{ startsAt: ago(25 * HOUR_MS), endsAt: ago(-HOUR_MS), isFestivalHub: true }, false],
])('tells whether an event with %j has ended', (input, ended) => {
  expect(isEnded(input, NOW)).toBe(ended);
});

it('takes a fresh heartbeat as proof of a broadcast, but not a live flag or people who are there', () => {
  // Status and start time are the same in the first two checks, so the age of the heartbeat alone
  // decides.
  const session = { liveStatus: 'live', liveSessionStartedAt: ago(HOUR_MS) };
  expect(isProvenLiveNow({ ...session, lastHeartbeatAt: ago(29 * MINUTE_MS) }, NOW)).toBe(true);
  expect(isProvenLiveNow({ ...session, lastHeartbeatAt: ago(30 * MINUTE_MS) }, NOW)).toBe(false);
  expect(isProvenLiveNow({ isLive: true, hereNowCount: 12 }, NOW)).toBe(false);
});

it('keeps a private event out of feeds, but lets its owner delete it', () => {
  // The venue and city hold placeholder words, which must come out blank and not appear on a card.
  const row = { id: UUID, visibility: 'private', venue_name: 'TBD', city_name: 'Nearby' };
  expect(mapWatchEventWithPlaceToPulseCard(row)).toBeNull();
  expect(mapWatchEventWithPlaceToPulseCard(row, { includeRestrictedVisibility: true })).toMatchObject({
    title: 'Watch event',
    venueName: '',
    city: '',
  });
  expect(canDeleteEvent(row)).toBe(true);
  expect(canDeleteEvent({ status: 'hidden' })).toBe(false);
});

it('maps the backend’s categories to the feed’s', () => {
  expect(
    ['Food Drink', 'Watch-Party', 'general', 'soccer', 'arts', null].map(normalizePulseCategory),
  ).toEqual(['food', 'watch_party', 'general_event', 'sports', 'community', 'community']);
});

it('labels a live video, an event with people, and any other tile', () => {
  // The last tile's source label is only a space, which must count as no label.
  const tiles = [
    { youtube: { pipelineSourceType: 'youtube_live' } },
    { derivedFromEvent: true, hasCrowd: true },
    { sourceLabel: ' ' },
  ];
  expect(tiles.map(resolvePulseClipSourceLabel)).toEqual(['Live now', 'Hot nearby', 'Pulse Highlights']);
});

it('puts "live" in a Spanish strip title only while one of the strip’s clips is live', async () => {
  // The language is global state, so the test waits for Spanish before it translates anything.
  await initI18n('es');
  const titleOf = (isLive: boolean) =>
    resolvePulseHighlightStripTitle(t('pulse.tabs.live_now.liveStripTitle'), [{ isLive }]);
  // Without a live clip the title is replaced as a whole, not just shortened by the word for
  // "live".
  expect([titleOf(true), titleOf(false)]).toEqual(['En vivo', 'Destacados cerca de ti']);
  await initI18n('en');
});
