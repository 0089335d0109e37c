import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { EVENT_ARTWORK_PLACEHOLDER } from '@/domain/imagery/catalog/brandAssets';
import { applyResizedImageSource, type ImageDisplaySize } from '@/domain/imagery/imageResizing';
import { useImageFallback } from '@/hooks/imagery/useImageFallback';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';

interface EventCoverProps {
  eventId: string;
  imageUrl: string | null;
  displaySize: ImageDisplaySize;
  /** Laid over the picture. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The cover that a host chose, or the event artwork while there is none. */
export function EventCover({ eventId, imageUrl, displaySize, children, style }: EventCoverProps) {
  const styles = useEditionStyles(sheet);
  const { stillUrl: uri } = useCreatorMedia(imageUrl);
  const { imageSource, onImageLoad, onImageError } = useImageFallback(
    uri ? applyResizedImageSource({ uri }, displaySize) : EVENT_ARTWORK_PLACEHOLDER,
    EVENT_ARTWORK_PLACEHOLDER,
    eventId,
  );

  return (
    <View style={[styles.frame, style]}>
      <SceneImage
        source={imageSource}
        recyclingKey={eventId}
        accessible={false}
        onLoad={onImageLoad}
        onError={onImageError}
        style={StyleSheet.absoluteFill}
        testID={`create-event-cover-${imageSource === EVENT_ARTWORK_PLACEHOLDER ? 'fallback' : 'photo'}`}
      />
      {children}
    </View>
  );
}

const sheet = StyleSheet.create({
  frame: { overflow: 'hidden', borderRadius: 14, backgroundColor: Colors.v3Control },
});
