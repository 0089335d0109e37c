import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { waitForMicrophone } from './microphone';
import { usePlayback, useSound } from './usePlayback';
import { explainFailure, hasPicture, type VideoFailure } from './videoPicture';

interface StoryVideoProps {
  uri: string;
  paused: boolean;
  muted?: boolean;
  /** Called with null when the video is ready. Must be the same function on every render. */
  onFailureChange: (failure: VideoFailure | null) => void;
}

function StoryVideoPlayer({ uri, paused, muted = false, onFailureChange }: StoryVideoProps) {
  const player = useVideoPlayer(uri, (created) => {
    created.loop = true;
    created.muted = true;
  });

  usePlayback(player, !paused);
  const view = useSound(player, { isPlaying: !paused, hasSound: !muted });

  useEffect(() => {
    const subscription = player.addListener('statusChange', ({ status, error }) => {
      if (status === 'error') onFailureChange(explainFailure(error));
      else if (status === 'readyToPlay') onFailureChange(hasPicture(view.current) ? null : 'unsupported');
    });
    return () => subscription.remove();
  }, [onFailureChange, player, view]);

  return (
    <VideoView
      ref={view}
      player={player}
      contentFit="cover"
      nativeControls={false}
      allowsPictureInPicture={false}
      playsInline
      style={styles.video}
    />
  );
}

export const StoryVideo = waitForMicrophone(StoryVideoPlayer);

// A browser's video element keeps its own size unless it is given one.
const styles = StyleSheet.create({ video: { position: 'absolute', width: '100%', height: '100%' } });
