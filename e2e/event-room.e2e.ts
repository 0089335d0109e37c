import type { Page } from '@playwright/test';

import { drawArtwork } from '@dev/artwork/drawArtwork';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { comment, sayInRoom } from './support/comments';
import { expectBriefly, expectHeading, expectText, fill, leaveAndReturn, press } from './support/entry';
import { expect, takeBackendDown, test } from './support/journey';
import { answerGoing } from './support/members';

const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

test('two members chat live in a room, until one blocks the other', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const eventId = await insertEvent(backend);
  const ana = await createMember({ profile: { display_name: 'Ana Reyes' } });
  const anaPage = await openBrowser(ana);
  await page.goto(`/event/${eventId}`);
  await page.getByTestId('event-open-room').click();
  await anaPage.goto(`/event/${eventId}/comments`);
  await expectText(page, '2 online');

  // Anybody could pretend to be present with Ana's id. So the app shows her name only after she has written something.
  await expectBriefly(page, 'Someone is typing…', () =>
    fill(anaPage, 'Message the room', 'Who has a spare ticket?'),
  );
  await expect(anaPage.getByText('is typing')).toBeHidden();
  await press(anaPage, 'Send');
  await expect(comment(page, 'spare ticket')).toContainText('Ana Reyes');
  await expectBriefly(page, 'Ana Reyes is typing…', () => fill(anaPage, 'Message the room', 'Anyone?'));
  await fill(anaPage, 'Message the room', '');
  await comment(page, 'spare ticket').getByRole('button', { name: 'Reply' }).click();
  await sayInRoom(page, 'I do!');
  await expect(comment(anaPage, 'I do!')).toContainText('Who has a spare ticket?');
  await comment(anaPage, 'I do!').getByRole('button', { name: 'React' }).click();
  await press(anaPage, '🔥');
  await expect(comment(page, 'I do!')).toContainText('🔥 1');
  for (const browser of [page, anaPage]) await expect(browser.getByTestId('comment')).toHaveCount(2);

  await openTab(page, 'Plans');
  await expectText(page, 'No plans yet');
  await press(anaPage, 'Going alone? Link up');
  await press(anaPage, 'Post plan');
  await expectText(anaPage, 'Say where to meet.');
  await fill(anaPage, 'Meeting point', 'North gate');
  await press(anaPage, /^Meeting date and time/);
  await anaPage.getByLabel('Time', { exact: true }).fill('21:45');
  await press(anaPage, 'Done');
  await press(anaPage, 'Post plan');
  await expect(page.getByTestId('event-room-plan')).toContainText(/Going alone.*North gate.*9:45/);

  await member.client
    .from('user_blocks')
    .insert({ blocker_id: member.id, blocked_id: ana.id })
    .throwOnError();
  await page.reload();
  await expectText(page, 'No plans yet');
  await openTab(page, 'Chat');
  await expect(page.getByTestId('comment')).toHaveText([/I do!/]);
});

test('a chat opens at its newest message, sends a failed message again, and refuses banned words', async ({
  page,
  member,
  backend,
}) => {
  const eventId = await insertEvent(backend);
  await backend.sql(
    `insert into content_comments (user_id, content_type, content_id, body, created_at)
     select $1, 'event', $2, 'Note ' || n, now() - (70 - n) * interval '1 minute' from generate_series(1, 60) n`,
    [member.id, eventId],
  );
  await page.goto(`/event/${eventId}/comments`);
  await expect(comment(page, 'Note 60')).toBeInViewport();
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(comment(page, 'Note 60')).toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 390, height: 844 });

  const restore = await takeBackendDown(page, backend);
  await sayInRoom(page, 'Running late');
  await expect(page.getByTestId('event-room-v6-delivery-failed')).toBeVisible();
  await restore();
  await comment(page, 'Running late').getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByTestId('event-room-v6-delivery-accepted')).toBeVisible();

  await sayInRoom(page, 'kys');
  await expectText(page, 'That message includes words not allowed on Oravine.');
  await expect(page.getByRole('textbox', { name: 'Message the room' })).toHaveValue('kys');

  await page.reload();
  await expect(comment(page, 'Running late')).toBeInViewport();
  await press(page, 'Show earlier comments');
  await expect(comment(page, 'Note 1Reply')).toBeAttached();
  // The messages that the member was reading must stay in place.
  await expect(comment(page, 'Note 12Reply')).toBeInViewport();
  expect(await backend.sql('select from content_comments where content_id = $1', [eventId])).toHaveLength(61);
});

