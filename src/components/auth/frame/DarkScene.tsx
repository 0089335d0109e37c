import { useIsFocused } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { V6AmbientGlow } from '@design/surfaces/V6AmbientGlow';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';

import { SystemBars } from '@/platform/appearance/SystemBars';

export function DarkScene({ children }: { children: ReactNode }) {
  const isFocused = useIsFocused();

  return (
    <AlwaysDark edition="default">
      <View style={styles.scene}>
        {isFocused && <SystemBars style="light" />}
        <V6AmbientGlow />
        {children}
      </View>
    </AlwaysDark>
  );
}

const styles = StyleSheet.create({
  scene: { flex: 1, overflow: 'hidden', backgroundColor: AuthOnboardingColors.background },
});
