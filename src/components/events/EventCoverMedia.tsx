import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { SceneImage, type SceneImageProps } from '@design/media/SceneImage';
import { useReducedMotion } from '@design/motion/useReducedMotion';

import { CreateVideoPreviewBody } from '@/components/media/CreateVideoPreviewBody';
import { trimToEmpty } from '@/core/text/trim';
import { type EventCoverMediaType, isAnimatedEventCover } from '@/domain/imagery/eventCover';
import { applyResizedImageSource } from '@/domain/imagery/imageResizing';
import type { ImageSource } from '@/domain/imagery/imageSource';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import { useCoverPlayback } from '@/hooks/events/useCoverPlayback';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';

interface EventCoverMediaProps extends Pick<
  SceneImageProps,
  | 'priority'
  | 'transition'
  | 'placeholder'
  | 'mediaId'
  | 'mediaVersion'
  | 'recyclingKey'
  | 'onError'
  | 'onLoad'
> {
  imageSource: ImageSource;
  mediaType?: EventCoverMediaType;
  mediaUrl?: string;
  posterUrl?: string;
  isActive?: boolean;
  /** Of all video covers with an id, only one plays at a time: the one that became active most recently. */
  playbackId?: string;
  displaySize?: 'thumb' | 'card' | 'hero';
  accessible?: boolean;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  imageStyle?: SceneImageProps['style'];
  testID?: string;
}

export function EventCoverMedia(props: EventCoverMediaProps) {
  return isCreatorMediaPlaceholderUrl(props.mediaUrl) ? <PrivateCover {...props} /> : <Cover {...props} />;
}

/**
 * An uploaded cover that is private or not published yet. Its address must be looked up, and only people who may see
 * the cover get it.
 */
function PrivateCover({ imageSource, mediaUrl, ...props }: EventCoverMediaProps) {
  const { url, stillUrl, isLoading } = useCreatorMedia(mediaUrl, props.mediaType);
  // Stay empty at first, because the cover would replace the stock picture after a moment.
  const still = stillUrl || isLoading ? { uri: stillUrl } : imageSource;
  return <Cover {...props} mediaUrl={url} imageSource={still} />;
}

function Cover({
  imageSource,
  mediaType = 'image',
  mediaUrl,
  posterUrl,
  isActive = false,
  playbackId,
  displaySize = 'card',
  accessible = false,
  recyclingKey,
  onError,
  children,
  style,
  imageStyle,
  testID,
  ...imageProps
}: EventCoverMediaProps) {
  const media = trimToEmpty(mediaUrl);
  const poster = mediaType === 'video' ? trimToEmpty(posterUrl) : '';
  const request = JSON.stringify([mediaType, media, poster]);
  const [failedRequest, setFailedRequest] = useState<string>();
  const hasFailed = failedRequest === request;

  const isMotionReduced = useReducedMotion();
  const wantsMotion = isActive && !isMotionReduced && isAnimatedEventCover(mediaType) && media !== '';
  const playsVideo = useCoverPlayback(wantsMotion && mediaType === 'video', playbackId);
  const playsGif = wantsMotion && mediaType === 'gif' && !hasFailed;
  const still = applyResizedImageSource(poster && !hasFailed ? poster : imageSource, displaySize);

  function handleError() {
    setFailedRequest(request);
    onError?.();
  }

  return (
    <View style={[styles.cover, style]} accessible={accessible} aria-hidden={!accessible} testID={testID}>
      <SceneImage
        {...imageProps}
        source={playsGif ? { uri: media } : still}
        // Some image hosts can't turn a GIF into a still picture. This setting keeps such a GIF from playing.
        autoplay={playsGif}
        variant={displaySize === 'thumb' ? 'thumbnail' : displaySize}
        recyclingKey={recyclingKey ?? playbackId ?? media}
        onError={handleError}
        style={[StyleSheet.absoluteFill, imageStyle]}
      />
      {playsVideo && <CreateVideoPreviewBody uri={media} variant="fullscreen" />}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ cover: { overflow: 'hidden' } });
