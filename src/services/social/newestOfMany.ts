import type { PostgrestSingleResponse } from '@supabase/supabase-js';

import { currentTime } from '@/core/time/clock';
import { sortByDescending, unique, uniqueBy } from '@/core/values/lists';
import { NEARBY_POST_MAX_AGE_MS } from '@/domain/pulse/pulsePost';
import { chooseFromMany } from '@/domain/social/authorShares';

/**
 * Reads the newest rows. If one author has many of them, older rows of others take the place of all but a few. So one
 * account can't push everybody else out of a list. `readPage` leaves out the authors that it gets.
 *
 * Rows that are older than two weeks take nobody's place. Pulse doesn't show such posts, nor RSVPs to past events. So the
 * list of a quiet city would become almost empty.
 */
export async function readNewestOfMany<Row extends { id: string; created_at: string }>(
  limit: number,
  readPage: (busyAuthors: readonly string[]) => PromiseLike<PostgrestSingleResponse<Row[]>>,
  authorOf: (row: Row) => string,
  few = 5,
): Promise<PostgrestSingleResponse<Row[]>> {
  const newest = await readPage([]);
  if (newest.error || newest.data.length < limit) return newest;
  const authors = newest.data.map(authorOf);
  const busyAuthors = unique(authors).filter((id) => authors.filter((author) => author === id).length > few);
  if (busyAuthors.length === 0) return newest;

  const others = await readPage(busyAuthors);
  if (others.error) return newest;
  const oldest = currentTime() - NEARBY_POST_MAX_AGE_MS;
  const recent = others.data.filter(({ created_at }) => Date.parse(created_at) >= oldest);
  const rows = uniqueBy([...newest.data, ...recent], ({ id }) => id);
  const newestFirst = sortByDescending(rows, ({ created_at }) => Date.parse(created_at));
  return { ...newest, data: chooseFromMany(newestFirst, authorOf, limit, few) };
}
