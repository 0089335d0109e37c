import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** Fills its parent. In a browser, `WindowFill.web.tsx` fills the whole window if that is wider than the app's column. */
export function WindowFill({ children }: { children: ReactNode }) {
  return <View style={StyleSheet.absoluteFill}>{children}</View>;
}
