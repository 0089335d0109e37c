import { type ComponentType, lazy, Suspense } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import type { LiveVideoViewProps } from './liveKitTypes';

const NativeVideo = lazy(async () => {
  const { VideoView } = await import('@livekit/react-native');
  const view: ComponentType<{
    videoTrack: LiveVideoViewProps['track'];
    mirror?: boolean;
    style?: ViewStyle;
  }> = VideoView;
  return { default: view };
});

export function LiveVideoView({ track, mirror, style }: LiveVideoViewProps) {
  return (
    <View style={style}>
      <Suspense fallback={null}>
        <NativeVideo videoTrack={track} mirror={mirror} style={styles.picture} />
      </Suspense>
    </View>
  );
}

// LiveKit's view has no height of its own (VideoView.tsx, `container`).
const styles = StyleSheet.create({ picture: { flex: 1 } });
