import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { KeyboardAvoider } from '@design/keyboard/KeyboardAvoider';
import { resolveTopSafePadding } from '@design/layout/safeArea';
import { InlineError } from '@design/states/InlineError';
import { LiveText } from '@design/states/LiveRegion';
import { Notice } from '@design/states/Notice';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { LiveHostPreview } from '@/components/live/LiveHostPreview';
import { LiveReactionRow } from '@/components/live/LiveReactions';
import { LiveSessionEventChat } from '@/components/live/LiveSessionEventChat';
import { currentTime } from '@/core/time/clock';
import { SECOND_MS } from '@/core/time/durations';
import { formatLiveElapsedLabel } from '@/domain/live/host/goLiveEntry';
import { resolveLiveHostUiState } from '@/domain/live/host/hostControl';
import { isLiveHostConnecting } from '@/domain/live/host/hostPhase';
import type { LiveHost } from '@/hooks/live/useLiveHost';
import { useLiveHostReactions } from '@/hooks/live/useLiveHostTransport';
import { useEscape } from '@/hooks/shell/useEscape';
import { stopsInBackground } from '@/platform/live/roomSound';
import { setLiveHostMicrophoneEnabled, switchLiveHostCamera } from '@/services/live/host/liveHostController';
import { isLiveStreamingFeatureEnabled } from '@/services/live/media/liveKitSdk';
import { showToast } from '@/stores/shell/useAppToastStore';

import { CameraRecordingBadge } from './CameraRecordingBadge';

function LiveElapsed({ startedAt }: { startedAt: string }) {
  const [now, setNow] = useState(currentTime);
  useEffect(() => {
    const timer = setInterval(() => setNow(currentTime()), SECOND_MS);
    return () => clearInterval(timer);
  }, []);
  return (
    <Text role="timer" variant="label" color="v3PhotoText" style={styles.elapsed} testID="live-elapsed">
      {formatLiveElapsedLabel(startedAt, now)}
    </Text>
  );
}

interface LiveHostFaceProps {
  live: LiveHost;
  onClose: () => void;
}

