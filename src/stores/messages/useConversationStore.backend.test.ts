import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { animate, takePhoto } from '@dev/testing/fixtures/photos';
import { recordVideo, VIDEO_POSITION } from '@dev/testing/fixtures/videos';

import * as imageShrinking from '@/platform/media/imageShrinking';
import { getConversation, getOrCreateDirectConversation } from '@/services/messages/conversations';
import { deleteOwnMessage } from '@/services/messages/conversationSafety';
import { resolveDmMediaPlayableUrl } from '@/services/messages/playableMediaUrl';
import { sendMediaMessage } from '@/services/messages/sendMediaMessage';
import { sendMessage, sendPulseClipShareMessage } from '@/services/messages/sendMessage';

import { startConversationRealtimeSubscription, useConversationStore } from './useConversationStore';

const app = setUpApp();
const store = () => useConversationStore.getState();

async function createFriend(name: string): Promise<Member> {
  const friend = await app.backend.createMember();
  const profile = { id: friend.id, display_name: name, direct_message_audience: 'everyone' };
  await app.backend.service().from('profiles').upsert(profile).throwOnError();
  return friend;
}

const say = ({ client, id }: Member, conversationId: string, body: string) =>
  client.from('dm_messages').insert({ conversation_id: conversationId, sender_id: id, body }).throwOnError();

async function openChat(name = 'Ben Lee') {
  const me = await app.signInNewMember();
  const friend = await createFriend(name);
  device.loseReplies('get_or_create_direct_dm_conversation', 1);
  const opened = await getOrCreateDirectConversation(friend.id);
  if (!opened.ok) throw new Error(opened.error.message);
  return { me, friend, chat: opened.data.id };
}

const pick = (type: string, file: Uint8Array) =>
  `data:${type};base64,${Buffer.from(file).toString('base64')}`;

test('the inbox updates live, and a chat that was read offline stays read until a new message arrives', async () => {
  const { friend, chat } = await openChat();
  const stop = startConversationRealtimeSubscription();
  await say(friend, chat, 'Hi');
  await eventually(() =>
    expect(store().conversations).toMatchObject([
      {
        id: chat,
        unreadCount: 1,
        participants: [{ id: friend.id, displayName: 'Ben Lee', username: 'ben_lee' }],
        lastMessage: { senderId: friend.id, type: 'text', previewText: 'Hi' },
      },
    ]),
  );
  stop();

  app.goOffline();
  await store().markAsRead(chat);
  expect(store().conversations).toMatchObject([{ unreadCount: 0 }]);
  app.goOnline();
  await store().refreshInbox();
  expect(store()).toMatchObject({ conversations: [{ unreadCount: 0 }], readMarks: {} });
  await store().refreshInbox();
  expect(store().conversations).toMatchObject([{ unreadCount: 0 }]);

  await say(friend, chat, 'And?');
  await store().refreshInbox();
  expect(store().conversations).toMatchObject([{ unreadCount: 1 }]);
});

test('a message draft is kept for its author, and is not shown to another account', async () => {
  const { me, chat } = await openChat();
  await store().refreshInbox();
  store().setDraft(chat, 'See you');
  await app.signInNewMember();
  expect(store().drafts).toEqual({});

  await app.signIn(me);
  await store().refreshInbox();
  expect(store().drafts).toEqual({ [chat]: 'See you' });
});

test('a message is stored once however often it is sent, and a refused or deleted message is not in the chat', async () => {
  const { chat, me } = await openChat();
  const clientMutationId = '3e0d6a6c-6f3c-4f4b-9a53-2f4f2f5f9d10';
  const send = (text: string) => sendMessage(chat, text, { clientMutationId });
  const [first, second] = [await send(' Hello '), await send('Hello')];
  expect(first).toMatchObject({ ok: true, data: { content: { text: 'Hello' }, clientMutationId } });
  expect(second).toEqual(first);
  expect(await send('Something else')).toMatchObject({ error: { message: 'dm_receipt_mismatch' } });
  expect(await sendMessage(chat, 'kys')).toMatchObject({
    error: { message: 'blocked_by_policy', recoverable: false },
  });

  const shared = await sendPulseClipShareMessage(chat, { clipId: me.id, contentKind: 'story' });
  expect(shared).toMatchObject({
    ok: true,
    data: { type: 'pulse_clip_share', content: { eventId: me.id, pulseContentKind: 'story' } },
  });
  if (shared.ok) await deleteOwnMessage(shared.data.id);
  expect(await sendMessage(chat, 'Late set')).toMatchObject({ ok: true });
  expect(await getConversation(chat)).toMatchObject({
    data: {
      messages: [{ content: { text: 'Hello' } }, { content: { text: 'Late set' } }],
      hasOlder: false,
    },
  });
});

