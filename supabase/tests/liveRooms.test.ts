import { decodeJwt } from 'jose';
import { z } from 'zod';

import { hears, join, openMediaBrowser } from '@dev/backend/media-rooms/testing/mediaPage';
import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

const backend = setUpTestBackend({ functionsInDeno: true });

const answerShape = z.object({
  ok: z.boolean(),
  data: z.object({ token: z.string(), roomName: z.string(), role: z.string() }).optional(),
  error: z.object({ code: z.string() }).optional(),
});

async function askToEnter(client: Member['client'], body: Record<string, unknown>) {
  const { data } = await client.functions.invoke('get-live-join-token', { body });
  return answerShape.parse(data);
}

async function goLive({ id, client }: Member, row: { event_id?: string } = {}) {
  const { data } = await client
    .from('pulse_live_sessions')
    .insert({ created_by: id, title: 'Rooftop set', city_key: 'miami', ...row })
    .select('id')
    .single()
    .throwOnError();
  return data.id;
}

test("in a broadcast's room, a host may send video and sound, and a viewer may only send reactions", async () => {
  const [host, viewer] = await Promise.all([backend.createMember(), backend.createMember()]);
  const [sessionId, otherId] = [await goLive(host), await goLive(viewer)];

  const enter = async ({ client }: Member) => {
    const { data } = await askToEnter(client, { sessionId, roomName: `live-${otherId}` });
    const { video, sub, exp = 0 } = decodeJwt<{ video: object }>(data?.token ?? '');
    return { ...data, video, sub, minutes: Math.round((exp * 1000 - Date.now()) / 60_000) };
  };
  const room = `live-${sessionId}`;
  const rights = { roomJoin: true, room, canSubscribe: true, canPublishData: true };
  expect(await enter(host)).toMatchObject({
    role: 'publisher',
    roomName: room,
    minutes: 10,
    video: { ...rights, canPublish: true, canPublishSources: ['camera', 'microphone'] },
  });
  const watching = await enter(viewer);
  expect(watching).toMatchObject({ role: 'subscriber', video: { ...rights, canPublish: false } });
  expect((await enter(viewer)).sub).not.toBe(watching.sub);
  // The identity is visible to the others in the room, so it must not contain the member's id.
  expect(watching.sub).not.toContain(viewer.id);
});

test('a member can watch a broadcast with at most five connections, which are all in the same media room', async () => {
  const [host, viewer] = await Promise.all([backend.createMember(), backend.createMember()]);
  const [sessionId, otherId] = [await goLive(host), await goLive(host)];
  const enter = async (id: string) => {
    const { data } = await askToEnter(viewer.client, { sessionId: id });
    return { room: data?.roomName, name: decodeJwt(data?.token ?? '').sub };
  };
  const seats = [];
  for (let turn = 0; turn < 6; turn += 1)
    seats.push(await enter(turn % 2 === 0 ? sessionId : sessionId.toUpperCase()));

  expect(new Set(seats.map(({ room }) => room))).toEqual(new Set([`live-${sessionId}`]));
  const names = seats.map(({ name }) => name);
  expect(new Set(names).size).toBe(5);
  expect(names[5]).toBe(names[0]);
  expect(names).not.toContain((await enter(otherId)).name);
});

test.each(['broadcast', 'audio room'])(
  'the media room of a %s stays closed after the account of its host is deleted',
  async (kind) => {
    const [host, guest] = await Promise.all([backend.createMember(), backend.createMember()]);
    let body: Record<string, string>;
    if (kind === 'broadcast') body = { sessionId: await goLive(host) };
    else {
      const p_event_id = await insertEvent(backend, {});
      const { data } = await host.client
        .rpc('open_audio_room', { p_event_id, p_title: 'Before the show' })
        .select('id')
        .throwOnError();
      await guest.client.rpc('join_audio_room', { p_room_id: data.id }).throwOnError();
      body = { roomId: data.id };
    }
    const { data } = await askToEnter(guest.client, body);
    await backend.sql('delete from auth.users where id = $1', [host.id]);
    await backend.runJob('close-ended-lives');

    const browser = await openMediaBrowser(backend.address.inboxUrl);
    const page = await browser.open();
    expect(await join(page, backend.address.url, data?.token ?? '')).toBe('joined');
    await backend.runJob('close-ended-lives');
    await hears(page, 'disconnected 5');
    await browser.close();
  },
);

