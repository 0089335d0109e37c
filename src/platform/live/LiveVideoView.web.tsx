import { useEffect, useRef } from 'react';
import { View } from 'react-native';

import type { LiveVideoViewProps } from './liveKitTypes';

/** `playRoomSound` plays the sound. */
export function LiveVideoView({ track, mirror, style }: LiveVideoViewProps) {
  const video = useRef<HTMLVideoElement>(null);

  useEffect(() => {
    const element = video.current;
    if (!element) return undefined;
    track.attach(element);
    return () => void track.detach(element);
  }, [track]);

  return (
    <View style={style}>
      <video
        ref={video}
        autoPlay
        muted
        playsInline
        style={{
          width: '100%',
          height: '100%',
          objectFit: 'cover',
          transform: mirror ? 'scaleX(-1)' : undefined,
        }}
      />
    </View>
  );
}
