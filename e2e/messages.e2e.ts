import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { HOUR_MS } from '@/core/time/durations';
import { nowIso } from '@/core/time/instants';

import { button, expectHeading, expectText, fill, press } from './support/entry';
import { createGate } from './support/gate';
import { cutLiveFeeds, expect, takeBackendDown, test } from './support/journey';
import { answerGoing, type MemberTraits, uniqueName } from './support/members';

const openToAll = (name: string): MemberTraits => ({
  profile: { display_name: name, direct_message_audience: 'everyone' },
});

const message = (page: Page, text?: string | RegExp) => page.getByTestId('message').filter({ hasText: text });
const conversation = (page: Page, text?: string) =>
  page.getByTestId('conversation').filter({ hasText: text });

async function write(page: Page, text: string) {
  await page.getByTestId('message-input').fill(text);
  await page.getByTestId('message-input').press('Enter');
}

async function openChat(sender: Member, recipient: Member): Promise<string> {
  const { data } = await sender.client
    .rpc('get_or_create_direct_dm_conversation', { p_other_user_id: recipient.id })
    .throwOnError();
  return String(data);
}

const say = ({ client, id }: Member, conversationId: string, body: string) =>
  client.from('dm_messages').insert({ conversation_id: conversationId, sender_id: id, body });

const follow = ({ client, id }: Member, followed: Member) =>
  client
    .from('user_follows')
    .insert({ user_id: id, subject_type: 'user', subject_key: followed.id, display_name: 'Friend' })
    .throwOnError();

const bodiesOf = async (backend: BackendKit, conversationId: string) => {
  const rows = await backend.sql<{ body: string }>(
    'select body from dm_messages where conversation_id = $1 order by created_at',
    [conversationId],
  );
  return rows.map(({ body }) => body);
};

test('a member finds another one by name, and their messages appear live in the inbox and the thread', async ({
  createMember,
  openBrowser,
  backend,
}) => {
  const [annaName, benName] = [uniqueName('Anna'), uniqueName('Ben')];
  const [anna, ben] = [await createMember(openToAll(annaName)), await createMember(openToAll(benName))];
  const [annas, bens] = [await openBrowser(anna), await openBrowser(ben)];

  await bens.goto('/');
  await expect(button(bens, 'Messages')).toBeVisible();

  await annas.goto('/');
  await press(annas, 'Messages');
  await annas.getByTestId('inbox-compose').click();
  await fill(annas, 'Search fans, venues, teams, or events', benName);
  await button(annas, new RegExp(`^Message ${benName}`))
    .getByText(benName)
    .click();
  await expectText(annas, `Say hello to ${benName}`);
  await write(annas, 'Hi Ben');
  await expect(message(annas, 'Hi Ben')).toBeVisible();

  await press(bens, 'Messages, 1 unread');
  await bens.getByRole('radio', { name: /Requests/ }).click();
  await expect(conversation(bens, annaName)).toContainText('Hi Ben');
  await write(annas, 'Are you there?');
  await expect(conversation(bens, annaName)).toContainText('Are you there?');

  await conversation(bens, annaName).click();
  await expect(message(bens)).toHaveCount(2);
  await expect(message(annas, 'Are you there?').getByRole('img', { name: 'Read' })).toBeVisible();

  const lines = ['One', 'Two', 'Three', 'Four'];
  await Promise.all(
    [annas, bens].map(async (page, side) => {
      for (const line of lines) await write(page, `${line} from ${side === 0 ? 'Anna' : 'Ben'}`);
    }),
  );
  await expect(message(annas)).toHaveCount(10);
  await expect(message(bens)).toHaveCount(10);
  const stored = await bodiesOf(backend, annas.url().split('/').at(-1) ?? '');
  for (const page of [annas, bens]) {
    // The newest message comes first in the page's HTML, because the list is inverted.
    const shown = async () => (await page.getByTestId('message-text').allInnerTexts()).reverse();
    await expect.poll(shown).toEqual(stored);
  }

  await anna.client
    .from('dm_messages')
    .update({ deleted_at: nowIso() })
    .eq('body', 'Are you there?')
    .throwOnError();
  // Without live news, the message would stay for up to a minute.
  await expect(message(bens, 'Are you there?')).toHaveCount(0, { timeout: 15_000 });

  await bens.reload();
  await expect(message(bens)).toHaveCount(9);
  await bens.goto('/');
  await expect(button(bens, 'Messages')).toBeVisible();
});

