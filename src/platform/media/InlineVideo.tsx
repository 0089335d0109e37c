import { type StatusChangeEventPayload, useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet } from 'react-native';

import { waitForMicrophone } from './microphone';
import { usePlayback } from './usePlayback';
import { explainFailure, hasPicture, type VideoFailure } from './videoPicture';
import { runVideoPlayerCommand } from './videoPlayerGuard';

interface InlineVideoProps {
  uri: string;
  isPlaying: boolean;
  muted: boolean;
  onProgress: (progress: { positionMs: number; durationMs: number }) => void;
  /** Called when the video has ended and is back at its start. */
  onEnd: () => void;
  onStatus: (status: 'loading' | 'ready' | VideoFailure) => void;
}

function InlineVideoPlayer({ uri, isPlaying, muted, onProgress, onEnd, onStatus }: InlineVideoProps) {
  const player = useVideoPlayer(uri, (created) => {
    created.muted = true;
    created.timeUpdateEventInterval = 0.25;
  });

  const view = useRef<VideoView>(null);
  usePlayback(player, isPlaying);
  useEffect(() => {
    runVideoPlayerCommand(() => {
      player.muted = muted;
    });
  }, [muted, player]);

  const tellProgress = useEffectEvent((seconds: number) =>
    onProgress({
      positionMs: Math.round(seconds * 1000),
      durationMs: Math.round((player.duration || 0) * 1000),
    }),
  );
  const rewind = useEffectEvent(() => {
    runVideoPlayerCommand(() => {
      player.pause();
      player.currentTime = 0;
    });
    onEnd();
  });
  const tellStatus = useEffectEvent(({ status, error }: StatusChangeEventPayload) => {
    if (status === 'error') onStatus(explainFailure(error));
    else if (status === 'readyToPlay') onStatus(hasPicture(view.current) ? 'ready' : 'unsupported');
    else onStatus('loading');
  });
  useEffect(() => {
    const subscriptions = [
      player.addListener('timeUpdate', ({ currentTime }) => tellProgress(currentTime)),
      player.addListener('playToEnd', () => rewind()),
      player.addListener('statusChange', (change) => tellStatus(change)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, [player]);

  return (
    <VideoView
      ref={view}
      player={player}
      contentFit="cover"
      nativeControls={false}
      allowsPictureInPicture={false}
      playsInline
      // Android's default surface ignores rounded corners.
      surfaceType="textureView"
      style={styles.video}
    />
  );
}

export const InlineVideo = waitForMicrophone(InlineVideoPlayer);

// A browser's video element keeps its own size unless it is given one.
const styles = StyleSheet.create({ video: { position: 'absolute', width: '100%', height: '100%' } });
