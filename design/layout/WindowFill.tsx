import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** Fills its parent, and in a browser window wider than the app's column the whole window, behind the column's bars. */
export function WindowFill({ children }: { children: ReactNode }) {
  return <View style={StyleSheet.absoluteFill}>{children}</View>;
}
