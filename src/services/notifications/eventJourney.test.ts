import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { clearRecentPerfMetrics, getRecentPerfMetrics } from '@/core/telemetry/perfMarks';

import {
  beginNotificationEventJourney,
  bindNotificationEventJourney,
  NOTIFICATION_EVENT_JOURNEY_MAX_AGE_MS,
  recordNotificationEventMilestone,
} from './eventJourney';

const measured = () => getRecentPerfMetrics().map(({ name, durationMs }) => [name, durationMs]);

beforeEach(() => {
  jest.useFakeTimers({ now: 0 });
  clearRecentPerfMetrics();
  setSignedInUser(ANA_ID);
});
afterEach(() => jest.useRealTimers());

test('measures one viewer’s navigation to one event, once', () => {
  const token = beginNotificationEventJourney('gig');
  bindNotificationEventJourney(token, 'gig');
  jest.advanceTimersByTime(200);
  recordNotificationEventMilestone('title_layout', 'other');
  for (const milestone of ['title_layout', 'title_layout', 'hero_ready', 'hero_ready'] as const)
    recordNotificationEventMilestone(milestone, 'gig');
  expect(measured()).toEqual([
    ['notification_event_route_dispatch_ms', 0],
    ['notification_event_title_layout_ms', 200],
    ['notification_event_hero_ready_ms', 200],
  ]);
});

test.each([
  ['another viewer', () => setSignedInUser(BEN_ID)],
  ['half a minute later', () => jest.advanceTimersByTime(NOTIFICATION_EVENT_JOURNEY_MAX_AGE_MS + 1)],
])('measures nothing for %s', (event, change) => {
  bindNotificationEventJourney(beginNotificationEventJourney(event), event);
  change();
  recordNotificationEventMilestone('title_layout', event);
  expect(measured()).toHaveLength(1);
});
