import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { delay } from '@/core/async/timeout';
import { getOrCreateDirectConversation } from '@/services/messages/conversations';
import { useWithdrawalStore } from '@/stores/social/useWithdrawalStore';

import { useConversationStore } from './useConversationStore';
import { selectThread, useThreadStore } from './useThreadStore';

const app = setUpApp();
const store = () => useThreadStore.getState();

async function openChat() {
  const me = await app.signInNewMember();
  const friend = await app.backend.createMember();
  const profile = { id: friend.id, display_name: 'Ben', direct_message_audience: 'everyone' };
  await app.backend.service().from('profiles').upsert(profile).throwOnError();
  const opened = await getOrCreateDirectConversation(friend.id);
  if (!opened.ok) throw new Error(opened.error.message);
  const chat = opened.data.id;
  return {
    me,
    friend,
    chat,
    shown: () => selectThread(store(), chat).messages.map(({ content, status }) => [content.text, status]),
    stored: () =>
      app.backend.sql('select body from dm_messages where conversation_id = $1 order by created_at', [chat]),
  };
}

const writeMany = (sender: Member, chat: string, count: number) =>
  app.backend.sql(
    `insert into dm_messages (conversation_id, sender_id, body, created_at)
    select $1, $2, 'No. ' || number, now() - interval '1 day' + number * interval '1 minute'
    from generate_series(1, $3::integer) as number`,
    [chat, sender.id, count],
  );

test('a failed message is sent once when it is retried, and a refused message shows the reason and can be removed', async () => {
  const { chat, shown, stored } = await openChat();
  await store().loadThread(chat);
  app.goOffline();
  expect(await store().send(chat, { text: ' On my way ' })).toBe(false);
  expect(shown()).toEqual([['On my way', 'failed']]);

  const [failed] = selectThread(store(), chat).messages;
  if (!failed) throw new Error('Nothing to retry');
  for (let other = 1; other <= 30; other += 1)
    store().receiveNews(`chat-${other}`, { message: { ...failed, id: `message-${other}` } });
  expect(shown()).toEqual([['On my way', 'failed']]);

  app.goOnline();
  expect(await Promise.all([store().retryMessage(failed), store().retryMessage(failed)])).toEqual([
    true,
    false,
  ]);
  expect(shown()).toEqual([['On my way', 'sent']]);
  expect(await stored()).toHaveLength(1);

  expect(await store().send(chat, { text: 'kys' })).toBe(false);
  const refused = selectThread(store(), chat).messages.at(-1);
  expect(refused?.failure).toMatchObject({
    canRetry: false,
    userMessage: expect.stringContaining('not allowed'),
  });
  if (refused) store().discardMessage(refused);
  expect(shown()).toEqual([['On my way', 'sent']]);
});

test('a message that arrived although its response got lost is taken back when its sender removes it', async () => {
  const { friend, chat, shown } = await openChat();
  await store().loadThread(chat);
  device.loseReplies('POST /rest/v1/dm_messages', 2);
  expect(await store().send(chat, { text: 'Oops, wrong person' })).toBe(false);
  const [unheard] = selectThread(store(), chat).messages;
  if (!unheard) throw new Error('Nothing to remove');

  app.goOffline();
  store().discardMessage(unheard);
  expect(shown()).toEqual([]);
  app.goOnline();
  await store().loadThread(chat);
  expect(shown()).toEqual([]);
  await useWithdrawalStore.getState().resend();
  const { data } = await friend.client.from('dm_messages').select('body').is('deleted_at', null);
  expect(data).toEqual([]);
});

test('a stored message is not reported as unsent if it can’t be read back', async () => {
  const { chat } = await openChat();
  device.loseReplies('POST /rest/v1/dm_messages', 1);
  device.loseReplies('GET /rest/v1/dm_messages', 2);
  expect(await store().send(chat, { text: 'On my way' })).toBe(false);
  expect(selectThread(store(), chat).messages).toMatchObject([
    { status: 'failed', failure: { userMessage: expect.stringContaining('may have worked') } },
  ]);
});

test('text messages arrive as they were written, and in the same order', async () => {
  const { chat, shown, stored } = await openChat();
  device.interceptNextRequest('POST /rest/v1/dm_messages', async (send) => {
    await delay(300);
    return send();
  });
  const texts = ['At the door?', 'If yes, wait.\n\n\nIf not, call'];
  await Promise.all(texts.map((text) => store().send(chat, { text })));
  expect(await stored()).toEqual(texts.map((body) => ({ body })));
  expect(shown()).toEqual(texts.map((text) => [text, 'sent']));
});

test('a long thread loads back to its first message, shows its newest messages offline, and disappears after a block', async () => {
  const { friend, chat, shown, me } = await openChat();
  await writeMany(friend, chat, 250);
  await store().loadThread(chat);
  expect(shown()).toHaveLength(100);
  while (selectThread(store(), chat).hasOlder) await store().loadOlderMessages(chat);
  expect(shown().map(([text]) => text)).toEqual(
    Array.from({ length: 250 }, (_, index) => `No. ${index + 1}`),
  );

  await app.signOut();
  expect(shown()).toEqual([]);
  await app.signIn(me);
  app.goOffline();
  await store().loadThread(chat);
  expect(shown()).toHaveLength(50);
  expect(shown().at(-1)).toEqual(['No. 250', 'sent']);
  app.goOnline();

  await friend.client.from('user_blocks').insert({ blocker_id: friend.id, blocked_id: me.id }).throwOnError();
  expect(await store().send(chat, { text: 'Still there?' })).toBe(false);
  expect(shown()).toEqual([]);
  expect(await store().loadThread(chat)).toMatchObject({ error: { code: 'NOT_FOUND' } });
});

test('people’s names stay when they cannot be read again', async () => {
  const { friend, chat } = await openChat();
  await writeMany(friend, chat, 1);
  const loseNames = () =>
    device.interceptNextRequest('get_profile_cards', async () => new Response('{}', { status: 500 }));
  const names = () => {
    const { conversation, messages } = selectThread(store(), chat);
    return [conversation?.participants[0]?.displayName, messages[0]?.sender.name];
  };

  await useConversationStore.getState().refreshInbox();
  loseNames();
  await store().loadThread(chat);
  expect(names()).toEqual(['Ben', 'Ben']);

  await app.backend.service().from('profiles').update({ display_name: 'Benno' }).eq('id', friend.id);
  await store().loadThread(chat);
  loseNames();
  await store().loadThread(chat);
  expect(names()).toEqual(['Benno', 'Benno']);
});

test('a message that was still being sent when the app closed can be sent again', async () => {
  const { chat, stored } = await openChat();
  await store().loadThread(chat);
  await new Promise<void>((resolve) => {
    device.interceptNextRequest('POST /rest/v1/dm_messages', () => {
      resolve();
      return new Promise(() => undefined);
    });
    void store().send(chat, { text: 'Almost' });
  });
  await app.restart();

  const reopened = await import('./useThreadStore');
  await reopened.useThreadStore.getState().loadThread(chat);
  const [message] = reopened.selectThread(reopened.useThreadStore.getState(), chat).messages;
  expect(message).toMatchObject({ content: { text: 'Almost' }, status: 'failed' });
  if (message) await reopened.useThreadStore.getState().retryMessage(message);
  expect(await stored()).toEqual([{ body: 'Almost' }]);
});
