import { type StatusChangeEventPayload, useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { waitForMicrophone } from './microphone';
import { usePlayback, useSound } from './usePlayback';
import { explainFailure, hasPicture, type VideoFailure } from './videoPicture';

export interface LoopingVideoProps {
  uri: string;
  showControls: boolean;
  /** A video without sound doesn't interrupt the member's own music. */
  hasSound?: boolean;
  isPlaying?: boolean;
  onFailed?: (failure: VideoFailure) => void;
  onFullscreenChange?: (isFullscreen: boolean) => void;
  style?: StyleProp<ViewStyle>;
}

function LoopingVideoPlayer({
  uri,
  showControls,
  hasSound = false,
  isPlaying = true,
  onFailed,
  onFullscreenChange,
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

  const follow = useEffectEvent(({ status, error }: StatusChangeEventPayload) => {
    if (status === 'error') onFailed?.(explainFailure(error));
    else if (status === 'readyToPlay' && !hasPicture(view.current)) onFailed?.('unsupported');
  });
  useEffect(() => {
    const subscription = player.addListener('statusChange', (change) => follow(change));
    return () => subscription.remove();
  }, [player]);

  return (
    <VideoView
      ref={view}
      player={player}
      contentFit="cover"
      nativeControls={showControls}
      allowsPictureInPicture={false}
      playsInline
      onFullscreenEnter={() => onFullscreenChange?.(true)}
      onFullscreenExit={() => onFullscreenChange?.(false)}
      // Android's default surface ignores rounded corners.
      surfaceType="textureView"
      style={style}
    />
  );
}

export const LoopingVideo = waitForMicrophone(LoopingVideoPlayer);
