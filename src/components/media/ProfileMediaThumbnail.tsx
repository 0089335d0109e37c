import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Icon } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { readCreatorMediaPlaceholder } from '@/domain/media/creatorMediaStatus';
import { displayableMediaUri } from '@/domain/media/mediaUri';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';

const VIDEO_FILE = /\.(mp4|mov|m4v|webm|m3u8)($|[?#])/i;

interface ProfileMediaThumbnailProps {
  mediaUrl?: string | null;
  thumbnailUrl?: string | null;
  isVideo: boolean;
  isHighlight?: boolean;
  size: number;
  borderRadius?: number;
}

/** An image view can't draw a video file, so a video needs a still picture. */
export function ProfileMediaThumbnail({
  mediaUrl,
  thumbnailUrl,
  isVideo,
  isHighlight,
  size,
  borderRadius = 2,
}: ProfileMediaThumbnailProps) {
  const styles = useEditionStyles(sheet);
  const [failed, setFailed] = useState<readonly string[]>([]);
  const [loaded, setLoaded] = useState<string>();
  const hidden = useCreatorMedia(
    readCreatorMediaPlaceholder(mediaUrl) && mediaUrl,
    isVideo ? 'video' : 'image',
  );
  const media = displayableMediaUri(mediaUrl) ?? hidden.url;
  const uri = [displayableMediaUri(thumbnailUrl) ?? hidden.stillUrl, isVideo ? undefined : media].find(
    (address) =>
      address && !(isVideo && address === media) && !VIDEO_FILE.test(address) && !failed.includes(address),
  );

  return (
    <View style={[styles.frame, { width: size, height: size, borderRadius }]}>
      {uri !== undefined && uri === loaded ? null : (
        <Icon name={isVideo ? 'videocam-outline' : 'image-outline'} size={24} color="v3TextMuted" />
      )}
      {uri ? (
        <SceneImage
          source={{ uri }}
          recyclingKey={uri}
          onLoad={() => setLoaded(uri)}
          onError={() => setFailed([...failed, uri])}
          style={[StyleSheet.absoluteFill, uri !== loaded && styles.unseen]}
        />
      ) : null}
      {isHighlight && (
        <View style={[styles.mark, styles.highlight]} testID="profile-media-highlight-badge">
          <Icon name="flash" size={12} color="v3PhotoText" />
        </View>
      )}
      {isVideo && (
        <View style={[styles.mark, styles.play]}>
          <Icon name="play" size={14} color="v3PhotoText" />
        </View>
      )}
    </View>
  );
}

const sheet = StyleSheet.create({
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: Colors.v3Panel,
  },
  unseen: { opacity: 0 },
  highlight: { left: 6 },
  play: { right: 6 },
  mark: {
    position: 'absolute',
    top: 6,
    alignItems: 'center',
    justifyContent: 'center',
    width: 26,
    height: 26,
    borderRadius: 13,
    backgroundColor: Colors.overlayStrong,
  },
});
