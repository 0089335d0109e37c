import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useEditionStyles } from '../theme/theme';
import { AuthOnboardingColors } from '../tokens/authOnboarding';
import { Colors } from '../tokens/colors';
import { useIsInset, useResponsive } from './useResponsive';

interface AppColumnProps {
  /** For sign-in and onboarding, which are always dark. Makes the window around the column dark too. */
  isDarkScene?: boolean;
  children: ReactNode;
}

/**
 * Keeps the app phone-shaped and centred in a wide browser window and on tablets. A full-screen `Modal` needs its own
 * `AppColumn`.
 */
export function AppColumn({ isDarkScene = false, children }: AppColumnProps) {
  const styles = useEditionStyles(sheet);
  const { width } = useResponsive();
  const isInset = useIsInset();

  return (
    <View style={[styles.window, isDarkScene && darkScene.window]}>
      {/* Always set `maxWidth`. Otherwise, widening the window would stretch every screen until the next render. */}
      <View
        style={[styles.column, { maxWidth: width }, isInset && styles.inset, isDarkScene && darkScene.column]}
      >
        {children}
      </View>
    </View>
  );
}

const sheet = StyleSheet.create({
  window: { flex: 1, backgroundColor: Colors.v3Canvas },
  column: { flex: 1, alignSelf: 'center', width: '100%', overflow: 'hidden' },
  inset: {
    boxSizing: 'content-box',
    borderLeftWidth: 1,
    borderRightWidth: 1,
    borderColor: Colors.divider,
  },
});

const darkScene = StyleSheet.create({
  window: { backgroundColor: AuthOnboardingColors.background },
  column: { borderColor: AuthOnboardingColors.borderSubtle },
});
