import { randomUUID } from 'node:crypto';

import type { Page, Route } from '@playwright/test';

import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { sayInRoom } from './support/comments';
import {
  expectBriefly,
  expectHeading,
  expectTabs,
  expectText,
  fill,
  newHandle,
  openSettings,
  press,
  signInWithPassword,
  textbox,
} from './support/entry';
import { cutLiveFeeds, expect, loseResponse, test } from './support/journey';

const answer500 = (route: Route) => route.fulfill({ status: 500, json: { message: 'internal error' } });

const expectLoaded = (page: Page, text: string) => expect(page.getByText(text)).toBeVisible();

/** The returned function changes how writes fail. Without an argument, it lets them through again. */
async function failWrites(page: Page, resource: string, first: (route: Route) => unknown) {
  let failure: typeof first | undefined = first;
  await page.route(`**/rest/v1/${resource}*`, (route) =>
    failure && ['POST', 'PATCH'].includes(route.request().method()) ? failure(route) : route.fallback(),
  );
  return (next?: typeof first) => void (failure = next);
}

test('an unsent comment survives a restart, but isn’t shown as unsent if only the response got lost', async ({
  page,
  member,
  backend,
}) => {
  const postId = randomUUID();
  await backend.sql(
    `insert into pulse_posts (id, creator_id, content_text) values ($1, $2, 'Fado tonight?')`,
    [postId, member.id],
  );
  const comments = page.getByTestId('comment');
  await cutLiveFeeds(page);
  const failAs = await failWrites(page, 'content_comments', answer500);

  await page.goto(`/pulse/post/${postId}`);
  await expectLoaded(page, 'No comments yet');
  await fill(page, 'Add a comment', 'Count me in');
  await press(page, /^Send/);
  await expect(comments).toHaveText([/Count me in.*Not sent/]);
  await page.reload();
  await expect(comments).toHaveText([/Count me in.*Not sent/]);

  failAs(loseResponse);
  await Promise.all([
    page.waitForEvent('requestfailed', (request) => request.postData()?.includes('Count me in') ?? false),
    comments.getByRole('button', { name: 'Retry' }).click(),
  ]);
  await page.reload();
  await expect(comments).toHaveText([/Count me in.*Reply/]);
  expect(await backend.sql('select from content_comments where content_id = $1', [postId])).toHaveLength(1);
});

test('a chat message whose response was lost is posted once, and signing out in another tab warns of a half-written one', async ({
  page,
  context,
  member: _,
  backend,
}) => {
  const eventId = await insertEvent(backend);
  await cutLiveFeeds(page);
  const failAs = await failWrites(page, 'content_comments', loseResponse);

  const otherTab = await context.newPage();
  await otherTab.goto('/');
  await openSettings(otherTab);

  await page.goto(`/event/${eventId}/comments`);
  await expectLoaded(page, 'Start the conversation');
  await sayInRoom(page, 'Running late');
  await expect(page.getByTestId('event-room-v6-delivery-failed')).toContainText('Not confirmed');
  await fill(page, 'Message the room', 'And another thing');

  failAs();
  await press(page, 'Retry');
  await expect(page.getByTestId('event-room-v6-delivery-accepted')).toBeVisible();
  await expect(page.getByTestId('comment')).toHaveText([/Running late/]);
  await expect(textbox(page, 'Message the room')).toHaveValue('And another thing');
  expect(await backend.sql('select from content_comments where content_id = $1', [eventId])).toHaveLength(1);

  await page.reload();
  await expect(textbox(page, 'Message the room')).toHaveValue('And another thing');
  await press(otherTab, 'Sign out');
  await expectText(otherTab, 'What you haven’t published or sent yet will be lost.');
});

test('a plan whose response was lost stays in its form, and is posted once', async ({
  page,
  member: _,
  backend,
}) => {
  const eventId = await insertEvent(backend);
  await cutLiveFeeds(page);
  const failAs = await failWrites(page, 'rpc/post_event_room_plan', loseResponse);

  await page.goto(`/event/${eventId}/comments`);
  await expectLoaded(page, 'Start the conversation');
  await press(page, 'Going alone? Link up');
  await fill(page, 'Meeting point', 'North gate');
  await press(page, 'Post plan');
  await expectText(page, 'Could not confirm this plan.');

  failAs();
  await press(page, 'Post plan');
  await expect(page.getByTestId('event-room-plan')).toHaveText([/North gate/]);
  expect(await backend.sql('select from event_room_plans where event_id = $1', [eventId])).toHaveLength(1);
});

