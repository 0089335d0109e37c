import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { resolveTopSafePadding } from './safeArea';

interface ScreenTopSafeAreaProps {
  children: ReactNode;
  contentPaddingTop?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function ScreenTopSafeArea({
  children,
  contentPaddingTop = 0,
  style,
  testID,
}: ScreenTopSafeAreaProps) {
  const paddingTop = resolveTopSafePadding(useSafeAreaInsets().top, Math.max(contentPaddingTop, 0));
  return (
    <View style={[styles.fill, style, { paddingTop }]} testID={testID}>
      <View style={styles.fill}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
