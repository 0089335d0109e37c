import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Icon } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { Card } from '@design/surfaces/Card';
import { ListRow } from '@design/surfaces/ListRow';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  creatorMediaPlaceholderUrl,
  isCreatorMediaPublished,
  isCreatorMediaWithdrawn,
  resolveCreatorMediaUiState,
} from '@/domain/media/creatorMediaStatus';
import type { PendingSceneMediaItem } from '@/domain/media/pendingSceneMedia';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';
import { useCreatorMediaAssetStatus } from '@/hooks/media/useCreatorMediaAssetStatus';
import { usePendingSceneMediaStore } from '@/stores/media/usePendingSceneMediaStore';

const THUMBNAIL_SIZE = 48;

export function PendingSceneMediaCard({ item }: { item: PendingSceneMediaItem }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();
  const { assetId, mediaType, previewUri } = item;
  const dismiss = usePendingSceneMediaStore((store) => store.dismiss);
  const status = useCreatorMediaAssetStatus(assetId);
  const { stillUrl } = useCreatorMedia(previewUri ?? creatorMediaPlaceholderUrl(assetId), mediaType);
  const { tone, title, subtitle } = resolveCreatorMediaUiState(status);

  useEffect(() => {
    if (isCreatorMediaPublished(status) || isCreatorMediaWithdrawn(status)) dismiss(assetId);
  }, [assetId, dismiss, status]);

  return (
    <Card style={styles.card} testID={`pending-media-${assetId}`}>
      <ListRow
        title={title}
        subtitle={subtitle}
        leading={
          <View style={styles.thumbnail}>
            {stillUrl ? (
              <SceneImage source={{ uri: stillUrl }} contentFit="cover" style={StyleSheet.absoluteFill} />
            ) : (
              <Icon name={mediaType === 'video' ? 'play' : 'image-outline'} color="v3TextMuted" />
            )}
          </View>
        }
        trailing={tone === 'processing' && <ActivityIndicator color={colors.v3Accent} />}
        action={
          tone !== 'processing' && (
            <IconButton
              icon="close"
              variant="plain"
              accessibilityLabel={t('common.close')}
              onPress={() => dismiss(assetId)}
            />
          )
        }
      />
    </Card>
  );
}

const sheet = StyleSheet.create({
  // The row inside has its own padding.
  card: { paddingVertical: 0 },
  thumbnail: {
    width: THUMBNAIL_SIZE,
    height: THUMBNAIL_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: Colors.v3Control,
  },
});
