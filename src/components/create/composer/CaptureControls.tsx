import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { useComposerCamera } from '@/hooks/create/capture/useComposerCamera';

import { CameraShutter } from './CameraShutter';

interface CaptureControlsProps {
  camera: ReturnType<typeof useComposerCamera>;
  hasPicture: boolean;
  isPermitted: boolean;
  recordsOnTap: boolean;
  isPreparing: boolean;
  isUploading: boolean;
  hint: string;
}

export function CaptureControls({
  camera,
  hasPicture,
  isPermitted,
  recordsOnTap,
  isPreparing,
  isUploading,
  hint,
}: CaptureControlsProps) {
  const { t } = useAppTranslation();
  const isIdle = camera.recordingPhase === 'idle' && !isPreparing;
  return (
    <View style={styles.row}>
      <IconButton
        icon="images-outline"
        variant="photo"
        size={52}
        accessibilityLabel={t('create.cameraComposer.gallery')}
        busy={isUploading}
        disabled={!isIdle}
        onPress={camera.openGallery}
        testID="camera-composer-gallery"
      />
      {hasPicture && (
        <CameraShutter
          recorder={camera.recorder}
          phase={camera.recordingPhase}
          recordsOnTap={recordsOnTap}
          busy={isPreparing}
          hint={hint}
          onPhoto={camera.takePhoto}
        />
      )}
      <IconButton
        icon="camera-reverse-outline"
        variant="photo"
        size={52}
        accessibilityLabel={t('create.cameraComposer.flip')}
        disabled={!isPermitted || !isIdle}
        onPress={camera.flip}
        testID="camera-composer-flip"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around', minHeight: 92 },
});
