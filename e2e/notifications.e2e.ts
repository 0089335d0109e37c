import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { button, expectText, press, switchAccount } from './support/entry';
import { createGate } from './support/gate';
import { expect, takeBackendDown, test, untilProfileIsKept } from './support/journey';
import { answerGoing, livingIn, uniqueName } from './support/members';
import { openChat, openToAll } from './support/messages';

const bellDot = (page: Page) => page.getByTestId('home-notifications-dot');
const openBell = (page: Page) => page.getByTestId('home-notifications').click();
const list = (page: Page) => page.getByTestId('notification-list-section-list');

async function invite(backend: BackendKit, host: Member, guest: Member) {
  const title = uniqueName('Rooftop Vinyl');
  const eventId = await insertEvent(backend, { title, starts_at: hoursFromNow(5), created_by: host.id });
  await host.client
    .rpc('send_event_invite', {
      p_event_id: eventId,
      p_invitee_id: guest.id,
      p_event_title: title,
      p_inviter_name: 'Ana',
    })
    .throwOnError();
  return title;
}

test('invitations arrive at the bell, are answered from the list, and don’t return after they are dismissed', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  const name = uniqueName('Ana');
  const ana = await createMember({ profile: { display_name: name } });
  await page.goto('/');
  await expect(page.getByTestId('home-notifications')).toBeVisible();
  await expect(bellDot(page)).toHaveCount(0);

  const accepted = await invite(backend, ana, member);
  await expect(bellDot(page)).toBeVisible();
  await openBell(page);
  await expect(list(page).getByText(`${name} invited you`)).toHaveCount(1);

  const dismissed = await invite(backend, ana, member);
  const card = (title: string) =>
    list(page)
      .getByTestId(/^notification-card-[0-9a-f]/)
      .filter({ hasText: title });
  await card(dismissed)
    .getByTestId(/^notification-dismiss/)
    .click();
  await card(accepted).getByTestId('notification-action-invite-going').click();
  await press(page, 'OK');
  await expect(list(page).getByText(`${name} invited you`)).toHaveCount(0);

  await backend.sql("select private.notify_member($1, 'later', 'system', 'Later news', 'x')", [member.id]);
  await page.reload();
  await expectText(page, 'Later news');
  await expect(list(page).getByText(`${name} invited you`)).toHaveCount(0);
  await page.goto('/my-plans');
  await expectText(page, accepted);
});

test('badges that were earned at the same time share one card, and marking all as read clears the bell permanently', async ({
  page,
  member,
  backend,
}) => {
  await backend.sql(
    `select private.notify_member($1, 'badge_earned:' || badge, 'system', 'New badge', 'You earned ' || badge, null, null,
       '{"pipeline_type": "badge_earned", "is_personal": true}')
     from unnest(array['Night Owl', 'First Scene', 'Regular']) as badge`,
    [member.id],
  );
  await page.goto('/');
  await expect(bellDot(page)).toBeVisible();
  await openBell(page);
  await expect(list(page).getByText('You earned 3 badges.')).toHaveCount(1);
  await page.getByTestId('notifications-mark-all').click();
  await expect
    .poll(() =>
      backend.sql('select from user_notifications where user_id = $1 and read_at is null', [member.id]),
    )
    .toHaveLength(0);

  await page.reload();
  await expectText(page, 'You earned 3 badges.');
  await expect(page.getByTestId('notifications-mark-all')).toHaveCount(0);
  await press(page, 'Back');
  await expect(page.getByTestId('home-notifications')).toBeVisible();
  await expect(bellDot(page)).toHaveCount(0);
});

