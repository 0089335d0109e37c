import { router } from 'expo-router';
import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';

import { useEditionColors } from '@design/theme/theme';

import { trackTabTapped } from '@/core/analytics/events';
import {
  BOTTOM_NAV_ITEMS,
  BOTTOM_NAV_TO_TAB,
  type BottomNavRoute,
  tabNameToBottomNavRoute,
} from '@/domain/shell/bottomNav';
import { afterHistoryBack } from '@/platform/app/browserHistory';

import { BottomNav } from './BottomNav';

const PENDING_PRESS_MS = 2000;
const HREFS = {
  home: '/(tabs)',
  pulse: '/(tabs)/pulse',
  create: '/(tabs)/create',
  profile: '/(tabs)/profile',
} as const;

/**
 * Whether these tabs are a second set, on top of other screens. This happens, for example, when members open the
 * notification settings from the other settings. Pressing a tab must then return to the first set, or there would be two
 * home screens.
 */
function isOverTabs(navigation: BottomTabBarProps['navigation']): boolean {
  const [first, ...above] = navigation.getParent()?.getState().routes ?? [];
  return first?.name === '(tabs)' && above.length > 0;
}

export function BottomNavTabBar({ state, navigation, insets }: BottomTabBarProps) {
  const colors = useEditionColors();
  const focusedTab = state.routes[state.index]?.name;
  const findTab = (route: BottomNavRoute) =>
    state.routes.find(({ name }) => name === BOTTOM_NAV_TO_TAB[route]);

  // A large tab takes a moment to open. Until it is open, ignore further presses on it.
  const opening = useRef<{ tab: string; pressedAt: number } | null>(null);
  useEffect(() => {
    if (opening.current?.tab === focusedTab) opening.current = null;
  }, [focusedTab]);

  // A slow phone takes a moment to draw the tab's screen. So mark the pressed tab first, and open it in the next frame.
  // If another tab is pressed before that, only the other tab opens.
  const [pressedTab, setPressedTab] = useState<string>();
  const markedTab = pressedTab ?? focusedTab;
  const openPressedTab = useEffectEvent(() => {
    if (pressedTab) navigation.navigate(pressedTab);
    setPressedTab(undefined);
  });
  useEffect(() => {
    if (!pressedTab) return undefined;
    let timer: ReturnType<typeof setTimeout>;
    const frame = requestAnimationFrame(() => (timer = setTimeout(openPressedTab)));
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, [pressedTab]);

  function navigate(route: BottomNavRoute) {
    const tab = findTab(route);
    if (!tab) return;
    const pending = opening.current;
    const isOpening = pending?.tab === tab.name && Date.now() - pending.pressedAt < PENDING_PRESS_MS;
    if (isOpening && tab.name !== focusedTab) return;

    trackTabTapped(route);
    const event = navigation.emit({ type: 'tabPress', target: tab.key, canPreventDefault: true });
    if (tab.name === markedTab || event.defaultPrevented) return;

    if (isOverTabs(navigation)) {
      router.dismissAll();
      afterHistoryBack(() => router.navigate(HREFS[route]));
      return;
    }
    opening.current = { tab: tab.name, pressedAt: Date.now() };
    setPressedTab(tab.name);
  }

  return (
    <View role="navigation" style={{ paddingBottom: insets.bottom, backgroundColor: colors.v3NavBar }}>
      <BottomNav
        items={BOTTOM_NAV_ITEMS.filter(({ key }) => findTab(key))}
        activeRoute={tabNameToBottomNavRoute(markedTab)}
        onNavigate={navigate}
      />
    </View>
  );
}
