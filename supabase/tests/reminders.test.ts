import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { createInboxes } from './inboxes';

const backend = setUpTestBackend();
const { join, inboxOf } = createInboxes(backend);

test("a team's fans are reminded of its matches, unless they have switched that off", async () => {
  const [ana, ben] = await Promise.all([join('Ana'), join('Ben')]);
  await backend.sql("insert into fan_passports (user_id, world_cup_teams) values ($1, '{XA}')", [ana.id]);
  await backend.sql(`
    with team as (insert into teams (name, code) values ('Xanadu', 'XA') returning id)
    insert into matches (source_name, match_number, team_a_id, team1_name, team2_name, kickoff_at)
    select source, 7, id, 'Xanadu', 'Utopia', now() + interval '3 hours'
    from team, unnest(array['openfootball/worldcup.json', 'friendlies']) as source`);
  await ana.client.rpc('request_my_team_match_reminders').throwOnError();
  const reminders = await backend.sql<{ link: string }>(
    "select metadata ->> 'deep_link' as link from user_notifications where user_id = $1 order by link",
    [ana.id],
  );
  expect(reminders).toEqual([{ link: 'oravine://match/wc2026-007' }, { link: 'oravine://world-cup' }]);

  await backend.sql('insert into fan_passports (user_id) values ($1)', [ben.id]);
  for (const off of [
    'pref:matchAlertsAndUpdates:0',
    'sport-pref:football_soccer:events:1:alerts:0',
    'team-pref:XA:alerts:1:reminders:0',
  ]) {
    await backend.sql('update fan_passports set world_cup_teams = $2 where user_id = $1', [
      ben.id,
      ['XA', off],
    ]);
    expect((await ben.client.rpc('request_my_team_match_reminders').throwOnError()).data).toBe(0);
  }
});

test('a reminder shows the minutes if the event starts in less than an hour', async () => {
  const ana = await join('Ana');
  for (const hours of [0.25, 3])
    await insertEvent(backend, { created_by: ana.id, starts_at: hoursFromNow(hours) });
  await backend.runJob('remind-of-starts');
  const reminders = await inboxOf(ana, "type = 'match_reminder'");
  expect(new Map(reminders.map(({ told, params }) => [told, params?.count]))).toEqual(
    new Map([
      ['reminder', 3],
      ['reminderMinutes', 15],
    ]),
  );
});