test('notifications that the settings hide are marked as read when the list is opened', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  const member = await createMember({
    passport: { world_cup_teams: ['PT', 'pref:matchAlertsAndUpdates:0'] },
  });
  const tell = (title: string) =>
    backend.sql("select private.notify_member($1, $2, 'system', $2, null)", [member.id, title]);
  await tell('Watch party tonight');
  await tell('A word from the team');

  const page = await openBrowser(member);
  await page.goto('/');
  await openBell(page);
  await expect(list(page).getByText('A word from the team')).toBeVisible();
  await expect(list(page).getByText('Watch party tonight')).toHaveCount(0);
  await press(page, 'Back');
  await expect
    .poll(() =>
      backend.sql(
        `select title, status from user_notifications
         where user_id = $1 and title = metadata ->> 'notification_key' order by title`,
        [member.id],
      ),
    )
    .toEqual([
      { title: 'A word from the team', status: 'unread' },
      { title: 'Watch party tonight', status: 'read' },
    ]);
});

test('the cached list is shown offline, and marking it as read is undone if that fails', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  const title = await invite(backend, await createMember(), member);
  await page.goto('/notifications');
  await expectText(page, new RegExp(title));
  await untilProfileIsKept(page);

  const bringBack = await takeBackendDown(page, backend);
  await page.reload();
  await expectText(page, new RegExp(title));
  await page.getByTestId('notifications-mark-all').click();
  await expect(page.getByTestId('notifications-mark-all')).toBeVisible();
  await bringBack();

  await switchAccount(page, await createMember());
  await expect(bellDot(page)).toHaveCount(0);
  await openBell(page);
  await expect(list(page)).toBeVisible();
  await expect(list(page).getByText(new RegExp(title))).toHaveCount(0);
});

test('shortly before a holiday, a suggestion opens a search for its events, and doesn’t return after it is dismissed', async ({
  page,
  member: _,
}) => {
  // Use a date in the past, so that the session hasn't expired.
  await page.clock.install({ time: new Date('2026-07-03T16:00:00Z') });
  await page.goto('/notifications');
  const suggestion = page.getByTestId(/^notification-card-intel_suggestion:holiday/);
  await expect(suggestion).toContainText('Independence Day is tomorrow');
  await suggestion.getByTestId(/^notification-card-main/).click();
  await expect(page.getByTestId('home-search-field')).not.toHaveValue('');
  await page.goBack();
  await suggestion.getByTestId(/^notification-dismiss/).click();
  await expect(suggestion).toHaveCount(0);
  await page.reload();
  await expect(list(page)).toBeVisible();
  await expect(suggestion).toHaveCount(0);
});

test('no suggestion is shown before the member’s settings are known', async ({ page, member, backend }) => {
  const changes = { holidayAlerts: false, promotionalAlerts: true };
  await member.client.rpc('change_my_notification_settings', { p_changes: changes }).throwOnError();
  await page.clock.install({ time: new Date('2026-07-03T16:00:00Z') });
  const gate = createGate();
  await page.route(`${backend.address.url}/rest/v1/user_notification_preferences*`, async (route) => {
    await gate.promise;
    await route.continue();
  });

  const suggestions = page.getByTestId(/^notification-card-intel_suggestion/);
  await page.goto('/notifications');
  await expect(list(page)).toBeVisible();
  await expect(suggestions).toHaveCount(0);
  gate.resolve();
  await expect(suggestions.first()).toBeVisible();
  await expect(page.getByTestId(/^notification-card-intel_suggestion:holiday/)).toHaveCount(0);
});

test('the notifications about a comment and a message arrive once each, and open the comment and the message', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  const name = uniqueName('Ben');
  const ben = await createMember({ profile: { display_name: name } });
  const title = uniqueName('Street Food');
  const eventId = await insertEvent(backend, { title, starts_at: hoursFromNow(5), created_by: member.id });
  await page.goto('/notifications');
  await expect(list(page)).toBeVisible();

  await ben.client
    .from('content_comments')
    .insert({ content_type: 'event', content_id: eventId, user_id: ben.id, body: 'Count me in' })
    .throwOnError();
  await page.getByText(`${name} commented on ${title}`).click();
  await expect(page).toHaveURL(new RegExp(`/event/${eventId}/comments`));
  await expectText(page, 'Count me in');
  await page.goBack();

  await backend.sql("update profiles set direct_message_audience = 'everyone' where id = $1", [member.id]);
  const { data: conversationId } = await ben.client
    .rpc('get_or_create_direct_dm_conversation', { p_other_user_id: member.id })
    .throwOnError();
  await ben.client
    .from('dm_messages')
    .insert({ conversation_id: conversationId, sender_id: ben.id, body: 'See you there' })
    .throwOnError();
  const message = page.getByText(`${name} sent you a message`);
  await expect(message).toHaveCount(1);
  await message.click();
  await expectText(page, 'See you there');
});

