/*
 * Tests how a thread's messages are ordered, freed of duplicates and merged with a newly loaded
 * page. Stored messages get their id and time from one number, so the expected lists of ids also
 * show the order in time.
 */
import type { DmMessage } from './dmMessage';
import { arrangeMessages, createPendingMessage, mergeNewestMessages } from './threadMessages';

const stored = (minute: number, clientMutationId?: string): DmMessage => ({
  id: `m${minute}`,
  conversationId: 'chat',
  sender: { id: 'ana', name: 'Ana', avatar: '' },
  type: 'text',
  content: { text: `at ${minute}` },
  status: 'sent',
  timestamp: `2026-05-01T12:${String(minute).padStart(2, '0')}:00.000001+00:00`,
  clientMutationId,
});
/**
 * `createPendingMessage` replaces the id, status and time of the message it is given, so this one
 * has the id "opt-mine".
 */
const pending = createPendingMessage({ ...stored(1), clientMutationId: 'mine' });
const ids = (messages: DmMessage[]) => messages.map(({ id }) => id);

test('messages are in order without duplicates, and a stored message replaces its pending one', () => {
  expect(ids(arrangeMessages([stored(2), pending, stored(1), stored(2)]))).toEqual(['m1', 'm2', 'opt-mine']);
  // The stored message has the same `clientMutationId` as the pending one, which therefore
  // disappears.
  expect(ids(arrangeMessages([stored(2), pending, stored(3, 'mine')]))).toEqual(['m2', 'm3']);
});

test.each([
  ['continues the older messages', [1, 2, 3], [3, 4], true, ['m1', 'm2', 'm3', 'm4']],
  ['replaces older messages if there could be a gap', [1, 2], [5, 6], true, ['m5', 'm6']],
  ['removes deleted messages', [1, 2, 3], [1], false, ['m1']],
  ['may be empty', [], [], false, []],
])('the newest page %s, and keeps newer and pending messages', (_, asked, page, hasOlder, expected) => {
  const list = (minutes: number[]) => minutes.map((minute) => stored(minute));
  // Message 9 and the pending one are held but were not there when the page was requested. Their
  // absence from the page must not count as deletion.
  const held = [...list([...asked, 9]), pending];
  const merged = mergeNewestMessages(held, list(asked), { messages: list(page), hasOlder });
  expect(ids(merged.messages)).toEqual([...expected, 'm9', 'opt-mine']);
});
