import type { ReactNode } from 'react';
import { Modal, Platform, StyleSheet, View } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';

import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { useHeldOverlays } from './overlayTurns';

/** Hides the app with all that is open in it, and lets nothing open meanwhile. */
export function AppCover({ children }: { children?: ReactNode }) {
  const styles = useEditionStyles(sheet);
  const isOverOverlays = useHeldOverlays();
  const cover = <View style={styles.cover}>{children}</View>;

  // A window would show over the splash screen, so there is none for a mere moment.
  if (Platform.OS === 'web' || !(isOverOverlays || children)) return cover;
  // iOS refuses a modal beside an open one. Android has no such window, but stacks its modals.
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