test('a long thread scrolls back to its first message, and opens offline after the session has expired', async ({
  page,
  member,
  createMember,
  backend,
}) => {
  const friend = await createMember(openToAll(uniqueName('Omar')));
  const chat = await openChat(member, friend);
  await backend.sql(
    `insert into dm_messages (conversation_id, sender_id, body, created_at)
     select $1, $2, 'No. ' || number, now() - interval '1 day' + number * interval '1 minute'
     from generate_series(1, 250) as number`,
    [chat, friend.id],
  );

  await page.goto(`/thread/${chat}`);
  await expect(message(page, 'No. 250')).toBeVisible();
  await page.getByTestId('message-list').hover();
  await expect(async () => {
    await page.mouse.wheel(0, -4000);
    await expect(message(page, /No\. 1(?!\d)/)).toBeVisible({ timeout: 200 });
  }).toPass();

  const reconnect = await takeBackendDown(page, backend);
  await cutLiveFeeds(page);
  await page.clock.install({ time: Date.now() + 2 * HOUR_MS });
  await page.reload();
  await expect(message(page, 'No. 250')).toBeVisible();
  await expectText(page, 'You may be missing new messages.');
  await say(friend, chat, 'Still there?').throwOnError();
  await reconnect();
  await press(page, 'Try again');
  await expect(message(page, 'Still there?')).toBeVisible();
});

test('new messages don’t push away the part of the inbox that the member is reading', async ({
  page,
  member,
  createMember,
}) => {
  const pals = await Promise.all(
    Array.from({ length: 9 }, async (_, place) => {
      const friend = await createMember(openToAll(`Pal ${place}`));
      return { friend, chat: await openChat(member, friend) };
    }),
  );
  for (const { friend, chat } of pals) {
    await say(friend, chat, 'Hello').throwOnError();
    await follow(member, friend);
  }
  await page.setViewportSize({ width: 390, height: 560 });
  await page.goto('/inbox');
  const read = conversation(page, 'Pal 3');
  await expect(read).toBeAttached();
  await page.getByTestId('inbox-rows').evaluate((list) => (list.scrollTop = 380));
  await expect(read).toBeInViewport();
  const before = await read.boundingBox();
  async function hear(place: number) {
    for (const { friend, chat } of pals.slice(place, place + 1))
      await say(friend, chat, `News ${place}`).throwOnError();
    await expect(conversation(page, `News ${place}`)).toBeAttached();
  }

  for (const outOfView of [7, 0]) {
    await hear(outOfView);
    expect(await read.boundingBox()).toEqual(before);
  }
  await hear(2);
  await expect(read).toBeInViewport();

  // A search starts at its first result.
  await page.getByTestId('inbox').getByRole('textbox').fill('Pal');
  await expect(conversation(page, 'News 2')).toBeInViewport({ ratio: 1 });
});

test('after a block, neither member can open the conversation', async ({ createMember, openBrowser }) => {
  const [anna, ben, eve] = [
    await createMember(openToAll(uniqueName('Anna'))),
    await createMember(openToAll(uniqueName('Ben'))),
    await createMember(),
  ];
  await follow(anna, ben);
  await follow(ben, anna);
  const chat = await openChat(anna, ben);
  await say(ben, chat, 'Answer me').throwOnError();
  const [annas, bens] = [await openBrowser(anna), await openBrowser(ben)];
  await annas.goto('/inbox');
  await conversation(annas, 'Answer me').click();
  await press(annas, 'Report or block');
  await annas.getByRole('dialog').getByRole('button', { name: 'Block this person' }).click();

  // Open Ben's inbox as late as possible, because it is read again from time to time.
  await cutLiveFeeds(bens);
  await bens.goto('/inbox');
  await expect(conversation(bens, 'You: Answer me')).toBeVisible();
  await annas.getByRole('dialog').getByRole('button', { name: 'Block', exact: true }).click();
  await annas.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await expectText(annas, 'No conversations yet.');

  await conversation(bens, 'Answer me').click();
  await expectText(bens, 'This conversation is not available');
  await press(bens, 'Back');
  await expectText(bens, 'No conversations yet.');
  expect((await say(ben, chat, 'Hello?')).error?.code).toBe('42501');
  expect((await eve.client.from('dm_messages').select().eq('conversation_id', chat)).data).toEqual([]);
});