export function LiveHostFace({ live, onClose }: LiveHostFaceProps) {
  const { t } = useAppTranslation();
  const insets = useSafeAreaInsets();
  useEscape(onClose);
  const { phase, session, transport, clips } = live;
  const isInterrupted = live.isConnectionLost && phase === 'live';
  const isEnding = phase === 'ending';
  const reactions = useLiveHostReactions(transport);
  const isRecording = clips.phase !== 'idle';
  const isConnected = transport.connectionState === 'connected';
  const state = resolveLiveHostUiState({
    isEnding,
    isReconnecting: transport.connectionState === 'reconnecting',
    isStarting: isLiveHostConnecting(phase),
    hasActiveSession: session !== null,
    sessionStatus: session?.status,
    cameraGranted: true,
    microphoneGranted: true,
    requirePublishedTracks: isLiveStreamingFeatureEnabled(),
    cameraPublished: transport.cameraPublished,
    microphonePublished: transport.microphonePublished,
    roomConnected: isConnected,
  });
  const attempt = (change: Promise<void>) =>
    void change.catch(() => showToast(t('create.liveEnded.publishFailed')));

  return (
    <View style={styles.face} testID={`live-host-${state.phase}`}>
      <View
        accessible
        accessibilityRole="image"
        accessibilityLabel={t('create.liveHost.preview')}
        style={StyleSheet.absoluteFill}
      >
        <LiveHostPreview videoTrack={transport.videoTrack} mirror={transport.facing === 'user'} />
      </View>

      <View style={[styles.top, { paddingTop: resolveTopSafePadding(insets.top, 8) }]}>
        <IconButton
          icon="close"
          variant="photo"
          accessibilityLabel={t('common.close')}
          onPress={onClose}
          testID="live-host-close"
        />
        <View style={styles.status}>
          {state.canShowLiveBadge && (
            <Badge tone="live" label={t('create.cameraComposer.liveNow')} style={styles.badge} />
          )}
          {session && !live.isForGuestsOnly && (
            <Badge
              tone="photo"
              label={t(
                `create.liveHost.${session.visibility === 'public' ? 'audiencePublic' : 'audienceFollowers'}`,
              )}
              style={styles.badge}
              testID="live-host-audience"
            />
          )}
          {session && <LiveElapsed startedAt={session.startedAt} />}
          {clips.phase === 'recording' && <CameraRecordingBadge />}
        </View>
        <View style={styles.switches}>
          <IconButton
            icon={transport.microphoneEnabled ? 'mic-outline' : 'mic-off-outline'}
            variant="photo"
            selected={transport.microphoneEnabled}
            disabled={!isConnected}
            accessibilityLabel={t(
              `create.cameraComposer.${transport.microphoneEnabled ? 'micOn' : 'micMuted'}`,
            )}
            onPress={() => attempt(setLiveHostMicrophoneEnabled(!transport.microphoneEnabled))}
            testID="live-host-mic"
          />
          <IconButton
            icon="camera-reverse-outline"
            variant="photo"
            disabled={!isConnected}
            accessibilityLabel={t('create.cameraComposer.flip')}
            onPress={() => attempt(switchLiveHostCamera())}
            testID="live-host-flip"
          />
        </View>
      </View>
      <KeyboardAvoider>
        <View style={styles.stage}>
          <SchemeLinearGradient
            colors={['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.8)']}
            pointerEvents="box-none"
            style={[styles.bottom, { paddingBottom: Math.max(insets.bottom, 16) }]}
          >
            <LiveReactionRow reactions={reactions} />
            {transport.microphoneSilent && <Notice tone="warning" message={t('states.microphoneSilent')} />}
            <InlineError message={live.error ?? clips.error} />
            <LiveText role="heading" variant="photoTitle" color="v3PhotoText">
              {isInterrupted
                ? t('create.liveHost.connectionLost')
                : phase === 'unconfirmed' || phase === 'over'
                  ? t('create.liveHost.ended')
                  : state.title}
            </LiveText>
            {stopsInBackground && state.canShowLiveBadge && (
              <Text variant="supporting" color="v3PhotoText">
                {t('create.liveHost.stayInApp')}
              </Text>
            )}
            {session && live.isForGuestsOnly && (
              <Text variant="supporting" color="v3PhotoText">
                {t('create.linkedEvent.guestsOnly')}
              </Text>
            )}
            {session?.eventId && <LiveSessionEventChat compact eventId={session.eventId} />}
            {isInterrupted && (
              <OvActionButton
                label={t('create.cameraComposer.activeLiveResume')}
                onPress={live.resume}
                testID="live-host-resume"
              />
            )}
            {session && (
              <View style={styles.actions}>
                <IconButton
                  icon="images-outline"
                  variant="photo"
                  size={52}
                  accessibilityLabel={t('create.cameraComposer.gallery')}
                  busy={clips.isPicking}
                  disabled={isRecording || isEnding}
                  onPress={clips.openGallery}
                  testID="live-host-gallery"
                />
                <OvActionButton
                  tone="danger"
                  label={t('create.liveHost.endLive')}
                  busy={isEnding}
                  onPress={live.end}
                  style={styles.end}
                  testID="live-host-end"
                />
                {clips.canRecord && (
                  <IconButton
                    icon={isRecording ? 'stop' : 'videocam'}
                    variant={isRecording ? 'accent' : 'photo'}
                    size={52}
                    selected={isRecording}
                    accessibilityLabel={t(
                      `create.cameraComposer.${isRecording ? 'stopRecording' : 'recordLiveClip'}`,
                    )}
                    disabled={!state.canShowLiveBadge || isEnding}
                    onPress={clips.toggle}
                    testID="live-host-clip"
                  />
                )}
              </View>
            )}
          </SchemeLinearGradient>
        </View>
      </KeyboardAvoider>
    </View>
  );
}

const styles = StyleSheet.create({
  face: { flex: 1, backgroundColor: 'black' },
  top: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  status: { alignItems: 'center', gap: 6, paddingTop: 8 },
  badge: { alignSelf: 'center' },
  elapsed: { fontVariant: ['tabular-nums'] },
  switches: { gap: 12 },
  stage: { flex: 1, justifyContent: 'flex-end', overflow: 'hidden', pointerEvents: 'box-none' },
  bottom: { gap: 12, paddingTop: 48, paddingHorizontal: 16 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  end: { flex: 1 },
});
