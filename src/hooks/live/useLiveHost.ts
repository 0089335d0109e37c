import { useIsFocused, useRouter } from 'expo-router';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';

import { CAMERA_COMPOSER_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import { trackCreateCompleted } from '@/core/analytics/events';
import { invalidateLiveSceneCaches } from '@/core/cache/invalidation';
import { subscribeToRetryTimes } from '@/core/realtime/reconnection';
import { captureAccount } from '@/core/session/account';
import { liveHostLog } from '@/core/telemetry/liveHostLog';
import { SECOND_MS } from '@/core/time/durations';
import type { CapturedMedia } from '@/domain/create/composer/capturedMedia';
import { buildLiveDraft } from '@/domain/create/composer/captureDraft';
import type { CameraComposerMode } from '@/domain/create/composer/composerModes';
import {
  type CameraComposerRouteParams,
  isWorldCupCameraComposerContext,
} from '@/domain/create/composer/composerRoute';
import type { CreateCityContext } from '@/domain/create/location/createCityContext';
import {
  resolveGoLiveMediaPermissionMessage,
  resolveLiveBroadcastEntryState,
} from '@/domain/live/host/goLiveEntry';
import { resolveGoLiveEndedRoute } from '@/domain/live/host/goLiveRoutes';
import { isLiveHostConnecting, isLiveHostOnAir } from '@/domain/live/host/hostPhase';
import { mapComposerFacingToLiveKit, shouldResumeLiveHostOnForeground } from '@/domain/live/host/hostState';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import { mapLiveSessionToPulseLiveClip } from '@/domain/live/liveSessionTile';
import type { UserActiveLiveSession } from '@/domain/live/staleSessions';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import type { CameraComposerControllers } from '@/hooks/create/capture/useCameraComposerControllers';
import { useIsForGuestsOnly } from '@/hooks/create/capture/useIsForGuestsOnly';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useInSight } from '@/hooks/shell/useInSight';
import { useKeepAwake } from '@/hooks/shell/useKeepAwake';
import { openAppSettings } from '@/platform/app/appSettings';
import { showAppAlert } from '@/platform/feedback/alerts';
import type { CameraFacing } from '@/platform/media/camera/cameraTypes';
import {
  endLiveHostBroadcast,
  fetchLiveHostSession,
  type LiveHostResult,
  resumeLiveHostSession,
  setLiveHostCameraFacing,
  startLiveHostFromDraft,
  teardownLiveHostConnection,
} from '@/services/live/host/liveHostController';
import { isLiveStreamingProviderReady } from '@/services/live/host/liveStreaming';
import { fetchUserActiveLiveSession } from '@/services/live/liveSessionReads';
import { isLiveStreamingFeatureEnabled } from '@/services/live/media/liveKitSdk';
import { ensureGoLiveMediaPermissions } from '@/services/media/goLivePermissions';
import { beginPublicationAttempt } from '@/services/pulse/content/publications';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { usePulseOptimisticHighlightStore } from '@/stores/pulse/usePulseOptimisticHighlightStore';
import { useWithdrawalStore } from '@/stores/social/useWithdrawalStore';

import { useLiveClips } from './useLiveClips';
import { useLiveHostPhase } from './useLiveHostPhase';
import { useLiveHostTransport } from './useLiveHostTransport';
import { useLiveSessionHeartbeat } from './useLiveSessionHeartbeat';

const FIRST_RETRY_MS = SECOND_MS;
const LONGEST_RETRY_MS = 20 * SECOND_MS;

type LiveHostOptions = {
  mode: CameraComposerMode;
  route: CameraComposerRouteParams;
  city: CreateCityContext;
  facing: CameraFacing;
  controllers: CameraComposerControllers;
  /** Whether the host has a clip or photo that isn't posted yet. */
  hasMediaInHand: boolean;
  onCaptured: (media: CapturedMedia) => void;
};

type Start = (signal: AbortSignal) => Promise<LiveHostResult<{ session: PulseLiveSession }>>;

function unlist(sessionId: string): void {
  usePulseOptimisticHighlightStore.getState().removeClip(sessionId);
  invalidateLiveSceneCaches();
}

export type LiveAudience = 'public' | 'unlisted';
export type LiveHost = ReturnType<typeof useLiveHost>;

