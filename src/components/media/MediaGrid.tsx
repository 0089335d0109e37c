import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ProfileMediaThumbnail } from './ProfileMediaThumbnail';

export interface MediaGridItem {
  id: string;
  url: string;
  thumbnailUrl?: string | null;
  isVideo: boolean;
  isHighlight?: boolean;
}

interface MediaGridProps<Item extends MediaGridItem> {
  items: readonly Item[];
  onPressItem?: (item: Item) => void;
}

export function MediaGrid<Item extends MediaGridItem>({ items, onPressItem }: MediaGridProps<Item>) {
  const { t } = useAppTranslation();
  // On a phone, three thumbnails and their gaps fill a row.
  const size = useResponsive().rw(28.6, 84, 126);
  return (
    <View style={styles.grid}>
      {items.map((item) => {
        const picture = (
          <ProfileMediaThumbnail
            mediaUrl={item.url}
            thumbnailUrl={item.thumbnailUrl}
            isVideo={item.isVideo}
            isHighlight={item.isHighlight}
            size={size}
            borderRadius={8}
          />
        );
        return onPressItem ? (
          <Touchable
            key={item.id}
            accessibilityLabel={t(item.isVideo ? 'a11y.openVideo' : 'a11y.openPhoto')}
            onPress={() => onPressItem(item)}
          >
            {picture}
          </Touchable>
        ) : (
          <View key={item.id}>{picture}</View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