test('a block removes the notifications that the blocked member caused, and prevents new ones', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  await backend.sql("update profiles set direct_message_audience = 'everyone' where id = $1", [member.id]);
  const name = uniqueName('Ben');
  const ben = await createMember(openToAll(name));
  const eventId = await insertEvent(backend, { starts_at: hoursFromNow(5), created_by: member.id });
  const comment = (body: string) =>
    ben.client
      .from('content_comments')
      .insert({ content_type: 'event', content_id: eventId, user_id: ben.id, body });
  await comment('Count me in').throwOnError();
  const chat = await openChat(ben, member);
  await ben.client
    .from('dm_messages')
    .insert({ conversation_id: chat, sender_id: ben.id, body: 'Answer me' })
    .throwOnError();

  await page.goto('/notifications');
  await expect(list(page).getByText(new RegExp(name))).toHaveCount(2);
  await page.getByText(`${name} sent you a message`).click();
  await press(page, 'Report or block');
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Block this person' }).click();
  await dialog.getByRole('button', { name: 'Block', exact: true }).click();
  await dialog.getByRole('button', { name: 'OK' }).click();

  await comment('Hello?');
  await backend.sql("select private.notify_member($1, 'later', 'system', 'Later news', 'x')", [member.id]);
  await page.goto('/notifications');
  await expectText(page, 'Later news');
  await expect(list(page).getByText(new RegExp(name))).toHaveCount(0);
});

test('message notifications that are switched off stay off in every browser, and messages arrive without a push', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  await backend.sql("update profiles set direct_message_audience = 'everyone' where id = $1", [member.id]);
  const name = uniqueName('Ben');
  const ben = await createMember(openToAll(name));
  const chat = await openChat(ben, member);
  const token = `ExponentPushToken[${member.id}]`;
  await member.client
    .rpc('upsert_notification_device', { p_expo_push_token: token, p_platform: 'ios' })
    .throwOnError();
  // Delete the pushes for sample members, because they would be sent first.
  await backend.sql('delete from private.pushes');
  const countPushes = async (body: string) => {
    await ben.client
      .from('dm_messages')
      .insert({ conversation_id: chat, sender_id: ben.id, body })
      .throwOnError();
    await backend.runJob('send-pushes');
    return (await backend.inbox(token)).length;
  };
  const settings = '/notifications?settings=1';
  const messages = (app: Page) => app.getByTestId('notification-setting-dmMessages');

  await page.goto(settings);
  await messages(page).click();
  await expect(messages(page)).not.toBeChecked();
  await expect(page.getByText('Not saved to your account yet.')).toHaveCount(0);
  await page.reload();
  await expect(messages(page)).not.toBeChecked();
  const second = await openBrowser(member);
  await second.goto(settings);
  await expect(messages(second)).not.toBeChecked();

  expect(await countPushes('Are you there?')).toBe(0);
  await press(second, 'Close');
  await expectText(second, `${name} sent you a message`);

  await messages(page).click();
  await expect(messages(page)).toBeChecked();
  await expect(page.getByText('Not saved to your account yet.')).toHaveCount(0);
  expect(await countPushes('And now?')).toBe(1);

  // The other browser gets the new setting when it opens the settings again.
  await press(second, 'Back');
  await openBell(second);
  await second.getByTestId('notifications-open-settings').click();
  await expect(messages(second)).toBeChecked();
});

