import path from 'node:path';

import { eventually } from '../testing/eventually';
import { extendSchema } from '../testing/scratchSchema';
import { setUpTestBackend } from '../testing/testBackend';

const backend = setUpTestBackend({
  functionsDir: path.join(__dirname, 'fixtures/functions'),
  functionEnv: { GREETING: 'hello' },
  scheduledJobs: true,
});

const NEVER = '0 0 31 2 *';

const schedule = (name: string, when: string, command: string) =>
  backend.sql('select cron.schedule($1, $2, $3)', [name, when, command]);
const callsFrom = (source: string) => backend.sql('select source from calls where source = $1', [source]);

beforeAll(() => extendSchema(backend, 'create table calls (source text)'));

test("a function gets the caller's token, the request's body and its own settings, and its status is returned unchanged", async () => {
  const { id, client } = await backend.createMember();

  const { data } = await client.functions.invoke('echo', { body: { source: 'app' } });

  expect(data).toEqual({ caller: id, greeting: 'hello' });
  expect(await callsFrom('app')).toHaveLength(1);
  expect((await client.functions.invoke('echo', { body: { fail: true } })).response?.status).toBe(418);
});

test('by default, only members can call a function, and the function gets a path that starts with its name', async () => {
  const { client } = await backend.createMember();

  expect((await client.functions.invoke('members-only')).data).toBe('/members-only');
  for (const keyHolder of [backend.guest(), backend.service()])
    expect((await keyHolder.functions.invoke('members-only')).response?.status).toBe(401);
});

test.each(['unknown', '..%2Ffixtures%2Fecho'])('a call to "%s" gets status 404', async (name) => {
  const { client } = await backend.createMember();
  expect((await client.functions.invoke(name)).response?.status).toBe(404);
});

test('jobs run on their schedule', async () => {
  await schedule('tick', '1 seconds', `insert into calls values ('tick')`);
  await eventually(async () => expect((await callsFrom('tick')).length).toBeGreaterThan(1));
});

test('a job can call a function, and fails if the function fails', async () => {
  await schedule('call', NEVER, `select private.invoke_function('echo', '{"source": "job"}')`);
  await schedule('fail', NEVER, `select private.invoke_function('echo', '{"fail": true}')`);

  await backend.runJob('call');

  expect(await callsFrom('job')).toHaveLength(1);
  await expect(backend.runJob('fail')).rejects.toThrow('answered 418');
});
