/*
 * Wraps the outcome of a read so that a caller can tell an empty answer from a failed one,
 * although both carry an empty list. The builders set the status and the reason, and the two
 * checks at the end interpret them.
 */
import { isOneOf } from '@/core/values/read';
import { isDiscoveryFetchError } from '@/domain/discovery/fetchResult';

/** "fallback" means that the read failed, "empty" that it found nothing. */
export type PulseSourceStatus = 'backend' | 'fallback' | 'empty';

export type PulseReadResult<Item> = {
  items: Item[];
  sourceStatus: PulseSourceStatus;
  /**
   * The builders here set it only when items were found.
   */
  backendTable?: string;
  debugReason?: string;
};

export const CITY_CARDS_REASON = {
  fresh: 'city_discovery_fresh',
  stale: 'city_discovery_stale',
  lastGood: 'city_discovery_last_good',
  persisted: 'city_discovery_persisted',
} as const;

export function foundItems<Item>(
  items: Item[],
  backendTable: string,
  emptyReason = 'empty_backend_rows',
): PulseReadResult<Item> {
  return items.length > 0
    ? { items, sourceStatus: 'backend', backendTable }
    : { items, sourceStatus: 'empty', debugReason: emptyReason };
}

/**
 * The `never` type lets this result stand in for a read of any item type.
 */
export function failedRead(debugReason: string): PulseReadResult<never> {
  return { items: [], sourceStatus: 'fallback', debugReason };
}

/**
 * An error without a code, or with an empty one, gives a reason such as "posts:query_error".
 */
export function failedTableRead(table: string, error: { code?: string }): PulseReadResult<never> {
  return failedRead(`${table}:${error.code || 'query_error'}`);
}

export function isPulseFetchError(sourceStatus?: PulseSourceStatus, debugReason?: string): boolean {
  return isDiscoveryFetchError(sourceStatus, debugReason);
}

/** Cards that aren't fresh may be shown, but must not be cached as a fresh answer. */
export function isPulseStaleEventCardsResult(debugReason?: string): boolean {
  // A new reason for old cards has to be added here too, or they would pass as fresh.
  const { stale, lastGood, persisted } = CITY_CARDS_REASON;
  return isOneOf(debugReason, [stale, lastGood, persisted]);
}
