import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { submitUserFeedback } from './feedback';
import { announceNewRelease, runInboxUpkeep } from './inboxUpkeep';

const app = setUpApp();

const titlesOf = async (userId: string) =>
  (
    await app.backend.sql<{ title: string }>(
      "select title from user_notifications where user_id = $1 and status <> 'dismissed' order by title",
      [userId],
    )
  ).map(({ title }) => title);

test('a member gets one welcome message, and is notified once of a newer release', async () => {
  const ana = await app.signInNewMember();
  await runInboxUpkeep();
  expect(await titlesOf(ana.id)).toEqual([]);
  await app.backend.sql('insert into profiles (id) values ($1)', [ana.id]);
  await app.backend.sql(
    `insert into app_releases (platform, version, build_number, title, body)
     values ('all', '1.0.0', '1', 'Old news', 'x'), ('android', '9.0.0', '1', 'For others', 'x'), ('ios', '2.0.0', '1', 'Calmer', 'x')`,
  );

  await runInboxUpkeep();
  await announceNewRelease();
  expect(await titlesOf(ana.id)).toEqual(['Calmer', 'Welcome to Oravine']);

  await app.backend.sql("update user_notifications set status = 'dismissed' where user_id = $1", [ana.id]);
  await runInboxUpkeep();
  await announceNewRelease();
  expect(await titlesOf(ana.id)).toEqual([]);
});

test('feedback is stored with its platform, and refused feedback returns the reason', async () => {
  await app.signInNewMember();
  device.platform = 'web';
  expect(await submitUserFeedback(' Nice\n\n map ')).toMatchObject({ ok: true });
  expect(await submitUserFeedback(' \n ')).toMatchObject({ error: { message: 'feedback_required' } });
  expect(await app.backend.sql('select feedback_text, platform from user_feedback')).toEqual([
    { feedback_text: 'Nice map', platform: 'web' },
  ]);
  for (let times = 0; times < 4; times += 1) await submitUserFeedback('Again');
  expect(await submitUserFeedback('Again')).toMatchObject({ error: { message: 'feedback_rate_limited' } });
});
