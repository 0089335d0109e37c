/*
 * Checks how the end of a load becomes an error code or null. Each case changes a few fields of an
 * empty first page, so its row shows just what matters to the outcome.
 */
import type { DiscoveryFetchResult } from '../fetchResult';
import { settleLoadError } from './loadRules';

/**
 * Builds counts in which the public and surface filters remove nothing. Any loss happens in the
 * last step, as with 12 rows read and 0 mapped.
 */
const rows = (rawDbRows: number, mappedWithCoordinates: number) => ({
  sync: {
    queryLimit: 250,
    rawDbRows,
    afterPublicFilter: rawDbRows,
    afterSurfaceFilter: rawDbRows,
    mappedWithCoordinates,
  },
});

test.each<[string, Partial<DiscoveryFetchResult>, object, string | null]>([
  ['an empty city', rows(0, 0), {}, null],
  ['rows that are all filtered out', rows(12, 0), {}, 'discovery_rows_hidden'],
  [
    'a trip with events only on the day before or after it',
    { ...rows(2, 2), sourceStatus: 'backend' },
    { isTrip: true },
    null,
  ],
  [
    "curated events that aren't on the trip's dates",
    { ...rows(2, 2), sourceStatus: 'fallback', debugReason: 'curated_event_recovery' },
    { isTrip: true },
    null,
  ],
  ['an unknown number of rows', {}, {}, 'discovery_row_count_unknown'],
  ['a failure', { sourceStatus: 'unavailable' }, {}, 'discovery_fetch_failed'],
  ['a failure with events from another source', { sourceStatus: 'fallback' }, { keptCount: 3 }, null],
])(
  'loading a first page reports an error only if the list stays empty and events may be missing: %s',
  (_, result, load, expected) => {
    // The case's fields are spread last to override the defaults. Without `rows`, `sync` is
    // missing, which is how the unknown row count arises.
    expect(
      settleLoadError(
        { events: [], sourceStatus: 'empty', ...result },
        { keptCount: 0, isLaterPage: false, isTrip: false, ...load },
      ),
    ).toBe(expected);
  },
);