test('feedback is sent, and too much of it is refused with an explanation', async ({ page, member }) => {
  await page.goto('/notifications');
  const send = async (text: string) => {
    await page.getByTestId('notifications-open-feedback').click();
    await page.getByTestId('feedback-input').fill(text);
    await page.getByTestId('feedback-submit').click();
  };
  await send('The bell is great');
  await expect(page.getByTestId('feedback-panel-success')).toBeVisible();
  await press(page, 'Close');

  for (let refused = false; !refused;) {
    const { error } = await member.client.rpc('submit_user_feedback', { p_feedback: 'And again' });
    refused = error !== null;
  }
  await send('One more thing');
  await expectText(page, 'You’ve sent a lot of feedback lately. Try again later.');
});

test('a slow list of notifications shows a skeleton, and offers a retry if it can’t be loaded', async ({
  createMember,
  openBrowser,
}) => {
  // A city without events, and a date that is far from any holiday, so that there is no suggestion.
  const page = await openBrowser(await createMember(livingIn('Boise')));
  await page.clock.setFixedTime(new Date(2026, 7, 1));
  const gate = createGate();
  const rows = '**/rest/v1/rpc/get_my_notifications*';
  await page.route(rows, async (route) => {
    await gate.promise;
    await route.abort();
  });
  await page.goto('/notifications');
  const skeleton = page.getByTestId('notification-loading-state');
  await expect(skeleton).toBeVisible();
  gate.resolve();
  const retry = button(page, 'Try again');
  await expect(retry).toBeVisible();
  await page.unroute(rows);
  const secondGate = createGate();
  await page.route(rows, (route) => secondGate.promise.then(() => route.continue()));
  // A live update may reload the list before the button is pressed.
  await Promise.race([retry.click(), expect(retry).toBeHidden()]);
  await expect(skeleton).toBeVisible();
  secondGate.resolve();
  await expectText(page, 'Welcome to Oravine');
});

test('the banner for popular events never pushes the list down, and appears above it at the next visit', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  const id = await insertEvent(backend, { city_key: 'nyc-new-jersey' });
  for (const guest of [member, await createMember(), await createMember()]) await answerGoing(guest, id);
  await backend.sql('update watch_events set starts_at = $2 where id = $1', [id, hoursFromNow(30)]);
  await backend.runJob('continue-work');
  const gate = createGate();
  await page.route('**/rest/v1/pulse_activity*', async (route) => {
    await gate.promise;
    await route.continue();
  });
  await page.goto('/notifications');
  await expect(list(page)).toContainText('New time: Rooftop Salsa');

  const banner = page.getByTestId('notification-banner-events_heating_up');
  const answer = page.waitForResponse(/pulse_activity/);
  gate.resolve();
  await answer;
  await expect(banner).toHaveCount(0);
  await press(page, 'Back');
  await openBell(page);
  await expect(banner).toBeVisible();
});

test('a reminder counts down to its event, follows a new start time, and disappears when the event is cancelled', async ({
  page,
  member,
  backend,
}) => {
  const title = uniqueName('Brass Night');
  const eventId = await insertEvent(backend, { title, starts_at: hoursFromNow(1.9), created_by: member.id });
  const other = uniqueName('Late Show');
  await insertEvent(backend, { title: other, starts_at: hoursFromNow(1.9), created_by: member.id });
  await page.goto('/notifications');
  const reminder = (name: string) =>
    list(page)
      .getByTestId(/^notification-card-[0-9a-f]/)
      .filter({ hasText: 'Starting soon' })
      .filter({ hasText: name });
  await expect(reminder(title)).toContainText('2 HR');
  await reminder(other)
    .getByTestId(/^notification-dismiss/)
    .click();

  await backend.sql('update watch_events set starts_at = $2 where id = $1', [eventId, hoursFromNow(0.9)]);
  await backend.runJob('continue-work');
  await page.reload();
  await expect(reminder(title)).toContainText('MIN');
  await expect(reminder(other)).toHaveCount(0);

  await backend.sql("update watch_events set status = 'cancelled' where id = $1", [eventId]);
  await backend.runJob('continue-work');
  await expect(reminder(title)).toHaveCount(0);
});
