import { translatorFor } from '@i18n/i18n';

import { DAY_MS } from '@/core/time/durations';

import { resolveUpcomingHolidayContext } from './holidays';
import {
  buildNotificationIntelligenceSuggestions,
  recordShownSuggestions,
  type SuggestionContext,
  UNUSED_INTELLIGENCE_CAPS,
} from './suggestions';

test.each([
  [new Date(2026, 9, 20), ' us ', { id: 'us_halloween', daysUntil: 11, countryCode: 'US' }],
  [new Date(2026, 10, 1), 'US', null],
  [new Date(2026, 4, 20), 'US', { id: 'us_memorial_day', daysUntil: 5 }],
  [new Date(2026, 10, 20), 'US', { id: 'us_thanksgiving', daysUntil: 6 }],
  [new Date(2026, 11, 31), undefined, { id: 'us_new_years_eve', daysUntil: 0 }],
  [new Date(2026, 11, 31), 'FR', { id: 'new_years_eve' }],
  [new Date(2026, 0, 1), 'US', null],
])('on %s the next holiday of %j is %j', (now, countryCode, expected) => {
  const holiday = resolveUpcomingHolidayContext({ now, countryCode });
  expect(holiday).toEqual(expected && expect.objectContaining(expected));
});

test('a member sees at most two suggestions a day, and none that they dismissed or switched off', () => {
  const now = new Date(2026, 9, 20, 12).getTime();
  const context: SuggestionContext = {
    translate: translatorFor('en'),
    holidayAlertsEnabled: true,
    promotionalAlertsEnabled: true,
    holiday: resolveUpcomingHolidayContext({ now: new Date(now) }),
    destinationWeekendEventCount: 0,
    hasConfiguredTravelMode: false,
    upcomingMatchLabel: null,
    hasCreatedContent: false,
    capState: UNUSED_INTELLIGENCE_CAPS,
    dismissedIds: [],
    existingNotificationKeys: new Set(),
    now,
  };
  const suggest = (changes: Partial<SuggestionContext> = {}) =>
    buildNotificationIntelligenceSuggestions({ ...context, ...changes });
  const titles = (changes?: Partial<SuggestionContext>) => suggest(changes).map(({ title }) => title);

  expect(titles()).toEqual(['Halloween is in 11 days', 'Host your first event']);
  const capState = recordShownSuggestions(UNUSED_INTELLIGENCE_CAPS, suggest(), now);
  expect(titles({ capState })).toEqual([]);
  expect(titles({ capState, recordedTodayOnly: true })).toEqual([
    'Halloween is in 11 days',
    'Host your first event',
  ]);

  const dismissedIds = suggest().map(({ id }) => id);
  expect(titles({ capState, dismissedIds, recordedTodayOnly: true })).toEqual([]);
  expect(titles({ capState, dismissedIds, now: now + DAY_MS })).toEqual(['Going away soon?']);
  expect(titles({ teamHeat: { team: 'Brazil', city: 'Miami' } })).toContain(
    'Others are looking for Brazil watch parties in Miami',
  );
  expect(titles({ promotionalAlertsEnabled: false, holidayAlertsEnabled: false })).toEqual([]);
});
