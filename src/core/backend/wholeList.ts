import type { PostgrestSingleResponse } from '@supabase/supabase-js';

/** The backend never sends more rows than this, and doesn't say when it cuts a list. */
const ROWS_PER_ANSWER = 1000;

/**
 * Reads a whole list, one page after the other. The query must order the rows uniquely. Otherwise, a row could be
 * missing between two pages.
 */
export async function readWholeList<Row>(
  readPage: (from: number, to: number) => PromiseLike<PostgrestSingleResponse<Row[]>>,
): Promise<PostgrestSingleResponse<Row[]>> {
  const rows: Row[] = [];
  for (;;) {
    const page = await readPage(rows.length, rows.length + ROWS_PER_ANSWER - 1);
    if (page.error) return page;
    rows.push(...page.data);
    if (page.data.length < ROWS_PER_ANSWER) return { ...page, data: rows };
  }
}
