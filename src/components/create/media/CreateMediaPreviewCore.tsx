import { StyleSheet, View } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';

import { VideoOnHold } from '@/components/media/VideoOnHold';
import type { CapturedMedia } from '@/domain/create/composer/capturedMedia';
import { StoryVideo } from '@/platform/media/StoryVideo';
import type { VideoFailure } from '@/platform/media/videoPicture';

interface CreateMediaPreviewCoreProps {
  media: CapturedMedia;
  paused: boolean;
  muted: boolean;
  /** Must be the same function on every render. Otherwise, the video's listener would be replaced each time. */
  onFailureChange: (failure: VideoFailure | null) => void;
}

export function CreateMediaPreviewCore({
  media,
  paused,
  muted,
  onFailureChange,
}: CreateMediaPreviewCoreProps) {
  return (
    <View style={[StyleSheet.absoluteFill, styles.frame]} testID="create-media-preview">
      {media.mediaType === 'image' ? (
        <SceneImage
          source={{ uri: media.uri }}
          contentFit="cover"
          onError={() => onFailureChange('unreadable')}
          onLoad={() => onFailureChange(null)}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <>
          <StoryVideo uri={media.uri} paused={paused} muted={muted} onFailureChange={onFailureChange} />
          <VideoOnHold />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { backgroundColor: 'black' } });
