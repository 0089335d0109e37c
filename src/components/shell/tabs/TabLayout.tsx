import { useIsFocused } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import type { ReactNode } from 'react';
import { Platform } from 'react-native';

import { Inert } from '@design/layout/Inert';
import { MainArea } from '@design/layout/MainArea';
import { useEditionColors } from '@design/theme/theme';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';

import { BottomNavTabBar } from './BottomNavTabBar';

/** Visited tabs stay mounted below the current one, so keep keyboards and screen readers out of them. */
function TabScene({ children }: { children: ReactNode }) {
  return (
    <Inert when={!useIsFocused()}>
      <MainArea>{children}</MainArea>
    </Inert>
  );
}

/**
 * Going back returns to the previous tab. A browser steps through every visit, like on other websites. A phone returns
 * to each tab only once.
 */
const BACK_BEHAVIOR = Platform.OS === 'web' ? 'fullHistory' : 'history';

export function TabLayout() {
  const colors = useEditionColors();
  const memberId = useSessionOwnerId();
  // Guests are being redirected to the welcome screen, so don't show them the tabs.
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
