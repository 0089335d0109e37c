import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MediaFailure } from '../MediaFailure';

export function ImageMediaView({ url }: { url: string | undefined }) {
  const { t } = useAppTranslation();
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>(url ? 'loading' : 'failed');

  if (state === 'failed')
    return (
      <MediaFailure
        title={t('mediaViewer.imageLoadFailed')}
        onRetry={url ? () => setState('loading') : undefined}
      />
    );
  return (
    <>
      <SceneImage
        source={{ uri: url }}
        contentFit="contain"
        onLoad={() => setState('loaded')}
        onError={() => setState('failed')}
        // Hidden until loaded, because a browser draws its own icon for a picture that failed.
        style={[StyleSheet.absoluteFill, state === 'loading' && styles.unseen]}
      />
      {state === 'loading' && (
        <View style={styles.waiting}>
          <SkeletonBlock height="100%" borderRadius={0} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  unseen: { opacity: 0 },
  waiting: { position: 'absolute', inset: 0, backgroundColor: Colors.overlayMedium, pointerEvents: 'none' },
});
