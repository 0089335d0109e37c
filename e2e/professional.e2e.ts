import { randomUUID } from 'node:crypto';

import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { button, expectHeading, expectText, fill, press } from './support/entry';
import { createGate } from './support/gate';
import { expect, takeBackendDown, test } from './support/journey';
import { answerGoing, uniqueName } from './support/members';

const entitle = (backend: BackendKit, member: Member) =>
  backend.sql(`insert into pilot_entitlements values ($1, 'promoter_organizer_beta')`, [member.id]);

/** The organizer's public entity has the same id. */
async function giveOrganizer(backend: BackendKit, member: Member, name: string): Promise<string> {
  const id = randomUUID();
  await backend.sql(`insert into organizers (id, name) values ($1, $2)`, [id, name]);
  await backend.sql(
    `insert into organizer_memberships (organizer_id, user_id, role) values ($1, $2, 'owner')`,
    [id, member.id],
  );
  return id;
}

async function chooseHome(page: Page, name: string) {
  await page.getByTestId('home-work').click();
  await page.getByTestId('home-chooser').getByRole('radio', { name }).click();
}

test('an entitled member becomes a promoter and tells followers about an event', async ({
  page,
  member,
  backend,
}) => {
  const name = uniqueName('Ana Presents');
  await page.goto('/become-promoter');
  await fill(page, 'Promoter name', name);
  await press(page, 'Create promoter profile');
  await expectText(page, /limited pilot/);

  await entitle(backend, member);
  await press(page, 'Create promoter profile');
  await expectText(page, 'Your promoter profile is live');
  await press(page, 'See your profiles');
  await expect(page.getByTestId('professional-profiles')).toContainText(name);

  const [entity] = await backend.sql('select id from public_entities where name = $1', [name]);
  const entityId = String(entity?.id);
  const event = await insertEvent(backend, { title: 'Late set', starts_at: hoursFromNow(30) });
  await backend.sql(`insert into event_entities values ($1, $2, 'promoter')`, [event, entityId]);

  await page.getByRole('button', { name: /^Organizer Mode/ }).click();
  await page.getByTestId('acting-as-switcher').click();
  await page.getByTestId(`acting-as-${entityId}`).click();
  await expectHeading(page, name);
  await page.getByRole('radio', { name: 'Updates' }).click();
  await page.getByTestId('promoter-update-compose').click();
  await page.getByTestId('promoter-update-text').fill('Doors at nine');
  await page.getByTestId('promoter-update-events').click();
  await page.getByRole('checkbox', { name: /^Late set/ }).click();
  await press(page, 'Done');
  await page.getByTestId('promoter-update-publish').click();
  await expect(page.getByTestId(/^promoter-update-lineup/)).toContainText('Late set');
  const sent = await backend.sql(
    `select body, event_id from promoter_updates join promoter_update_events on update_id = id where entity_id = $1`,
    [entityId],
  );
  expect(sent).toEqual([{ body: 'Doors at nine', event_id: event }]);
});

test('a chosen organizer stays chosen in the home, create and profile tabs after a reload and an outage, until the member loses access', async ({
  page,
  member,
  backend,
}) => {
  const name = uniqueName('Night Shift');
  const organizer = await giveOrganizer(backend, member, name);
  await entitle(backend, member);

  await page.goto('/');
  await chooseHome(page, name);
  await expectHeading(page, name);
  await page.reload();
  await expectHeading(page, name);
  await page.getByTestId('tab-create').click();
  await expectText(page, 'Plan, update and track the events you put on.');
  await press(page, 'Manage events');
  await expectText(page, `Working as · ${name}`);
  await page.goBack();
  await page.getByTestId('tab-profile').click();
  await expectText(page, 'What people see about this organizer.');

  await press(page, 'Explore what’s on');
  await expect(page.getByTestId('home-screen')).toBeVisible();
  await page.getByTestId('home-work').click();
  await expectHeading(page, name);

  const bringBackendBack = await takeBackendDown(page, backend);
  await page.reload();
  for (const [tab, path] of [
    ['tab-home', /\/$/],
    ['tab-create', /\/create$/],
    ['tab-profile', /\/profile$/],
  ] as const) {
    await page.getByTestId(tab).click();
    await expect(page).toHaveURL(path);
    await expect(button(page, 'Try again')).toBeVisible();
  }
  await bringBackendBack();
  await press(page, 'Try again');
  await expectHeading(page, name);

  await backend.sql(`delete from organizer_memberships where organizer_id = $1`, [organizer]);
  await page.getByTestId('tab-home').click();
  await expectText(page, 'You no longer run this profile');
  await press(page, 'Continue as yourself');
  await expect(page.getByTestId('home-screen')).toBeVisible();
});

