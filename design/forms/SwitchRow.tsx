import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { safeImpactHaptic } from '@/platform/feedback/haptics';

import { animateTo } from '../motion/animateTo';
import { useReducedMotion } from '../motion/useReducedMotion';
import { ListRow, type ListRowProps } from '../surfaces/ListRow';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { DURATION } from '../tokens/motion';

const THUMB_TRAVEL = 20;

interface SwitchRowProps extends Omit<ListRowProps, 'value' | 'trailing' | 'selected' | 'onPress'> {
  value: boolean;
  onValueChange: (value: boolean) => void;
}

export function SwitchRow({ value, onValueChange, ...props }: SwitchRowProps) {
  function toggle() {
    safeImpactHaptic();
    onValueChange(!value);
  }

  return (
    <ListRow
      {...props}
      role="switch"
      selected={value}
      onPress={toggle}
      trailing={<SwitchTrack on={value} />}
    />
  );
}

function SwitchTrack({ on }: { on: boolean }) {
  const styles = useEditionStyles(sheet);
  const duration = useReducedMotion() ? 0 : DURATION.profileToggle;
  const position = on ? THUMB_TRAVEL : 0;
  const [translateX] = useState(() => new Animated.Value(position));

  useEffect(() => {
    const slide = animateTo(translateX, position, duration);
    slide.start();
    return () => slide.stop();
  }, [translateX, position, duration]);

  return (
    <View style={[styles.track, on && styles.trackOn]}>
      <Animated.View style={[styles.thumb, on && styles.thumbOn, { transform: [{ translateX }] }]} />
    </View>
  );
}

const sheet = StyleSheet.create({
  track: {
    width: 50,
    padding: 3,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: Colors.ovGreenMid,
    backgroundColor: Colors.v3Control,
  },
  trackOn: { borderColor: Colors.v3Accent, backgroundColor: Colors.v3Accent },
  thumb: { width: 22, height: 22, borderRadius: 11, backgroundColor: Colors.v3TextMuted },
  thumbOn: { backgroundColor: Colors.v3OnAccent },
});
