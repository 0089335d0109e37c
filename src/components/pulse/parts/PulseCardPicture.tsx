/*
 * Renders the framed picture of a Pulse card, with the caller's badges as children. The card is
 * turned into an event image input, and the source resolved from it decides both the picture and
 * the height of the frame.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { EventPicture } from '@/components/events/EventPicture';
import { EVENT_ARTWORK_PLACEHOLDER } from '@/domain/imagery/catalog/brandAssets';
import type { ImageDisplaySize } from '@/domain/imagery/imageResizing';
import { resolveEventCardImageSource } from '@/domain/imagery/sources/eventImageSources';
import { pulseCardToEventImageInput } from '@/domain/imagery/sources/pulseCardImages';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';

interface PulseCardPictureProps {
  card: PulseCard;
  displaySize: ImageDisplaySize;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/**
 * If the event has no picture, the frame is less tall. If a picture can't be loaded, the frame keeps its height, so
 * that nothing moves.
 */
export function PulseCardPicture({ card, displaySize, children, style }: PulseCardPictureProps) {
  const styles = useEditionStyles(sheet);
  const { eventId } = card;
  const source = resolveEventCardImageSource(pulseCardToEventImageInput(card), { displaySize });

  // The low style comes last, so its aspect ratio wins over the one in the caller's style. The
  // placeholder is recognised by identity, so a copy of that object wouldn't match.
  return (
    <View
      style={[styles.frame, style, source === EVENT_ARTWORK_PLACEHOLDER && styles.low]}
      testID={`pulse-ahora-hero-frame-${eventId}`}
    >
      <EventPicture eventId={eventId} source={source} testID={`pulse-ahora-hero-image-${eventId}`} />
      <View style={styles.badges}>{children}</View>
    </View>
  );
}

/**
 * At a width of 336, the normal frame is 189 high and the low one 144.
 */
const sheet = StyleSheet.create({
  frame: { aspectRatio: 16 / 9, backgroundColor: Colors.v3Control },
  low: { aspectRatio: 7 / 3 },
  badges: { flexDirection: 'row', gap: 6, padding: 12 },
});
