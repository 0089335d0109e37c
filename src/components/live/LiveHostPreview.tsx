import { StyleSheet, View } from 'react-native';

import type { LocalVideoTrack } from '@/platform/live/liveKitTypes';
import { LiveVideoView } from '@/platform/live/LiveVideoView';

interface LiveHostPreviewProps {
  videoTrack: LocalVideoTrack | null;
  mirror?: boolean;
}

export function LiveHostPreview({ videoTrack, mirror = false }: LiveHostPreviewProps) {
  return videoTrack ? (
    <LiveVideoView track={videoTrack} mirror={mirror} style={StyleSheet.absoluteFill} />
  ) : (
    <View style={StyleSheet.absoluteFill} />
  );
}
