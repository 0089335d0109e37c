import fs from 'node:fs';
import path from 'node:path';

import type { ClientBase } from 'pg';

import type { BackendClient } from '@dev/backend/backendClient';
import { withConnection } from '@dev/backend/postgres/connections';
import type { Member } from '@dev/backend/testing/backendKit';
import { joinChannel } from '@dev/backend/testing/channels';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { untyped } from '@dev/backend/testing/untypedClient';

import { type Attempt, bindIds, idOf, planWrites, whoSucceeds } from './attempts';
import { CALLS, CHANNEL_POLICIES, CHANNELS } from './calls';
import { CONTRIBUTIONS } from './contributions';
import { type Actor, ACTORS, type Audience, NOBODY, type TableRule, WRITES } from './rules';
import { BUCKETS, LIVE_TABLES, TABLES } from './tables';

const readSql = (file: string) => bindIds(fs.readFileSync(path.join(__dirname, file), 'utf8'));

const HIDE_PROFILE = "update profiles set privacy_visibility = 'private'";
const HIDE_EVENTS = "update watch_events set visibility = 'private'";
const TURN_EVENTS_PRIVATE = `${readSql('visits.sql')}; ${HIDE_EVENTS}`;
/** The changes that are made before an attempt, for each part of an `Audience`. */
const CIRCUMSTANCES: [keyof Audience, string][] = [
  ['whenPublic', ''],
  ['whenProfileIsPrivate', HIDE_PROFILE],
  ['whenEventsTurnPrivate', TURN_EVENTS_PRIVATE],
  ['whenBothArePrivate', `${HIDE_PROFILE}; ${HIDE_EVENTS}`],
];
/** Server functions that members may call. Each checks the member's own rights, or reads only the request. */
const FOR_MEMBERS = ['get-live-join-token', 'manage-audio-room', 'scene-search-embeddings'];
const SERVER_FUNCTIONS = fs
  .readdirSync(path.join(__dirname, '../../functions'))
  .filter((name) => !name.startsWith('_') && !FOR_MEMBERS.includes(name));

const backend = setUpTestBackend();
const withDatabase = <T>(work: (db: ClientBase) => Promise<T>) =>
  withConnection(backend.address.databaseUrl, work);
const listNames = async (query: string) =>
  (await backend.sql<{ name: string }>(query)).map(({ name }) => name).sort();

const tableOf = (row: string) => row.slice(0, row.indexOf(' '));
const members = new Map<string, Member>();
const clientOf = (actor: string) => members.get(actor)?.client ?? backend.guest();

beforeAll(async () => {
  for (const name of ['owner', 'stranger', 'blocked', 'friend']) {
    members.set(name, await backend.createMember({ id: idOf(name), email: `${name}@example.com` }));
  }
  await withDatabase((db) => db.query(readSql('world.sql')));
});

function findAudience({ prepare = '', statement }: Attempt): Promise<Partial<Audience>> {
  return withDatabase(async (db) => {
    const audience: Partial<Audience> = {};
    for (const [circumstance, changes] of CIRCUMSTANCES)
      audience[circumstance] = await whoSucceeds(db, { prepare: `${changes}; ${prepare}`, statement });
    return audience;
  });
}

// Clients may read only some columns of these tables.
const PARTLY_READABLE: Record<string, string> = { candidate_places: 'id', event_rsvps: 'id, user_id' };
const readableColumns = (table: string) => PARTLY_READABLE[table] ?? '*';

/**
 * This goes through the gateway, where nothing can be rolled back. So use it only for reads, and only while everything
 * is public.
 */
async function whoIsAnswered(ask: (client: BackendClient) => Promise<unknown>): Promise<Actor[]> {
  const answers = await Promise.all(ACTORS.map((actor) => ask(clientOf(actor))));
  return ACTORS.filter((_, index) => answers[index]);
}

async function expectRule([readers, ...ownerWrites]: TableRule, table: string, where = 'true') {
  const rows = `select ${readableColumns(table)} from ${table} where ${where}`;
  expect({ storedRows: (await backend.sql(`${rows} limit 1`)).length }).toEqual({ storedRows: 1 });
  // Ignore rows with the caller's own id. They describe the caller's own activity, and reveal nothing new.
  const statement = `select from (${rows}) as found
    where (auth.uid() <> :owner and strpos(found::text, auth.uid()::text) > 0) is not true limit 1`;
  expect(await findAudience({ statement })).toEqual(readers);

  // Views can't be written. The test of the grants below checks that.
  if (
    (await backend.sql("select from pg_views where schemaname = 'public' and viewname = $1", [table])).length
  )
    return;
  await withDatabase(async (db) => {
    const attempts = await planWrites(db, table, where);
    for (const write of WRITES) {
      expect({ [write]: await whoSucceeds(db, attempts[write]) }).toEqual({
        [write]: ownerWrites.includes(write) ? ['owner'] : [],
      });
    }
  });
}