test('leaving a half-written plan needs the member’s confirmation', async ({ page, member: _, backend }) => {
  const eventId = await insertEvent(backend);
  const meetingPoint = textbox(page, 'Meeting point');
  await page.goto(`/event/${eventId}`);
  await page.getByText('Chat, ask questions, make plans').click();
  await press(page, 'Going alone? Link up');
  await meetingPoint.fill('North gate');

  // The app stays on this page and asks for a confirmation. So don't wait for another page to load.
  await page.goBack({ timeout: 1000 }).catch(() => null);
  await press(page, 'Keep editing');
  await expect(page).toHaveURL(/comments/);
  await press(page, 'Back');
  await press(page, 'Keep editing');
  await expect(meetingPoint).toHaveValue('North gate');

  await Promise.all([page.goBack(), press(page, 'Discard')]);
  await expect(page).toHaveURL(new RegExp(`${eventId}$`));
  await expect(meetingPoint).toBeHidden();
});

test('an RSVP with companions stays in its form until the RSVP and the names are both stored, and counts once', async ({
  page,
  member: _,
  backend,
}) => {
  const eventId = await insertEvent(backend, { plus_ones_allowed: true, listed_capacity: 2 });
  const stored = () =>
    backend.sql(
      `select status, name from event_rsvps left join event_rsvp_guest_names on rsvp_id = id where event_id = $1`,
      [eventId],
    );
  const failAnswerAs = await failWrites(page, 'event_rsvps', answer500);
  const failNamesAs = await failWrites(page, 'rpc/save_event_rsvp_guest_names', answer500);

  await page.goto(`/event/${eventId}/guest-hub`);
  await expectLoaded(page, 'No response yet');
  await press(page, 'Respond');
  await press(page, 'Add a plus-one');
  await fill(page, 'Guest 1', 'Iris');
  await press(page, 'Save response');
  await expectText(page, 'Could not complete this action.');
  expect(await stored()).toEqual([]);

  failAnswerAs(loseResponse);
  await Promise.all([page.waitForResponse(/save_event_rsvp_guest_names/), press(page, 'Save response')]);
  await expectText(page, 'Could not complete this action.');
  await expect(textbox(page, 'Guest 1')).toHaveValue('Iris');
  expect(await stored()).toEqual([{ status: 'going', name: null }]);

  failAnswerAs();
  failNamesAs();
  await press(page, 'Save response');
  await expectHeading(page, 'Going');
  expect(await stored()).toEqual([{ status: 'going', name: 'Iris' }]);
});

for (const [failure, answer] of Object.entries({
  'meets a 500': answer500,
  'loses its response': loseResponse,
})) {
  test(`a trip whose save ${failure} is kept on the device, and saved once at the next start`, async ({
    page,
    member,
    backend,
  }) => {
    const failAs = await failWrites(page, 'rpc/save_my_travel_mode', answer);
    await page.goto('/travel-mode');
    await page.getByTestId('travel-city').fill('mia');
    await page.getByTestId('travel-option-miami').click();
    await expectBriefly(page, 'Saved on this device.', () => page.getByTestId('travel-save').click());
    await expect(page.getByTestId('home-city')).toContainText('Miami');

    failAs();
    await page.reload();
    await expectLoaded(page, 'Discovering Miami');
    await expect
      .poll(() =>
        backend.sql('select travel_city_key, travel_revision from fan_passports where user_id = $1', [
          member.id,
        ]),
      )
      .toEqual([{ travel_city_key: 'miami', travel_revision: 1 }]);
  });

  test(`onboarding answers whose save ${failure} stay on screen, and a retry finishes`, async ({
    page,
    backend,
  }) => {
    const [member, handle] = [await backend.createMember(), newHandle()];
    await signInWithPassword(page, member);
    await expect(textbox(page, 'Display name')).toBeVisible();
    const failAs = await failWrites(page, '{profiles,fan_passports}', answer);
    await fill(page, 'Display name', 'Noor Newcomer');
    await fill(page, 'Username', handle);
    await press(page, 'Continue');
    await page.getByRole('radio', { name: 'Miami' }).first().click();
    await press(page, 'Continue');
    await expectHeading(page, 'Looking good');

    await press(page, 'Enter Oravine');
    await expectText(page, 'We couldn’t save your profile. Your answers are safe');
    for (const given of [`@${handle}`, 'Miami']) await expectText(page, given);

    failAs();
    await press(page, 'Enter Oravine');
    await expectTabs(page);
    expect(
      await backend.sql(
        `select username, onboarding_completed, home_city_key
         from profiles join fan_passports on user_id = id where id = $1`,
        [member.id],
      ),
    ).toEqual([{ username: handle, onboarding_completed: true, home_city_key: 'miami' }]);
  });
}
