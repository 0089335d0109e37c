import type { ReactNode } from 'react';
import { Modal, Platform, StyleSheet, View } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';

import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { useBlockOverlays } from './overlayTurns';

/** Hides the app and all its open overlays. No new overlay can open until the cover is removed. */
export function AppCover({ children }: { children?: ReactNode }) {
  const styles = useEditionStyles(sheet);
  const isOverOverlays = useBlockOverlays();
  const cover = <View style={styles.cover}>{children}</View>;

  // Use a separate window only if needed, because it would show above the splash screen.
  if (Platform.OS === 'web' || !(isOverOverlays || children)) return cover;
  // iOS refuses a second modal beside an open one, so use a window there. Android has no such window, but can stack
  // modals.
  if (Platform.OS === 'ios') return <FullWindowOverlay>{cover}</FullWindowOverlay>;
  return (
    <Modal statusBarTranslucent navigationBarTranslucent onRequestClose={() => undefined}>
      {cover}
    </Modal>
  );
}

const sheet = StyleSheet.create({
  cover: { position: 'absolute', inset: 0, backgroundColor: Colors.v3Canvas },
});
