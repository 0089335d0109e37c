import type { Page } from '@playwright/test';
import { decodeJwt } from 'jose';

import { hears, join, openMediaBrowser, share } from '@dev/backend/media-rooms/testing/mediaPage';
import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

const backend = setUpTestBackend({ functionsInDeno: true });

type Reply = { ok: boolean; data?: { token: string }; error?: { code: string } };

const ask = async ({ client }: Pick<Member, 'client'>, name: string, body: object) =>
  (await client.functions.invoke<Reply>(name, { body })).data;
const enter = (member: Pick<Member, 'client'>, roomId: string) =>
  ask(member, 'get-live-join-token', { roomId });
const seat = ({ client }: Member, roomId: string) => client.rpc('join_audio_room', { p_room_id: roomId });

async function openRoom(host: Member, event: Parameters<typeof insertEvent>[1] = {}) {
  const p_event_id = await insertEvent(backend, event);
  const { data } = await host.client.rpc('open_audio_room', { p_event_id, p_title: 'Hi' }).throwOnError();
  await seat(host, data.id).throwOnError();
  return data.id;
}

type Members = [Member, Member, Member, Member];
const createMembers = async () =>
  (await Promise.all(Array.from({ length: 4 }, () => backend.createMember()))) as Members;

test("only the host moderates a room, the number of speakers is limited, and removed members can't return", async () => {
  const [host, speaker, listener, stranger] = await createMembers();
  const roomId = await openRoom(host);
  const manage = async (member: Member, userId: string, action: string) =>
    (await ask(member, 'manage-audio-room', { roomId, userId, action }))?.error?.code;
  const rightsOf = async (member: Member) =>
    decodeJwt<{ video: object }>((await enter(member, roomId))?.data?.token ?? '').video;
  await backend.sql('update pulse_audio_rooms set max_speakers = 1');
  expect((await enter({ client: backend.guest() }, roomId))?.error?.code).toBe('UNAUTHENTICATED');
  expect((await enter(speaker, roomId))?.error?.code).toBe('FORBIDDEN');
  for (const member of [speaker, listener]) await seat(member, roomId).throwOnError();

  expect(await manage(speaker, listener.id, 'promote')).toBe('FORBIDDEN');
  expect(await manage(host, stranger.id, 'promote')).toBe('PARTICIPANT_NOT_FOUND');
  expect(await manage(host, speaker.id, 'promote')).toBeUndefined();
  expect(await manage(host, listener.id, 'promote')).toBe('ACTION_NOT_ALLOWED');
  expect(await rightsOf(speaker)).toMatchObject({ canPublish: true, canPublishSources: ['microphone'] });
  expect(await rightsOf(listener)).toMatchObject({ canPublish: false, canPublishData: false });

  expect(await manage(host, speaker.id, 'kick')).toBeUndefined();
  expect((await seat(speaker, roomId)).error?.message).toBe('audio_room_removed');
  expect((await enter(speaker, roomId))?.error?.code).toBe('FORBIDDEN');
  await host.client.rpc('close_audio_room', { p_room_id: roomId }).throwOnError();
  expect((await enter(host, roomId))?.error?.code).toBe('ROOM_NOT_ALLOWED');
});

async function createFollowers(host: Member, fans: Member[]) {
  await backend.sql(
    "insert into profiles (id, display_name) select unnest($1::uuid[]), 'Ana' on conflict do nothing",
    [[host, ...fans].map(({ id }) => id)],
  );
  for (const { id } of fans)
    await backend.sql(
      "insert into user_follows (user_id, subject_type, subject_key) values ($1, 'user', $2)",
      [id, host.id],
    );
}

const listTold = (roomId: string) =>
  backend.sql("select user_id from user_notifications where metadata ->> 'audio_room_id' = $1", [roomId]);

test('the notifications about a room disappear when the room ends', async () => {
  const [host, fan] = await createMembers();
  await createFollowers(host, [fan]);
  const roomId = await openRoom(host);
  await host.client.rpc('notify_audio_room_opened', { p_room_id: roomId }).throwOnError();
  expect(await listTold(roomId)).toHaveLength(1);
  await host.client.rpc('close_audio_room', { p_room_id: roomId }).throwOnError();
  expect(await listTold(roomId)).toEqual([]);
});

