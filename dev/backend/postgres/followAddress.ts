import fs from 'node:fs';
import path from 'node:path';

import { escapeLiteral } from 'pg';

import type { Sql } from './connections';

/** Disables triggers while the addresses are replaced, because the content of the rows doesn't change. */
const replaceEverywhere = (before: string, after: string) => `
do $$
declare
  v_column record;
begin
  set local session_replication_role = replica;
  for v_column in
    select c.table_schema, c.table_name, c.column_name, c.udt_name
    from information_schema.columns c join information_schema.tables t using (table_schema, table_name)
    where c.table_schema in ('public', 'private', 'auth') and t.table_type = 'BASE TABLE'
      and c.udt_name in ('text', '_text', 'jsonb') and c.is_generated = 'NEVER'
  loop
    execute format(
      'update %1$I.%2$I set %3$I = replace(%3$I::text, %5$L, %6$L)::%4$s where strpos(%3$I::text, %5$L) > 0',
      v_column.table_schema, v_column.table_name, v_column.column_name, v_column.udt_name,
      ${escapeLiteral(before)}, ${escapeLiteral(after)});
  end loop;
end $$`;

/** Updates the URLs of stored files in all rows, if the backend now runs at another address. */
export async function followAddress(sql: Sql, dataDir: string, url: string): Promise<void> {
  const file = path.join(dataDir, 'address');
  const before = fs.existsSync(file) ? fs.readFileSync(file, 'utf8') : url;
  if (before !== url) await sql(replaceEverywhere(`${before}/`, `${url}/`));
  fs.writeFileSync(file, url);
}
