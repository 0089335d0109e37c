/*
 * Runs the inbox and settings functions against a test database, with members created through the
 * app's test setup. Notifications are inserted by the database's own `notify_member` function, and
 * some are then backdated by SQL to reach age limits. The checks compare what a member sees
 * through the services with what the tables hold, so they also cover rules that live in the
 * database.
 */
import { setUpApp } from '@dev/testing/appBackend';

import { shapeStoredItems } from '@/domain/notifications/composeInbox';
import { defaultNotificationSettings } from '@/domain/notifications/notificationSettings';

import { fetchAccountNotificationSettings, updateNotificationPreferences } from './notificationPreferences';
import { fetchUnreadNotificationCount, fetchUserNotifications } from './notificationReads';
import { dismissNotification, markNotificationsReadBulk } from './notificationWrites';

const app = setUpApp();

async function signIn() {
  const member = await app.signInNewMember();
  await app.backend.sql('insert into profiles (id) values ($1) on conflict do nothing', [member.id]);
  return member;
}

/**
 * A different key makes a separate notification, so the tests give each one they want to see its
 * own key.
 */
async function notify(userId: string, key: string, metadata = {}) {
  const [row] = await app.backend.sql<{ id: string }>(
    "select private.notify_member($1, $2, 'system', 'Hello', 'Come along', null, null, $3) as id",
    [userId, key, JSON.stringify(metadata)],
  );
  return row?.id ?? '';
}

test('a member can list, count, mark as read and dismiss only their own notifications', async () => {
  // Nobody has signed in yet. The inbox then reads as empty and successful, marked as `fallback`,
  // instead of failing.
  expect(await fetchUserNotifications()).toMatchObject({ ok: true, data: [], sourceStatus: 'fallback' });
  const ben = await app.backend.createMember();
  await app.backend.sql("insert into profiles (id, display_name) values ($1, 'Ben') on conflict do nothing", [
    ben.id,
  ]);
  const ana = await signIn();

  const message = await notify(ana.id, 'dm_message:1', { actor_user_id: ben.id });
  const badge = await notify(ana.id, 'badge_earned:1');
  const old = await notify(ana.id, 'old');
  expect(await fetchUnreadNotificationCount()).toMatchObject({ data: 2 });

  // Three ids go in, but the repeated one counts once and the local one is not a UUID, so one is
  // submitted.
  expect(await markNotificationsReadBulk([message, message, 'local-welcome-1'])).toMatchObject({
    data: { submitted: 1 },
  });
  expect(await dismissNotification(old)).toMatchObject({ data: { dismissed: true } });
  // The dismissed item is gone, the newer badge comes before the message, and the actor id from
  // the metadata appears as `actorUserId`.
  expect(await fetchUserNotifications()).toMatchObject({
    data: [
      { id: badge, type: 'pulse_alert', readState: 'unread' },
      { id: message, type: 'dm_message', readState: 'read', actorUserId: ben.id },
    ],
  });

  // Another device may still show a dismissed notification, and mark it as read.
  await markNotificationsReadBulk([old]);
  // Marking as read must not undo the dismissal, so the list still has just the other two.
  expect(await fetchUserNotifications()).toMatchObject({ data: [{ id: badge }, { id: message }] });

  const benefit = await notify(ben.id, 'hello');
  // The update is limited to Ana's rows. It confirms one of the two ids, and a partial match fails
  // the whole call.
  expect(await markNotificationsReadBulk([badge, benefit])).toMatchObject({
    error: { message: 'notification_batch_read_not_confirmed' },
  });
  // Ben's item gives Ana the same error as an item that doesn't exist.
  expect(await dismissNotification(benefit)).toMatchObject({ error: { code: 'NOT_FOUND' } });
});

test('the unread count matches the inbox, which leaves out old announcements and groups the badges of one minute', async () => {
  const ana = await signIn();
  // The number is how many days an announcement with this key stays in the inbox.
  const broadcasts: [key: string, days: number][] = [
    ['welcome_oravine', 14],
    ['app_update:web:2', 14],
    ['major_event_announcement:1', 7],
    ['world_cup_started:1', 7],
  ];
  // Store each announcement twice, one day inside its limit and one day past it. For a limit of 14
  // days, the ages are 13 and 15 days.
  for (const [key, days] of broadcasts)
    for (const [suffix, age] of Object.entries({ '': days - 1, ':old': days + 1 }))
      await app.backend.sql(
        "update user_notifications set created_at = now() - $2 * interval '1 day' where id = $1",
        [await notify(ana.id, `${key}${suffix}`), age],
      );
  // Cutting the time to the minute gives the first and second badge the same minute, while the
  // third is four minutes older.
  for (const [badge, minutes] of Object.entries({ first: 5, second: 5, third: 9 }))
    await app.backend.sql(
      "update user_notifications set created_at = date_trunc('minute', now()) - $2 * interval '1 minute' where id = $1",
      [await notify(ana.id, `badge_earned:${badge}`, { is_personal: true }), minutes],
    );
  const inbox = await fetchUserNotifications();
  if (!inbox.ok) throw new Error(inbox.error.message);
  // Four recent announcements and three badges make 7 rows. The four announcements past their
  // limit are left out by the database function.
  expect(inbox.data).toHaveLength(7);
  // Grouping happens after the read: the two badges of one minute become one item, so 4
  // announcements and 2 badge items make 6. The unread count must come to the same number.
  expect(shapeStoredItems(inbox.data)).toHaveLength(6);
  expect(await fetchUnreadNotificationCount()).toMatchObject({ data: 6 });
});

