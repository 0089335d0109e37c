import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useResponsive } from '@design/layout/useResponsive';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';
import { withAlpha } from '@design/tokens/colorValue';

const SHORT_SCREEN_HEIGHT = 740;
const TALL_SCREEN_HEIGHT = 830;

interface HaloProps {
  children: ReactNode;
  /** Leaves room for the other content: no halo on a short screen, and only its inner ring on a medium one. */
  optional?: boolean;
}

export function Halo({ children, optional }: HaloProps) {
  const { height } = useResponsive();
  if (optional && height < SHORT_SCREEN_HEIGHT) return null;
  const hasOuterRing = !optional || height >= TALL_SCREEN_HEIGHT;

  return (
    <View style={styles.stage}>
      <View style={hasOuterRing && [styles.ring, styles.outer]}>
        <View style={[styles.ring, styles.inner]}>{children}</View>
      </View>
    </View>
  );
}

const { brandPrimary } = AuthOnboardingColors;

const styles = StyleSheet.create({
  stage: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  ring: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 90,
    backgroundColor: withAlpha(brandPrimary, 0.06),
  },
  outer: { width: 180, height: 180 },
  inner: { width: 120, height: 120, borderWidth: 1.5, borderColor: brandPrimary },
});
