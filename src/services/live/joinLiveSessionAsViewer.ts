import { buildLiveKitRoomName, type LiveRoomSubject } from '@/domain/live/liveRoomName';

import { getLiveJoinToken, readLiveJoinTokenErrorCode } from './media/joinTokens';
import { isLiveKitClientConfigured, isLiveStreamingFeatureEnabled } from './media/liveKitSdk';
import { joinMediaRoom, type MediaRoom } from './media/mediaRoom';

export type LiveViewerErrorCode =
  | 'live_streaming_provider_unavailable'
  | 'live_streaming_not_configured'
  | 'live_streaming_session_missing'
  | 'live_streaming_sign_in_required'
  /** The broadcast has ended, or this member may not watch it. */
  | 'live_streaming_refused'
  | 'live_streaming_livekit_sdk_missing'
  | 'live_streaming_livekit_connect_failed';

export type LiveViewerJoinResult =
  | ({ ok: true; roomName: string; url: string } & MediaRoom)
  | { ok: false; errorCode: LiveViewerErrorCode };

const REFUSALS: Partial<Record<string, LiveViewerErrorCode>> = {
  UNAUTHENTICATED: 'live_streaming_sign_in_required',
  FORBIDDEN: 'live_streaming_refused',
  STREAM_NOT_ALLOWED: 'live_streaming_refused',
  EVENT_NOT_FOUND: 'live_streaming_refused',
};

const fail = (errorCode: LiveViewerErrorCode): LiveViewerJoinResult => ({ ok: false, errorCode });

export async function joinLiveSessionAsViewer(subject: LiveRoomSubject): Promise<LiveViewerJoinResult> {
  if (!isLiveStreamingFeatureEnabled()) return fail('live_streaming_provider_unavailable');
  if (!isLiveKitClientConfigured()) return fail('live_streaming_not_configured');
  const sessionId = subject.sessionId.trim();
  if (!sessionId) return fail('live_streaming_session_missing');

  const token = await getLiveJoinToken({ sessionId, roomName: buildLiveKitRoomName(subject) });
  if (!token.ok) {
    const reason = readLiveJoinTokenErrorCode(token.error.message);
    // Without an error code from the server, the request itself has failed.
    if (!reason) return fail('live_streaming_livekit_connect_failed');
    return fail(REFUSALS[reason] ?? 'live_streaming_not_configured');
  }

  const { roomName, url } = token.data;
  const joined = await joinMediaRoom(token.data, { isCall: false });
  return joined.ok ? { ...joined, roomName, url } : joined;
}
