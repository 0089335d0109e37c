import type { StyleProp, ViewStyle } from 'react-native';

import { Colors } from '@design/tokens/colors';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveEventCoverFields } from '@/domain/imagery/eventCover';
import { shouldForceAppReviewSafeEventImage } from '@/domain/sports/reviewSafe/eventDisplay';
import { useHomeEventImageSource } from '@/hooks/imagery/useHomeEventImageSource';

import { EventCoverMedia } from '../EventCoverMedia';

const FADE_IN_MS = 180;

interface EventCardCoverProps {
  event: DiscoveryEvent;
  displaySize: 'thumb' | 'card';
  isActive?: boolean;
  style: StyleProp<ViewStyle>;
}

/** Keeps the picture's loading state, so that only the cover re-renders when the picture loads. */
export function EventCardCover({ event, displaySize, isActive, style }: EventCardCoverProps) {
  const { imageSource, onImageError, onImageLoad } = useHomeEventImageSource(event, displaySize);
  const { mediaType, mediaUrl, posterUrl } = resolveEventCoverFields(event);
  const { title, tags, sourcePayload } = event;
  const isRestricted = shouldForceAppReviewSafeEventImage({ title, tags, sourcePayload });

  return (
    <EventCoverMedia
      isActive={isActive}
      imageSource={imageSource}
      mediaType={isRestricted ? 'image' : mediaType}
      mediaUrl={mediaUrl}
      posterUrl={posterUrl}
      playbackId={`card:${event.id}`}
      displaySize={displaySize}
      transition={FADE_IN_MS}
      onError={onImageError}
      onLoad={onImageLoad}
      // Dark in both colour schemes, because some cards draw a white title over the cover before it has loaded.
      style={[{ backgroundColor: Colors.v3Control }, style]}
    />
  );
}
