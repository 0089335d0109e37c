import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { resolveTopSafePadding } from '@design/layout/safeArea';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Text } from '@design/text/Text';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  getCameraComposerModeConfig,
  HIGHLIGHT_FORMATS,
  type HighlightFormat,
  modeUsesVideoToggle,
  type OfferedComposerMode,
  resolveCaptureMode,
} from '@/domain/create/composer/composerModes';
import type { CameraComposerControllers } from '@/hooks/create/capture/useCameraComposerControllers';
import { useCameraPermission } from '@/hooks/create/capture/useCameraPermission';
import type { useComposerCamera } from '@/hooks/create/capture/useComposerCamera';
import type { useResolvedPhysicalCreateLocationContext } from '@/hooks/create/location/useResolvedPhysicalCreateLocationContext';
import type { LiveHost } from '@/hooks/live/useLiveHost';
import { useEscape } from '@/hooks/shell/useEscape';
import { canRecordVideo, DeviceCamera } from '@/platform/media/camera/DeviceCamera';

import { CameraComposerModeRail } from './CameraComposerModeRail';
import { CameraRecordingBadge } from './CameraRecordingBadge';
import { CameraSwitches } from './CameraSwitches';
import { CameraUnavailable } from './CameraUnavailable';
import { CaptureControls } from './CaptureControls';
import { CreateCityPill } from './CreateCityPill';
import { LiveStartControls } from './LiveStartControls';
import { useModeSwipe } from './useModeSwipe';

interface ComposerCameraFaceProps {
  modes: readonly OfferedComposerMode[];
  mode: OfferedComposerMode;
  onModeChange: (mode: OfferedComposerMode) => void;
  highlightFormat: HighlightFormat;
  onHighlightFormatChange: (format: HighlightFormat) => void;
  camera: ReturnType<typeof useComposerCamera>;
  controllers: CameraComposerControllers;
  city: ReturnType<typeof useResolvedPhysicalCreateLocationContext>;
  live: LiveHost;
  onClose: () => void;
}

export function ComposerCameraFace({
  modes,
  mode,
  onModeChange,
  highlightFormat,
  onHighlightFormatChange,
  camera,
  controllers,
  city,
  live,
  onClose,
}: ComposerCameraFaceProps) {
  const { t } = useAppTranslation();
  const insets = useSafeAreaInsets();
  useEscape(onClose);
  const { permission, canRequest, request } = useCameraPermission();
  const { featureStates } = controllers;
  const { error, isPreparingCapture } = featureStates[mode];
  const { recordingPhase: phase } = camera;
  const isLive = mode === 'live';
  const isIdle = phase === 'idle' && !isPreparingCapture;
  const hasPicture = permission?.granted === true && !camera.hasFailed;
  const captureMode = resolveCaptureMode(mode, highlightFormat);
  const { captureKind, captureHelp: fullHelp } = getCameraComposerModeConfig(captureMode);
  // Some browsers can't record videos.
  const canHold = captureKind !== 'photo' || canRecordVideo;
  const captureHelp = canHold ? fullHelp : t('create.cameraComposer.tapPhotoHint');

  const swipeHandlers = useModeSwipe((step) => {
    const next = modes[modes.findIndex((offered) => offered === mode) + step];
    if (next && isIdle) onModeChange(next);
  });

  return (
    <View style={styles.face}>
      <View style={styles.picture} {...swipeHandlers} testID="camera-composer-surface">
        {hasPicture && camera.isFocused && <DeviceCamera {...camera.view} />}
        {permission === null && (
          <LoadingState variant="spinner" label={t('create.cameraComposer.openingCamera')} />
        )}
        {permission && !hasPicture && (
          <CameraUnavailable
            isRefused={!permission.granted && !permission.isMissing}
            hasGallery={!isLive}
            canAskAgain={permission.canAskAgain}
            onRequest={canRequest ? () => void request() : undefined}
          />
        )}
        {camera.isScreenFlashVisible && (
          <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.flash]} />
        )}

        <View style={[styles.top, { paddingTop: resolveTopSafePadding(insets.top, 8) }]}>
          <IconButton
            icon="close"
            variant="photo"
            accessibilityLabel={t('common.close')}
            onPress={onClose}
            testID="camera-composer-close"
          />
          {phase === 'recording' ? <CameraRecordingBadge /> : <CreateCityPill city={city} />}
          <View style={styles.switches}>
            {!isLive && <CameraSwitches camera={camera} disabled={!hasPicture || !isIdle} />}
          </View>
        </View>

        <SchemeLinearGradient
          colors={['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.72)']}
          pointerEvents="box-none"
          style={styles.controls}
        >
          <InlineError message={error ?? featureStates.gallery.error} />
          {mode === 'highlight' && phase === 'idle' && (
            <ChoiceRail
              look="segments"
              label={t('create.cameraComposer.highlightFormatLabel')}
              choices={HIGHLIGHT_FORMATS.map((format) => ({
                value: format,
                label: t(
                  `create.cameraComposer.highlightFormat${format === 'photo' ? 'Photo' : 'Video'}Label`,
                ),
                disabled: !isIdle,
                testID: `camera-composer-format-${format}`,
              }))}
              value={highlightFormat}
              onChange={onHighlightFormatChange}
              style={styles.formats}
            />
          )}
          {!isLive && hasPicture && phase !== 'recording' && (
            <Text variant="supporting" color="v3PhotoText" style={styles.hint}>
              {captureHelp}
            </Text>
          )}
          {isLive && !permission?.isMissing && (
            <LiveStartControls live={live} city={city} hasPicture={hasPicture} onFlip={camera.flip} />
          )}
          {!isLive && (
            <CaptureControls
              camera={camera}
              hasPicture={hasPicture}
              isPermitted={permission?.granted === true}
              recordsOnTap={modeUsesVideoToggle(captureMode)}
              isPreparing={isPreparingCapture}
              isUploading={featureStates.gallery.isUploading}
              hint={captureHelp}
            />
          )}
        </SchemeLinearGradient>
      </View>

      <View style={[styles.modes, { paddingBottom: Math.max(insets.bottom, 8) }]}>
        <CameraComposerModeRail
          modes={modes}
          activeMode={mode}
          disabled={!isIdle}
          onModeChange={onModeChange}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  face: { flex: 1, backgroundColor: 'black' },
  picture: { flex: 1, overflow: 'hidden', borderBottomLeftRadius: 28, borderBottomRightRadius: 28 },
  flash: { zIndex: 100, backgroundColor: 'white', opacity: 0.95 },
  top: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 16,
  },
  switches: { minWidth: MOBILE_MIN_TOUCH_TARGET, gap: 12 },
  controls: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    gap: 12,
    paddingTop: 32,
    paddingHorizontal: 16,
    paddingBottom: 20,
  },
  formats: { alignSelf: 'center' },
  hint: { textAlign: 'center' },
  modes: { paddingTop: 4, paddingHorizontal: 16 },
});