test('a photo is uploaded and stored once, and opens for the other member', async () => {
  const { friend, chat } = await openChat();
  const photo = pick('image/jpeg', await takePhoto());
  const media = { type: 'image', localUri: photo, width: 100, height: 1600 } as const;
  const attemptId = 'a9f0c7d2-3b1e-4c55-8d0a-6f7e21b3c4d5';
  device.loseReplies('object/message-media', 1);
  const sent = await sendMediaMessage(chat, media, attemptId);
  expect(sent).toMatchObject({
    ok: true,
    data: { type: 'image', content: { text: 'Photo', mediaWidth: 100 } },
  });
  expect(await sendMediaMessage(chat, media, attemptId)).toEqual(sent);
  expect(
    await app.backend.sql("select from storage.objects where name like '%' || $1 || '%'", [chat]),
  ).toHaveLength(1);

  await app.signIn(friend);
  const { mediaUrl, mediaPath } = sent.ok ? sent.data.content : {};
  const address = await resolveDmMediaPlayableUrl(mediaUrl, { storagePath: mediaPath });
  expect((await fetch(address ?? '')).status).toBe(200);
});

test('a video is sent without the place where it was recorded, and gets a high review priority', async () => {
  const { friend, chat } = await openChat();
  const localUri = pick('video/mp4', recordVideo());
  const sent = await sendMediaMessage(chat, { type: 'video', localUri, mimeType: 'video/mp4' });
  const path = sent.ok ? (sent.data.content.mediaPath ?? '') : '';
  const received = await friend.client.storage.from('message-media').download(path);
  const video = await received.data?.text();
  expect(video).toContain('pictures and sound');
  expect(video).not.toContain(VIDEO_POSITION);
  expect(
    await app.backend.sql('select priority from media_upload_moderation_events where object_path = $1', [
      path,
    ]),
  ).toEqual([{ priority: 'high' }]);
});

test('a GIF is sent without its comments, and a photo that is only named like a GIF is sent as a photo', async () => {
  const { friend, chat } = await openChat();
  const shrink = jest.spyOn(imageShrinking, 'shrinkImage');
  const localUri = pick('image/gif', await animate(VIDEO_POSITION));
  const sent = await sendMediaMessage(chat, { type: 'image', localUri, mimeType: 'image/gif' });
  const path = sent.ok ? (sent.data.content.mediaPath ?? '') : '';
  const received = await friend.client.storage.from('message-media').download(path);
  const gif = await received.data?.text();
  expect(gif).toContain('NETSCAPE');
  expect(gif).not.toContain(VIDEO_POSITION);
  expect(shrink).not.toHaveBeenCalled();

  shrink.mockResolvedValueOnce(pick('image/jpeg', await takePhoto()));
  const photo = {
    type: 'image',
    localUri: pick('image/gif', await takePhoto()),
    mimeType: 'image/gif',
  } as const;
  expect(await sendMediaMessage(chat, photo)).toMatchObject({
    data: { content: { mediaPath: expect.stringMatching(/\.jpg$/) } },
  });
});

test('a photo that the device can’t read is refused for good', async () => {
  const { chat } = await openChat();
  jest.spyOn(imageShrinking, 'shrinkImage').mockRejectedValueOnce(new Error('unreadable'));
  const localUri = pick('image/heic', await takePhoto());
  expect(await sendMediaMessage(chat, { type: 'image', localUri })).toMatchObject({
    error: { message: 'dm_image_unreadable', recoverable: false },
  });
});