test('an owner edits a profile and connects ticketing with a token that stays hidden', async ({
  page,
  member,
  backend,
  faults,
}) => {
  const name = uniqueName('Copper Club');
  const [row] = await backend.sql(
    `insert into public_entities (entity_type, name, claimed_by_user_id) values ('organizer', $1, $2) returning id`,
    [name, member.id],
  );
  const id = String(row?.id);
  const organizer = randomUUID().slice(0, 8);
  const mark = `marked${randomUUID().slice(0, 8)}`;
  const told: string[] = [];
  page.on('console', (message) => told.push(message.text()));

  await page.goto(`/entity/organizer/${id}/edit`);
  await page.getByTestId('shotgun-organizer-id').fill(organizer);
  await page.getByTestId('shotgun-api-token').fill(`wrong-${mark}`);
  await press(page, 'Connect Shotgun');
  await expectText(page, /Shotgun did not accept/);

  await page.getByTestId('shotgun-api-token').fill(mark);
  await press(page, 'Connect Shotgun');
  await expect(page.getByTestId('shotgun-connection-status')).toContainText('Last sync');
  await expect(page.getByTestId('shotgun-api-token')).toHaveValue('');
  const synced = `select event.id, is_public from watch_events event join event_entities on event_id = event.id
    where public_entity_id = $1 order by starts_at`;
  expect(await backend.sql(synced, [id])).toMatchObject([{ is_public: false }, {}, {}]);
  await backend.sql(`update watch_events set review_status = 'approved' where title like '%' || $1`, [
    organizer,
  ]);
  const [event] = await backend.sql(synced, [id]);
  const guest = await backend.guest().from('watch_events').select('title').eq('id', String(event?.id));
  expect(guest.data).toEqual([{ title: `Warehouse Session ${organizer}` }]);

  const stored = await page.evaluate(() =>
    JSON.stringify([Object.entries(localStorage), Object.entries(sessionStorage)]),
  );
  const [logged] = await backend.sql(
    `select count(*)::int from client_error_logs log where log::text like '%' || $1 || '%'`,
    [mark],
  );
  expect([stored.includes(mark), told.join().includes(mark), logged]).toEqual([false, false, { count: 0 }]);

  await press(page, 'Disconnect');
  await expectText(page, /Sync is disabled/);
  await fill(page, 'Bio', 'Late sets');
  const gate = createGate();
  await page.route('**/rpc/update_my_entity_collaboration_profile*', async (route) => {
    await gate.promise;
    await route.continue();
  });
  await press(page, 'Save');
  // The fields must be disabled, because changes made while saving would be lost.
  await expect(page.locator('[inert] textarea').first()).toHaveValue('Late sets');
  gate.resolve();
  await expect
    .poll(() => backend.sql('select bio from public_entities where id = $1', [id]))
    .toEqual([{ bio: 'Late sets' }]);
  expect(faults.list()).toEqual([]);
});

test('a member requests access to venue promotion, waits for staff, and is notified', async ({
  page,
  member,
  backend,
}) => {
  await page.goto('/create/venue-promo-access');
  await fill(page, 'Which venue, and what is your role there?', 'I book the Copper Club');
  await press(page, 'Request access');
  await press(page, 'OK');
  await page.reload();
  await expectText(page, 'Request pending');

  await backend.sql(`update private.venue_promo_requests set status = 'approved' where user_id = $1`, [
    member.id,
  ]);
  await page.reload();
  await expectText(page, 'Approved promoter');
  await page.goto('/notifications');
  await expectText(page, 'Venue promo access approved');
});

test('a claimed organization belongs to its claimant only after staff have approved the claim', async ({
  page,
  member,
  backend,
}) => {
  const name = uniqueName('Low Tide');
  const [row] = await backend.sql(`insert into organizers (name) values ($1) returning id`, [name]);
  const id = String(row?.id);
  await page.goto('/claim-organization');
  await page.getByPlaceholder('Search by name').fill(name);
  await page.getByTestId(`organization-${id}`).getByRole('button', { name: 'Claim' }).click();
  await expectText(page, 'Waiting for review');
  await press(page, 'See your profiles');
  await page.reload();
  await expect(page.getByTestId('professional-claims')).toContainText(
    `${name}Request to own the profilePending`,
  );
  await page.goto(`/entity/organizer/${id}/edit`);
  await expectText(page, 'This profile can’t be edited');

  await backend.sql(`update entity_claims set status = 'approved' where claimant_user_id = $1`, [member.id]);
  await page.reload();
  await expectHeading(page, 'Edit profile');
});

test('the statistics of a profile count the visits to its event, and open only for its owner', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const name = uniqueName('Sobremesa');
  const organizer = await giveOrganizer(backend, member, name);
  await entitle(backend, member);
  const event = await insertEvent(backend, { title: 'Long lunch', starts_at: hoursFromNow(20) });
  await backend.sql(`insert into event_entities values ($1, $2, 'organizer')`, [event, organizer]);

  const visitor = await createMember();
  for (const guest of [await openBrowser(visitor), await openBrowser()]) {
    await guest.goto(`/event/${event}`);
    await expectText(guest, 'Long lunch');
  }
  await answerGoing(visitor, event);
  const countViews = () =>
    backend.sql(`select sum(number)::int as count from private.event_audience_signals where event_id = $1`, [
      event,
    ]);
  await expect.poll(countViews).toEqual([{ count: 2 }]);

  await page.goto(`/organizer-analytics?entityId=${organizer}`);
  await expect(page.getByTestId('figure-views')).toContainText('2');
  await press(page, 'Stats for each event');
  await expect(page.getByTestId(`figures-${event}`)).toContainText('2 visits1 going');

  const stranger = await openBrowser(visitor);
  await stranger.goto(`/organizer-analytics?entityId=${organizer}`);
  await expectText(stranger, 'You no longer run this profile');
  await stranger.goto(`/promoter-analytics?entityId=${organizer}`);
  await expectText(stranger, 'You are not an authorized manager of this profile.');
});
