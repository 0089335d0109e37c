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
  /** The columns that identify a row; `id` by default. */
  key?: (keyof TablesInsert<Table> & string)[];
  /** The columns rewritten in a row that exists: all given ones by default, none for `[]`. */
  refresh?: (keyof TablesInsert<Table> & string)[];
};

export type SampleContext = ReturnType<typeof createSampleContext>;

/** A step runs at every start: it refreshes its own rows, and leaves all others alone. */
export type SampleStep = (context: SampleContext) => Promise<void>;

function upsertStatement(table: string, columns: string[], key: string[], refresh: string[]): string {
  const list = (names: string[]) => names.map(escapeIdentifier).join(', ');
  const target = `public.${escapeIdentifier(table)}`;
  const changes = refresh
    .filter((name) => columns.includes(name) && !key.includes(name))
    .map(escapeIdentifier)
    .map((name) => `${name} = excluded.${name}`);
  return `insert into ${target} (${list(columns)})
    select ${list(columns)} from jsonb_populate_recordset(null::${target}, $1)
    on conflict (${list(key)}) do ${changes.length > 0 ? `update set ${changes.join(', ')}` : 'nothing'}`;
}

export function createSampleContext(address: BackendAddress, pool: Pool, now: Date) {
  const sql = sqlOn(pool);
  const service = createBackendClient(address.url, address.secretKey);

  return {
    now,
    url: address.url,
    /** Bypasses row rules. */
    sql,
    service,

    /** SQL with a member's rights, for procedures that take the caller from the token. */
    sqlAs: (memberId: string) => sqlAsMember(pool, memberId),

    async upsert<Table extends TableName>(
      table: Table,
      rows: (TablesInsert<Table> & object)[],
      { key, refresh }: UpsertOptions<Table> = {},
    ): Promise<void> {
      // One statement for each set of columns, so that a column left out keeps its default.
      const batches = new Map<string, object[]>();
      for (const row of rows) {
        const columns = Object.entries(row).flatMap(([name, value]) => (value === undefined ? [] : name));
        const statement = upsertStatement(table, columns, key ?? ['id'], refresh ?? columns);
        batches.set(statement, [...(batches.get(statement) ?? []), row]);
      }
      for (const [statement, batch] of batches) await sql(statement, [JSON.stringify(batch)]);
    },

    /** An account that signs in with `sampleEmail(handle)` and `SAMPLE_PASSWORD`. Answers its id. */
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

    /** Answers the public address. Given a function, it draws the bytes only when the object is missing. */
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
