import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import type { HomeView } from '@/domain/home/homeViews';

import { HomeHeader } from './HomeHeader';
import { HomeSearchToggle } from './HomeSearchToggle';
import { TopNavToggle } from './TopNavToggle';

interface AppShellProps {
  tabs: readonly HomeView[];
  currentView: HomeView;
  onViewChange: (view: HomeView) => void;
  onOpenGlobe: () => void;
  isGlobeActive: boolean;
  searchBar: ReactNode;
  showSearch: boolean;
  onToggleSearch: () => void;
  professionalAction?: ReactNode;
  children: ReactNode;
}

export function AppShell({ currentView, showSearch, children, ...props }: AppShellProps) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.screen} testID="home-screen">
      <View style={styles.bars}>
        <HomeHeader currentView={currentView} professionalAction={props.professionalAction} />
        <TopNavToggle
          views={props.tabs}
          currentView={currentView}
          onChange={props.onViewChange}
          onOpenGlobe={props.onOpenGlobe}
          isGlobeActive={props.isGlobeActive}
          trailingAction={<HomeSearchToggle showSearch={showSearch} onToggleSearch={props.onToggleSearch} />}
        />
        {props.searchBar}
      </View>
      <View style={styles.content}>{children}</View>
    </View>
  );
}

const sheet = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.v3Canvas },
  // Drawn above the map, which extends behind the bars in a wide browser window.
  bars: {
    zIndex: 1,
    borderBottomLeftRadius: 24,
    borderBottomRightRadius: 24,
    backgroundColor: Colors.v3Canvas,
  },
  content: { flex: 1, overflow: 'hidden' },
});
