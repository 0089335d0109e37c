import { createHash } from 'node:crypto';

import { escapeIdentifier, type Pool } from 'pg';

import { createBackendClient } from '@dev/backend/backendClient';
import type { BackendAddress } from '@dev/backend/backendOptions';
import { sqlAsMember, sqlOn } from '@dev/backend/postgres/connections';

import type { Database, TablesInsert } from '@/core/backend/database.generated';

import { SAMPLE_PASSWORD, sampleEmail } from './sampleAccounts';
import { sampleMemberId } from './sampleIds';

type TableName = keyof Database['public']['Tables'];

type UpsertOptions<Table extends TableName> = {
  /** The columns that identify a row. The default is `id`. */
  key?: (keyof TablesInsert<Table> & string)[];
  /**
   * The columns that are updated at each later start of the backend. By default, these are the times (`…_at`), so that
   * events stay in the near future and people's changes are kept. Use `'all'` for rows that no member can edit.
   */
  refresh?: 'all' | (keyof TablesInsert<Table> & string)[];
  /**
   * If true, the rows are created only if none of them exists. So a row that a person has deleted, such as a follow or
   * an RSVP, isn't created again.
   */
  once?: boolean;
};

export type SampleContext = ReturnType<typeof createSampleContext>;

/**
 * Loads one part of the sample data. A step runs at every start of the local backend, so it must not undo people's
 * changes.
 */
export type SampleStep = (context: SampleContext) => Promise<void>;

function upsertStatement(
  table: string,
  columns: string[],
  { key = ['id'], refresh, once = false }: { key?: string[]; refresh?: 'all' | string[]; once?: boolean },
): string {
  const list = (names: string[]) => names.map(escapeIdentifier).join(', ');
  const refreshed = refresh === 'all' ? columns : (refresh ?? columns.filter((name) => name.endsWith('_at')));
  const target = `public.${escapeIdentifier(table)}`;
  const changes = refreshed
    .filter((name) => columns.includes(name) && !key.includes(name))
    .map(escapeIdentifier)
    .map((name) => `${name} = excluded.${name}`);
  return `with sample as (select * from jsonb_populate_recordset(null::${target}, $1)),
      stored as (select ${list(key)} from ${target} join sample using (${list(key)}))
    insert into ${target} (${list(columns)}) select ${list(columns)} from sample
    where not ${once} or not exists (select from stored) or (${list(key)}) in (select * from stored)
    on conflict (${list(key)}) do ${changes.length > 0 ? `update set ${changes.join(', ')}` : 'nothing'}`;
}

export function createSampleContext(address: BackendAddress, pool: Pool, now: Date) {
  const sql = sqlOn(pool);
  const service = createBackendClient(address.url, address.secretKey);

  return {
    now,
    url: address.url,
    /** Bypasses row-level security. */
    sql,
    service,

    /** Runs SQL with a member's rights, for procedures that read the caller from the token. */
    sqlAs: (memberId: string) => sqlAsMember(pool, memberId),

    async upsert<Table extends TableName>(
      table: Table,
      rows: (TablesInsert<Table> & object)[],
      options: UpsertOptions<Table> = {},
    ): Promise<void> {
      // Use one statement for each set of columns, so that missing columns keep their defaults.
      const batches = new Map<string, object[]>();
      for (const row of rows) {
        const columns = Object.entries(row).flatMap(([name, value]) => (value === undefined ? [] : name));
        const statement = upsertStatement(table, columns, options);
        batches.set(statement, [...(batches.get(statement) ?? []), row]);
      }
      for (const [statement, batch] of batches) await sql(statement, [JSON.stringify(batch)]);
    },

    async ensureMember(handle: string, metadata: { user?: object; app?: object } = {}): Promise<string> {
      const id = sampleMemberId(handle);
      if ((await sql('select from auth.users where id = $1', [id])).length > 0) return id;
      const { error } = await service.auth.admin.createUser({
        id,
        email: sampleEmail(handle),
        password: SAMPLE_PASSWORD,
        email_confirm: true,
        user_metadata: metadata.user,
        app_metadata: metadata.app,
      });
      if (error) throw error;
      return id;
    },

    /** If `content` is a function, an existing file is kept, and the function isn't called. */
    async upload(
      bucket: string,
      name: string,
      content: Uint8Array | (() => Promise<Uint8Array>),
      contentType: string,
    ): Promise<string> {
      const files = service.storage.from(bucket);
      const [stored] = await sql<{ tag: string }>(
        `select metadata ->> 'eTag' as tag from storage.objects where bucket_id = $1 and name = $2`,
        [bucket, name],
      );
      const isLazy = typeof content === 'function';
      const isCurrent =
        stored && (isLazy || stored.tag.includes(createHash('md5').update(content).digest('hex')));
      if (!isCurrent) {
        const { error } = await files.upload(name, isLazy ? await content() : content, {
          contentType,
          upsert: true,
        });
        if (error) throw error;
      }
      return files.getPublicUrl(name).data.publicUrl;
    },
  };
}
