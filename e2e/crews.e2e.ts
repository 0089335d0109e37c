import type { Page } from '@playwright/test';

import type { Member } from '@dev/backend/testing/backendKit';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expectTabs, expectText, fill, press } from './support/entry';
import { expect, overrideSettings, test } from './support/journey';
import { uniqueName } from './support/members';
import { messages, openToAll, write } from './support/messages';

const WITH_CREWS = { EXPO_PUBLIC_ENABLE_CREW_MESSAGING: 'true' };

const follow = ({ client, id }: Member, followed: Member) =>
  client
    .from('user_follows')
    .insert({ user_id: id, subject_type: 'user', subject_key: followed.id, display_name: 'Friend' })
    .throwOnError();

test('a crew grows by invitation, and its members can mute, manage and leave it', async ({
  createMember,
  openBrowser,
}) => {
  test.setTimeout(180_000);
  const [ana, ben] = [await createMember(openToAll('Ana Reyes')), await createMember(openToAll('Ben Lee'))];
  await follow(ana, ben);
  await follow(ben, ana);
  const [page, other] = [await openBrowser(ana), await openBrowser(ben)];
  await page.goto('/inbox/crews');
  await expect(page.getByTestId('inbox')).toBeVisible();
  for (const browser of [page, other]) await overrideSettings(browser, WITH_CREWS);

  await page.goto('/inbox/crews');
  await expectText(page, 'No crews yet');
  await fill(page, 'Crew name', 'Night owls');
  await press(page, 'Start a crew');
  await press(page, 'Invite people');
  await page.getByTestId('crew-invite-sheet').getByRole('button', { name: 'Invite', exact: true }).click();
  await expectText(page, 'Invited');

  await other.goto('/inbox/crews');
  await expectText(other, 'Ana Reyes invited you');
  await press(other, 'Accept');
  await write(other, 'Who is in for Saturday?');

  await page.reload();
  await page.getByRole('switch', { name: /Mute/ }).click();
  await press(page, 'Manage Ben Lee');
  await press(page, 'Make admin');
  await expect(page.getByTestId('crew-members').getByText('Admin')).toHaveCount(2);
  await press(page, 'Open chat');
  await expect(messages(page)).toContainText('Who is in for Saturday?');
  await page.getByTestId('thread-safety').click();
  await page.getByTestId('crew').last().getByText('Leave', { exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Leave' }).click();
  await expectText(page, 'No crews yet');
  // Back must not lead to the chat, because Ana has left it and can't open it any more.
  await press(page, 'Back');
  await expectTabs(page);

  // Even if crews are switched off in a build, existing crew chats are visible and members can leave them.
  const plain = await openBrowser(ben);
  await plain.goto('/inbox');
  await plain.getByRole('radio', { name: /Event Chats/ }).click();
  await press(plain, /Night owls/);
  await plain.getByTestId('thread-safety').click();
  await expect(plain.getByTestId('crew-members')).toBeVisible();
  await expect(plain.getByText('Invite people')).toBeHidden();
  await plain.getByTestId('crew').getByText('Leave', { exact: true }).click();
  await plain.getByRole('dialog').getByRole('button', { name: 'Leave' }).click();
  await expectText(plain, 'No conversations yet.');
});

test('a member whose request is approved can enter the private chat of a plan', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  test.setTimeout(120_000);
  const name = uniqueName('Cara');
  const [ana, cara] = [await createMember(), await createMember(openToAll(name))];
  const eventId = await insertEvent(backend);
  await backend.sql(
    `insert into event_room_plans (event_id, user_id, plan_type, title) values ($1, $2, 'other', 'Tacos first')`,
    [eventId, ana.id],
  );
  const openPlans = async (page: Page) => {
    await page.goto(`/event/${eventId}/comments`);
    await page.getByRole('tab', { name: 'Plans' }).click();
  };

  const [guest, author] = [await openBrowser(cara), await openBrowser(ana)];
  for (const browser of [guest, author]) await overrideSettings(browser, WITH_CREWS);
  await guest.clock.install();
  await openPlans(guest);
  await press(guest, 'Ask to join');
  await expectText(guest, /You asked to join/);

  await openPlans(author);
  await expectText(author, `${name} wants to join`);
  await press(author, 'Approve');
  await expectText(author, 'Only people you approve can read it.');
  await press(author, 'Start a private chat');
  await write(author, 'Meet at seven?');

  await guest.clock.runFor(60_000);
  await press(guest, 'Open the chat');
  await expect(messages(guest)).toContainText('Meet at seven?');
});