test('everything that a client can reach has an entry in these tests', async () => {
  const called = Object.keys(CALLS).join(' ');
  const procedures = await listNames(
    "select proname as name from pg_proc where pronamespace = 'public'::regnamespace",
  );

  expect(procedures.filter((name) => !new RegExp(`\\b${name}\\(`).test(called))).toEqual([]);
  // Calls are matched by name, so a second procedure with the same name wouldn't be tested.
  expect(procedures).toEqual([...new Set(procedures)]);
  expect(
    await listNames(`select distinct relname as name from pg_attribute join pg_class on oid = attrelid
      where relnamespace = 'public'::regnamespace and attname ~ '(^|_)(event|content|comment|festival_session|live_session)_id$'
        and has_column_privilege('authenticated', attrelid, attnum, 'insert')`),
  ).toEqual([...new Set(Object.keys(CONTRIBUTIONS).map(tableOf))].sort());
  expect(
    await listNames(`select relname as name from pg_class
      where relnamespace = 'public'::regnamespace and relkind in ('r', 'p', 'v', 'm', 'f')`),
  ).toEqual(Object.keys(TABLES).sort());
  expect(await listNames('select id as name from storage.buckets')).toEqual(Object.keys(BUCKETS).sort());
  expect(
    await listNames(
      "select tablename as name from pg_publication_tables where pubname = 'supabase_realtime'",
    ),
  ).toEqual(LIVE_TABLES);
  expect(await listNames("select policyname as name from pg_policies where schemaname = 'realtime'")).toEqual(
    CHANNEL_POLICIES,
  );
});

test('no client may access a private table, write through a view, or truncate a table', async () => {
  const granted = await listNames(`
    select relname as name from pg_class, unnest(array['anon', 'authenticated']) as client
    where relkind in ('r', 'p', 'v', 'm', 'f') and relnamespace::regnamespace::text in ('public', 'private')
      and case
        when relnamespace = 'private'::regnamespace then has_table_privilege(client, oid, 'delete, truncate')
          or has_any_column_privilege(client, oid, 'select, insert, update')
        when relkind = 'v' then has_table_privilege(client, oid, 'delete')
          or has_any_column_privilege(client, oid, 'insert, update')
        else has_table_privilege(client, oid, 'truncate') end`);

  expect(granted).toEqual([]);
});

test.each(Object.entries(TABLES))('the table %s follows its rule', async (table, rule) => {
  await expectRule(rule, table);

  const read = async (client: BackendClient) =>
    (await untyped(client).from(table).select(readableColumns(table)).limit(1)).data?.length;
  expect(await whoIsAnswered(read)).toEqual(rule[0].whenPublic);
});

test('once an event has turned private, only its owner can read later changes to it, in any table', async () => {
  const prepare = `${TURN_EVENTS_PRIVATE}, title = 'Hush', venue_name = 'Hush', city_name = 'Hush', vibe_tags = '{Hush}';
    select private.refresh_preference_profiles();
    select private.take_step(task, subject_id, after) from private.queued_work`;
  const audience = await withDatabase(async (db) => {
    const readers: [string, Actor[]][] = [];
    for (const table of Object.keys(TABLES)) {
      const statement = `select from (select ${readableColumns(table)} from ${table}) as found where found::text ~ 'Hush'`;
      readers.push([table, await whoSucceeds(db, { prepare, statement })]);
    }
    return Object.fromEntries(readers.filter(([, actors]) => actors.length > 0));
  });

  expect(audience).toEqual({
    watch_events: ['owner'],
    event_exact_locations: ['owner'],
    pulse_activity: ['owner'],
  });
});

