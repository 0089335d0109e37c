import { CAMERA_COMPOSER_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import { createQueue } from '@/core/async/queue';
import type { BackendError } from '@/core/backend/result';
import { beforeSigningOut } from '@/core/session/signingOut';
import { liveHostLog } from '@/core/telemetry/liveHostLog';
import { containsAny } from '@/core/text/words';
import type { CreateDraft } from '@/domain/create/createDraft';
import type { LiveRoomConnection } from '@/domain/live/host/hostState';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import type { PublicationAttempt } from '@/services/pulse/content/publications';

import { endPulseLiveSession } from '../liveSessionEnding';
import { fetchLiveSessionById } from '../liveSessionReads';
import { announceLiveSession, updatePulseLiveSessionDetails } from '../liveSessionWrites';
import { isLiveStreamingFeatureEnabled } from '../media/liveKitSdk';
import { getLiveStreamingService, startLiveBroadcastForSession } from './liveStreaming';
import { noteOnAirSession } from './onAirSession';
import { LIVE_AUDIENCES, publishGoLiveFromCreate } from './publishGoLive';
import type { LivePublishState } from './streamingService';

export type LiveHostSnapshot = LivePublishState & { connectionState: LiveRoomConnection };
export type LiveHostResult<Data> = ({ ok: true } & Data) | { ok: false; errorMessage: string };

/** A cancelled start must end before the next start begins, because both use the same camera. */
const enqueue = createQueue();

export function readLiveHostPublishSnapshot(): LiveHostSnapshot {
  const provider = getLiveStreamingService();
  return { connectionState: provider.getConnectionState(), ...provider.getPublishState() };
}

export function isLiveHostBroadcastReady(snapshot: LiveHostSnapshot): boolean {
  return snapshot.connectionState === 'connected' && snapshot.cameraPublished && snapshot.microphonePublished;
}

export function resolveLiveStartUserMessage({
  code,
  message,
  userMessage,
}: Pick<BackendError, 'code' | 'message' | 'userMessage'>): string {
  const { liveServiceUnavailable, liveStartConnectionError, chooseCity } = CAMERA_COMPOSER_COPY;
  const text = `${message} ${userMessage}`.toLowerCase();
  if (code === 'FEATURE_UNAVAILABLE') return liveServiceUnavailable;
  if (code === 'AUTH_REQUIRED' || code === 'AUTH_SESSION_MISSING')
    return userMessage || t('create.liveHost.signIn');
  if (code === 'VALIDATION_ERROR') return userMessage || chooseCity;
  if (containsAny(text, ['policy', 'row-level security', 'permission denied', 'rls']))
    return liveStartConnectionError;
  if (['RLS_DENIED', 'ENV_MISSING', 'NETWORK_ERROR', 'SUPABASE_ERROR'].includes(code))
    return liveStartConnectionError;
  return userMessage || liveStartConnectionError;
}

export async function fetchLiveHostSession(id: string): Promise<PulseLiveSession | null> {
  const read = await fetchLiveSessionById(id);
  return read.ok ? read.data.session : null;
}

export const readLiveHostRoom = () => getLiveStreamingService().getRoom();
export const readLiveHostCameraFacing = () => getLiveStreamingService().getFacingMode();
export const readLiveHostLocalVideoTrack = () => getLiveStreamingService().getLocalVideoTrack();
export const subscribeLiveHostTransport = (listener: () => void) =>
  getLiveStreamingService().subscribe(listener);
export const teardownLiveHostConnection = () => getLiveStreamingService().disconnect();
export const setLiveHostMicrophoneEnabled = (enabled: boolean) =>
  getLiveStreamingService().setMicrophoneEnabled(enabled);
export const switchLiveHostCamera = () => getLiveStreamingService().switchCamera();
export const setLiveHostCameraFacing = (facing: 'user' | 'environment') =>
  getLiveStreamingService().setFacingMode(facing);

async function stopBroadcast(id: string): Promise<LiveHostResult<object>> {
  liveHostLog('ending', { layer: 'heartbeat', liveSessionId: id });
  await teardownLiveHostConnection();
  noteOnAirSession(null);
  const end = await endPulseLiveSession(id);
  liveHostLog(end.ok ? 'DB session ended' : 'DB session end failure', { layer: 'DB', liveSessionId: id });
  return end.ok ? { ok: true } : { ok: false, errorMessage: t('create.liveHost.endUnconfirmed') };
}

/** Doesn't wait for a start that is still connecting. But the next start waits until the broadcast has ended. */
export function endLiveHostBroadcast(id: string): Promise<LiveHostResult<object>> {
  const ending = stopBroadcast(id);
  void enqueue(() => ending);
  return ending;
}

beforeSigningOut(async () => {
  const sessionId = getLiveStreamingService().getSessionId();
  if (sessionId) await endLiveHostBroadcast(sessionId);
});

/** If this fails, the caller must withdraw the attempt. A session may exist even if the response got lost. */
export function startLiveHostFromDraft(
  draft: CreateDraft,
  signal?: AbortSignal,
  attempt?: PublicationAttempt,
): Promise<LiveHostResult<{ session: PulseLiveSession }>> {
  return enqueue(async () => {
    const errorMessage = CAMERA_COMPOSER_COPY.liveStartConnectionError;
    if (signal?.aborted) return { ok: false, errorMessage };
    const started = await publishGoLiveFromCreate(draft, attempt);
    if (!started.ok) return { ok: false, errorMessage: resolveLiveStartUserMessage(started.error) };

    const { sessionId } = started.data;
    const isOnAir =
      !isLiveStreamingFeatureEnabled() || isLiveHostBroadcastReady(readLiveHostPublishSnapshot());
    const session = isOnAir && !signal?.aborted ? await fetchLiveHostSession(sessionId) : null;
    if (!session || signal?.aborted) {
      await stopBroadcast(sessionId);
      return { ok: false, errorMessage };
    }
    noteOnAirSession(sessionId);
    void announceLiveSession(session);
    return { ok: true, session };
  });
}

export function resumeLiveHostSession(
  session: PulseLiveSession,
  signal?: AbortSignal,
  audience?: CreateDraft['visibility'],
): Promise<LiveHostResult<{ session: PulseLiveSession }>> {
  return enqueue(async () => {
    const failure = { ok: false as const, errorMessage: CAMERA_COMPOSER_COPY.liveStartConnectionError };
    if (session.status !== 'live' || signal?.aborted) return failure;
    const { id: sessionId, title, cityKey, eventId } = session;
    const visibility = audience && LIVE_AUDIENCES[audience];
    if (visibility && visibility !== session.visibility) {
      const change = await updatePulseLiveSessionDetails({ sessionId, visibility });
      if (!change.ok) return failure;
    }
    const broadcast = await startLiveBroadcastForSession({
      sessionId,
      title,
      cityKey,
      eventId,
    });
    if (!broadcast.ok) return failure;
    noteOnAirSession(sessionId);
    return { ok: true, session: (await fetchLiveHostSession(sessionId)) ?? session };
  });
}
