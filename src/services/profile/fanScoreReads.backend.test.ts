import { setUpApp } from '@dev/testing/appBackend';

import { fetchOwnFanScoreHistory } from './fanScoreReads';

const app = setUpApp();

test('a member can read the twenty newest entries of their own score, but nobody else’s', async () => {
  const [ben, ana] = [await app.backend.createMember(), await app.signInNewMember()];
  await app.backend.sql(
    `insert into fan_score_ledger (user_id, action_type, subject_key, points, created_at)
     select $1, 'share', n::text, n, now() + n * interval '1 second' from generate_series(1, 21) n`,
    [ana.id],
  );

  const history = await fetchOwnFanScoreHistory(ana.id);
  const points = history.ok ? history.data.map((entry) => entry.points) : [];
  expect([points.length, points[0], points.at(-1)]).toEqual([20, 21, 2]);
  expect(await fetchOwnFanScoreHistory(ben.id)).toMatchObject({
    ok: false,
    error: { code: 'AUTH_REQUIRED' },
  });
});
