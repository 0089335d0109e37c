import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Icon } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';

import { applyResizedImageSource } from '@/domain/imagery/imageResizing';
import {
  getPulseClipCardFallbackImage,
  resolvePulseClipImageSource,
} from '@/domain/imagery/sources/surfaceImageSources';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { isPublishedMediaUrl } from '@/domain/pulse/highlights/clipTests';
import { resolveLiveHighlightThumbnailUrl } from '@/domain/pulse/pools/poolKinds';
import { resolveSceneMediaType } from '@/domain/stories/sceneMedia';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';

type PulseClipPictureProps = {
  clip: PulseLiveClip;
  ownPictureOnly: boolean;
};

export function PulseClipPicture({ clip, ownPictureOnly }: PulseClipPictureProps) {
  const mediaType = resolveSceneMediaType({ ...clip, mediaUrl: clip.imageUrl });
  const isVideo = mediaType === 'video';
  const { stillUrl } = useCreatorMedia(clip.imageUrl, mediaType);
  const isBehindPlaceholder = isCreatorMediaPlaceholderUrl(clip.imageUrl);
  const ownUrl = isVideo && !isBehindPlaceholder ? clip.thumbnailUrl : stillUrl;
  const identity = [clip.id, ownUrl].join(' ');
  const [failedIdentity, setFailedIdentity] = useState<string | null>(null);
  const hasFailed = failedIdentity === identity;

  if ((ownPictureOnly || isBehindPlaceholder) && (hasFailed || !isPublishedMediaUrl(ownUrl))) {
    return (
      <View style={styles.placeholder} aria-hidden>
        <Icon name={isVideo ? 'play' : 'image-outline'} size={30} color="v3TextMuted" />
      </View>
    );
  }

  const url = ownUrl || resolveLiveHighlightThumbnailUrl(clip);
  const source = url
    ? { uri: url }
    : resolvePulseClipImageSource({ clipId: clip.id, imageUrl: clip.imageUrl });
  return (
    <SceneImage
      source={applyResizedImageSource(hasFailed ? getPulseClipCardFallbackImage(clip.id) : source, 'thumb')}
      contentFit="cover"
      recyclingKey={clip.id}
      onError={() => setFailedIdentity(identity)}
      style={StyleSheet.absoluteFill}
    />
  );
}

const styles = StyleSheet.create({
  placeholder: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
});
