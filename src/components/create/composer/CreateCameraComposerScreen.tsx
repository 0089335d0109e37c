import { useRouter } from 'expo-router';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AlwaysDark } from '@design/theme/AlwaysDark';

import { StoryMediaComposer } from '@/components/create/media/StoryMediaComposer';
import { LiveCountdownOverlay } from '@/components/live/LiveCountdownOverlay';
import type { CapturedMedia } from '@/domain/create/composer/capturedMedia';
import { readCaptureLinks } from '@/domain/create/composer/captureDraft';
import { createInitialCameraComposerFeatureState } from '@/domain/create/composer/composerFeatures';
import {
  CAMERA_COMPOSER_MODE_CONFIG,
  CAMERA_COMPOSER_MODES,
  type HighlightFormat,
  type OfferedComposerMode,
} from '@/domain/create/composer/composerModes';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isLiveHostOnAir, showsLiveHost } from '@/domain/live/host/hostPhase';
import { isGoLiveAvailable, type PulseLiveSession } from '@/domain/live/liveSession';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useCameraComposerControllers } from '@/hooks/create/capture/useCameraComposerControllers';
import { useCameraComposerRoute } from '@/hooks/create/capture/useCameraComposerRoute';
import { useCapturePublish } from '@/hooks/create/capture/useCapturePublish';
import { useComposerCamera } from '@/hooks/create/capture/useComposerCamera';
import { useUnsentCapture } from '@/hooks/create/capture/useUnsentCapture';
import { useResolvedPhysicalCreateLocationContext } from '@/hooks/create/location/useResolvedPhysicalCreateLocationContext';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useLiveHost } from '@/hooks/live/useLiveHost';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { ComposerCameraFace } from './ComposerCameraFace';
import { LiveHostFace } from './LiveHostFace';

const MODES = CAMERA_COMPOSER_MODES.filter(
  (mode) => isGoLiveAvailable() || !CAMERA_COMPOSER_MODE_CONFIG[mode].startsLiveSession,
);

type MediaInHandProps = Omit<
  Parameters<typeof useCapturePublish>[0],
  'city' | 'onPublished' | 'isForLive' | 'initialVisibility'
> & {
  city: ReturnType<typeof useResolvedPhysicalCreateLocationContext>;
  /** The broadcast that the photo or video is for. Another device can end the broadcast at any time. */
  session: PulseLiveSession | null;
  isOnAir: boolean;
};

function MediaInHand({ city, session, isOnAir, route, ...capture }: MediaInHandProps) {
  const { mode, controllers, onDone } = capture;
  // Don't ask before leaving in two cases. A broadcast asks its own question, and an upload that has started
  // continues without this screen.
  const release = useLeaveGuard(!isOnAir && !controllers.featureStates[mode].isPublishing);
  const post = useCapturePublish({
    ...capture,
    route: session
      ? { ...route, liveSessionId: session.id, eventId: session.eventId ?? route.eventId }
      : route,
    initialVisibility: session?.visibility === 'followers' ? 'unlisted' : 'public',
    city: city.context,
    onPublished: release,
    isForLive: session !== null,
  });
  return (
    <StoryMediaComposer media={capture.media} post={post} city={city} isOnAir={isOnAir} onRetake={onDone} />
  );
}

export function CreateCameraComposerScreen() {
  const router = useRouter();
  const route = useCameraComposerRoute();
  const controllers = useCameraComposerControllers();
  const [mode, setMode] = useState<OfferedComposerMode>(
    MODES.find((offered) => offered === route.initialMode) ?? 'scene',
  );
  const city = useResolvedPhysicalCreateLocationContext({
    initialCityKey: route.cityKey,
    labelKind: mode === 'live' ? 'live' : 'capture',
  });
  const [highlightFormat, setHighlightFormat] = useState<HighlightFormat>('photo');
  const [media, setMedia] = useState<CapturedMedia | null>(null);
  const camera = useComposerCamera({ mode, highlightFormat, controllers, onCaptured: hold });
  const live = useLiveHost({
    mode,
    route,
    city: city.context,
    facing: camera.view.facing,
    controllers,
    hasMediaInHand: media !== null,
    onCaptured: hold,
  });
  const isHosting = showsLiveHost(live.phase);

  // Keep a guest's capture when they sign in. Drop a member's capture when the account changes.
  const ownerId = useSessionOwnerId();
  const [takenBy, setTakenBy] = useState(ownerId);
  if (takenBy !== ownerId) {
    setTakenBy(ownerId);
    if (takenBy !== null) retake();
  }

  const hasBegun =
    mode === 'live' || media !== null || camera.recordingPhase !== 'idle' || controllers.isAnyFeatureBusy;
  const [unsent, setUnsent] = useState<CreateDraft>();
  useUnsentCapture(hasBegun, (draft, found) => {
    setUnsent(draft);
    setMedia(found);
    city.onSelectCity(draft.cityKey ?? '', draft.city);
  });
  const captureRoute = useMemo(
    () => (unsent ? { ...route, ...readCaptureLinks(unsent) } : route),
    [route, unsent],
  );

  function hold(captured: CapturedMedia) {
    controllers.patchFeature(isHosting ? 'video' : mode, { error: null });
    setMedia(captured);
  }

  function changeMode(next: OfferedComposerMode) {
    camera.recorder.cancel();
    controllers.resetAllFeatures();
    setMode(next);
  }

  function retake() {
    if (isHosting) controllers.patchFeature('video', createInitialCameraComposerFeatureState());
    else controllers.resetAllFeatures();
    setMedia(null);
    setUnsent(undefined);
  }

  return (
    <AlwaysDark>
      <View style={styles.screen} testID="camera-composer-screen">
        {isHosting && !media && <LiveHostFace live={live} onClose={() => goBackOrHome(router)} />}
        {media && (
          <MediaInHand
            key={media.uri}
            media={media}
            // During a broadcast, use the video mode's state: the broadcast has its own progress and errors.
            mode={isHosting ? 'video' : mode}
            route={captureRoute}
            unsent={unsent}
            city={city}
            controllers={controllers}
            session={live.session}
            isOnAir={isLiveHostOnAir(live.phase)}
            onDone={retake}
          />
        )}
        {!isHosting && !media && (
          <ComposerCameraFace
            modes={MODES}
            mode={mode}
            onModeChange={changeMode}
            highlightFormat={highlightFormat}
            onHighlightFormatChange={setHighlightFormat}
            camera={camera}
            controllers={controllers}
            city={city}
            live={live}
            onClose={() => goBackOrHome(router)}
          />
        )}
        {/* Hide this once the broadcast starts, because it covers the host's close button, and a start can take long. */}
        {live.phase === 'countdown' && <LiveCountdownOverlay onComplete={live.start} />}
      </View>
    </AlwaysDark>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: 'black' } });
