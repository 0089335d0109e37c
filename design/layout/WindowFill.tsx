import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * Fills its parent. In a browser window that is wider than the app's column, fills the whole window, behind the
 * rest of the screen.
 */
export function WindowFill({ children }: { children: ReactNode }) {
  return <View style={StyleSheet.absoluteFill}>{children}</View>;
}
