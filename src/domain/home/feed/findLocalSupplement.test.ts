/*
 * Checks which directory pages and entries are accepted, and which listings count as already
 * present in the feed.
 */
import { feedSettings } from '@config/feed';
import { buildEvent } from '@dev/testing/fixtures/events';

import { excludeCanonicalFindLocalDuplicates, parseFreshFindLocalSupplemental } from './findLocalSupplement';

const now = Date.parse('2026-07-08T12:00:00Z');
/**
 * This start is 22:00 on 9 July in New York, the `localDate` of the default entry below.
 */
const held = buildEvent({ title: 'Salsa Night', startTime: '2026-07-10T02:00:00Z' });

function parse(entries: object[], expiresAt = '2026-07-09T09:00:00Z') {
  const shared = { provider: 'findlocal', displayOnly: true, fetchedAt: '2026-07-08T10:00:00Z', expiresAt };
  const entry = {
    ...shared,
    verifiedByOravine: false,
    cityKey: 'miami',
    providerEventId: 'a',
    title: 'SALSA night!',
    localDate: '2026-07-09',
    venueName: held.venue.name,
  };
  const attribution = { text: 'Event data by FindLocal', url: feedSettings.findLocalAttributionUrl };
  const data = { ...shared, attribution, events: entries.map((changes) => ({ ...entry, ...changes })) };
  return parseFreshFindLocalSupplemental({ ok: true, enabled: true, data }, 'miami', now);
}

test('a page that promises more than 23 hours is refused whole', () => {
  // The page was fetched at 10:00 on 8 July, so 09:00 the next day is exactly 23 hours later and
  // one more second is too long.
  expect(parse([{}], '2026-07-09T09:00:01Z')).toEqual([]);
});

test('repeats, other cities, unsafe links and what the feed already holds are left out', () => {
  const events = parse([
    {},
    {},
    { providerEventId: 'b', cityKey: 'Miami' },
    { localDate: '2026-07-10', eventUrl: 'http://x.test' },
  ]);
  // The repeat and the entry with "Miami" for "miami" are gone. The http link costs the last entry
  // its link, not its place.
  expect(events).toHaveLength(2);
  expect(excludeCanonicalFindLocalDuplicates(events, [held], 'America/New_York')).toMatchObject([
    { localDate: '2026-07-10', eventUrl: null },
  ]);
});
