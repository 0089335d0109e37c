/*
 * Tests the REST interface through the real Supabase client: row policies under parallel use,
 * error codes, the size limit for bodies, and the recording of schema errors and database
 * warnings. The tests share one `notes` table, which isn't emptied between them, so counts of rows
 * depend on their order.
 */
import { extendSchema } from '../testing/scratchSchema';
import { setUpTestBackend } from '../testing/testBackend';
import { untyped } from '../testing/untypedClient';

const backend = setUpTestBackend();

// `owner` defaults to the caller, so the tests insert just a body. Postgres doesn't look for the
// table in `broken` until the function runs, so creating it succeeds and calling it fails.
beforeAll(() =>
  extendSchema(
    backend,
    `create table notes (id serial primary key, owner uuid default auth.uid(), body text unique);
     alter table notes enable row level security;
     create policy own on notes to authenticated using (owner = auth.uid());
     create function refuse() returns void language plpgsql as $$ begin raise 'not_today'; end $$;
     create function weigh(body text) returns integer language sql as 'select length(body)';
     create function dawdle() returns void language sql as 'select pg_sleep(10)';
     grant execute on function dawdle to anon;
     create function broken() returns void language plpgsql as $$ begin perform from nowhere; end $$`,
  ),
);

test('fifty members who read at the same time each see only their own rows', async () => {
  const members = await Promise.all(Array.from({ length: 50 }, () => backend.createMember()));

  // The requests overlap on purpose: an identity that leaked from one request to another would
  // show up as a wrong owner or a foreign row.
  const seen = await Promise.all(
    members.map(async ({ id, client }) => {
      await untyped(client).from('notes').insert({ body: id });
      return (await untyped(client).from('notes').select('owner, body')).data;
    }),
  );

  expect(seen).toEqual(members.map(({ id }) => [{ owner: id, body: id }]));
  const count = { count: 'exact', head: true } as const;
  // The policy is for `authenticated`, so a guest counts no rows instead of getting an error. The
  // service role isn't bound by row policies and counts all fifty.
  expect((await untyped(backend.guest()).from('notes').select('*', count)).count).toBe(0);
  expect((await untyped(backend.service()).from('notes').select('*', count)).count).toBe(50);
});

test("the database's error codes and messages reach the client unchanged", async () => {
  const member = untyped((await backend.createMember()).client);
  const guest = untyped(backend.guest());
  await member.from('notes').insert({ body: 'taken' });

  // In order: a duplicate in the unique column, a guest's insert against the row policy, and a
  // guest without the right to execute. P0001 is the code of a plain `raise`, and 57014 means that
  // the statement was cancelled before its ten seconds were over.
  expect((await member.from('notes').insert({ body: 'taken' })).error?.code).toBe('23505');
  expect((await guest.from('notes').insert({ body: 'new' })).error?.code).toBe('42501');
  expect((await guest.rpc('refuse')).error?.code).toBe('42501');
  expect((await member.rpc('refuse')).error).toMatchObject({ code: 'P0001', message: 'not_today' });
  expect((await guest.rpc('dawdle')).error?.code).toBe('57014');
});

test('a request with a body of a million characters is refused', async () => {
  const member = untyped((await backend.createMember()).client);
  const body = 'x'.repeat(1_000_000);

  // The limit holds for a function call and an insert, for members and guests. The third request,
  // with a thousand characters, shows that ordinary bodies still pass.
  const replies = [
    await member.rpc('weigh', { body }),
    await untyped(backend.guest()).from('notes').insert({ body }),
    await member.from('notes').insert({ body: body.slice(0, 1000) }),
  ];
  expect(replies.map(({ status }) => status)).toEqual([413, 413, 201]);
});

test("requests that don't match the schema are answered like on a hosted project, and recorded", async () => {
  const client = untyped((await backend.createMember()).client);

  const replies = [
    await client.from('nowhere').select(),
    await client.from('nowhere').insert({}),
    await client.rpc('nothing'),
    await client.rpc('broken'),
    await client.from('notes').select('missing'),
  ];
  // A reply to a HEAD request has no body to carry the code, yet the error must be recorded. It is
  // the sixth entry expected below.
  await client.from('notes').select('missing', { count: 'exact', head: true });

  const codes = ['PGRST205', 'PGRST205', 'PGRST202', '42P01', '42703'];
  expect(replies.map(({ error }) => error?.code)).toEqual(codes);
  expect((await backend.takeSchemaErrors()).map(({ code }) => code)).toEqual([...codes, '42703']);

  // This error isn't taken from the record, so `assertNoFaults` must fail and name the request.
  await client.rpc('nothing');
  await expect(backend.assertNoFaults()).rejects.toThrow('POST /rest/v1/rpc/nothing: PGRST202');
});

test('a warning of the database is recorded together with its origin', async () => {
  // The message has a line break and a letter beyond ASCII, and both must survive. The expected
  // tab is how Postgres indents the further lines of a log entry.
  await backend.sql(`do $$ begin raise warning E'Kept\nquiet: é' using hint = 'Look here'; end $$`);
  expect(await backend.takeWarnings()).toEqual([
    expect.stringMatching(
      /^Kept\n\tquiet: é\nHINT: {2}Look here\nCONTEXT: {2}PL\/pgSQL function inline_code_block line 1/,
    ),
  ]);

  // A warning that no test takes counts as a fault.
  await backend.sql(`do $$ begin raise warning 'Telling failed'; end $$`);
  await expect(backend.assertNoFaults()).rejects.toThrow('Telling failed');
});
