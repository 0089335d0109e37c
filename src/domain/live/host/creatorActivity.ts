/*
 * Turns a host's state and a live session into the flat data of the creator's live activity card.
 * The lifecycle is worked out first from both the host and the session, and the caller then passes
 * it in with the session to build the payload. Both steps are pure.
 */
import { clipText, trimToEmpty } from '@/core/text/trim';
import { readNumber } from '@/core/values/read';

import { resolveLiveSessionDisplayCaption, resolveLiveSessionDisplayTitle } from '../liveMetadata';
import type { PulseLiveSession } from '../liveSession';
import type { LiveHostControllerState } from './hostState';

export type CreatorActivityLifecycle =
  | 'idle'
  | 'preparing'
  | 'connecting'
  | 'live'
  | 'reconnecting'
  | 'ending'
  | 'ended'
  | 'failed';

const CONNECTING_LABEL = 'Connecting…';
/**
 * The Record type forces a label for each lifecycle, so adding a lifecycle without a label fails
 * to compile.
 */
const STATUS_LABELS: Record<CreatorActivityLifecycle, string> = {
  idle: CONNECTING_LABEL,
  preparing: CONNECTING_LABEL,
  connecting: CONNECTING_LABEL,
  live: 'Live',
  reconnecting: 'Reconnecting…',
  ending: 'Ending live…',
  ended: 'Live ended',
  failed: 'Live unavailable',
};

export function mapHostStateToCreatorActivityLifecycle(
  hostState: LiveHostControllerState,
  sessionStatus: string,
): CreatorActivityLifecycle {
  // This comes first because a closed session overrides whatever the host's device still reports.
  if (sessionStatus === 'ended' || sessionStatus === 'removed') return 'ended';
  if (hostState === 'requesting_permissions' || hostState === 'publishing') return 'preparing';
  // The remaining host states pass through under their own names, so a new one must also be a
  // lifecycle or be mapped here.
  return hostState === 'interrupted' ? 'reconnecting' : hostState;
}

/** What the card shows. The system refuses a large one, so each text has its limit. */
export function mapLiveSessionActivityPayload(
  session: PulseLiveSession,
  lifecycle: CreatorActivityLifecycle,
) {
  const fit = (text: string | null, length: number) => clipText(trimToEmpty(text), length);
  const sessionId = session.id.trim();
  // The viewer count becomes a whole number of at least 0: 7.9 gives 7, and -1 gives 0. The end
  // flag follows the session's status, not the lifecycle, so a card that is "ending" isn't marked
  // as ended while the session is still live.
  return {
    activityType: 'creator_live' as const,
    sessionId,
    hostUserId: session.createdBy.trim(),
    lifecycle,
    title: fit(resolveLiveSessionDisplayTitle(session), 120),
    caption: fit(resolveLiveSessionDisplayCaption(session), 120),
    cityKey: fit(session.cityKey, 80),
    eventId: fit(session.eventId, 64),
    deepLink: clipText(`oravine://pulse/live/${sessionId}`, 256),
    status: session.status,
    statusLabel: STATUS_LABELS[lifecycle],
    viewerCount: Math.max(0, Math.floor(readNumber(session.viewerCount) ?? 0)),
    startedAt: session.startedAt,
    updatedAt: session.updatedAt,
    isEnded: session.status !== 'live',
  };
}
