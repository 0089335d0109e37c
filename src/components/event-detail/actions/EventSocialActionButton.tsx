import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon, type IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import { withAlpha } from '@design/tokens/colorValue';

import { formatCount } from '@/core/format/counts';

interface EventSocialActionButtonProps {
  icon: IconName;
  activeIcon?: IconName;
  label: string;
  isIconOnly?: boolean;
  count?: number;
  /** Leave this out if the button is no toggle. */
  active?: boolean;
  onPress: () => void;
  testID: string;
}

export function EventSocialActionButton({
  icon,
  activeIcon = icon,
  label,
  isIconOnly = false,
  count = 0,
  active,
  ...props
}: EventSocialActionButtonProps) {
  const colors = useEditionColors();
  const color = active ? 'v3Accent' : 'v3TextSecondary';

  return (
    <Touchable
      {...props}
      accessibilityLabel={label}
      selected={active}
      pressedOpacity={0.7}
      style={[styles.button, active && { backgroundColor: withAlpha(colors.v3Accent, 0.1) }]}
    >
      <View style={styles.mark}>
        <Icon name={active ? activeIcon : icon} size={20} color={color} />
        {count > 0 && (
          <Text variant="tabLabel" color={color}>
            {formatCount(count)}
          </Text>
        )}
      </View>
      {!isIconOnly && (
        <Text
          variant="tabLabel"
          color={color}
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.85}
          maxFontSizeMultiplier={1.15}
        >
          {label}
        </Text>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    // Without a fixed basis, a long label gets more of the row than a short one.
    flexGrow: 1,
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    minHeight: 52,
    borderRadius: 14,
  },
  mark: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
