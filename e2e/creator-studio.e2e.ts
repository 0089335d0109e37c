import type { Page } from '@playwright/test';

import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expectText, fill, press, textbox } from './support/entry';
import { createGate } from './support/gate';
import { expect, takeBackendDown, test } from './support/journey';
import { answerGoing } from './support/members';

const card = (page: Page, title: string) =>
  page.getByTestId(/^manage-event-server_[\w-]+$/).filter({ hasText: title });

const filter = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });

async function choose(page: Page, title: string, action: string) {
  await press(page, `More actions for ${title}`);
  await press(page, action);
}

test('a host can filter events by status and see them offline, and a change that fails offline is undone', async ({
  page,
  member,
  backend,
}) => {
  const own = { created_by: member.id };
  const over = { starts_at: hoursFromNow(-9), ends_at: hoursFromNow(-6) };
  await Promise.all([
    insertEvent(backend, { ...own, title: 'Sketch', status: 'draft' }),
    insertEvent(backend, { ...own, title: 'Refused', status: 'pending_review', review_status: 'rejected' }),
    insertEvent(backend, {
      ...own,
      title: 'On now',
      visibility: 'private',
      starts_at: hoursFromNow(-5),
      ends_at: hoursFromNow(3),
    }),
    insertEvent(backend, { ...own, title: 'Over', ...over }),
    insertEvent(backend, { ...own, title: 'Ahead' }),
  ]);

  await page.goto('/create/manage');
  for (const [name, title] of [
    ['Live 1', 'On now'],
    ['Drafts 1', 'Sketch'],
    ['In review 1', 'Refused'],
    ['Past 1', 'Over'],
  ] as const) {
    await filter(page, name).click();
    await expect(card(page, title)).toBeVisible();
  }
  await filter(page, 'Cancelled').click();
  await expectText(page, 'Nothing cancelled');
  await filter(page, 'All 5').click();

  const bringBackendBack = await takeBackendDown(page, backend);
  await page.reload();
  await expect(card(page, 'Ahead')).toContainText('Published');
  await choose(page, 'Ahead', 'Mark as full');
  await expectText(page, 'Not confirmed');
  await press(page, 'OK');
  await expect(card(page, 'Ahead')).not.toContainText('Full');

  await bringBackendBack();
  await choose(page, 'Ahead', 'Mark as full');
  await expect(card(page, 'Ahead')).toContainText('Full');
});

test('a host isn’t told that there are no events while a failed first load is being repeated', async ({
  page,
  member,
  backend,
}) => {
  await insertEvent(backend, { created_by: member.id, title: 'Salsa night' });
  const events = '**/rest/v1/watch_events?*';
  await page.route(events, (route) => route.abort());
  await page.goto('/create/manage');
  const retry = page.getByRole('button', { name: 'Retry' });
  await expect(retry).toBeVisible();

  await page.unroute(events);
  const gate = createGate();
  await page.route(events, (route) => gate.promise.then(() => route.continue()));
  await retry.click();
  await expect(page.getByTestId('create-manage').getByRole('progressbar')).toBeVisible();
  gate.resolve();
  await expect(card(page, 'Salsa night')).toBeVisible();
});

test('guests see that an event was postponed, marked as full, reopened or cancelled', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const id = await insertEvent(backend, { created_by: member.id, title: 'Salsa night' });
  const guest = await createMember();
  await answerGoing(guest, id);
  const guestPage = await openBrowser(guest);
  const expectStored = async (status: string, notice: string | RegExp) => {
    const read = () => backend.sql('select status from watch_events where id = $1', [id]);
    await expect.poll(read).toEqual([{ status }]);
    await guestPage.goto(`/event/${id}`);
    await expectText(guestPage, notice);
  };

  await page.goto('/create/manage');
  await choose(page, 'Salsa night', 'Postpone');
  await press(page, 'Done');
  await expect(card(page, 'Salsa night')).toContainText('Postponed');
  await expectStored('postponed', /^This event is postponed. It was planned for/);
  await expectText(guestPage, 'You’re going');
  await guestPage.getByTestId('event-rsvp-cancel').click();
  await expect(guestPage.getByTestId('event-planning-hub')).toBeHidden();

  await choose(page, 'Salsa night', 'Mark as full');
  await expect(card(page, 'Salsa night')).toContainText('Full');
  await expectStored('full', /^This event is full/);

  await choose(page, 'Salsa night', 'Reopen');
  await expect(card(page, 'Salsa night')).not.toContainText('Full');
  await expectStored('published', 'Are you going?');

  await choose(page, 'Salsa night', 'Cancel event');
  await press(page, 'Cancel event');
  await expect(card(page, 'Salsa night')).toContainText('Cancelled');
  await expectStored('cancelled', 'This event was cancelled.');
  // The host can still reach this page through the browser's history.
  await page.goto(`/create/invite/${id}`);
  await expectText(page, 'You can’t invite people to this event anymore.');

  // After a removal by staff, the studio offers no page or room that nobody can open.
  await backend.sql(`update watch_events set status = 'removed' where id = $1`, [id]);
  await page.goto(`/create/event-studio/${id}`);
  await expectText(page, /^Our team removed this event/);
  await expect(page.getByTestId('host-studio-page')).toBeHidden();
});

test('a co-host opens the studio, posts an update to the guests, and steps down', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  const owner = await createMember({ profile: { display_name: 'Olive Owner' } });
  const id = await insertEvent(backend, {
    created_by: owner.id,
    title: 'House party',
    visibility: 'private',
    venue_name: '12 Oak Lane',
  });
  await owner.client
    .from('event_hosts')
    .insert({ event_id: id, user_id: member.id, can_manage_guests: true, can_send_blasts: true })
    .throwOnError();

  await page.goto('/create/manage');
  await expect(page.getByRole('button', { name: /More actions/ })).toBeHidden();
  await press(page, 'Manage House party');
  await expectText(page, /12 Oak Lane/);
  await page.getByTestId('host-studio-invite').click();
  await expect(page).toHaveURL(new RegExp(`/create/invite/${id}`));
  await fill(page, 'Search people to invite', 'Olive Owner');
  await expect(page.getByTestId(`invite-user-${owner.id}`)).toHaveText('Creator');
  await page.goBack();
  await page.getByTestId('host-studio-guests').click();
  await fill(page, 'Tell your guests something', 'Doors open at nine');
  await press(page, 'Post update');
  // Wait until the update is stored. Otherwise, the app would ask before going back.
  await expect(textbox(page, 'Tell your guests something')).toHaveValue('');
  await expect(page.getByTestId('guest-hub')).toContainText('Doors open at nine');
  await page.goBack();

  await page.getByTestId('host-studio-leave').click();
  await page.getByTestId('app-alert').getByRole('button', { name: 'Step down as co-host' }).click();
  await expectText(page, 'No events yet');
  await page.goto(`/create/event-studio/${id}`);
  await expectText(page, 'Event not found');
});

test('a host ends a broadcast that was left running', async ({ page, member, backend }) => {
  await backend
    .service()
    .from('pulse_live_sessions')
    .insert({
      created_by: member.id,
      title: 'Drums in the park',
      city_key: 'nyc-new-jersey',
      status: 'live',
      started_at: hoursFromNow(-1),
    })
    .throwOnError();

  await page.goto('/create/manage?tab=lives');
  await expectText(page, 'Drums in the park');
  await page.getByTestId(/^manage-live-.*-end$/).dblclick();
  await page.getByRole('radio', { name: 'Ended 1' }).click();
  await expectText(page, 'Scene moment');
});