test('each chat is listed under its own tab: Requests, Primary or Event Chats', async ({
  page,
  member,
  createMember,
  backend,
}) => {
  const name = uniqueName('Jonah');
  const stranger = await createMember({ profile: { display_name: name } });
  await follow(stranger, member);
  const chat = await openChat(stranger, member);
  await say(stranger, chat, 'Is this your ticket?').throwOnError();

  await page.goto('/inbox');
  await expectText(page, 'Your conversations are under the other tabs.');
  await page.getByRole('radio', { name: /Requests/ }).click();
  await expect(conversation(page, name)).toBeVisible();

  await follow(member, stranger);
  await page.reload();
  await expect(conversation(page, name)).toBeVisible();
  await expect(page.getByRole('radio', { name: /Primary/ })).toBeChecked();

  const title = uniqueName('Jazz night');
  await answerGoing(member, await insertEvent(backend, { title }));
  await page.reload();
  await page.getByRole('radio', { name: /Event Chats/ }).click();
  await page.getByTestId('my-event-rooms').getByText(title).click();
  await expect(page.getByTestId('event-room')).toContainText(title);
});

test('a followed member’s chat is not moved to the requests when the list of follows can’t be loaded', async ({
  page,
  member,
  createMember,
}) => {
  const name = uniqueName('Jonah');
  const friend = await createMember(openToAll(name));
  await follow(member, friend);
  await say(friend, await openChat(member, friend), 'Coming?').throwOnError();

  await page.route('**/rest/v1/user_follows?*', (route) => route.abort('connectionrefused'));
  await page.goto('/inbox');
  await expect(conversation(page, name)).toBeVisible();
  await expect(page.getByRole('radio', { name: /Primary/ })).toBeChecked();
  await expectText(page, /Couldn’t refresh/);
});

test('the inbox says that it is loading, and the inbox and a thread say when they couldn’t be loaded', async ({
  page,
  member,
  createMember,
  backend,
}) => {
  await cutLiveFeeds(page);
  const gate = createGate();
  await page.route('**/rpc/get_my_inbox', async (route) => {
    await gate.promise;
    await route.continue();
  });
  await page.goto('/inbox');
  await expect(page.getByRole('progressbar', { name: 'Loading…' })).toBeVisible();
  gate.resolve();
  await expectText(page, 'No conversations yet.');

  await page.unroute('**/rpc/get_my_inbox');
  const friend = await createMember(openToAll(uniqueName('Omar')));
  const chat = await openChat(member, friend);
  const reconnect = await takeBackendDown(page, backend);
  await page.reload();
  await expectText(page, 'Could not load conversations.');
  await page.goto(`/thread/${chat}`);
  await expectText(page, 'This conversation didn’t load');
  await reconnect();
  await press(page, 'Try again');
  await expectText(page, /Say hello to Omar/);

  const name = uniqueName('Lea');
  const lea = await createMember(openToAll(name));
  await follow(member, lea);
  await say(lea, await openChat(member, lea), 'Hello').throwOnError();
  // The suggestions take longest to load. The list of friends must not wait for them.
  await page.route('**/rpc/suggest_profiles_for_user', () => undefined);
  await page.goto('/inbox/new');
  await expect(button(page, new RegExp(`^Message ${name}`))).toBeVisible();

  await page.goto('/inbox');
  await expect(conversation(page, name)).toBeVisible();
  await takeBackendDown(page, backend);
  await conversation(page, name).click();
  await expectText(page, 'This conversation didn’t load');
  await expectHeading(page, name);
});

test('a member who follows the host can open a chat with them from the event', async ({
  page,
  member,
  createMember,
  backend,
}) => {
  const name = uniqueName('Host');
  const host = await createMember({ profile: { display_name: name } });
  await follow(member, host);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await page.goto(`/event/${eventId}`);
  await press(page, 'Message the host');
  await expectText(page, `Say hello to ${name}`);
});
