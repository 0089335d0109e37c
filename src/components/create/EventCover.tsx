import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { EventPicture } from '@/components/events/EventPicture';
import { EVENT_ARTWORK_PLACEHOLDER } from '@/domain/imagery/catalog/brandAssets';
import { applyResizedImageSource, type ImageDisplaySize } from '@/domain/imagery/imageResizing';
import { resolveProfileEventCardImageSource } from '@/domain/imagery/sources/surfaceImageSources';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';

interface EventCoverProps {
  eventId: string;
  imageUrl: string | null | undefined;
  /**
   * If the event has no cover and its title names a match between two national teams, the artwork shows that
   * match.
   */
  title?: string;
  displaySize: ImageDisplaySize;
  style?: StyleProp<ViewStyle>;
}

export function EventCover({ eventId, imageUrl, title, displaySize, style }: EventCoverProps) {
  const styles = useEditionStyles(sheet);
  const { stillUrl: uri, isLoading } = useCreatorMedia(imageUrl);
  const artwork = title
    ? resolveProfileEventCardImageSource({ eventId, title }, { forceFallback: true })
    : EVENT_ARTWORK_PLACEHOLDER;
  return (
    <View style={[styles.frame, style]}>
      {!isLoading && (
        <EventPicture
          eventId={eventId}
          source={uri ? applyResizedImageSource({ uri }, displaySize) : artwork}
          testID="create-event-cover-photo"
          fallbackTestID="create-event-cover-fallback"
        />
      )}
    </View>
  );
}

const sheet = StyleSheet.create({
  frame: { overflow: 'hidden', borderRadius: 14, backgroundColor: Colors.v3Control },
});
