import type { PostgrestSingleResponse } from '@supabase/supabase-js';

import { isPresent, sortByDescending, unique, uniqueBy } from '@/core/values/lists';
import { keepFewOfEach } from '@/domain/social/authorShares';

/**
 * Reads the newest rows. If they fill the page, it has only a few of each author, and older rows of others instead. So
 * one account can't push everybody else out of a list. `readPage` leaves out the authors that it gets.
 */
export async function readNewestOfMany<Row extends { id: string; created_at: string }>(
  limit: number,
  readPage: (busyAuthors: readonly string[]) => PromiseLike<PostgrestSingleResponse<Row[]>>,
  authorOf: (row: Row) => string | null,
  few = 5,
): Promise<PostgrestSingleResponse<Row[]>> {
  const newest = await readPage([]);
  if (newest.error || newest.data.length < limit) return newest;
  const kept = keepFewOfEach(newest.data, authorOf, few);
  const busyAuthors = unique(newest.data.filter((row) => !kept.includes(row)).map(authorOf)).filter(
    isPresent,
  );
  if (busyAuthors.length === 0) return newest;

  const others = await readPage(busyAuthors);
  if (others.error) return newest;
  const rows = uniqueBy([...kept, ...others.data], ({ id }) => id);
  const newestFirst = sortByDescending(rows, ({ created_at }) => Date.parse(created_at));
  return { ...newest, data: keepFewOfEach(newestFirst, authorOf, few).slice(0, limit) };
}
