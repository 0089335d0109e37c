import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { arrowKeyProps } from '@design/choices/choiceKeys';
import { useResponsive } from '@design/layout/useResponsive';
import { SafeSymbolView } from '@design/media/SafeSymbolView';
import { Text } from '@design/text/Text';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { GuidedTourTarget } from '@/components/tour/GuidedTourTarget';
import {
  type BottomNavItem,
  type BottomNavRoute,
  TAB_LABEL_MAX_FONT_SIZE_MULTIPLIER,
} from '@/domain/shell/bottomNav';
import { useBottomNavHeight } from '@/hooks/shell/useBottomNavHeight';
import { useGuidedTourStore } from '@/stores/shell/useGuidedTourStore';

interface BottomNavProps {
  items: readonly BottomNavItem[];
  activeRoute: BottomNavRoute;
  onNavigate: (route: BottomNavRoute) => void;
}

export function BottomNav({ items, activeRoute, onNavigate }: BottomNavProps) {
  const styles = useEditionStyles(sheet);
  const height = useBottomNavHeight();

  return (
    <View role="tablist" {...arrowKeyProps(false)} style={[styles.bar, { height }]} testID="bottom-nav">
      {items.map((item) => (
        <Item key={item.key} item={item} selected={item.key === activeRoute} onNavigate={onNavigate} />
      ))}
    </View>
  );
}

interface ItemProps extends Pick<BottomNavProps, 'onNavigate'> {
  item: BottomNavItem;
  selected: boolean;
}

function Item({ item: { key, labelKey, icon }, selected, onNavigate }: ItemProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();
  const { rw, rh } = useResponsive();
  const color = selected ? 'v3Accent' : 'v3NavInactive';
  const tourTarget = key === 'pulse' || key === 'create' ? key : undefined;

  function press() {
    onNavigate(key);
    if (tourTarget) useGuidedTourStore.getState().recordTargetPress(tourTarget);
  }

  return (
    <GuidedTourTarget target={tourTarget} style={styles.slot}>
      <Touchable
        role="tab"
        selected={selected}
        accessibilityLabel={t('tabs.tabA11y', { label: t(labelKey) })}
        onPress={press}
        style={[styles.item, { gap: rh(0.6, 3, 5) }]}
        testID={`tab-${key}`}
      >
        <SafeSymbolView name={icon} size={rw(6, 20, 24)} tintColor={colors[color]} />
        <Text
          variant="tabLabel"
          color={color}
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.85}
          maxFontSizeMultiplier={TAB_LABEL_MAX_FONT_SIZE_MULTIPLIER}
          style={[styles.label, selected && styles.selectedLabel]}
        >
          {t(labelKey)}
        </Text>
      </Touchable>
    </GuidedTourTarget>
  );
}

const sheet = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    borderTopWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3NavBar,
  },
  slot: { flex: 1 },
  item: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  label: { alignSelf: 'stretch', textAlign: 'center' },
  selectedLabel: { fontWeight: '700' },
});
