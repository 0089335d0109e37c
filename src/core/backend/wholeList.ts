import type { PostgrestSingleResponse } from '@supabase/supabase-js';

/** The backend sends no more rows than this, and does not say so when it cuts a list short. */
const ROWS_PER_ANSWER = 1000;

/** Reads a list to its end. Its order must place every row, or one could slip between two pages. */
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
