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

  // In a browser the player has nothing to play on until its view has mounted.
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

/** A silent video that starts at once, fills its frame, and leaves the member's own music playing. */
export const LoopingVideo = waitForMicrophone(LoopingVideoPlayer);
