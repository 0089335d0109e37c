import { useIsFocused } from 'expo-router';
import { type ComponentProps, useCallback, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { LiveText } from '@design/states/LiveRegion';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { LazyVideo } from '@/components/media/LazyVideo';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import type { PulsePost } from '@/domain/pulse/pulsePost';
import { resolveSceneMediaType } from '@/domain/stories/sceneMedia';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';
import { useIsOnScreen } from '@/hooks/media/useIsOnScreen';
import { restartIfReplaced } from '@/platform/app/appUpdates';
import { closeMicrophone, useIsMicrophoneOpen } from '@/platform/media/microphone';
import type { VideoFailure } from '@/platform/media/videoPicture';
import {
  registerActiveVoicePlayback,
  unregisterActiveVoicePlayback,
} from '@/services/messages/voicePlayback';

interface PulsePostPictureProps {
  post: PulsePost;
  height?: number;
}

export function PulsePostPicture({ post, height }: PulsePostPictureProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const [wantsToPlay, setWantsToPlay] = useState(false);
  const isPlaying = !useIsMicrophoneOpen() && wantsToPlay;
  const [failure, setFailure] = useState<VideoFailure | null>(null);
  const stop = useCallback(() => setWantsToPlay(false), []);
  useEffect(() => () => unregisterActiveVoicePlayback(stop), [stop]);
  const handleMissingPlayer = useCallback(() => {
    stop();
    void restartIfReplaced();
  }, [stop]);
  const { id, mediaUrl, title } = post;
  const { url, stillUrl } = useCreatorMedia(mediaUrl, 'video');
  if (!url) return null;

  const frame = [styles.picture, height ? { height } : styles.fourByThree];
  const isVideo = resolveSceneMediaType({ mediaUrl: url }) === 'video';
  const posterUrl = isCreatorMediaPlaceholderUrl(mediaUrl) ? stillUrl : post.posterUrl;
  const pictureUrl = isVideo ? posterUrl : url;
  const label = title ? t('pulse.post.mediaNamedA11y', { title }) : t('pulse.post.mediaA11y');
  const picture = pictureUrl && (
    <SceneImage
      source={{ uri: resizedImageUrl(pictureUrl, 'card') ?? pictureUrl }}
      recyclingKey={id}
      accessibilityLabel={isVideo ? undefined : label}
      style={isVideo ? StyleSheet.absoluteFill : frame}
    />
  );
  if (!isVideo) return picture;

  function play() {
    registerActiveVoicePlayback(stop);
    void closeMicrophone();
    setFailure(null);
    setWantsToPlay(true);
  }

  function showFailure(reason: VideoFailure) {
    stop();
    setFailure(reason);
  }

  return isPlaying ? (
    <PlayingVideo uri={url} onUnavailable={handleMissingPlayer} onFailed={showFailure} frame={frame} />
  ) : (
    <Touchable accessibilityLabel={t('inbox.video.playA11y')} onPress={play} style={[frame, styles.video]}>
      {picture}
      <Icon name="play-circle" size={54} color="v3PhotoText" />
      {failure && (
        <LiveText role="alert" variant="supporting" color="v3PhotoText" style={styles.failure}>
          {t(failure === 'unsupported' ? 'states.videoUnsupported' : 'states.couldNotLoad')}
        </LiveText>
      )}
    </Touchable>
  );
}

type PlayingVideoProps = Pick<ComponentProps<typeof LazyVideo>, 'uri' | 'onUnavailable' | 'onFailed'> & {
  frame: StyleProp<ViewStyle>;
};

function PlayingVideo({ frame, ...video }: PlayingVideoProps) {
  const view = useRef<View>(null);
  const isFocused = useIsFocused();
  // Behind a video that fills the screen, the list may move. For example, it does when the phone is turned.
  const [isFullscreen, setFullscreen] = useState(false);
  const isOnScreen = useIsOnScreen(view, isFocused && !isFullscreen);
  return (
    <View ref={view} style={frame}>
      <LazyVideo
        {...video}
        showControls
        hasSound
        isPlaying={isFocused && (isOnScreen || isFullscreen)}
        onFullscreenChange={setFullscreen}
        style={styles.player}
      />
    </View>
  );
}

const styles = StyleSheet.create({ player: { width: '100%', height: '100%' } });

const sheet = StyleSheet.create({
  picture: { width: '100%', borderRadius: 12, overflow: 'hidden', backgroundColor: Colors.v3Control },
  fourByThree: { aspectRatio: 4 / 3 },
  video: { alignItems: 'center', justifyContent: 'center' },
  failure: {
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: Colors.overlayMedium,
  },
});
