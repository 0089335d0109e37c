import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { SceneImage } from '@design/media/SceneImage';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

type AttachedPhotoProps = { uri: string; isUploading: boolean; onRemove: () => void };

export function AttachedPhoto({ uri, isUploading, onRemove }: AttachedPhotoProps) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.frame}>
      <SceneImage
        source={{ uri }}
        contentFit="cover"
        accessibilityLabel={t('comments.photo')}
        style={StyleSheet.absoluteFill}
      />
      {isUploading ? (
        <ActivityIndicator
          color={Colors.v3PhotoText}
          accessibilityLabel={t('common.loading')}
          style={styles.busy}
        />
      ) : (
        <IconButton
          icon="close"
          variant="photo"
          size={32}
          accessibilityLabel={t('comments.removePhoto')}
          onPress={onRemove}
          style={styles.remove}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { width: 120, height: 120, borderRadius: 14, overflow: 'hidden' },
  busy: { flex: 1, backgroundColor: Colors.overlayMedium },
  remove: { position: 'absolute', top: 6, right: 6 },
});
