import { useState } from 'react';

import type { BackendError } from '@/core/backend/result';
import { uniqueBy } from '@/core/values/lists';

import { useRetryWhileFailed } from './useRetryWhileFailed';
import { useScopedRead } from './useScopedRead';

type Outcome<Data, Failure> = { ok: true; data: Data } | { ok: false; error: Failure };
/** `next` asks for the page after this one, and is null on the last. */
type Page<Row, Cursor> = { rows: readonly Row[]; next: Cursor | null };

/** `useScopedRead` for a list that is read page by page. A reload begins again at the first. */
export function usePagedRead<Row, Cursor, Failure = BackendError>(
  scope: string | null,
  readPage: (after: Cursor | null) => Promise<Outcome<Page<Row, Cursor>, Failure>>,
  keyOf: (row: Row) => string,
) {
  // Each first page begins a run, so that a late page never joins the rows of another.
  const { data, change, ...read } = useScopedRead<Page<Row, Cursor> & { run: object }, Failure>(
    scope,
    async () => {
      const first = await readPage(null);
      return first.ok ? { ok: true, data: { ...first.data, run: {} } } : first;
    },
  );
  const [attempt, setAttempt] = useState({ run: {}, after: data?.next, hasFailed: false });
  const isTried = attempt.run === data?.run && attempt.after === data.next;

  async function loadMore() {
    if (!data || data.next === null || (isTried && !attempt.hasFailed)) return;
    const { run, next: after } = data;
    setAttempt({ run, after, hasFailed: false });

    const page = await readPage(after);
    // A page that leads back to itself would be read for ever.
    if (!page.ok || page.data.next === after) {
      setAttempt((last) => (last.run === run && last.after === after ? { ...last, hasFailed: true } : last));
      return;
    }
    const { rows, next } = page.data;
    change((held) =>
      held.run === run && held.next === after
        ? { run, rows: uniqueBy([...held.rows, ...rows], keyOf), next }
        : held,
    );
  }

  const hasFailed = isTried && attempt.hasFailed;
  useRetryWhileFailed(hasFailed, loadMore);

  return {
    ...read,
    rows: data?.rows,
    /** For the `paging` of a list. */
    paging: {
      hasMore: data !== undefined && data.next !== null,
      isLoadingMore: isTried && !attempt.hasFailed,
      hasFailed,
      loadMore: () => void loadMore(),
    },
  };
}
