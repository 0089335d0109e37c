/** A query that finds all objects which break the rule, and a fault that proves that the query works. */
export type SchemaRule = {
  rule: string;
  offenders: string;
  /** The list of allowed exceptions in `reviewed/<area>.json`. */
  excusedBy?: 'guestFunctions' | 'ownerViews' | 'boundedTexts';
  /** Creates an object that breaks the rule. Its name must contain "planted". */
  fault: string;
};

const OUR_SCHEMAS = `('public'::regnamespace, 'private'::regnamespace)`;
const POLICIES = `select tablename || ': ' || policyname as name from pg_policies`;
const RELATIONS = `select relname as name from pg_class where relnamespace = 'public'::regnamespace`;
const FOREIGN_KEYS = `select conname as name from pg_constraint where contype = 'f' and connamespace in ${OUR_SCHEMAS}`;
const TABLE = 'create table planted (owner uuid)';

const clientsMay = (privileges: string) =>
  `(has_any_column_privilege('anon', oid, '${privileges}') or has_any_column_privilege('authenticated', oid, '${privileges}'))`;

export const SCHEMA_RULES: SchemaRule[] = [
  {
    rule: 'every exposed table has row-level security',
    offenders: `${RELATIONS} and relkind in ('r', 'p') and not relrowsecurity`,
    fault: TABLE,
  },
  {
    rule: 'no write policy is always true',
    offenders: `${POLICIES} where cmd <> 'SELECT' and permissive = 'PERMISSIVE'
      and roles <> '{service_role}' and 'true' in (qual, with_check)`,
    fault: `${TABLE}; create policy open on planted for update to authenticated using (owner is null) with check (true)`,
  },
  {
    rule: 'every policy names its roles',
    offenders: `${POLICIES} where 'public' = any(roles)`,
    fault: `${TABLE}; create policy anyone on planted for select using (true)`,
  },
  {
    rule: 'no policy reads the token once for each row',
    offenders: String.raw`${POLICIES} where concat(qual, with_check) ~ '(?<!SELECT \(*)auth\.(uid|jwt|role|email)\('`,
    fault: `${TABLE}; create policy slow on planted to authenticated using (owner = auth.uid())`,
  },
  {
    rule: 'no policy uses "exists", which can make Postgres read a whole table',
    offenders: `${POLICIES} where concat(qual, with_check) ~ 'EXISTS'`,
    fault: `${TABLE}; create policy vast on planted for select to authenticated
      using (exists (select from profiles where id = owner))`,
  },
  {
    rule: 'no policy calls an SQL function that calls another function, which Postgres would plan again for each row',
    offenders: `select proname as name from pg_proc where pronamespace = 'private'::regnamespace
      and prolang = (select oid from pg_language where lanname = 'sql') and (prosecdef or proconfig is not null)
      and prosrc ~ 'private\\.'
      and exists (select from pg_policies where strpos(concat(qual, with_check), 'private.' || proname || '(') > 0)`,
    fault: `create function private.planted(uuid) returns boolean language sql stable set search_path = ''
      as 'select private.can_view_profile($1)';
      ${TABLE}; create policy slow on planted for select to authenticated using (private.planted(owner))`,
  },
  {
    rule: 'every "security definer" function sets its own search path',
    offenders: `select proname as name from pg_proc where pronamespace in ${OUR_SCHEMAS} and prosecdef
      and not exists (select from unnest(proconfig) setting where setting like 'search_path=%')`,
    fault: `create function private.planted() returns int language sql security definer as 'select 1'`,
  },
  {
    rule: 'no function changes all rows of a table, which a hosted REST interface refuses',
    offenders: String.raw`select proname as name from pg_proc, regexp_split_to_table(prosrc, ';') as statement
      where pronamespace in ${OUR_SCHEMAS} and statement !~* '\mwhere\M'
        and statement ~* '\m(delete from\s|update\s+(?!set\M)\S+\s+(as\s+)?(\w+\s+)?set\M)'`,
    fault: `${TABLE}; create function planted() returns void language sql as 'delete from planted'`,
  },
  {
    rule: 'guests may call only reviewed functions',
    offenders: `select proname as name from pg_proc where pronamespace = 'public'::regnamespace
      and prorettype <> 'trigger'::regtype and has_function_privilege('anon', oid, 'execute')`,
    excusedBy: 'guestFunctions',
    fault: `create function planted() returns int language sql as 'select 1'; grant execute on function planted to public`,
  },
  {
    rule: 'only reviewed views bypass row-level security',
    offenders: `${RELATIONS} and relkind in ('v', 'm') and ${clientsMay('select')}
      and not coalesce(reloptions && '{security_invoker=true,security_invoker=on}', false)`,
    excusedBy: 'ownerViews',
    fault: 'create view planted as select 1',
  },
  {
    rule: 'clients cannot write through a view that bypasses row-level security',
    offenders: `${RELATIONS} and relkind = 'v' and pg_relation_is_updatable(oid, true) > 0
      and (${clientsMay('insert, update')} or has_table_privilege('anon', oid, 'delete')
        or has_table_privilege('authenticated', oid, 'delete'))
      and not coalesce(reloptions && '{security_invoker=true,security_invoker=on}', false)`,
    fault: `${TABLE}; create view planted_view as select * from planted`,
  },
  {
    rule: 'every text that a client writes has a limit',
    offenders: `select relname || '.' || attname as name from pg_attribute join pg_class on pg_class.oid = attrelid
      where relnamespace = 'public'::regnamespace and relkind = 'r' and attnum > 0
        and atttypid in ('text'::regtype, 'text[]'::regtype, 'jsonb'::regtype)
        and (has_column_privilege('authenticated', attrelid, attnum, 'insert')
          or has_column_privilege('authenticated', attrelid, attnum, 'update'))
        and not exists (
          select from pg_constraint where conrelid = attrelid and attnum = any (conkey)
            and (contype = 'f' or pg_get_constraintdef(oid) ~ '_length|ANY|<@|~'))`,
    excusedBy: 'boundedTexts',
    fault: `${TABLE}; alter table planted add body text; grant insert on planted to authenticated`,
  },
  {
    rule: 'every table that clients can write to limits how many rows one request changes',
    // Each table needs a trigger for inserted, updated and deleted rows.
    offenders: `${RELATIONS} and relkind in ('r', 'p')
      and (${clientsMay('insert, update')} or has_table_privilege('anon', oid, 'delete')
        or has_table_privilege('authenticated', oid, 'delete'))
      and not exists (
        select from pg_trigger
        where tgrelid = pg_class.oid and tgfoid = 'private.limit_rows'::regproc and tgtype = 31 and tgenabled = 'O')`,
    fault: TABLE,
  },
  {
    rule: 'every foreign key has an index',
    offenders: `${FOREIGN_KEYS} and not exists (
      select from pg_index where indrelid = conrelid
        and (indkey::int2[])[0:cardinality(conkey) - 1] @> conkey
        and (indpred is null or pg_get_expr(indpred, indrelid) ~ '^\\(\\w+ IS NOT NULL\\)$'))`,
    fault: `create table planted (day date, owner uuid references auth.users); create index on planted (day, owner)`,
  },
  {
    rule: 'every foreign key to a member defines what happens when the member is deleted',
    offenders: `${FOREIGN_KEYS} and confdeltype = 'a' and confrelid in ('auth.users'::regclass, 'profiles'::regclass)`,
    fault: 'create table planted (owner uuid references auth.users)',
  },
  {
    rule: 'no table with a change feed has a member id in its primary key, because all subscribers get the keys of deleted rows',
    offenders: `select key.conrelid::regclass::text as name
      from pg_publication_rel
      join pg_constraint key on key.conrelid = prrelid and key.contype = 'p'
      join pg_constraint member on member.conrelid = prrelid and member.contype = 'f' and member.conkey && key.conkey
      where member.confrelid in ('auth.users'::regclass, 'profiles'::regclass)`,
    fault: `create table planted (owner uuid primary key references auth.users on delete cascade);
      alter publication supabase_realtime add table planted`,
  },
  {
    rule: 'every table with a change feed has a primary key',
    offenders: `select prrelid::regclass::text as name from pg_publication_rel
      where not exists (select from pg_index where indrelid = prrelid and indisprimary)`,
    fault: `${TABLE}; alter publication supabase_realtime add table planted`,
  },
];
