/*
 * Checks the rows of city activity from a response and turns them into a map by city key. Any
 * invalid row throws an error with a fixed prefix and a reason, so no partial map is returned.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { isCount, isRecord } from '@/core/values/read';

export type GlobeCityActivity = { tonightCount: number; happeningNowCount: number };

/** Keyed by city key in lower case. */
export type GlobeCityActivityMap = ReadonlyMap<string, GlobeCityActivity>;

export type GlobeActivityStatus = 'idle' | 'loading' | 'refreshing' | 'ready' | 'error' | 'unavailable';

export const describeActivityFailure = (reason: string) => `globe_city_activity: ${reason}`;

/**
 * The return type never tells TypeScript that the code after a failed check isn't reached, which
 * narrows the row's type below.
 */
function reject(reason: string): never {
  throw new Error(describeActivityFailure(reason));
}

const requireCount = (value: unknown) => (isCount(value) ? value : reject('invalid_response_count'));

/** Rejects all rows if one is invalid, because a layer with a missing city would look complete. */
export function parseGlobeCityActivityRows(
  rows: readonly unknown[] | null | undefined,
): GlobeCityActivityMap {
  const activity = new Map<string, GlobeCityActivity>();
  // Missing rows are not an error and give an empty map.
  for (const row of rows ?? []) {
    if (!isRecord(row)) reject('invalid_response_row');
    const cityKey = trimToLowerCase(row.city_key);
    // Keys are compared after trimming and lowering, so "Paris" and "paris" count as a duplicate
    // and are rejected.
    if (!cityKey || activity.has(cityKey)) reject('invalid_response_city');
    activity.set(cityKey, {
      tonightCount: requireCount(row.tonight_count),
      happeningNowCount: requireCount(row.happening_now_count),
    });
  }
  return activity;
}
