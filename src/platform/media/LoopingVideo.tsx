import { useVideoPlayer, VideoView } from 'expo-video';
import type { StyleProp, ViewStyle } from 'react-native';

import { waitForMicrophone } from './microphone';
import { usePlayback, useSound } from './usePlayback';

export interface LoopingVideoProps {
  uri: string;
  showControls: boolean;
  /** A video without sound doesn't interrupt the member's own music. */
  hasSound?: boolean;
  isPlaying?: boolean;
  style?: StyleProp<ViewStyle>;
}

function LoopingVideoPlayer({
  uri,
  showControls,
  hasSound = false,
  isPlaying = true,
  style,
}: LoopingVideoProps) {
  const player = useVideoPlayer(uri, (created) => {
    created.loop = true;
    created.muted = true;
    if (!hasSound) created.audioMixingMode = 'mixWithOthers';
  });

  // Play in an effect, because a browser's player can't play before its view is mounted.
  usePlayback(player, isPlaying, showControls);
  const view = useSound(player, { isPlaying, hasSound });

  return (
    <VideoView
      ref={view}
      player={player}
      contentFit="cover"
      nativeControls={showControls}
      allowsPictureInPicture={false}
      playsInline
      // Android's default surface ignores rounded corners.
      surfaceType="textureView"
      style={style}
    />
  );
}

export const LoopingVideo = waitForMicrophone(LoopingVideoPlayer);
