import { Tabs } from 'expo-router/js-tabs';

import { useEditionColors } from '@design/theme/theme';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';

import { BottomNavTabBar } from './BottomNavTabBar';

export function TabLayout() {
  const colors = useEditionColors();
  const memberId = useSessionOwnerId();
  // A guest is on the way to the welcome screen, and must not glimpse the tabs.
  if (!memberId) return null;

  return (
    <Tabs
      key={memberId}
      tabBar={(props) => <BottomNavTabBar {...props} />}
      screenOptions={{ headerShown: false, sceneStyle: { backgroundColor: colors.bgPrimary } }}
    >
      <Tabs.Screen name="index" />
    </Tabs>
  );
}
