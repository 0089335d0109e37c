import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import {
  closeAudioRoom,
  fetchActiveAudioRoomsForEvent,
  fetchAudioRoomById,
  fetchAudioRoomParticipants,
  joinAudioRoom,
  leaveAudioRoom,
  openAudioRoom,
} from './audioRooms';
import { kickAudioRoomParticipant } from './manageAudioRoom';

const app = setUpApp();

test('opening an audio room twice creates one room, leaving and rejoining at the same time keeps the member in it, and refusals are explained', async () => {
  const eventId = await insertEvent(app.backend);
  const host = await app.signInNewMember();
  for (const step of ['open', 'join', 'leave', 'close']) device.loseReplies(`${step}_audio_room`, 1);
  const opened = await openAudioRoom({ eventId, title: ' Before the doors open ' });
  const again = await openAudioRoom({ eventId, title: 'Before the doors open' });
  const roomId = opened.ok ? opened.data.id : '';
  expect(again).toEqual(opened);
  expect(await openAudioRoom({ eventId, title: 'kys' })).toMatchObject({
    error: { userMessage: 'Some of these words are not allowed here.' },
  });
  expect(await fetchActiveAudioRoomsForEvent(eventId)).toMatchObject({
    data: [{ id: roomId, title: 'Before the doors open', hostId: host.id, status: 'open' }],
  });

  await joinAudioRoom(roomId);
  await Promise.all([leaveAudioRoom(roomId), joinAudioRoom(roomId)]);
  expect(await fetchAudioRoomParticipants(roomId)).toMatchObject({
    data: [{ userId: host.id, role: 'host', muted: true }],
  });
  expect(await kickAudioRoomParticipant(roomId, host.id)).toMatchObject({
    error: { code: 'VALIDATION_ERROR', message: expect.stringMatching(/^ACTION_NOT_ALLOWED:/) },
  });

  await closeAudioRoom(roomId);
  expect(await joinAudioRoom(roomId)).toMatchObject({ error: { userMessage: 'This room has ended.' } });
  expect(await fetchAudioRoomById(eventId)).toMatchObject({ error: { code: 'NOT_FOUND' } });
});

test('a host who removes a listener learns that the removal may have worked if its response got lost', async () => {
  const listener = await app.backend.createMember();
  await app.signInNewMember();
  const opened = await openAudioRoom({ eventId: await insertEvent(app.backend), title: 'Encore' });
  const roomId = opened.ok ? opened.data.id : '';
  await joinAudioRoom(roomId);
  await listener.client.rpc('join_audio_room', { p_room_id: roomId }).throwOnError();

  device.loseReplies('functions/v1/manage-audio-room', 1);
  expect(await kickAudioRoomParticipant(roomId, listener.id)).toMatchObject({
    error: { isUnanswered: true },
  });
  expect(await fetchAudioRoomParticipants(roomId)).toMatchObject({ data: [{ role: 'host' }] });
});
