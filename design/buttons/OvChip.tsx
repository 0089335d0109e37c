import { StyleSheet, View } from 'react-native';

import { Icon, type IconName } from '../media/Icon';
import { Text, type TextProps } from '../text/Text';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '../tokens/spacing';
import { Touchable, type TouchableProps } from './Touchable';

const COMPACT_HEIGHT = 36;

export interface OvChipProps extends Omit<TouchableProps, 'children'> {
  label: string;
  /** The longest text that the label can become. The chip reserves room for it, so that its neighbours don't move. */
  widestLabel?: string;
  icon?: IconName;
  trailingIcon?: IconName;
  count?: number;
  /** Reduces the chip's height, for a rail of filters. The touch target keeps its size. */
  compact?: boolean;
  maxFontSizeMultiplier?: number;
  labelProps?: Pick<TextProps, 'variant' | 'numberOfLines'>;
}

export function OvChip({
  label,
  widestLabel,
  selected,
  icon,
  trailingIcon,
  count = 0,
  compact,
  maxFontSizeMultiplier,
  labelProps,
  accessibilityLabel = count > 0 ? `${label} ${count}` : label,
  style,
  ...props
}: OvChipProps) {
  const styles = useEditionStyles(sheet);
  const color = selected ? 'v3OnAccent' : 'v3Text';
  const textProps = {
    variant: 'chip',
    color,
    numberOfLines: 2,
    maxFontSizeMultiplier,
    ...labelProps,
  } as const;
  const slop = compact ? (MOBILE_MIN_TOUCH_TARGET - COMPACT_HEIGHT) / 2 : 0;

  return (
    <Touchable
      hitSlop={{ top: slop, bottom: slop }}
      {...props}
      selected={selected}
      accessibilityLabel={accessibilityLabel}
      style={[styles.chip, compact && styles.compact, selected && styles.selected, style]}
    >
      {icon && <Icon name={icon} size={16} color={color} />}
      {widestLabel ? (
        <View style={styles.room}>
          <Text aria-hidden {...textProps} style={styles.widest}>
            {widestLabel}
          </Text>
          <Text {...textProps} style={styles.labelInRoom}>
            {label}
          </Text>
        </View>
      ) : (
        <Text {...textProps} style={styles.label}>
          {label}
        </Text>
      )}
      {count > 0 && (
        <View style={[styles.badge, selected && styles.selectedBadge]}>
          <Text variant="tabLabel" color={selected ? 'v3Accent' : 'v3OnAccent'}>
            {count}
          </Text>
        </View>
      )}
      {trailingIcon && <Icon name={trailingIcon} size={16} color={color} />}
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    justifyContent: 'center',
    gap: 6,
    maxWidth: '100%',
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    paddingVertical: 6,
    paddingHorizontal: 16,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: Colors.v3ControlBorder,
    backgroundColor: Colors.v3Panel,
  },
  compact: { minHeight: COMPACT_HEIGHT, paddingHorizontal: 14 },
  selected: { borderColor: Colors.v3Accent, backgroundColor: Colors.v3Accent },
  label: { flexShrink: 1, textAlign: 'center' },
  room: { flexShrink: 1, justifyContent: 'center' },
  widest: { opacity: 0 },
  labelInRoom: { position: 'absolute', left: 0, right: 0, textAlign: 'center' },
  badge: {
    alignItems: 'center',
    minWidth: 20,
    paddingVertical: 2,
    paddingHorizontal: 5,
    borderRadius: 10,
    backgroundColor: Colors.v3Accent,
  },
  selectedBadge: { backgroundColor: Colors.v3OnAccent },
});
