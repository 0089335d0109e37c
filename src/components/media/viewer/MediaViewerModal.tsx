import { router, useIsFocused } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { resolveTopSafePadding } from '@design/layout/safeArea';
import { Text } from '@design/text/Text';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  isViewerVideo,
  type MediaViewerItem,
  nameMediaType,
  readListPosition,
  readMediaViewerItems,
} from '@/domain/media/viewer/mediaViewerItems';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';
import { useDeleteOwnClip } from '@/hooks/media/useDeleteOwnClip';
import { useEscape } from '@/hooks/shell/useEscape';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { MediaLoading } from '../MediaLoading';
import { FullScreenPager } from './FullScreenPager';
import { ImageMediaView } from './ImageMediaView';
import { VideoMediaView } from './VideoMediaView';

const close = () => goBackOrHome(router);

export function MediaViewerModal() {
  const { t } = useAppTranslation();
  const insets = useSafeAreaInsets();
  const isFocused = useIsFocused();
  const listed = useRouteParam('items');
  const position = useRouteParam('index');
  const single: MediaViewerItem = {
    id: 'single',
    url: useRouteParam('url') ?? '',
    type: useRouteParam('type') ?? 'photo',
  };
  const [gallery] = useState(() => readMediaViewerItems(listed));
  const items = gallery.length > 0 ? gallery : [single];
  const [startIndex] = useState(() => (items[readListPosition(position)] ? readListPosition(position) : 0));
  const [index, setIndex] = useState(startIndex);
  const shown = items[index] ?? single;
  const askToDelete = useDeleteOwnClip({ id: shown.id, ownerId: shown.ownerId }, close);

  useEscape(close);

  function renderPage(page: number) {
    const item = items[page];
    if (!item || Math.abs(page - index) > 1) return null;
    return <MediaPage item={item} isOnShow={isFocused && page === index} />;
  }

  return (
    <AlwaysDark>
      <View style={styles.viewer} testID="media-viewer">
        {isFocused && <StatusBar hidden />}
        <FullScreenPager
          horizontal
          count={items.length}
          initialIndex={startIndex}
          onIndexChange={setIndex}
          renderPage={renderPage}
        />
        <IconButton
          icon="close"
          variant="photo"
          size={40}
          accessibilityLabel={t('a11y.closeMediaViewer')}
          onPress={close}
          style={[styles.close, { top: resolveTopSafePadding(insets.top, 8) }]}
        />
        {askToDelete && (
          <IconButton
            icon="trash-outline"
            variant="photo"
            size={40}
            accessibilityLabel={t('common.delete')}
            onPress={askToDelete}
            style={[styles.delete, { top: resolveTopSafePadding(insets.top, 8) }]}
            testID="media-viewer-delete"
          />
        )}
        <View style={[styles.caption, { bottom: insets.bottom + 20 }]}>
          {gallery.length > 0 && (
            <Text variant="button" color="v3PhotoText" style={styles.shadow}>
              {`${index + 1} / ${items.length}`}
            </Text>
          )}
          <Text variant="metadata" color="v3PhotoText" style={styles.shadow}>
            {translateKnownCopy(nameMediaType(shown.type), t)}
          </Text>
        </View>
      </View>
    </AlwaysDark>
  );
}

function MediaPage({ item, isOnShow }: { item: MediaViewerItem; isOnShow: boolean }) {
  const isVideo = isViewerVideo(item);
  const { url, isLoading } = useCreatorMedia(item.url, isVideo ? 'video' : 'image');

  return (
    <View style={styles.page} testID={`media-page-${item.id}`}>
      {isLoading ? (
        <MediaLoading />
      ) : isVideo ? (
        <VideoMediaView url={url} isOnShow={isOnShow} />
      ) : (
        <ImageMediaView key={url} url={url} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  viewer: { flex: 1, backgroundColor: 'black' },
  page: { flex: 1, overflow: 'hidden' },
  close: { position: 'absolute', right: 16 },
  delete: { position: 'absolute', left: 16 },
  caption: { position: 'absolute', right: 16, left: 16, alignItems: 'center', gap: 2, pointerEvents: 'none' },
  shadow: { textShadowColor: 'rgba(0, 0, 0, 0.6)', textShadowRadius: 4 },
});
