import { useState } from 'react';

import type { BackendError } from '@/core/backend/result';
import { subscribeToReturnAfterAbsence } from '@/core/realtime/foreground';
import { uniqueBy } from '@/core/values/lists';

import { useRetryWhileFailed } from './useRetryWhileFailed';
import { useScopedRead } from './useScopedRead';

/** Not at each return, because a reload begins with the first page again. */
const RELOAD_ON = [subscribeToReturnAfterAbsence];

type Outcome<Data, Failure> = { ok: true; data: Data } | { ok: false; error: Failure };
/** `next` is null on the last page. */
type Page<Row, Cursor> = { rows: readonly Row[]; next: Cursor | null };

export function usePagedRead<Row, Cursor, Failure = BackendError>(
  scope: string | null,
  readPage: (after: Cursor | null) => Promise<Outcome<Page<Row, Cursor>, Failure>>,
  keyOf: (row: Row) => string,
) {
  // Each load of the first page starts a new run, so that a late page isn't added to the rows of another run.
  const { data, change, ...read } = useScopedRead<Page<Row, Cursor> & { run: object }, Failure>(
    scope,
    async () => {
      const first = await readPage(null);
      return first.ok ? { ok: true, data: { ...first.data, run: {} } } : first;
    },
    { reloadOn: RELOAD_ON },
  );
  const [attempt, setAttempt] = useState({ run: {}, after: data?.next, hasFailed: false });
  const isTried = attempt.run === data?.run && attempt.after === data.next;

  async function loadMore() {
    if (!data || data.next === null || (isTried && !attempt.hasFailed)) return;
    const { run, next: after } = data;
    setAttempt({ run, after, hasFailed: false });

    const page = await readPage(after);
    // A page whose cursor leads to itself would cause an endless loop.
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
    paging: {
      hasMore: data !== undefined && data.next !== null,
      isLoadingMore: isTried && !attempt.hasFailed,
      hasFailed,
      loadMore: () => void loadMore(),
    },
  };
}
