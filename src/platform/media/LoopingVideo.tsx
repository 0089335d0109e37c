import { useVideoPlayer, VideoView } from 'expo-video';
import type { StyleProp, ViewStyle } from 'react-native';

import { waitForMicrophone } from './microphone';
import { usePlayback } from './usePlayback';

export interface LoopingVideoProps {
  uri: string;
  showControls: boolean;
  style?: StyleProp<ViewStyle>;
}

function LoopingVideoPlayer({ uri, showControls, style }: LoopingVideoProps) {
  const player = useVideoPlayer(uri, (created) => {
    created.loop = true;
    created.muted = true;
    created.audioMixingMode = 'mixWithOthers';
  });

  // Play in an effect, because a browser's player can't play before its view is mounted.
  usePlayback(player, true);

  return (
    <VideoView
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

/** Doesn't interrupt the member's own music. */
export const LoopingVideo = waitForMicrophone(LoopingVideoPlayer);
