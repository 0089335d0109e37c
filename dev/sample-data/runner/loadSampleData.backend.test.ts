import { setUpTestBackend } from '@dev/backend/testing/testBackend';

import { DAY_MS } from '@/core/time/durations';

import { loadSampleData } from './loadSampleData';
import { SAMPLE_PASSWORD, sampleEmail } from './sampleAccounts';
import type { SampleStep } from './sampleContext';
import { sampleMemberId } from './sampleIds';

const backend = setUpTestBackend();

test("running a step again updates the times, draws no picture twice, and doesn't undo what a person changed or deleted", async () => {
  await backend.sql(`insert into storage.buckets values ('samples', 'samples', true)`);
  const draw = jest.fn(async () => Buffer.from('portrait'));
  const step: SampleStep = async ({ now, ensureMember, upsert, upload }) => {
    const id = await ensureMember('tester');
    await upload('samples', 'tester.txt', draw, 'text/plain');
    await upsert(
      'profiles',
      [{ id, display_name: 'Tester', bio: 'New here', created_at: now.toISOString() }],
      {
        refresh: ['display_name', 'created_at'],
      },
    );
    await upsert(
      'user_follows',
      ['BR', 'MX'].map((subject_key) => ({ user_id: id, subject_type: 'team', subject_key })),
      { key: ['user_id', 'subject_type', 'subject_key'], once: true },
    );
  };

  await loadSampleData(backend.address, [step], new Date(0));
  await backend.sql(`update profiles set bio = 'At home here'`);
  await backend.sql(`delete from user_follows where subject_key = 'BR'`);
  await loadSampleData(backend.address, [step], new Date(1000));

  const { id } = await backend.signIn({ email: sampleEmail('tester'), password: SAMPLE_PASSWORD });
  expect(id).toBe(sampleMemberId('tester'));
  expect(await backend.sql('select display_name, bio, created_at from profiles where id = $1', [id])).toEqual(
    [{ display_name: 'Tester', bio: 'At home here', created_at: new Date(1000) }],
  );
  expect(await backend.sql('select subject_key from user_follows')).toEqual([{ subject_key: 'MX' }]);
  expect(draw).toHaveBeenCalledTimes(1);
});

test("loading the sample data again after months moves its events to new dates, and keeps people's changes", async () => {
  const countParties = () => backend.sql('select from watch_events where is_world_cup_event');
  await loadSampleData(backend.address);
  expect(await countParties()).toEqual([]);
  const maya = sampleMemberId('maya');
  await backend.sql(`update watch_events set title = 'Renamed' where created_by = $1`, [maya]);
  await backend.sql('delete from event_rsvps where user_id = $1 and status = $2', [maya, 'maybe']);
  await backend.sql(
    `insert into app_feature_flags (key, enabled) values ('world_cup_2026_force_active', true)`,
  );

  const later = new Date(Date.now() + 240 * DAY_MS);
  await loadSampleData(backend.address, undefined, later);
  expect((await countParties()).length).toBeGreaterThan(0);
  expect(
    await backend.sql(`select from watch_events where created_by = $1 and title <> 'Renamed'`, [maya]),
  ).toEqual([]);
  expect(
    await backend.sql('select from event_rsvps where user_id = $1 and status = $2', [maya, 'maybe']),
  ).toEqual([]);
  expect(await backend.sql(`select from private.event_news where kind = 'time'`)).toEqual([]);
  const [{ ahead } = { ahead: 0 }] = await backend.sql<{ ahead: number }>(
    'select count(*)::int as ahead from watch_events where starts_at > $1',
    [later],
  );
  expect(ahead).toBeGreaterThan(500);
});
