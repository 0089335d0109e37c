import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface FilterPillProps {
  label: string;
  active: boolean;
  onPress: () => void;
  /** The fill of a chosen plain pill. */
  accent?: 'lime' | 'purple';
  /** A short glyph before the label. */
  icon?: string;
  count?: number;
  compact?: boolean;
  /** A squarer panel with a small label, and never an icon. */
  v41?: boolean;
  /** A panel of full touch height, with a label of one line. */
  v6Standard?: boolean;
  testID?: string;
  ref?: Ref<View>;
}

export function FilterPill({
  label,
  active,
  onPress,
  accent,
  icon,
  count = 0,
  compact,
  v41,
  v6Standard,
  testID,
  ref,
}: FilterPillProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const isPanel = v41 || v6Standard;
  const text = {
    variant: v6Standard ? 'cardTitle' : v41 ? 'label' : 'chip',
    color: active ? 'v3OnAccent' : 'v3Text',
    maxFontSizeMultiplier: compact ? 1.4 : undefined,
  } as const;

  return (
    <Touchable
      ref={ref}
      accessibilityLabel={t('a11y.filterOption', { label })}
      accessibilityHint={t('a11y.filterHint')}
      selected={active}
      hitSlop={6}
      onPress={onPress}
      testID={testID}
      style={[
        styles.pill,
        isPanel ? styles.panel : compact && styles.compact,
        v6Standard && styles.standard,
        active && (accent === 'purple' && !isPanel ? styles.purple : styles.active),
      ]}
    >
      {icon && !v41 ? <Text {...text}>{icon}</Text> : null}
      <Text {...text} numberOfLines={v6Standard ? 1 : 2} style={styles.label}>
        {label}
      </Text>
      {count > 0 && (
        <View style={[styles.badge, active && styles.activeBadge]}>
          <Text variant="tabLabel" color={active ? 'v3Accent' : 'v3OnAccent'}>
            {count}
          </Text>
        </View>
      )}
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 16,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: Colors.v3ControlBorder,
    backgroundColor: Colors.v3Panel,
  },
  compact: { minHeight: 40, paddingHorizontal: 14 },
  panel: { borderRadius: 14 },
  standard: { minHeight: MOBILE_MIN_TOUCH_TARGET },
  active: { borderColor: Colors.v3Accent, backgroundColor: Colors.v3Accent },
  purple: { borderColor: Colors.neonPurple, backgroundColor: Colors.neonPurple },
  label: { flexShrink: 1 },
  badge: {
    alignItems: 'center',
    minWidth: 20,
    paddingVertical: 2,
    paddingHorizontal: 5,
    borderRadius: 10,
    backgroundColor: Colors.v3Accent,
  },
  activeBadge: { backgroundColor: Colors.v3OnAccent },
});