test('a photo reaches the room only after it is approved', async ({ page, member, backend, openBrowser }) => {
  const eventId = await insertEvent(backend);
  const visitor = await openBrowser();
  await page.goto(`/event/${eventId}/comments`);
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Attach a photo');
  const buffer = Buffer.from(await drawArtwork({ theme: 'concert', seed: member.id }));
  await (await chooser).setFiles({ name: 'stage.jpg', mimeType: 'image/jpeg', buffer });
  await sayInRoom(page, 'Front row');
  await expectText(page, 'Photo in review');

  await visitor.goto(`/event/${eventId}/comments`);
  await expectText(visitor, 'Front row');
  const photo = visitor.getByRole('img', { name: 'Photo', exact: true });
  await expect(photo).toBeHidden();
  await backend.runJob('publish-comment-photos');
  await expect(photo).toBeVisible();
  await expect(page.getByText('Photo in review')).toBeHidden();
});

test('a guest with companions is approved and gets the host’s update, and the next guest is on the waitlist', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const host = await createMember({ profile: { display_name: 'Hana Host' } });
  const eventId = await insertEvent(backend, {
    created_by: host.id,
    guest_approval_required: true,
    plus_ones_allowed: true,
    listed_capacity: 3,
  });
  await page.goto(`/event/${eventId}/guest-hub`);
  await press(page, 'Respond');
  await press(page, 'Add a plus-one');
  await press(page, 'Add a plus-one');
  await fill(page, 'Guest 1', 'Iris');
  await fill(page, 'Guest 2', 'Theo');
  await press(page, 'Save response');
  await expectHeading(page, 'Awaiting host approval');

  const latecomer = await createMember({ profile: { display_name: 'Lee Late' } });
  await answerGoing(latecomer, eventId);
  const hostPage = await openBrowser(host);
  await hostPage.goto(`/event/${eventId}/guests`);
  const row = (name: string) => hostPage.getByTestId('guest-row').filter({ hasText: name });
  await expect(row('Robin Vale +2')).toContainText('Bringing: Iris, Theo');
  await expect(hostPage.getByTestId('guest-response')).toBeHidden();
  await row('Robin').getByRole('button', { name: 'Approve' }).click();
  await expect(row('Robin')).toContainText('Going');
  await row('Lee').getByRole('button', { name: 'Approve' }).click();
  await expect(row('Lee')).toContainText('On the waitlist');
  await fill(hostPage, 'Tell your guests something', 'Ring the top bell');
  await press(hostPage, 'Post update');

  await openTab(page, 'Chat');
  await expectText(page, 'Ring the top bell');
  await openTab(page, 'RSVPs');
  await expectHeading(page, 'Going');
  await expect(page.getByTestId('guest-hub')).toContainText('Ring the top bell');
  await page.goto(`/event/${eventId}`);
  await expectText(page, '3 people plan to be there');
  await expect(page.getByTestId('event-metrics')).toContainText('Going 3');
  expect(
    await backend.sql(`select from event_rsvps where user_id = $1 and approval_status = 'approved'`, [
      member.id,
    ]),
  ).toHaveLength(1);
});

test('a room offers check-in only near the time of its event, and counts who is here', async ({
  page,
  context,
  member: _,
  backend,
}) => {
  const venue = { lat: 30.2672, lng: -97.7431 };
  const checkIn = page.getByTestId('event-room-people').getByRole('button', { name: /check in/i });
  await page.goto(`/event/${await insertEvent(backend, venue)}/comments?tab=people`);
  await expectText(page, 'Here now · 0');
  await expect(checkIn).toBeHidden();

  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: venue.lat, longitude: venue.lng, accuracy: 10 });
  await page.goto(
    `/event/${await insertEvent(backend, { ...venue, starts_at: hoursFromNow(-1) })}/comments?tab=people`,
  );
  await expectText(page, 'Here now · 0');
  await checkIn.click();
  await expectText(page, 'Here now · 1');
});

test('a private room is shown as unavailable while the backend is down, and refuses a stranger afterwards', async ({
  openBrowser,
  backend,
}) => {
  const page = await openBrowser();
  const eventId = await insertEvent(backend, { visibility: 'private' });
  const restore = await takeBackendDown(page, backend);
  await page.goto(`/event/${eventId}/comments`);
  await expect(page.getByTestId('event-room-unavailable')).toBeVisible({ timeout: 20_000 });
  await restore();
  await press(page, 'Try again');
  await expect(page.getByTestId('event-room-denied')).toBeVisible();
});

test('a room closes to a visitor when its event turns private', async ({ page, member: _, backend }) => {
  const eventId = await insertEvent(backend);
  await page.goto(`/event/${eventId}/comments`);
  await expectText(page, 'Start the conversation');
  await backend.sql(`update watch_events set visibility = 'private' where id = $1`, [eventId]);
  await leaveAndReturn(page);
  await expect(page.getByTestId('event-room-denied')).toBeVisible();
});