test('nobody can enter a broadcast that they may not see, or that has ended', async () => {
  const [host, blocked, member] = await Promise.all([
    backend.createMember(),
    backend.createMember(),
    backend.createMember(),
  ]);
  const sessionId = await goLive(host);
  await host.client
    .from('user_blocks')
    .insert({ blocker_id: host.id, blocked_id: blocked.id })
    .throwOnError();
  const refusal = async (client: Member['client'], id = sessionId) =>
    (await askToEnter(client, { sessionId: id })).error?.code;

  expect(await refusal(backend.guest())).toBe('UNAUTHENTICATED');
  expect(await refusal(blocked.client)).toBe('EVENT_NOT_FOUND');
  const eventId = await insertEvent(backend, { created_by: host.id, visibility: 'private' });
  expect(await refusal(member.client, await goLive(host, { event_id: eventId }))).toBe('EVENT_NOT_FOUND');
  expect(await refusal(member.client, 'live')).toBe('VALIDATION_ERROR');
  expect(await refusal(member.client)).toBeUndefined();

  await host.client
    .from('pulse_live_sessions')
    .update({ status: 'ended' })
    .eq('id', sessionId)
    .throwOnError();
  expect(await refusal(member.client)).toBe('STREAM_NOT_ALLOWED');
  expect(await refusal(host.client)).toBe('STREAM_NOT_ALLOWED');
});

test('a broadcast ends by itself after two hours without a host', async () => {
  const host = await backend.createMember();
  const [gone, running] = [await goLive(host), await goLive(host)];
  await backend.sql(
    `update pulse_live_sessions set last_heartbeat_at = now() - interval '121 minutes' where id = $1`,
    [gone],
  );

  await backend.runJob('end-idle-lives');
  await backend.runJob('close-ended-lives');

  const { data } = await host.client
    .from('pulse_live_sessions')
    .select('id, status')
    .eq('created_by', host.id)
    .throwOnError();
  expect(new Map(data.map(({ id, status }) => [id, status]))).toEqual(
    new Map([
      [gone, 'ended'],
      [running, 'live'],
    ]),
  );
});

test('a blocked viewer who enters with an old token is removed', async () => {
  const [host, viewer] = await Promise.all([backend.createMember(), backend.createMember()]);
  const { data } = await askToEnter(viewer.client, { sessionId: await goLive(host) });
  await host.client.from('user_blocks').insert({ blocker_id: host.id, blocked_id: viewer.id }).throwOnError();

  const browser = await openMediaBrowser(backend.address.inboxUrl);
  const page = await browser.open();
  expect(await join(page, backend.address.url, data?.token ?? '')).toBe('joined');
  await backend.runJob('remove-outsiders');
  await hears(page, 'disconnected 4');
  await browser.close();
});

test('when an event turns private, members without access to it are removed from its broadcast and audio room', async () => {
  const [host, guest, stranger] = await Promise.all([
    backend.createMember(),
    backend.createMember(),
    backend.createMember(),
  ]);
  const eventId = await insertEvent(backend, { created_by: host.id });
  await guest.client
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: guest.id, status: 'going' })
    .throwOnError();
  const sessionId = await goLive(host, { event_id: eventId });
  const { data: roomId } = await host.client
    .rpc('open_audio_room', { p_event_id: eventId, p_title: 'Before the show' })
    .select('id')
    .throwOnError();
  for (const { client } of [guest, stranger])
    await client.rpc('join_audio_room', { p_room_id: roomId.id }).throwOnError();

  const browser = await openMediaBrowser(backend.address.inboxUrl);
  const watch = async ({ client }: Member) => {
    const page = await browser.open();
    const { data } = await askToEnter(client, { sessionId });
    expect(await join(page, backend.address.url, data?.token ?? '')).toBe('joined');
    return page;
  };
  const [hostPage, , strangerPage] = [await watch(host), await watch(guest), await watch(stranger)];
  await backend.sql("update watch_events set visibility = 'private' where id = $1", [eventId]);
  await backend.runJob('remove-outsiders');

  await hears(strangerPage, 'disconnected 4');
  await hears(hostPage, 'participantDisconnected');
  expect(await hostPage.evaluate(() => window.room.remoteParticipants.size)).toBe(1);
  expect(
    await backend.sql('select user_id from pulse_audio_room_participants where left_at is not null'),
  ).toEqual([{ user_id: stranger.id }]);
  await browser.close();
});
