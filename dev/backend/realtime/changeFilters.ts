/*
 * Turns a client's request for row changes into SQL checks. `checkBinding` wants a published
 * table, tries the filter out, then asks Postgres whether the caller's role may read the filtered
 * column. `matchesFilter` puts one row through a filter, so the trial and a real comparison run
 * the same statement. Client text enters SQL as a parameter or an escaped identifier; the operator
 * comes from a fixed table.
 */
import { DatabaseError, escapeIdentifier } from 'pg';
import { z } from 'zod';

import { isKeyOf } from '@/core/values/read';

import type { Claims } from '../gateway/callers';
import { Refusal } from '../gateway/refusal';
import type { Sql } from '../postgres/connections';

const OPERATORS = { eq: '=', neq: '<>', lt: '<', lte: '<=', gt: '>', gte: '>=', in: '= any' };

export const bindingShape = z.object({
  event: z.enum(['*', 'INSERT', 'UPDATE', 'DELETE']),
  schema: z.string(),
  table: z.string().optional(),
  filter: z.string().optional(),
});

export type Binding = z.infer<typeof bindingShape> & { id: number };
export type TableName = { schema: string; table: string };

export const UNFIT_SUBSCRIPTION = 'unfit_subscription';

const unfit = (reason: string) =>
  new Refusal(400, UNFIT_SUBSCRIPTION, `Unable to subscribe to changes: ${reason}`);

export function quoteTable({ schema, table }: TableName): string {
  return `${escapeIdentifier(schema)}.${escapeIdentifier(table)}`;
}

/** Parses a filter such as `user_id=eq.7` or `status=in.(live,ended)`. */
function parseFilter(filter: string) {
  // The `s` flag lets a value contain line breaks. Without a match, all four parts are undefined
  // and the filter is refused below.
  const [, column, operator, text] = /^(\w+)=(\w+)\.(.*)$/s.exec(filter) ?? [];
  if (!column || text === undefined || !isKeyOf(OPERATORS, operator)) throw unfit(`cannot read "${filter}"`);
  // `in` compares with an array, so `(live,ended)` becomes the Postgres array literal
  // `{live,ended}`.
  const value = operator === 'in' ? text.replace(/^\((.*)\)$/s, '{$1}') : text;
  return { column, operator: OPERATORS[operator], value };
}

/** Compares the values in Postgres, so that the column's type decides what is equal or greater. */
export async function matchesFilter(
  sql: Sql,
  table: TableName,
  filter: string,
  row: object,
): Promise<boolean> {
  const { column, operator, value } = parseFilter(filter);
  // The select list is empty, so a match is one row without columns and a mismatch is no row.
  const matches = await sql(
    `select from jsonb_populate_record(null::${quoteTable(table)}, $1)
     where ${escapeIdentifier(column)} ${operator} ($2)`,
    [row, value],
  );
  return matches.length > 0;
}

/** Refuses a subscription that could never deliver a change, or whose filter would reveal a hidden column. */
export async function checkBinding(
  sql: Sql,
  caller: Claims,
  { schema, table, filter }: Binding,
): Promise<void> {
  if (!table || table === '*') {
    if (filter) throw unfit('a filter needs a table');
    return;
  }
  const published = await sql(
    `select from pg_publication_tables where pubname = 'supabase_realtime' and schemaname = $1 and tablename = $2`,
    [schema, table],
  );
  if (published.length === 0) throw unfit(`${schema}.${table} is not in the publication supabase_realtime`);
  if (!filter) return;

  // An empty row gives null columns, so the result says nothing. The trial is for its errors, such
  // as a missing column or a value that doesn't fit the column's type. Other failures than the
  // database's own pass through unchanged.
  await matchesFilter(sql, { schema, table }, filter, {}).catch((error: unknown) => {
    throw error instanceof DatabaseError ? unfit(error.message) : error;
  });
  const { column } = parseFilter(filter);
  const readable = await sql(`select where has_column_privilege($1::name, $2::text, $3::text, 'select')`, [
    caller.role,
    quoteTable({ schema, table }),
    column,
  ]);
  if (readable.length === 0) throw new Refusal(403, 'forbidden', `Permission denied for column ${column}`);
}
