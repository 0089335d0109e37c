import { StyleSheet, View } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { CAMERA_PERMISSION_COPY } from '@i18n/copy/permissions';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface CameraUnavailableProps {
  isRefused: boolean;
  /** Missing if only the browser's own settings can grant the permission. */
  onRequest?: () => void;
  canAskAgain: boolean;
  hasGallery: boolean;
}

export function CameraUnavailable({ isRefused, canAskAgain, onRequest, hasGallery }: CameraUnavailableProps) {
  const { t } = useAppTranslation();
  const body = onRequest ? CAMERA_PERMISSION_COPY.camera : t('create.cameraComposer.cameraBlockedInBrowser');
  return (
    <View style={styles.frame}>
      {isRefused ? (
        <EmptyState
          variant="card"
          icon="camera-outline"
          title={t('create.cameraComposer.cameraBlockedTitle')}
          body={body}
          actionLabel={onRequest && t(canAskAgain ? 'common.continue' : 'common.openSettings')}
          onAction={onRequest}
          testID="camera-permission-panel"
        />
      ) : (
        <EmptyState
          variant="card"
          icon="camera-outline"
          title={t('create.cameraComposer.cameraMissingTitle')}
          body={hasGallery ? t('create.cameraComposer.cameraMissingBody') : undefined}
          testID="camera-missing-panel"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1, justifyContent: 'center', padding: 24 } });
