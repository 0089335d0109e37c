import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';

/** `collapsable={false}` keeps the card's native view, which is needed to capture it. */
export function CaptureStage({ children, ref }: { children: ReactNode; ref: Ref<View> }) {
  return (
    <View aria-hidden style={styles.offScreen}>
      <View ref={ref} collapsable={false}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  offScreen: { position: 'absolute', top: -10_000, left: 0, width: 1080, pointerEvents: 'none' },
});
