/*
 * Records one performance metric for a database query, with its screen, table, row count and
 * duration.
 */
import { logPerfMetric } from './perfMarks';

type AuditedQuery = {
  screen: string;
  table: string;
  cityKey?: string | null;
  limit?: number;
  offsetOrCursor?: number | string | null;
};

export function logQueryAudit(audit: AuditedQuery & { rowsReturned: number; durationMs: number }): void {
  logPerfMetric('query', audit);
}

export async function withQueryAudit<T>(
  query: AuditedQuery,
  run: () => PromiseLike<T>,
  countRows: (result: T) => number,
): Promise<T> {
  const startedAt = Date.now();
  // If the query throws, the error goes to the caller and no metric is recorded.
  const result = await run();
  logQueryAudit({ ...query, rowsReturned: countRows(result), durationMs: Date.now() - startedAt });
  return result;
}
