import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { clearMemberStores } from '@/core/storage/memberStore';

import { startNotificationSettingsRetry } from './notificationSettingsRetry';
import { useNotificationSettingsStore } from './useNotificationSettingsStore';
import { useNotificationStore } from './useNotificationStore';

const app = setUpApp();
const store = () => useNotificationStore.getState();
const titles = () => store().items.map(({ title }) => title);

const notify = ({ id }: Member, key: string, title = key) =>
  app.backend.sql("select private.notify_member($1, $2, 'system', $3, null)", [id, key, title]);

async function openInbox(...keys: string[]) {
  const me = await app.signInNewMember();
  await app.backend.service().from('profiles').upsert({ id: me.id }).throwOnError();
  for (const key of keys) await notify(me, key);
  await store().refreshInbox();
  return me;
}

test('an item is unread again if the backend does not confirm that it was read', async () => {
  await openInbox('one');
  const [id = ''] = store().items.map((item) => item.id);

  app.goOffline();
  const reading = store().markManyAsRead([id]);
  expect(store().items).toMatchObject([{ readState: 'read' }]);
  await reading;
  expect(store().items).toMatchObject([{ readState: 'unread' }]);

  app.goOnline();
  await store().markManyAsRead([id, 'pending_invite:1']);
  await store().refreshInbox();
  expect(store()).toMatchObject({
    items: [{ readState: 'read' }],
    marks: { readKeys: ['pending_invite:1'] },
  });
});

test('after marking all as read, items too old to be listed do not appear as unread', async () => {
  const me = await openInbox();
  await app.backend.sql(
    `insert into user_notifications (user_id, type, title, metadata, created_at)
     select $1, 'system', 'No. ' || number, jsonb_build_object('notification_key', 'no:' || number),
       now() - number * interval '1 hour'
     from generate_series(1, 130) as number`,
    [me.id],
  );
  await store().refreshInbox();
  const ids = store().items.map(({ id }) => id);
  expect(ids).toHaveLength(100);

  // Leave out ten items, as if the member's settings hid them.
  await store().markAllAsRead(ids.slice(0, 90));
  await store().dismiss(ids.slice(0, 10));
  await store().refreshInbox();
  expect(store().items.map(({ readState }) => readState)).toEqual(Array(100).fill('read'));
});

test('an item that was dismissed offline stays hidden until a newer item with the same notification key arrives', async () => {
  const me = await openInbox('one', 'two');
  const [two] = store().items;
  expect(two?.title).toBe('two');

  app.goOffline();
  await store().dismiss([two?.id ?? '']);
  app.goOnline();
  await store().refreshInbox();
  expect(titles()).toEqual(['one']);
  expect(store().unsentDismissals).toEqual({});
  await store().refreshInbox();
  expect(titles()).toEqual(['one']);

  await notify(me, 'two', 'two again');
  await store().refreshInbox();
  expect(titles()).toEqual(['two again', 'one']);
});

test('settings that were changed offline or before they had loaded are saved to the account, and the other settings stay the same', async () => {
  const me = await app.signInNewMember();
  const settings = useNotificationSettingsStore.getState;
  const readAccount = () =>
    app.backend.sql(
      `select messages_enabled as messages, followers_enabled as followers, push_enabled as push, settings
       from user_notification_preferences where user_id = $1`,
      [me.id],
    );
  await me.client
    .rpc('change_my_notification_settings', { p_changes: { followers: false, quietHoursEnabled: true } })
    .throwOnError();

  app.goOffline();
  await settings().updateSettings({ dmMessages: false });
  expect(settings()).toMatchObject({ unsent: { dmMessages: false }, lastRefreshedAt: null });
  clearMemberStores();

  const stop = startNotificationSettingsRetry();
  app.goOnline();
  device.setAppState('background');
  device.setAppState('active');
  await eventually(async () =>
    expect(await readAccount()).toEqual([
      {
        messages: false,
        followers: false,
        push: true,
        settings: { dmMessages: false, followers: false, quietHoursEnabled: true },
      },
    ]),
  );
  await eventually(() => expect(settings().unsent).toEqual({}));
  stop();
  expect(settings().settings).toMatchObject({
    dmMessages: false,
    followers: false,
    quietHoursEnabled: true,
    appUpdates: true,
  });
});
