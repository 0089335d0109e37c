import { type ReactNode, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { afterLayout } from '@design/layout/afterLayout';
import { useResponsive } from '@design/layout/useResponsive';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { HOME_CHROME_HORIZONTAL_PADDING, MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { GuidedTourTarget } from '@/components/tour/GuidedTourTarget';
import { HOME_VIEW_LABEL_KEYS, type HomeView } from '@/domain/home/homeViews';
import { useGuidedTourStore } from '@/stores/shell/useGuidedTourStore';

type Tab = HomeView | 'globe';

const LABEL_KEYS = { ...HOME_VIEW_LABEL_KEYS, globe: 'home.v41Discover.globe' } as const;

interface TopNavToggleProps {
  views: readonly HomeView[];
  currentView: HomeView;
  onChange: (view: HomeView) => void;
  onOpenGlobe?: () => void;
  isGlobeActive?: boolean;
  trailingAction?: ReactNode;
}

export function TopNavToggle(props: TopNavToggleProps) {
  const { views, currentView, onChange, onOpenGlobe, isGlobeActive = false, trailingAction } = props;
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { rw } = useResponsive();

  const tabs = views.flatMap((view): Tab[] => (view === 'map' && onOpenGlobe ? [view, 'globe'] : [view]));
  const selectedTab = isGlobeActive && onOpenGlobe ? 'globe' : currentView;

  const scroller = useRef<ScrollView>(null);
  const [offsets, setOffsets] = useState<Partial<Record<Tab, number>>>({});
  const selectedOffset = offsets[selectedTab];
  useEffect(() => {
    if (selectedOffset === undefined) return;
    afterLayout(() => scroller.current?.scrollTo({ x: selectedOffset, animated: false }));
  }, [selectedOffset]);

  function press(tab: Tab) {
    if (tab === 'globe') return onOpenGlobe?.();
    onChange(tab);
    if (tab === 'events' || tab === 'map') useGuidedTourStore.getState().recordTargetPress(tab);
  }

  const slots = tabs.map((tab) => {
    const label = t(LABEL_KEYS[tab]);
    const selected = tab === selectedTab;
    return (
      <GuidedTourTarget
        key={tab}
        target={tab === 'globe' || tab === 'world_cup' ? undefined : tab}
        style={styles.slot}
        onLayout={({ nativeEvent: { layout } }) => setOffsets((all) => ({ ...all, [tab]: layout.x }))}
      >
        <Touchable
          selected={selected}
          accessibilityLabel={t('home.viewA11y', { label })}
          onPress={() => press(tab)}
          style={[styles.tab, selected && styles.selectedTab]}
          testID={`home-view-${tab}`}
        >
          <Text
            variant="label"
            color={selected ? 'v3OnAccent' : 'v3Text'}
            numberOfLines={1}
            maxFontSizeMultiplier={1.25}
            style={[{ fontSize: rw(3.2, 12, 13) }, selected && styles.selectedLabel]}
          >
            {label}
          </Text>
        </Touchable>
      </GuidedTourTarget>
    );
  });

  return (
    <View
      style={[styles.row, { marginHorizontal: rw(...HOME_CHROME_HORIZONTAL_PADDING), gap: rw(1.5, 4, 8) }]}
    >
      <ScrollView
        ref={scroller}
        horizontal
        tabIndex={-1}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.tabs}
      >
        {slots}
      </ScrollView>
      {trailingAction}
    </View>
  );
}

const sheet = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingTop: 4, paddingBottom: 8 },
  tabs: { flexGrow: 1, gap: 3 },
  slot: { flexGrow: 1 },
  tab: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    paddingHorizontal: 4,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  selectedTab: { borderColor: Colors.v3Accent, backgroundColor: Colors.v3Accent },
  selectedLabel: { fontWeight: '700' },
});
