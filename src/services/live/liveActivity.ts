import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { resolveLiveSessionDisplayTitle } from '@/domain/live/liveMetadata';
import type { PulseLiveSession } from '@/domain/live/liveSession';

export type LiveActivityType = 'live_started' | 'live_clip_added' | 'live_ended';

const SUMMARIES: Record<LiveActivityType, (title: string | null) => string> = {
  live_started: (title) => (title ? `${title} is live now` : 'Live started'),
  live_clip_added: () => 'New clip added to live session',
  live_ended: (title) => (title ? `${title} ended` : 'Live ended'),
};

const ACTIVITY_VISIBILITY: Record<string, string> = { public: 'public', followers: 'followers_only' };

export async function createPulseActivityForLiveSession({
  session,
  activityType,
  clipId,
}: {
  session: PulseLiveSession;
  activityType: LiveActivityType;
  clipId?: string;
}): Promise<BackendResult<{ activityId: string }>> {
  const write = await beginWrite({
    feature: 'pulse_live',
    action: activityType,
    expectedUserId: session.createdBy,
  });
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  const { data, error } = await client
    .from('pulse_activity')
    .insert({
      actor_user_id: userId,
      activity_type: activityType,
      event_id: session.eventId,
      place_id: session.placeId,
      live_session_id: session.id,
      visibility: ACTIVITY_VISIBILITY[session.visibility] ?? 'private',
      summary: SUMMARIES[activityType](resolveLiveSessionDisplayTitle(session)),
      metadata: {
        live_session_id: session.id,
        city_key: session.cityKey,
        clip_id: clipId ?? null,
        match_id: session.matchId,
        team_id: session.teamId,
        country_code: session.countryCode,
      },
    })
    .select('id')
    .single();
  return error
    ? fail.fromDatabase(error, { sourceStatus: 'fallback' })
    : createBackendSuccess({ activityId: data.id });
}
