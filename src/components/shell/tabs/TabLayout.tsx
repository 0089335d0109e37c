import { useIsFocused } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import type { ReactNode } from 'react';
import { Platform } from 'react-native';

import { Inert } from '@design/layout/Inert';
import { MainArea } from '@design/layout/MainArea';
import { useEditionColors } from '@design/theme/theme';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';

import { BottomNavTabBar } from './BottomNavTabBar';

/** A tab that was visited stays mounted, under the one on show. */
function TabScene({ children }: { children: ReactNode }) {
  return (
    <Inert when={!useIsFocused()}>
      <MainArea>{children}</MainArea>
    </Inert>
  );
}

/** Back leads to the tab before. A browser's goes through every visit, as it does on any site; a phone's meets each tab once. */
const BACK_BEHAVIOR = Platform.OS === 'web' ? 'fullHistory' : 'history';

export function TabLayout() {
  const colors = useEditionColors();
  const memberId = useSessionOwnerId();
  // A guest is on the way to the welcome screen, and must not glimpse the tabs.
  if (!memberId) return null;

  return (
    <Tabs
      key={memberId}
      backBehavior={BACK_BEHAVIOR}
      tabBar={(props) => <BottomNavTabBar {...props} />}
      screenLayout={({ children }) => <TabScene>{children}</TabScene>}
      screenOptions={{ headerShown: false, sceneStyle: { backgroundColor: colors.bgPrimary } }}
    >
      <Tabs.Screen name="index" />
    </Tabs>
  );
}
