import { type CacheOptions, getOrFetch } from '@/core/cache/appDataCache';
import { MINUTE_MS } from '@/core/time/durations';

const KEPT_MS = 5 * MINUTE_MS;

/**
 * Caches data that members' activity doesn't change, such as a provider's videos. The keys don't begin with "pulse:",
 * because each follow, RSVP or new post clears the keys that do.
 */
export async function readWithLongCache<T>(
  key: string,
  read: () => Promise<T>,
  { forceRefresh, shouldCache }: Pick<CacheOptions<T>, 'forceRefresh' | 'shouldCache'>,
): Promise<T> {
  const options = { ttlMs: KEPT_MS, staleTtlMs: KEPT_MS, forceRefresh, shouldCache };
  return (await getOrFetch(`steady:${key}`, read, options)).data;
}