test.each([
  ['clip', "update pulse_clips set visibility = 'private'"],
  ['clip', "update pulse_clips set created_at = now() - interval '25 hours'"],
  ['post', "update pulse_posts set visibility = 'private'"],
  ['live', "update pulse_live_sessions set visibility = 'private'"],
  ['list', 'update curated_lists set published_at = null'],
])(
  'a private, expired or unpublished %s is hidden from others, with everything about it',
  async (name, change) => {
    const prepare = `${readSql('responses.sql')}; ${change}`;
    const readers = await withDatabase(async (db) => {
      const found: [string, Actor[]][] = [];
      for (const table of Object.keys(TABLES)) {
        const statement = `select from (select ${readableColumns(table)} from ${table}) as found where strpos(found::text, :${name}::text) > 0`;
        found.push([table, await whoSucceeds(db, { prepare, statement })]);
      }
      return found.filter(([, actors]) => actors.length > 0);
    });

    expect(readers.length).toBeGreaterThan(1);
    expect(readers.filter(([, actors]) => actors.join() !== 'owner')).toEqual([]);
  },
);

test.each(Object.entries(CONTRIBUTIONS))('only its audience can add to %s', async (row, audience) => {
  // Delete the owner's rows first, because they would conflict with the new ones.
  const prepare = `delete from ${tableOf(row)} where true`;

  expect(await findAudience({ prepare, statement: `insert into ${row}` })).toEqual(audience);
});

test.each(Object.entries(BUCKETS))('the bucket %s follows its rule', async (bucket, { isPublic, rule }) => {
  expect(await backend.sql('select public from storage.buckets where id = $1', [bucket])).toEqual([
    { public: isPublic },
  ]);
  await expectRule(rule, 'storage.objects', `bucket_id = '${bucket}'`);

  const list = async ({ storage }: BackendClient) =>
    (await storage.from(bucket).list(idOf('owner'))).data?.length;
  expect(await whoIsAnswered(list)).toEqual(rule[0].whenPublic);
});

test.each(Object.entries(CALLS))('only its audience gets an answer from %s', async (call, audience) => {
  const statement = `select from (select (${call})::text as answer) as answers where answer <> 'false'`;

  expect(await findAudience({ statement })).toEqual(audience);
});

test.each(Object.entries(CHANNELS))('only its audience can use channel %s', async (name, expected) => {
  const topic = name.replace(/\w+$/, idOf);
  const send = (extension: string) =>
    `insert into realtime.messages (topic, extension) values ('${topic}', '${extension}')`;
  const prepare = `set local realtime.topic = '${topic}'; ${send('broadcast')}`;

  expect({
    hear: await findAudience({ prepare, statement: 'select from realtime.messages' }),
    showPresence: await findAudience({ prepare, statement: send('presence') }),
    broadcast: await findAudience({ prepare, statement: send('broadcast') }),
  }).toEqual({ ...expected, broadcast: NOBODY });

  const join = (client: BackendClient) =>
    joinChannel(client.channel(topic, { config: { private: true } })).catch(() => null);
  expect(await whoIsAnswered(join)).toEqual(expected.hear.whenPublic);
});

test.each(LIVE_TABLES)('changes to %s are sent only to actors who may read the row', async (table) => {
  const reached = new Set<string>();
  const caughtUp = new Set<string>();
  const channels = await Promise.all(
    ACTORS.map((actor) =>
      joinChannel(
        clientOf(actor)
          .channel(table)
          .on('postgres_changes', { event: '*', schema: 'public', table }, () => reached.add(actor))
          .on('broadcast', { event: 'end' }, () => caughtUp.add(actor)),
      ),
    ),
  );

  // A feed delivers in order. So a client that has received the "end" message has received everything before it.
  const [key] = await listNames(
    `select attname as name from pg_attribute where attrelid = '${table}'::regclass and attnum = 1`,
  );
  await backend.sql(
    `update ${table} set ${key} = ${key}; select realtime.send('{}', 'end', '${table}', false)`,
  );
  await eventually(() => expect(caughtUp.size).toBe(ACTORS.length));
  await Promise.all(channels.map((channel) => channel.unsubscribe()));

  expect(ACTORS.filter((actor) => reached.has(actor))).toEqual(TABLES[table]?.[0].whenPublic);
});

test.each(SERVER_FUNCTIONS)('no client may call the server function %s as a job does', async (name) => {
  // Members may also call `process-creator-media-assets`, but only with the id of their own upload.
  const answers = await Promise.all(ACTORS.map((actor) => clientOf(actor).functions.invoke(name)));

  expect(answers.map(({ response }) => response?.status)).toEqual(ACTORS.map(() => 403));
});
