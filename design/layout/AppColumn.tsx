import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useEditionStyles } from '../theme/theme';
import { AuthOnboardingColors } from '../tokens/authOnboarding';
import { Colors } from '../tokens/colors';
import { useIsInset, useResponsive } from './useResponsive';

interface AppColumnProps {
  /** Carries the ground of the always dark sign-in screens out to the window's edges. */
  isDarkScene?: boolean;
  children: ReactNode;
}

/** Keeps the app phone-shaped and centred in a wide browser window. A full-screen `Modal` needs its own. */
export function AppColumn({ isDarkScene = false, children }: AppColumnProps) {
  const styles = useEditionStyles(sheet);
  const { width } = useResponsive();
  const isInset = useIsInset();

  return (
    <View style={[styles.window, isDarkScene && darkScene.window]}>
      <View
        style={[styles.column, { maxWidth: width }, isInset && styles.inset, isDarkScene && darkScene.column]}
      >
        {children}
      </View>
    </View>
  );
}

const sheet = StyleSheet.create({
  window: { flex: 1, backgroundColor: Colors.bgSurfaceRaised },
  // Always capped, or a window that is widened would stretch every screen and map until the next render.
  column: { flex: 1, alignSelf: 'center', width: '100%', overflow: 'hidden' },
  inset: {
    boxSizing: 'content-box',
    borderLeftWidth: 1,
    borderRightWidth: 1,
    borderColor: Colors.divider,
  },
});

const darkScene = StyleSheet.create({
  window: { backgroundColor: AuthOnboardingColors.surfacePanel },
  column: { borderColor: AuthOnboardingColors.borderSubtle },
});
