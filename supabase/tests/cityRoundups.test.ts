import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { createInboxes } from './inboxes';

const backend = setUpTestBackend();
const { join, inboxOf } = createInboxes(backend);

test('the members of a city get at most one approved roundup a week, and no push for it during quiet hours', async () => {
  const [ana, ben, cleo] = await Promise.all([join('Ana'), join('Ben'), join('Cleo')]);
  await backend.sql(
    "insert into fan_passports (user_id, home_city_key) values ($1, 'miami'), ($2, 'austin'), ($3, 'nyc-metro')",
    [ana.id, ben.id, cleo.id],
  );
  await backend.sql(
    `insert into user_notification_preferences (user_id, settings)
     values ($1, '{"quietHoursEnabled": true, "quietHoursStartMinutes": 0, "quietHoursEndMinutes": 1439}')`,
    [ana.id],
  );
  const token = 'ExponentPushToken[miami]';
  await ana.client
    .rpc('upsert_notification_device', { p_expo_push_token: token, p_platform: 'ios' })
    .throwOnError();
  const announce = async (title: string, city = 'miami') => {
    const [list] = await backend.sql<{ id: string }>(
      'insert into curated_lists (title, city_key, published_at) values ($1, $2, now()) returning id',
      [title, city],
    );
    const eventId = await insertEvent(backend, {});
    await backend.sql('insert into curated_list_items (list_id, event_id) values ($1, $2)', [
      list?.id,
      eventId,
    ]);
    await backend.sql('insert into private.roundup_decisions values ($1, true)', [list?.id]);
  };

  await announce('Best Bars');
  expect(await inboxOf(ana)).toEqual([]);
  await announce('Weekend Picks');
  await announce('Upcoming');
  expect(await inboxOf(ana)).toMatchObject([
    { told: 'roundup', params: { city: 'Miami', list: 'Weekend Picks' } },
  ]);
  expect(await inboxOf(ben)).toEqual([]);
  await announce('This Week', 'nyc-new-jersey');
  expect(await inboxOf(cleo)).toMatchObject([{ told: 'roundup', params: { city: 'NYC / NJ Metro' } }]);
  await backend.runJob('send-pushes');
  expect(await backend.inbox(token)).toEqual([]);

  await backend.sql("update curated_lists set published_at = null where title = 'Weekend Picks'");
  expect(await inboxOf(ana)).toEqual([]);
});

test('a member gets the roundups of their home city, or of their destination during a trip', async () => {
  const cityOf = async (passport: object) =>
    (
      await backend.sql<{ city: string }>(
        'select private.roundup_city(jsonb_populate_record(null::fan_passports, $1)) as city',
        [JSON.stringify(passport)],
      )
    )[0]?.city;

  expect(await cityOf({ home_city_key: 'nyc-metro' })).toBe('nyc-new-jersey');
  const newark = { home_city_key: 'nyc_jersey', home_city_name: 'Newark' };
  expect(await cityOf(newark)).toBe('newark-nj-us');
  expect(await cityOf({ home_city_key: 'miami', home_city_name: 'Newark' })).toBe('miami');
  const trip = { ...newark, travel_mode_enabled: true, travel_city_key: 'austin' };
  expect(await cityOf(trip)).toBe('austin');
  expect(await cityOf({ ...trip, travel_until: '2020-01-01' })).toBe('newark-nj-us');
  // A trip's last day ends at midnight local time. When that day starts in the far west, it is already over in the far
  // east.
  const [today] = await backend.sql<{ day: string }>(
    "select (now() at time zone 'Etc/GMT+12')::date::text as day",
  );
  const lastDay = { ...trip, travel_until: today?.day };
  expect(await cityOf({ ...lastDay, travel_timezone: 'Etc/GMT+12' })).toBe('austin');
  expect(await cityOf({ ...lastDay, travel_timezone: 'Pacific/Kiritimati' })).toBe('newark-nj-us');
  expect(await cityOf({ ...trip, travel_until: '2999-01-01', travel_timezone: 'Mars/Olympus' })).toBe(
    'austin',
  );
  expect(await cityOf({ ...trip, travel_mode_enabled: false, travel_timezone: 'Mars/Olympus' })).toBe(
    'newark-nj-us',
  );
  expect(await cityOf({})).toBeNull();
});
