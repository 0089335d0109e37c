/*
 * Checks with a real subscription that a member hears of their own notifications and not of
 * another member's.
 */
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';

import { type NotificationChange, subscribeToUserNotifications } from './notificationFeed';

const app = setUpApp();

async function notify(userId: string) {
  await app.backend.sql('insert into profiles (id) values ($1) on conflict do nothing', [userId]);
  const [row] = await app.backend.sql<{ id: string }>(
    "select private.notify_member($1, 'hello', 'system', 'Hello', 'Come along') as id",
    [userId],
  );
  return row?.id;
}

test('a member receives only their own notifications', async () => {
  const [ana, ben] = [await app.signInNewMember(), await app.backend.createMember()];
  const heard: NotificationChange[] = [];
  let leave = () => {};
  // Wait until the channel is listening, because changes made before that would not be delivered.
  await new Promise<void>((listening) => {
    leave = subscribeToUserNotifications(ana.id, (change) => heard.push(change), listening);
  });

  await notify(ben.id);
  const id = await notify(ana.id);
  // The same key 'hello' updates Ana's existing row instead of adding one, so the expected UPDATE
  // carries the id of the INSERT.
  await notify(ana.id);

  await eventually(() =>
    expect(heard).toEqual([
      { eventType: 'INSERT', id },
      { eventType: 'UPDATE', id },
    ]),
  );
  leave();
});