test('only members who may enter an event can enter its room, and the host’s followers among them are notified once', async () => {
  const [host, guest, fan] = await createMembers();
  await createFollowers(host, [guest, fan]);
  const roomId = await openRoom(host, { created_by: host.id, visibility: 'private' });
  await backend.sql(
    "insert into event_invites (event_id, inviter_id, invitee_id, status, is_from_host) select event_id, host_id, $1, 'accepted', true from pulse_audio_rooms where id = $2",
    [guest.id, roomId],
  );

  for (let times = 0; times < 2; times += 1)
    await host.client.rpc('notify_audio_room_opened', { p_room_id: roomId }).throwOnError();
  expect(await listTold(roomId)).toEqual([{ user_id: guest.id }]);
  expect((await seat(fan, roomId)).error?.message).toBe('audio_room_not_found');
  expect((await enter(fan, roomId))?.error?.code).toBe('ROOM_NOT_FOUND');

  await seat(guest, roomId).throwOnError();
  await host.client.from('user_blocks').insert({ blocker_id: host.id, blocked_id: guest.id }).throwOnError();
  expect((await enter(guest, roomId))?.error?.code).toBe('ROOM_NOT_FOUND');
});

test('an old token gives no right to speak or to return, and members who have left are removed from the list', async () => {
  const [host, speaker, removed, returning] = await createMembers();
  const roomId = await openRoom(host);
  for (const member of [speaker, removed, returning]) await seat(member, roomId).throwOnError();
  const manage = (userId: string, action: string) =>
    ask(host, 'manage-audio-room', { roomId, userId, action });
  await manage(speaker.id, 'promote');
  const tokens = await Promise.all([speaker, removed, returning].map((member) => enter(member, roomId)));
  await manage(speaker.id, 'demote');
  await manage(removed.id, 'kick');
  await returning.client.rpc('leave_audio_room', { p_room_id: roomId }).throwOnError();

  const browser = await openMediaBrowser(backend.address.inboxUrl);
  const pages = await Promise.all(
    tokens.map(async (reply) => {
      const page = await browser.open();
      expect(await join(page, backend.address.url, reply?.data?.token ?? '')).toBe('joined');
      return page;
    }),
  );
  const [speakersPage, removedPage, returningPage] = pages as [Page, Page, Page];
  await share(speakersPage, 'Microphone');
  await backend.runJob('check-audio-rooms');
  await hears(speakersPage, 'localTrackUnpublished');
  for (const page of [removedPage, returningPage]) await hears(page, 'disconnected 4');
  expect(await join(removedPage, backend.address.url, tokens[1]?.data?.token ?? '')).toContain(
    'invalid token',
  );
  await seat(returning, roomId).throwOnError();
  const newToken = (await enter(returning, roomId))?.data?.token ?? '';
  expect(await join(returningPage, backend.address.url, newToken)).toBe('joined');
  await returning.client.rpc('leave_audio_room', { p_room_id: roomId }).throwOnError();
  await browser.close();

  const tendLater = async () => {
    await backend.sql(
      `update pulse_audio_room_participants set joined_at = joined_at - interval '6 minutes',
       missing_since = missing_since - interval '6 minutes', left_at = left_at - interval '6 minutes'`,
    );
    await backend.sql("update pulse_audio_rooms set created_at = now() - interval '6 minutes'");
    await backend.runJob('check-audio-rooms');
  };
  const roster = () =>
    backend.sql('select user_id from pulse_audio_room_participants where room_id = $1 and left_at is null', [
      roomId,
    ]);
  await backend.sql('update pulse_audio_room_participants set missing_since = null');
  await tendLater();
  expect(await roster()).toHaveLength(2);
  await tendLater();
  expect(await roster()).toEqual([]);
  await tendLater();
  expect(await backend.sql('select status from pulse_audio_rooms where id = $1', [roomId])).toEqual([
    { status: 'closed' },
  ]);
});
