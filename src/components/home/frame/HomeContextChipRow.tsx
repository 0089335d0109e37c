import { ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';

import type { HomeContextChip } from '@/hooks/home/useHomeContextChips';

export function HomeContextChipRow({ chips }: { chips: readonly HomeContextChip[] }) {
  const styles = useEditionStyles(sheet);
  if (chips.length === 0) return null;

  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {chips.map((chip) => (
        <ContextChip key={chip.id} {...chip} />
      ))}
    </ScrollView>
  );
}

function ContextChip({
  id,
  label,
  tone,
  active,
  iconName,
  onPress,
  disabled,
  accessibilityLabel,
}: HomeContextChip) {
  const styles = useEditionStyles(sheet);
  const color = tone === 'matchdayTeam' ? 'v3Text' : 'v3TextSecondary';
  const frame = { style: styles.chip, testID: `home-chip-${id}` };
  const content = (
    <>
      {active && <View style={styles.dot} />}
      {iconName && <Icon name={iconName} size={14} color={color} />}
      <Text variant="label" color={color} numberOfLines={1}>
        {label}
      </Text>
    </>
  );

  if (!onPress) return <View {...frame}>{content}</View>;
  return (
    <Touchable
      {...frame}
      accessibilityLabel={accessibilityLabel ?? label}
      disabled={disabled}
      pressedOpacity={0.75}
      onPress={onPress}
    >
      {content}
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  row: { gap: 6 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    marginVertical: 4,
    paddingHorizontal: 14,
    borderRadius: MOBILE_MIN_TOUCH_TARGET / 2,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Canvas,
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: Colors.v3Accent },
});
