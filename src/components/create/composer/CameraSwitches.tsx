import { IconButton } from '@design/buttons/IconButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { useComposerCamera } from '@/hooks/create/capture/useComposerCamera';
import { canRecordVideo } from '@/platform/media/camera/DeviceCamera';

interface CameraSwitchesProps {
  camera: ReturnType<typeof useComposerCamera>;
  disabled: boolean;
}

export function CameraSwitches({ camera, disabled }: CameraSwitchesProps) {
  const { t } = useAppTranslation();
  const { isMuted } = camera;
  const isLit = camera.flash === 'on';
  return (
    <>
      {canRecordVideo && (
        <IconButton
          icon={isMuted ? 'mic-off-outline' : 'mic-outline'}
          variant="photo"
          selected={!isMuted}
          disabled={disabled}
          accessibilityLabel={t(`create.cameraComposer.${isMuted ? 'micMuted' : 'micOn'}`)}
          onPress={camera.toggleMicrophone}
          testID="camera-mic-toggle"
        />
      )}
      {camera.canFlash && (
        <IconButton
          icon={isLit ? 'flash' : 'flash-off-outline'}
          variant={isLit ? 'accent' : 'photo'}
          selected={isLit}
          disabled={disabled}
          accessibilityLabel={t(`create.cameraComposer.${isLit ? 'flashOn' : 'flashOff'}`)}
          onPress={camera.toggleFlash}
          testID="camera-flash-toggle"
        />
      )}
    </>
  );
}
