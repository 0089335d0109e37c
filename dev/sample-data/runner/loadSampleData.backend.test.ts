import { setUpTestBackend } from '@dev/backend/testing/testBackend';

import { loadSampleData } from './loadSampleData';
import { SAMPLE_PASSWORD, sampleEmail } from './sampleAccounts';
import type { SampleStep } from './sampleContext';
import { sampleMemberId } from './sampleIds';

const backend = setUpTestBackend();

test('a step run again refreshes the columns it names, and keeps what a person changed', async () => {
  await backend.sql(`insert into storage.buckets values ('samples', 'samples', true)`);
  const draw = jest.fn(async () => Buffer.from('portrait'));
  const step: SampleStep = async ({ now, ensureMember, upsert, upload }) => {
    const id = await ensureMember('tester');
    await upload('samples', 'tester.txt', draw, 'text/plain');
    await upsert('profiles', [{ id, display_name: 'Tester', bio: now.toISOString() }], { refresh: ['bio'] });
  };

  await loadSampleData(backend.address, [step], new Date(0));
  await backend.sql(`update profiles set display_name = 'Renamed'`);
  await loadSampleData(backend.address, [step], new Date(1000));

  const { id } = await backend.signIn({ email: sampleEmail('tester'), password: SAMPLE_PASSWORD });
  expect(id).toBe(sampleMemberId('tester'));
  expect(await backend.sql('select display_name, bio from profiles where id = $1', [id])).toEqual([
    { display_name: 'Renamed', bio: new Date(1000).toISOString() },
  ]);
  expect(draw).toHaveBeenCalledTimes(1);
});

test('the sample data loads at every start, and brings the World Cup’s scenes once staff revive it', async () => {
  const countParties = () => backend.sql('select from watch_events where is_world_cup_event');
  await loadSampleData(backend.address);
  expect(await countParties()).toEqual([]);
  await backend.sql(
    `insert into app_feature_flags (key, enabled) values ('world_cup_2026_force_active', true)`,
  );
  await loadSampleData(backend.address);
  expect((await countParties()).length).toBeGreaterThan(0);
}, 120_000);
