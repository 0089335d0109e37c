import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { nowIso } from '@/core/time/instants';

import { expectBriefly, press } from './support/entry';
import { expect, test } from './support/journey';
import { answerGoing } from './support/members';
import { messages, openChat, openToAll } from './support/messages';

/** Gives Chromium some rules of Safari. */
function behaveLikeSafari() {
  if (!isSecureContext) return;

  // A page may copy only while it handles a press.
  const isInPress = () => window.event?.isTrusted === true;
  const { write, writeText } = Clipboard.prototype;
  const refuse = () => Promise.reject(new DOMException('No press', 'NotAllowedError'));
  Clipboard.prototype.write = function writeInPress(items) {
    return isInPress() ? write.call(this, items) : refuse();
  };
  Clipboard.prototype.writeText = function writeTextInPress(text) {
    return isInPress() ? writeText.call(this, text) : refuse();
  };
  document.execCommand = () => false;

  // Rows that are added above the visible ones push them away.
  document.addEventListener('DOMContentLoaded', () => {
    document.head.appendChild(document.createElement('style')).textContent = '* { overflow-anchor: none; }';
  });
}

test.beforeEach(({ context }) => context.addInitScript(behaveLikeSafari));

test('an event’s menu copies its link, also one that the backend must create first, and says if it can’t', async ({
  page,
  context,
  member,
  backend,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  for (const visibility of ['public', 'event_only']) {
    const id = await insertEvent(backend, { created_by: member.id, visibility });
    await page.goto(`/event/${id}`);
    await press(page, 'More options');
    await expectBriefly(page, 'Link copied', () => press(page, 'Copy link'));
    expect(await page.evaluate(() => navigator.clipboard.readText())).toContain(id);
  }

  await page.evaluate(() => Object.assign(Clipboard.prototype, { write: () => Promise.reject(new Error()) }));
  await press(page, 'More options');
  await expectBriefly(page, 'Couldn’t copy the link', () => press(page, 'Copy link'));
});

test('a new and a deleted message don’t move the ones that the member is reading', async ({
  page,
  member,
  createMember,
}) => {
  const friend = await createMember(openToAll('Friend'));
  const conversationId = await openChat(member, friend);
  const say = (body: string) =>
    friend.client
      .from('dm_messages')
      .insert({ conversation_id: conversationId, sender_id: friend.id, body })
      .throwOnError();
  for (let line = 1; line <= 40; line++) await say(`Line ${line}`);

  await page.goto(`/thread/${conversationId}`);
  await messages(page).hover();
  await page.mouse.wheel(0, -300);
  const read = messages(page).getByText('Line 30', { exact: true });
  await expect(read).toBeInViewport();
  const before = await read.boundingBox();
  await say('News');
  await expect(messages(page)).toContainText('News');
  expect(await read.boundingBox()).toEqual(before);
  await friend.client
    .from('dm_messages')
    .update({ deleted_at: nowIso() })
    .eq('body', 'Line 37')
    .throwOnError();
  await expect(messages(page)).not.toContainText('Line 37');
  expect(await read.boundingBox()).toEqual(before);
});

test('new guests don’t move the end of the guest list', async ({
  page,
  member: _,
  createMember,
  backend,
}) => {
  const eventId = await insertEvent(backend);
  const guests = await Promise.all(
    Array.from({ length: 15 }, (_guest, place) =>
      createMember({ profile: { display_name: `Guest ${place}` } }),
    ),
  );
  const late = guests.splice(12);
  for (const guest of guests) await answerGoing(guest, eventId);

  const people = page.getByTestId('event-room-people');
  await page.goto(`/event/${eventId}/comments`);
  await page.getByRole('tab', { name: 'People' }).click();
  const first = people.getByText('Guest 0', { exact: true });
  await expect(first).toBeAttached();
  await people.evaluate((list) => (list.scrollTop = list.scrollHeight));
  await expect(first).toBeInViewport();
  const before = await first.boundingBox();
  for (const guest of late) await answerGoing(guest, eventId);
  await expect(people).toContainText('Guest 14');
  await expect.poll(() => first.boundingBox()).toEqual(before);
});
