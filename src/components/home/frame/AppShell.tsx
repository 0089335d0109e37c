import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';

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
  /** Stands under the tabs while `showSearch` holds. */
  searchBar: ReactNode;
  showSearch: boolean;
  onToggleSearch: () => void;
  professionalAction?: ReactNode;
  children: ReactNode;
}

/** The frame around home's views: the header, the tabs and the search. */
export function AppShell({ currentView, showSearch, children, ...props }: AppShellProps) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.screen} testID="home-screen">
      <HomeHeader currentView={currentView} professionalAction={props.professionalAction} />
      <TopNavToggle
        views={props.tabs}
        currentView={currentView}
        onChange={props.onViewChange}
        onOpenGlobe={props.onOpenGlobe}
        isGlobeActive={props.isGlobeActive}
        trailingAction={<HomeSearchToggle showSearch={showSearch} onToggleSearch={props.onToggleSearch} />}
      />
      {showSearch && <View style={styles.search}>{props.searchBar}</View>}
      <View style={styles.content}>{children}</View>
    </View>
  );
}

const sheet = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.v3Canvas },
  search: { paddingHorizontal: Spacing.screenPadding, paddingBottom: 8 },
  content: { flex: 1, overflow: 'hidden' },
});
