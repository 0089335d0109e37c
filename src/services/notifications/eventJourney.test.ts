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

test('after a tap on a notification, each step until its event is open is measured once', () => {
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
  ['after another member has signed in', () => setSignedInUser(BEN_ID)],
  ['half a minute after the tap', () => jest.advanceTimersByTime(NOTIFICATION_EVENT_JOURNEY_MAX_AGE_MS + 1)],
])('no more steps are measured %s', (event, change) => {
  bindNotificationEventJourney(beginNotificationEventJourney(event), event);
  change();
  recordNotificationEventMilestone('title_layout', event);
  expect(measured()).toHaveLength(1);
});
