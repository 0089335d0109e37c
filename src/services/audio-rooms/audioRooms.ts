import type { PostgrestSingleResponse } from '@supabase/supabase-js';

import type { TranslationKey } from '@i18n/translationKey';

import { createKeyedQueue } from '@/core/async/queue';
import type { BackendClient } from '@/core/backend/client';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, beginRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { createSharedChannels } from '@/core/realtime/sharedChannels';
import { isUuid } from '@/core/text/uuid';
import {
  type AudioRoom,
  type AudioRoomParticipant,
  mapAudioRoomRow,
  participantFromRow,
} from '@/domain/audio-rooms/audioRoom';

const feature = 'audio_rooms';
const COLUMNS = 'id, title, host_id, max_speakers, status';
const FALLBACK = { sourceStatus: 'fallback' } as const;

export const AUDIO_ROOM_REMOVED = 'audio_room_removed';
const REFUSALS: Record<string, TranslationKey> = {
  audio_room_not_found: 'outcomes.audioRoomGone',
  audio_room_closed: 'outcomes.audioRoomEnded',
  [AUDIO_ROOM_REMOVED]: 'outcomes.audioRoomRemoved',
  blocked_by_policy: 'outcomes.wordsRefused',
};

/** Calls one of the procedures below. They may run twice, so a lost response neither keeps a member out nor in. */
function change<Answer>(
  action: string,
  call: (client: BackendClient) => PromiseLike<PostgrestSingleResponse<Answer>>,
): Promise<BackendResult<Answer>> {
  return neverThrowing({ feature, message: `${action}_failed` }, async () => {
    const write = await beginWrite({ feature, action });
    if (!write.ok) return write;
    const { client, fail } = write.data;
    const { data, error } = await withTransientRetry(() => call(client));
    return error
      ? fail.fromDatabase(error, { ...FALLBACK, userMessage: REFUSALS[error.message] })
      : createBackendSuccess(data);
  })();
}

/** Returns the member's open room with this title, if there is one. */
export async function openAudioRoom(input: {
  eventId: string;
  title: string;
}): Promise<BackendResult<AudioRoom>> {
  const opened = await change('open', (client) =>
    client
      .rpc('open_audio_room', { p_event_id: input.eventId, p_title: input.title })
      .select(COLUMNS)
      .single(),
  );
  return mapBackendResult(opened, mapAudioRoomRow);
}

/** Notifies the host's followers, only once for each room. */
export const notifyAudioRoomOpened = (roomId: string) =>
  change('announce', (client) => client.rpc('notify_audio_room_opened', { p_room_id: roomId }));

export const closeAudioRoom = (roomId: string) =>
  change('close', (client) => client.rpc('close_audio_room', { p_room_id: roomId }));

// Requests to join or leave run in order. Otherwise, a late request to leave could remove a member who has just
// rejoined.
const seats = createKeyedQueue();

export const joinAudioRoom = (roomId: string) =>
  seats.run(roomId, () => change('join', (client) => client.rpc('join_audio_room', { p_room_id: roomId })));

export const leaveAudioRoom = (roomId: string) =>
  seats.run(roomId, () => change('leave', (client) => client.rpc('leave_audio_room', { p_room_id: roomId })));

export const updateAudioRoomSeat = (
  roomId: string,
  { muted, handRaised }: { muted?: boolean; handRaised?: boolean },
) =>
  change('update_seat', (client) =>
    client.rpc('update_my_audio_room_seat', { p_room_id: roomId, p_muted: muted, p_hand_raised: handRaised }),
  );

export async function fetchActiveAudioRoomsForEvent(eventId: string): Promise<BackendResult<AudioRoom[]>> {
  const read = beginRead({ feature, action: 'list' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client
    .from('pulse_audio_rooms')
    .select(COLUMNS)
    .match({ event_id: eventId, status: 'open' })
    .order('created_at', { ascending: false })
    .limit(50);
  return error ? fail.fromDatabase(error, FALLBACK) : createBackendSuccess(data.map(mapAudioRoomRow));
}

export async function fetchAudioRoomById(roomId: string): Promise<BackendResult<AudioRoom>> {
  const read = beginRead({ feature, action: 'read' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  if (!isUuid(roomId)) return fail.notFound('audio_room_not_found');
  const { data, error } = await client
    .from('pulse_audio_rooms')
    .select(COLUMNS)
    .eq('id', roomId)
    .maybeSingle();
  if (error) return fail.fromDatabase(error, FALLBACK);
  return data ? createBackendSuccess(mapAudioRoomRow(data)) : fail.notFound('audio_room_not_found');
}

/**
 * The signed-in member is first. Then come the host, the speakers, the listeners with a raised hand, and the other
 * listeners. Only members in the room can read this.
 */
export async function fetchAudioRoomParticipants(
  roomId: string,
): Promise<BackendResult<AudioRoomParticipant[]>> {
  const read = await beginMemberRead({ feature, action: 'roster' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client.rpc('get_audio_room_roster', { p_room_id: roomId });
  return error ? fail.fromDatabase(error, FALLBACK) : createBackendSuccess(data.map(participantFromRow));
}

const subscribe = createSharedChannels<void>();

const follow =
  (name: string, table: 'pulse_audio_rooms' | 'pulse_audio_room_participants', column: string) =>
  (roomId: string, onChange: () => void): (() => void) =>
    subscribe(
      {
        name: `${name}_${roomId}`,
        bind: (channel, deliver) =>
          channel.on(
            'postgres_changes',
            { event: '*', schema: 'public', table, filter: `${column}=eq.${roomId}` },
            () => deliver(),
          ),
      },
      onChange,
      // Reload as soon as the channel is connected, because earlier changes weren't reported.
      (status) => status === 'SUBSCRIBED' && onChange(),
    );

export const followAudioRoom = follow('audio_room_status', 'pulse_audio_rooms', 'id');
export const followAudioRoomRoster = follow('audio_room', 'pulse_audio_room_participants', 'room_id');
