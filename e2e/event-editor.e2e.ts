import { takePhoto } from '@dev/testing/fixtures/photos';

import { expectText, fill, press, switchAccount, textbox } from './support/entry';
import { chooseEvening, chooseVenue, COLD_LOAD, confirm, startEvent } from './support/eventEditor';
import { expect, loseResponse, test } from './support/journey';

test('an event with many details survives a reload and a lost reply, and its page shows the details', async ({
  page,
  backend,
  member,
  createMember,
}) => {
  test.setTimeout(180_000);
  const friend = await createMember({ profile: { display_name: 'Noor Quill' } });
  await startEvent(page);

  await page.getByTestId('event-canvas-cover').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('event-cover-library').click();
  await (
    await chooser
  ).setFiles({ name: 'roof.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(await takePhoto()) });
  await page.getByTestId('cover-crop-confirm').click();
  await fill(page, 'Event name', 'Vinyl on the Roof');
  await chooseEvening(page);
  await chooseVenue(page, 'Miami Town', 'Miami Town Hall');

  await page.reload();
  await expect(textbox(page, 'Event name')).toHaveValue('Vinyl on the Roof', COLD_LOAD);
  await expect(page.getByTestId('event-canvas-where')).toContainText('Miami Town Hall');
  await expect(page.getByTestId('event-canvas-cover')).toHaveAccessibleName('Change cover');

  await fill(page, 'Description', 'Bring a record.');
  const extras = {
    capacity: ['Capacity', '40'],
    cost: ['Cost', 'Free before nine'],
    link: ['Event link', 'https://roof.example.com/vinyl'],
    playlist: ['Playlist', 'https://music.example.com/roof'],
    dressCode: ['Dress code', 'Something warm'],
  } as const;
  for (const [key, [label, text]] of Object.entries(extras)) {
    await page.getByTestId(`event-canvas-addon-${key}`).click();
    await fill(page, label, text);
  }
  await page.getByTestId('event-canvas-addon-rsvpDeadline').click();
  await page.getByTestId('event-rsvp-done').click();
  await page.getByTestId('event-canvas-add-cohost').click();
  await page.getByTestId('event-canvas-cohost-search').fill('Noor Qu');
  await page.getByTestId(`event-canvas-cohost-result-${friend.id}`).click();
  await expect(page.getByTestId('event-canvas-cohost-0')).toContainText('Noor Quill');

  await page.route('**/rest/v1/rpc/publish_my_event*', loseResponse, { times: 2 });
  await confirm(page);
  await expectText(page, 'couldn’t be saved');
  await page.getByTestId('event-canvas-confirm-publish').click();
  await expect(page.getByTestId('create-success-screen')).toContainText('Submitted for review');
  expect(
    await backend.sql('select from watch_events where created_by = $1 and deleted_at is null', [member.id]),
  ).toHaveLength(1);

  await page.getByTestId('create-success-primary').click();
  for (const shown of [
    'Vinyl on the Roof',
    'Miami Town Hall',
    'Free before nine',
    'Something warm',
    'Noor Quill',
  ])
    await expectText(page, shown);
  // The host has given the cost, so the page doesn't say that it is unknown.
  await expect(page.getByTestId('event-admission-questions')).toHaveCount(0);
});

test('after each mistake, the editor leads to the field with the mistake, and the chosen poster is on the event’s card', async ({
  page,
  member,
}) => {
  test.setTimeout(120_000);
  expect(member.id).toBeTruthy();
  await startEvent(page);
  await fill(page, 'Event name', 'Hi');
  await page.getByTestId('event-canvas-publish').click();
  await expectText(page, 'at least 3 letters');
  await expect(textbox(page, 'Event name')).toBeFocused();
  await fill(page, 'Event name', 'Supper Club');

  await page.getByTestId('event-canvas-when').click();
  await page.getByTestId('event-when-type').click();
  await fill(page, 'Starts', '19:00');
  await fill(page, 'Ends', '19:10');
  await page.getByTestId('event-when-done').click();
  await expectText(page, 'must last at least 30 minutes');
  await press(page, 'Close');
  await chooseEvening(page);

  await page.getByTestId('event-canvas-publish').click();
  await expect(page.getByTestId('event-where-sheet')).toBeVisible();
  await press(page, 'Close');
  await chooseVenue(page, 'Asheville Town', 'Asheville Town Hall');

  await page.getByTestId('event-canvas-addon-capacity').click();
  await fill(page, 'Capacity', '0');
  await page.getByTestId('event-canvas-publish').click();
  await expect(page.getByRole('alert').first()).toContainText('whole number');
  await fill(page, 'Capacity', '12');
  await page.getByTestId('event-canvas-addon-link').click();
  await fill(page, 'Event link', 'javascript:alert(1)');
  await page.getByTestId('event-canvas-publish').click();
  await expectText(page, 'Enter a link that starts with http');
  await page.getByTestId('event-canvas-addon-link').click();

  await page.getByTestId('event-canvas-cover').click();
  await page.getByTestId('event-poster-dinner-candlelight').click();
  await page.getByTestId('event-canvas-save-draft').click();
  await expect(page).toHaveURL(/\/create\/manage/);
  const card = page.getByTestId(/^manage-event-/).filter({ hasText: 'Supper Club' });
  await expect(card.locator('img[src*="posters/dinner-candlelight"]')).toBeVisible();
});

test('a private event keeps its address and guests when it is edited, and discarded edits don’t change it', async ({
  page,
  backend,
  member,
  createMember,
}) => {
  test.setTimeout(180_000);
  await startEvent(page);
  await fill(page, 'Event name', 'Kitchen Concert');
  await chooseEvening(page);
  await chooseVenue(page, '12 Canal Street, Miami', '12 Canal Street');
  await page.getByTestId('event-canvas-visibility').click();
  await page.getByRole('radio', { name: /Private/ }).click();
  await confirm(page);
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  const [created] = await backend.sql<{ id: string }>('select id from watch_events where created_by = $1', [
    member.id,
  ]);
  const id = created?.id ?? '';
  const guest = await createMember();
  await backend.sql(`insert into event_rsvps (event_id, user_id, status) values ($1, $2, 'going')`, [
    id,
    guest.id,
  ]);
  const stored = () =>
    backend.sql(
      `select title, (select venue_name from event_exact_locations where event_id = e.id) as venue,
         (select count(*)::int from event_rsvps where event_id = e.id and user_id = $2) as guests
       from watch_events e where created_by = $1 order by title`,
      [member.id, guest.id],
    );

  await page.goto(`/create/edit/${id}`);
  await expect(textbox(page, 'Event name')).toHaveValue('Kitchen Concert', COLD_LOAD);
  await expect(page.getByTestId('event-canvas-publish')).toBeDisabled();
  await fill(page, 'Event name', 'Kitchen Concert II');
  await confirm(page);
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  const edited = { title: 'Kitchen Concert II', venue: '12 Canal Street', guests: 1 };
  expect(await stored()).toEqual([edited]);

  await page.goto(`/create/edit/${id}`);
  await expect(textbox(page, 'Event name')).toHaveValue('Kitchen Concert II', COLD_LOAD);
  await fill(page, 'Event name', 'Something else');
  await press(page, 'Back');
  await press(page, 'Discard');
  await startEvent(page);
  await expect(textbox(page, 'Event name')).toHaveValue('');
  await fill(page, 'Event name', 'Picnic');
  await chooseEvening(page);
  await chooseVenue(page, 'Miami Town', 'Miami Town Hall');
  await page.getByTestId('event-canvas-save-draft').click();
  await expect(page).toHaveURL(/\/create\/manage/);
  expect(await stored()).toMatchObject([edited, { title: 'Picnic', guests: 0 }]);
});

test('a member with two profiles credits a new event to one of them', async ({ page, backend, member }) => {
  test.setTimeout(120_000);
  const [promoter] = await backend.sql<{ id: string }>(
    `insert into public_entities (entity_type, name, claimed_by_user_id, source_name)
     values ('promoter', 'Ana Presents', $1, 'self_serve_promoter_claim') returning id`,
    [member.id],
  );
  const [organizer] = await backend.sql<{ id: string }>(
    `insert into organizers (name) values ('Night Shift') returning id`,
  );
  await backend.sql('insert into organizer_memberships (organizer_id, user_id) values ($1, $2)', [
    organizer?.id,
    member.id,
  ]);
  await backend.sql(`update public_entities set entity_type = 'organizer' where id = $1`, [organizer?.id]);

  await startEvent(page);
  await fill(page, 'Event name', 'Two Hats');
  await chooseEvening(page);
  await chooseVenue(page, 'Miami Town', 'Miami Town Hall');
  await confirm(page);
  await expect(page.getByTestId('entity-link-picker')).toContainText('Night Shift');
  await page.getByTestId(`entity-link-${promoter?.id}`).click();
  await expect(page.getByTestId(`entity-link-${promoter?.id}`)).toBeChecked();
  const credited = () =>
    backend.sql(
      `select public_entity_id as id from event_entities join watch_events e on e.id = event_id where created_by = $1`,
      [member.id],
    );
  expect(await credited()).toEqual([promoter]);

  await page.getByTestId('entity-link-none').click();
  await expect(page.getByTestId('entity-link-none')).toBeChecked();
  expect(await credited()).toEqual([]);
});

test('an event survives an outage in the editor, and the next account doesn’t see an unfinished event', async ({
  page,
  member,
  createMember,
}) => {
  test.setTimeout(120_000);
  expect(member.id).toBeTruthy();
  await startEvent(page);
  await fill(page, 'Event name', 'Lantern Walk');
  await chooseEvening(page);
  await chooseVenue(page, 'Miami Town', 'Miami Town Hall');
  await page.context().setOffline(true);
  await expect(page.getByTestId('offline-edit-banner-offline')).toBeVisible();
  await page.context().setOffline(false);
  await expect(page.getByTestId('offline-edit-banner-restored')).toBeVisible();
  await press(page, 'OK');
  await confirm(page);
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  await press(page, 'Done');

  await startEvent(page);
  await fill(page, 'Event name', 'Lantern Walk II');
  await press(page, 'Back');
  await switchAccount(page, await createMember());
  await startEvent(page);
  await expect(textbox(page, 'Event name')).toHaveValue('');
});
