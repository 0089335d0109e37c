import type { TranslationKey } from '@i18n/translationKey';

import { getSupabaseSafe } from '@/core/backend/client';
import type { BackendErrorCode } from '@/core/backend/errorCodes';
import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { liveHostLog } from '@/core/telemetry/liveHostLog';
import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';

export type LiveJoinToken = {
  /** Secret. Never log or show it. */
  token: string;
  url: string;
  roomName: string;
  /** A "subscriber" may watch and listen, but not send picture or sound. */
  role?: string;
  participantRole?: string;
};

const CODES: Record<string, BackendErrorCode> = {
  UNAUTHENTICATED: 'AUTH_REQUIRED',
  FORBIDDEN: 'RLS_DENIED',
  STREAM_NOT_ALLOWED: 'RLS_DENIED',
  ROOM_NOT_ALLOWED: 'RLS_DENIED',
  EVENT_NOT_FOUND: 'NOT_FOUND',
  ROOM_NOT_FOUND: 'NOT_FOUND',
  LIVEKIT_NOT_CONFIGURED: 'FEATURE_UNAVAILABLE',
  TOKEN_GENERATION_FAILED: 'FEATURE_UNAVAILABLE',
  FEATURE_UNAVAILABLE: 'FEATURE_UNAVAILABLE',
  VALIDATION_ERROR: 'VALIDATION_ERROR',
};
const RECOVERABLE = ['LIVEKIT_NOT_CONFIGURED', 'TOKEN_GENERATION_FAILED'];

const fail = createFailures({ feature: 'live', action: 'join_token' });

async function requestToken(
  body: Record<string, string>,
  userMessage: TranslationKey,
): Promise<BackendResult<LiveJoinToken>> {
  const client = getSupabaseSafe();
  if (!client)
    return fail.withCode('ENV_MISSING', 'supabase_not_configured', { userMessage, recoverable: false });

  const unavailable = (message: string, cause?: unknown) =>
    fail.withCode('FEATURE_UNAVAILABLE', message, { userMessage, cause });
  try {
    const { data: reply, error } = await client.functions.invoke<unknown>('get-live-join-token', { body });
    if (error) return unavailable('live_join_token_invoke_failed', error);
    if (!reply || typeof reply !== 'object') return unavailable('live_join_token_invalid_response');

    const { ok, data, error: refusal } = readRecord(reply);
    return ok === true ? readToken(readRecord(data)) : explainRefusal(refusal);
  } catch (cause) {
    liveHostLog('token failure', { layer: 'token', reason: 'network' });
    return fail.withCode('NETWORK_ERROR', 'live_join_token_failed', {
      userMessage,
      cause,
      sourceStatus: 'fallback',
    });
  }

  function readToken(data: Record<string, unknown>): BackendResult<LiveJoinToken> {
    const [token, url, roomName] = [
      trimToEmpty(data.token),
      trimToEmpty(data.url),
      trimToEmpty(data.roomName),
    ];
    if (!token || !url || !roomName) {
      liveHostLog('token failure', { layer: 'token', reason: 'incomplete' });
      return unavailable('LIVEKIT_NOT_CONFIGURED:incomplete');
    }
    const role = trimToUndefined(data.role);
    const participantRole = trimToUndefined(data.participantRole);
    return createBackendSuccess({ token, url, roomName, role, participantRole });
  }

  function explainRefusal(refusal: unknown): BackendResult<LiveJoinToken> {
    const { code: givenCode, message } = readRecord(refusal);
    const code = trimToEmpty(givenCode) || 'LIVEKIT_NOT_CONFIGURED';
    const text = trimToEmpty(message) || trimToEmpty(refusal) || 'live_join_token_unavailable';
    liveHostLog('token failure', { layer: 'token', reason: code });
    return fail.withCode(CODES[code] ?? 'SUPABASE_ERROR', `${code}:${text}`, {
      userMessage,
      recoverable: RECOVERABLE.includes(code),
    });
  }
}

export function getLiveJoinToken(input: {
  sessionId: string;
  roomName?: string;
}): Promise<BackendResult<LiveJoinToken>> {
  return requestToken(input, 'outcomes.liveStreamingNotConfigured');
}

export function getAudioRoomJoinToken(roomId: string): Promise<BackendResult<LiveJoinToken>> {
  return requestToken({ roomId }, 'outcomes.audioRoomNotAvailable');
}

export function readLiveJoinTokenErrorCode(message: string | null | undefined): string | undefined {
  const code = trimToEmpty(message?.split(':')[0]);
  return code in CODES ? code : undefined;
}
