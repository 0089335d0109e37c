import { TrackSource } from 'livekit-server-sdk';

import { audioMediaRoom, audioRights, grantEntry, hideMember } from '../_shared/mediaServer.ts';
import { answerMember, readId, Refusal, type Caller, type Env } from '../_shared/memberCalls.ts';

async function enterLive({ id, client }: Caller, sessionId: string, env: Env) {
  const { data: session } = await client
    .from('pulse_live_sessions')
    .select('created_by, status')
    .eq('id', sessionId)
    .maybeSingle()
    .throwOnError();
  if (!session) throw new Refusal('EVENT_NOT_FOUND', 'There is no such broadcast.');
  if (session.status !== 'live') throw new Refusal('STREAM_NOT_ALLOWED', 'The broadcast has ended.');

  const isHost = session.created_by === id;
  const { data: seat } = await client.rpc('take_live_seat', { p_session_id: sessionId }).throwOnError();
  // Never use a room name from the app, because it could be the name of any room.
  const room = `live-${sessionId}`;
  const entry = await grantEntry(env, {
    room,
    identity: await hideMember(env, { member: id, room, number: seat }),
    rights: {
      canPublish: isHost,
      canPublishSources: isHost ? [TrackSource.CAMERA, TrackSource.MICROPHONE] : [],
      canPublishData: true,
      canSubscribe: true,
    },
  });
  return { ...entry, role: isHost ? 'publisher' : 'subscriber' };
}

/** The media server removes a member's first device when a second one enters, because both have the same identity. */
async function enterAudioRoom({ id, client }: Caller, roomId: string, env: Env) {
  const { data: room } = await client
    .from('pulse_audio_rooms')
    .select('status')
    .eq('id', roomId)
    .maybeSingle()
    .throwOnError();
  if (!room) throw new Refusal('ROOM_NOT_FOUND', 'There is no such room.');
  if (room.status !== 'open') throw new Refusal('ROOM_NOT_ALLOWED', 'The room has ended.');

  const { data: place } = await client
    .from('pulse_audio_room_participants')
    .select('role')
    .match({ room_id: roomId, user_id: id })
    .is('left_at', null)
    .maybeSingle()
    .throwOnError();
  if (!place) throw new Refusal('FORBIDDEN', 'Join the room first.');

  const rights = audioRights(place.role);
  const entry = await grantEntry(env, { room: audioMediaRoom(roomId), identity: id, rights });
  return { ...entry, role: rights.canPublish ? 'publisher' : 'subscriber', participantRole: place.role };
}

export function handler(request: Request, env: Env): Promise<Response> {
  return answerMember(request, env, (caller, body) =>
    'roomId' in body
      ? enterAudioRoom(caller, readId(body, 'roomId'), env)
      : enterLive(caller, readId(body, 'sessionId'), env),
  );
}
