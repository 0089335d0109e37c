import { Client, Pool, type PoolClient, type QueryResultRow } from 'pg';

export type Sql = <Row extends QueryResultRow = Record<string, unknown>>(
  text: string,
  values?: unknown[],
) => Promise<Row[]>;

export function sqlOn(connection: Pool | PoolClient): Sql {
  return async <Row extends QueryResultRow>(text: string, values?: unknown[]) =>
    (await connection.query<Row>(text, values)).rows;
}

export function openPool(url: string): Pool {
  const pool = new Pool({ connectionString: url, max: 6 });
  // The pool replaces lost connections by itself. But without these listeners, the error of an idle or a busy connection
  // would end the process.
  pool.on('error', () => {});
  pool.on('connect', (client) => client.on('error', () => {}));
  return pool;
}

export async function withConnection<T>(url: string, work: (client: Client) => Promise<T>): Promise<T> {
  const client = new Client({ connectionString: url });
  await client.connect();
  try {
    return await work(client);
  } finally {
    await client.end();
  }
}

export async function inTransaction<T>(
  pool: Pool,
  work: (sql: Sql) => Promise<T>,
  ending: 'commit' | 'rollback' = 'commit',
): Promise<T> {
  const client = await pool.connect();
  try {
    await client.query('begin');
    const result = await work(sqlOn(client));
    await client.query(ending);
    return result;
  } catch (error) {
    // Without a connection, this fails too. Report the first error then.
    await client.query('rollback').catch(() => {});
    throw error;
  } finally {
    client.release();
  }
}

/** Runs the rest of the transaction with the role in these claims. `auth.uid()` returns the member's id from them. */
export async function assumeIdentity(sql: Sql, claims: { role: string }): Promise<void> {
  await sql(`select set_config('request.jwt.claims', $1, true), set_config('role', $2, true)`, [
    JSON.stringify(claims),
    claims.role,
  ]);
}

export function sqlAsMember(pool: Pool, memberId: string | null): Sql {
  const claims = memberId ? { role: 'authenticated', sub: memberId } : { role: 'anon' };
  return (text, values) =>
    inTransaction(pool, async (sql) => {
      await assumeIdentity(sql, claims);
      return sql(text, values);
    });
}
