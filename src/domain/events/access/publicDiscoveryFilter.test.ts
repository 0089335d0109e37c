/*
 * Checks which event rows are refused for public lists and why, which ones can be shown while
 * browsing, and which texts are nothing but a date or time. The first table changes a few columns
 * of a fixture row that passes, so the reason comes from those columns.
 */
import { buildEventRow, FIXTURE_NOW } from '@dev/testing/fixtures/events';

import { isDateTimeOnlyText } from './dateTimeOnlyText';
import {
  getWatchEventPublicFilterRejectReason,
  isPublicBrowseBackendEventRow,
} from './publicDiscoveryFilter';

// " Public " gets past the first visibility check, which trims, and fails the later one, which
// doesn't. "10/12" is taken as the venue only because the venue and city names are null.
test.each([
  [{}, null],
  [{ visibility: undefined }, 'visibility_not_public'],
  [{ visibility: ' Public ' }, 'visibility_not_public'],
  [{ review_status: 'quarantined' }, 'review_status_not_approved'],
  [{ ends_at: '2026-06-11T15:59:59Z' }, 'expired_ends_at'],
  [{ title: 'See Details' }, 'junk_row'],
  [{ venue_name: null, city_name: null, watch_places: [{ name: '10/12' }] }, 'junk_row'],
  [{ status: 'Draft' }, 'status_not_public'],
  [{ deleted_at: '2026-06-01T00:00:00Z' }, 'status_not_public'],
  [{ city_key: ' ' }, 'missing_city_key'],
  [{ city_key: ' ', watch_places: [{ city_key: 'austin' }] }, null],
  [{ duplicate_of_event_id: 'other' }, 'duplicate_event'],
  [{ dedupe_status: 'MERGED' }, 'dedupe_merged_or_archived'],
  [{ watch_places: { submission_status: 'pending' } }, 'place_not_active'],
])('for %j, the public filter returns %p', (columns, reason) => {
  // A fixed time keeps the result for `ends_at` independent of the day of the run.
  const options = { nowMs: FIXTURE_NOW.getTime() };
  expect(getWatchEventPublicFilterRejectReason(buildEventRow(columns), options)).toBe(reason);
});

// An empty row passes here, while the public filter would refuse it for its missing visibility.
test.each([
  [{}, true],
  [{ moderation_status: 'user_submitted' }, false],
  [{ visibility: 'public', audience_tags: ['unlisted'] }, false],
  [{ visibility: 'event_only' }, false],
  [{ content_visibility: 'PRIVATE' }, false],
  [{ event_status: 'draft' }, false],
])('a row with %j can be shown while browsing: %p', (row, browsable) => {
  expect(isPublicBrowseBackendEventRow(row)).toBe(browsable);
});

test('names with a number or a day of the week are not taken for dates', () => {
  const dates = ['2026-06-11', '7 pm', 'Saturday, June 13', 'Jun 13th at 7:30pm EDT', '2026-06-11T19:00:00Z'];
  const names = ['Saturday Salsa Social', 'Pier 40', 'Studio 54', '9:30 Club', 'Friday', '1984'];

  // Comparing the whole list checks both directions: a date that is missed and a name that is
  // wrongly taken would each make it differ.
  expect([...dates, ...names].filter(isDateTimeOnlyText)).toEqual(dates);
});
