import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { CreateDraft } from '@/domain/create/createDraft';
import { DEFAULT_LIVE_SESSION_TITLE } from '@/domain/live/host/goLiveEntry';
import { buildLiveSessionCaption, resolveDefaultLiveSceneCategory } from '@/domain/live/liveMetadata';
import type { PublicationAttempt } from '@/services/pulse/content/publications';

import { endPulseLiveSession } from '../liveSessionEnding';
import { startPulseLiveSession } from '../liveSessionWrites';
import { isLiveStreamingFeatureEnabled } from '../media/liveKitSdk';
import { startLiveBroadcastForSession } from './liveStreaming';

export const LIVE_AUDIENCES = { public: 'public', unlisted: 'followers', private: 'private' } as const;
const fail = createFailures({ feature: 'pulse_live', action: 'go_live' });

export async function publishGoLiveFromCreate(
  draft: CreateDraft,
  attempt?: PublicationAttempt,
): Promise<BackendResult<{ sessionId: string }>> {
  const links = {
    matchId: draft.matchId,
    teamId: draft.teamId ?? draft.worldCupTeamCode,
    countryCode: draft.countryCode,
  };
  const sceneCategory = resolveDefaultLiveSceneCategory({ variant: draft.goLiveVariant, ...links });
  const session = {
    ...links,
    title: draft.title.trim() || DEFAULT_LIVE_SESSION_TITLE,
    caption: buildLiveSessionCaption({ sceneCategory, description: draft.description }),
    cityKey: draft.cityKey ?? '',
    eventId: draft.linkedEventId,
    placeId: draft.watchPlaceId,
    visibility: LIVE_AUDIENCES[draft.visibility],
  };
  const started = await startPulseLiveSession(session, attempt);
  if (!started.ok) return started;

  const { id: sessionId, title, cityKey, eventId } = started.data.session;
  if (isLiveStreamingFeatureEnabled()) {
    const broadcast = await startLiveBroadcastForSession({ sessionId, title, cityKey, eventId });
    if (!broadcast.ok) {
      await endPulseLiveSession(sessionId);
      return fail.withCode('NETWORK_ERROR', broadcast.errorCode);
    }
  }
  return createBackendSuccess({ sessionId });
}
