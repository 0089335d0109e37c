import { StyleSheet } from 'react-native';

import { OvChip, type OvChipProps } from '@design/buttons/OvChip';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface FilterPillProps extends Pick<OvChipProps, 'label' | 'onPress' | 'count' | 'testID' | 'ref'> {
  active: boolean;
  accent?: 'lime' | 'purple';
  icon?: string;
  compact?: boolean;
  /** Gives the pill squarer corners and a small label, and leaves out its icon. */
  v41?: boolean;
  /** Gives the pill squarer corners, the full touch height and a label of one line. */
  v6Standard?: boolean;
}

const LABELS = {
  v41: { variant: 'label' },
  v6Standard: { variant: 'cardTitle', numberOfLines: 1 },
} as const;

export function FilterPill({
  label,
  active,
  accent,
  icon,
  compact,
  v41,
  v6Standard,
  ...props
}: FilterPillProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const panel = v6Standard ? 'v6Standard' : v41 && 'v41';

  return (
    <OvChip
      {...props}
      label={icon && !v41 ? `${icon} ${label}` : label}
      selected={active}
      accessibilityLabel={t('a11y.filterOption', { label })}
      accessibilityHint={t('a11y.filterHint')}
      hitSlop={6}
      maxFontSizeMultiplier={compact ? 1.4 : undefined}
      labelProps={panel ? LABELS[panel] : undefined}
      style={[
        styles.pill,
        panel ? styles[panel] : compact && styles.compact,
        active && accent === 'purple' && !panel && styles.purple,
      ]}
    />
  );
}

const sheet = StyleSheet.create({
  pill: { minHeight: 44 },
  compact: { minHeight: 40, paddingHorizontal: 10 },
  v41: { borderRadius: 14 },
  v6Standard: { minHeight: MOBILE_MIN_TOUCH_TARGET, borderRadius: 14 },
  purple: { borderColor: Colors.neonPurple, backgroundColor: Colors.neonPurple },
});
