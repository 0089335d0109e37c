import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { Icon } from '../media/Icon';
import { Badge } from '../surfaces/Badge';
import { Text } from '../text/Text';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '../tokens/spacing';
import type { DrawnChoice } from './Choices';

type LookProps = DrawnChoice & { style?: StyleProp<ViewStyle> };

export function TabChoice({ label, icon, count = 0, style, ...props }: LookProps) {
  const styles = useEditionStyles(sheet);
  const color = props.selected ? 'v3Accent' : 'v3TextSecondary';

  return (
    <Touchable
      hitSlop={{ left: 8, right: 8 }}
      {...props}
      style={[styles.tab, props.selected && styles.selectedTab, props.disabled && styles.disabledTab, style]}
    >
      {icon && <Icon name={icon} size={16} color={color} />}
      <Text
        variant="navigation"
        color={color}
        numberOfLines={2}
        maxFontSizeMultiplier={2}
        style={[styles.label, props.selected && styles.selectedLabel]}
      >
        {label}
      </Text>
      {count > 0 && <Badge tone="solid" label={count > 99 ? '99+' : String(count)} />}
    </Touchable>
  );
}

export function SegmentChoice({ label, icon, count = 0, style, ...props }: LookProps) {
  const styles = useEditionStyles(sheet);
  const color = props.selected ? 'v3OnAccent' : 'v3TextSecondary';
  // A single word can't wrap, so labels of several words shrink first.
  const flexShrink = label.includes(' ') ? 1 : 0.1;

  return (
    <Touchable
      hitSlop={{ top: 4, bottom: 4 }}
      {...props}
      style={[styles.segment, { flexShrink }, props.selected && styles.selectedSegment, style]}
    >
      {icon && <Icon name={icon} size={16} color={color} />}
      <Text variant="chip" color={color} maxFontSizeMultiplier={1.5} style={styles.label}>
        {count > 0 ? `${label} ${count}` : label}
      </Text>
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  tab: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    paddingHorizontal: 8,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  selectedTab: { borderBottomColor: Colors.v3Accent },
  disabledTab: { opacity: 0.52 },
  segment: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 40,
    padding: 6,
    borderRadius: 20,
  },
  selectedSegment: { backgroundColor: Colors.v3Accent },
  label: { flexShrink: 1, textAlign: 'center' },
  selectedLabel: { fontWeight: '700' },
});