/** Runs a host's broadcast in the composer: the countdown, the broadcast itself, reconnecting and the end. */
export function useLiveHost({
  mode,
  route,
  city,
  facing,
  controllers,
  hasMediaInHand,
  onCaptured,
}: LiveHostOptions) {
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const { patchFeature, runGuarded } = controllers;
  const setError = (error: string | null) => patchFeature('live', { error });
  const [chosenAudience, setAudience] = useState<LiveAudience>();
  const audience = chosenAudience ?? 'public';
  const { phase, readPhase, move } = useLiveHostPhase();
  const isOnAir = isLiveHostOnAir(phase);
  const [session, setSession] = useState<PulseLiveSession | null>(null);
  // A resumed broadcast may belong to a different event than the one in the route.
  const { isForGuestsOnly, wasOpened } = useIsForGuestsOnly(session ? session.eventId : route.eventId);
  const transport = useLiveHostTransport();
  const clips = useLiveClips({ room: transport.room, controllers, onCaptured });
  useKeepAwake(isOnAir);

  const retries = useRef(0);
  const running = useRef<{ start?: AbortController; sessionId?: string }>({});
  const isInSight = useInSight();
  const isAtStart = useRef(false);
  useEffect(() => void (isAtStart.current = mode === 'live' && !hasMediaInHand), [hasMediaInHand, mode]);
  /** The member may have left, or switched to another mode, while the backend was answering. */
  const isStillWanted = () => isInSight() && isAtStart.current;
  const release = useLeaveGuard(isOnAir, {
    question: {
      title: t('create.liveHost.leaveTitle'),
      body: t('create.liveHost.leaveBody'),
      stay: t('create.liveHost.stay'),
      leave: t('create.liveHost.endLive'),
    },
  });

  useEffect(() => {
    const held = running.current;
    return () => {
      held.start?.abort();
      const { sessionId } = held;
      if (sessionId) void endLiveHostBroadcast(sessionId).then(() => unlist(sessionId));
    };
  }, []);

  function asHost(action: () => Promise<void> | void) {
    return requireAuthAction(action, {
      actionType: 'create_event',
      message: t('create.actions.go_live.authMessage'),
    });
  }

  function hold(held: PulseLiveSession) {
    running.current.sessionId = held.id;
    setSession(held);
  }

  const finish = useCallback(
    (ended: PulseLiveSession) => {
      running.current.sessionId = undefined;
      unlist(ended.id);
      setSession(ended);
      move('finish');
    },
    [move],
  );

  async function bringUp(step: 'start' | 'resume', start: Start) {
    if (!move(step)) return null;
    const attempt = new AbortController();
    running.current.start = attempt;
    setError(null);
    const result = await runGuarded('live', `${step}_live`, async () => {
      const permission = await ensureGoLiveMediaPermissions();
      if (permission.ok) return start(attempt.signal);
      const { reason } = permission;
      const device = reason === 'camera_denied' ? 'camera' : 'mic';
      liveHostLog(`${device} denied`, { layer: device });
      return { ok: false as const, errorMessage: resolveGoLiveMediaPermissionMessage(reason) };
    }).catch(() => {
      attempt.abort();
      return { ok: false as const, errorMessage: CAMERA_COMPOSER_COPY.liveStartConnectionError };
    });
    running.current.start = undefined;
    if (!result.ok || attempt.signal.aborted) {
      if (move('fail') && !result.ok) setError(result.errorMessage);
      return null;
    }
    // The broadcast may have ended while the app was reconnecting.
    if (!move('connect')) {
      void teardownLiveHostConnection();
      return null;
    }
    retries.current = 0;
    hold(result.session);
    // Put the broadcast's id in the URL, so that the host can resume it after reloading the page.
    router.setParams({ initialMode: 'live', liveSessionId: result.session.id });
    return result.session;
  }

  async function start() {
    if (!isStillWanted()) return;
    setLiveHostCameraFacing(mapComposerFacingToLiveKit(facing));
    const cityKey = city.backendCityKey || city.cityKey;
    const draft = buildLiveDraft({ route, city: { cityKey, cityName: city.cityName }, visibility: audience });
    const account = captureAccount();
    const attempt = beginPublicationAttempt();
    const started = await bringUp('start', (signal) => startLiveHostFromDraft(draft, signal, attempt));
    if (!started) {
      // The server may have created the broadcast although the start failed.
      if (account.isCurrent()) void useWithdrawalStore.getState().withdraw(attempt);
      return;
    }

    const name = useProfileStore.getState().profile?.fanPassport.displayName?.trim();
    const clip = mapLiveSessionToPulseLiveClip(started, name || t('common.you'));
    usePulseOptimisticHighlightStore.getState().addClip(clip);
    invalidateLiveSceneCaches();
    trackCreateCompleted(true);
  }

  const resume = (held: PulseLiveSession) =>
    bringUp('resume', (signal) => resumeLiveHostSession(held, signal, chosenAudience));

  async function end(held: PulseLiveSession) {
    if (!move('end')) return;
    // Stopping keeps the clip that is being recorded, so that the host can post it.
    clips.stop();
    hold(held);
    setError(null);
    const result = await endLiveHostBroadcast(held.id);
    if (result.ok) finish({ ...held, status: 'ended' });
    else if (move('failToEnd')) setError(result.errorMessage);
  }

  function offerToResume({ session: held, interrupted }: UserActiveLiveSession) {
    const { activeLiveTitle, activeLiveMessage, activeLiveInterruptedMessage } = CAMERA_COMPOSER_COPY;
    showAppAlert(activeLiveTitle, interrupted ? activeLiveInterruptedMessage : activeLiveMessage, [
      { text: CAMERA_COMPOSER_COPY.activeLiveCancel, style: 'cancel' },
      { text: CAMERA_COMPOSER_COPY.activeLiveEnd, style: 'destructive', onPress: () => void end(held) },
      { text: CAMERA_COMPOSER_COPY.activeLiveResume, onPress: () => void resume(held) },
    ]);
  }

  async function begin() {
    const read = await fetchUserActiveLiveSession();
    if (!isStillWanted()) return;
    if (read.ok && read.data.active) return offerToResume(read.data.active);
    if (await wasOpened()) return setError(t('create.publishing.eventOpened'));
    if (isStillWanted()) move('countDown');
  }

  async function askToBegin() {
    const entry = resolveLiveBroadcastEntryState({
      streamingEnabled: isLiveStreamingFeatureEnabled(),
      providerReady: isLiveStreamingProviderReady(),
    });
    if (!entry.available) return showAppAlert(entry.title, entry.detail);
    if (!city.hasResolvableCity)
      return showAppAlert(t('create.cameraComposer.chooseCityTitle'), CAMERA_COMPOSER_COPY.chooseCity);
    if (!move('ask')) return;

    try {
      const permission = await ensureGoLiveMediaPermissions();
      if (permission.ok) await asHost(begin);
      else {
        setError(resolveGoLiveMediaPermissionMessage(permission.reason));
        if (permission.isFinal) await openAppSettings();
      }
    } finally {
      // Does nothing once the countdown has begun.
      move('refuse');
    }
  }

  const offerLinked = useEffectEvent(async (id: string) => {
    const read = await fetchUserActiveLiveSession();
    if (isInSight() && read.ok && read.data.active?.session.id === id) offerToResume(read.data.active);
  });
  const linkedId = route.initialMode === 'live' ? route.liveSessionId : undefined;
  useEffect(() => {
    if (linkedId) void offerLinked(linkedId);
  }, [linkedId]);

  const finishElsewhere = useCallback(() => {
    const { sessionId } = running.current;
    if (!sessionId || readPhase() === 'ending') return;
    void teardownLiveHostConnection();
    void fetchLiveHostSession(sessionId).then((ended) => ended && ended.status !== 'live' && finish(ended));
  }, [finish, readPhase]);
  useLiveSessionHeartbeat(session?.id, {
    enabled: isOnAir,
    onSession: setSession,
    onCanonicalMiss: finishElsewhere,
  });

  // Wait until the host has posted or discarded their clip or photo.
  const canLeave = phase === 'over' && clips.phase === 'idle' && !hasMediaInHand;
  const isFocused = useIsFocused();
  const leave = useEffectEvent(() => {
    if (!session) return;
    release();
    router.replace(
      resolveGoLiveEndedRoute({
        sessionId: session.id,
        variant: isWorldCupCameraComposerContext(route.context) ? 'world_cup' : 'general',
        cityName: city.cityName || session.cityKey,
      }),
    );
  });
  useEffect(() => {
    if (canLeave && isFocused) leave();
  }, [canLeave, isFocused]);

  const isConnectionLost = shouldResumeLiveHostOnForeground({
    isConnecting: isLiveHostConnecting(phase),
    isEnding: phase === 'ending',
    sessionStatus: session?.status,
    connectionState: transport.connectionState,
  });
  const goOn = useEffectEvent(async () => {
    if (!session || !isLiveStreamingFeatureEnabled()) return;
    if (phase === 'unconfirmed') return end(session);
    const current = await fetchLiveHostSession(session.id);
    if (current && current.status !== 'live') finishElsewhere();
    else if (current) await resume(current);
  });
  useEffect(() => {
    if (!isConnectionLost) return undefined;
    // A failed attempt starts this effect again. So wait longer each time. If the app tried every second while the media
    // server can't be reached, the host would use up the 300 entries that a member has in an hour.
    const delay = Math.min(FIRST_RETRY_MS * 2 ** retries.current++, LONGEST_RETRY_MS);
    const timer = setTimeout(() => void goOn(), delay);
    const stops = [() => clearTimeout(timer), subscribeToRetryTimes(() => void goOn())];
    return () => stops.forEach((stop) => stop());
  }, [isConnectionLost]);

  return {
    phase,
    session,
    transport,
    clips,
    error: controllers.featureStates.live.error,
    isConnectionLost,
    audience,
    setAudience,
    isForGuestsOnly,
    askToBegin: () => void askToBegin(),
    // If the member has to sign in first, the countdown is cancelled, and they have to start it again. This does
    // nothing once the broadcast is starting.
    start: () => void asHost(start).finally(() => move('cancelCountdown')),
    resume: () => session && void resume(session),
    end: () => session && void asHost(() => end(session)),
  };
}
