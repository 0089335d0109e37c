import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { useResponsive } from './useResponsive';

/** Keeps the app phone-shaped and centred in a wide browser window. A full-screen `Modal` needs its own. */
export function AppColumn({ children }: { children: ReactNode }) {
  const styles = useEditionStyles(sheet);
  const { width } = useResponsive();
  const isInset = useWindowDimensions().width > width;

  return (
    <View style={styles.window}>
      <View style={[styles.column, { maxWidth: width }, isInset && styles.inset]}>{children}</View>
    </View>
  );
}

const sheet = StyleSheet.create({
  window: { flex: 1, backgroundColor: Colors.v3Canvas },
  // Always capped, or a window that is widened would stretch every screen and map until the next render.
  column: { flex: 1, alignSelf: 'center', width: '100%', overflow: 'hidden' },
  inset: {
    boxSizing: 'content-box',
    borderLeftWidth: 1,
    borderRightWidth: 1,
    borderColor: Colors.divider,
  },
});