test('every changed setting is stored in the account, and updates its push switch', async () => {
  const ana = await signIn();
  // The push switch of the whole account has its own parameter and column, so it is left out here
  // and tested separately below.
  const { pushNotifications: _apart, ...settings } = defaultNotificationSettings;
  const changeAll = async (change: (value: boolean | number) => boolean | number) => {
    const changes = Object.fromEntries(
      Object.entries(settings).map(([setting, value]) => [setting, change(value)]),
    );
    expect(await updateNotificationPreferences(ana.id, changes)).toMatchObject({ ok: true });
    return changes;
  };
  // Remove the columns that aren't push switches of a single setting. What remains is compared by
  // column name, so a newly added switch is covered without changing this test.
  const readSwitches = async () => {
    const [row] = await app.backend.sql<{ switches: Record<string, unknown> }>(
      `select to_jsonb(stored) - array['user_id', 'settings', 'push_enabled', 'email_enabled', 'updated_at'] as switches
       from user_notification_preferences stored where user_id = $1`,
      [ana.id],
    );
    return Object.entries(row?.switches ?? {});
  };

  // Every value now differs from its default: booleans are flipped and numbers go up by 1. A
  // setting that wasn't stored would come back as its default and fail the check.
  const changes = await changeAll((value) => (typeof value === 'number' ? value + 1 : !value));
  expect(await fetchAccountNotificationSettings(ana.id, defaultNotificationSettings)).toMatchObject({
    data: changes,
  });

  // Push switches are defined in two places: in the enumeration, and in the settings table.
  const named = await app.backend.sql<{ name: string }>(
    `select unnest(enum_range(null::private.push_switch))::text as name
     union select push_switch from private.notification_settings where push_switch is not null`,
  );
  // Turn all boolean settings off. A switch column that isn't false afterwards has no setting that
  // controls it.
  await changeAll((value) => (typeof value === 'number' ? value : false));
  const switches = await readSwitches();
  expect(switches.filter(([, isOn]) => isOn !== false)).toEqual([]);
  const columns = switches.map(([name]) => name);
  // The reverse check: a switch named in either place must also have a column in the preferences
  // table.
  expect(named.filter(({ name }) => !columns.includes(name))).toEqual([]);

  const refused = await updateNotificationPreferences(ana.id, { pigeons: true } as object);
  expect(refused).toMatchObject({ error: { message: 'unknown_setting: pigeons' } });
  // The refused setting must account for exactly one recorded schema error.
  expect(await app.backend.takeSchemaErrors()).toHaveLength(1);
});

test('only `pushNotifications` turns all pushes of the account on or off', async () => {
  const ana = await signIn();
  const readPushSwitch = async () => {
    const account = await fetchAccountNotificationSettings(ana.id, defaultNotificationSettings);
    return account.ok && account.data.pushNotifications;
  };
  const readRow = () =>
    app.backend.sql(
      'select push_enabled, followers_enabled from user_notification_preferences where user_id = $1',
      [ana.id],
    );

  // Pushes are on until the member turns them off.
  expect(await readPushSwitch()).toBe(true);
  // Sending `true` is stored as on only because native push is enabled in this test setup.
  await updateNotificationPreferences(ana.id, { pushNotifications: true, followers: false });
  expect(await readRow()).toEqual([{ push_enabled: true, followers_enabled: false }]);
  // The push switch is not mentioned here, so its stored value must stay as it was.
  await updateNotificationPreferences(ana.id, { followers: true });
  expect(await readRow()).toEqual([{ push_enabled: true, followers_enabled: true }]);
  await updateNotificationPreferences(ana.id, { pushNotifications: false });
  expect(await readRow()).toEqual([{ push_enabled: false, followers_enabled: true }]);
  expect(await readPushSwitch()).toBe(false);
});
