import { type ClientBase, DatabaseError } from 'pg';

import { sampleId } from '@dev/sample-data/runner/sampleIds';

import { type Actor, ACTORS, type Write } from './rules';

/**
 * The codes of expected refusals: not allowed, not found, and a procedure's own refusal. Any other error means that the
 * attempt itself is broken.
 */
const REFUSALS = ['42501', 'P0002', '22023'];

export const idOf = (name: string) => sampleId(`access:${name}`);

export const bindIds = (sql: string) =>
  sql.replaceAll(/(?<![\w:']):([a-z_]+)/g, (_, name: string) => `'${idOf(name)}'::uuid`);

export interface Attempt {
  /** SQL that runs first, with the server's rights. */
  prepare?: string;
  /** The attempt succeeds if this statement reads or changes a row. */
  statement: string;
}

async function succeeds(db: ClientBase, actor: Actor, statement: string) {
  const id = idOf(actor);
  const claims = actor === 'guest' ? { role: 'anon' } : { role: 'authenticated', sub: id, session_id: id };
  await db.query(`set local request.jwt.claims = '${JSON.stringify(claims)}'; set local role ${claims.role}`);
  try {
    return Boolean((await db.query(bindIds(statement))).rowCount);
  } catch (error) {
    if (error instanceof DatabaseError && REFUSALS.includes(error.code ?? '')) return false;
    throw error;
  }
}

export async function whoSucceeds(db: ClientBase, { prepare = '', statement }: Attempt): Promise<Actor[]> {
  const actors: Actor[] = [];
  // Members delete files through the storage service, which is allowed to delete rows.
  await db.query(
    `begin; set local storage.allow_delete_query = 'true'; ${bindIds(prepare)}; savepoint prepared`,
  );
  try {
    for (const actor of ACTORS) {
      if (await succeeds(db, actor, statement)) actors.push(actor);
      await db.query('rollback to prepared');
    }
  } finally {
    await db.query('rollback');
  }
  return actors;
}

async function findColumns(db: ClientBase, table: string, write: Write): Promise<string[]> {
  const { rows } = await db.query<{ name: string; granted: boolean }>(
    `select quote_ident(attname) as name,
      has_column_privilege('authenticated', attrelid, attnum, $2) or has_column_privilege('anon', attrelid, attnum, $2) as granted
    from pg_attribute
    where attrelid = $1::regclass and attnum > 0 and not attisdropped and attgenerated = '' and attidentity = ''
    order by attnum`,
    [table, write],
  );
  const granted = rows.filter((row) => row.granted);
  return (granted.length > 0 ? granted : rows).map(({ name }) => name);
}

/**
 * These statements read no column of the table. Otherwise, Postgres would also apply the policies for reads, which
 * could hide that a policy for writes is missing.
 */
export async function planWrites(
  db: ClientBase,
  table: string,
  where = 'true',
): Promise<Record<Write, Attempt>> {
  const inserted = (await findColumns(db, table, 'insert')).join();
  const [updated] = await findColumns(db, table, 'update');
  const firstRow = `ctid = (select ctid from ${table} where ${where} limit 1)`;
  const keepCopy = `create temp table stored as select * from ${table} where ${firstRow};
    grant select on stored to public`;
  const dropOthers = `delete from ${table} where not (${where})`;

  return {
    insert: {
      prepare: `${keepCopy}; delete from ${table} where ${firstRow}`,
      statement: `insert into ${table} (${inserted}) select ${inserted} from stored`,
    },
    update: {
      prepare: `${keepCopy}; ${dropOthers}`,
      statement: `update ${table} set ${updated} = (select ${updated} from stored)`,
    },
    delete: { prepare: dropOthers, statement: `delete from ${table}` },
  };
}
