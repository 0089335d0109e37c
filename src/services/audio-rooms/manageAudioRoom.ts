import { FunctionsFetchError } from '@supabase/supabase-js';

import type { BackendErrorCode } from '@/core/backend/errorCodes';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendError, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { isRecord, readRecord } from '@/core/values/read';
import {
  type AudioRoomParticipant,
  isAudioRoomsFeatureEnabled,
  participantFromRow,
} from '@/domain/audio-rooms/audioRoom';

export type AudioRoomModerationResult = {
  participant: AudioRoomParticipant | null;
  /** Whether the media server already knows about the change. */
  liveKitSynced: unknown;
};

type Moderation = Promise<BackendResult<AudioRoomModerationResult>>;

const CODES: Partial<Record<string, BackendErrorCode>> = {
  UNAUTHENTICATED: 'AUTH_REQUIRED',
  FORBIDDEN: 'RLS_DENIED',
  ROOM_NOT_ALLOWED: 'RLS_DENIED',
  ROOM_NOT_FOUND: 'NOT_FOUND',
  PARTICIPANT_NOT_FOUND: 'NOT_FOUND',
  ACTION_NOT_ALLOWED: 'VALIDATION_ERROR',
  LIVEKIT_NOT_CONFIGURED: 'FEATURE_UNAVAILABLE',
  VALIDATION_ERROR: 'VALIDATION_ERROR',
};

async function callManageAudioRoom(
  roomId: string,
  userId: string,
  action: 'promote' | 'demote' | 'kick',
): Moderation {
  const label = { feature: 'audio_rooms', action };
  if (!isAudioRoomsFeatureEnabled())
    return createBackendError('FEATURE_UNAVAILABLE', 'audio_rooms_disabled', label);
  const write = await beginWrite(label);
  if (!write.ok) return write;

  const { client, fail } = write.data;
  try {
    const { data: reply, error } = await client.functions.invoke<unknown>('manage-audio-room', {
      body: { roomId, userId, action },
    });
    // The client returns a lost connection as an error instead of throwing it.
    if (error instanceof FunctionsFetchError) throw error;
    if (error) return fail.withCode('SUPABASE_ERROR', 'manage_audio_room_invoke_failed', { cause: error });
    if (!isRecord(reply)) return fail.withCode('SUPABASE_ERROR', 'manage_audio_room_invalid_response');

    if (reply.ok === true) {
      const { participant, liveKitSynced } = readRecord(reply.data);
      return createBackendSuccess({
        participant: participant ? participantFromRow(participant) : null,
        liveKitSynced,
      });
    }
    const refusal = readRecord(reply.error);
    const code = trimToNull(refusal.code) ?? 'ACTION_FAILED';
    const text = trimToNull(refusal.message) ?? trimToNull(reply.error) ?? 'manage_audio_room_failed';
    return fail.withCode(CODES[code] ?? 'SUPABASE_ERROR', `${code}:${text}`);
  } catch (cause) {
    return fail.withCode('NETWORK_ERROR', 'manage_audio_room_network_error', { cause });
  }
}

export const promoteAudioRoomParticipant = (roomId: string, userId: string): Moderation =>
  callManageAudioRoom(roomId, userId, 'promote');
export const demoteAudioRoomParticipant = (roomId: string, userId: string): Moderation =>
  callManageAudioRoom(roomId, userId, 'demote');
export const kickAudioRoomParticipant = (roomId: string, userId: string): Moderation =>
  callManageAudioRoom(roomId, userId, 'kick');
