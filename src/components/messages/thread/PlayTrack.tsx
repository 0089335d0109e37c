import { StyleSheet, View } from 'react-native';

import { useEditionColors } from '@design/theme/theme';
import type { ColorToken } from '@design/tokens/colors';
import { withAlpha } from '@design/tokens/colorValue';

import { clamp } from '@/core/values/numbers';

export function PlayTrack({ progress, color }: { progress: number; color: ColorToken }) {
  const ink = useEditionColors()[color];
  return (
    <View style={[styles.track, { backgroundColor: withAlpha(ink, 0.25) }]}>
      <View style={[styles.played, { width: `${clamp(progress, 0, 1) * 100}%`, backgroundColor: ink }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flex: 1, height: 4, borderRadius: 2, overflow: 'hidden' },
  played: { height: 4 },
});
