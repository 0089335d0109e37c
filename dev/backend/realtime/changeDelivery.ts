import { escapeIdentifier } from 'pg';

import { identify, type Claims } from '../gateway/callers';
import { asRefusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';
import { assumeIdentity, inTransaction } from '../postgres/connections';
import { matchesFilter, quoteTable, type Binding, type TableName } from './changeFilters';
import type { Subscriber } from './channelHub';

type Row = Record<string, unknown>;

export type Change = TableName & {
  type: 'INSERT' | 'UPDATE' | 'DELETE';
  at: string;
  record: Row | null;
  previous: Row | null;
};

type Column = { name: string; type: string; isKey: boolean; inOldRow: boolean; readers: string[] };

const COLUMNS_QUERY = `
  select attname as name, typname as type, is_key as "isKey", is_key or relreplident = 'f' as "inOldRow",
    array(select reader from unnest(array['anon', 'authenticated', 'service_role']) reader
          where has_column_privilege(reader::name, attrelid, attnum, 'select')) as readers
  from pg_attribute
  join pg_class on pg_class.oid = attrelid
  join pg_type on pg_type.oid = atttypid
  cross join lateral (
    select exists (select from pg_index where indrelid = attrelid and indisprimary and attnum = any(indkey))
  ) key (is_key)
  where attrelid = $1::regclass and attnum > 0 and not attisdropped`;

function pick(row: Row | null, columns: Column[]): Row {
  return row ? Object.fromEntries(columns.map(({ name }) => [name, row[name]])) : {};
}

function listensTo({ event, schema, table = '*' }: Binding, change: Change): boolean {
  const fits = (wanted: string, actual: string) => wanted === '*' || wanted === actual;
  return fits(event, change.type) && fits(schema, change.schema) && fits(table, change.table);
}

async function canSeeRow(
  { pool }: Services,
  caller: Claims,
  change: Change,
  keys: Column[],
): Promise<boolean> {
  const table = quoteTable(change);
  const sameKey = keys
    .map(({ name }) => escapeIdentifier(name))
    .map((name) => `stored.${name} = changed.${name}`);
  const rows = await inTransaction(pool, async (sql) => {
    await assumeIdentity(sql, caller);
    return sql(
      `select from ${table} stored, jsonb_populate_record(null::${table}, $1) changed where ${sameKey.join(' and ')}`,
      [change.record],
    );
  });
  return rows.length > 0;
}

async function deliverTo(services: Services, subscriber: Subscriber, change: Change, columns: Column[]) {
  const { claims } = subscriber;
  const keys = columns.filter((column) => column.isKey);
  const readable = columns.filter((column) => column.readers.includes(claims.role));
  if (keys.length === 0 || !keys.every((key) => readable.includes(key))) return;

  const oldRow = pick(
    change.previous,
    readable.filter((column) => column.inOldRow),
  );
  const ids: number[] = [];
  for (const { id, filter } of subscriber.bindings.filter((binding) => listensTo(binding, change))) {
    if (!filter || (await matchesFilter(services.sql, change, filter, change.record ?? oldRow))) ids.push(id);
  }
  if (ids.length === 0) return;

  await identify(services, subscriber.credential);
  // As on a hosted project, a deletion is sent with only the row's key, because policies can't be checked for a deleted
  // row.
  const isDeletion = change.type === 'DELETE';
  if (!isDeletion && !(await canSeeRow(services, claims, change, keys))) return;

  subscriber.push('postgres_changes', {
    ids,
    data: {
      schema: change.schema,
      table: change.table,
      type: change.type,
      commit_timestamp: new Date(change.at).toISOString(),
      columns: readable.map(({ name, type }) => ({ name, type })),
      record: pick(change.record, readable),
      old_record: isDeletion ? pick(change.previous, keys) : oldRow,
      errors: null,
    },
  });
}

export async function deliverChange(
  services: Services,
  subscribers: Subscriber[],
  change: Change,
): Promise<void> {
  const listeners = subscribers.filter(({ bindings }) =>
    bindings.some((binding) => listensTo(binding, change)),
  );
  if (listeners.length === 0) return;

  const columns = await services.sql<Column>(COLUMNS_QUERY, [quoteTable(change)]);
  await Promise.all(
    listeners.map((subscriber) =>
      deliverTo(services, subscriber, change, columns).catch((error: unknown) =>
        subscriber.expel(asRefusal(error).message),
      ),
    ),
  );
}
